/*
 * Turns shaped glyphs and inline pictures into textured quads and hands them to the painter in
 * batches. Glyph rounds size and position to a few steps, fetches the matching picture from the
 * atlas, which can have it drawn by the font, and passes four corners to Add. Add collects them as
 * long as the texture stays the same, and Finish makes one draw call of them. The collected
 * corners are shared by all painters, so one has to finish before the next is made.
 */
#include "platform/text/GlyphPainter.h"

#include "platform/draw/Atlas.h"
#include "platform/text/Font.h"

#include <glm/common.hpp>
#include <glm/vec3.hpp>

namespace {

// Corner numbers go up to 16383, which fits the 16-bit indices.
constexpr size_t mostCorners = 4 * 4096;
// Small glyphs are drawn for two positions within a pixel, otherwise their distances would look uneven.
constexpr float smallSize = 40;

// Collected for the next draw call
std::vector<PaintVertex> corners;

const std::vector<uint16_t>& Indices() {
    static const std::vector<uint16_t> indices = [] {
        std::vector<uint16_t> made;
        // Two triangles for each quad: 0 1 2 and 0 2 3, then 4 5 6 and 4 6 7, and so on. Built
        // once for the largest batch; smaller ones use the beginning.
        for (size_t first = 0; first < mostCorners; first += 4)
            for (size_t corner : {0, 1, 2, 0, 2, 3})
                made.push_back(static_cast<uint16_t>(first + corner));
        return made;
    }();
    return indices;
}

// Identifies a glyph in the atlas by its bytes, so it has no padding.
struct Key {
    Font* font;
    uint32_t glyph;
    uint16_t quartersOfSize;
    uint16_t halvesShifted;

    // A size of 15.3 pixels is stored as 61 quarters and comes back as 15.25.
    float Size() const { return static_cast<float>(quartersOfSize) / 4; }
    float Shift() const { return static_cast<float>(halvesShifted) / 2; }
};
// Padding bytes could differ between equal keys, and the same glyph would then be stored more than
// once.
static_assert(std::has_unique_object_representations_v<Key>);

Colour32 At(const GlyphPainter::Shade& inShade, float inHeight) {
    // Also avoids the division below for plain colours, whose two heights may be equal.
    if (inShade.top == inShade.bottom) return inShade.top;
    float share = (inHeight - inShade.bottomHeight) / (inShade.topHeight - inShade.bottomHeight);
    Colour32 colour = 0;
    for (int shift = 0; shift < 32; shift += 8) {
        auto from = static_cast<float>(inShade.bottom >> shift & 255);
        auto to = static_cast<float>(inShade.top >> shift & 255);
        // Each channel is mixed by itself: from 0 to 200, a share of 0.25 gives 50. Corners can
        // lie above or below the two heights, where the share leaves 0 to 1, so the result is
        // clamped lest it spill into the next channel.
        colour |= static_cast<Colour32>(std::clamp(from + (to - from) * share, 0.0f, 255.0f)) << shift;
    }
    return colour;
}

}

GlyphPainter::GlyphPainter(Painter& inPainter, Atlas& inAtlas, const glm::mat3x2& inToPixels,
                           float inPixelsPerUnit)
    : mPainter(inPainter), mAtlas(inAtlas), mToPixels(inToPixels), mPixelsPerUnit(inPixelsPerUnit) {
    corners.clear(); // in case an earlier painter has failed
    auto isScale = [&](float inValue) {
        return std::abs(inValue - mPixelsPerUnit) < mPixelsPerUnit * 0.001f;
    };
    // True if units map to pixels without rotation, skew or mirroring and within 0.1 % of the
    // expected scale. Only then can glyphs be set on whole pixels.
    mIsExact =
        isScale(mToPixels[0].x) && isScale(mToPixels[1].y) && mToPixels[0].y == 0 && mToPixels[1].x == 0;
}

void GlyphPainter::Glyph(const ShapedText::Run& inRun, const ShapedText::Glyph& inGlyph, glm::vec2 inPoint,
                         float inSize, const Shade& inShade) {
    glm::vec2 origin = inPoint + inGlyph.origin * inSize;
    glm::vec2 pixel = mToPixels * glm::vec3(origin, 1);
    // The size is in quarters of a pixel, so that sizes that hardly differ share their glyphs.
    Key key{
        inRun.font, inGlyph.id,
        static_cast<uint16_t>(std::clamp(inSize * mPixelsPerUnit * inRun.scale * 4 + 0.5f, 4.0f, 65535.0f)),
        0};
    // Splits the position into a whole pixel and a half that becomes part of the key. For a small
    // glyph 10.3 rounds to 10.5, giving pixel 10 and a glyph drawn half a pixel further right;
    // 10.8 rounds to 11 with no shift. Large glyphs go to whole pixels.
    if (mIsExact) {
        float steps = key.Size() < smallSize ? 2 : 1;
        float across = std::round(pixel.x * steps) / steps;
        pixel = {std::floor(across), std::round(pixel.y)};
        key.halvesShifted = across > pixel.x;
    }

    // One pixel more on each side: hinting may lift an edge, and stretched glyphs need a soft one.
    glm::vec2 shift(key.Shift(), 0);
    struct {
        glm::ivec2 min, max;
    } box{glm::ivec2(glm::floor(inGlyph.min * key.Size() + shift)) - 1,
          glm::ivec2(glm::ceil(inGlyph.max * key.Size() + shift)) + 1};
    // Static, so that its memory is reused from glyph to glyph.
    static std::string keyText;
    keyText.assign(reinterpret_cast<const char*>(&key), sizeof key);
    // The atlas knows the picture by the key alone. Whatever else comes to influence the drawing
    // has to go into Key, or glyphs that differ would share one picture.
    const Atlas::Place& place = mAtlas.Get(keyText, [&key, &box] {
        return key.font->Draw(key.glyph, key.Size(), key.Shift(), box.min, box.max);
    });

    float unitsPerPixel = 1 / mPixelsPerUnit;
    auto corner = [&](int inX, int inY, float inU, float inV) {
        glm::vec2 offset(inX, inY);
        // When exact, the quad has the size of the picture and lies on whole pixels, so one texel
        // covers one pixel. Otherwise the offsets are turned back into units and go through the
        // matrix with the origin.
        glm::vec2 position =
            mIsExact ? pixel + offset : glm::vec2(mToPixels * glm::vec3(origin + offset * unitsPerPixel, 1));
        return PaintVertex{position, {inU, inV}, At(inShade, origin.y + offset.y * unitsPerPixel)};
    };
    Add(place.texture, {corner(box.min.x, box.min.y, place.uvMin.x, place.uvMin.y),
                        corner(box.min.x, box.max.y, place.uvMin.x, place.uvMax.y),
                        corner(box.max.x, box.max.y, place.uvMax.x, place.uvMax.y),
                        corner(box.max.x, box.min.y, place.uvMax.x, place.uvMin.y)});
}

void GlyphPainter::Picture(const std::string& inPath, const ShapedText::Glyph& inGlyph, glm::vec2 inPoint,
                           float inSize, Colour32 inColour) {
    glm::vec2 centre = inPoint + (inGlyph.origin + (inGlyph.min + inGlyph.max) * 0.5f) * inSize;
    // The width alone sets the side of the square: 1.2 of a size of 20 at 2 pixels per unit is 48
    // pixels.
    auto side = static_cast<int>(std::lround((inGlyph.max.x - inGlyph.min.x) * inSize * mPixelsPerUnit));
    // Narrower than half a pixel rounds to 0, and there is nothing to draw.
    if (side < 1) return;
    const Atlas::Place& place = mAtlas.File(inPath, {side, side});
    // Uses the size the atlas returned, not the one requested, and converts half of it to units.
    glm::vec2 half = glm::vec2(place.width, place.height) / (2 * mPixelsPerUnit);
    auto corner = [&](float inX, float inY, float inU, float inV) {
        glm::vec2 position = mToPixels * glm::vec3(centre + half * glm::vec2(inX, inY), 1);
        return PaintVertex{mIsExact ? glm::round(position) : position, {inU, inV}, inColour};
    };
    Add(place.texture,
        {corner(-1, -1, place.uvMin.x, place.uvMin.y), corner(-1, 1, place.uvMin.x, place.uvMax.y),
         corner(1, 1, place.uvMax.x, place.uvMax.y), corner(1, -1, place.uvMax.x, place.uvMin.y)});
}

void GlyphPainter::Add(const std::shared_ptr<Texture>& inTexture, const PaintVertex (&inCorners)[4]) {
    // The limit can be tested for equality because corners arrive in fours and mostCorners is a
    // multiple of four. A change of texture ends the batch, which also keeps the quads in the
    // order in which they were added.
    if (inTexture != mTexture || corners.size() == mostCorners) {
        Finish();
        mTexture = inTexture;
    }
    corners.insert(corners.end(), std::begin(inCorners), std::end(inCorners));
}

void GlyphPainter::Finish() {
    // Nothing collected means no draw call, as on the first Add, when no texture is set yet.
    if (corners.empty()) return;
    // Six indices for every four corners: 8 corners use the first 12. The last batch is drawn only
    // when Finish is called after the last glyph.
    mPainter.Triangles(mTexture, corners, std::span(Indices()).first(corners.size() / 4 * 6));
    corners.clear();
}
