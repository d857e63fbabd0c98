#pragma once

#include "match/base/FootballerPosition.h"
#include "match/base/TeamRole.h"

#include <span>
#include <string>

namespace TeamRoleExtension {

// Who stands there gets the role first.
std::span<const FootballerPosition> GetDefaultPositions(TeamRole inRole);
std::string ToString(TeamRole inRole); // in English

}
