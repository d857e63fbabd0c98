/*
 * Supplies the picture that a mask clips with: the sprite if one is set, otherwise a white rounded
 * rectangle. The atlas gets that one under a key of everything that shapes it, so different sizes
 * or radii never share an entry.
 */
#include "platform/ui/Mask.h"

#include "platform/base/Maths.h"

COMPONENT_TYPE(Mask)

namespace {

Picture DrawRounded(glm::ivec2 inSize, float inRadius, Surface::Corners inCorners) {
    Picture picture{inSize.x, inSize.y, {}};
    picture.pixels.reserve(static_cast<size_t>(inSize.x) * static_cast<size_t>(inSize.y));
    // How far a pixel's middle lies inside the corner's square.
    auto inside = [&](int at, int size) {
        // Distance to the nearer edge: with size 10, pixels 0 and 9 both give 0.5.
        float edge = static_cast<float>(std::min(at, size - 1 - at)) + 0.5f;
        return std::max(0.0f, inRadius - edge);
    };
    auto isRound = [&](int x, int y) {
        using enum Surface::Corners;
        return inCorners == All || inCorners == (y < inSize.y / 2 ? Top : Bottom) ||
               inCorners == (x < inSize.x / 2 ? Left : Right);
    };
    for (int y = 0; y < inSize.y; y++)
        for (int x = 0; x < inSize.x; x++) {
            float away = isRound(x, y) ? std::hypot(inside(x, inSize.x), inside(y, inSize.y)) : 0;
            // Opacity falls over one pixel across the arc, which smooths it: with radius 10, away
            // 9.5 gives 1, 10 gives 0.5 and 10.5 gives 0.
            float cover = Maths::Clamp01(inRadius - away + 0.5f);
            picture.pixels.push_back(0x00FFFFFF | static_cast<uint32_t>(cover * 255 + 0.5f) << 24);
        }
    return picture;
}

}

Atlas::Place Mask::Show(Atlas& inAtlas, glm::ivec2 inSize, float inPixelsPerUnit) const {
    if (mPicture) return mPicture.Show(inAtlas, inSize);
    float radius = mRadius * inPixelsPerUnit;
    return inAtlas.Get(fmt::format("rounded {}x{} {} {}", inSize.x, inSize.y, radius, NameOf(mCorners)),
                       [&] { return DrawRounded(inSize, radius, mCorners); });
}
