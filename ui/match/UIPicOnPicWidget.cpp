/*
 * Shows a match picture scaled until it covers a fixed place, and leads to the match panel when
 * its button is clicked.
 */
#include "ui/match/UIPicOnPicWidget.h"

#include "platform/draw/RenderTarget.h"
#include "platform/ui/Button.h"
#include "platform/ui/Image.h"
#include "ui/match/UIMatchScreenNavigationWidget.h"

COMPONENT_TYPE(UIPicOnPicWidget)

void UIPicOnPicWidget::Created() {
    goToMatchPanelButton->onClick.ListenAlways(
        [] { UIManager::instance->GetScreen<MatchScreen>()->GoToMatchPanel(); });
}

void UIPicOnPicWidget::Show(const std::shared_ptr<Texture>& inPicture) {
    if (!inPicture || inPicture == mPicture) return;
    mPicture = inPicture;
    constexpr glm::vec2 place{255, 104};
    glm::vec2 size(mPicture->Width(), mPicture->Height()), scale = place / size;
    // The larger scale wins, so the picture covers the place and may stick out on one axis. At 200
    // x 100 the scales are 1.275 and 1.04, which gives 255 x 127.5.
    size *= std::max(scale.x, scale.y);
    Rectangle& rectangle = Rectangle::Of(imageTargetsForCamera->GetObject());
    rectangle.SetPreferredWidth(size.x);
    rectangle.SetPreferredHeight(size.y);
    imageTargetsForCamera->SetPicture(Sprite("PicOnPicRenderTarget", mPicture));
}

const std::shared_ptr<RenderTarget>& UIPicOnPicWidget::GetRenderTarget() {
    static const auto target =
        std::make_shared<RenderTarget>(672, 274, RenderTarget::Options{.hasDepth = true});
    return target;
}
