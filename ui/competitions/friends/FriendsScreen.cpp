#include "ui/competitions/friends/FriendsScreen.h"

#include "Code/Criteria/StringVariableParser.h"
#include "app/App.h"
#include "app/Game.h"
#include "app/UISetters.h"
#include "backend/FriendsManager.h"
#include "net/online/NetworkManager.h"
#include "platform/ui/TextInput.h"
#include "ui/competitions/friends/UIFriendEntry.h"
#include "ui/competitions/friends/UIInviteFriendsToLeagueDialogBox.h"
#include "ui/framework/GridList.h"
#include "ui/framework/UIDialogBoxManager.h"

COMPONENT_TYPE(FriendsScreen)

using GameUtility::SetActive;

void FriendsScreen::OnStart() {
    UIScreen::OnStart();
    challengeFriendButton->onClick.ListenAlways([] {
        UIManager::instance->dialogBoxManager->GetDialog<UIInviteFriendsToLeagueDialogBox>()->Show(
            UIInviteFriendsToLeagueDialogBox::Mode::ChallengeToMatch);
    });
    joinButton->onClick.ListenAlways(
        [this] { App::instance->networkManager->JoinMatchByCode(codeInputField->Text()); });
}

void FriendsScreen::OnEnter() {
    UIScreen::OnEnter();
    ShowFriends();
    Game::instance->friendsManager->RefreshFriendsList([self = Ref(*this)] {
        if (self && self->GetObject().IsActive()) self->ShowFriends();
    });
}

void FriendsScreen::ShowFriends() {
    constexpr int32_t onlineText = 10021003;
    constexpr size_t mostRows = 6;
    const FriendsManager& manager = *Game::instance->friendsManager;
    std::vector<FriendInfo> friends = manager.GetFriendsByLogin();
    friendsGrid->HideAllEntries();
    for (size_t i = 0; i < std::min(mostRows, friends.size()); i++)
        friendsGrid->GetOrCreateNextItem<UIFriendEntry>()->Setup(friends[i]);
    SetActive(friendsContainer, !friends.empty());
    SetActive(noFriendsContainer, friends.empty());
    StringVariableParser::intValue1 = manager.GetAmountOfOnlineFriends();
    StringVariableParser::intValue2 = static_cast<int32_t>(friends.size());
    GameUtility::SetTextOptional(onlineLabel, Localisation::Localise(onlineText));
}
