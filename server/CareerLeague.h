#pragma once
// The league seasons of a career. The user's club plays against bots only, and may play its next match at any
// time.

#include <cstdint>

class Career;
struct LeagueUserData;

namespace CareerLeague {

// A new season in the league that the record names.
void Begin(LeagueUserData& ioCompetitions, Career& ioCareer);

// Makes up the other results of the round that the user has just played. After the last round the play-offs
// begin, if the club's place leads there.
void FinishRound(LeagueUserData& ioCompetitions, int32_t inRound, Career& ioCareer);
void FinishPlayOffRound(LeagueUserData& ioCompetitions, int32_t inRound, Career& ioCareer);

// Ends the season once the user has played all matches: records the result, pays the rewards and moves the
// club to its next league. Before that it does nothing and returns false.
bool End(LeagueUserData& ioCompetitions, Career& ioCareer);

// Star leagues start again each month. Pays for the highest one that the club has reached in the month, and
// moves the club back down. Before the month is over it does nothing and returns false.
bool EndStarSeason(LeagueUserData& ioCompetitions, Career& ioCareer);

}
