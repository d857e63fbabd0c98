#pragma once

#include "platform/kits/backend/BackendTypes.h"

// The account that plays.
struct PlayfabAccountManager {
    std::string clientPlayfabID; // empty before the login
    std::optional<PlayerProfileModel> playerProfile;
};
