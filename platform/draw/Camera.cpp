/*
 * Draws what a camera sees, either into its own target or into a picture for the screen. Both ways
 * end in the Render that takes a target, which records the renderers' commands and executes them.
 * For the screen, DrawForScreen compares a description of the view with that of the last picture
 * to decide whether to draw at all, and DrawParts builds the picture from strips. With
 * RenderInTime this may stretch over several calls, and the members beginning with mNext hold the
 * unfinished state between them.
 */
#include "platform/draw/Camera.h"

#include "platform/draw/FirstUse.h"
#include "platform/draw/Renderer.h"
#include "platform/draw/Screen.h"
#include "platform/scene/Object.h"
#include "platform/scene/Transform.h"
#include "platform/scene/World.h"

#include <glm/ext/matrix_clip_space.hpp>
#include <glm/ext/matrix_transform.hpp>

COMPONENT_TYPE(Camera)

namespace {

FIRST_USE(strips, Splash, [] {
    constexpr int width = 60, height = 40;
    RenderTarget strip(width, height, {.hasDepth = true, .samples = 4});
    strip.Clear({0, 0, 0, 1});
    strip.Finish();
    strip.CopyTo(Texture(width, height, {}), 0);
})

}

// sAll holds plain pointers in the order of creation, so the destructor has to take the camera out
// again.
Camera::Camera() { sAll.push_back(this); }
Camera::~Camera() { std::erase(sAll, this); }

std::vector<Camera*> Camera::AllOn() {
    std::vector<Camera*> cameras;
    std::copy_if(sAll.begin(), sAll.end(), std::back_inserter(cameras),
                 [](Camera* each) { return each->IsOn(); });
    // Stable, so that cameras of equal order stay in the order of their creation.
    std::stable_sort(cameras.begin(), cameras.end(),
                     [](Camera* a, Camera* b) { return a->order < b->order; });
    return cameras;
}

std::shared_ptr<Texture> Camera::TakeScreenPicture() {
    mScreenTarget.reset();
    return std::exchange(mScreenPicture, nullptr);
}

glm::ivec4 Camera::PartInPixels() const {
    glm::vec2 size = target ? glm::vec2(target->Width(), target->Height())
                            : glm::vec2(Screen::Get().Width(), Screen::Get().Height());
    // Both edges are rounded, not the size, so that neighbouring parts meet without a gap. Three
    // thirds of 100 pixels run from 0 to 33, 67 and 100, which makes them 33, 34 and 33 wide.
    glm::ivec2 corner = glm::round(glm::vec2(part.x, part.y) * size);
    glm::ivec2 end = glm::round(glm::vec2(part.x + part.z, part.y + part.w) * size);
    return {corner, glm::max(end - corner, glm::ivec2(1))};
}

glm::mat4 Camera::ViewMatrix() const {
    const Transform& transform = GetObject().GetTransform();
    // Without the parents' scale, which would change the field of view.
    return glm::mat4_cast(glm::inverse(transform.WorldRotation())) *
           glm::translate(glm::mat4(1), -transform.WorldPosition());
}

glm::mat4 Camera::ProjectionMatrix() const {
    glm::ivec4 pixels = PartInPixels();
    float aspect = static_cast<float>(pixels.z) / static_cast<float>(pixels.w);
    // A height above 0 chooses a view without perspective, measured in units of the world: height
    // 10 at an aspect of 2 shows 20 x 10.
    glm::mat4 matrix = height > 0 ? glm::ortho(-height * aspect / 2, height * aspect / 2, -height / 2,
                                               height / 2, nearest, farthest)
                                  : glm::perspective(glm::radians(fieldOfView), aspect, nearest, farthest);
    // Clip space is 2 wide, so a lensShift of 0.5 moves the image by half its width.
    return glm::translate(glm::mat4(1), glm::vec3(lensShift * 2.0f, 0)) * matrix;
}

glm::vec3 Camera::ToScreen(glm::vec3 inPoint) const {
    glm::vec4 seen = ViewMatrix() * glm::vec4(inPoint, 1);
    glm::vec4 clip = ProjectionMatrix() * seen;
    glm::vec4 pixels = PartInPixels();
    glm::vec2 share = (glm::vec2(clip) / clip.w + 1.0f) / 2.0f;
    // The z is the one in the camera's space, negative in front of it. With perspective, look at
    // it first: a point behind the camera gets mirrored pixels.
    return {glm::vec2(pixels) + share * glm::vec2(pixels.z, pixels.w), seen.z};
}

bool Camera::Sees(const Renderer& inRenderer) const {
    // One bit for each layer: a value of 5 shows layers 0 and 2.
    return inRenderer.IsOn() && (layers >> inRenderer.layer & 1);
}

void Camera::DrawRenderers(View& ioView) const {
    std::vector<std::pair<float, Renderer*>> seen;
    glm::mat4 view = ViewMatrix();
    for (Renderer* renderer : Renderer::All()) {
        if (!Sees(*renderer)) continue;
        seen.emplace_back((view * Transform::WorldMatrix(renderer->GetObject())[3]).z, renderer);
    }
    // Whatever is seen gets drawn in two rounds, and isTransparentRound tells the renderer which
    // one it is in.
    for (auto& [distance, renderer] : seen)
        renderer->Draw(ioView);
    ioView.isTransparentRound = true;
    std::stable_sort(seen.begin(), seen.end(), [](auto& a, auto& b) { return a.first > b.first; });
    for (auto& [distance, renderer] : seen)
        renderer->Draw(ioView);
}

void Camera::Render(const std::shared_ptr<RenderTarget>& inTarget, glm::ivec4 inPart,
                    const glm::mat4& inProjection) {
    CommandBuffer buffer;
    buffer.SetTarget(inTarget, inPart);
    if (clears == Clears::Colour) buffer.ClearColour(background);
    if (clears != Clears::Nothing) buffer.ClearDepth();
    // The projection is passed in because DrawNextPart crops it to a strip.
    buffer.SetCamera(ViewMatrix(), inProjection);
    View view{buffer, inProjection * ViewMatrix(), glm::inverse(ViewMatrix()), inTarget->Samples() > 0,
              false};
    DrawRenderers(view);
    buffer.Execute();
}

void Camera::Render() {
    if (target)
        Render(target, PartInPixels(), ProjectionMatrix());
    else
        DrawForScreen(true);
}

bool Camera::RenderInTime() {
    if (target)
        Render();
    else
        DrawForScreen(false);
    // True also while an older picture is still shown because the new one isn't complete.
    return target || mScreenPicture;
}

Camera::Drawn Camera::Describe() const {
    glm::ivec4 pixels = PartInPixels();
    // Holds what makes a still picture out of date when it differs.
    return {ProjectionMatrix() * ViewMatrix(),
            glm::ivec2(pixels.z, pixels.w),
            Screen::Get().values.Changes(),
            mRefreshes,
            samples,
            isGrey};
}

void Camera::DrawForScreen(bool inIsWhole) {
    if (keepsPicture && mScreenPicture) return;
    Drawn now = Describe();
    if (isStill && mScreenPicture && now == mDrawn) return mScreenTarget.reset();
    if (isStill && now.toClip != mDrawn.toClip) mScreenPicture = nullptr; // shows the old view
    if (!inIsWhole && !PrepareInTime()) return;
    if (!DrawParts(now, inIsWhole)) return;
    if (isStill) mScreenTarget.reset();
    if (isGrey) MakeGrey();
    mDrawn = Describe(); // drawing may have set some values, such as the sun's shadow
    // A picture with parts from before and after a change mustn't count as up to date. With the
    // count one lower, the next comparison fails and it is drawn again.
    if (mIsMixed) mDrawn.changes--;
    mIsMixed = false;
}

bool Camera::PrepareInTime() const {
    // Prepare is repeated until it returns false. When time runs out, the next call starts again
    // with the first renderer.
    for (Renderer* renderer : Renderer::All())
        while (Sees(*renderer) && renderer->Prepare())
            if (!World::Get().HasTime()) return false;
    return true;
}

// Samples and depths take eight times the memory of the picture, so they exist only for one strip at a time.
// A still picture is also drawn over several frames. If something changes meanwhile, it begins again, but
// only a few times: then it shows parts from before and after the change until the next picture.
bool Camera::DrawParts(const Drawn& inNow, bool inIsWhole) {
    constexpr int mostBeginnings = 3;
    const glm::ivec2 size = inNow.size;
    // A still camera with samples on a screen 1085 high gets at most 180 + 1 rows at a time, which
    // makes 6 parts of 181 rows. Without the added 1 the division would give a seventh part. The
    // last strip may reach past the top, here by one row.
    const int most = samples > 0 ? Screen::Get().Height() / (isStill ? 6 : strips) + 1 : size.y;
    const int parts = (size.y + most - 1) / most;
    const int rows = (size.y + parts - 1) / parts;
    if (!mScreenTarget || mScreenTarget->Width() != size.x || mScreenTarget->Height() != rows ||
        mScreenTarget->Samples() != samples) {
        mScreenTarget.reset(); // never two of them
        mScreenTarget = std::make_shared<RenderTarget>(
            size.x, rows, RenderTarget::Options{.hasDepth = true, .samples = samples});
        // The target is kept, so the next call finds it and goes straight on to drawing.
        if (!inIsWhole && !World::Get().HasTime()) return false; // allocating so much takes time, too
    }
    if (parts == 1) {
        mNextPicture = nullptr;
        Render(mScreenTarget, {0, 0, size}, ProjectionMatrix());
        mScreenPicture = mScreenTarget->GetTexture();
        return true;
    }
    bool isElsewhere = inNow.toClip != mNext.toClip || inNow.size != mNext.size;
    bool hasChanged = inNow != mNext;
    // A change of values starts the picture again only while mBeginnings is at most 3, but a new
    // view or size does so each time, as strips of two views wouldn't fit together.
    if (!isStill || !mNextPicture || isElsewhere || (hasChanged && mBeginnings <= mostBeginnings)) {
        mNextPicture =
            isStill ? nullptr : std::exchange(mScreenPicture, nullptr); // shown again when it is complete
        if (!mNextPicture || mNextPicture->Width() != size.x || mNextPicture->Height() != size.y)
            mNextPicture = std::make_shared<Texture>(size.x, size.y, Texture::Options());
        mNextRow = 0;
        mBeginnings++;
        hasChanged = false;
    }
    mIsMixed = hasChanged || (mIsMixed && mNextRow > 0);
    // A view that keeps moving would never be completed in pieces, so after too many beginnings it
    // is drawn in one go.
    bool isAtOnce = inIsWhole || !isStill || (isElsewhere && mBeginnings > mostBeginnings);
    // At least one strip is drawn in each call, so the picture advances even when there is no time
    // left.
    do
        DrawNextPart();
    while (mNextRow < size.y && (isAtOnce || World::Get().HasTime()));
    // Taken after drawing, so that values set by the drawing itself don't count as a change in the
    // next call.
    mNext = Describe();
    if (mNextRow < size.y) return false;
    mScreenPicture = std::move(mNextPicture);
    mBeginnings = 0;
    return true;
}

void Camera::DrawNextPart() {
    auto height = static_cast<float>(mNextPicture->Height()),
         part = static_cast<float>(mScreenTarget->Height());
    // The middle of the strip in clip space, from -1 to 1. For the first 180 of 1080 rows it is
    // -0.83; the crop moves that to 0 and stretches by 6, so the strip fills the target.
    float middle = (2 * static_cast<float>(mNextRow) + part) / height - 1;
    glm::mat4 crop = glm::translate(glm::scale(glm::mat4(1), {1, height / part, 1}), {0, -middle, 0});
    Render(mScreenTarget, {0, 0, mScreenTarget->Width(), mScreenTarget->Height()}, crop * ProjectionMatrix());
    mScreenTarget->CopyTo(*mNextPicture, mNextRow);
    mNextRow += mScreenTarget->Height();
}

void Camera::MakeGrey() {
    // A separate target, since a texture can't be read while it is drawn to.
    auto grey = std::make_shared<RenderTarget>(mScreenPicture->Width(), mScreenPicture->Height());
    CommandBuffer buffer;
    buffer.SetTarget(grey);
    buffer.Blit(mScreenPicture, Material::Get("Grey"));
    buffer.Execute();
    mScreenPicture = grey->GetTexture();
}
