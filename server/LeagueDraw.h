#pragma once
// Fixtures of new competitions. They name clubs by short keys, which a table beside them explains: "0" is the
// first club, "1" the second, and so on.

#include "competitions/CompetitionData.h"

namespace LeagueDraw {

constexpr const char* userKey = "0"; // the user's club is always the first

// When a competition that is drawn now begins. Its first round ends at midnight, so shortly before that it
// begins the next day.
DateTime GetStart(DateTime inNow);

// Everybody plays everybody once, or twice with home and away swapped. Each club has one match a round;
// rounds count from 0. The first club begins at home. The number of clubs has to be even.
std::shared_ptr<LeagueData> MakeLeague(const std::vector<std::string>& inClubs, bool inTwoLegs,
                                       DateTime inStart);

// A knockout; the number of clubs has to be a power of two. The fixtures of later rounds are included, still
// without clubs; the final is the last one.
std::shared_ptr<KnockoutData> MakeKnockout(const std::vector<std::string>& inClubs, DateTime inStart);

// Draws the next round once everybody in this one has won or lost.
void DrawNextRound(KnockoutData& ioKnockout, int32_t inRound);

// Sets the result of the user's match in a round of a league or a knockout.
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
