#pragma once

#include "ui/framework/UIDialogBox.h"

class Button;

// The ways to new friends: a link that makes whoever opens it one, and those from elsewhere.
class UIAddFriendsDialogBox : public UIDialogBox {
public:
    COMPONENT(UIAddFriendsDialogBox, UIDialogBox, shareLinkButton, referralButton)
    Required<Button> shareLinkButton;
    Required<Button> referralButton; // to what the user gets for those who are new to the game

    void OnStart() override;

private:
    void OnShareLinkButton();
};
