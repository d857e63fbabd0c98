/*
 * Follows the network manager's state from frame to frame while the user waits. OnEnter resets the
 * timers and shows teams and state once; after that UpdateState changes the text when the state
 * changes, runs the countdown and decides whether cancelling is offered. A timeout, an opponent
 * who is gone and a round that is over all end in CallOff, which shows a dialog and then takes the
 * same path as the cancel button. OnCancel only asks the network manager to cancel the lobby and
 * doesn't close the screen.
 */
#include "ui/match/WaitingForPlayersScreen.h"

#include "backend/FriendsManager.h"
#include "backend/PlayfabAccountManager.h"
#include "career/App.h"
#include "career/Game.h"
#include "competitions/CompetitionData.h"
#include "competitions/LeagueManager.h"
#include "data/TimeFormat.h"
#include "match/session/MatchData.h"
#include "platform/base/Clock.h"
#include "ui/club/UITeamData.h"
#include "ui/competitions/MatchFlow.h"
#include "ui/competitions/UICompetitionsData.h"
#include "ui/competitions/friends/UIRejectedMatchInviteDialogBox.h"
#include "ui/framework/UIDialogBoxManager.h"
#include "ui/framework/UISetters.h"

COMPONENT_TYPE(WaitingForPlayersScreen)

using GameUtility::SetActive;

namespace {

constexpr float maxTimeWaitingForOpponentinSeconds = 120;
constexpr float longestWithoutCancel = 15; // seconds
constexpr float longestStart = 15;         // seconds; from the opponent's arrival to the match
constexpr int32_t notOpenText = 10001301;

NetworkManager& Network() { return *App::instance->networkManager; }

bool IsMatchOver() {
    constexpr TimeSpan onHisWay = TimeSpan::Seconds(15); // for an opponent who accepted at the last moment
    auto record = Game::instance->leagueManager->GetCompetition(Network().GetCompetition());
    // The time to the end turns negative once it has passed: at -10 seconds the match still counts
    // as open, at -16 it is over. Without a competition record it never counts as over.
    return record && record->GetTimeSpanToMatchEnd(Network().GetMatchData().get()) < -onHisWay;
}

}

void WaitingForPlayersScreen::OnStart() {
    UIScreen::OnStart();
    cancelButton->onClick.ListenAlways([this] { OnCancel(); });
    GameUtility::AddOnClickListener(shareButton, [] { Network().ShareMatchInvite(); });
    SetActive(cancelButton, false);
}

void WaitingForPlayersScreen::OnEnter() {
    UIScreen::OnEnter();
    fillSlider->SetFill(0);
    mTimeRemainingInSeconds = maxTimeWaitingForOpponentinSeconds;
    mShownSeconds = 0;
    // OnCancel disables the button, so a new visit has to enable it again.
    cancelButton->SetInteractable(true);
    if (competitionData) competitionData->Setup(Network().GetCompetition());
    ShowTeams();
    // Called directly, since mState may still hold the same state from an earlier visit and
    // UpdateState would then see no change.
    ShowState(Network().GetState());
}

void WaitingForPlayersScreen::ShowTeams() {
    auto match = Network().GetMatchData();
    if (!match)
        throw std::logic_error(fmt::format("Network Manager not setup correctly. {}  {}",
                                           NameOf(Network().GetMatchType()), Network().GetOpponentID()));
    for (size_t i = 0; i < teamData.size(); i++) {
        // Even indexes are the home club and odd ones the away club, so several pairs of views can
        // show the same match.
        const std::string& club = i % 2 == 0 ? match->x : match->y;
        // A user who has joined by a code doesn't know the opponent yet.
        club.empty() ? teamData[i]->SetupEmpty() : teamData[i]->Setup(club, i % 2 == 0);
    }
    bool isHome = match->x == App::instance->playfabAccountManager->clientPlayfabID;
    SetActive(homePlayerContainers, isHome);
    SetActive(awayOpponentContainers, isHome);
    SetActive(awayPlayerContainers, !isHome);
    SetActive(homeOpponentContainers, !isHome);
}

void WaitingForPlayersScreen::OnUpdate() {
    UIScreen::OnUpdate();
    UpdateState();
    MatchFlow::Follow(Network().GetCompetition(), *this, [this] { CheckOpponent(); });
}

// Calls the match off if the opponent has left the tournament, or the round is over.
void WaitingForPlayersScreen::CheckOpponent() {
    constexpr int32_t opponentLeftText = 10026000;
    auto league = Game::instance->friendsManager->GetCurrentFriendsCompetitionData();
    // Once the lobby can't be cancelled any more, or outside a friends' competition, there is
    // nothing to check.
    if (!Network().CanCancelLobby() || !league || !league->sharedData) return;
    const std::string& opponent = Network().GetOpponentID();
    const MatchData* next = league->GetNextPlayerMatchData();
    if (next && next->IsPlayerMatch(opponent)) return;
    // An opponent who still has an invitation in the competition hasn't left, so the round must
    // have moved on.
    CallOff(league->sharedData->GetPlayerInvite(opponent) ? notOpenText : opponentLeftText);
}

void WaitingForPlayersScreen::UpdateState() {
    State state = Network().GetState();
    if (state != mState) ShowState(state);
    // The connection may be lost while the club is being sent.
    bool isCounting = Network().CanCancelLobby() || state == State::SendSaveData;
    SetActive(connectingContainer, !isCounting);
    if (isCounting) CountDown();
    mShownSeconds += Clock::FrameSeconds();
    // The button comes at once while the lobby can be cancelled. Otherwise it comes after 15
    // seconds on this screen, so that a connection that hangs doesn't hold the user here.
    bool canCancel = Network().CanCancelLobby() || mShownSeconds > longestWithoutCancel;
    ShowCancel(canCancel);
    bool isInviting = state == State::WaitLobbyStart && !Network().GetLobbyCode().empty();
    SetActive(shareButton, isInviting);
    SetActive(codeContainer, isInviting);
    SetActive(noteContainer, isInviting || !canCancel);
    GameUtility::SetTextOptional(codeLabel, Network().GetLobbyCode());
    // After OnCancel the button is no longer interactable, which keeps this from calling the match
    // off again in the following frames.
    if (isInviting && cancelButton->CanBeUsed() && IsMatchOver()) CallOff(notOpenText);
}

void WaitingForPlayersScreen::CountDown() {
    mTimeRemainingInSeconds -= Clock::FrameSeconds();
    // With 90 of the 120 seconds left the bar is filled to 1 - 90 / 120 = 0.25.
    fillSlider->SetFill(1 - mTimeRemainingInSeconds / maxTimeWaitingForOpponentinSeconds);
    GameUtility::SetTextOptional(timeLabel,
                                 GameUtility::FormatTimeInSeconds(std::max(0.0f, mTimeRemainingInSeconds)));
    if (mTimeRemainingInSeconds > 0) return;
    // Starting over keeps the next frame from finding the time used up again and showing a second
    // dialog.
    mTimeRemainingInSeconds = maxTimeWaitingForOpponentinSeconds;
    constexpr int32_t nobodyCameText = 10035002; // a user who is in a match isn't asked
    CallOff(nobodyCameText);
}

void WaitingForPlayersScreen::CallOff(int32_t inText) {
    // The dialog is given the competition and the opponent before OnCancel has the lobby
    // cancelled, while the network manager still holds them.
    UIManager::instance->dialogBoxManager->GetDialog<UIRejectedMatchInviteDialogBox>()->Show(
        Network().GetCompetition(), Network().GetOpponentID(), Localisation::Localise(inText));
    OnCancel();
}

void WaitingForPlayersScreen::ShowCancel(bool inIsPossible) {
    constexpr int32_t laterText = 10001580;
    SetActive(cancelButton, inIsPossible);
    SetActive(cancelButtonInfoLabel, !inIsPossible);
    GameUtility::SetTextOptional(cancelButtonInfoLabel, Localisation::Localise(laterText));
}

void WaitingForPlayersScreen::ShowState(State inState) {
    constexpr int32_t connectingText = 10001579, creatingText = 10001581, momentText = 10001582,
                      waitingText = 10001583;
    mState = inState;
    // This relies on the order of the enum: states declared after WaitLobbyStart mean that the
    // opponent is there.
    bool hasOpponentCome = inState > State::WaitLobbyStart;
    // Keeps the countdown from running out just as the opponent arrives: 4 seconds left become 15,
    // while 80 stay 80. Each later change of state tops it up in the same way.
    if (hasOpponentCome) mTimeRemainingInSeconds = std::max(mTimeRemainingInSeconds, longestStart);
    int32_t information = momentText;
    switch (inState) {
    case State::LogingIn:
        information = connectingText;
        break;
    case State::CreatingLobby:
        information = creatingText;
        break;
    case State::WaitLobbyStart:
    case State::StartingLobby:
    case State::WaitingForPlayer:
        information = waitingText;
        break;
    default:
        break;
    }
    informationlabel->SetText(Localisation::Localise(information));
}

void WaitingForPlayersScreen::OnCancel() {
    cancelButton->SetInteractable(false);
    Network().CancelLobby();
}

UIManager::NavigationResult WaitingForPlayersScreen::OnBackButton() {
    // Back does the same as the cancel button and nothing while that is hidden or used up. It is
    // reported as handled either way, so the screen isn't left with the lobby still open.
    if (cancelButton->GetObject().IsActive() && cancelButton->CanBeUsed()) OnCancel();
    return UIManager::NavigationResult::HandledByScreen;
}
