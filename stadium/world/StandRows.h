#pragma once
// Where the rows of a stand are, by its level. Has to match its models, which tools/models/world/stadium.py
// makes.

#include <algorithm>
#include <cstdint>
#include <vector>

namespace StandRows {

struct Tier {
    int rows;
    float rise;
};
inline const std::vector<Tier> tiers[] = {
    {}, {{7, 0.5f}}, {{12, 0.5f}, {11, 0.74f}}, {{15, 0.48f}, {10, 0.66f}, {16, 0.84f}}};
constexpr float rowDepth = 1.15f;

// Calls back with each tier, how far from the pitch it begins, and how high.
template <class Function> void ForEachTier(int32_t inLevel, Function inFunction) {
    float depth = 1, height = 1.1f;
    for (const Tier& tier : tiers[std::clamp(inLevel, 0, 3)]) {
        inFunction(tier, depth, height);
        depth += static_cast<float>(tier.rows) * rowDepth - 1.6f;
        height += static_cast<float>(tier.rows) * tier.rise + 3.5f;
    }
}

// Calls back with each row of seats, how far from the pitch it is, and how high.
template <class Function> void ForEachRow(int32_t inLevel, Function inFunction) {
    ForEachTier(inLevel, [&](const Tier& tier, float depth, float height) {
        for (int row = 0; row < tier.rows; row++)
            inFunction(row, depth + static_cast<float>(row) * rowDepth + 0.8f,
                       height + static_cast<float>(row) * tier.rise + 0.1f);
    });
}

// From the pitch to the outer wall
inline float GetDepth(int32_t inLevel) {
    float end = 0;
    ForEachTier(inLevel, [&](const Tier& tier, float depth, float) {
        end = depth + static_cast<float>(tier.rows) * rowDepth;
    });
    return end + 0.8f;
}

// How far the middle of a curved stand lies behind its ends; as in tools/models/world/stands.py.
constexpr float GetBow(bool inIsSide) { return inIsSide ? 8 : 5; }

}
