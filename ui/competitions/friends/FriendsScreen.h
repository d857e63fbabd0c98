#pragma once

#include "ui/framework/UIScreen.h"

class Button;
class GridList;
class Label;
class TextInput;

// Whom the user plays with, and the way to a match against one of them.
class FriendsScreen : public UIScreen {
public:
    COMPONENT(FriendsScreen, UIScreen, friendsGrid, friendsContainer, noFriendsContainer, onlineLabel,
              challengeFriendButton, codeInputField, joinButton)

    Required<GridList> friendsGrid; // of UIFriendEntry: who was there last
    Ref<Object> friendsContainer, noFriendsContainer;
    Ref<Label> onlineLabel;
    Required<Button> challengeFriendButton; // to all of them
    Required<TextInput> codeInputField;     // of a match that somebody has opened
    Required<Button> joinButton;

    void OnStart() override;
    void OnEnter() override;

private:
    void ShowFriends();
};
