#pragma once
// The calendar of events, and a club's run in one: after three defeats the club is out until the user buys it
// back in.

#include "competitions/EventsUserData.h"

class Career;

namespace Events {

// Adds the current or next event to the club's list, and removes past ones once nothing is left to claim.
void Refresh(Career& ioCareer);

// Each returns false and changes nothing if it isn't possible.
bool Join(EventUserData& ioRun, Career& ioCareer);
bool BuyBack(EventUserData& ioRun, Career& ioCareer);
// The match has to be the next one, so that a report that comes twice counts once.
bool FinishMatch(EventUserData& ioRun, int32_t inMatch, MatchHistory inResult, bool inIsHome,
                 const std::string& inOpponent, Career& ioCareer);
bool Claim(EventUserData& ioRun, int32_t inMatch, Career& ioCareer);
bool ClaimAll(EventUserData& ioRun, Career& ioCareer);
bool UnlockPremium(EventUserData& ioRun, int32_t inMatch, Career& ioCareer);

// For developers: puts the run back to its first match.
void Reset(EventUserData& ioRun);

}
