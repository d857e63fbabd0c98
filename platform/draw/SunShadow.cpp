#include "platform/draw/SunShadow.h"

#include "platform/draw/Screen.h"
#include "platform/scene/Object.h"
#include "platform/scene/Transform.h"
#include "platform/scene/World.h"

#include <glm/ext/matrix_clip_space.hpp>
#include <glm/ext/matrix_transform.hpp>

COMPONENT_TYPE(SunShadow)

// How far everything that casts a shadow is from a camera, drawn over several frames.
class SunShadow::Depths {
public:
    Depths(int inSize, const glm::mat4& inView, const glm::mat4& inProjection)
        : mTarget(std::make_shared<RenderTarget>(inSize, inSize,
                                                 RenderTarget::Options{.texture = {.holdsDepths = true}})),
          mView(inView), mProjection(inProjection) {
        for (MeshRenderer* caster : MeshRenderer::FindCasters())
            mCasters.emplace_back(*caster);
    }

    // Draws at least one of them. True when all are drawn.
    bool DrawInTime() {
        while (!mCasters.empty()) {
            CommandBuffer buffer;
            buffer.SetTarget(mTarget);
            buffer.SetCamera(mView, mProjection);
            if (mCasters.back()) mCasters.back()->DrawWith(buffer, Material::Get("Depth"));
            buffer.Execute();
            mCasters.pop_back();
            if (!World::Get().HasTime()) break;
        }
        return mCasters.empty();
    }
    const std::shared_ptr<Texture>& GetTexture() const { return mTarget->GetTexture(); }

private:
    std::shared_ptr<RenderTarget> mTarget;
    glm::mat4 mView;
    glm::mat4 mProjection;
    std::vector<Ref<MeshRenderer>> mCasters; // still to be drawn
};

bool SunShadow::Prepare() {
    if (mIsDue) {
        if (!MeshRenderer::PrepareCasters()) return true;
        mIsDue = false;
        return Begin();
    }
    if (!mNext) return false;
    if (!mNext->DrawInTime()) return true;
    mDepths = mNext->GetTexture();
    mNext = nullptr;
    return true;
}

// Starts to draw the shadows; false if they are up to date.
bool SunShadow::Begin() {
    constexpr int size = 1536;
    glm::vec3 way = GetObject().GetTransform().Forward();
    // Edges that run north are straight in the picture, without steps: the roofs that a low sun lights have
    // such edges.
    glm::mat4 view = glm::lookAt(centre - way * (2 * reach), centre, glm::vec3(0, 0, 1));
    glm::mat4 projection = glm::ortho(-reach, reach, -reach, reach, 0.0f, 4 * reach);
    Drawn now{projection * view, MeshRenderer::DescribeCasters()};
    if ((mDepths || mNext) && now == mDrawn) return mNext != nullptr;
    mDepths = nullptr; // never two of them
    mNext = nullptr;
    Screen::Get().values.Set("_SunShadow", mDepths);
    mNext = std::make_shared<Depths>(size, view, projection);
    mDrawn = std::move(now);
    return true;
}

void SunShadow::Draw(View&) {
    while (Prepare())
        continue;
    ShaderValues& values = Screen::Get().values;
    values.Set("_SunShadow", mDepths);
    values.Set("_ToSun", mDrawn.toClip);
}

std::shared_ptr<Texture> SunShadow::DrawDepths(int inSize, const glm::mat4& inView,
                                               const glm::mat4& inProjection) {
    Depths depths(inSize, inView, inProjection);
    while (!depths.DrawInTime())
        continue;
    return depths.GetTexture();
}

void SunShadow::Disabled() {
    Screen* screen = Screen::Find();
    auto depths = std::exchange(mDepths, nullptr);
    mNext = nullptr;
    mDrawn = {};
    mIsDue = true;
    if (!depths || !screen) return;
    // Another sun may have set its shadows meanwhile.
    const auto* shown = screen->values.Find("_SunShadow");
    if (!shown || *shown != ShaderValues::Value(depths)) return;
    screen->values.Set("_SunShadow", std::shared_ptr<Texture>());
    screen->values.Set("_ToSun", glm::mat4(0));
}
