#pragma once

#include "platform/scene/Object.h"
#include "platform/ui/Fields.h"

class Camera;
class RenderTarget;
class Team;
class UITeamEmblemWidget;

// Draws a club's emblem on a texture that all shaders know as _TeamEmblemTex: for what carries it in the world.
class EmblemRender : public Component {
public:
    COMPONENT(EmblemRender, Component, emblemWidget, camera, canvas)

    Required<UITeamEmblemWidget> emblemWidget;
    Required<Camera> camera;
    Required<Object> canvas; // around the widget, hidden but for the moment of drawing

    void Render(const Team& inTeam); // nothing changes for a club without looks

private:
    std::shared_ptr<RenderTarget> mTexture;
};
