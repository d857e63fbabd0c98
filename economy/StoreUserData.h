#pragma once

#include "backend/PlayfabData.h"

// What the user has in the store.
struct StoreUserData : PlayfabData {
    bool isVIPpassActive = false;
    DERIVED_RECORD(StoreUserData, PlayfabData, isVIPpassActive)
};
