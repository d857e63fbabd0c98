/*
 * Serves many callers as one general question: Setup fills the texts, switches the optional parts
 * on or off and stores two actions, which the confirm and close buttons run later. Each Setup
 * replaces both actions, so none is left over from an earlier caller.
 */
#include "ui/dialogs/UIConfirmDialogBox.h"

#include "app/UISetters.h"
#include "platform/scene/Object.h"
#include "ui/framework/UIManager.h"

COMPONENT_TYPE(UIConfirmDialogBox)

void UIConfirmDialogBox::OnStart() {
    UIDialogBox::OnStart();
    GameUtility::AddOnClickListener(confirmButton, [this] { OnConfirmButton(); });
    GameUtility::AddOnClickListener(problemsButton, &UIManager::OpenGetInTouch);
    GameUtility::AddOnClickListener(helpCenterButton, &UIManager::OpenHelpCenter);
}

void UIConfirmDialogBox::Setup(Icon inIcon, const std::string& inTitleText, const std::string& inContentText,
                               Action inConfirmCallback, Action inCancelCallback, bool showActionButtons,
                               bool showZendeskOptions, bool inShowCancelButton) {
    GameUtility::SetTextOptional(titleText, std::string_view(inTitleText));
    GameUtility::SetTextOptional(contentText, std::string_view(inContentText));
    // An empty text hides its container as well.
    GameUtility::SetActive(titleTextContainer, !inTitleText.empty());
    GameUtility::SetActive(contentTextContainer, !inContentText.empty());
    OnConfirmClicked = std::move(inConfirmCallback);
    OnCancelClicked = std::move(inCancelCallback);
    GameUtility::SetActive(closeButtons, inShowCancelButton);
    GameUtility::SetActive(iconContainer, true, Number(inIcon));
    GameUtility::SetActive(iconParentContainer, inIcon != Icon::None);
    // Switches the parent and so everything beside the button too. The button is optional, hence
    // the check before its object is used.
    if (confirmButton) GameUtility::SetActive(confirmButton->GetObject().Parent(), showActionButtons);
    GameUtility::SetActive(problemsPanelContainer, showZendeskOptions);
}

void UIConfirmDialogBox::ShowBackground() { GameUtility::SetActive(background, true); }

void UIConfirmDialogBox::OnConfirmButton() {
    // Hidden first, so that an action that shows this dialog again isn't undone.
    Hide();
    // A copy, because the action may call Setup and replace the member while it is still running.
    if (auto action = OnConfirmClicked) action();
}

void UIConfirmDialogBox::OnCloseButton() {
    Hide();
    if (auto action = OnCancelClicked) action();
}
