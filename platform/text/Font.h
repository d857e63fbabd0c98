#pragma once
// A font file. It is opened when a text first needs it: the East Asian ones are large.

#include "platform/draw/Picture.h"

struct FT_FaceRec_;
struct hb_blob_t;
struct hb_font_t;

class Font {
public:
    explicit Font(const char* inFileName) : mFileName(inFileName) {}
    Font(const Font&) = delete;
    Font& operator=(const Font&) = delete;

    // Its lengths are in parts of the size, times `unit`.
    hb_font_t* Shapes();
    static constexpr int unit = 1 << 16;

    bool Has(char32_t inCharacter);

    // The part of the glyph's picture from one corner to the other, in pixels around its origin, which is
    // first moved to the right by a share of a pixel.
    Picture Draw(uint32_t inGlyph, float inPixelSize, float inShift, glm::ivec2 inMin, glm::ivec2 inMax);

private:
    const char* mFileName;
    hb_blob_t* mFile = nullptr;
    hb_font_t* mShapes = nullptr;
    FT_FaceRec_* mPictures = nullptr;
};
