/*
 * Shows and hides a dialog by switching its object on and off, which is the only record of whether
 * it is open. OnStart hides it and connects the close buttons to OnCloseButton, which a derived
 * class can override. Show and Hide belong together: with hideBackgroundOnShow, the first hides
 * the current screen and the second brings it back.
 */
#include "ui/framework/UIDialogBox.h"

#include "ui/framework/ButtonVAV.h"
#include "ui/framework/UIManager.h"
#include "ui/framework/UIServices.h"
#include "ui/framework/UISetters.h"

#include <algorithm>

COMPONENT_TYPE(UIDialogBox)

void UIDialogBox::OnStart() {
    // Not Hide, which would also show the screen again: there may be none yet.
    GetObject().SetActive(false);
    GameUtility::AddOnClickListener(closeButtons, [this] { OnCloseButton(); });
    ButtonClickSound::AddToAll(GetObject());
}

void UIDialogBox::OnCloseButton() { Hide(); }

void UIDialogBox::Show() {
    GetObject().SetActive(true);
    if (hideBackgroundOnShow) {
        UIManager::instance->HideCurrentScreen();
        GameUtility::SetActive(explicitBackgroundOnShow, true);
    }
    if (!uiServices.isSoundPlaying("ScreenTransition")) uiServices.playSound("ScreenTransition");
}

void UIDialogBox::Hide() {
    if (hideBackgroundOnShow) {
        UIManager::instance->ShowCurrentScreen();
        GameUtility::SetActive(explicitBackgroundOnShow, false);
    }
    GetObject().SetActive(false);
}

bool UIDialogBox::IsShown() const { return GetObject().IsActive(); }

// Without any close buttons this is true; with them, at least one must be active.
bool UIDialogBox::CanBeClosed() const {
    auto isShown = [](auto& button) { return button && button->GetObject().IsActive(); };
    return closeButtons.empty() || std::any_of(closeButtons.begin(), closeButtons.end(), isShown);
}
