#pragma once

#include <memory>

class Team;
struct MatchData;
struct MatchHistoryEntry;

// What can be told of a match that nobody has played: its result is stored, the rest is drawn to fit it.
std::shared_ptr<MatchHistoryEntry> MakeUpMatch(const MatchData& inMatch, const Team& inHome,
                                               const Team& inAway);
