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

// As a match was played, whoever was to be at home. Where it needs a winner, a draw went to penalties.
MatchHistory GetPlayed(const MatchHistoryEntry& inEntry, bool inNeedsWinner);

// A shoot-out that a game tells of; null for one that nobody takes.
std::shared_ptr<PenaltiesData> ReadPenalties(const std::shared_ptr<PenaltiesData>& inShots);

// For a knockout match that has no winner yet.
std::shared_ptr<PenaltiesData> MakeUpPenalties();

// Plays every match of a round that has no result yet, or only those that no other user may be playing at
// this moment, or in which no other user takes part. The clubs stand there by their short keys; the kind says
// what sort of match it is.
enum class Whose { Everybodys, NotUnderWay, Bots };
void FinishRound(std::vector<MatchData>& ioMatches, const std::map<std::string, std::string>& inClubs,
                 int32_t inRound, Match inKind, Career& ioCareer, Whose inWhose = Whose::Everybodys);

// By which odds a career league is played.
PlayFabInterfaces::GeneratedMatchResultDesignData::Competition GetCareerLeague(int32_t inLeagueID);

}
