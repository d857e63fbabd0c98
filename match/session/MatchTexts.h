#pragma once
// What is said of the things that happen in a match, in the player's language. Main thread only.

#include "Code/Criteria/Generated/SourceEnum.h"

#include <array>
#include <memory>
#include <string>

class Team;
struct PlayerData;
struct SimulationData;

namespace MatchTexts {

using Teams = std::array<std::shared_ptr<Team>, 2>;

// A line of the commentary, another one each time. Empty for what nobody comments on.
std::string GetDescription(const SimulationData& inEvent, const Teams& inTeams);
std::string GetCommentary(SourceEnum::Source inSource);

// What is said at half-time of a footballer who has played well, or has not.
std::string GetHalfTimeDescription(const PlayerData& inFootballer, bool inIsPositive);

}
