#pragma once
// A picture on the graphics card. Its origin is the bottom left.

#include "platform/draw/Picture.h"

#include <memory>

class Texture {
public:
    struct Options {
        // Colours multiplied with their opacity blend and scale without fringes: for all that is drawn as a
        // picture. Off for textures whose channels are plain numbers.
        bool isMultiplied = true;
        bool hasMipmaps = false;
        bool repeats = false;
        bool isSmooth = true; // between pixels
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
    void MakeMipmaps();

    uint32_t Handle() const { return mHandle; }

private:
    int mWidth;
    int mHeight;
    Options mOptions;
    uint32_t mHandle = 0;
};
