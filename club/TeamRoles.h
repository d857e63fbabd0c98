#pragma once

#include "match/engine/FootballerPosition.h"
#include "match/engine/TeamRole.h"

#include <span>
#include <string>

namespace TeamRoleExtension {

// Who stands there gets the role first.
std::span<const FootballerPosition> GetDefaultPositions(TeamRole inRole);
std::string ToString(TeamRole inRole);

}
