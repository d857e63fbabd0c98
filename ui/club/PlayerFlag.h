#pragma once
// The flag of a user: of the country that he has chosen, or else of where he plays from.

#include "club/Nationality.h"
#include "platform/kits/backend/BackendTypes.h"
#include "platform/ui/Sprite.h"

#include <optional>

// Count if he has chosen none; the UK without a profile.
Nationality::Country GetCountryEnum(const std::optional<PlayerProfileModel>& inProfile);
// None if neither is known.
std::optional<Sprite> GetCountryFlag(const std::optional<PlayerProfileModel>& inProfile);
