/*
 * Finds out which of a list of servers is ready, one server at a time and driven by OnUpdate.
 * Resolve only stores the request; the following updates look up a server's address on a separate
 * thread, send it service requests and wait for Answer or the timeout before going on to the next.
 * One request runs at a time, and a set mOnComplete is what marks it as running. The callback gets
 * its results from within OnUpdate or a packet's arrival, not from within Resolve.
 */
#include "net/online/ResolveManager.h"

#include "net/framework/LogsAPI.h"
#include "platform/base/BackgroundWork.h"

#include <algorithm>
#include <fmt/format.h>
#include <netdb.h>
#include <netinet/in.h>
#include <thread>

namespace {

constexpr int64_t timeoutMS = 10'000, retryIntervalMS = 2000;
constexpr int mostProbes = 4;

}

std::optional<EndPoint> ResolveManager::FindAddress(std::string inServer, uint16_t inPort) {
    if (auto known = EndPoint::Parse(inServer)) return known;
    // Exactly one colon means "host:port": "host:7000" gives port 7000 and the name "host". The
    // port must be read before resize cuts it off. Text with more colons stays whole.
    if (size_t colon = inServer.find(':'); colon != inServer.npos && colon == inServer.rfind(':')) {
        inPort = static_cast<uint16_t>(std::atoi(inServer.c_str() + colon + 1));
        inServer.resize(colon);
    }
    // Older networks can't reach IPv6 addresses, so they come second.
    for (int family : {AF_INET, AF_INET6}) {
        addrinfo wanted{.ai_family = family, .ai_socktype = SOCK_DGRAM};
        addrinfo* found = nullptr;
        if (getaddrinfo(inServer.c_str(), nullptr, &wanted, &found) != 0 || !found) continue;
        EndPoint result{{}, inPort};
        if (family == AF_INET)
            result.address = ntohl(reinterpret_cast<sockaddr_in*>(found->ai_addr)->sin_addr.s_addr);
        else
            std::ranges::copy(reinterpret_cast<sockaddr_in6*>(found->ai_addr)->sin6_addr.s6_addr,
                              result.address.bytes.begin());
        freeaddrinfo(found);
        return result;
    }
    return std::nullopt;
}

ResolveManager::ResolveManager(PacketAPI& inPackets, Utility::Clock inClock)
    : mPackets(inPackets), mClock(inClock) {
    mOnStatus = mPackets.Listen<RSPServiceStatus>(
        [this](const RSPServiceStatus& status, const PacketHeader& from) {
            Answer(from.endPoint, status.response);
        },
        PacketType::Service);
}

bool ResolveManager::Resolve(std::vector<std::string> inServers, uint16_t inPort, OnComplete inOnComplete) {
    return Resolve(std::move(inServers), inPort, ResolveMode::UntilFirstSuccess,
                   [onComplete = std::move(inOnComplete)](const Results& results) {
                       auto ready = std::ranges::find(results, RSPServiceState::Successfull,
                                                      &ResolveEndpointResult::result);
                       onComplete(ready == results.end() ? std::nullopt : ready->endPoint);
                   });
}

bool ResolveManager::Resolve(std::vector<std::string> inServers, uint16_t inPort, ResolveMode inMode,
                             OnResults inOnComplete) {
    // Refused while another request runs; the new callback is then dropped without being called.
    if (mOnComplete) return false;
    mServers.clear();
    for (std::string& server : inServers)
        mServers.push_back({std::move(server), {}, RSPServiceState::Unresolved});
    mPort = inPort;
    mMode = inMode;
    mOnComplete = std::move(inOnComplete);
    mNext = 0;
    mCurrent = nullptr;
    return true;
}

// Only the server that was asked last counts: a late answer from the one before would lead to the wrong one.
// A server that isn't ready is asked again, except with ResolveAll, which only wants to know its state.
void ResolveManager::Answer(const EndPoint& inFrom, RSPServiceState inState) {
    if (!mOnComplete || !mCurrent || !mCurrent->isDone || mCurrent->endPoint != inFrom) return;
    bool isFound = mMode == ResolveMode::UntilFirstSuccess && inState == RSPServiceState::Successfull;
    // Until the first success, a server that isn't ready stays current, so OnUpdate keeps asking
    // it until its time is up.
    if (!isFound && mMode != ResolveMode::ResolveAll) return;
    Finish(inState);
    if (isFound) Complete();
}

// The system's lookup may take long and can't be cancelled, so it has a thread of its own.
std::shared_ptr<ResolveManager::Lookup> ResolveManager::LookUp(const std::string& inServer, uint16_t inPort) {
    auto lookup = std::make_shared<Lookup>();
    // The thread holds its own copies and a share of the lookup, so it can finish after a timeout
    // has dropped mCurrent. isDone is set last because endPoint is read only once it is true.
    std::thread([=, work = BackgroundWork()] {
        lookup->endPoint = FindAddress(inServer, inPort);
        lookup->isDone = true;
    }).detach();
    return lookup;
}

void ResolveManager::TryNext() {
    if (mNext == mServers.size()) return Complete();
    mCurrent = LookUp(mServers[mNext++].server, mPort);
    mStartMS = mClock();
    mSent = 0;
}

void ResolveManager::Finish(RSPServiceState inState) {
    // TryNext has already moved mNext on, so the current server is the one before it.
    ResolveEndpointResult& server = mServers[mNext - 1];
    if (mCurrent->isDone) server.endPoint = mCurrent->endPoint;
    server.result = inState;
    mCurrent = nullptr;
}

void ResolveManager::OnUpdate() {
    if (!mOnComplete) return;
    int64_t now = mClock();
    // While the user is in another app, no answer can come: that time doesn't count.
    mStartMS += std::max<int64_t>(0, now - mLastUpdateMS - retryIntervalMS);
    // After a gap of 30,000 ms, mStartMS has just moved by 28,000, so only 2000 count towards the
    // timeout.
    mLastUpdateMS = now;
    if (mCurrent && (now - mStartMS >= timeoutMS || (mCurrent->isDone && !mCurrent->endPoint)))
        Finish(RSPServiceState::TimeOut);
    if (!mCurrent) return TryNext();
    // The first request goes out at once, then one every 2 s at most. After the fourth, the server
    // keeps the rest of its 10 s, which include the lookup, to answer.
    if (!mCurrent->isDone || mSent == mostProbes || (mSent && now - mLastSentMS < retryIntervalMS)) return;
    mSent++;
    mLastSentMS = now;
    mPackets.SendServiceRequest(*mCurrent->endPoint);
}

void ResolveManager::Complete() {
    for (const ResolveEndpointResult& server : mServers)
        if (server.result == RSPServiceState::Successfull)
            LogsAPI::Print(LogsLevel::Log, fmt::format("Resolve Complete -> Target Endpoint - {}",
                                                       server.endPoint->ToText()));
    // Both members are emptied before the call, so the callback can start a new request right
    // away.
    Results results = std::move(mServers);
    std::exchange(mOnComplete, nullptr)(results);
}
