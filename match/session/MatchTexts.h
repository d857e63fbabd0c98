#pragma once
// The texts about what happens in a match, in the user's language. Main thread only.

#include "Code/Criteria/Generated/SourceEnum.h"

#include <array>
#include <memory>
#include <string>

class Team;
struct PlayerData;
struct SimulationData;

namespace MatchTexts {

using Teams = std::array<std::shared_ptr<Team>, 2>;

// A random line of the commentary. Empty for events without commentary.
std::string GetDescription(const SimulationData& inEvent, const Teams& inTeams);
std::string GetCommentary(SourceEnum::Source inSource);

// What is said at half-time about a footballer who has played well, or badly.
std::string GetHalfTimeDescription(const PlayerData& inFootballer, bool inIsPositive);

}
