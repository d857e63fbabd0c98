#pragma once
// What the screens' frame asks of the rest of the game. Who owns an answer fills it in when he starts; until
// then the one given here holds: no career runs, and nothing is heard.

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
    // The app. Work that was begun before its last reload calls nobody back.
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
    std::function<int32_t()> careerXPOfStep = [] { return 0; }; // how much the current step of the road takes
    std::function<bool()> isAnyTaskAvailable = [] { return false; };
    std::function<void(UIScreen&)> refreshNotifications = [](UIScreen&) {};
    std::function<void(Object&)> showOwnTeam = [](Object&) {}; // its badge, in a widget made for that

    // Users
    std::function<std::string()> ownPlayfabID = [] { return std::string(); };
    std::function<std::string()> tutorialOpponentID = [] { return std::string(); };
    // Null: it is not there yet and comes to the callback.
    std::function<const Sprite*(const std::string& id, const std::string& address,
                                std::function<void(const Sprite&)> callback)>
        profilePicture = [](auto&, auto&, auto) { return nullptr; };

    // Where the bars lead
    std::function<void()> openPlayerProfile = [] {};
    std::function<void()> openFriends = [] {};
    std::function<void(Currency)> openStore = [](Currency) {}; // at what sells the currency
    std::function<void(UIManager::Screen)> beforeTabOpens = [](UIManager::Screen) {};
    std::function<void(UIScreen&)> afterTabOpened = [](UIScreen&) {};

    // The stadium behind the screens: shown or hidden, in colour or grey.
    enum class Art { Hidden, Shown, Grey };
    std::function<void(Art)> showStadium = [](Art) {};
    std::function<void()> endStadiumGreyscale = [] {};
    std::function<bool()> hasParticles = [] { return true; }; // by the quality of the graphics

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
        std::string country = "-1"; // its code in small letters
        std::optional<int32_t> lifetimeSpendCents;
        std::string appVersion;
        bool isVip = false;
    };
    std::function<SupportProfile()> supportProfile = [] { return SupportProfile(); };

    // Reports
    std::function<void(std::string_view key, std::string_view value)> setCrashData = [](auto, auto) {};
    using Data = std::map<std::string, std::string>;
    std::function<void(std::string_view event, const Data& data)> sendAnalyticsEvent = [](auto, auto&) {};
    std::function<void(const std::string& key)> trackFirstVisit; // none: not ready to report
};

inline UIServices uiServices;
