#pragma once
// The hard shadows of what stands still. On the object of the sun, whose light it follows; drawn once, when
// the first camera looks. Shaders ask InSun() for it.

#include "platform/draw/Renderer.h"
#include "platform/ui/Fields.h"

class SunShadow : public Renderer {
public:
    COMPONENT(SunShadow, Renderer, centre, reach)

    glm::vec3 centre{0};
    float reach = 200; // metres around the centre

    void Draw(View& ioView) override;

protected:
    void Disabled() override;

private:
    void DrawDepths(const glm::mat4& inView, const glm::mat4& inProjection);

    std::shared_ptr<Texture> mDepths;
};
