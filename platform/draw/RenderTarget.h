#pragma once
// What can be drawn on: the window, or a texture that others show or read back.

#include "platform/base/Colour.h"
#include "platform/draw/Texture.h"

#include <glm/vec4.hpp>

class RenderTarget {
public:
    struct Options {
        bool hasDepth = false;
        int samples = 0; // for smooth edges of meshes; 0 or 4
        Texture::Options texture;
    };

    // The window that the current context belongs to.
    static std::shared_ptr<RenderTarget> Window(int inWidth, int inHeight);
    // Clear, unless it has samples: then it has to be drawn whole first, each time.
    RenderTarget(int inWidth, int inHeight, Options inOptions);
    RenderTarget(int inWidth, int inHeight) : RenderTarget(inWidth, inHeight, Options()) {}
    ~RenderTarget();
    RenderTarget(const RenderTarget&) = delete;
    RenderTarget& operator=(const RenderTarget&) = delete;

    // Between two drawings. A driver that draws beside the program has several of them under way, and keeps
    // what each was made on until it begins another in its place: even what has been deleted. If that is
    // much, it gets such others here, which takes some time: then true comes back.
    static bool FreeDeleted();
    static void CountDeleted(int64_t inBytes); // of what has been drawn with
    static void ForgetDeleted();               // the driver has begun anew, and keeps nothing yet

    int Width() const { return mWidth; }
    int Height() const { return mHeight; }
    int Samples() const { return mOptions.samples; }
    // The result, complete after Finish. None for the window.
    const std::shared_ptr<Texture>& GetTexture() const { return mTexture; }

    // What is drawn from now on goes here.
    void Begin();
    // Smooths the edges and makes the mipmaps.
    void Finish();
    void Clear(const Colour& inColour);
    // The result, as rows of another texture from this one on.
    void CopyTo(const Texture& inTexture, int inBottom) const;
    // A colour as this target holds it.
    glm::vec4 Stored(const Colour& inColour) const;

    Picture Read(); // after Finish
    Picture Read(int inLeft, int inBottom, int inWidth, int inHeight);

private:
    RenderTarget() = default;

    int mWidth = 0;
    int mHeight = 0;
    Options mOptions;
    std::shared_ptr<Texture> mTexture;
    uint32_t mFrame = 0;
    uint32_t mSampledFrame = 0; // drawn on in place of mFrame where there are several samples a pixel
    uint32_t mSampledColour = 0;
    uint32_t mDepth = 0;
};
