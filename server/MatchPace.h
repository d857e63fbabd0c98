#pragma once
// Matches against bots are played by the game alone, and the backend believes their results. But nobody plays
// more of them than there is time for.

class Career;

namespace MatchPace {

// For a match that counts. Throws if there were too many of late: the game then sends the result again a
// little later, so that none is lost.
void Note(Career& ioCareer);

}
