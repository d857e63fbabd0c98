#pragma once
// Smooth noise over a plane, the same for the same seed on every device.

#include <array>
#include <cstdint>

class SimplexNoise {
public:
    explicit SimplexNoise(int32_t inSeed);
    float At(float x, float y) const; // -1 to 1

private:
    std::array<uint8_t, 256> mOrder;
};
