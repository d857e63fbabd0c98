#pragma once
// Finds room for rectangles in a larger one: each comes to lie as low as it can on those before it.

#include <glm/vec2.hpp>
#include <optional>
#include <vector>

class Skyline {
public:
    Skyline(int inWidth, int inHeight) : mWidth(inWidth), mHeight(inHeight), mRoofs{{0, 0}} {}

    // The bottom left corner, or none where there is no room.
    std::optional<glm::ivec2> Add(glm::ivec2 inSize);

private:
    // What is taken ends there above, from this place to the next one's.
    struct Roof {
        int left, top;
    };
    int EndOf(size_t inRoof) const { return inRoof + 1 < mRoofs.size() ? mRoofs[inRoof + 1].left : mWidth; }

    int mWidth, mHeight;
    std::vector<Roof> mRoofs; // from the left
};
