#pragma once
// The makers' end of the reports, on this computer: it checks each package as they would, and keeps what lies
// in it. What it finds wrong fails the test.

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

    // From now on; packages that it doesn't take it forgets.
    void AnswerWith(LocalServer::Answer inAnswer);
    int RequestCount();

    const std::vector<Json>& Packages();
    // "session{...}", without the times, in the order of the packages.
    std::vector<std::string> Events();
    std::vector<std::string> Logs();           // the game's own
    std::vector<std::string> HealthCounters(); // of the client

    void Forget();

private:
    LocalServer::Answer OnRequest(const std::string& inRequest);
    void TakeRequests();

    std::mutex mLock; // of what the server's thread uses: the next three
    LocalServer::Answer mAnswer{200, "{}"};
    std::vector<std::string> mRequests; // that have been taken and not been looked at
    int mRequestCount = 0;

    std::vector<Json> mPackages;
    std::vector<std::string> mLogs, mHealthCounters;
    LocalServer mServer{[this](const std::string& request) { return OnRequest(request); }};
};
