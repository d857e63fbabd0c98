#pragma once
// Makes up the result of a match that was interrupted and can't go on, from the strength, fitness and
// positions of both elevens. It is never below the score at the interruption.

#include "competitions/CompetitionsDatabase.h"
#include "data/OnlinePlayDesignData.h"
#include "match/session/MatchData.h"

class SeededRandom;
class Team;
struct ReconnectionData;
struct SquadUserData;

namespace GeneratedMatchResult {

using Design = PlayFabInterfaces::GeneratedMatchResultDesignData;
using Result = MatchHistory::Result; // of the home team, everywhere here

struct GeneratedMatchResultTeamData {
    int32_t squadOVR = 0;
    int32_t goalkeeperOVR = 0;
    int32_t criticalCount = 0;
    int32_t injuredCount = 0;
    int32_t outOfPositionCount = 0;
};

// A knockout match that is drawn goes to penalties. `Count` leaves the result to chance.
MatchHistory Generate(const ReconnectionData& inData, Design::Competition inCompetition, bool inIsKnockOut,
                      Result inResult);

// The same for known teams, with the caller's random numbers.
struct Match {
    GeneratedMatchResultTeamData home, away;
    int32_t homeScore = 0; // at which it was interrupted
    int32_t awayScore = 0;
    Design::Competition competition = Design::Competition::TheCup;
    bool isKnockOut = false;
    Result result = Result::Count;
};
MatchHistory Generate(const Match& inMatch, SeededRandom& ioRandom);

GeneratedMatchResultTeamData GetTeamData(const Team& inTeam);
float GetSquadTotalOVR(const SquadUserData* inSquad, int32_t inStatUIScale);
// The chances of the home side, for its lead in rating.
Design::ResultRate GetGeneratedMatchResultRateData(int32_t inOVRDifference,
                                                   Design::Competition inCompetition);
Design::Competition FromCompetition(CompetitionsDatabase::Competition inCompetition, int32_t inLeagueID);

}
