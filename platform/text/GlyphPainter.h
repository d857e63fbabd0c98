#pragma once
// Draws glyphs and small pictures out of the atlas, as many in one call as can be.

#include "platform/draw/Painter.h"
#include "platform/text/ShapedText.h"

#include <glm/mat3x2.hpp>

class Atlas;

class GlyphPainter {
public:
    // Glyphs are made for this number of pixels in a unit. Where the matrix says otherwise they are
    // stretched.
    GlyphPainter(Painter& inPainter, Atlas& inAtlas, const glm::mat3x2& inToPixels, float inPixelsPerUnit);

    // Between and beyond two heights the colour goes on as it began.
    struct Shade {
        Colour32 top;
        Colour32 bottom;
        float topHeight;
        float bottomHeight;
    };
    // The point is the left end of the letter on its base line, in units as the size.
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
