/*
 * Shows one tournament slot as a card. Setup stores the data, lets FindState reduce them to a
 * single state, shows what belongs to that state and fills in its texts, with ShowFixture and
 * ShowOutcome for the larger cases. The buttons are connected once, in Created, and read
 * mLeagueData when they are clicked, so they act on whatever Setup was given last.
 */
#include "ui/competitions/friends/UILeagueWidgetFriends.h"

#include "backend/FriendsManager.h"
#include "backend/PlayfabAccountManager.h"
#include "backend/TeamCacheManager.h"
#include "career/App.h"
#include "career/Game.h"
#include "club/Team.h"
#include "competitions/RoundText.h"
#include "data/NumberFormat.h"
#include "data/TimeFormat.h"
#include "ui/competitions/UIFixtureEntry.h"
#include "ui/competitions/UIMissedResultsDialogBox.h"
#include "ui/competitions/friends/FriendsTournamentLobbyScreen.h"
#include "ui/competitions/friends/UISetupFriendsLeagueDialog.h"
#include "ui/framework/CountdownLabels.h"
#include "ui/framework/UIDialogBoxManager.h"
#include "ui/framework/UISetters.h"

COMPONENT_TYPE(UILeagueWidgetFriends)

using GameUtility::SetActive;

namespace {

UIDialogBoxManager& Dialogs() { return *UIManager::instance->dialogBoxManager; }

}

void UILeagueWidgetFriends::Created() {
    createTournamentButton->onClick.ListenAlways(
        [] { Dialogs().GetDialog<UISetupFriendsLeagueDialog>()->Show(); });
    playButton->onClick.ListenAlways([this] { mLeagueData->GoToScreen(true); });
    GameUtility::AddOnClickListener(viewDrawButtons, [this] { mLeagueData->GoToScreen(false); });
    viewLobbyButton->onClick.ListenAlways([this] { FriendsTournamentLobbyScreen::Open(mLeagueData); });
    revealResultsButton->onClick.ListenAlways([] {
        Dialogs().GetDialog<UIMissedResultsDialogBox>()->Show(UIMissedResultsDialogBox::Mode::Friends);
    });
    // Leaving can ask the user first, so the refresh of the screen is handed over as the step that
    // follows.
    GameUtility::AddOnClickListener(quitButtons, [this] {
        FriendsTournamentLobbyScreen::Leave(*mLeagueData,
                                            [] { UIManager::instance->RefreshCurrentScreen(true); });
    });
}

void UILeagueWidgetFriends::Setup(std::shared_ptr<FriendsLeagueData> inData) {
    mLeagueData = std::move(inData);
    // Data without a shared part count as a free slot too. Everything after the early return
    // below, FindState included, relies on sharedData being there.
    bool isTaken = mLeagueData && mLeagueData->sharedData;
    emptySlotContainer->SetActive(!isTaken);
    inProgressContainer->SetActive(isTaken);
    mState = isTaken ? FindState() : State::None;
    if (!isTaken) return;
    tournamentData->Setup(*mLeagueData->sharedData);
    constexpr int32_t tableText = 10023674, drawText = 10004482;
    bool isLeague = mLeagueData->sharedData->type == TournamentType::League;
    GameUtility::SetTextOptional(viewDrawLabels, Localisation::Localise(isLeague ? tableText : drawText));
    // The containers are picked by the number of the state, so their order has to match the State
    // enum.
    SetActive(stateContainers, true, Number(mState));
    SetActive(hostContainers, mLeagueData->IsHost());
    switch (mState) {
    case State::Fixture:
        // FindState gives Fixture only if there is a next match, so the pointer isn't null here.
        return ShowFixture(*mLeagueData->GetNextPlayerMatchData());
    case State::ResultsAvailable: {
        // A copy, because a field is cleared below and the tournament's own match has to keep it.
        // FindState has already made sure that there is an unseen match.
        MatchData match = *mLeagueData->GetUnseenMatchResults().match;
        GameUtility::SetTextOptional(currentRoundLabels, GetRoundText(*mLeagueData, match));
        match.h = nullptr; // shows who played, but not the result
        return matchResultsFixture->Setup(&match, {}, CompetitionsDatabase::Competition::FriendsCompetition);
    }
    case State::Winner:
    case State::KnockedOut:
        return ShowOutcome();
    case State::FriendsLobby: {
        constexpr int32_t readyText = 10001467;
        return waitingForPlayersLabel->SetText(
            Localisation::Localise(readyText, {.intValue1 = mLeagueData->sharedData->GetPlayerCount()}));
    }
    case State::FriendsCanceled:
    case State::FriendsRemoved: {
        constexpr int32_t cancelledText = 10023637, removedText = 10023638;
        return GameUtility::SetTextOptional(
            endLabel, Localisation::Localise(mState == State::FriendsRemoved ? removedText : cancelledText));
    }
    default:
        return;
    }
}

// The state is tested as well as the button, since only ShowFixture updates the button: after a
// change to another state it can still be interactable from the last fixture.
bool UILeagueWidgetFriends::CanPlay() const {
    return mState == State::Fixture && playButton->IsInteractable();
}

// The order of the tests matters. A user without an accepted invitation counts as removed,
// whatever the tournament's state. Unseen results come before the outcome, so a champion who
// hasn't looked at the last match yet gets ResultsAvailable and not Winner.
UILeagueWidgetFriends::State UILeagueWidgetFriends::FindState() const {
    const FriendsLeagueSharedData& shared = *mLeagueData->sharedData;
    const LeagueInvite* own = shared.GetPlayerInvite(App::instance->playfabAccountManager->clientPlayfabID);
    if (!own || own->state != LeagueInvite::State::Accepted) return State::FriendsRemoved;
    switch (shared.state) {
    case TournamentState::Canceled:
        return State::FriendsCanceled;
    case TournamentState::Active:
    case TournamentState::Finished:
        if (mLeagueData->GetUnseenMatchResults().match) return State::ResultsAvailable;
        if (mLeagueData->GetChampion() == own->playfabID) return State::Winner;
        // The user isn't the champion at this point, so a tournament that is over, for everybody
        // or just for this user, counts as knocked out. That includes a league finished in second
        // place.
        if (mLeagueData->IsFinished() || mLeagueData->IsFinishedForPlayer()) return State::KnockedOut;
        // The user is still in, but without a next match there is nothing to show yet.
        return mLeagueData->GetNextPlayerMatchData() ? State::Fixture : State::LoadingNewData;
    default:
        return State::FriendsLobby;
    }
}

void UILeagueWidgetFriends::ShowFixture(const MatchData& inNext) {
    const auto& league = mLeagueData->sharedData->leagueData;
    GameUtility::SetTextOptional(currentRoundLabels, GetRoundText(*mLeagueData, inNext.r));
    // A tournament without league data passes on an empty table.
    nextFixture->Setup(&inNext,
                       league ? league->BuildStandingsData({}, {}) : std::vector<LeagueStandingsEntry>(),
                       CompetitionsDatabase::Competition::FriendsCompetition);
    // The match is open once no time is left until its start: with five minutes to go it is
    // closed, at zero it is open.
    bool isOpen = mLeagueData->GetTimeSpanToMatchStart(&inNext) <= TimeSpan();
    // An empty opponent ID means that there is nobody to play yet. The card then keeps waiting
    // even if the start time has passed.
    bool isDrawn = !inNext.GetOpponentID(mLeagueData->playerID).empty();
    SetActive(playContainers, isOpen && isDrawn);
    SetActive(waitContainers, !isOpen || !isDrawn);
    // CanPlay reads this setting back.
    playButton->SetInteractable(isOpen && isDrawn);
    // The countdown depends on the time alone: it runs to the end of an open match, even one
    // without an opponent, and otherwise to the start. Its callback sets the friends manager's
    // refresh flag, which asks for new data.
    GameUtility::AutoUpdateTimer(isOpen ? mLeagueData->GetTimeSpanToMatchEnd(&inNext)
                                        : mLeagueData->GetTimeSpanToMatchStart(&inNext),
                                 [] { Game::instance->friendsManager->SetRefreshFlag(true); },
                                 GameUtility::GetShortTimeSpanString, {timeToNextMatchLabel.Find()});
}

void UILeagueWidgetFriends::ShowOutcome() {
    constexpr int32_t wonText = 10023639, placeText = 10001479, outText = 10001462, winnerText = 10023640;
    const FriendsLeagueData& data = *mLeagueData;
    std::string outcome;
    // Positions count from zero, and a negative one means that there is no place to show. Position
    // 0 is formatted as 1 and position 2 as 3; at -1 the text names the round or stage reached
    // instead.
    if (mState == State::Winner)
        outcome = Localisation::Localise(wonText);
    else if (int32_t place = data.GetPlayerPosition(); place >= 0)
        outcome = Localisation::Localise(placeText, {.stringValue1 = GameUtility::FormatPosition(place + 1)});
    else
        outcome = Localisation::Localise(outText) + " " +
                  GetClassificationText(data.GetClassification(), data.GetMaxRoundNumber());
    GameUtility::SetTextOptional(outcomeLabel, outcome);
    // Hidden first, because the champion's name comes later through a callback, and not at all if
    // the user won or no champion is known.
    SetActive(championLabel, false);
    std::string champion = data.GetChampion();
    if (mState == State::Winner || champion.empty()) return;
    App::instance->teamCacheManager->RequestTeam(champion, [self = Ref(*this)](Team& team) {
        // By the time the team arrives the card may be gone or may have moved on to another state,
        // where the champion's label has no place.
        if (!self || self->mState != State::KnockedOut) return;
        SetActive(self->championLabel, true);
        // Team names are escaped so that characters with a meaning in rich text appear as plain
        // text.
        self->championLabel->SetText(
            Localisation::Localise(winnerText, {.stringValue1 = RichText::Escape(team.GetName())}));
    });
}
