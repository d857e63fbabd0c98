/*
 * Turns a seed into a shuffled order of the numbers 0 to 255, and a point of the plane into a
 * height. The constructor fills and shuffles the order once. At reads it to pick the slopes around
 * a point, so the same seed and point give the same noise.
 */
#include "stadium/world/scenery/SimplexNoise.h"

#include "platform/base/RandomUtility.h"
#include "platform/base/SeededRandom.h"

#include <cmath>
#include <numeric>

SimplexNoise::SimplexNoise(int32_t inSeed) {
    SeededRandom random(inSeed);
    std::iota(mOrder.begin(), mOrder.end(), uint8_t{0});
    GameUtility::RandomiseList(mOrder, random);
}

// The plane is cut into equal triangles. Each corner has a slope of its own, which fades with the distance.
float SimplexNoise::At(float x, float y) const {
    constexpr float skew = 0.36602540f, unskew = 0.21132487f; // (sqrt(3) - 1) / 2 and (3 - sqrt(3)) / 6
    float shift = (x + y) * skew;
    float column = std::floor(x + shift), row = std::floor(y + shift);
    float back = (column + row) * unskew;
    float dx = x - (column - back), dy = y - (row - back); // from the first corner
    // Where dx is larger, the second corner lies one step along x, otherwise one along y: dx 0.3
    // and dy 0.1 give (1, 0).
    int stepX = dx > dy, stepY = 1 - stepX;

    auto corner = [&](int inX, int inY) {
        float toX = dx - static_cast<float>(inX) + static_cast<float>(inX + inY) * unskew;
        float toY = dy - static_cast<float>(inY) + static_cast<float>(inX + inY) * unskew;
        float near = 0.5f - toX * toX - toY * toY;
        if (near <= 0) return 0.0f;
        // The mask keeps the index within 0 to 255 for negative cells too: -1 gives 255.
        auto place = [&](int inNumber) { return mOrder[static_cast<size_t>(inNumber & 255)]; };
        constexpr float slopes[8][2] = {{1, 1}, {-1, 1}, {1, -1}, {-1, -1}, {1, 0}, {-1, 0}, {0, 1}, {0, -1}};
        const float(&slope)[2] =
            slopes[place(static_cast<int>(column) + inX + place(static_cast<int>(row) + inY)) & 7];
        near *= near;
        return near * near * (slope[0] * toX + slope[1] * toY);
    };
    return 70 * (corner(0, 0) + corner(stepX, stepY) + corner(1, 1));
}
