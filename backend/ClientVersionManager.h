#pragma once

#include "platform/base/Enum.h"

class ClientVersionManager {
public:
    CLASS_ENUM(Branch, Development, Staging, Production)

    // By the backend that the kit talks to.
    static Branch GetClientBranch();
};
