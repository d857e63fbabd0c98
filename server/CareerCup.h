#pragma once
// The cup of a career: 64 clubs, one round a day. Who doesn't play his match in time gets a made-up result.

#include <cstdint>

class Career;
struct LeagueUserData;

namespace CareerCup {

// Nothing stands in the way of a new cup: there is none, or the user is out, has his reward, and it is
// another day.
bool IsOver(const LeagueUserData& inCompetitions, const Career& inCareer);
void Begin(LeagueUserData& outCompetitions, Career& ioCareer);

// Plays every match whose day has passed, round after round.
void ResolveDueMatches(LeagueUserData& ioCompetitions, Career& ioCareer);
// The others of the round that the user has just played, and the draw of the next one.
void FinishRound(LeagueUserData& ioCompetitions, int32_t inRound, Career& ioCareer);

}
