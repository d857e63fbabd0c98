#pragma once
// Made-up clubs without managers, for reports on how matches go.

#include "match/base/MatchClub.h"

struct Databases;

// Both play a formation and a style from the game's databases. The home side is better by `inHomeEdge`, as a
// share of the highest overall: 0.01 is a difference within a league, 0.1 one of several leagues.
std::shared_ptr<MatchInputs> GenerateMatch(Databases& inDatabases, int inSeed, float inHomeEdge);
