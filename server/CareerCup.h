#pragma once
// The cup of a career: 64 clubs, one round a day. A match that isn't played in time gets a made-up result.

#include <cstdint>

class Career;
struct LeagueUserData;

namespace CareerCup {

// Whether a new cup can begin: there is none yet, or the old one is over for the user, its reward is
// collected and it is another day.
bool IsOver(const LeagueUserData& inCompetitions, const Career& inCareer);
void Begin(LeagueUserData& outCompetitions, Career& ioCareer);

// Plays every match whose day has passed, round after round.
void ResolveDueMatches(LeagueUserData& ioCompetitions, Career& ioCareer);
// Makes up the other results of the round that the user has just played, and draws the next round.
void FinishRound(LeagueUserData& ioCompetitions, int32_t inRound, Career& ioCareer);

}
