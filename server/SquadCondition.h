#pragma once
// How footballers tire, get injured and recover.

#include "match/session/MatchHistoryEntry.h"

class Career;
struct SquadUserData;

namespace SquadCondition {

// After a match of the club, which has a row for everybody who has played. Of a match that was broken off
// nobody knows more than who began it: they tire as well, but it doesn't count for their form.
void FinishMatch(SquadUserData& ioSquad, const MatchHistoryEntry& inMatch, bool inIsHome,
                 const Career& inCareer);

// Whoever waits for a time that has come is well again.
void RecoverDue(SquadUserData& ioSquad, const Career& inCareer);

// So many of the tired ones are fit again at once, the most tired first.
bool IsAnybodyTired(const SquadUserData& inSquad);
void Refresh(SquadUserData& ioSquad, int32_t inCount, const Career& inCareer);

// To be called after each change of a fitness. A time is 0 where nobody waits for it, else ahead.
void SetTimes(SquadUserData& ioSquad, const Career& inCareer);

}
