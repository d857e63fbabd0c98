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
    // It is transparent at first, unless it has samples: then each drawing has to cover all of it.
    RenderTarget(int inWidth, int inHeight, Options inOptions);
    RenderTarget(int inWidth, int inHeight) : RenderTarget(inWidth, inHeight, Options()) {}
    ~RenderTarget();
    RenderTarget(const RenderTarget&) = delete;
    RenderTarget& operator=(const RenderTarget&) = delete;

    // To call between two frames. A driver that draws in a thread of its own keeps what has been deleted
    // until it has drawn a few more frames. If that is much, this draws some tiny ones to free it, and
    // returns true, because it takes some time.
    static bool FreeDeleted();
    static void CountDeleted(int64_t inBytes); // of something that has been used for drawing
    static void ForgetDeleted();               // a new driver context doesn't keep anything yet

    int Width() const { return mWidth; }
    int Height() const { return mHeight; }
    int Samples() const { return mOptions.samples; }
    // The result, complete after Finish. Null for the window.
    const std::shared_ptr<Texture>& GetTexture() const { return mTexture; }

    // Everything drawn from now on goes to this target.
    void Begin();
    // Smooths the edges and makes the mipmaps.
    void Finish();
    void Clear(const Colour& inColour);
    // Copies the result to another texture, from this row on.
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
    uint32_t mSampledFrame = 0; // used instead of mFrame if there are several samples a pixel
    uint32_t mSampledColour = 0;
    uint32_t mDepth = 0;
};
