#pragma once
// What both games of an online match and its server have to work out in exactly the same way.

#include "match/base/MatchClub.h"
#include "match/session/MatchData.h"

class SimulationManager;
class Team;
struct MatchSettings;

namespace MatchRules {

using Teams = std::array<std::shared_ptr<Team>, 2>; // home first

std::shared_ptr<MatchInputs> MakeInputs(const Teams& inTeams, int32_t inSeed,
                                        const MatchSettings& inSettings);
PenaltiesData CalculatePenalties(const Teams& inTeams, int32_t inSeed, const SimulationManager& inMatch);

}
