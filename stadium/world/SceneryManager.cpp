#include "stadium/world/SceneryManager.h"

#include "career/Game.h"
#include "platform/base/Log.h"
#include "stadium/management/StadiumManager.h"
#include "stadium/world/StadiumScene.h"
#include "stadium/world/Surroundings.h"

#include <fmt/format.h>

bool SceneryManager::AreOnStartDependenciesReady() const { return Game::instance->stadiumManager->IsReady(); }

// A landscape that has to be downloaded first follows by itself: nobody waits for it.
void SceneryManager::OnStart() {
    BaseGameManager::OnStart();
    stadiumScene = StadiumScene::Find();
    if (stadiumScene) stadiumScene->SetupOwnStadium(nullptr);
    SetReady(true);
}

void SceneryManager::ResetStadium() {
    // Another club's stadium may have been shown in the meantime.
    if (!stadiumScene || (mIsResetting && stadiumScene->IsPlayerStadium())) return;
    mIsResetting = true;
    stadiumScene->SetupOwnStadium([self = Ref(*this)] {
        if (self) self->mIsResetting = false;
    });
}

void SceneryManager::SetSceneryCarsVisible(bool inValue) {
    Log::Info(fmt::format("SetSceneryCarsVisible:{}", inValue));
    if (stadiumScene) stadiumScene->surroundings->ShowVehicles(inValue);
}
