#pragma once
// How large pictures of stands are drawn in the builder's lists, and where in their cells.

#include "platform/base/Record.h"

#include <array>

class Image;
class Sprite;

struct StadiumImagesDatabase {
    struct StadiumImage {
        std::string sprite;
        std::array<float, 2> position{}; // from the middle of the cell
        std::array<float, 2> size{};
        RECORD(StadiumImage, sprite, position, size)
    };

    std::vector<StadiumImage> data;
    RECORD(StadiumImagesDatabase, data)

    static const StadiumImagesDatabase& Get();
    // Pictures that aren't listed keep their place in the scene.
    void SetSizeAndLocalPosition(Image& outImage, const Sprite& inTargetSprite) const;
};
