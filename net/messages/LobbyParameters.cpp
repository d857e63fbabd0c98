/*
 * Looks up the named texts of a lobby and translates the match type to its text and back.
 */
#include "net/messages/LobbyParameters.h"

#include <algorithm>

std::string LobbyParameters::Find(const List& inParameters, std::string_view inKey) {
    // The first entry wins if a key occurs twice. A missing key and an empty value look the same
    // to the caller.
    auto found = std::ranges::find(inParameters, inKey, &LobbyParameter::key);
    return found == inParameters.end() ? std::string() : found->value;
}

std::string LobbyParameters::GetTypeName(MatchType inType) {
    if (inType == MatchType::TournamentEventMatch) return "Tournament";
    if (inType == MatchType::VIPLeagueMatch) return std::to_string(Number(inType)); // no name in lobbies
    return std::string(NameOf(inType));
}

MatchType LobbyParameters::GetMatchType(const List& inParameters) {
    std::string name = Find(inParameters, matchType);
    // Compares with what GetTypeName() writes, so its special names are understood here as well.
    // An unknown name ends as a friendly match, just like a missing one.
    for (const EnumType::Value& type : EnumTypeOf<MatchType>().Values())
        if (GetTypeName(static_cast<MatchType>(type.number)) == name)
            return static_cast<MatchType>(type.number);
    return MatchType::FriendlyMatch;
}
