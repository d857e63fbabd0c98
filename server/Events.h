#pragma once
// The calendar of events, and a club's run in one: who loses three matches is out until he buys himself back.

#include "competitions/EventsUserData.h"

class Career;

namespace Events {

// Lists the event that is on or comes next. Those that are over go once there is nothing left to claim.
void Refresh(Career& ioCareer);

// Each is false, and changes nothing, if it can't be.
bool Join(EventUserData& ioRun, Career& ioCareer);
bool BuyBack(EventUserData& ioRun, Career& ioCareer);
// The match has to be the next one, so that a report that comes twice counts once.
bool FinishMatch(EventUserData& ioRun, int32_t inMatch, MatchHistory inResult, bool inIsHome,
                 const std::string& inOpponent, Career& ioCareer);
bool Claim(EventUserData& ioRun, int32_t inMatch, Career& ioCareer);
bool ClaimAll(EventUserData& ioRun, Career& ioCareer);
bool UnlockPremium(EventUserData& ioRun, int32_t inMatch, Career& ioCareer);

// For developers: back to its first match.
void Reset(EventUserData& ioRun);

}
