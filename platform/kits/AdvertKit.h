#pragma once
// Loads and shows adverts. This build has no advert service: it shows a picture of our own for as long as an
// advert would take, so that everything that depends on adverts can be played. The preference "Adverts", a
// number of Behaviour, simulates what a service may do.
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

    // What an advertiser has paid for one showing.
    struct Impression {
        std::string network;
        std::string currency;
        double revenue = 0;
    };
    struct Listener {
        std::function<void(const std::optional<Impression>&)> onShown; // nullopt: it couldn't be shown
        std::function<void()> onClicked;
        std::function<void()> onRewarded; // before it is closed, or after
        std::function<void()> onDismissed;
    };

    static AdvertKit& Get();

    void Initialise(std::function<void()> inOnReady);
    // What the service knows about the user.
    struct User {
        std::string id;
        std::optional<bool> consent; // to personalised adverts
        std::vector<std::string> processingOptions;
        std::map<std::string, std::string> metadata;
    };
    User user;
    // Services have to be told of the user's consent differently for each law.
    CLASS_ENUM(DataProtection, None, GDPR, CCPA)
    void Protect(DataProtection inLaw, bool inHasConsent);
    bool isPaused = false; // the game is in the background

    static Behaviour GetBehaviour();
    bool HasRewardedVideo() const { return GetBehaviour() != Behaviour::HasNone; }
    void Load(std::function<void(bool isLoaded)> inOnLoaded);
    void Show(Format inFormat, Listener inListener);

    // Shows the picture. It reports taps on it and, at the end, whether it was watched long enough.
    struct Viewer {
        std::function<void()> onClicked;
        std::function<void(bool wasWatched)> onClosed;
    };
    using View = std::function<void(Format inFormat, Viewer inViewer)>;
    View view;
};
