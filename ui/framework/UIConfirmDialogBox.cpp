/*
 * Fills one dialog with a question and keeps the two answers until a button is pressed. Setup
 * writes the texts, chooses the icon and buttons, and puts back the defaults that NameDeed and
 * ShowBackground change, so those two have to come after it. Both ways out hide the dialog and
 * then call the stored answer.
 */
#include "ui/framework/UIConfirmDialogBox.h"

#include "club/TeamLooksDatabases.h"
#include "data/Localisation.h"
#include "ui/framework/UIManager.h"
#include "ui/framework/UISetters.h"

COMPONENT_TYPE(UIConfirmDialogBox)

using GameUtility::SetActive;

void UIConfirmDialogBox::OnStart() {
    UIDialogBox::OnStart();
    GameUtility::AddOnClickListener(confirmButton, [this] { OnConfirmButton(); });
    GameUtility::AddOnClickListener(problemsButton, [this] { OnProblemsButton(); });
    GameUtility::AddOnClickListener(helpCenterButton, [this] { OnHelpCenterButton(); });
}

void UIConfirmDialogBox::Setup(Icon inIcon, const std::string& inTitleText, const std::string& inContentText,
                               Answer inConfirmCallback, Answer inCancelCallback, bool showActionButtons,
                               bool showZendeskOptions, bool inShowCancelButton) {
    GameUtility::SetTextOptional(titleText, inTitleText);
    GameUtility::SetTextOptional(contentText, inContentText);
    SetActive(titleTextContainer, !inTitleText.empty());
    SetActive(contentTextContainer, !inContentText.empty());
    OnConfirmClicked = std::move(inConfirmCallback);
    OnCancelClicked = std::move(inCancelCallback);
    SetActive(closeButtons, inShowCancelButton);
    // The icon's number is the index into the list. None is -1 and has no entry, so the parent
    // container is hidden for it.
    SetActive(iconContainer, true, Number(inIcon));
    SetActive(iconParentContainer, inIcon != Icon::None);
    if (confirmButton) {
        // Switches the parent, not just the button: anything else below it is shown or hidden too.
        SetActive(confirmButton->GetObject().Parent(), showActionButtons);
        confirmButton->SetStrict(inIcon != Icon::SkipMatch);
        confirmButton->SetStyle(inIcon == Icon::DeleteAccount ? "destroy" : "primary");
    }
    constexpr int32_t confirmText = 10001333;
    // Puts the default label back, which an earlier NameDeed may have replaced.
    NameDeed(confirmText);
    SetActive(problemsPanelContainer, showZendeskOptions);
    SetActive(background, false);
}

// A null entry leaves its images as they were. There is no cancel answer, so closing just hides
// the dialog.
void UIConfirmDialogBox::Setup(Icon inIcon, const std::string& inTitleText, const std::string& inContentText,
                               Answer inConfirmCallback, const TeamKitDatabaseEntry* inKitEntry,
                               const TeamEmblemDatabaseEntry* inBadgeEntry) {
    if (inKitEntry) GameUtility::SetSpriteOptional(kitImages, Sprite(inKitEntry->GetSingleImageSprite()));
    if (inBadgeEntry)
        GameUtility::SetSpriteOptional(badgeImages, Sprite(inBadgeEntry->GetSingleImageSprite()));
    Setup(inIcon, inTitleText, inContentText, std::move(inConfirmCallback), nullptr);
}

void UIConfirmDialogBox::NameDeed(int32_t inTextID) {
    GameUtility::SetTextOptional(confirmLabel, Localisation::Localise(inTextID));
}

void UIConfirmDialogBox::ShowBackground() { SetActive(background, true); }

void UIConfirmDialogBox::OnConfirmButton() {
    Hide();
    // Without an answer the button only closes the dialog.
    if (Answer answer = OnConfirmClicked) answer(); // a copy: it may set the dialog up again
}

void UIConfirmDialogBox::OnCloseButton() {
    Hide();
    // Closing counts as cancelling, and the copy is needed here for the same reason as above.
    if (Answer answer = OnCancelClicked) answer();
}

void UIConfirmDialogBox::OnProblemsButton() { UIManager::OpenGetInTouch(); }

void UIConfirmDialogBox::OnHelpCenterButton() { UIManager::OpenHelpCenter(); }
