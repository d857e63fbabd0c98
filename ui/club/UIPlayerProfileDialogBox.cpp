/*
 * Shows a manager's club with its stats, and lets the user invite the manager as a friend or visit
 * the stadium. Open puts up the loading view and requests the team; OnTeamReady then switches to
 * the loaded view, or the failure callback closes the dialog. Answers come later, when the dialog
 * may be gone or show another club, so callbacks hold a Ref to it and compare the id they captured
 * with mPlayfabID. OnViewStadiumButton hands the stadium screen a callback that leads the user
 * back.
 */
#include "ui/club/UIPlayerProfileDialogBox.h"

#include "backend/FriendsManager.h"
#include "backend/PlayfabAccountManager.h"
#include "backend/PlayfabUtilities.h"
#include "backend/SaveData.h"
#include "backend/TeamCacheManager.h"
#include "career/App.h"
#include "career/Game.h"
#include "career/GameStateManager.h"
#include "club/Team.h"
#include "club/TeamStatisticsHelper.h"
#include "club/TeamUserData.h"
#include "data/BotDesignData.h"
#include "platform/ui/ScrollView.h"
#include "ui/club/UIPlayerStatsData.h"
#include "ui/club/UITeamData.h"
#include "ui/competitions/UIWelcomeToLeagueDialogBox.h"
#include "ui/framework/Screens.h"
#include "ui/framework/ShineyText.h"
#include "ui/framework/UIDialogBoxManager.h"
#include "ui/framework/UILoadingDialogBox.h"
#include "ui/framework/UISetters.h"
#include "ui/framework/UISmallInfoDialogBox.h"
#include "ui/stadium/StadiumViewScreen.h"

#include <algorithm>

COMPONENT_TYPE(UIPlayerProfileDialogBox)

using GameUtility::SetActive;

namespace {

constexpr int32_t noConnectionText = 10001364;

}

void UIPlayerProfileDialogBox::OnStart() {
    UIDialogBox::OnStart();
    GameUtility::AddOnClickListener(addFriendButton, [this] { OnAddFriendButton(); });
    GameUtility::AddOnClickListener(viewStadiumButton, [this] { OnViewStadiumButton(); });
}

void UIPlayerProfileDialogBox::Open(const std::string& inPlayFabID, const std::string& inTeamName) {
    SetActive(loadingContainer, true);
    SetActive(loadedContainer, false);
    if (profileScroll) profileScroll->SetPosition({0, 1});
    // Both are stored before the request, because its callbacks compare their id with mPlayfabID
    // and OnTeamReady reads mTeamName.
    mPlayfabID = inPlayFabID;
    mTeamName = inTeamName;
    Show();

    SetActive(normalAddFriendContainer, true);
    SetActive(inviteSentContainer, false);
    const FriendsManager& friends = *Game::instance->friendsManager;
    // A bot in one of the user's competitions passes the first two tests, so it has to be ruled
    // out by the third.
    bool canAdd = friends.IsUserInAnyCompetition(mPlayfabID) && !friends.GetFriendData(mPlayfabID) &&
                  !PlayFabInterfaces::BotDesignData::Instance().IsBot(mPlayfabID);
    SetActive(addFriendContainer, canAdd);
    SetActive(addFriendButton, canAdd);
    SetActive(viewStadiumContainers,
              Game::instance->gameStateManager->GetState() == GameState::State::FrontendState &&
                  mPlayfabID != App::instance->playfabAccountManager->clientPlayfabID);

    App::instance->teamCacheManager->RequestTeam(
        mPlayfabID,
        [self = Ref(*this), inPlayFabID](Team& team) {
            // If club A is opened and then club B, A's answer arrives with an id that no longer
            // matches and is dropped.
            if (self && self->mPlayfabID == inPlayFabID) self->OnTeamReady(team);
        },
        true,
        [self = Ref(*this), inPlayFabID] {
            // A user who has closed the dialog in the meantime gets no message about the failed
            // request.
            if (!self || self->mPlayfabID != inPlayFabID || !self->GetObject().IsActive()) return;
            self->Hide();
            UISmallInfoDialogBox::Show(Localisation::Localise(noConnectionText));
        });
}

void UIPlayerProfileDialogBox::OnTeamReady(Team& inTeam) {
    // The listed name is written into inTeam's own record, not into a copy, and before teamData is
    // set up from it. An empty name leaves the record alone.
    if (const auto& record = inTeam.data->teamUserData; record && !mTeamName.empty())
        record->name = mTeamName;
    SetActive(loadingContainer, false);
    SetActive(loadedContainer, true);
    teamData->Setup(inTeam);
    bool isVip = TeamStatisticsHelper::HasVIPPass(&inTeam);
    GameUtility::ForEach(teamData->userNameLabel, [=](Label& name) {
        // The same label serves one club after another, so the effect must also be removed for a
        // club without the pass.
        isVip ? ShineyText::AddComponent(&name) : ShineyText::RemoveComponent(&name);
    });
    allTimeStats->Setup(inTeam, PlayerUserData::StatType::AllTime);
    // Some badges depend on the club's age, which only the account's profile has.
    if (inTeam.GetPlayfabProfile()) return;
    // The stats are already on show without the profile; they are set up a second time when it
    // arrives, provided that the dialog still shows this club.
    inTeam.GetProfile(
        [self = Ref(*this), team = Ref(inTeam), id = mPlayfabID] {
            if (self && team && self->mPlayfabID == id)
                self->allTimeStats->Setup(*team, PlayerUserData::StatType::AllTime);
        },
        false);
}

void UIPlayerProfileDialogBox::OnAddFriendButton() {
    UILoadingDialogBox::ShowDialog();
    BackendKit::Get().AddFriend(
        mPlayfabID,
        [self = Ref(*this), id = mPlayfabID](bool isSent) {
            // The loading box is not part of this dialog, so it is closed before the checks below,
            // which may return early.
            UILoadingDialogBox::HideDialog();
            if (Game::instance) Game::instance->friendsManager->RefreshFriendsList();
            if (!self || self->mPlayfabID != id) return;
            SetActive(self->normalAddFriendContainer, !isSent);
            SetActive(self->inviteSentContainer, isSent);
            SetActive(self->addFriendButton, !isSent);
        },
        [self = Ref(*this)](const PlayFabError& error) {
            UILoadingDialogBox::HideDialog();
            auto again = [self] {
                if (self) self->OnAddFriendButton();
            };
            // WaitForStorage gets the means to repeat the request. If it returns false, the error
            // goes to the common handler instead.
            if (!PlayfabUtilities::WaitForStorage(error, again)) PlayfabUtilities::OnErrorCallback(error);
        });
}

// Shows the club's stadium. The way back leads to where the club was listed, with the dialog that was open
// there.
void UIPlayerProfileDialogBox::OnViewStadiumButton() {
    UIManager& screens = *UIManager::instance;
    Hide();
    Ref<UIDialogBox> welcome;
    // A league's welcome dialog may be open along with this one. It is hidden for the visit, and
    // reopen then brings it back instead of the profile.
    for (const auto& dialog : screens.dialogBoxManager->Dialogs())
        if (dialog && dialog->GetObject().IsActive() &&
            dynamic_cast<UIWelcomeToLeagueDialogBox*>(dialog.Find()))
            welcome = dialog;
    if (welcome) welcome->Hide();

    // Must be read before ChangeScreen replaces the current screen. It is empty if no Screen value
    // has the type's name; the way back then leads to the home screen and no dialog is reopened.
    auto back = ValueOf<UIManager::Screen>(screens.CurrentScreen()->DynamicType().name);
    // The id and name are copied, since the members may belong to another club by the time the
    // user returns.
    auto reopen = [self = Ref(*this), welcome, id = mPlayfabID, name = mTeamName] {
        if (welcome)
            welcome->Show();
        else if (self)
            self->Open(id, name);
    };
    screens.ChangeScreen<StadiumViewScreen>(true, [id = mPlayfabID, back, reopen](StadiumViewScreen& screen) {
        screen.SetupScene(id, [back, reopen] {
            UIManager::instance->ChangeScreen(back.value_or(UIManager::Screen::HomeScreen), false);
            if (back) reopen();
        });
    });
}
