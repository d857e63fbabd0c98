#pragma once
// Finds room for rectangles in a larger one: each is placed as low as possible on top of those before it.

#include <glm/vec2.hpp>
#include <optional>
#include <vector>

class Skyline {
public:
    Skyline(int inWidth, int inHeight) : mWidth(inWidth), mHeight(inHeight), mRoofs{{0, 0}} {}

    // The bottom left corner, or nullopt if there is no room.
    std::optional<glm::ivec2> Add(glm::ivec2 inSize);

private:
    // The upper edge of what is taken, from `left` to the next roof's.
    struct Roof {
        int left, top;
    };
    int EndOf(size_t inRoof) const { return inRoof + 1 < mRoofs.size() ? mRoofs[inRoof + 1].left : mWidth; }

    int mWidth, mHeight;
    std::vector<Roof> mRoofs; // from the left
};
