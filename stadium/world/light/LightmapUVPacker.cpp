/*
 * Finds room in a square picture for one square per surface, with areas in proportion to the
 * surfaces. Pack tries again with smaller squares, as the margin grows, until PackBoth has placed
 * them all. PackBoth deals them out to a left and a right half, which are filled at the same time,
 * and PackHalf cuts its half into a tree of rectangles until one fits exactly. The result keeps
 * the order of inSurfaces, since sorting moves only pointers.
 */
#include "stadium/world/light/LightmapUVPacker.h"

#include <algorithm>
#include <cmath>
#include <future>
#include <numeric>

using Node = LightmapUVPacker::Node;
using Square = LightmapUVPacker::Square;

std::optional<std::vector<Square>> LightmapUVPacker::Pack(std::span<const float> inSurfaces, int inResolution,
                                                          const std::stop_token& inStop) {
    for (float margin = 0.2f; margin <= 0.5f && !inStop.stop_requested(); margin += 0.05f) {
        std::vector<Square> squares = GenerateSquares(inSurfaces, inResolution, margin);
        if (PackBoth(squares, inResolution, inStop) == ResultState::Completed) return squares;
    }
    return {};
}

std::vector<Square> LightmapUVPacker::GenerateSquares(std::span<const float> inSurfaces, int inResolution,
                                                      float inMargin) {
    float total = std::accumulate(inSurfaces.begin(), inSurfaces.end(), 0.0f);
    total = ClampMinimumSize(inSurfaces, inResolution, total);
    float texels = static_cast<float>(inResolution * inResolution);
    std::vector<Square> squares;
    for (size_t i = 0; i < inSurfaces.size(); i++) {
        // Four equal surfaces at a resolution of 100 and a margin of 0.2 get 8000 / 4 = 2000
        // texels each, and so a side of 44.
        float size = total > 0 ? (texels - texels * inMargin) * inSurfaces[i] / total : 0;
        squares.push_back({.piece = i, .side = static_cast<int>(std::sqrt(size))});
    }
    return squares;
}

// Very small pieces weigh more, which leaves room beside them.
float LightmapUVPacker::ClampMinimumSize(std::span<const float> inSurfaces, int inResolution, float inTotal) {
    float sum = 0, texels = static_cast<float>(inResolution * inResolution);
    for (float surface : inSurfaces) {
        float side = inTotal > 0 ? std::floor(std::sqrt(surface / inTotal * texels)) : 0;
        // A piece with a side of 2 counts twice, and one with 0 or 1 four times. The higher sum
        // makes all squares smaller.
        sum += side <= 3 ? surface * 4 / std::max(1.0f, side) : surface;
    }
    return sum;
}

LightmapUVPacker::ResultState LightmapUVPacker::PackBoth(std::vector<Square>& ioSquares, int inResolution,
                                                         const std::stop_token& inStop) {
    std::vector<Square*> order, halves[2];
    for (Square& square : ioSquares)
        order.push_back(&square);
    std::ranges::stable_sort(order, std::greater(), [](const Square* each) { return each->side; });
    int sums[2] = {};
    for (Square* square : order) {
        // The half with the smaller sum gets the square, the left one if they are equal. Sides of
        // 40, 30, 20 and 10 go left, right, right and left.
        int half = sums[1] < sums[0];
        halves[half].push_back(square);
        sums[half] += 2 * square->side;
    }
    auto pack = [&](int inHalf) {
        // A square wider than half the picture finds no room, however empty it is.
        Node region{.x = inHalf * (inResolution / 2), .width = inResolution / 2, .height = inResolution};
        return PackHalf(halves[inHalf], region, inStop);
    };
    auto other = std::async(std::launch::async, pack, 1);
    // The other thread uses variables of this function, so its result is awaited before returning.
    ResultState first = pack(0), second = other.get();
    return first == ResultState::Completed ? second : first;
}

LightmapUVPacker::ResultState LightmapUVPacker::PackHalf(std::vector<Square*>& ioSquares, Node& ioRegion,
                                                         const std::stop_token& inStop) {
    std::vector<Node*> open;
    auto split = [](Node& ioNode, int inWidth, int inHeight) {
        ioNode.children = std::make_unique<Node[]>(2);
        auto& [x, y, width, height, children, isLeaf] = ioNode;
        bool isAcross = inWidth < width;
        children[0] = {.x = x, .y = y, .width = inWidth, .height = inHeight};
        children[1] = isAcross ? Node{.x = x + inWidth, .y = y, .width = width - inWidth, .height = height}
                               : Node{.x = x, .y = y + inHeight, .width = width, .height = height - inHeight};
    };
    for (Square* square : ioSquares) {
        if (inStop.stop_requested()) return ResultState::None;
        int side = square->side;
        if (side == 0) continue;
        open.assign(1, &ioRegion);
        bool isPlaced = false;
        // What was split off last is looked at first, so a region fills from its far corner.
        while (!open.empty() && !isPlaced) {
            Node& node = *open.back();
            open.pop_back();
            if (node.isLeaf || node.width < side || node.height < side) continue;
            if (!node.children && node.width == side && node.height == side) {
                node.isLeaf = isPlaced = true;
                square->x = node.x;
                square->y = node.y;
                continue;
            }
            // Only a rectangle that is large enough is cut, so the square surely gets a place in
            // it. A side of 44 in 50 by 100 first cuts at x = 44, then at y = 44 and y = 88, and
            // takes the piece that starts at y = 44. The next square of 44 gets the one at y = 0.
            if (!node.children)
                node.width > side ? split(node, side, node.height) : split(node, node.width, side);
            open.push_back(&node.children[0]);
            open.push_back(&node.children[1]);
        }
        if (!isPlaced) return ResultState::RanOutOfPackingSpace;
    }
    return ResultState::Completed;
}
