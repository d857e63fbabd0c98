#include "platform/draw/SunShadow.h"

#include "platform/draw/Screen.h"
#include "platform/scene/Object.h"
#include "platform/scene/Transform.h"

#include <glm/ext/matrix_clip_space.hpp>
#include <glm/ext/matrix_transform.hpp>

COMPONENT_TYPE(SunShadow)

bool SunShadow::Prepare() {
    if (!mIsDue) return false;
    if (!MeshRenderer::PrepareCasters()) return true;
    mIsDue = false;
    constexpr int size = 1536;
    glm::vec3 way = GetObject().GetTransform().Forward();
    // Edges that run north are straight in the picture, without steps: so do the roofs that stand in a low sun.
    glm::mat4 view = glm::lookAt(centre - way * (2 * reach), centre, glm::vec3(0, 0, 1));
    glm::mat4 projection = glm::ortho(-reach, reach, -reach, reach, 0.0f, 4 * reach);
    Drawn now{projection * view, MeshRenderer::DescribeCasters()};
    if (mDepths && now == mDrawn) return false;
    mDepths = nullptr; // never two of them
    Screen::Get().values.Set("_SunShadow", mDepths);
    mDepths = DrawDepths(size, view, projection);
    mDrawn = std::move(now);
    return true;
}

void SunShadow::Draw(View&) {
    while (mIsDue)
        Prepare();
    ShaderValues& values = Screen::Get().values;
    values.Set("_SunShadow", mDepths);
    values.Set("_ToSun", mDrawn.toClip);
}

std::shared_ptr<Texture> SunShadow::DrawDepths(int inSize, const glm::mat4& inView,
                                               const glm::mat4& inProjection) {
    auto target = std::make_shared<RenderTarget>(inSize, inSize,
                                                 RenderTarget::Options{.texture = {.holdsDepths = true}});
    CommandBuffer buffer;
    buffer.SetTarget(target);
    buffer.SetCamera(inView, inProjection);
    MeshRenderer::DrawCasters(buffer, Material::Get("Depth"));
    buffer.Execute();
    return target->GetTexture();
}

void SunShadow::Disabled() {
    Screen* screen = Screen::Find();
    auto depths = std::exchange(mDepths, nullptr);
    mDrawn = {};
    mIsDue = true;
    if (!depths || !screen) return;
    // Another sun may have risen meanwhile.
    const auto* shown = screen->values.Find("_SunShadow");
    if (!shown || *shown != ShaderValues::Value(depths)) return;
    screen->values.Set("_SunShadow", std::shared_ptr<Texture>());
    screen->values.Set("_ToSun", glm::mat4(0));
}
