#include "app/StartGame.h"

#include "app/SplashScreen.h"
#include "career/App.h"
#include "platform/device/Host.h"
#include "platform/scene/World.h"

void StartGame(Host& ioHost) {
    ioHost.onInput.ListenAlways([&ioHost](const InputEvent& event) {
        // Once there is an App, it handles this event, because it has to save first.
        if (event.kind == InputEvent::Kind::Quit && !App::instance) ioHost.Quit();
    });
    World::Get().LoadNow(SplashScreen::SPLASH_SCENE);
}
