#include "net/online/ResolveManager.h"

#include "net/framework/LogsAPI.h"
#include "platform/base/BackgroundWork.h"

#include <fmt/format.h>
#include <netdb.h>
#include <netinet/in.h>
#include <thread>

namespace {

constexpr int64_t timeoutMS = 10'000, retryIntervalMS = 2000;
constexpr int mostProbes = 4;

std::optional<EndPoint> FindAddress(std::string inServer, uint16_t inPort) {
    if (size_t colon = inServer.find(':'); colon != inServer.npos && colon == inServer.rfind(':')) {
        inPort = static_cast<uint16_t>(std::atoi(inServer.c_str() + colon + 1));
        inServer.resize(colon);
    }
    addrinfo wanted{.ai_family = AF_INET, .ai_socktype = SOCK_DGRAM};
    addrinfo* found = nullptr;
    if (getaddrinfo(inServer.c_str(), nullptr, &wanted, &found) != 0 || !found) return std::nullopt;
    uint32_t address = ntohl(reinterpret_cast<sockaddr_in*>(found->ai_addr)->sin_addr.s_addr);
    freeaddrinfo(found);
    return EndPoint{address, inPort};
}

}

ResolveManager::ResolveManager(PacketAPI& inPackets, Utility::Clock inClock)
    : mPackets(inPackets), mClock(inClock) {
    // Only the one that was asked counts: a late answer of the one before would lead to the wrong server.
    mOnStatus = mPackets.Listen<RSPServiceStatus>(
        [this](const RSPServiceStatus& status, const PacketHeader& from) {
            if (mOnComplete && mCurrent && mCurrent->isDone && mCurrent->endPoint == from.endPoint &&
                status.response == RSPServiceState::Successfull)
                Complete(from.endPoint);
        },
        PacketType::Service);
}

bool ResolveManager::Resolve(std::vector<std::string> inServers, uint16_t inPort, OnComplete inOnComplete) {
    if (mOnComplete) return false;
    mServers = std::move(inServers);
    mPort = inPort;
    mOnComplete = std::move(inOnComplete);
    mNext = 0;
    mCurrent = nullptr;
    return true;
}

// The search of the system may take long, and can't be ended.
std::shared_ptr<ResolveManager::Lookup> ResolveManager::LookUp(const std::string& inServer, uint16_t inPort) {
    auto lookup = std::make_shared<Lookup>();
    std::thread([=, work = BackgroundWork()] {
        lookup->endPoint = FindAddress(inServer, inPort);
        lookup->isDone = true;
    }).detach();
    return lookup;
}

void ResolveManager::TryNext() {
    if (mNext == mServers.size()) return Complete(std::nullopt);
    mCurrent = LookUp(mServers[mNext++], mPort);
    mStartMS = mClock();
    mSent = 0;
}

void ResolveManager::OnUpdate() {
    if (!mOnComplete) return;
    int64_t now = mClock();
    if (!mCurrent || now - mStartMS >= timeoutMS || (mCurrent->isDone && !mCurrent->endPoint))
        return TryNext();
    if (!mCurrent->isDone || mSent == mostProbes || (mSent && now - mLastSentMS < retryIntervalMS)) return;
    mSent++;
    mLastSentMS = now;
    mPackets.SendServiceRequest(*mCurrent->endPoint);
}

void ResolveManager::Complete(std::optional<EndPoint> inServer) {
    if (inServer)
        LogsAPI::Print(LogsLevel::Log,
                       fmt::format("Resolve Complete -> Target Endpoint - {}", inServer->ToText()));
    mCurrent = nullptr;
    std::exchange(mOnComplete, nullptr)(inServer);
}
