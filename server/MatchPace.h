#pragma once
// Matches against bots are played by the game alone, and the backend has to believe the results. But it
// doesn't accept more of them than there was time for.

#include "platform/base/DateTime.h"

#include <string>

class Career;

namespace MatchPace {

// Whether there has been time for one more, if each takes `inEach`. `ioUntil` is when the earlier ones would
// have ended, and moves on. Unused time can be made up for, as far back as `inSaved`.
bool HasTime(int64_t& ioUntil, TimeSpan inEach, TimeSpan inSaved, DateTime inNow);

// Counts a match. Throws if there were too many lately: the game then sends the result again a little later,
// so that none is lost.
void Note(Career& ioCareer);
// When a user's last one ended, to the minute.
DateTime GetLastMatch(const std::string& inUser, Career& ioCareer);

}
