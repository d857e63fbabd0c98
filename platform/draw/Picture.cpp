/*
 * Turns PNG, JPEG and SVG files into RGBA pixels, shrinks them to a wanted size and packs pixels
 * as PNG. For PNG and JPEG the size is read from the header first, so that an oversized picture is
 * refused before SDL_image unpacks it; Convert then copies the surface into a Picture that owns
 * its pixels. LoadPicture chooses between the decoders by the path's ending and keeps the
 * proportions when it shrinks. DecodePicture and DrawSvg return nothing on failure, while
 * LoadPicture, EncodePng and SavePng throw.
 */
#include "platform/draw/Picture.h"

#include "platform/base/Files.h"
#include "platform/draw/Svg.h"

#include <SDL_image.h>
#include <cstring>
#include <filesystem>
#include <glm/common.hpp>

namespace {

// No phone shows more, and a small file can claim a size that fills the memory.
constexpr int largestSide = 4096;

struct FreeSurface {
    void operator()(SDL_Surface* inSurface) const { SDL_FreeSurface(inSurface); }
};
using Surface = std::unique_ptr<SDL_Surface, FreeSurface>;

// SDL's surfaces share their format, and count its users without a lock. With this many extra users it is
// never freed while another thread makes pictures.
const bool keepsFormats = [] {
    for (uint32_t format : {SDL_PIXELFORMAT_RGBA32, SDL_PIXELFORMAT_RGB24})
        if (SDL_PixelFormat* shared = SDL_AllocFormat(format)) shared->refcount += 1 << 30;
    return true;
}();

// Reads at most 4 bytes, the highest first: 01 02 gives 258. The limit keeps large numbers
// positive, so FF FF FF FF becomes INT32_MAX and fails the size test instead of turning into -1.
int BigEndian(const uint8_t* inBytes, int inCount) {
    uint32_t number = 0;
    for (int i = 0; i < inCount; i++)
        number = number << 8 | inBytes[i];
    return static_cast<int>(std::min<uint32_t>(number, INT32_MAX));
}

// SizeOf reads bytes 16 to 23 of a PNG without a further test, so the length has to be ensured
// here.
bool IsPng(ByteView inFile) { return inFile.size() > 24 && !std::memcmp(inFile.data(), "\x89PNG", 4); }
bool IsJpeg(ByteView inFile) { return inFile.size() > 4 && inFile[0] == 0xFF && inFile[1] == 0xD8; }

// The size in the file's header, read before anything is unpacked; {0, 0} if there is none.
glm::ivec2 SizeOf(ByteView inFile) {
    if (IsPng(inFile)) return {BigEndian(&inFile[16], 4), BigEndian(&inFile[20], 4)};
    // Segments: FF, kind, length. Kinds C0 to CF but C4, C8 and CC begin a frame.
    for (size_t at = 2; at + 9 < inFile.size() && inFile[at] == 0xFF;) {
        int kind = inFile[at + 1];
        // Any number of FF bytes may stand before the kind as filling, so go on by just one.
        if (kind == 0xFF) {
            at++;
            continue;
        }
        // After the length come one byte for the bits per sample, then the height and then the
        // width, hence 7 for the width and 5 for the height.
        if (kind >= 0xC0 && kind <= 0xCF && kind != 0xC4 && kind != 0xC8 && kind != 0xCC)
            return {BigEndian(&inFile[at + 7], 2), BigEndian(&inFile[at + 5], 2)};
        // The length includes its own two bytes but not FF and the kind: 16 moves on by 18. Even a
        // length of 0 moves on by 2, so the loop ends.
        at += 2 + static_cast<size_t>(BigEndian(&inFile[at + 2], 2));
    }
    return {0, 0};
}

// Frees the surface.
std::optional<Picture> Convert(Surface inSurface) {
    // The new surface is made before reset frees the old one. If that fails, the pointer is null
    // and the next line returns nothing.
    if (inSurface && inSurface->format->format != SDL_PIXELFORMAT_RGBA32)
        inSurface.reset(SDL_ConvertSurfaceFormat(inSurface.get(), SDL_PIXELFORMAT_RGBA32, 0));
    if (!inSurface) return std::nullopt;
    Picture picture{inSurface->w, inSurface->h, {}};
    picture.pixels.reserve(static_cast<size_t>(picture.width) * picture.height);
    // Copied row by row, because a surface may have spare bytes at the end of each row: its pitch
    // can exceed four times the width.
    for (int y = 0; y < picture.height; y++) {
        const auto* row = reinterpret_cast<const uint32_t*>(static_cast<const uint8_t*>(inSurface->pixels) +
                                                            static_cast<ptrdiff_t>(y) * inSurface->pitch);
        picture.pixels.insert(picture.pixels.end(), row, row + picture.width);
    }
    return picture;
}

// The mean of the pixels that each new one covers; opaque ones count for more, or edges would take on the
// colour of what is invisible.
Picture Reduce(const Picture& inPicture, int inWidth, int inHeight) {
    Picture reduced{inWidth, inHeight, std::vector<uint32_t>(static_cast<size_t>(inWidth) * inHeight)};
    for (int y = 0; y < inHeight; y++) {
        // Each range begins where the last one ended, so no row is left out or counted twice: 10
        // rows reduced to 4 give 0-1, 2-4, 5-6 and 7-9. The maximum below keeps at least one row
        // in each range.
        int top = y * inPicture.height / inHeight;
        int bottom = std::max(top + 1, (y + 1) * inPicture.height / inHeight);
        for (int x = 0; x < inWidth; x++) {
            int left = x * inPicture.width / inWidth;
            int right = std::max(left + 1, (x + 1) * inPicture.width / inWidth);
            uint64_t red = 0, green = 0, blue = 0, alpha = 0;
            for (int row = top; row < bottom; row++)
                for (int column = left; column < right; column++) {
                    uint32_t pixel = inPicture.pixels[static_cast<size_t>(row) * inPicture.width + column];
                    uint32_t opacity = pixel >> 24;
                    red += opacity * (pixel & 255);
                    green += opacity * (pixel >> 8 & 255);
                    blue += opacity * (pixel >> 16 & 255);
                    alpha += opacity;
                }
            // Nothing visible is covered: the new pixel stays 0, and mean doesn't divide by zero.
            if (alpha == 0) continue;
            // Divides by the sum of opacities, rounded to the nearest. An opaque pixel with red
            // 200 beside an invisible one with red 0 gives red 200, not 100, and an alpha of (255
            // + 1) / 2 = 128.
            auto mean = [&](uint64_t inSum) { return static_cast<uint32_t>((inSum + alpha / 2) / alpha); };
            uint64_t count = static_cast<uint64_t>(bottom - top) * (right - left);
            reduced.pixels[static_cast<size_t>(y) * inWidth + x] =
                mean(red) | mean(green) << 8 | mean(blue) << 16 |
                static_cast<uint32_t>((alpha + count / 2) / count) << 24;
        }
    }
    return reduced;
}

// A limit of 0 or less leaves that side free, so the picture's own size stands in for it.
glm::ivec2 GetRoom(glm::ivec2 inSize, glm::ivec2 inLargest) {
    return {inLargest.x > 0 ? inLargest.x : inSize.x, inLargest.y > 0 ? inLargest.y : inSize.y};
}

}

std::optional<Picture> DecodePicture(ByteView inFile) {
    if (!IsPng(inFile) && !IsJpeg(inFile)) return std::nullopt;
    glm::ivec2 size = SizeOf(inFile);
    if (size.x < 1 || size.y < 1 || size.x > largestSide || size.y > largestSide) return std::nullopt;
    SDL_RWops* file = SDL_RWFromConstMem(inFile.data(), static_cast<int>(inFile.size()));
    Surface surface(IsPng(inFile) ? IMG_LoadPNG_RW(file) : IMG_LoadJPG_RW(file));
    // The loaders leave the stream open, so it is closed here whether or not they gave a surface.
    SDL_RWclose(file);
    return Convert(std::move(surface));
}

std::optional<Picture> DrawSvg(ByteView inSvg, glm::ivec2 inLargest) {
    if (inSvg.empty()) return std::nullopt;
    SDL_RWops* file = SDL_RWFromConstMem(inSvg.data(), static_cast<int>(inSvg.size()));
    auto picture = Convert(Surface(IMG_LoadSizedSVG_RW(file, inLargest.x, inLargest.y)));
    SDL_RWclose(file);
    if (!picture) return std::nullopt;
    // Rounding may have made one side a pixel too large.
    glm::ivec2 size(picture->width, picture->height), fitting = glm::min(size, GetRoom(size, inLargest));
    return fitting == size ? std::move(picture) : Reduce(*picture, fitting.x, fitting.y);
}

Picture LoadPicture(const std::string& inPath, glm::ivec2 inLargest) {
    // A file that can't be read becomes an empty one, which both decoders refuse, so it ends in
    // the same exception as a damaged picture.
    Bytes bytes = Files::Read(inPath).value_or(Bytes());
    bool isSvg = inPath.ends_with(".svg");
    auto picture = isSvg ? DrawSvg(bytes, inLargest) : DecodePicture(bytes);
    if (!picture) throw std::runtime_error("No picture: " + inPath);
    glm::ivec2 size(picture->width, picture->height), room = GetRoom(size, inLargest);
    // Pictures are never enlarged here. An SVG always returns at this point, as DrawSvg has
    // already fitted it.
    if (size.x <= room.x && size.y <= room.y) return std::move(*picture);
    glm::dvec2 share = glm::dvec2(room) / glm::dvec2(size);
    // The smaller share decides: 1000 x 500 in a room of 300 x 300 has shares 0.3 and 0.6 and
    // becomes 300 x 150. A very narrow picture keeps at least one pixel: 4000 x 2 in 100 x 100
    // would otherwise be 100 x 0.
    size = glm::max(glm::ivec2(glm::round(glm::dvec2(size) * std::min(share.x, share.y))), 1);
    return Reduce(*picture, size.x, size.y);
}

Bytes EncodePng(const Picture& inPicture) {
    // The surface borrows the pixels and doesn't free them, so inPicture has to outlive it.
    Surface surface(SDL_CreateRGBSurfaceWithFormatFrom(const_cast<uint32_t*>(inPicture.pixels.data()),
                                                       inPicture.width, inPicture.height, 32,
                                                       inPicture.width * 4, SDL_PIXELFORMAT_RGBA32));
    // Room for the unpacked picture, and for what packing adds if it can't make it smaller.
    Bytes bytes(inPicture.pixels.size() * 5 + 4096);
    SDL_RWops* file = SDL_RWFromMem(bytes.data(), static_cast<int>(bytes.size()));
    bool saved = surface && file && IMG_SavePNG_RW(surface.get(), file, 0) == 0;
    // The position after writing is the length of the PNG. It must be asked before the stream is
    // closed.
    if (saved) bytes.resize(static_cast<size_t>(SDL_RWtell(file)));
    if (file) SDL_RWclose(file);
    if (!saved) throw std::runtime_error(std::string("The picture cannot be packed: ") + SDL_GetError());
    return bytes;
}

void SavePng(const Picture& inPicture, const std::string& inPath) {
    std::filesystem::create_directories(std::filesystem::path(inPath).parent_path());
    // Packing is finished before Replace is called, so if EncodePng throws, a file already at this
    // path stays as it was.
    if (!Files::Replace(inPath, EncodePng(inPicture)))
        throw std::runtime_error("No picture saved: " + inPath);
}
