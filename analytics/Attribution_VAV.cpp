/*
 * Passes events to AttributionKit, or keeps them in mCachedEvents until InitSDK has started it.
 * SendEvent checks the key and the consent again for each event and drops what isn't allowed. A
 * linked account waits in a slot of its own, because it needs a running career as well as a
 * started kit.
 */
#include "analytics/Attribution_VAV.h"

#include "analytics/AnalyticsManager.h"
#include "analytics/AnalyticsSettings.h"
#include "career/Game.h"
#include "platform/base/Numbers.h"

#include <utility>

namespace {

// Without keys the service never starts. Events without consent aren't sent later either.
bool IsAllowed() {
    return !AnalyticsSettings::Get().attributionDeveloperKey.empty() && AnalyticsManager::HasConsent();
}

}

void Attribution_VAV::InitSDK(const std::string& inCustomerId) {
    if (!IsAllowed()) return;
    const AnalyticsSettings& settings = AnalyticsSettings::Get();
    AttributionKit::start({settings.attributionDeveloperKey, settings.attributionAppId, inCustomerId});
    // Must be set before the queue is sent: otherwise SendEvent would put each event back into
    // mCachedEvents, and the loop in SendQueuedEvents would not end.
    mIsReady = true;
    SendQueuedEvents();
}

void Attribution_VAV::SendEvent(std::string inTitle, AttributionKit::Values inValues) {
    if (!IsAllowed()) return;
    if (mIsReady)
        AttributionKit::sendEvent(inTitle, inValues);
    else
        mCachedEvents.push_back({std::move(inTitle), std::move(inValues)});
}

void Attribution_VAV::SendQueuedEvents() {
    SendSocialAccountLinkedEvent();
    // The newest first.
    while (!mCachedEvents.empty()) {
        AttributionEvent event = std::move(mCachedEvents.back());
        mCachedEvents.pop_back();
        SendEvent(std::move(event.header), std::move(event.events));
    }
}

void Attribution_VAV::SendSocialAccountLinkedEvent() {
    if (!mIsReady || !Game::IsActive() || !mCachedSocialLoginEvent) return;
    AttributionEvent event = std::move(*mCachedSocialLoginEvent);
    // Moving the event out doesn't empty the optional, so without this the same link would be sent
    // again.
    mCachedSocialLoginEvent.reset();
    SendEvent(std::move(event.header), std::move(event.events));
}

void Attribution_VAV::SetSocialAccountLinked(const std::string& inProvider) {
    if (!IsAllowed()) return;
    // A newer link replaces one that is still waiting.
    mCachedSocialLoginEvent = {"af_login_" + inProvider, {}};
    SendSocialAccountLinkedEvent();
}

void Attribution_VAV::SendNewCareerEvent() { SendEvent("af_new_career"); }

void Attribution_VAV::SendAdViewEvent(const std::string& inPlacementType) {
    SendEvent("af_ad_view", {{"placement", inPlacementType}});
}

void Attribution_VAV::SendMainTutorialCompletedEvent() {
    SendEvent("af_tutorial_completion", {{"af_content", "Main Tutorial Completed"}});
}

void Attribution_VAV::SendSessionLengthEvent(double inSeconds) {
    if (std::exchange(mHasSentSessionData, true)) return;
    constexpr double longSession = 75 * 60;
    SendEvent(inSeconds > longSession ? "sessions_duration_4500" : "sessions_duration",
              {{"sessions_duration", Numbers::ToText(inSeconds)}});
}

void Attribution_VAV::SendAdRevenueEvent(const AttributionKit::AdRevenue& inRevenue) {
    // Revenue isn't cached like the other events: what comes before the start is dropped.
    if (mIsReady) AttributionKit::logAdRevenue(inRevenue);
}
