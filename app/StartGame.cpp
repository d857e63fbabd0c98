#include "app/StartGame.h"

#include "platform/device/Host.h"

void StartGame(Host& inHost) {
    inHost.onInput.ListenAlways([&inHost](const InputEvent& event) {
        if (event.kind == InputEvent::Kind::Quit) inHost.Quit();
    });
}
