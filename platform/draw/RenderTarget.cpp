/*
 * Manages framebuffers to draw on, either the window's own or one that ends in a texture. Drawing
 * goes from Begin to Finish, which resolves the samples into mFrame and makes the mipmaps; CopyTo
 * and Read take their pixels from mFrame, so with samples they need Finish first. The window has
 * neither frame nor texture, and its zero handle stands for the default framebuffer. Deleted
 * targets add to one shared byte count, from which FreeDeleted decides whether to push the driver.
 */
#include "platform/draw/RenderTarget.h"

#include "platform/base/Memory.h"

#include <GLES3/gl3.h>

namespace {

int64_t deletedBytes = 0; // since memory was last freed

// Turns a colour multiplied by its alpha back into straight alpha, rounding to the nearest. With
// alpha 128, a channel of 64 becomes (64 * 255 + 64) / 128 = 128. Alpha 0 gives 0, which avoids
// the division; the minimum keeps a channel larger than its alpha from spilling into the next one.
uint32_t Divided(uint32_t inPixel) {
    uint32_t alpha = inPixel >> 24;
    if (alpha == 0 || alpha == 255) return alpha ? inPixel : 0;
    auto channel = [&](int inShift) {
        return std::min(255u, ((inPixel >> inShift & 255) * 255 + alpha / 2) / alpha) << inShift;
    };
    return channel(0) | channel(8) | channel(16) | alpha << 24;
}

// Leaves the buffer bound. With 0 samples this is ordinary storage without multisampling.
uint32_t MakeBuffer(uint32_t inFormat, int inWidth, int inHeight, int inSamples) {
    uint32_t buffer = 0;
    glGenRenderbuffers(1, &buffer);
    glBindRenderbuffer(GL_RENDERBUFFER, buffer);
    glRenderbufferStorageMultisample(GL_RENDERBUFFER, inSamples, inFormat, inWidth, inHeight);
    return buffer;
}

}

std::shared_ptr<RenderTarget> RenderTarget::Window(int inWidth, int inHeight) {
    std::shared_ptr<RenderTarget> window(new RenderTarget());
    window->mWidth = inWidth;
    window->mHeight = inHeight;
    return window;
}

RenderTarget::RenderTarget(int inWidth, int inHeight, Options inOptions)
    : mWidth(inWidth), mHeight(inHeight), mOptions(inOptions),
      mTexture(std::make_shared<Texture>(inWidth, inHeight, inOptions.texture)) {
    glGenFramebuffers(1, &mFrame);
    glBindFramebuffer(GL_FRAMEBUFFER, mFrame);
    glFramebufferTexture2D(GL_FRAMEBUFFER,
                           mOptions.texture.holdsDepths ? GL_DEPTH_ATTACHMENT : GL_COLOR_ATTACHMENT0,
                           GL_TEXTURE_2D, mTexture->Handle(), 0);
    // The sampled frame stays bound after this, so the depth buffer below is attached to it and
    // not to mFrame. Both buffers need the same number of samples, or the frame is incomplete.
    if (mOptions.samples > 0) {
        glGenFramebuffers(1, &mSampledFrame);
        glBindFramebuffer(GL_FRAMEBUFFER, mSampledFrame);
        mSampledColour = MakeBuffer(GL_RGBA8, mWidth, mHeight, mOptions.samples);
        glFramebufferRenderbuffer(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_RENDERBUFFER, mSampledColour);
    }
    if (mOptions.hasDepth) {
        mDepth = MakeBuffer(GL_DEPTH24_STENCIL8, mWidth, mHeight, mOptions.samples);
        glFramebufferRenderbuffer(GL_FRAMEBUFFER, GL_DEPTH_STENCIL_ATTACHMENT, GL_RENDERBUFFER, mDepth);
    }
    if (glCheckFramebufferStatus(GL_FRAMEBUFFER) != GL_FRAMEBUFFER_COMPLETE)
        throw std::runtime_error(fmt::format("No render target of {} x {} pixels", mWidth, mHeight));
    // With samples, each drawing covers all of it.
    if (mOptions.samples == 0) Clear({0, 0, 0, 0});
}

RenderTarget::~RenderTarget() {
    // The window has no texture and counts nothing. Deleting a handle of 0 below does nothing, so
    // unused ones need no check.
    if (mTexture) CountDeleted(int64_t{mWidth} * mHeight * 4);
    glDeleteFramebuffers(1, &mFrame);
    glDeleteFramebuffers(1, &mSampledFrame);
    glDeleteRenderbuffers(1, &mSampledColour);
    glDeleteRenderbuffers(1, &mDepth);
}

void RenderTarget::CountDeleted(int64_t inBytes) { deletedBytes += inBytes; }
void RenderTarget::ForgetDeleted() { deletedBytes = 0; }

// Starts at 2,000,000 bytes: one deleted target of 1000 x 500 pixels, at 4 bytes each, is enough.
// Each flush hands the driver a tiny drawing of its own instead of letting them gather into one.
bool RenderTarget::FreeDeleted() {
    constexpr int64_t many = 2'000'000;
    if (deletedBytes < many) return false;
    constexpr int mostUnderWay = 8;
    RenderTarget small(1, 1);
    for (int i = 0; i < mostUnderWay; i++) {
        small.Clear({0, 0, 0, 0});
        glFlush();
    }
    deletedBytes = 0;
    glReleaseShaderCompiler(); // it comes back when it is needed
    ReturnFreeMemory();
    return true;
}

void RenderTarget::Begin() {
    glBindFramebuffer(GL_FRAMEBUFFER, mSampledFrame ? mSampledFrame : mFrame);
    glViewport(0, 0, mWidth, mHeight);
    glDisable(GL_SCISSOR_TEST);
}

void RenderTarget::Finish() {
    glDisable(GL_SCISSOR_TEST);
    if (mSampledFrame) {
        glBindFramebuffer(GL_READ_FRAMEBUFFER, mSampledFrame);
        glBindFramebuffer(GL_DRAW_FRAMEBUFFER, mFrame);
        // Resolving samples needs equal rectangles on both sides, and a scissor left on would cut
        // the result.
        glBlitFramebuffer(0, 0, mWidth, mHeight, 0, 0, mWidth, mHeight, GL_COLOR_BUFFER_BIT, GL_NEAREST);
        // So a phone's graphics card needn't write the samples to memory.
        constexpr GLenum used[] = {GL_COLOR_ATTACHMENT0, GL_DEPTH_STENCIL_ATTACHMENT};
        glInvalidateFramebuffer(GL_READ_FRAMEBUFFER, 2, used);
    }
    if (mTexture) mTexture->MakeMipmaps();
}

// Only the rows are limited to what fits: 100 rows copied to row 50 of a texture 120 high become
// 70. The texture has to be at least mWidth wide.
void RenderTarget::CopyTo(const Texture& inTexture, int inBottom) const {
    glBindFramebuffer(GL_FRAMEBUFFER, mFrame);
    glBindTexture(GL_TEXTURE_2D, inTexture.Handle());
    glCopyTexSubImage2D(GL_TEXTURE_2D, 0, 0, inBottom, 0, 0, mWidth,
                        std::min(mHeight, inTexture.Height() - inBottom));
}

void RenderTarget::Clear(const Colour& inColour) {
    Begin();
    glm::vec4 colour = Stored(inColour);
    glClearColor(colour.r, colour.g, colour.b, colour.a);
    // glClear leaves depths alone while the mask is off, and Shader::Use turns it off for passes
    // that blend or add.
    glDepthMask(GL_TRUE);
    glClear(GL_COLOR_BUFFER_BIT | GL_DEPTH_BUFFER_BIT | GL_STENCIL_BUFFER_BIT);
}

glm::vec4 RenderTarget::Stored(const Colour& inColour) const {
    // With multiplied colours, {1, 0.5, 0, 0.5} is held as {0.5, 0.25, 0, 0.5}.
    float factor = mOptions.texture.isMultiplied ? inColour.a : 1;
    return {inColour.r * factor, inColour.g * factor, inColour.b * factor, inColour.a};
}

Picture RenderTarget::Read() { return Read(0, 0, mWidth, mHeight); }

Picture RenderTarget::Read(int inLeft, int inBottom, int inWidth, int inHeight) {
    Picture picture{inWidth, inHeight, {}};
    auto width = static_cast<size_t>(inWidth), height = static_cast<size_t>(inHeight);
    std::vector<uint32_t> pixels(width * height);
    glBindFramebuffer(GL_FRAMEBUFFER, mFrame);
    glReadPixels(inLeft, inBottom, inWidth, inHeight, GL_RGBA, GL_UNSIGNED_BYTE, pixels.data());

    picture.pixels.resize(pixels.size());
    for (size_t y = 0; y < height; y++)
        for (size_t x = 0; x < width; x++) {
            // OpenGL gives the bottom row first, a Picture has the top row first: of 3 rows, row 0
            // comes from row 2.
            uint32_t pixel = pixels[(height - 1 - y) * width + x];
            // The window's picture is always returned opaque, whatever alpha its surface holds.
            if (!mTexture)
                pixel |= 0xFF000000;
            else if (mOptions.texture.isMultiplied)
                pixel = Divided(pixel);
            picture.pixels[y * width + x] = pixel;
        }
    return picture;
}
