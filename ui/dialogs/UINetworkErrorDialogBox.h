#pragma once

#include "ui/framework/UIDialogBox.h"

#include <functional>
#include <string>

class Label;

// The connection or an online match has failed. The app begins anew, or whoever set it up goes on as he can.
class UINetworkErrorDialogBox : public UIDialogBox {
public:
    COMPONENT(UINetworkErrorDialogBox, UIDialogBox, errorDescriptionLabel, genericIcon, noInternetIcon,
              problemsPanelContainer, problemsButton, helpCenterButton)

    Required<Label> errorDescriptionLabel;
    Ref<Object> genericIcon, noInternetIcon;
    Ref<Object> problemsPanelContainer; // the way to the support desk
    Ref<Button> problemsButton, helpCenterButton;

    void ShowNoConnectionError();
    void HideNoConnectionError(); // there is one again, unless it tells of something else by now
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

// The connection has gone while the game was starting. It begins anew when the player says so, or by itself
// when there is one again.
class UINoInternetDialogBox : public UIDialogBox {
public:
    COMPONENT(UINoInternetDialogBox, UIDialogBox)
    void OnCloseButton() override;
};
