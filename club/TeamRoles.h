#pragma once

#include "match/base/FootballerPosition.h"
#include "match/base/TeamRole.h"

#include <span>
#include <string>

class Footballer;

namespace TeamRoleExtension {

// Starters in these positions get the role first.
std::span<const FootballerPosition> GetDefaultPositions(TeamRole inRole);
bool IsOpenTo(TeamRole inRole, const Footballer& inFootballer); // a goalkeeper stays in his goal
std::string ToString(TeamRole inRole);                          // in English

}
