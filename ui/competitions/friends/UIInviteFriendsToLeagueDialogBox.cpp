#include "ui/competitions/friends/UIInviteFriendsToLeagueDialogBox.h"

#include "app/Game.h"
#include "app/UISetters.h"
#include "backend/FriendsManager.h"
#include "ui/competitions/friends/UIFriendEntry.h"
#include "ui/framework/GridList.h"
#include "ui/framework/UIScreen.h"

COMPONENT_TYPE(UIInviteFriendsToLeagueDialogBox)

namespace {

std::string GetCurrentScreen() {
    const UIScreen* screen = UIManager::instance->CurrentScreen();
    return screen ? screen->GetObject().Name() : "";
}

}

void UIInviteFriendsToLeagueDialogBox::Show(Mode inMode) {
    mMode = inMode;
    mScreen = GetCurrentScreen();
    Show();
    std::vector<FriendInfo> friends = Game::instance->friendsManager->GetFriendsByLogin();
    GameUtility::SetActive(noFriendsContainer, friends.empty());
    GameUtility::SetActive(friendsContainer, !friends.empty());
    friendsGridList->HideAllEntries();
    for (const FriendInfo& each : friends)
        friendsGridList->GetOrCreateNextItem<UIFriendEntry>()->Setup(each);
}

void UIInviteFriendsToLeagueDialogBox::Step() {
    if (IsShown() && GetCurrentScreen() != mScreen) Hide();
}
