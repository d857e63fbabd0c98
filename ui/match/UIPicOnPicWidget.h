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

    // Fills the place, whatever its shape; none leaves the one before.
    void Show(const std::shared_ptr<Texture>& inPicture);
    bool HasPicture() const { return mPicture != nullptr; }
    // What a camera can draw on meanwhile; one for all of them.
    static const std::shared_ptr<RenderTarget>& GetRenderTarget();

protected:
    void Created() override;

private:
    std::shared_ptr<Texture> mPicture;
};
