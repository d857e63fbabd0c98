#pragma once
// Results of matches that nobody plays.

#include "competitions/CompetitionsDatabase.h"
#include "data/OnlinePlayDesignData.h"
#include "match/session/MatchData.h"

class Career;
struct MatchHistoryEntry;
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

// The result as the match was played; the fixture may have home and away the other way round. If a winner is
// needed, a draw gets a shoot-out.
MatchHistory GetPlayed(const MatchHistoryEntry& inEntry, bool inNeedsWinner);

// A shoot-out as a game has reported it; null if it is missing or impossibly long.
std::shared_ptr<PenaltiesData> ReadPenalties(const std::shared_ptr<PenaltiesData>& inShots);

// For a knockout match that has no winner yet.
std::shared_ptr<PenaltiesData> MakeUpPenalties();

// Makes up all missing results of a round. `NotUnderWay` leaves out matches that a user may be playing at
// this moment, `Bots` those in which another user takes part. The matches name clubs by the short keys of
// `inClubs`.
enum class Whose { Everybodys, NotUnderWay, Bots };
void FinishRound(std::vector<MatchData>& ioMatches, const std::map<std::string, std::string>& inClubs,
                 int32_t inRound, Match inKind, Career& ioCareer, Whose inWhose = Whose::Everybodys);

// The odds for the matches of a career league.
PlayFabInterfaces::GeneratedMatchResultDesignData::Competition GetCareerLeague(int32_t inLeagueID);

}
