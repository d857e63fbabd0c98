#pragma once

#include "platform/base/Record.h"

// The base of every record that the backend stores for a user.
struct PlayfabData {
    RECORD(PlayfabData)
};
