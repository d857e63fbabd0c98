#pragma once
// Loads and shows adverts. No service stands behind it in this build: it shows a still of our own, as long as
// an advert would be, so that everything that hangs on one can be played. The preference "Adverts" makes it
// behave as a service may, by the numbers of Behaviour.
//
// Answers come on the main thread in a later frame.

#include "platform/base/Enum.h"

#include <functional>
#include <map>
#include <optional>
#include <string>
#include <vector>

class AdvertKit {
public:
    CLASS_ENUM(Behaviour, Shows, HasNone, FailsToLoad, FailsToShow, ClosesEarly, RewardsAfterClosing)
    CLASS_ENUM(Format, Interstitials, RewardedVideos)

    // What somebody paid for showing it.
    struct Impression {
        std::string network;
        std::string currency;
        double revenue = 0;
    };
    struct Listener {
        std::function<void(const std::optional<Impression>&)> onShown; // none: it can't be
        std::function<void()> onClicked;
        std::function<void()> onRewarded; // before it is closed, or after
        std::function<void()> onDismissed;
    };

    static AdvertKit& Get();

    void Initialise(std::function<void()> inOnReady);
    // What the service knows of the user.
    struct User {
        std::string id;
        std::optional<bool> consent; // to adverts that are chosen for him
        std::vector<std::string> processingOptions;
        std::map<std::string, std::string> metadata;
    };
    User user;
    // Each law has its own way of saying whether he agrees.
    CLASS_ENUM(DataProtection, None, GDPR, CCPA)
    void Protect(DataProtection inLaw, bool inHasConsent);
    bool isPaused = false; // nobody looks

    static Behaviour GetBehaviour();
    bool HasRewardedVideo() const { return GetBehaviour() != Behaviour::HasNone; }
    void Load(std::function<void(bool isLoaded)> inOnLoaded);
    void Show(Format inFormat, Listener inListener);

    // Shows the still: tells of taps on it, and says at its end whether it was watched long enough.
    struct Viewer {
        std::function<void()> onClicked;
        std::function<void(bool wasWatched)> onClosed;
    };
    using View = std::function<void(Format inFormat, Viewer inViewer)>;
    View view;
};
