#pragma once
// A match that one side gives up counts as lost by three goals, or by as many as it was behind.

#include <cstdint>

struct MatchHistoryEntry;

int32_t GetForfeitGoals(int32_t inOwnScore, int32_t inOtherScore);
void Forfeit(MatchHistoryEntry& ioMatch, int inSide, int32_t inGoals);
// For a side that has left the match for good: a lead or a draw becomes a defeat, a defeat stays as it is.
void CountAsDefeat(MatchHistoryEntry& ioMatch, int inSide);
