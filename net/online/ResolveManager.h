#pragma once
// Finds a game server that answers: one address after the other, each for at most ten seconds.

#include "net/framework/PacketAPI.h"

#include <atomic>

ENUM(ResolveMode, UntilFirstSuccess, ResolveAll)

// What was found out about one of the servers.
struct ResolveEndpointResult {
    std::string server;
    std::optional<EndPoint> endPoint; // empty if the name is unknown, or the server wasn't asked
    RSPServiceState result = RSPServiceState::Unresolved;
};

class ResolveManager {
public:
    using OnComplete = std::function<void(std::optional<EndPoint>)>; // empty if nobody answered
    using Results = std::vector<ResolveEndpointResult>;              // in the order of the request
    using OnResults = std::function<void(const Results&)>;

    ResolveManager(PacketAPI& inPackets, Utility::Clock inClock);

    // Names or addresses, perhaps with a port of their own, in the order to try. False while it is searching
    // already.
    bool Resolve(std::vector<std::string> inServers, uint16_t inPort, OnComplete inOnComplete);
    bool Resolve(std::vector<std::string> inServers, uint16_t inPort, ResolveMode inMode,
                 OnResults inOnComplete);
    void OnUpdate();
    void Stop() { mOnComplete = nullptr; }

    // "name", "name:8000", "192.168.0.7:8000", "2001:db8::7" or "[2001:db8::7]:8000". Blocks until the system
    // has looked up the name.
    static std::optional<EndPoint> FindAddress(std::string inServer, uint16_t inPort);

private:
    // What another thread finds out. It may outlive the ResolveManager.
    struct Lookup {
        std::atomic<bool> isDone = false;
        std::optional<EndPoint> endPoint;
    };
    static std::shared_ptr<Lookup> LookUp(const std::string& inServer, uint16_t inPort);

    void Answer(const EndPoint& inFrom, RSPServiceState inState);
    void TryNext();
    void Finish(RSPServiceState inState); // with the current one
    void Complete();

    PacketAPI& mPackets;
    const Utility::Clock mClock;
    ResolveMode mMode = ResolveMode::UntilFirstSuccess;
    Results mServers;
    uint16_t mPort = 0;
    OnResults mOnComplete; // while it is searching
    size_t mNext = 0;
    std::shared_ptr<Lookup> mCurrent;
    int64_t mStartMS = 0;
    int64_t mLastUpdateMS = 0;
    int mSent = 0; // probes to the current one
    int64_t mLastSentMS = 0;
    Subscription mOnStatus;
};
