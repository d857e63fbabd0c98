/*
 * Runs the platform's supervisor behind a feature toggle, and once it has started, asks it for a
 * report on each update. A report that isn't empty gets the crash metadata added and goes out
 * through the app's analytics.
 */
#include "analytics/PreemptANRs.h"

#include "analytics/AnalyticsManager.h"
#include "career/App.h"
#include "data/DebugUtility.h"
#include "data/FeatureToggleDesignData.h"
#include "platform/base/Clock.h"
#include "platform/base/Preferences.h"
#include "platform/kits/AnrSupervisor.h"
#include "platform/kits/CrashReports.h"

using PlayFabInterfaces::FeatureToggleDesignData;

namespace {

// The supervisor belongs to the platform. If it fails, the game goes on without it.
template <class Work> void Guard(Work inWork) {
    try {
        inWork();
    } catch (const std::exception& failure) {
        DebugUtility::LogExceptionSilent("The supervisor failed", failure);
    }
}

}

void PreemptANRs::OnStart() {
    if (mStarted) return;
    const auto* features = FeatureToggleDesignData::Find();
    // If start throws or returns false, mStarted stays false: updates then do nothing, and another
    // OnStart would try again.
    if (features && features->IsFeatureActive(FeatureToggleDesignData::Features::UseANRSupervisor))
        Guard([this] { mStarted = AnrSupervisor::start(); });
}

void PreemptANRs::OnUpdate() {
    if (!mStarted) return;
    Guard([] {
        if (std::string report = AnrSupervisor::getReport(); !report.empty()) Send(std::move(report));
    });
}

void PreemptANRs::Send(std::string inReport) {
    for (const char* key : {"Branch", "Revision", "App State", "Game State", "PlayfabID", "TotalValue",
                            "UIScreen", "Last Ad Viewed"}) {
        // A missing key still gets its line, with nothing after the colon, so each report has the
        // same eight lines in the same order.
        auto value = CrashReports::metadata.find(key);
        inReport +=
            std::string("\n ") + key + ": " + (value == CrashReports::metadata.end() ? "" : value->second);
    }
    App::instance->analytics->SendAzureAnalytics("ANR_Report", inReport);
    // For a week no advert is loaded while the game boots.
    Preferences::SetText("LastANRTimeStamp", std::to_string(Clock::DeviceUtcNow().ticks));
}
