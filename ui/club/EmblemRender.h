#pragma once

#include "platform/base/Fields.h"
#include "platform/scene/Object.h"

class Camera;
class Team;
class UITeamEmblemWidget;

// Draws a club's emblem on a texture that all shaders know as _TeamEmblemTex: for what carries it in the
// world.
class EmblemRender : public Component {
public:
    COMPONENT(EmblemRender, Component, emblemWidget, camera, canvas)
    EmblemRender() { instance = *this; }

    Required<UITeamEmblemWidget> emblemWidget;
    Required<Camera> camera;
    Required<Object> canvas; // around the widget, hidden but for the moment of drawing

    static inline Ref<EmblemRender> instance; // the stadium's

    // In the next frame in which its scene is shown. Nothing changes for a club without looks.
    void Render(const Team& inTeam);

protected:
    void LateStep() override;

private:
    bool mIsDue = false;
    int mPutOff = 0; // frames
};
