#pragma once
// Searches in a list of fixtures, in its order. Returned pointers lead into the list; they are null if
// nothing is found.

#include "match/session/MatchData.h"

#include <span>

namespace ExtensionMethodsUtility {

using MatchList = std::span<const MatchData>;

// The club's next match; against this opponent unless that is empty.
const MatchData* GetNextMatchData(MatchList inList, std::string_view inClub,
                                  std::string_view inOpponent = {});
const MatchData* GetPlayerMatchData(MatchList inList, std::string_view inClub, int32_t inRound);
// The club's first match in its highest round.
const MatchData* GetLastPlayerMatch(MatchList inList, std::string_view inClub);
const MatchData* GetPreviousPlayerMatch(MatchList inList, std::string_view inClub); // already played

// Unseen results are those that were made up while the user was away.
const MatchData* GetUnseenMatchResult(MatchList inList, std::string_view inClub); // the last one
std::vector<MatchData> GetUnseenMatchResults(MatchList inList, std::string_view inClub, int32_t inFirstRound);

std::vector<MatchData> GetMatchesOfRound(MatchList inList, int32_t inRound);
int32_t GetMaxRound(MatchList inList); // 0 for an empty list
bool HasMatchesPlayed(MatchList inList);
bool HasMatchesLeft(MatchList inList);
bool HasPlayerMatches(MatchList inList, std::string_view inClub);
}
