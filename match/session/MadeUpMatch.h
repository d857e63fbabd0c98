#pragma once

#include <memory>

class Team;
struct MatchData;
struct MatchHistoryEntry;

// An entry for a match that nobody has played: its result is stored, the rest is made up to fit it.
std::shared_ptr<MatchHistoryEntry> MakeUpMatch(const MatchData& inMatch, const Team& inHome,
                                               const Team& inAway);
