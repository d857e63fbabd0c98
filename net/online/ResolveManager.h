#pragma once
// Finds a game server that answers: one address after the other, each for at most ten seconds.

#include "net/framework/PacketAPI.h"

#include <atomic>

class ResolveManager {
public:
    using OnComplete = std::function<void(std::optional<EndPoint>)>; // none: nobody answered

    ResolveManager(PacketAPI& inPackets, Utility::Clock inClock);

    // Names or addresses, perhaps with a port of their own, in the order to try. False while it is searching
    // already.
    bool Resolve(std::vector<std::string> inServers, uint16_t inPort, OnComplete inOnComplete);
    void OnUpdate();
    void Stop() { mOnComplete = nullptr; }

private:
    // What a thread finds out for us. It may outlive us.
    struct Lookup {
        std::atomic<bool> isDone = false;
        std::optional<EndPoint> endPoint;
    };
    static std::shared_ptr<Lookup> LookUp(const std::string& inServer, uint16_t inPort);

    void TryNext();
    void Complete(std::optional<EndPoint> inServer);

    PacketAPI& mPackets;
    const Utility::Clock mClock;
    std::vector<std::string> mServers;
    uint16_t mPort = 0;
    OnComplete mOnComplete; // while it is searching
    size_t mNext = 0;
    std::shared_ptr<Lookup> mCurrent;
    int64_t mStartMS = 0;
    int mSent = 0; // probes to the current one
    int64_t mLastSentMS = 0;
    Subscription mOnStatus;
};
