#pragma once
// The server that receives the makers' analytics, played on this computer: it checks each package as the real
// one would, and keeps its contents. Whatever is wrong with a package fails the test.

#include "analytics/publisher/Trevast.h"
#include "platform/base/Json.h"
#include "tests/LocalServer.h"

#include <mutex>
#include <string>
#include <vector>

class EventReceiver {
public:
    static constexpr const char* apiKey = "11111111-2222-3333-4444-555555555555";
    static constexpr const char* hmacKey = "00000000-0000-0000-0000-000000000000";

    std::string EventsAddress() const { return mServer.Address("/{0}"); }
    std::string HealthAddress() const { return mServer.Address("/client_metrics"); }
    std::string LogAddress() const { return mServer.Address(""); }
    Trevast::EnvironmentProperties Environment() const { return {EventsAddress(), apiKey, hmacKey}; }

    // Sets the answer to all later requests. Packages that are refused aren't kept.
    void AnswerWith(LocalServer::Answer inAnswer);
    int RequestCount();

    const std::vector<Json>& Packages();
    // As "session{...}", without the times, in the order of the packages.
    std::vector<std::string> Events();
    std::vector<std::string> Logs();           // the game's own log events
    std::vector<std::string> HealthCounters(); // health counters of the analytics client

    void Forget();

private:
    LocalServer::Answer OnRequest(const std::string& inRequest);
    void TakeRequests();

    std::mutex mLock; // guards what the server's thread uses: the next three members
    LocalServer::Answer mAnswer{200, "{}"};
    std::vector<std::string> mRequests; // received, but not yet checked
    int mRequestCount = 0;

    std::vector<Json> mPackages;
    std::vector<std::string> mLogs, mHealthCounters;
    LocalServer mServer{[this](const std::string& request) { return OnRequest(request); }};
};
