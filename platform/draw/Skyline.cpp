/*
 * Tries the rectangle at the left edge of each roof, takes the lowest place, and puts its upper
 * edge in place of the roofs it covers.
 */
#include "platform/draw/Skyline.h"

#include <algorithm>

std::optional<glm::ivec2> Skyline::Add(glm::ivec2 inSize) {
    std::optional<glm::ivec2> lowest;
    size_t first = 0, end = 0; // the roofs below it
    for (size_t i = 0; i < mRoofs.size() && mRoofs[i].left + inSize.x <= mWidth; i++) {
        int right = mRoofs[i].left + inSize.x, bottom = 0;
        size_t next = i;
        for (; next < mRoofs.size() && mRoofs[next].left < right; next++)
            bottom = std::max(bottom, mRoofs[next].top);
        // Among equally low places the leftmost stays.
        if (bottom + inSize.y > mHeight || (lowest && bottom >= lowest->y)) continue;
        lowest = {mRoofs[i].left, bottom};
        first = i, end = next;
    }
    if (!lowest) return {};

    Roof added{lowest->x, lowest->y + inSize.y}, rest{lowest->x + inSize.x, mRoofs[end - 1].top};
    bool isCut = rest.left < EndOf(end - 1);
    auto at = mRoofs.erase(mRoofs.begin() + static_cast<std::ptrdiff_t>(first),
                           mRoofs.begin() + static_cast<std::ptrdiff_t>(end));
    // What sticks out of the last covered roof keeps its height: 3 wide on a roof from 0 to 10
    // leaves 3 to 10.
    if (isCut) at = mRoofs.insert(at, rest);
    mRoofs.insert(at, added);
    return lowest;
}
