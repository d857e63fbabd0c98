#pragma once
// Draws glyphs and small pictures from the atlas, as many in one call as possible.

#include "platform/draw/Painter.h"
#include "platform/text/ShapedText.h"

#include <glm/mat3x2.hpp>

class Atlas;

class GlyphPainter {
public:
    // Glyphs are made for this number of pixels in a unit. If the matrix scales differently, they are
    // stretched.
    GlyphPainter(Painter& inPainter, Atlas& inAtlas, const glm::mat3x2& inToPixels, float inPixelsPerUnit);

    // A vertical gradient through two colours at two heights; above and below these it continues.
    struct Shade {
        Colour32 top;
        Colour32 bottom;
        float topHeight;
        float bottomHeight;
    };
    // `inPoint` is the left end of the letter on its base line, in the same units as the size.
    void Glyph(const ShapedText::Run& inRun, const ShapedText::Glyph& inGlyph, glm::vec2 inPoint,
               float inSize, const Shade& inShade);
    void Picture(const std::string& inPath, const ShapedText::Glyph& inGlyph, glm::vec2 inPoint, float inSize,
                 Colour32 inColour);
    // Draws what has been collected.
    void Finish();

private:
    void Add(const std::shared_ptr<Texture>& inTexture, const PaintVertex (&inCorners)[4]);

    Painter& mPainter;
    Atlas& mAtlas;
    glm::mat3x2 mToPixels;
    float mPixelsPerUnit;
    bool mIsExact; // glyphs are shown pixel by pixel
    std::shared_ptr<Texture> mTexture;
};
