#include "economy/AdvertPlacement.h"

#include "app/App.h"
#include "backend/PlayfabAccountManager.h"
#include "platform/base/Clock.h"
#include "platform/base/Log.h"

bool AdvertPlacement::Preload() {
    if (mState == State::Loading || mState == State::Ready) return true;
    if (mState != State::None) return false;
    mState = State::Loading;
    Send("start_load");
    AdvertKit::Get().Load([self = Ref(*this)](bool isLoaded) {
        if (!self || self->mState != State::Loading) return;
        self->mState = isLoaded ? State::Ready : State::None;
        self->Send(isLoaded ? "end_load_success" : "end_load_failure", isLoaded ? "" : "No advert");
        if (self->onLoaded) self->onLoaded(isLoaded);
    });
    return true;
}

bool AdvertPlacement::Show() {
    if (mState != State::Ready) return mState == State::RequestingShow || mState == State::Showing;
    mState = State::RequestingShow;
    auto whileItLasts = [self = Ref(*this)](auto work) {
        return [self, work](auto... values) {
            if (self) work(*self, values...);
        };
    };
    AdvertKit::Get().Show(
        mFormat,
        {.onShown = whileItLasts([](AdvertPlacement& self, bool isShown) {
             self.mState = isShown ? State::Showing : State::None;
             self.Send(isShown ? "show" : "unavailable", isShown ? "" : "Not shown");
             if (self.onShown) self.onShown(isShown);
         }),
         .onImpression = whileItLasts([](AdvertPlacement& self, const AdvertKit::Impression& impression) {
             if (self.onImpression) self.onImpression(impression);
         }),
         // Also after it was closed: who has watched it gets what he was promised.
         .onRewarded = whileItLasts([](AdvertPlacement& self) {
             self.Send("reward_trigger");
             if (self.onRewarded) self.onRewarded();
         }),
         .onDismissed = whileItLasts([](AdvertPlacement& self) {
             self.mState = State::None;
             self.Send("dismiss");
             if (self.onDismissed) self.onDismissed();
         })});
    return true;
}

void AdvertPlacement::Send(const std::string& inStep, const std::string& inFailure) {
    if (inStep == "start_load") {
        int64_t milliseconds =
            (Clock::DeviceUtcNow() - DateTime(1970, 1, 1)).ticks / TimeSpan::ticksPerMillisecond;
        mRequestID =
            App::instance->playfabAccountManager->clientPlayfabID + "@" + std::to_string(milliseconds);
    }
    Report report{mFormat == Format::RewardedVideos ? "video_ad_funnel" : "interstitial_banner_funnel",
                  {{"request_id", mRequestID},
                   {"mediator", "house"},
                   {"step", inStep},
                   {"ad_unit_id", mName},
                   {"tech_version", "7.3.2"}}};
    if (mFormat == Format::Interstitials) report.payload["type"] = "interstitial";
    if (inStep == "show") report.payload["placement_name"] = mName;
    if (!inFailure.empty()) report.payload["failure_reason"] = inFailure;
    Log::Info("[Advert] " + mName + ": " + inStep);
    onReport(report);
}
