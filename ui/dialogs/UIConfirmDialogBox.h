#pragma once
// Asks the player a question, or tells him something that he has to confirm.
//
//     auto* dialog = UIManager::instance->dialogBoxManager->GetDialog<UIConfirmDialogBox>();
//     dialog->Setup(UIConfirmDialogBox::Icon::DeviceWarning, title, question, onConfirm, onCancel, true,
//     false, true); dialog->Show();

#include "ui/framework/UIDialogBox.h"

#include <functional>
#include <string>

class Label;

class UIConfirmDialogBox : public UIDialogBox {
public:
    CLASS_ENUM(Icon, None = -1, DeleteAccount = 0, SquadWarning, PlayerWarning, SellPlayer, ConfirmTransfer,
               FireCoach, DeviceWarning, SuperstarTokens, KitPurchase, BadgePurchase, SkipMatch, OnlinePlay)
    using Action = std::function<void()>;

    COMPONENT(UIConfirmDialogBox, UIDialogBox, confirmButton, titleText, contentText, titleTextContainer,
              contentTextContainer, iconContainer, iconParentContainer, background, problemsPanelContainer,
              problemsButton, helpCenterButton)

    Ref<Button> confirmButton;
    Ref<Label> titleText, contentText;
    Ref<Object> titleTextContainer, contentTextContainer; // hidden without a text
    std::vector<Ref<Object>> iconContainer;               // by Icon
    Ref<Object> iconParentContainer;
    Ref<Object> background;
    Ref<Object> problemsPanelContainer; // the way to the support desk
    Ref<Button> problemsButton, helpCenterButton;

    // The dialog is gone when one of the actions runs, so that it may show the next one. Either may be empty.
    void Setup(Icon inIcon, const std::string& inTitleText, const std::string& inContentText,
               Action inConfirmCallback, Action inCancelCallback, bool showActionButtons,
               bool showZendeskOptions, bool inShowCancelButton);
    void ShowBackground();

    void OnStart() override;
    void OnConfirmButton();
    void OnCloseButton() override;

private:
    Action OnConfirmClicked, OnCancelClicked;
};
