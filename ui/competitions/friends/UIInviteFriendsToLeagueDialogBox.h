#pragma once

#include "ui/framework/UIDialogBox.h"

#include <memory>

class GridList;
class Label;
struct FriendsLeagueData;

// All friends, to challenge one of them to a match, or to ask them into a tournament.
class UIInviteFriendsToLeagueDialogBox : public UIDialogBox {
public:
    CLASS_ENUM(Mode, None, ChallengeToMatch, InviteToLeague)
    COMPONENT(UIInviteFriendsToLeagueDialogBox, UIDialogBox, friendsGridList, noFriendsContainer,
              friendsContainer, titleLabel)

    Required<GridList> friendsGridList; // of UIFriendEntry
    Ref<Object> noFriendsContainer, friendsContainer;
    Ref<Label> titleLabel;

    void Show(Mode inMode, std::shared_ptr<FriendsLeagueData> inTournament = nullptr);
    void Refresh(); // call it when there is a new friend

protected:
    void Step() override; // any other screen closes it

private:
    using UIDialogBox::Show;

    std::string mScreen; // the one that the dialog was opened on
    Mode mMode = Mode::None;
    std::shared_ptr<FriendsLeagueData> mTournament;
};
