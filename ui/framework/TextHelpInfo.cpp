/*
 * Opens and closes a help panel and keeps the toggle in line with it. Creation registers the entry
 * with the screen above it and attaches the listeners; after that SetActive makes each change of
 * state, whether it comes from a control, from Close or from a tap seen in LateStep.
 */
#include "ui/framework/TextHelpInfo.h"

#include "platform/ui/Interface.h"
#include "ui/framework/UIScreen.h"
#include "ui/framework/UISetters.h"

COMPONENT_TYPE(TextHelpInfoScript)
COMPONENT_TYPE(TextHelpInfo)

void TextHelpInfo::Created() {
    if (auto* screen = GetObject().FindAbove<UIScreen>()) screen->RegisterTextHelpInfo(*this);
    OnEnter();
}

void TextHelpInfo::Destroyed() {
    if (auto* screen = GetObject().FindAbove<UIScreen>()) screen->UnRegisterTextHelpInfo(*this);
}

void TextHelpInfo::OnEnter() {
    // Creation and later entries both come through here, and the listeners must be added only
    // once.
    if (!std::exchange(mIsSetup, true)) {
        GameUtility::AddOnClickListener(openButton, [this] { SetActive(!mIsActive); });
        GameUtility::AddOnValueChangedListener(openToggle, [this](bool isOn) { SetActive(isOn); });
        openPanel->SetActive(mIsActive);
    }
    if (openToggle) openToggle->SetValue(mIsActive);
}

void TextHelpInfo::SetActive(bool inIsActive) {
    mIsActive = mJustOpened = inIsActive;
    openPanel->SetActive(inIsActive);
    if (openToggle) openToggle->SetValue(inIsActive);
    if (!inIsActive) return;
    for (auto& script : scriptsToTrigger)
        if (script) script->Setup();
}

bool TextHelpInfo::Close() {
    // A panel hidden by a parent counts as closed here and keeps its state.
    bool wasOpen = mIsActive && openPanel->IsActiveWithParents();
    if (wasOpen) SetActive(false);
    return wasOpen;
}

void TextHelpInfo::LateStep() {
    bool isTapped = Interface::Get().GetPointers().WasReleasedNow(0);
    if (mIsActive && autoClose && isTapped && !mJustOpened) SetActive(false);
    // Cleared after the check, so the protection lasts for one LateStep and a later tap can close
    // the panel.
    mJustOpened = false;
}
