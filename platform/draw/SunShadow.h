#pragma once
// The hard shadows of things that don't move. It belongs on the sun's object, whose direction it follows. The
// shadows are drawn before a camera first draws, and after Refresh. Shaders read them with InSun().

#include "platform/base/Fields.h"
#include "platform/draw/MeshRenderer.h"

class SunShadow : public Renderer {
public:
    COMPONENT(SunShadow, Renderer, centre, reach)

    glm::vec3 centre{0};
    float reach = 200; // metres around the centre

    bool Prepare() override;
    void Draw(View& ioView) override;
    // To call when something that casts a shadow may have been added, removed or moved.
    void Refresh() { mIsDue = true; }

    // How far everything that casts a shadow is from a camera, 0 to 1 between its nearest and farthest.
    static std::shared_ptr<Texture> DrawDepths(int inSize, const glm::mat4& inView,
                                               const glm::mat4& inProjection);

protected:
    void Disabled() override;

private:
    // Everything that the shadows depend on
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
