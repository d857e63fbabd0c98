#pragma once
// Two clubs that nobody manages, to see what the match makes of them.

#include "match/base/MatchClub.h"

struct Databases;

// Both play a formation and a style of the game's own. The home side's footballers are better by the edge, in
// parts of the best overall: 0.01 is a club of the same table, 0.1 one from leagues above.
std::shared_ptr<MatchInputs> GenerateMatch(Databases& inDatabases, int inSeed, float inHomeEdge);
