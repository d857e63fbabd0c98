#pragma once
// What the framework of the screens needs from the rest of the game. The app fills in these functions when it
// starts; until then the defaults apply: no career is running, and there is no sound.

#include "backend/GameStateUserData.h"
#include "economy/Currency.h"
#include "platform/base/DateTime.h"
#include "ui/framework/UIManager.h"

#include <functional>
#include <map>
#include <optional>
#include <string>
#include <string_view>

class Sprite;
class UIScreen;

struct UIServices {
    // The app. Callbacks of work that was begun before the last reload are dropped.
    std::function<int()> reloadCount = [] { return 0; };
    std::function<void()> onBackButton = [] { UIManager::instance->OnBackButton(); };
    std::function<void()> onContinueButton = [] { UIManager::instance->OnContinueButton(); };
    std::function<void()> onRefreshButton = [] {};
    std::function<bool()> isNotchTested = [] { return false; };
    std::function<bool()> isBooting = [] { return false; };

    // The career
    std::function<bool()> isGameActive = [] { return false; };
    std::function<std::optional<GameStateKind>()> gameState = [] { return std::nullopt; };
    std::function<bool()> isPlayingOnlineMatch = [] { return false; };
    std::function<bool()> isShowingReplay = [] { return false; }; // of a moment of the match
    std::function<int32_t(Currency)> balance = [](Currency) { return 0; };
    std::function<int32_t()> careerXPOfStep = [] { return 0; }; // needed for the step of the career road
    std::function<bool()> isAnyTaskAvailable = [] { return false; };
    std::function<void(UIScreen&)> refreshNotifications = [](UIScreen&) {};
    std::function<void(Object&)> showOwnTeam = [](Object&) {}; // shows its badge in a widget made for that

    // Users
    std::function<std::string()> ownPlayfabID = [] { return std::string(); };
    std::function<std::string()> tutorialOpponentID = [] { return std::string(); };
    // Null if it isn't loaded yet; it is then passed to the callback.
    std::function<const Sprite*(const std::string& id, const std::string& address,
                                std::function<void(const Sprite&)> callback)>
        profilePicture = [](auto&, auto&, auto) { return nullptr; };

    // Where the bars lead
    std::function<void()> openPlayerProfile = [] {};
    std::function<void()> openFriends = [] {};
    std::function<void(Currency)> openStore = [](Currency) {}; // at the offers for this currency
    std::function<void(UIManager::Screen)> beforeTabOpens = [](UIManager::Screen) {};
    std::function<void(UIScreen&)> afterTabOpened = [](UIScreen&) {};

    // The stadium behind the screens: shown or hidden, in colour or grey.
    enum class Art { Hidden, Shown, Grey };
    std::function<void(Art)> showStadium = [](Art) {};
    std::function<void()> endStadiumGreyscale = [] {};
    std::function<bool()> hasParticles = [] { return true; }; // depends on the graphics quality

    // The tutorial
    std::function<std::string()> tutorialScene = [] { return "Tutorial"; };
    std::function<bool()> isTutorialShowing = [] { return false; };
    std::function<bool()> isTutorialActive = [] { return false; };
    std::function<bool()> isMainTutorialFinished = [] { return true; };
    std::function<bool()> isPastCupTutorial = [] { return true; };
    std::function<void()> onTutorialScreenChange = [] {};

    // Sounds, by their names in AudioManager::Sound
    std::function<void(std::string_view)> playSound = [](std::string_view) {};
    std::function<bool(std::string_view)> isSoundPlaying = [](std::string_view) { return false; };
    std::function<void(std::string_view)> stopSound = [](std::string_view) {};

    // What the support desk wants to know.
    struct SupportProfile {
        std::string playerId;
        std::string country = "-1"; // the country code in lower case
        std::optional<int32_t> lifetimeSpendCents;
        std::string appVersion;
        bool isVip = false;
    };
    std::function<SupportProfile()> supportProfile = [] { return SupportProfile(); };

    // Reports
    std::function<void(std::string_view key, std::string_view value)> setCrashData = [](auto, auto) {};
    using Data = std::map<std::string, std::string>;
    std::function<void(std::string_view event, const Data& data)> sendAnalyticsEvent = [](auto, auto&) {};
    std::function<void(const std::string& key)> trackFirstVisit; // empty as long as nothing can be reported
};

inline UIServices uiServices;
