#pragma once

#include "ui/framework/UIDialogBox.h"

class Button;

// Ways to get new friends: a link that makes everybody who opens it a friend, and inviting people who are new
// to the game.
class UIAddFriendsDialogBox : public UIDialogBox {
public:
    COMPONENT(UIAddFriendsDialogBox, UIDialogBox, shareLinkButton, referralButton)
    Required<Button> shareLinkButton;
    Required<Button> referralButton; // to the rewards for friends who are new to the game

    void OnStart() override;

private:
    void OnShareLinkButton();
};
