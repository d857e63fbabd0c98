/*
 * Offers a button that switches the match camera between static and orbital. The camera is looked
 * up again at each step and each click and is never kept, so the button just disappears while
 * there is none.
 */
#include "ui/match/UIMatchScreenCameraWidget.h"

#include "platform/ui/Button.h"
#include "stadium/world/GraphicsQualityManager.h"
#include "stadium/world/MatchCamera.h"
#include "stadium/world/StadiumScene.h"
#include "ui/framework/UISetters.h"
#include "ui/match/HighlightsController3D.h"

COMPONENT_TYPE(UIMatchScreenCameraWidget)

void UIMatchScreenCameraWidget::OnStart() {
    UIBase::OnStart();
    cameraButton->onClick.ListenAlways([] {
        if (MatchCamera* camera = FindCamera()) camera->ToggleStaticCamera();
    });
}

void UIMatchScreenCameraWidget::Step() {
    const MatchCamera* camera = FindCamera();
    cameraButton->GetObject().SetActive(camera);
    if (!camera) return;
    // It also changes when the user zooms out all the way.
    CameraState state = camera->IsStaticCameraEnabled() ? CameraState::Static : CameraState::Orbital;
    GameUtility::SetActive(iconStates, true, Number(state));
}

MatchCamera* UIMatchScreenCameraWidget::FindCamera() {
    // The setting is tested first: without 3D footballers there is no camera to offer, even if a
    // stadium is found.
    if (!GraphicsQualityManager::use3DPlayers) return nullptr;
    const auto* stadium = StadiumScene::Find();
    return stadium ? stadium->highlightsController3D->matchCamera.Find() : nullptr;
}
