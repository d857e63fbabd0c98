#pragma once

#include "ui/framework/UIScreen.h"

class Button;
class GridList;
class Label;

// Whom the user plays with, and the way to a match against one of them.
class FriendsScreen : public UIScreen {
public:
    COMPONENT(FriendsScreen, UIScreen, friendsGrid, friendsContainer, noFriendsContainer, onlineLabel,
              challengeFriendButton)

    Required<GridList> friendsGrid; // of UIFriendEntry: who was there last
    Ref<Object> friendsContainer, noFriendsContainer;
    Ref<Label> onlineLabel;
    Required<Button> challengeFriendButton; // to all of them

    void OnStart() override;
    void OnEnter() override;

private:
    void ShowFriends();
};
