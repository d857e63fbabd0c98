#pragma once
// What kind of match a lobby is for: named texts, which its players and the server share.

#include "net/MatchType.h"
#include "net/messages/LobbyMessages.h"

namespace LobbyParameters {

constexpr const char* playMode = "play_mode";
constexpr const char* homePlayfabID = "home_playfab_id";
constexpr const char* awayPlayfabID = "away_playfab_id";
constexpr const char* matchType = "match_type";
constexpr const char* sharedGroupID = "shared_group_id";

inline bool IsOfMatch(std::string_view inKey) {
    return inKey == playMode || inKey == homePlayfabID || inKey == awayPlayfabID || inKey == matchType ||
           inKey == sharedGroupID;
}

using List = std::vector<LobbyParameter>;

std::string Find(const List& inParameters, std::string_view inKey); // empty where it is missing

std::string GetTypeName(MatchType inType);
MatchType GetMatchType(const List& inParameters); // a friendly match if they don't say

}
