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
        // Colours multiplied with their opacity blend and scale without fringes: for all that is drawn as a
        // picture. Off for textures whose channels are plain numbers.
        bool isMultiplied = true;
        bool hasMipmaps = false;
        bool repeats = false;
        bool isSmooth = true;      // between pixels
        bool holdsNumbers = false; // of any size, to be fetched by shaders; see WriteNumbers
        bool holdsDepths = false;  // of what a target has drawn, and no colours
    };

    Texture(const Picture& inPicture, Options inOptions);
    explicit Texture(const Picture& inPicture) : Texture(inPicture, Options()) {}
    Texture(int inWidth, int inHeight, Options inOptions); // nothing sure in it yet
    // For shaders that look it up by direction. Each level is half as large as the one before, the last one a
    // pixel.
    explicit Texture(std::span<const Cubemap> inLevels);
    ~Texture();
    Texture(const Texture&) = delete;
    Texture& operator=(const Texture&) = delete;

    int Width() const { return mWidth; }
    int Height() const { return mHeight; }

    // Replaces a part, whose bottom left pixel is named.
    void Write(int inLeft, int inBottom, const Picture& inPicture);
    // The same with a picture that is still being made, by Prepare as its last step. Whoever draws with the
    // texture waits for it.
    void WriteSoon(int inLeft, int inBottom, Workers::Piece<Picture> inPicture);
    // Takes over such pictures as they are done, until then at most. False if some aren't.
    bool TakeAwaited(std::chrono::steady_clock::time_point inBy) const;
    // A picture as the card wants it: rows from the bottom, colours multiplied if the texture has them so.
    static Picture Prepare(const Picture& inPicture, bool inIsMultiplied = true);
    // Replaces rows from the bottom on.
    void WriteNumbers(std::span<const glm::vec4> inTexels);
    void MakeMipmaps();
    // One with mipmaps, seen at a low angle: far lines on the ground are smooth. Without it they flicker a
    // little, but are drawn in a quarter of the time.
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
