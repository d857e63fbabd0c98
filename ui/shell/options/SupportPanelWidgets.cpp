/*
 * Wires up four small options panels: the help buttons, the link to other games, the page for
 * cancelling a subscription and the version label. Two of them replace their click listeners in
 * Setup, while the cancel panel attaches its listener in Created. The clicks go straight to
 * UIManager, a dialog or the device's browser, so these panels keep no state of their own.
 */
#include "ui/shell/options/SupportPanelWidgets.h"

#include "backend/PlayfabUtilities.h"
#include "data/SvnRevisionNumber.h"
#include "platform/device/Device.h"
#include "platform/ui/Button.h"
#include "ui/dialogs/UIFeedbackDialogBox.h"
#include "ui/framework/UIDialogBoxManager.h"
#include "ui/framework/UIManager.h"
#include "ui/framework/UISetters.h"
#include "ui/framework/UITextLinkOpener.h"

COMPONENT_TYPE(UIProblemsPanelWidget)
COMPONENT_TYPE(UIMiscPanelWidget)
COMPONENT_TYPE(UIVIPCancelPanelWidget)
COMPONENT_TYPE(UIGameInfoPanelWidget)

namespace {

// Names only the exceptions, so a language that is added later counts as supported until it is
// listed here.
bool DoesHelpCenterSpeak(SystemLanguage inLanguage) {
    switch (inLanguage) {
    case SystemLanguage::French:
    case SystemLanguage::Italian:
    case SystemLanguage::Japanese:
    case SystemLanguage::Russian:
        return false;
    default:
        return true;
    }
}

}

void UIProblemsPanelWidget::Setup() {
    OptionsPanelWidget::Setup();
    // Clearing first means that a repeated Setup leaves one listener on each button, not one more
    // each time.
    GameUtility::RemoveAllOnClickListeners(problemsButton);
    GameUtility::RemoveAllOnClickListeners(feedbackButton);
    GameUtility::RemoveAllOnClickListeners(helpCenterButton);
    GameUtility::AddOnClickListener(problemsButton, &UIManager::OpenGetInTouch);
    GameUtility::AddOnClickListener(feedbackButton, &OnFeedbackButton);
    GameUtility::AddOnClickListener(helpCenterButton, &UIManager::OpenHelpCenter);
    // The language is read here, so a change of language reaches this button with the next Setup.
    GameUtility::SetActive(helpCenterButton, DoesHelpCenterSpeak(Localisation::CurrentLanguage()));
}

void UIProblemsPanelWidget::OnFeedbackButton() {
    UIManager::instance->dialogBoxManager->GetDialog<UIFeedbackDialogBox>()->Show();
}

void UIMiscPanelWidget::Setup() {
    OptionsPanelWidget::Setup();
    GameUtility::RemoveAllOnClickListeners(moreGamesButton);
    GameUtility::AddOnClickListener(moreGamesButton, &OnMoreGamesButton);
}

void UIMiscPanelWidget::OnMoreGamesButton() { Device::OpenWebAddress("https://gorvane.example/games"); }

void UIVIPCancelPanelWidget::Created() {
    // The address is put together at the click, not when the widget is created.
    cancelButton->onClick.ListenAlways(
        [] { Device::OpenWebAddress(UITextLinkOpener::publisher + "/subscriptions"); });
}

void UIGameInfoPanelWidget::Setup() {
    OptionsPanelWidget::Setup();
    // With version 1.2.3 and revision 456, the label ends in "1.2.3:R456" after the localised word
    // and a colon.
    constexpr int32_t versionText = 10004512;
    // The mark keeps the number together in languages that are written from right to left.
    clientVersionLabel->SetText(fmt::format("{}: \u200E{}:R{}", Localisation::Localise(versionText),
                                            PlayfabUtilities::GetVersion(),
                                            SvnRevisionNumber::svnRevisionNumber));
}
