#pragma once
// The hard shadows of what stands still. On the object of the sun, whose light it follows; drawn when the
// first camera looks, and after Refresh. Shaders ask InSun() for it.

#include "platform/base/Fields.h"
#include "platform/draw/MeshRenderer.h"

class SunShadow : public Renderer {
public:
    COMPONENT(SunShadow, Renderer, centre, reach)

    glm::vec3 centre{0};
    float reach = 200; // metres around the centre

    bool Prepare() override;
    void Draw(View& ioView) override;
    // Something that throws a shadow may have come, gone or moved: it is looked for once more.
    void Refresh() { mIsDue = true; }

    // How far all that throws a shadow is from such a camera, 0 to 1 between its nearest and farthest.
    static std::shared_ptr<Texture> DrawDepths(int inSize, const glm::mat4& inView,
                                               const glm::mat4& inProjection);

protected:
    void Disabled() override;

private:
    // What the shadows follow from
    struct Drawn {
        glm::mat4 toClip{0};
        std::vector<MeshRenderer::Caster> casters;
        bool operator==(const Drawn&) const = default;
    };

    class Depths;

    bool Begin();

    std::shared_ptr<Texture> mDepths;
    std::shared_ptr<Depths> mNext; // still being drawn
    Drawn mDrawn;
    bool mIsDue = true;
};
