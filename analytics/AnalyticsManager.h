#pragma once
// Sends the game's reports to its makers. Nothing leaves the device unless the user has agreed, and without a
// receiver events are only counted.
//
// Most reports begin in TrevastManager, which knows what the game does.

#include "analytics/Attribution_VAV.h"
#include "platform/base/Enum.h"
#include "platform/base/Event.h"
#include "platform/base/Json.h"

#include <deque>
#include <string>
#include <string_view>
#include <vector>

class AnalyticsManager {
public:
    // The kinds of feedback that users send to the makers, and the opinion in it.
    CLASS_ENUM(Category, Screen, Gameplay, Bug, General, Crash, Exception)
    CLASS_ENUM(Opinion, Negative, Confused, Positive)

    void OnAwake();
    void OnPlayfabStart(); // the user is known
    void OnUpdate();
    void OnPause(bool inIsPaused);
    void OnExit();

    static bool HasConsent();
    // Withdrawing consent also deletes the waiting reports and all data stored for them.
    void SetConsent(bool inIsGiven);

    // A line for the game's own log on a server; one a second is sent.
    void SendAzureAnalytics(std::string_view inCategory, const Json& inData);

    // A provider's account has been linked to the user's.
    void OnAccountLinked(const std::string& inAccountType, const std::string& inPlayfabID);

    Attribution_VAV attribution;

private:
    struct ClientLog {
        std::string category;
        std::string json;
    };
    // On its way, or waiting for a connection.
    struct Sending {
        std::string envelope;
        int retries = 0;
        double nextTry = 0;
    };

    void Prepare();
    void SendLogs();
    bool CanSendLogs() const;
    void Post(Sending inSending);

    bool mIsReady = false;
    bool mReportedSession = false;
    std::deque<ClientLog> mPendingLogs;
    double mLogUpdateTimer = 0;
    std::vector<Sending> mRetries;
    Subscription mAdvertReports;
};
