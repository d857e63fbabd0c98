#include "ui/match/UIPicOnPicWidget.h"

#include "platform/draw/RenderTarget.h"
#include "platform/scene/Object.h"
#include "platform/ui/Button.h"
#include "platform/ui/Image.h"
#include "ui/match/UIMatchScreenNavigationWidget.h"

COMPONENT_TYPE(UIPicOnPicWidget)

void UIPicOnPicWidget::Created() {
    goToMatchPanelButton->onClick.ListenAlways(
        [] { UIManager::instance->GetScreen<MatchScreen>()->GoToMatchPanel(); });
}

void UIPicOnPicWidget::Enabled() {
    imageTargetsForCamera->SetPicture(Sprite("PicOnPicRenderTarget", GetRenderTarget()->GetTexture()));
}

bool UIPicOnPicWidget::IsSeen() const { return GetObject().IsActiveWithParents(); }

const std::shared_ptr<RenderTarget>& UIPicOnPicWidget::GetRenderTarget() {
    static const auto target = std::make_shared<RenderTarget>(672, 274, RenderTarget::Options{.hasDepth = true});
    return target;
}
