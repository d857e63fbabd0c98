#pragma once
// What the roads to others show; the dialogs and screens in ui/ say how.

#include "competitions/CompetitionsDatabase.h"

#include <functional>
#include <memory>
#include <string>

class ReceivedNotification;
struct FriendsLeagueData;
struct MatchData;

struct RemindersOffer {};
struct UpdateOffer {};
struct DownloadProgress {}; // of further content
struct FriendsChanged {};
struct MessageToAnswer {
    std::shared_ptr<ReceivedNotification> message; // none: it is too late for the one that shows
};
struct TournamentLobby {
    std::shared_ptr<FriendsLeagueData> tournament;
};

struct ConnectionState {
    bool isLost;
};
struct MatchError {
    std::string text;
    std::function<void()> onClosed; // none: the game begins anew
};
// Nothing has come of an invitation, or of a match.
struct MatchCalledOff {
    CompetitionsDatabase::Competition competition;
    std::string opponentID;
    int32_t text = 0; // none: that nobody has accepted
    int32_t titleText = noMatchText;
    bool waitsForHome = false;               // until the player is back at his club
    std::shared_ptr<const MatchData> result; // if it was played to its end after all, and somebody knows it

    static constexpr int32_t noMatchText = 10026002;
};
