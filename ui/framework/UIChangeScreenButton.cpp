/*
 * Turns a click on the button of its own object into a change to the configured screen.
 */
#include "ui/framework/UIChangeScreenButton.h"

#include "platform/scene/Object.h"
#include "platform/ui/Button.h"

COMPONENT_TYPE(UIChangeScreenButton)

void UIChangeScreenButton::Created() {
    GetObject().Get<Button>().onClick.ListenAlways([this] { OnButtonClick(); });
}

void UIChangeScreenButton::OnButtonClick() { UIManager::instance->ChangeScreen(screen, true); }
