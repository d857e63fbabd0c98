#pragma once
// Matches against bots are played by the game alone, and the backend believes their results. But nobody plays
// more of them than there is time for.

#include "platform/base/DateTime.h"

#include <string>

class Career;

namespace MatchPace {

// Whether there has been time for one more, if each takes so long. The first number says until when those
// before it took. Time that wasn't used can be made up for, if it isn't too long ago.
bool HasTime(int64_t& ioUntil, TimeSpan inEach, TimeSpan inSaved, DateTime inNow);

// For a match that counts. Throws if there were too many of late: the game then sends the result again a
// little later, so that none is lost.
void Note(Career& ioCareer);
// When a user's last one ended, to the minute.
DateTime GetLastMatch(const std::string& inUser, Career& ioCareer);

}
