/*
 * Takes one advert through loading, showing and closing, and reports the steps to whoever listens
 * to onReport. Preload asks AdvertKit for an advert and Show puts it on the screen; the kit's
 * answers move mState on and are then passed to the owner's callbacks. The state decides which
 * calls and answers count, so Show needs a load that has succeeded, and after a failure or the
 * closing Preload can start again.
 */
#include "economy/AdvertPlacement.h"

#include "platform/base/Clock.h"
#include "platform/base/DateTime.h"
#include "platform/base/Log.h"

bool AdvertPlacement::Preload() {
    if (mState == State::Loading || mState == State::Ready) return true;
    if (mState != State::None) return false;
    mState = State::Loading;
    // Each load gets a new id, such as "ab@1700000000000" for the user ab, which its later steps
    // share.
    mRequestID = AdvertKit::Get().user.id + "@" + std::to_string(Clock::DeviceUtcNow().UnixMilliseconds());
    mNetwork.clear();
    Send("start_load");
    AdvertKit::Get().Load([self = Ref(*this)](bool isLoaded) {
        if (!self || self->mState != State::Loading) return;
        // Set before the callback, because onLoaded may call Show at once and Show needs Ready. A
        // failure goes back to None, which lets Preload try again.
        self->mState = isLoaded ? State::Ready : State::None;
        if (isLoaded)
            self->Send("end_load_success");
        else
            self->Send("end_load_failure", {{"failure_reason", "No advert"}});
        if (self->onLoaded) self->onLoaded(isLoaded);
    });
    return true;
}

bool AdvertPlacement::Show() {
    if (mState != State::Ready) return mState == State::RequestingShow || mState == State::Showing;
    mState = State::RequestingShow;
    // The kit may answer after this placement is gone, so each callback holds a Ref and does
    // nothing once that is empty.
    auto whileItLasts = [self = Ref(*this)](auto work) {
        return [self, work](const auto&... values) {
            if (self) work(*self, values...);
        };
    };
    AdvertKit::Get().Show(mFormat,
                          {.onShown = whileItLasts([](AdvertPlacement& self, const Impression& impression) {
                               self.OnShown(impression);
                           }),
                           .onClicked = whileItLasts([](AdvertPlacement& self) {
                               if (self.mState == State::Showing) self.Send("click");
                           }),
                           // Also after closing: users who have watched the advert get their reward.
                           .onRewarded = whileItLasts([](AdvertPlacement& self) {
                               self.Send("reward_trigger");
                               if (self.onRewarded) self.onRewarded();
                           }),
                           .onDismissed = whileItLasts([](AdvertPlacement& self) { self.OnDismissed(); })});
    return true;
}

void AdvertPlacement::OnShown(const Impression& inImpression) {
    // A second answer finds another state and is dropped, so onShown runs at most once for each
    // Show.
    if (mState != State::RequestingShow) return;
    mState = inImpression ? State::Showing : State::None;
    mNetwork = inImpression ? inImpression->network : "";
    if (inImpression)
        Send("show", {{"placement_name", mName}});
    else
        Send("unavailable", {{"failure_reason", "Not shown"}});
    if (onShown) onShown(inImpression);
}

void AdvertPlacement::OnDismissed() {
    // The owner hears of this through an empty onShown; onDismissed isn't called.
    if (mState == State::RequestingShow) return OnShown({}); // closed before anybody saw it
    if (mState != State::Showing) return;
    mState = State::None;
    Send("dismiss");
    if (onDismissed) onDismissed();
}

void AdvertPlacement::Send(const std::string& inStep, Values inValues) const {
    bool isVideo = mFormat == Format::RewardedVideos;
    Report report{isVideo ? "video_ad_funnel" : "interstitial_banner_funnel",
                  {{"request_id", mRequestID}, {"mediator", "house"}, {"step", inStep}}};
    // Set when the advert is shown, so earlier steps go without it and a late reward still has it.
    if (!mNetwork.empty()) report.payload.emplace_back("network", mNetwork);
    report.payload.emplace_back("ad_unit_id", mName);
    report.payload.insert(report.payload.end(), inValues.begin(), inValues.end());
    if (!isVideo) report.payload.emplace_back("type", "interstitial");
    report.payload.emplace_back("tech_version", "7.3.2");
    Log::Info("[Advert] " + mName + ": " + inStep);
    onReport(report);
}
