#pragma once

#include "ui/framework/UIDialogBox.h"

#include <functional>
#include <string>

class Label;

// The connection or an online match has failed. Closing the dialog restarts the app, or calls the given
// action.
class UINetworkErrorDialogBox : public UIDialogBox {
public:
    COMPONENT(UINetworkErrorDialogBox, UIDialogBox, errorDescriptionLabel, genericIcon, noInternetIcon,
              problemsPanelContainer, problemsButton, helpCenterButton)

    Required<Label> errorDescriptionLabel;
    Ref<Object> genericIcon, noInternetIcon;
    Ref<Object> problemsPanelContainer; // leads to the support desk
    Ref<Button> problemsButton, helpCenterButton;

    void ShowNoConnectionError();
    void HideNoConnectionError(); // the connection is back; does nothing if another error is shown by now
    // To be followed by Show. The action is called once, when the dialog is closed.
    void SetErrorText(const std::string& inText, bool forceReloadOnClose, bool useNoInternetIcon);
    void SetErrorText(const std::string& inText, std::function<void()> inCloseAction);

    void OnStart() override;
    void OnCloseButton() override;
    void Show() override;

private:
    bool mForceReload = true;
    bool mIsNoConnection = false;
    std::function<void()> mCloseAction;
};

// The connection was lost while the game was starting. The game restarts when the user closes this dialog, or
// by itself once the connection is back.
class UINoInternetDialogBox : public UIDialogBox {
public:
    COMPONENT(UINoInternetDialogBox, UIDialogBox)
    void OnCloseButton() override;
};
