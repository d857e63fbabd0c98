#pragma once
// What a match counts for.

#include "platform/base/Enum.h"

ENUM(MatchType, CareerLeagueMatch, CareerCupMatch, SuperCupMatch, ChampionsCupMatch, EliteLeagueMatch,
     FriendlyMatch, FriendLeagueMatch, TutorialMatch, SuperLeagueCupMatch, TournamentEventMatch,
     VIPLeagueMatch)

// Whether a draw goes on to penalties. In the competitions that are not named here this depends on the round.
inline bool IsNeverDrawn(MatchType inType) {
    return inType == MatchType::CareerCupMatch || inType == MatchType::FriendlyMatch ||
           inType == MatchType::TournamentEventMatch;
}
