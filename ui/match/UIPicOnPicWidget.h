#pragma once

#include "platform/scene/Component.h"

#include <memory>

class Button;
class Image;
class RenderTarget;
class Texture;

// The match as a small picture, while something else has its place. A touch leads back to it.
class UIPicOnPicWidget : public Component {
public:
    COMPONENT(UIPicOnPicWidget, Component, imageTargetsForCamera, goToMatchPanelButton)
    Required<Image> imageTargetsForCamera;
    Required<Button> goToMatchPanelButton;

    // Fills the place, whatever the picture's shape. Null keeps the last picture.
    void Show(const std::shared_ptr<Texture>& inPicture);
    bool HasPicture() const { return mPicture != nullptr; }
    // The target on which a camera can draw the small picture; shared by all of these widgets.
    static const std::shared_ptr<RenderTarget>& GetRenderTarget();

protected:
    void Created() override;

private:
    std::shared_ptr<Texture> mPicture;
};
