#pragma once
// What a match has to know of the game around it, so that it can be played without all that.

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
    bool requiresPenalties = false;             // a draw is no result
    bool isPlayingBot = false;                  // in the place of an opponent online, for whom he has to pass
    bool isNewGame = false; // a career begins with it: from minute 53 on, and without half time
    bool isTutorialActive = false;
    Ref<OnlineMatch> online; // the connection of a match against another user

    // The tutorial goes on there, and yet it is a match like others, with injuries and a rival who reacts.
    bool IsFirstCareerMatch() const {
        return matchType == MatchType::CareerLeagueMatch && matchData && matchData->r == 0;
    }
};

// What the match screen says of itself.
struct MatchViewer {
    // For a bot who passes for an opponent
    bool isWatching = false; // the screen is shown
    UserMatchState matchState = UserMatchState::WatchingMatch;

    int32_t captainID = -1; // of the user's team, as he is about to have it: only while he changes it
    int32_t kicksSeen = 0;  // of a shoot-out
};

// What others do for the match.
struct MatchServices {
    CLASS_ENUM(Result, Draw, Win, Loss)
    using Data = std::map<std::string, std::string>;

    std::function<bool()> isAnyTutorialShowing = [] { return false; };
    std::function<void(const std::string& text)> showInfo = [](const std::string&) {};
    // What is kept in case the game is interrupted is out of date.
    std::function<void()> onAnyMatchInputs = [] {};
    // Analytics
    std::function<void(const std::string& event)> sendMatchAnalyticsEvent = [](const std::string&) {};
    std::function<void(const std::string& event, const Data& data)> sendAnalyticsEvent =
        [](const std::string&, const Data&) {};
    std::function<void(Result)> onMatchEnd = [](Result) {};
};
