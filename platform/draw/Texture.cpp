/*
 * Makes OpenGL textures and fills them, either at once or from pictures that are still being made.
 * Write prepares a picture and copies it; WriteSoon only queues one, which TakeAwaited or Handle
 * copies later, in the order of the queue. Both change just the largest level, so MakeMipmaps has
 * to follow when the smaller ones should match. Prepare makes no OpenGL calls and can run on
 * another thread, while the rest needs the thread with the context.
 */
#include "platform/draw/Texture.h"

#include "platform/base/Log.h"
#include "platform/draw/Cubemap.h"

#include <GLES3/gl3.h>

namespace {

constexpr uint32_t mostSamplesAlong = 0x84FE; // GL_TEXTURE_MAX_ANISOTROPY_EXT

// Opacity is in the top byte. Adding 127 rounds to the nearest: 200 at an opacity of 128 gives
// 25727 / 255 = 100.
uint32_t Multiplied(uint32_t inPixel) {
    uint32_t alpha = inPixel >> 24;
    if (alpha == 255) return inPixel;
    if (alpha == 0) return 0;
    auto channel = [&](int inShift) { return ((inPixel >> inShift & 255) * alpha + 127) / 255 << inShift; };
    return channel(0) | channel(8) | channel(16) | alpha << 24;
}

}

Texture::Texture(int inWidth, int inHeight, Options inOptions)
    : mWidth(inWidth), mHeight(inHeight), mOptions(inOptions) {
    glGenTextures(1, &mHandle);
    glBindTexture(GL_TEXTURE_2D, mHandle);
    int levels = 1;
    // Counts the levels down to a single pixel: a width of 256 gives 9, from 256 to 1.
    if (mOptions.hasMipmaps)
        while (std::max(mWidth, mHeight) >> levels)
            levels++;
    if (mOptions.holdsNumbers || mOptions.holdsDepths)
        mOptions.isSmooth = false; // graphics cards needn't be able to smooth them
    // This fixes size, format and number of levels for good; later calls can only replace the
    // content.
    glTexStorage2D(GL_TEXTURE_2D, levels,
                   mOptions.holdsNumbers  ? GL_RGBA32F
                   : mOptions.holdsDepths ? GL_DEPTH_COMPONENT16
                                          : GL_RGBA8,
                   mWidth, mHeight);
    GLint wrap = mOptions.repeats ? GL_REPEAT : GL_CLAMP_TO_EDGE;
    GLint filter = mOptions.isSmooth ? GL_LINEAR : GL_NEAREST;
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_S, wrap);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_T, wrap);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MAG_FILTER, filter);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER,
                    mOptions.hasMipmaps ? GL_LINEAR_MIPMAP_LINEAR : filter);
    if (mOptions.hasMipmaps) SmoothAslant(true);
}

Texture::Texture(const Picture& inPicture, Options inOptions)
    : Texture(inPicture.width, inPicture.height, inOptions) {
    Write(0, 0, inPicture);
    MakeMipmaps();
}

// The handle belongs to GL_TEXTURE_CUBE_MAP from its first binding on. Write, WriteNumbers,
// MakeMipmaps and SmoothAslant bind GL_TEXTURE_2D, so they are not for a texture made here.
Texture::Texture(std::span<const Cubemap> inLevels)
    : mWidth(inLevels.front().size), mHeight(mWidth), mOptions({.hasMipmaps = true}) {
    glGenTextures(1, &mHandle);
    glBindTexture(GL_TEXTURE_CUBE_MAP, mHandle);
    glTexStorage2D(GL_TEXTURE_CUBE_MAP, static_cast<GLsizei>(inLevels.size()), GL_RGBA8, mWidth, mWidth);
    // Shiny faces have one colour and look it up at each corner, so it has to be quick.
    glTexParameteri(GL_TEXTURE_CUBE_MAP, GL_TEXTURE_MIN_FILTER, GL_NEAREST_MIPMAP_NEAREST);
    glTexParameteri(GL_TEXTURE_CUBE_MAP, GL_TEXTURE_MAG_FILTER, GL_NEAREST);
    constexpr uint32_t faces[] = {GL_TEXTURE_CUBE_MAP_NEGATIVE_X, GL_TEXTURE_CUBE_MAP_NEGATIVE_Y,
                                  GL_TEXTURE_CUBE_MAP_NEGATIVE_Z, GL_TEXTURE_CUBE_MAP_POSITIVE_X,
                                  GL_TEXTURE_CUBE_MAP_POSITIVE_Y, GL_TEXTURE_CUBE_MAP_POSITIVE_Z};
    for (size_t level = 0; level < inLevels.size(); level++) {
        const Cubemap& cubemap = inLevels[level];
        std::vector<uint32_t> shown = cubemap.GetShown();
        // The faces lie one after another in `shown`, in equal shares and in the order of `faces`
        // above.
        for (size_t face = 0; face < Cubemap::faceCount; face++)
            glTexSubImage2D(faces[face], static_cast<GLint>(level), 0, 0, cubemap.size, cubemap.size, GL_RGBA,
                            GL_UNSIGNED_BYTE, &shown[face * shown.size() / Cubemap::faceCount]);
    }
}

// Graphics cards that can't do it ignore the number of samples. If it is off, only the larger levels are
// used, which keep lines visible.
void Texture::SmoothAslant(bool inValue) const {
    // A limit of 0.5 lets at most half of the second level be mixed into the first.
    constexpr float allLevels = 1000, largeLevels = 0.5f;
    glBindTexture(GL_TEXTURE_2D, mHandle);
    glTexParameterf(GL_TEXTURE_2D, mostSamplesAlong, inValue ? 4 : 1);
    glTexParameterf(GL_TEXTURE_2D, GL_TEXTURE_MAX_LOD, inValue ? allLevels : largeLevels);
}

Texture::~Texture() { glDeleteTextures(1, &mHandle); }

Picture Texture::Prepare(const Picture& inPicture, bool inIsMultiplied) {
    Picture prepared{inPicture.width, inPicture.height, {}};
    prepared.pixels.resize(inPicture.pixels.size());
    auto width = static_cast<size_t>(inPicture.width), height = static_cast<size_t>(inPicture.height);
    for (size_t y = 0; y < height; y++) {
        // Turns the rows upside down: with a height of 4, row 0 comes from row 3.
        const uint32_t* from = &inPicture.pixels[(height - 1 - y) * width];
        uint32_t* to = &prepared.pixels[y * width];
        if (inIsMultiplied)
            std::transform(from, from + width, to, Multiplied);
        else
            std::copy_n(from, width, to);
    }
    return prepared;
}

void Texture::Copy(int inLeft, int inBottom, const Picture& inPrepared) const {
    glBindTexture(GL_TEXTURE_2D, mHandle);
    glTexSubImage2D(GL_TEXTURE_2D, 0, inLeft, inBottom, inPrepared.width, inPrepared.height, GL_RGBA,
                    GL_UNSIGNED_BYTE, inPrepared.pixels.data());
}

void Texture::Write(int inLeft, int inBottom, const Picture& inPicture) {
    Copy(inLeft, inBottom, Prepare(inPicture, mOptions.isMultiplied));
}

void Texture::WriteSoon(int inLeft, int inBottom, Workers::Piece<Picture> inPicture) {
    // If Write replaces the same part before this picture is taken, the picture still lands on top
    // of it.
    mAwaited.push_back({inLeft, inBottom, std::move(inPicture)});
}

bool Texture::TakeAwaited(std::chrono::steady_clock::time_point inBy) const {
    // Only the front is asked, so a slow picture holds up those behind it, but where two overlap
    // the later one wins.
    while (!mAwaited.empty() && mAwaited.front().picture.IsDone(inBy))
        TakeNext();
    return mAwaited.empty();
}

void Texture::TakeNext() const {
    Awaited next = std::move(mAwaited.front());
    // Removed before Take, which may throw: otherwise the loop in Handle would meet the same
    // failed picture for ever.
    mAwaited.pop_front();
    try {
        Copy(next.left, next.bottom, next.picture.Take());
    } catch (const std::exception& exception) {
        Log::Exception(exception); // the others are shown
    }
}

void Texture::WriteNumbers(std::span<const glm::vec4> inTexels) {
    glBindTexture(GL_TEXTURE_2D, mHandle);
    // Only full rows are written: 600 numbers at a width of 256 make 2 rows, and the last 88 are
    // left out.
    auto rows = static_cast<GLsizei>(inTexels.size()) / mWidth;
    glTexSubImage2D(GL_TEXTURE_2D, 0, 0, 0, mWidth, rows, GL_RGBA, GL_FLOAT, inTexels.data());
}

void Texture::MakeMipmaps() {
    if (!mOptions.hasMipmaps) return;
    glBindTexture(GL_TEXTURE_2D, mHandle);
    glGenerateMipmap(GL_TEXTURE_2D);
}
