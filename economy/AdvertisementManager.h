#pragma once

#include "platform/base/Enum.h"

#include <functional>

// Adverts. This build shows none.
class AdvertisementManager {
public:
    CLASS_ENUM(State, None, PreInit)

    void PreSetup() {}
    void SetupTask() {}
    void OnUpdate() {}

    State state = State::None;
    std::function<void()> callback; // of the advert that is shown
};
