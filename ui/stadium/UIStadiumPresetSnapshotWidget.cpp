/*
 * Covers the stadium screen with a background and takes it away again. Setup renders the stadium
 * in use into the cache if that is the one asked for, then requests the sprite, and only then
 * hides the scene. Close brings the scene and the screen's main state back.
 */
#include "ui/stadium/UIStadiumPresetSnapshotWidget.h"

#include "career/App.h"
#include "career/Game.h"
#include "stadium/management/StadiumManager.h"
#include "stadium/world/StadiumScene.h"
#include "stadium/world/StadiumSnapshotCache.h"
#include "ui/stadium/StadiumUpgradeScreen.h"

COMPONENT_TYPE(UIStadiumPresetSnapshotWidget)

namespace {

constexpr glm::ivec2 pictureSize{1024, 576};

}

void UIStadiumPresetSnapshotWidget::Setup(StadiumUpgradeScreen& inScreen, int32_t inTargetID,
                                          const std::function<void(const Sprite&)>& inSpriteCallback) {
    mScreen = inScreen;
    StadiumSnapshotCache& cache = *App::instance->snapshotCache;
    StadiumScene* scene = inScreen.GetStadiumScene();
    // A negative ID, as for a new club, takes no picture; nor does a stadium other than the one in
    // use.
    if (scene && inTargetID >= 0 &&
        inTargetID == Game::instance->stadiumManager->GetData().currentPrestigeIndex) {
        scene->SetCamera(StadiumScene::CameraType::StadiumSnapshotCamera);
        cache.Store(inTargetID, scene->RenderStadiumFrame(pictureSize.x, pictureSize.y));
    }
    cache.RequestSprite(inTargetID, inSpriteCallback);
    inScreen.SetState(StadiumUpgradeScreen::State::Empty, false);
    ArtSceneManager::instance->HideScene();
    GetObject().SetActive(true);
}

void UIStadiumPresetSnapshotWidget::Close() {
    GetObject().SetActive(false);
    // Without an earlier Setup there is no screen to restore.
    if (!mScreen) return;
    ArtSceneManager::instance->ChangeScene<StadiumScene>();
    mScreen->SetState(StadiumUpgradeScreen::State::Main, false);
    mScreen->Refresh();
}
