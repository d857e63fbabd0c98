#pragma once
// How footballers tire, get injured and recover.

#include "match/session/MatchHistoryEntry.h"

class Career;
struct SquadUserData;

namespace SquadCondition {

// To be called after a match of the club; `inMatch` has a row for everybody who has played. If the match was
// broken off, only the starters are known: they tire as well, but their form doesn't change.
void FinishMatch(SquadUserData& ioSquad, const MatchHistoryEntry& inMatch, bool inIsHome,
                 const Career& inCareer);

// Makes footballers fit again whose recovery time is over.
void RecoverDue(SquadUserData& ioSquad, const Career& inCareer);

// Refresh makes `inCount` tired footballers fit again at once, the most tired first.
bool IsAnybodyTired(const SquadUserData& inSquad);
void Refresh(SquadUserData& ioSquad, int32_t inCount, const Career& inCareer);

// Sets the recovery times; to be called whenever somebody's fitness has changed. A time is 0 if nobody needs
// it, otherwise in the future.
void SetTimes(SquadUserData& ioSquad, const Career& inCareer);

}
