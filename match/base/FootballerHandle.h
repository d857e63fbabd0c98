#pragma once
// Names a footballer in any frame of the match, where a pointer would outlive the frame it points into.

#include <cstdint>

struct FootballerHandle {
    int8_t team = -1; // 0 home, 1 away
    int16_t id = -1;

    constexpr explicit operator bool() const { return team >= 0; }
    friend constexpr bool operator==(FootballerHandle, FootballerHandle) = default;
};
