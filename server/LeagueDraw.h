#pragma once
// Fixtures of new competitions. Clubs stand in them by short keys, which a table beside them explains: "0" is
// the first club, "1" the second, and so on.

#include "competitions/CompetitionData.h"

namespace LeagueDraw {

constexpr const char* userKey = "0"; // the user's club is always the first

// When a competition begins that is drawn now. Its first round ends with its day: where hardly anything is
// left of that, it is the next one.
DateTime GetStart(DateTime inNow);

// Everybody meets everybody, once or, with the right to play at home changed, twice. One match a club and
// round; rounds count from 0. The first club begins at home. The number of clubs has to be even.
std::shared_ptr<LeagueData> MakeLeague(const std::vector<std::string>& inClubs, bool inTwoLegs,
                                       DateTime inStart);

// A knockout for a power of two of clubs. The fixtures of later rounds are there, without clubs; the final is
// the last of all.
std::shared_ptr<KnockoutData> MakeKnockout(const std::vector<std::string>& inClubs, DateTime inStart);

// Draws the next round once everybody in this one has won or lost.
void DrawNextRound(KnockoutData& ioKnockout, int32_t inRound);

// The user's match of a round, made up, of a league or a knockout.
template <class Stage>
void SetOwnResult(Stage& ioStage, int32_t inRound, int32_t inGoals, int32_t inGoalsAgainst) {
    for (MatchData& match : ioStage.matchData) {
        if (match.r != inRound || !match.IsPlayerMatch(userKey)) continue;
        bool isHome = match.x == userKey;
        match.h = std::make_shared<MatchHistory>();
        match.h->y = isHome ? inGoals : inGoalsAgainst;
        match.h->x = isHome ? inGoalsAgainst : inGoals;
    }
}

}
