#pragma once
// A picture on the graphics card. Its origin is the bottom left.

#include "platform/base/Workers.h"
#include "platform/draw/Picture.h"

#include <chrono>
#include <deque>
#include <glm/vec4.hpp>
#include <memory>
#include <span>

struct Cubemap;

class Texture {
public:
    struct Options {
        // Colours are multiplied with their opacity, so that they blend and scale without fringes. False for
        // textures whose channels are plain numbers.
        bool isMultiplied = true;
        bool hasMipmaps = false;
        bool repeats = false;
        bool isSmooth = true;      // between pixels
        bool holdsNumbers = false; // numbers of any size, for shaders to fetch; see WriteNumbers
        bool holdsDepths = false;  // the depths of what a target has drawn, no colours
    };

    Texture(const Picture& inPicture, Options inOptions);
    explicit Texture(const Picture& inPicture) : Texture(inPicture, Options()) {}
    Texture(int inWidth, int inHeight, Options inOptions); // its content is undefined at first
    // For shaders that look it up by direction. Each level is half as large as the one before, the last one a
    // pixel.
    explicit Texture(std::span<const Cubemap> inLevels);
    ~Texture();
    Texture(const Texture&) = delete;
    Texture& operator=(const Texture&) = delete;

    int Width() const { return mWidth; }
    int Height() const { return mHeight; }

    // Replaces a part; the position is that of its bottom left pixel.
    void Write(int inLeft, int inBottom, const Picture& inPicture);
    // The same with a picture that another thread is still making, with Prepare as the last step. Drawing
    // with the texture waits for it.
    void WriteSoon(int inLeft, int inBottom, Workers::Piece<Picture> inPicture);
    // Copies such pictures as they are finished, but waits no longer than `inBy`. False if some are missing.
    bool TakeAwaited(std::chrono::steady_clock::time_point inBy) const;
    // Converts a picture for the graphics card: rows from the bottom, colours multiplied if the texture's
    // are.
    static Picture Prepare(const Picture& inPicture, bool inIsMultiplied = true);
    // Replaces rows from the bottom on.
    void WriteNumbers(std::span<const glm::vec4> inTexels);
    void MakeMipmaps();
    // For a texture with mipmaps that is seen at a low angle: distant lines on the ground become smooth.
    // Without it they flicker a little, but are drawn in a quarter of the time.
    void SmoothAslant(bool inValue) const;

    uint32_t Handle() const {
        while (!mAwaited.empty())
            TakeNext();
        return mHandle;
    }

private:
    struct Awaited {
        int left, bottom;
        Workers::Piece<Picture> picture;
    };

    void Copy(int inLeft, int inBottom, const Picture& inPrepared) const;
    void TakeNext() const;

    int mWidth;
    int mHeight;
    Options mOptions;
    uint32_t mHandle = 0;
    mutable std::deque<Awaited> mAwaited;
};
