#pragma once
// The flag of a user: of the country that they chose, or else of the one that they play from.

#include "club/Nationality.h"
#include "platform/kits/backend/BackendTypes.h"
#include "platform/ui/Sprite.h"

#include <optional>

// Count if the user has chosen none; the UK without a profile.
Nationality::Country GetCountryEnum(const std::optional<PlayerProfileModel>& inProfile);
// Empty if neither is known.
std::optional<Sprite> GetCountryFlag(const std::optional<PlayerProfileModel>& inProfile);
