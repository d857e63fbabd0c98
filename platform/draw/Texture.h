#pragma once
// A picture on the graphics card. Its origin is the bottom left.

#include "platform/draw/Picture.h"

#include <glm/vec4.hpp>
#include <memory>
#include <span>

class Texture {
public:
    struct Options {
        // Colours multiplied with their opacity blend and scale without fringes: for all that is drawn as a
        // picture. Off for textures whose channels are plain numbers.
        bool isMultiplied = true;
        bool hasMipmaps = false;
        bool repeats = false;
        bool isSmooth = true; // between pixels
        bool holdsNumbers = false; // of any size, to be fetched by shaders; see WriteNumbers
    };

    Texture(const Picture& inPicture, Options inOptions);
    explicit Texture(const Picture& inPicture) : Texture(inPicture, Options()) {}
    Texture(int inWidth, int inHeight, Options inOptions); // nothing sure in it yet
    ~Texture();
    Texture(const Texture&) = delete;
    Texture& operator=(const Texture&) = delete;

    int Width() const { return mWidth; }
    int Height() const { return mHeight; }

    // Replaces a part, whose bottom left pixel is named.
    void Write(int inLeft, int inBottom, const Picture& inPicture);
    // Replaces rows from the bottom on.
    void WriteNumbers(std::span<const glm::vec4> inTexels);
    void MakeMipmaps();

    uint32_t Handle() const { return mHandle; }

private:
    int mWidth;
    int mHeight;
    Options mOptions;
    uint32_t mHandle = 0;
};
