#pragma once

#include "ui/framework/UIDialogBox.h"

#include <functional>
#include <string>

class Image;
class Label;
struct TeamEmblemDatabaseEntry;
struct TeamKitDatabaseEntry;

// A question with a yes and a no, or a message to close.
//
//     auto* dialog = UIManager::instance->dialogBoxManager->GetDialog<UIConfirmDialogBox>();
//     dialog->Setup(UIConfirmDialogBox::Icon::SellPlayer, title, question, [this] { Sell(); }, nullptr);
//     dialog->NameDeed(releaseText);
//     dialog->Show();
class UIConfirmDialogBox : public UIDialogBox {
public:
    CLASS_ENUM(Icon, None = -1, DeleteAccount, SquadWarning, PlayerWarning, SellPlayer, ConfirmTransfer,
               FireCoach, DeviceWarning, SuperstarTokens, KitPurchase, BadgePurchase, SkipMatch, OnlinePlay)

    COMPONENT(UIConfirmDialogBox, UIDialogBox, confirmButton, titleText, contentText, titleTextContainer,
              contentTextContainer, iconContainer, iconParentContainer, kitImages, badgeImages, background,
              problemsPanelContainer, problemsButton, helpCenterButton, confirmLabel)

    Ref<Button> confirmButton;
    Ref<Label> titleText, contentText, confirmLabel;
    Ref<Object> titleTextContainer, contentTextContainer;
    std::vector<Ref<Object>> iconContainer; // by Icon
    Ref<Object> iconParentContainer;
    std::vector<Ref<Image>> kitImages, badgeImages; // among the icons: what is about to be bought
    Ref<Object> background;
    Ref<Object> problemsPanelContainer;
    Ref<Button> problemsButton, helpCenterButton;

    // The answer is called once the dialog is hidden, so that it may show it again.
    using Answer = std::function<void()>;
    void Setup(Icon inIcon, const std::string& inTitleText, const std::string& inContentText,
               Answer inConfirmCallback, Answer inCancelCallback, bool showActionButtons = true,
               bool showZendeskOptions = false, bool inShowCancelButton = true);
    // About a kit, a badge or both.
    void Setup(Icon inIcon, const std::string& inTitleText, const std::string& inContentText,
               Answer inConfirmCallback, const TeamKitDatabaseEntry* inKitEntry,
               const TeamEmblemDatabaseEntry* inBadgeEntry);
    // After Setup: sets the text of the confirm button, such as "Leave"; the default is "Confirm".
    void NameDeed(int32_t inTextID);
    void ShowBackground(); // after Setup: covers the screen completely

    void OnStart() override;
    void OnConfirmButton();
    void OnCloseButton() override;
    void OnProblemsButton();
    void OnHelpCenterButton();

private:
    Answer OnConfirmClicked;
    Answer OnCancelClicked;
};
