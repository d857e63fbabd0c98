#pragma once
// What code about the backend and other users asks to be shown; the dialogs and screens in ui/ say how.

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
    std::shared_ptr<ReceivedNotification> message; // null: closes the shown one, which can't be answered now
};
struct TournamentLobby {
    std::shared_ptr<FriendsLeagueData> tournament;
};

struct ConnectionState {
    bool isLost;
};
struct MatchError {
    std::string text;
    std::function<void()> onClosed; // empty: the game restarts
};
// An invitation or a match has fallen through.
struct MatchCalledOff {
    CompetitionsDatabase::Competition competition;
    std::string opponentID;
    int32_t text = 0; // 0: says that nobody has accepted
    int32_t titleText = noMatchText;
    bool waitsForHome = false;               // shown once the user is back on the home screen
    std::shared_ptr<const MatchData> result; // if the match was finished after all and the result is known

    static constexpr int32_t noMatchText = 10026002;
};
