#pragma once
// Questions to a list of fixtures, answered in its order. What is found lies in the list; null if there is
// none.

#include "match/session/MatchData.h"

#include <span>

namespace ExtensionMethodsUtility {

using MatchList = std::span<const MatchData>;

// The club's next one; against this opponent, unless that is empty.
const MatchData* GetNextMatchData(MatchList inList, std::string_view inClub,
                                  std::string_view inOpponent = {});
const MatchData* GetPlayerMatchData(MatchList inList, std::string_view inClub, int32_t inRound);
// Of the highest round, and the first of that.
const MatchData* GetLastPlayerMatch(MatchList inList, std::string_view inClub);
const MatchData* GetPreviousPlayerMatch(MatchList inList, std::string_view inClub); // that is played

// Unseen is what was made up while the user was away.
const MatchData* GetUnseenMatchResult(MatchList inList, std::string_view inClub); // the last one
std::vector<MatchData> GetUnseenMatchResults(MatchList inList, std::string_view inClub, int32_t inFirstRound);

std::vector<MatchData> GetMatchesOfRound(MatchList inList, int32_t inRound);
int32_t GetMaxRound(MatchList inList); // 0 for an empty list
bool HasMatchesPlayed(MatchList inList);
bool HasMatchesLeft(MatchList inList);
bool HasPlayerMatches(MatchList inList, std::string_view inClub);
}
