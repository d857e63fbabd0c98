#pragma once
// Results of matches that nobody plays.

#include "competitions/CompetitionsDatabase.h"
#include "data/OnlinePlayDesignData.h"
#include "match/session/MatchData.h"

struct Rules;

namespace Results {

// The strength of a side is the sum of its eleven's overalls.
struct Match {
    float homeStrength = 0;
    float awayStrength = 0;
    PlayFabInterfaces::GeneratedMatchResultDesignData::Competition competition{};
    bool isKnockout = false; // a draw goes to penalties
};

std::shared_ptr<MatchHistory> MakeUp(const Match& inMatch, const Rules& inRules);

// For a knockout match that has no winner yet.
std::shared_ptr<PenaltiesData> MakeUpPenalties();

// Penalties count. Of a draw without them neither side is the winner.
bool IsWonByHome(const MatchHistory& inResult);
bool IsWonByAway(const MatchHistory& inResult);

// By which odds a career league is played.
PlayFabInterfaces::GeneratedMatchResultDesignData::Competition GetCareerLeague(int32_t inLeagueID);

}
