#pragma once

#include "ui/framework/UIDialogBox.h"

class GridList;

// All friends, to challenge one of them to a match.
class UIInviteFriendsToLeagueDialogBox : public UIDialogBox {
public:
    CLASS_ENUM(Mode, None, ChallengeToMatch, InviteToLeague)
    COMPONENT(UIInviteFriendsToLeagueDialogBox, UIDialogBox, friendsGridList, noFriendsContainer, friendsContainer)

    Required<GridList> friendsGridList; // of UIFriendEntry
    Ref<Object> noFriendsContainer, friendsContainer;

    void Show(Mode inMode);

protected:
    void Step() override; // any other screen closes it

private:
    using UIDialogBox::Show;

    Mode mMode = Mode::None;
    std::string mScreen; // over which it was opened
};
