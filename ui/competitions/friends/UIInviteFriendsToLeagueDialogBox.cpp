/*
 * Fills a list with the user's friends, either to challenge them to a match or to invite them to a
 * tournament. Show remembers the mode, the tournament and the current screen's name. Refresh
 * repeats Show with the same mode and tournament when the friends change, and Step closes the
 * dialog once another screen is current.
 */
#include "ui/competitions/friends/UIInviteFriendsToLeagueDialogBox.h"

#include "backend/FriendsManager.h"
#include "backend/Shown.h"
#include "career/Game.h"
#include "ui/competitions/friends/UIFriendEntry.h"
#include "ui/framework/GridList.h"
#include "ui/framework/Shown.h"
#include "ui/framework/UIDialogBoxManager.h"
#include "ui/framework/UIManager.h"
#include "ui/framework/UIScreen.h"
#include "ui/framework/UISetters.h"

COMPONENT_TYPE(UIInviteFriendsToLeagueDialogBox)
SHOWS(FriendsChanged, inChange) {
    Object& dialogs = UIManager::instance->dialogBoxManager->GetObject();
    if (auto* invitation = dialogs.FindBelow<UIInviteFriendsToLeagueDialogBox>()) invitation->Refresh();
}

namespace {

std::string GetCurrentScreen() {
    const UIScreen* screen = UIManager::instance->CurrentScreen();
    return screen ? screen->GetObject().Name() : "";
}

}

void UIInviteFriendsToLeagueDialogBox::Show(Mode inMode, std::shared_ptr<FriendsLeagueData> inTournament) {
    constexpr int32_t challengeText = 10021001, inviteText = 10023641;
    // Without a tournament or its shared data the dialog offers challenges, even in the mode
    // InviteToLeague. The title and the rows both follow this flag.
    bool isInvitation = inMode == Mode::InviteToLeague && inTournament && inTournament->sharedData;
    GameUtility::SetTextOptional(titleLabel,
                                 Localisation::Localise(isInvitation ? inviteText : challengeText));
    mScreen = GetCurrentScreen();
    mMode = inMode;
    mTournament = inTournament;
    // This is the overload of UIDialogBox without arguments, which opens the dialog; the rows are
    // filled in afterwards.
    Show();
    std::vector<FriendInfo> friends = Game::instance->friendsManager->GetFriendsByLogin();
    GameUtility::SetActive(noFriendsContainer, friends.empty());
    GameUtility::SetActive(friendsContainer, !friends.empty());
    // Earlier rows are hidden and then taken up again one by one, so repeated calls don't pile up
    // entries.
    friendsGridList->HideAllEntries();
    for (const FriendInfo& each : friends) {
        const LeagueInvite* invite =
            isInvitation ? inTournament->sharedData->GetPlayerInvite(each.friendPlayfabID) : nullptr;
        // Whoever has accepted is already in the tournament and gets no row. Friends with an
        // invitation in another state, or with none, stay in the list.
        if (invite && invite->state == LeagueInvite::State::Accepted) continue;
        auto* row = friendsGridList->GetOrCreateNextItem<UIFriendEntry>();
        // Setup has to come first, because it clears the tournament that SetupTournamentData sets.
        row->Setup(each);
        // After the host has withdrawn an invitation in the lobby, the friend can be invited again.
        if (isInvitation)
            row->SetupTournamentData(inTournament, invite && invite->state == LeagueInvite::State::Invited);
    }
}

void UIInviteFriendsToLeagueDialogBox::Refresh() {
    if (IsShown()) Show(mMode, mTournament);
}

void UIInviteFriendsToLeagueDialogBox::Step() {
    if (IsShown() && GetCurrentScreen() != mScreen) Hide();
}
