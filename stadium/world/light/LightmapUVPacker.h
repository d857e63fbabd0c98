#pragma once
// Gives each piece of a scene its own square in the one texture of baked light, as large as its surface
// deserves. The left and the right half are packed by a thread each.

#include "platform/base/Enum.h"

#include <memory>
#include <optional>
#include <span>
#include <stop_token>
#include <vector>

class LightmapUVPacker {
public:
    CLASS_ENUM(ResultState, None, Completed, RanOutOfPackingSpace)

    struct Node {
        int x = 0, y = 0, width = 0, height = 0;
        std::unique_ptr<Node[]> children; // two, once it is split
        bool isLeaf = false;              // a square lies here
    };
    struct Square {
        size_t piece = 0;
        int x = 0, y = 0, side = 0;
    };

    // Sizes follow the surfaces, in square metres. If the squares don't fit, all get smaller, down to about
    // half. Empty if even then they don't fit, or if it was told to stop.
    static std::optional<std::vector<Square>> Pack(std::span<const float> inSurfaces, int inResolution,
                                                   const std::stop_token& inStop = {});

    // The steps of Pack
    static std::vector<Square> GenerateSquares(std::span<const float> inSurfaces, int inResolution,
                                               float inMargin);
    static ResultState PackHalf(std::vector<Square*>& ioSquares, Node& ioRegion,
                                const std::stop_token& inStop);

private:
    static float ClampMinimumSize(std::span<const float> inSurfaces, int inResolution, float inTotal);
    static ResultState PackBoth(std::vector<Square>& ioSquares, int inResolution,
                                const std::stop_token& inStop);
};
