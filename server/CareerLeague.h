#pragma once
// The seasons of a career: the user's club among bots, one match after another whenever he likes.

#include <cstdint>

class Career;
struct LeagueUserData;

namespace CareerLeague {

// A new season in the league that the record names.
void Begin(LeagueUserData& ioCompetitions, Career& ioCareer);

// The others of the round that the user has just played. After the last one his place may lead into the
// play-offs.
void FinishRound(LeagueUserData& ioCompetitions, int32_t inRound, Career& ioCareer);
void FinishPlayOffRound(LeagueUserData& ioCompetitions, int32_t inRound, Career& ioCareer);

// Once the user has played all his matches: notes what he has reached, pays for it, and leads him to the
// league where he plays next. False, and nothing happens, before that.
bool End(LeagueUserData& ioCompetitions, Career& ioCareer);

// Star leagues begin anew each month. Pays for the highest one that the user has reached since, and leads him
// back down. False, and nothing happens, before the month is over.
bool EndStarSeason(LeagueUserData& ioCompetitions, Career& ioCareer);

}
