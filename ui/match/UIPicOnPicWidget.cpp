#include "ui/match/UIPicOnPicWidget.h"

#include "app/DebugUtility.h"
#include "match/session/MatchManager.h"
#include "platform/draw/RenderTarget.h"
#include "platform/draw/Screen.h"
#include "platform/ui/Image.h"
#include "stadium/world/MatchPitchScene.h"
#include "stadium/world/StadiumScene.h"
#include "ui/match/CurrentMatch.h"

COMPONENT_TYPE(UIPicOnPicWidget)

const std::shared_ptr<RenderTarget>& UIPicOnPicWidget::GetRenderTarget() {
    if (!mCameraRenderTarget)
        mCameraRenderTarget =
            std::make_shared<RenderTarget>(672, 274, RenderTarget::Options{.hasDepth = true, .samples = 4});
    return mCameraRenderTarget;
}

// Only when something has moved
void UIPicOnPicWidget::LateStep() {
    if (!CurrentMatch::IsActive() || !ArtSceneManager::instance || !Screen::Find()) return;
    float now = CurrentMatch::Get().GetCurrentTime();
    if (std::exchange(mCurrentTime, now) == now) return;
    if (DebugUtility::use3DPlayers)
        ArtSceneManager::instance->GetScene<StadiumScene>()->DrawMatchOn(GetRenderTarget());
    else
        ArtSceneManager::instance->GetScene<MatchPitchScene>()->DrawMatchOn(GetRenderTarget());
    imageTargetsForCamera->SetPicture(Sprite("PicOnPicRenderTarget", GetRenderTarget()->GetTexture()));
}
