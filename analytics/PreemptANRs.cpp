#include "analytics/PreemptANRs.h"

#include "analytics/AnalyticsManager.h"
#include "app/App.h"
#include "data/FeatureToggleDesignData.h"
#include "platform/base/Clock.h"
#include "platform/base/Preferences.h"
#include "platform/kits/AnrSupervisor.h"
#include "platform/kits/CrashReports.h"

using PlayFabInterfaces::FeatureToggleDesignData;

void PreemptANRs::OnStart() {
    if (mStarted) return;
    const auto* features = FeatureToggleDesignData::Find();
    if (features && features->IsFeatureActive(FeatureToggleDesignData::Features::UseANRSupervisor))
        mStarted = AnrSupervisor::start();
}

void PreemptANRs::OnUpdate() {
    if (!mStarted) return;
    std::string report = AnrSupervisor::getReport();
    if (report.empty()) return;
    for (const char* key : {"Branch", "Revision", "App State", "Game State", "PlayfabID", "TotalValue",
                            "UIScreen", "Last Ad Viewed"}) {
        auto value = CrashReports::metadata.find(key);
        report +=
            std::string("\n ") + key + ": " + (value == CrashReports::metadata.end() ? "" : value->second);
    }
    App::instance->analytics->SendAzureAnalytics("ANR_Report", report);
    // For a week no advert is loaded while the game boots.
    Preferences::SetText("LastANRTimeStamp", std::to_string(Clock::DeviceUtcNow().ticks));
}
