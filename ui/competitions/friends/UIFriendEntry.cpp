#include "ui/competitions/friends/UIFriendEntry.h"

#include "app/Game.h"
#include "app/UISetters.h"
#include "backend/FriendsManager.h"
#include "ui/club/LastLogin.h"
#include "ui/club/UIPlayerProfileDialogBox.h"
#include "ui/club/UITeamData.h"
#include "ui/framework/UIDialogBoxManager.h"
#include "ui/framework/UIManager.h"

COMPONENT_TYPE(UIFriendEntry)

using GameUtility::SetActive;

void UIFriendEntry::Created() {
    GameUtility::AddOnClickListener(viewButton, [this] { OnClick(); });
    GameUtility::AddOnClickListener(challengeButton, [this] { OnChallengeButton(); });
}

void UIFriendEntry::Setup(const FriendInfo& inData) {
    GetObject().SetActive(true);
    mData = inData;
    if (teamData) teamData->Setup(inData.friendPlayfabID, true);
    const auto& profile = inData.profile;
    bool isOnline = profile && IsOnline(*profile);
    GameUtility::SetTextOptional(displayNameLabel, profile ? profile->displayName : "");
    GameUtility::SetTextOptional(lastLoginLabel, profile ? GetLastLoginText(*profile) : "");
    SetActive(onlineContainer, isOnline);
    SetActive(containersToDisableIfOnline, !isOnline);
}

void UIFriendEntry::OnClick() {
    UIManager::instance->dialogBoxManager->GetDialog<UIPlayerProfileDialogBox>()->Open(
        mData.friendPlayfabID, mData.profile ? mData.profile->displayName : "");
}

void UIFriendEntry::OnChallengeButton() {
    Game::instance->friendsManager->ChallengeFriendToMatch(mData.friendPlayfabID);
}
