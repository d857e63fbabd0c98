/*
 * Starts and stops the game's reporting services, passes events on to them, and posts the client's
 * own log lines over HTTP. Lines wait in mPendingLogs until OnUpdate posts them one by one, and a
 * post that finds no connection comes back through mRetries. Consent is checked when a line is
 * queued and again before a retry is stored; withdrawing it empties both lists. OnPlayfabStart
 * must have run before log lines leave, because CanSendLogs needs mIsReady.
 */
#include "analytics/AnalyticsManager.h"

#include "analytics/AnalyticsSettings.h"
#include "analytics/TrevastManager.h"
#include "analytics/publisher/TrevastBusinessLayer.h"
#include "backend/ClientVersionManager.h"
#include "backend/PlayfabAccountManager.h"
#include "backend/contract/AccountFunctions.h"
#include "career/App.h"
#include "data/DebugUtility.h"
#include "data/FeatureToggleDesignData.h"
#include "economy/AdvertPlacement.h"
#include "platform/base/Clock.h"
#include "platform/base/Http.h"
#include "platform/base/Preferences.h"
#include "platform/kits/EngineAnalytics.h"
#include "stadium/world/BenchmarkManager.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <fmt/format.h>

using PlayFabInterfaces::FeatureToggleDesignData;

namespace {

constexpr const char* consent = "AnalyticsConsent";
constexpr float REPORT_INTERVAL = 1;
// In seconds, so 75 minutes. Attribution_VAV compares with the same limit when it picks the
// event's title, so the two belong together.
constexpr double longSession = 4500;
// The breaks double from 2 to 1024 seconds, 2046 in total. A line is given up when its eleventh
// attempt finds no connection.
constexpr int mostRetries = 10;
constexpr size_t mostPendingLogs = 500; // the oldest make room

// These would fill most of the log, and are sent as events anyway.
constexpr std::array<std::string_view, 5> unloggedCategories = {"Match", "MatchMentality", "MatchGoals",
                                                                "MatchPlayStyle", "MatchFormation"};

std::string GetPlayerId() {
    return App::instance ? App::instance->playfabAccountManager->clientPlayfabID : "";
}

// Called when a line is posted, not when it is queued, so the time and the player's ID are those
// of the first attempt. Retries reuse the finished envelope.
std::string MakeEnvelope(const std::string& inCategory, const std::string& inJson) {
    const std::string& key = AnalyticsSettings::Get().instrumentationKey;
    std::string player = GetPlayerId();
    std::string message =
        fmt::format("[ANALYTICS] [{}] [{}] {}", inCategory, player.empty() ? "NO ID" : player, inJson);
    return Json(Json::Object{
                    {"name", "Microsoft.ApplicationInsights." + key + ".Message"},
                    {"time", Clock::DeviceUtcNow().ToText("yyyy-MM-ddTHH:mm:ss.fffffffZ")},
                    {"iKey", key},
                    {"data", Json::Object{{"baseType", "MessageData"},
                                          {"baseData", Json::Object{{"message", std::move(message)},
                                                                    {"properties",
                                                                     Json::Object{{"category", "ClientLog"}}},
                                                                    {"severityLevel", "Warning"}}}}}})
        .ToText();
}

}

void AnalyticsManager::OnAwake() {
    Prepare();
    mAdvertReports = AdvertPlacement::onReport.Listen([](const AdvertPlacement::Report& report) {
        Json::Object values;
        for (const auto& [name, value] : report.payload)
            values.push_back({name, value});
        Trevast::Instance().Queue(report.name, Json(std::move(values)).ToText(Json::Letters::Ascii));
    });
}

void AnalyticsManager::Prepare() {
    // Depends on the stored consent, so this has to run again whenever the consent changes.
    EngineAnalytics::isEnabled =
        HasConsent() && ClientVersionManager::GetClientBranch() == ClientVersionManager::Branch::Production;
    // Events from before the login wait for it.
    TrevastManager::OnPlayfabStart();
}

void AnalyticsManager::OnPlayfabStart() {
    mIsReady = true;
    TrevastManager::OnPlayfabStart();
    attribution.InitSDK(GetPlayerId());
}

void AnalyticsManager::OnPause(bool inIsPaused) { TrevastBusinessLayer::Instance().OnPause(inIsPaused); }

void AnalyticsManager::OnExit() {
    // Without a login or a ready version manager no session end is reported, but the closing steps
    // below still run.
    if (App::instance->playfabAccountManager->IsLoggedIn() && App::instance->clientVersionManager->IsReady())
        TrevastManager::SendAnalyticsData(TrevastManager::AnalyticsEvent::SessionEnd);
    TrevastManager::OnExit();
    // A program that is closed isn't paused first.
    TrevastBusinessLayer::Instance().OnPause(true);
}

// Consent

bool AnalyticsManager::HasConsent() { return Preferences::GetInt(consent) == 1; }

void AnalyticsManager::SetConsent(bool inIsGiven) {
    // An unchanged answer ends here; otherwise agreeing twice would report the login and the
    // benchmark twice.
    if (inIsGiven == HasConsent()) return;
    if (inIsGiven)
        Preferences::SetInt(consent, 1);
    else
        Preferences::Delete(consent);
    // Has to follow the change of the preference, which Prepare reads through HasConsent.
    Prepare();
    if (inIsGiven) {
        // If the user is already known, the start is repeated, because InitSDK returned without
        // doing anything while consent was missing.
        if (mIsReady) OnPlayfabStart();
        // The login and the benchmark of the first start came before the question.
        App::instance->playfabAccountManager->ReportLogin();
        App::instance->benchmarkManager->Report();
        return;
    }
    // A request that is already under way isn't stopped, but its callback checks the consent and
    // stores no retry.
    mPendingLogs.clear();
    mRetries.clear();
    // Drops the waiting events and clears the flags, so that a later consent starts the service
    // anew.
    attribution = {};
    TrevastBusinessLayer::Reset();
    Trevast::Instance().End();
}

// The log

void AnalyticsManager::SendAzureAnalytics(std::string_view inCategory, const Json& inData) {
    // Such lines are dropped, not kept for later: without an address they could not be posted.
    if (std::ranges::count(unloggedCategories, inCategory) || !HasConsent() ||
        AnalyticsSettings::Get().clientLogAddress.empty())
        return;
    PlayFabInterfaces::RequestLogAnalytics::AnalyticsLog log{std::string(inCategory), inData.ToText()};
    log.UpdateTimeStamp();
    mPendingLogs.push_back({std::move(log.category), std::move(log.json)});
    // Lines are added one at a time, so removing one is enough: of 501 lines the oldest goes and
    // 500 stay.
    if (mPendingLogs.size() > mostPendingLogs) mPendingLogs.pop_front();
}

// While this is false, lines stay in the queue. Missing feature data count as a feature that is
// off.
bool AnalyticsManager::CanSendLogs() const {
    const auto* features = FeatureToggleDesignData::Find();
    return mIsReady && features &&
           features->IsFeatureActive(FeatureToggleDesignData::Features::AzureAnalytics);
}

void AnalyticsManager::OnUpdate() {
    try {
        Trevast::Instance().OnUpdate();
        SendLogs();
        double now = Clock::RealSeconds();
        // The exchange is reached only after the limit has passed, so the flag isn't set early and
        // the event is requested once.
        if (now > longSession && !std::exchange(mReportedSession, true))
            attribution.SendSessionLengthEvent(now);
    } catch (const std::exception& failure) {
        DebugUtility::LogExceptionSilent("Error while sending reports", failure);
    }
}

// Posts at most one new line and one retry per call. The timer limits new lines; a retry depends
// on its own nextTry instead.
void AnalyticsManager::SendLogs() {
    double now = Clock::RealSeconds();
    if (!mPendingLogs.empty() && now > mLogUpdateTimer && CanSendLogs()) {
        mLogUpdateTimer = now + REPORT_INTERVAL;
        Post({MakeEnvelope(mPendingLogs.front().category, mPendingLogs.front().json)});
        mPendingLogs.pop_front();
    }
    auto due = std::ranges::find_if(mRetries, [&](const Sending& sending) { return sending.nextTry <= now; });
    if (due != mRetries.end()) {
        // Taken out of the vector before Post, because an answer without a connection adds to
        // mRetries, which can invalidate the iterator.
        Sending sending = std::move(*due);
        mRetries.erase(due);
        Post(std::move(sending));
    }
}

void AnalyticsManager::Post(Sending inSending) {
    // The body is a copy, because the envelope itself moves into the callback, which needs it for
    // a retry.
    Http::Request request{.address = AnalyticsSettings::Get().clientLogAddress + "/v2/track",
                          .body = Bytes(inSending.envelope.begin(), inSending.envelope.end()),
                          .headers = {"Content-Type: application/json"}};
    // The callback doesn't capture this object. It reaches the manager through App::instance,
    // which may be null by the time the answer arrives.
    Http::Send(std::move(request), [sending = std::move(inSending)](const Http::Answer& answer) mutable {
        // Any answer from the server is final, even an error; only status 0 leads to a retry.
        if (answer.status != 0) {
            if (!answer.error.empty())
                DebugUtility::LogExceptionSilent(fmt::format(
                    "Failed to send log data. Status code: {}, error: {}", answer.status, answer.error));
            return;
        }
        // No connection: tries again later, after longer and longer breaks.
        if (!App::instance || !HasConsent() || sending.retries == mostRetries) return;
        // Counted before the break is computed, so the first break is 2 seconds and the second 4.
        sending.retries++;
        sending.nextTry = Clock::RealSeconds() + std::pow(2, sending.retries);
        App::instance->analytics->mRetries.push_back(std::move(sending));
    });
}

void AnalyticsManager::OnAccountLinked(const std::string& inAccountType, const std::string& inPlayfabID) {
    TrevastManager::OnAccountLinked(inAccountType, inPlayfabID);
    attribution.SetSocialAccountLinked(inAccountType);
}
