#pragma once

#include "platform/scene/Component.h"

#include <memory>

class Button;
class Image;
class RenderTarget;

// The pitch as a small picture, while something else has its place. A touch leads back to it.
class UIPicOnPicWidget : public Component {
public:
    COMPONENT(UIPicOnPicWidget, Component, imageTargetsForCamera, goToMatchPanelButton)
    Required<Image> imageTargetsForCamera;
    Required<Button> goToMatchPanelButton;

    bool IsSeen() const;
    // What the camera of the match draws on meanwhile; one for all of them.
    static const std::shared_ptr<RenderTarget>& GetRenderTarget();

protected:
    void Created() override;
    void Enabled() override;
};
