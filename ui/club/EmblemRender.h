#pragma once

#include "platform/base/Fields.h"
#include "platform/scene/Object.h"

class Camera;
class Team;
class UITeamEmblemWidget;

// Draws a club's emblem into a texture that all shaders know as _TeamEmblemTex, for the objects in the world
// that carry it.
class EmblemRender : public Component {
public:
    COMPONENT(EmblemRender, Component, emblemWidget, camera, canvas)
    EmblemRender() { instance = *this; }

    Required<UITeamEmblemWidget> emblemWidget;
    Required<Camera> camera;
    Required<Object> canvas; // holds the widget; only active while it is drawn

    static inline Ref<EmblemRender> instance; // the stadium's

    // Draws it in the next frame in which its scene is shown. For a club without looks the texture stays as
    // it is.
    void Render(const Team& inTeam);

protected:
    void LateStep() override;

private:
    bool mIsDue = false;
    int mPutOff = 0; // frames
};
