#pragma once
// A bad connection for trying things out: holds datagrams back for a random time, which also changes their
// order, loses some and doubles others. Off unless it is set up.

#include "net/framework/ObjectPool.h"
#include "net/framework/RawPacket.h"
#include "net/framework/Utility.h"
#include "platform/base/Enum.h"
#include "platform/base/SeededRandom.h"

#include <mutex>
#include <vector>

class LatencySimulator {
public:
    CLASS_ENUM(Operation, ReadPacket, WritePacket)
    CLASS_ENUM(Mode, OnSend, OnReceive, Both)

    explicit LatencySimulator(Utility::Clock inClock) : mClock(inClock) {}

    void Setup(Mode inMode, int32_t inMinLatencyMS, int32_t inMaxLatencyMS);
    // This share of the datagrams never arrives, 0 to 1.
    void SetLoss(double inShare);
    void SetDoubling(double inShare); // and this share arrives twice
    // The same seed loses the same datagrams.
    void SetSeed(int32_t inSeed);
    void Disable(); // everything passes again, including what was held back

    // True if the datagram is held back or lost.
    bool TryAddRawPacket(Pooled<RawPacket>& inPacket, Operation inOperation);
    // Adds the datagrams whose delay is over.
    void Update(Operation inOperation, std::vector<Pooled<RawPacket>>& outPackets);

private:
    void Hold(Pooled<RawPacket> inPacket, Operation inOperation);

    struct Entry {
        Pooled<RawPacket> packet;
        int64_t dueMS;
    };

    const Utility::Clock mClock;
    std::mutex mLock; // the reader's thread adds, the owner's takes
    bool mIsEnabled = false;
    Mode mMode = Mode::Both;
    int32_t mMinLatencyMS = 0, mMaxLatencyMS = 0;
    double mLoss = 0, mDoubling = 0;
    SeededRandom mRandom{1};
    std::vector<Entry> mHeld[2]; // by operation
};
