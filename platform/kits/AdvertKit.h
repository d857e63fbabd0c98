#pragma once
// Loads and shows adverts. No service stands behind it in this build: it shows a still of our own, as long as
// an advert would be, so that everything that hangs on one can be played. The preference "Adverts" makes it
// behave as a service may, by the numbers of Behaviour.
//
// Answers come on the main thread in a later frame.

#include "platform/base/Enum.h"

#include <functional>
#include <string>

class AdvertKit {
public:
    CLASS_ENUM(Behaviour, Shows, HasNone, FailsToLoad, FailsToShow, ClosesEarly, RewardsAfterClosing)
    CLASS_ENUM(Format, Interstitials, RewardedVideos)

    // What an advert brings that is shown; the still of our own nothing.
    struct Impression {
        std::string network;
        std::string currency;
        double revenue = 0;
    };

    struct Listener {
        std::function<void(bool isShown)> onShown;
        std::function<void(const Impression&)> onImpression;
        std::function<void()> onRewarded; // before it is closed, or after
        std::function<void()> onDismissed;
    };

    static AdvertKit& Get();

    void Initialise(std::function<void()> inOnReady);
    void SetUserID(const std::string&) {}
    void SetConsent(bool) {} // to adverts that are chosen for the user

    static Behaviour GetBehaviour();
    bool HasRewardedVideo() const { return GetBehaviour() != Behaviour::HasNone; }
    void Load(std::function<void(bool isLoaded)> inOnLoaded);
    void Show(Format inFormat, Listener inListener);

    // Shows the still, and says at its end whether it was watched long enough.
    using View = std::function<void(Format inFormat, std::function<void(bool wasWatched)> inOnClosed)>;
    View view;
};
