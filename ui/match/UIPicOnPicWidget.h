#pragma once

#include "platform/scene/Component.h"
#include "platform/ui/Fields.h"

class Image;
class RenderTarget;

// The pitch in a corner, while something else takes its place: an opponent's match goes on even then. The bar beside it
// says how it stands.
class UIPicOnPicWidget : public Component {
public:
    COMPONENT(UIPicOnPicWidget, Component, imageTargetsForCamera)
    Required<Image> imageTargetsForCamera;

    // One for all of them
    static const std::shared_ptr<RenderTarget>& GetRenderTarget();

protected:
    void Enabled() override { mCurrentTime = -1; }
    void LateStep() override;
    void Destroyed() override { mCameraRenderTarget = nullptr; }

private:
    static inline std::shared_ptr<RenderTarget> mCameraRenderTarget;

    float mCurrentTime = -1; // of the match, as it is seen
};
