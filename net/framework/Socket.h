#pragma once
// The UDP socket, for IPv4 and IPv6: datagrams in and out. A thread of its own receives them into a queue, so
// that none is lost while a frame takes long; everything else happens on the owner's thread.

#include "net/framework/EndPoint.h"
#include "net/framework/LatencySimulator.h"
#include "net/framework/ManagedQueue.h"
#include "net/framework/ObjectPool.h"
#include "net/framework/RawPacket.h"
#include "net/framework/Utility.h"

#include <mutex>
#include <optional>
#include <thread>
#include <vector>

struct SocketSettings {
    EndPoint localEndPoint; // default: any address, a port that the system picks
    // False: datagrams are received in TakeReceived, for a program whose loop does nothing else.
    bool hasReaderThread = true;
    int bufferBytes = 8192;
    // How many datagrams are sent at once; further ones go at one a millisecond, so that the other end's
    // buffer doesn't overflow. 0: no limit.
    int sendBurst = 16;
};

class Socket {
public:
    explicit Socket(Utility::Clock inClock = Utility::SteadyMilliseconds);
    ~Socket();
    Socket(const Socket&) = delete;

    // False if it can't be opened, or is open already; the log says why.
    bool ConnectSocket(const SocketSettings& inSettings);
    void DisconnectSocket();
    // Opens the socket again after the app was paused, with the same settings. The port may be another one.
    bool RestartSocket();
    bool IsConnected() const { return mSocket >= 0; }
    EndPoint GetLocalEndPoint() const { return mLocalEndPoint; }

    // From now on everything is sent to this address, and only what comes from it is accepted. Empty: no
    // restriction.
    void SetExclusiveAddress(std::optional<EndPoint> inEndPoint);

    // Adds it to the queue, which SendAllPackets sends. Throws for an empty datagram or one that is too long.
    void WritePacket(Pooled<RawPacket> inPacket);
    void SendAllPackets();

    // Takes what has arrived since the last call, into an empty list.
    void TakeReceived(std::vector<Pooled<RawPacket>>& outPackets);
    // Without a reader thread: sleeps until a datagram comes, but at most this long.
    void WaitForPacket(int inMilliseconds);

    LatencySimulator& GetLatencySimulator() { return mLatencySimulator; }

private:
    bool Open(const SocketSettings& inSettings);
    bool Wait(int inMilliseconds); // false: the reader is to end
    void Read();                   // the reader's thread
    void Receive(size_t inMost);
    bool HasPause();
    std::optional<EndPoint> GetExclusiveAddress();

    const Utility::Clock mClock;
    LatencySimulator mLatencySimulator;
    std::optional<SocketSettings> mSettings; // of the last connect
    int mSocket = -1;
    int mWake[2] = {-1, -1}; // a pipe: a byte in it ends the reader
    EndPoint mLocalEndPoint;
    std::mutex mExclusiveLock; // the reader's thread asks for it too
    std::optional<EndPoint> mExclusiveAddress;
    bool mHasIPv6 = false;
    ManagedQueue<Pooled<RawPacket>> mReceived;

    std::vector<Pooled<RawPacket>> mToSend;
    size_t mSent = 0;     // of these
    int64_t mPacedMS = 0; // moves on by a millisecond with each datagram sent
    int mLastError = 0;
    std::thread mReaderThread;
};
