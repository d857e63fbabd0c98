/*
 * Shows leaderboards on tabs, with the toggles choosing which panel is visible. OnEnter fills them
 * from the tables the leaderboard manager already holds, and fetches new ones if those are out of
 * date. The friends tab first asks users who aren't signed in to Facebook to do so, and its panel
 * appears after that dialog has closed and the tables are loaded.
 */
#include "ui/competitions/leaderboards/FansLeaderboardScreen.h"

#include "backend/FriendsManager.h"
#include "backend/LeaderboardManager.h"
#include "career/Game.h"
#include "platform/kits/SocialSignIn.h"
#include "platform/ui/Toggle.h"
#include "stadium/management/StadiumManager.h"
#include "ui/club/UITeamData.h"
#include "ui/competitions/leaderboards/UIFacebookLoginDialogBox.h"
#include "ui/competitions/leaderboards/UILeaderboardPanel.h"
#include "ui/competitions/leaderboards/UILeaderboardTableWidget.h"
#include "ui/framework/UIDialogBoxManager.h"
#include "ui/framework/UILoadingDialogBox.h"
#include "ui/framework/UISetters.h"

COMPONENT_TYPE(FansLeaderboardScreen)

namespace {

LeaderboardManager& Manager() { return *Game::instance->leaderboardManager; }
bool HasFriends() { return !Game::instance->friendsManager->friends.empty(); }

// False if the user's stadium has got more likes since the tables were fetched.
bool AreTablesCurrent() {
    // If the tables say 10 likes and the stadium has counted 12, they are out of date. Without an
    // entry for the user they count as out of date too.
    const auto& liked = Manager().tables.playerStadiumLikesEntries;
    return Manager().tables.playerFansEntry && liked &&
           liked->statValue >= Game::instance->stadiumManager->GetData().likeCounter;
}

}

void FansLeaderboardScreen::OnStart() {
    UIScreen::OnStart();
    for (auto tab : {Tab::Fans, Tab::Friends, Tab::StadiumLikes, Tab::Records})
        GetPanel(tab).SetActive(false);
    for (int tab = 0; tab < std::ssize(toggles); tab++)
        toggles[static_cast<size_t>(tab)]->onChange.ListenAlways(
            [this, tab](bool isOn) { OnToggle(static_cast<Tab>(tab), isOn); });
}

void FansLeaderboardScreen::OnEnter() {
    UIScreen::OnEnter();
    toggles.at(static_cast<size_t>(mCurrentTab))->SetValue(true);
    // Shown directly as well, since a toggle that is already on may not report a change.
    GetPanel(mCurrentTab).SetActive(true);
    SetupTables();
    if (!AreTablesCurrent() || Manager().LacksFriends())
        Manager().GetLeaderboardsAsync([self = Ref(*this)](bool) {
            // The answer may come after the screen is gone.
            if (self) self->SetupTables();
        });
    GameUtility::ForEach(teamData, [](UITeamData& data) { data.Setup(BaseGameManager::GetTeam()); });
}

Object& FansLeaderboardScreen::GetPanel(Tab inTab) const {
    // The records have a table of their own, so panels ends before that tab and must not be
    // indexed with it.
    return inTab == Tab::Records ? recordsTable->GetObject()
                                 : panels.at(static_cast<size_t>(inTab))->GetObject();
}

void FansLeaderboardScreen::SetupScreenForLikes() {
    // The toggle's listener stores the tab, and OnEnter then opens it.
    toggles.at(static_cast<size_t>(Tab::StadiumLikes))->SetValue(true);
}

void FansLeaderboardScreen::SetupTables() {
    using enum LeaderboardManager::LeaderboardType;
    const LeaderboardTables& known = Manager().tables;
    panels.at(0)->Setup(known.fansEntries, known.playerFansEntry, Fans);
    panels.at(1)->Setup(known.friendsFansEntries, known.playerFriendsFansEntry, FriendsFans);
    panels.at(2)->Setup(known.stadiumLikesEntries, known.playerStadiumLikesEntries, StadiumLikes);
    GameUtility::SetActive(toggles.at(static_cast<size_t>(Tab::Friends)), HasFriends());
}

void FansLeaderboardScreen::OnToggle(Tab inTab, bool inIsOn) {
    // A change of tabs calls this for both toggles, and the one switched off only hides its panel.
    if (inIsOn) mCurrentTab = inTab;
    if (inTab == Tab::Friends && inIsOn && !SocialSignIn::Get().IsFacebookLoggedIn())
        return UIManager::instance->dialogBoxManager->GetDialog<UIFacebookLoginDialogBox>()->Show(
            [self = Ref(*this)] {
                if (self) self->OnFacebookDialogBoxClosed();
            });
    GetPanel(inTab).SetActive(inIsOn);
}

void FansLeaderboardScreen::OnFacebookDialogBoxClosed() {
    constexpr auto friends = static_cast<size_t>(Tab::Friends);
    // With neither a sign-in nor friends the table would be empty, so the user goes back to the
    // first tab.
    if (!SocialSignIn::Get().IsFacebookLoggedIn() && !HasFriends()) return toggles.at(0)->SetValue(true);
    UILoadingDialogBox::ShowDialog();
    Manager().GetLeaderboardsAsync([self = Ref(*this)](bool) {
        // Comes before the check of the screen, or the loading dialog would stay open if the
        // screen has gone.
        UILoadingDialogBox::HideDialog();
        if (!self) return;
        self->SetupTables();
        // The user may have changed tabs during loading, and then the panel must stay hidden.
        if (self->toggles.at(friends)->Value()) self->GetPanel(Tab::Friends).SetActive(true);
    });
}
