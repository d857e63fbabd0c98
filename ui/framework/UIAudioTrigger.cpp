/*
 * Plays one sound at the moment chosen by playMode. Showing, hiding and button clicks are handled
 * here, while the remaining modes rely on a call to PlaySound from elsewhere. Requests from all of
 * them pass the same two checks in PlaySound.
 */
#include "ui/framework/UIAudioTrigger.h"

#include "platform/scene/Object.h"
#include "platform/ui/Button.h"
#include "platform/ui/Methods.h"
#include "ui/framework/Screens.h"
#include "ui/framework/UIManager.h"
#include "ui/framework/UIScreen.h"
#include "ui/framework/UIServices.h"

COMPONENT_TYPE(UIAudioTrigger)
COMPONENT_METHOD(UIAudioTrigger, PlaySound)

namespace {

bool IsLoading() {
    if (uiServices.isBooting()) return true;
    // Without a manager or a current screen, nothing counts as loading and the sound may play.
    const UIScreen* screen = UIManager::instance ? UIManager::instance->CurrentScreen() : nullptr;
    if (!screen) return false;
    std::string_view name = screen->DynamicType().name;
    return name == NameOf(UIManager::Screen::MatchLoadingScreen) ||
           name == NameOf(UIManager::Screen::LoadingScreen);
}

}

void UIAudioTrigger::Enabled() {
    if (playMode == PlayMode::OnEnable) PlaySound();
    Button* button = playMode == PlayMode::OnButtonClick ? GetObject().Find<Button>() : nullptr;
    if (button) mClick = button->onClick.Listen([this] { PlaySound(); });
}

void UIAudioTrigger::Disabled() {
    if (playMode == PlayMode::OnDisable) PlaySound();
}

void UIAudioTrigger::PlaySound() {
    // The flag is used up by the next call even if a loading screen would have silenced that call
    // anyway.
    if (std::exchange(mIgnoreNextPlayCall, false)) return;
    if (!IsLoading()) AudioManager::Get().Play(sound);
}
