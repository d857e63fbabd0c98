/*
 * Counts the waits that are in progress in openCount, which is shared by all callers, and keeps
 * the dialog up until the last one ends. After two ShowDialog calls, one HideDialog leaves it
 * open. While it is shown, Step checks the connection each frame.
 */
#include "ui/framework/UILoadingDialogBox.h"

#include "backend/PlayfabFunctionUtilities.h"
#include "platform/device/Device.h"
#include "ui/framework/UIDialogBoxManager.h"
#include "ui/framework/UIManager.h"
#include "ui/framework/UISetters.h"

COMPONENT_TYPE(UILoadingDialogBox)

using GameUtility::SetActive;

UILoadingDialogBox* UILoadingDialogBox::Find() {
    bool hasManager = UIManager::instance && UIManager::instance->dialogBoxManager;
    return hasManager ? UIManager::instance->dialogBoxManager->GetDialog<UILoadingDialogBox>() : nullptr;
}

void UILoadingDialogBox::ShowDialog(bool inShowAdvertLoading) {
    openCount++;
    showAdvertLoading = inShowAdvertLoading;
    if (auto* dialog = Find()) dialog->Show();
}

void UILoadingDialogBox::HideDialog() {
    // A surplus call takes the count below zero, and ResetAndHide sets it back to 0, so the next
    // ShowDialog counts from there.
    if (--openCount <= 0) ResetAndHide();
}

void UILoadingDialogBox::ResetAndHide() {
    openCount = 0;
    if (auto* dialog = Find()) dialog->Hide();
}

void UILoadingDialogBox::Show() {
    GetObject().SetActive(true);
    SetActive(noInternetContainer, false);
    // The latest ShowDialog decides which of the two kinds is shown, also for waits that began
    // earlier.
    SetActive(advertLoadingContainer, showAdvertLoading);
    SetActive(wifiContainer, !showAdvertLoading);
}

void UILoadingDialogBox::Step() {
    SetActive(noInternetContainer,
              PlayfabFunctionUtilities::noConnection || Device::GetConnection() == Device::Connection::None);
}
