/*
 * Plays the part of an advert service whose outcome is chosen by a preference, read afresh at each
 * step. Load and Show answer through MainThread::Later; Show hands the picture to `view` and turns
 * what that reports into calls of the listener.
 */
#include "platform/kits/AdvertKit.h"

#include "platform/base/MainThread.h"
#include "platform/base/Preferences.h"

AdvertKit& AdvertKit::Get() {
    static AdvertKit kit;
    return kit;
}

AdvertKit::Behaviour AdvertKit::GetBehaviour() {
    return static_cast<Behaviour>(Preferences::GetInt("Adverts", Number(Behaviour::Shows)));
}

void AdvertKit::Protect(DataProtection inLaw, bool inHasConsent) {
    if (inLaw == DataProtection::GDPR) user.consent = inHasConsent;
    if (inLaw != DataProtection::CCPA) return;
    // Emptied first, so that repeated calls don't pile up options and a later consent removes the
    // restriction.
    user.processingOptions.clear();
    if (!inHasConsent) user.processingOptions.push_back("LDU");
    user.metadata["do_not_sell"] = inHasConsent ? "false" : "true";
}

void AdvertKit::Initialise(std::function<void()> inOnReady) { MainThread::Later(std::move(inOnReady)); }

void AdvertKit::Load(std::function<void(bool)> inOnLoaded) {
    Behaviour behaviour = GetBehaviour();
    bool isLoaded = behaviour != Behaviour::HasNone && behaviour != Behaviour::FailsToLoad;
    MainThread::Later([=] { inOnLoaded(isLoaded); });
}

void AdvertKit::Show(Format inFormat, Listener inListener) {
    MainThread::Later([=, this] {
        // Checked when the deferred call runs, so a view that is set just after Show still counts.
        if (GetBehaviour() == Behaviour::FailsToShow || !view) return inListener.onShown({});
        inListener.onShown(Impression{.network = "house", .currency = "USD"}); // nobody pays for our own
        view(inFormat, {.onClicked = inListener.onClicked, .onClosed = [=](bool wasWatched) {
                            bool isRewarded = wasWatched && inFormat == Format::RewardedVideos &&
                                              GetBehaviour() != Behaviour::ClosesEarly;
                            if (!isRewarded) return inListener.onDismissed();
                            // A reward always comes with a dismissal, one now and the other
                            // through MainThread::Later. Usually the reward is first;
                            // RewardsAfterClosing turns the order round.
                            bool isLate = GetBehaviour() == Behaviour::RewardsAfterClosing;
                            isLate ? inListener.onDismissed() : inListener.onRewarded();
                            MainThread::Later(isLate ? inListener.onRewarded : inListener.onDismissed);
                        }});
    });
}
