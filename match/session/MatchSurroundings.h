#pragma once
// What a match has to know about the rest of the game. With this it can be played without the rest.

#include "match/session/MatchData.h"
#include "match/session/OnlineMatch.h"
#include "net/MatchType.h"

#include <functional>
#include <map>
#include <string>

// What the match is played for.
struct MatchSettings {
    MatchType matchType = MatchType::TutorialMatch;
    std::shared_ptr<const MatchData> matchData; // the fixture, if there is one
    bool requiresPenalties = false;             // a draw goes on to a shoot-out
    bool isPlayingBot = false;                  // the opponent is a bot that pretends to be online
    bool isNewGame = false; // a career begins with it: from minute 53 on, and without half time
    bool isTutorialActive = false;
    Ref<OnlineMatch> online; // the connection of a match against another user

    // The tutorial still goes on in this match, but otherwise it is a normal one, with injuries and an
    // opponent who reacts.
    bool IsFirstCareerMatch() const {
        return matchType == MatchType::CareerLeagueMatch && matchData && matchData->r == 0;
    }
};

// What the match screen tells the match.
struct MatchViewer {
    // For a bot that pretends to be an online opponent
    bool isWatching = false; // the screen is shown
    UserMatchState matchState = UserMatchState::WatchingMatch;

    int32_t captainID = -1; // of the user's team: chosen, but not confirmed yet; else -1
    int32_t kicksSeen = 0;  // of a shoot-out
};

// What the rest of the game does for the match.
struct MatchServices {
    CLASS_ENUM(Result, Draw, Win, Loss)
    using Data = std::map<std::string, std::string>;

    std::function<bool()> isAnyTutorialShowing = [] { return false; };
    std::function<void(const std::string& text)> showInfo = [](const std::string&) {};
    // Called when the data that is saved in case of an interruption is out of date.
    std::function<void()> onAnyMatchInputs = [] {};
    // Analytics
    std::function<void(const std::string& event)> sendMatchAnalyticsEvent = [](const std::string&) {};
    std::function<void(const std::string& event, const Data& data)> sendAnalyticsEvent =
        [](const std::string&, const Data&) {};
    std::function<void(Result)> onMatchEnd = [](Result) {};
};
