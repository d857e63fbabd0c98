#include "platform/draw/Camera.h"

#include "platform/draw/Renderer.h"
#include "platform/draw/Screen.h"
#include "platform/scene/Object.h"
#include "platform/scene/Transform.h"

#include <glm/ext/matrix_clip_space.hpp>
#include <glm/ext/matrix_transform.hpp>

COMPONENT_TYPE(Camera)

Camera::Camera() { sAll.push_back(this); }
Camera::~Camera() { std::erase(sAll, this); }

std::vector<Camera*> Camera::AllOn() {
    std::vector<Camera*> cameras;
    std::copy_if(sAll.begin(), sAll.end(), std::back_inserter(cameras),
                 [](Camera* each) { return each->IsOn(); });
    std::stable_sort(cameras.begin(), cameras.end(),
                     [](Camera* a, Camera* b) { return a->order < b->order; });
    return cameras;
}

glm::ivec4 Camera::PartInPixels() const {
    glm::vec2 size = target ? glm::vec2(target->Width(), target->Height())
                            : glm::vec2(Screen::Get().Width(), Screen::Get().Height());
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
    glm::mat4 matrix = height > 0 ? glm::ortho(-height * aspect / 2, height * aspect / 2, -height / 2,
                                               height / 2, nearest, farthest)
                                  : glm::perspective(glm::radians(fieldOfView), aspect, nearest, farthest);
    return glm::translate(glm::mat4(1), glm::vec3(lensShift * 2.0f, 0)) * matrix;
}

glm::vec3 Camera::ToScreen(glm::vec3 inPoint) const {
    glm::vec4 seen = ViewMatrix() * glm::vec4(inPoint, 1);
    glm::vec4 clip = ProjectionMatrix() * seen;
    glm::vec4 pixels = PartInPixels();
    glm::vec2 share = (glm::vec2(clip) / clip.w + 1.0f) / 2.0f;
    return {glm::vec2(pixels) + share * glm::vec2(pixels.z, pixels.w), seen.z};
}

void Camera::DrawRenderers(View& ioView) const {
    std::vector<std::pair<float, Renderer*>> seen;
    glm::mat4 view = ViewMatrix();
    for (Renderer* renderer : Renderer::All()) {
        if (!renderer->IsOn() || !(layers >> renderer->layer & 1)) continue;
        seen.emplace_back((view * Transform::WorldMatrix(renderer->GetObject())[3]).z, renderer);
    }
    for (auto& [distance, renderer] : seen)
        renderer->Draw(ioView);
    ioView.isTransparentRound = true;
    std::stable_sort(seen.begin(), seen.end(), [](auto& a, auto& b) { return a.first > b.first; });
    for (auto& [distance, renderer] : seen)
        renderer->Draw(ioView);
}

void Camera::Render() {
    glm::ivec4 pixels = PartInPixels();
    glm::mat4 toClip = ProjectionMatrix() * ViewMatrix();
    CommandBuffer buffer;
    if (target) {
        buffer.SetTarget(target, pixels);
    } else {
        uint64_t changes = Screen::Get().values.Changes();
        bool fits =
            mScreenPicture && mScreenPicture->Width() == pixels.z && mScreenPicture->Height() == pixels.w;
        if (isStill && fits && toClip == mDrawnView && changes == mDrawnChanges && isGrey == mIsDrawnGrey) return;
        mDrawnView = toClip;
        mDrawnChanges = changes;
        mIsDrawnGrey = isGrey;
        if (!fits || !mScreenTarget)
            mScreenTarget = std::make_shared<RenderTarget>(
                pixels.z, pixels.w, RenderTarget::Options{.hasDepth = true, .samples = samples});
        mScreenPicture = mScreenTarget->GetTexture();
        buffer.SetTarget(mScreenTarget);
    }
    if (clears == Clears::Colour) buffer.ClearColour(background);
    if (clears != Clears::Nothing) buffer.ClearDepth();
    buffer.SetCamera(ViewMatrix(), ProjectionMatrix());
    View view{buffer, toClip, glm::inverse(ViewMatrix()), false};
    DrawRenderers(view);
    if (!target && isGrey) {
        auto grey = std::make_shared<RenderTarget>(pixels.z, pixels.w, RenderTarget::Options{});
        buffer.SetTarget(grey);
        buffer.Blit(mScreenPicture, Material::Get("Grey"));
        mScreenPicture = grey->GetTexture();
    }
    buffer.Execute();
    // Its samples and depths take eight times the memory of the picture.
    if (isStill) mScreenTarget = nullptr;
}
