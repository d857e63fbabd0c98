#pragma once
// What a match counts for.

#include "platform/base/Enum.h"

ENUM(MatchType, CareerLeagueMatch, CareerCupMatch, SuperCupMatch, ChampionsCupMatch, EliteLeagueMatch,
     FriendlyMatch, FriendLeagueMatch, TutorialMatch, SuperLeagueCupMatch, TournamentEventMatch,
     VIPLeagueMatch)
