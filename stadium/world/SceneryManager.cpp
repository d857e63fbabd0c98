#include "stadium/world/SceneryManager.h"

#include "app/Game.h"
#include "stadium/management/StadiumManager.h"

bool SceneryManager::AreOnStartDependenciesReady() const { return Game::instance->stadiumManager->IsReady(); }
