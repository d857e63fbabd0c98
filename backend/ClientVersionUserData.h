#pragma once

#include "backend/PlayfabData.h"

// The version of the app that a career was last played with.
struct ClientVersionUserData : PlayfabData {
    std::string version;
    DERIVED_RECORD(ClientVersionUserData, PlayfabData, version)
};
