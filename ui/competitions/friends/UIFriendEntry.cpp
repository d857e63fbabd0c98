/*
 * Fills the row of one friend and handles its two buttons. Setup puts the row into its plain
 * state, where the challenge button starts a match; SetupTournamentData, called afterwards, turns
 * the same button into an invitation. Whether mTournamentData is null decides between the two. An
 * invitation shows as sent at once and is corrected from the friends manager's data when the
 * request calls back.
 */
#include "ui/competitions/friends/UIFriendEntry.h"

#include "backend/FriendsManager.h"
#include "backend/LastLogin.h"
#include "career/Game.h"
#include "ui/club/UIPlayerProfileDialogBox.h"
#include "ui/club/UITeamData.h"
#include "ui/competitions/friends/FriendsTournamentLobbyScreen.h"
#include "ui/framework/UIDialogBoxManager.h"
#include "ui/framework/UIManager.h"
#include "ui/framework/UISetters.h"

COMPONENT_TYPE(UIFriendEntry)

using GameUtility::SetActive;

void UIFriendEntry::Created() {
    GameUtility::AddOnClickListener(viewButton, [this] { OnClick(); });
    GameUtility::AddOnClickListener(challengeButton, [this] { OnChallengeButton(); });
}

void UIFriendEntry::Setup(const FriendInfo& inData) {
    GetObject().SetActive(true);
    mData = inData;
    constexpr int32_t challengeText = 10001428;
    // A row can be set up more than once, and a tournament left from the last time would make the
    // button invite instead of challenge.
    mTournamentData = nullptr;
    GameUtility::SetTextOptional(inviteLabel, Localisation::Localise(challengeText));
    SetActive(normalContainer, true);
    SetActive(inviteSentContainer, false);
    if (teamData) teamData->Setup(inData.friendPlayfabID, true);
    const auto& profile = inData.profile;
    // A friend without a profile counts as offline and gets empty texts.
    bool isOnline = profile && IsOnline(*profile);
    GameUtility::SetName(displayNameLabel, profile ? profile->displayName : "");
    GameUtility::SetTextOptional(lastLoginLabel, profile ? GetLastLoginText(*profile) : "");
    SetActive(onlineContainer, isOnline);
    SetActive(containersToDisableIfOnline, !isOnline);
}

void UIFriendEntry::OnClick() {
    UIManager::instance->dialogBoxManager->GetDialog<UIPlayerProfileDialogBox>()->Open(
        mData.friendPlayfabID, mData.profile ? mData.profile->displayName : "");
}

void UIFriendEntry::SetupTournamentData(std::shared_ptr<FriendsLeagueData> inTournament, bool isInvited) {
    constexpr int32_t inviteText = 10001429;
    mTournamentData = std::move(inTournament);
    GameUtility::SetTextOptional(inviteLabel, Localisation::Localise(inviteText));
    SetActive(normalContainer, !isInvited);
    SetActive(inviteSentContainer, isInvited);
}

// Shows the current state: the invitation may have been declined.
void UIFriendEntry::ShowInvitation() {
    // Looked up again by its group, so that the row shows what the manager holds now and not what
    // it was given earlier. Without shared data the row stays as it is.
    auto tournament = Game::instance->friendsManager->GetTournamentData(mTournamentData->groupID);
    if (!tournament || !tournament->sharedData) return;
    const LeagueInvite* invite = tournament->sharedData->GetPlayerInvite(mData.friendPlayfabID);
    SetupTournamentData(tournament, invite && invite->state == LeagueInvite::State::Invited);
}

void UIFriendEntry::OnChallengeButton() {
    FriendsManager& friends = *Game::instance->friendsManager;
    if (!mTournamentData) return friends.ChallengeFriendToMatch(mData.friendPlayfabID);
    // Shows the invitation as sent before the request is answered.
    SetupTournamentData(mTournamentData, true);
    friends.InviteFriendToLeague(*mTournamentData, mData.friendPlayfabID, [self = Ref(*this)] {
        if (self) self->ShowInvitation();
        if (auto* lobby = UIManager::instance->GetScreen<FriendsTournamentLobbyScreen>()) lobby->Refresh();
    });
}
