#pragma once

#include "competitions/CompetitionsDatabase.h"

#include <cstdint>
#include <string>

struct CompetitionDataBase;
struct LeagueData;
struct MatchData;

// Of a friends' tournament that is played as one; null for any cup.
const LeagueData* FindFriendsLeague(const CompetitionDataBase& inCup);

// What a round of a cup or of a friends' tournament is called for the user.
std::string GetRoundText(const CompetitionDataBase& inCup, int32_t inRound);
// The same for the one that he plays next, or has played last.
std::string GetNextRoundText(const CompetitionDataBase& inCup);
// The same for one of its matches, also when its stage is over.
std::string GetRoundText(const CompetitionDataBase& inCup, const MatchData& inMatch);
// What a round of a knockout is called, in the player's language. Rounds count from 0, here to the final.
std::string GetRoundText(int32_t inRound, int32_t inMaxRound);
std::string GetRoundText(int32_t inRound); // "Round 1", whatever follows
// The same for a league: "Matchday 3 of 14".
std::string GetMatchdayText(int32_t inRound, int32_t inRoundsCount);
// "Play-off semi-final" or "Play-off final", for those of a league.
std::string GetPlayOffText(int32_t inRound);
// Where the club's next match of a competition is played: "At home", "Away" or "Neutral ground".
std::string GetGroundText(CompetitionsDatabase::Competition inCompetition, bool inIsAtHome);
// The round in which a club has gone out, "Champions", or "Group stage".
std::string GetClassificationText(CompetitionsDatabase::Classification inClassification, int32_t inMaxRound);
