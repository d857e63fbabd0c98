/*
 * Opens a font file on first use and serves it to two libraries: HarfBuzz for shaping and glyph
 * lookup, FreeType for drawing. Both read the same mapped file, which Shapes opens, so Draw calls
 * it before it makes its FreeType face. Failures to open or draw are thrown as exceptions.
 */
#include "platform/text/Font.h"

#include <SDL_filesystem.h>
#include <ft2build.h>
#include FT_FREETYPE_H
#include FT_OUTLINE_H
#include <hb.h>

namespace {

// Found once and kept. If SDL cannot tell the program's folder, the path is relative to the
// working directory.
const std::string& Folder() {
    static const std::string folder = [] {
        char* program = SDL_GetBasePath();
        std::string path = std::string(program ? program : "") + "fonts/";
        SDL_free(program);
        return path;
    }();
    return folder;
}

void Check(FT_Error inError, const char* inWhat) {
    if (inError) throw std::runtime_error(fmt::format("Font: {} failed with {}", inWhat, inError));
}

}

hb_font_t* Font::Shapes() {
    if (mShapes) return mShapes;
    std::string path = Folder() + mFileName;
    // Mapped into memory, so that only what is used of it is ever read.
    mFile = hb_blob_create_from_file_or_fail(path.c_str());
    if (!mFile) throw std::runtime_error("No font: " + path);
    hb_face_t* face = hb_face_create(mFile, 0);
    mShapes = hb_font_create(face);
    // Gives up this function's reference; the font holds its own and keeps the face alive.
    hb_face_destroy(face);
    // One font size is 65536 units, so an advance of half the size is reported as 32768.
    hb_font_set_scale(mShapes, unit, unit);
    return mShapes;
}

bool Font::Has(char32_t inCharacter) {
    hb_codepoint_t glyph;
    return hb_font_get_nominal_glyph(Shapes(), inCharacter, &glyph);
}

Picture Font::Draw(uint32_t inGlyph, float inPixelSize, float inShift, glm::ivec2 inMin, glm::ivec2 inMax) {
    if (!mPictures) {
        static FT_Library library = [] {
            FT_Library made = nullptr;
            Check(FT_Init_FreeType(&made), "FT_Init_FreeType");
            return made;
        }();
        // Ensures that mFile is set. FreeType does not copy the memory it is given, so the blob
        // has to live as long as mPictures.
        Shapes();
        unsigned length = 0;
        auto file = reinterpret_cast<const FT_Byte*>(hb_blob_get_data(mFile, &length));
        Check(FT_New_Memory_Face(library, file, static_cast<FT_Long>(length), 0, &mPictures), mFileName);
    }
    // FreeType counts in 64ths of a pixel.
    Check(FT_Set_Char_Size(mPictures, 0, std::lround(inPixelSize * 64), 72, 72), "FT_Set_Char_Size");
    // The code below needs an outline, so bitmaps embedded in the font are passed over.
    Check(FT_Load_Glyph(mPictures, inGlyph, FT_LOAD_NO_BITMAP | FT_LOAD_TARGET_LIGHT), "FT_Load_Glyph");
    FT_Outline& outline = mPictures->glyph->outline;
    // Moves the corner inMin to the bitmap's origin, in 64ths. With a shift of 0.5 and inMin.x of
    // -1 the outline goes 32 + 64 = 96 units, or 1.5 pixels, to the right.
    FT_Outline_Translate(&outline, std::lround(inShift * 64) - inMin.x * 64L, -inMin.y * 64L);

    glm::ivec2 size = inMax - inMin;
    std::vector<uint8_t> coverage(static_cast<size_t>(size.x) * size.y);
    FT_Bitmap bitmap{};
    bitmap.width = static_cast<unsigned>(size.x);
    bitmap.rows = static_cast<unsigned>(size.y);
    bitmap.pitch = size.x;
    bitmap.buffer = coverage.data();
    bitmap.num_grays = 256;
    bitmap.pixel_mode = FT_PIXEL_MODE_GRAY;
    Check(FT_Outline_Get_Bitmap(mPictures->glyph->library, &outline, &bitmap), "FT_Outline_Get_Bitmap");

    Picture picture{size.x, size.y, std::vector<uint32_t>(coverage.size())};
    // White, with the coverage as alpha in the top byte: 128 becomes 0x80FFFFFF. The colour is
    // left to whoever draws the picture.
    std::ranges::transform(coverage, picture.pixels.begin(),
                           [](uint8_t each) { return uint32_t{each} << 24 | 0xFFFFFF; });
    return picture;
}
