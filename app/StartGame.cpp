#include "app/StartGame.h"

#include "app/SplashScreen.h"
#include "platform/scene/World.h"

void StartGame(Host&) { World::Get().LoadNow(SplashScreen::SPLASH_SCENE); }
