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

    // For shaping. Lengths are in parts of the font's size, times `unit`.
    hb_font_t* Shapes();
    static constexpr int unit = 1 << 16;

    bool Has(char32_t inCharacter);

    // Draws a glyph, moved to the right by a share of a pixel. The picture's corners are in pixels around the
    // glyph's origin.
    Picture Draw(uint32_t inGlyph, float inPixelSize, float inShift, glm::ivec2 inMin, glm::ivec2 inMax);

private:
    const char* mFileName;
    hb_blob_t* mFile = nullptr;
    hb_font_t* mShapes = nullptr;
    FT_FaceRec_* mPictures = nullptr;
};
