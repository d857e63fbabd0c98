#pragma once

#include "competitions/CompetitionsDatabase.h"

#include <cstdint>
#include <string>

struct CompetitionDataBase;
struct LeagueData;
struct MatchData;

// The league of a friends' tournament; null if that is played as a cup, and for other competitions.
const LeagueData* FindFriendsLeague(const CompetitionDataBase& inCup);

// The name of a round in a cup or a friends' tournament.
std::string GetRoundText(const CompetitionDataBase& inCup, int32_t inRound);
// The same for the user's next round, or the last one if there is no next.
std::string GetNextRoundText(const CompetitionDataBase& inCup);
// The same for one of the matches, also when its stage is over.
std::string GetRoundText(const CompetitionDataBase& inCup, const MatchData& inMatch);
// The name of a round in a knockout, in the user's language. Rounds count from 0 to `inMaxRound`.
std::string GetRoundText(int32_t inRound, int32_t inMaxRound);
std::string GetRoundText(int32_t inRound); // "Round 1", however many follow
// The same for a league: "Matchday 3 of 14".
std::string GetMatchdayText(int32_t inRound, int32_t inRoundsCount);
// "Play-off semi-final" or "Play-off final", for those of a league.
std::string GetPlayOffText(int32_t inRound);
// Where the club's next match of a competition is played: "At home", "Away" or "Neutral ground".
std::string GetGroundText(CompetitionsDatabase::Competition inCompetition, bool inIsAtHome);
// The round in which a club has gone out, "Champions", or "Group stage".
std::string GetClassificationText(CompetitionsDatabase::Classification inClassification, int32_t inMaxRound);
