/*
 * Takes a new user from founding a club, through one prepared match, to club management. SetState
 * stores each step, opens its screen and may call itself to move straight on. During MatchPrep a
 * second variable, mMatchState, follows the preparation: two loaded clubs bring it to
 * SettingUpStadium, OnUpdate completes the start once screens and match are ready, and a short
 * delay leads to MatchReady. The continue button then starts play, and OnUpdate drives the match.
 * The match is ended in OnScreensUnloaded, which also resets mMatchState so that another one can
 * be prepared.
 */
#include "app/NewGameState.h"

#include "app/MatchSimulationState.h"
#include "backend/PlayfabAccountManager.h"
#include "backend/PlayfabUtilities.h"
#include "backend/SaveData.h"
#include "backend/TutorialUserData.h"
#include "career/App.h"
#include "career/Game.h"
#include "career/GameStateManager.h"
#include "career/TutorialManager.h"
#include "club/FootballerUserData.h"
#include "club/SquadUserData.h"
#include "club/Team.h"
#include "club/TeamCustomisationUserData.h"
#include "club/TeamUserData.h"
#include "data/FirstMatch.h"
#include "data/Localisation.h"
#include "match/session/MatchManager.h"
#include "net/online/NetworkManager.h"
#include "platform/base/Log.h"
#include "stadium/world/StadiumScene.h"
#include "ui/framework/AudioManager.h"
#include "ui/framework/Screens.h"
#include "ui/framework/UILoadingDialogBox.h"
#include "ui/match/MatchLoadingScreen.h"

#include <algorithm>
#include <utility>

using Screen = UIManager::Screen;

namespace {

MatchManager& Match() { return *Game::instance->matchManager; }

// False also when the tutorial has no next step.
bool IsNext(std::string_view inTutorialStep) {
    auto next = Game::instance->tutorialManager->GetNextTutorialData();
    return next && next->gameData.name == inTutorialStep;
}

// Footballers who are in both squads must look the same.
void TakeLooks(const SquadUserData& inFrom, const SquadUserData& outTo) {
    // Each list is compared with each, because a footballer may have moved between them: one who
    // starts in this match may be a reserve in the user's squad today.
    for (const auto* to : {&outTo.startingEleven, &outTo.subFootballers, &outTo.reserveFootballers})
        for (const auto* from : {&inFrom.startingEleven, &inFrom.subFootballers, &inFrom.reserveFootballers})
            for (const auto& footballer : *to) {
                auto same = std::ranges::find(*from, footballer->id, &FootballerUserData::id);
                // Footballers who are not in the user's squad keep the looks they were loaded
                // with.
                if (same == from->end()) continue;
                footballer->seed = (*same)->seed;
                footballer->visualID = (*same)->visualID;
            }
}

}

void NewGameState::OnScreensLoaded() {
    // Must be read before SetState, which overwrites the stored step.
    InternalState last = Game::instance->gameStateManager->UserData().newGameCurrentState;
    // An interrupted MatchPrep or FlashbackMatch isn't done, so it goes back to Introduction,
    // where SetState skips the founding if the club exists.
    bool isDone = last == InternalState::PostMatch || last == InternalState::Exit;
    SetState(isDone ? InternalState::Exit : InternalState::Introduction);
}

// True also after a restart, so that an interrupted user doesn't have to found the club again.
bool NewGameState::IsClubFounded() {
    // A checkpoint of -1 means not founded. With the tutorial off this is false, so the screen for
    // creating the team is shown.
    return tutorialOn && BaseGameManager::GetTeam().data->tutorialUserData->checkpointID != -1;
}

// Reached from the continue button, and directly from SetState when the club was founded in an
// earlier session.
void NewGameState::GoOnFromFounding() {
    TutorialManager& tutorial = *Game::instance->tutorialManager;
    if (!tutorialOn) {
        tutorial.CompleteTutorial(false);
        return SetState(InternalState::Exit);
    }
    tutorial.OnClubFounded();
    // Only the screen changes here and mState stays Introduction, so the next continue press runs
    // this method again, including OnClubFounded.
    if (IsNext("Founding_Region"))
        return UIManager::instance->ChangeScreen(Screen::StadiumUpgradeScreen, false);
    SetState(IsNext("PreMatch_Welcome") ? InternalState::MatchPrep : InternalState::Exit);
}

void NewGameState::OnContinueButton() {
    switch (mState) {
    case InternalState::Introduction:
        return GoOnFromFounding();
    case InternalState::MatchPrep:
        // MatchReady is set only after the match has been started and the loading screen has had
        // its time.
        if (mMatchState != MatchState::MatchReady) return; // pressed too early
        SetMatchState(MatchState::LiveMatch);
        return SetState(InternalState::FlashbackMatch);
    case InternalState::FlashbackMatch:
        // Presses during play do nothing; only a finished match can be left.
        if (Match().GetMatchState() == MatchManager::MatchState::MatchFinished)
            SetState(InternalState::PostMatch);
        return;
    case InternalState::KitDesign:
    case InternalState::StadiumLocation:
    case InternalState::PostMatch:
    case InternalState::Exit:
    case InternalState::Count:
        break;
    }
}

// Marks the tutorial steps up to club management as done, even if the user was interrupted before the last of
// them.
void NewGameState::GoOnWithTutorial() {
    TutorialManager& tutorial = *Game::instance->tutorialManager;
    if (tutorial.IsMainTutorialFinished()) return;
    int32_t& checkpoint = BaseGameManager::GetTeam().data->tutorialUserData->checkpointID;
    // The exchange writes the checkpoint into the save data and returns the old one, so the
    // tutorial data is updated only if the checkpoint really changed.
    if (std::exchange(checkpoint, TutorialManager::newGameTutorialStep) !=
        TutorialManager::newGameTutorialStep)
        tutorial.UpdateTutorialUserData(nullptr);
    tutorial.UpdateTutorialSeen();
}

void NewGameState::SetState(InternalState inState) {
    mState = inState;
    GameStateManager& states = *Game::instance->gameStateManager;
    // Stored before the switch, because a case may call SetState again. For a founded club
    // Introduction is stored first and MatchPrep after it; storing at the end would put the older
    // step back on top.
    states.UpdateNewGameState(inState);
    switch (inState) {
    case InternalState::Introduction:
        if (IsClubFounded()) return GoOnFromFounding();
        return UIManager::instance->ChangeScreen(Screen::CreateTeamScreen, false);
    case InternalState::MatchPrep:
        return PrepareMatch();
    case InternalState::FlashbackMatch:
        MatchSimulationState::Update3DPlayerUsage();
        return UIManager::instance->ChangeScreen(Screen::MatchScreen, false);
    case InternalState::PostMatch:
        // PostMatch has no screen of its own: it restores sound and stadium and passes on to Exit
        // in the same call.
        LeaveMatch();
        return SetState(InternalState::Exit);
    case InternalState::Exit:
        GoOnWithTutorial();
        UIManager::instance->ChangeScreen(Screen::LoadingScreen, false);
        states.ChangeState(State::FrontendState);
        return Localisation::UpdateLanguageTag();
    case InternalState::KitDesign:
    case InternalState::StadiumLocation:
    case InternalState::Count:
        break;
    }
}

// The match

void NewGameState::PrepareMatch() {
    // Anything but None means that a match is already being prepared or played. OnScreensUnloaded
    // sets it back.
    if (mMatchState != MatchState::None) return;
    UILoadingDialogBox::ShowDialog();
    // Must come before the loads, since OnTeamReady counts up from this value.
    SetMatchState(MatchState::LoadingTeam1);
    LoadTeam(FirstMatch::homeID, 0);
    LoadTeam(FirstMatch::awayID, 1);
}

void NewGameState::LoadTeam(const char* inID, int inIndex) {
    auto team = std::make_shared<Team>();
    team->isPlayerTeam = inIndex == 0;
    // A failed load doesn't advance mMatchState, so the match can't start with only one club.
    team->onLoadingFailed = [] {
        PlayfabUtilities::OnErrorCallback({.message = "A club of the first match could not be loaded"});
    };
    Match().SetupTeam(team, inIndex);
    team->OnStart(inID, Game::instance->WhileItLasts([this, self = Ref(*team)] {
        if (self) OnTeamReady(*self);
    }));
}

// The home team is the user's club, but with its squad from back then.
void NewGameState::OnTeamReady(Team& ioTeam) {
    // The two clubs may become ready in either order. Only the home team takes over data from the
    // user's present club.
    if (ioTeam.isPlayerTeam) {
        const SaveData& own = *BaseGameManager::GetTeam().data;
        ioTeam.data->teamUserData->name = own.teamUserData->name;
        auto& looks = *ioTeam.data->teamCustomisationUserData;
        looks.selectedKitStyleID = own.teamCustomisationUserData->selectedKitStyleID;
        looks.selectedEmblemID = own.teamCustomisationUserData->selectedEmblemID;
        ioTeam.data->stadiumUserData = own.stadiumUserData;
        TakeLooks(*own.squadUserData, *ioTeam.data->squadUserData);
    }
    // Comes after the changes above, so that the footballers are generated from the final squad
    // data.
    ioTeam.squadManager.GenerateFootballers();
    // Relies on the order of the enum: the first club to be ready turns LoadingTeam1 into
    // LoadingTeam2, the second turns that into SettingUpStadium, which starts the match.
    SetMatchState(static_cast<MatchState>(Number(mMatchState) + 1));
}

void NewGameState::SetMatchState(MatchState inState) {
    Log::Info("SetMatchState: " + NameOf(inState));
    mMatchState = inState;
    switch (inState) {
    case MatchState::SettingUpStadium:
        return StartMatch();
    case MatchState::StadiumReady: {
        constexpr float secondsToSeeTheClubs = 3;
        auto goOn = Game::instance->WhileItLasts([this] { SetMatchState(MatchState::MatchReady); });
        // The cast gives null if another screen is showing. Then there is nothing to wait for, and
        // MatchReady follows at once instead of after 3 seconds.
        auto* screen = dynamic_cast<MatchLoadingScreen*>(UIManager::instance->CurrentScreen());
        return screen ? screen->SetDelayedExit(secondsToSeeTheClubs, goOn) : goOn();
    }
    case MatchState::MatchReady:
        return UIManager::instance->ChangeScreen(Screen::PreMatchScreen, false);
    case MatchState::None:
    case MatchState::LoadingTeam1:
    case MatchState::LoadingTeam2:
    case MatchState::LiveMatch:
        break;
    }
}

// Does only the first half of the start. OnUpdate continues it when the match reports that it is
// ready.
void NewGameState::StartMatch() {
    UILoadingDialogBox::HideDialog();
    UIManager::instance->ChangeScreen(Screen::MatchLoadingScreen, false);
    MatchManager& match = Match();
    match.GetPlayerTeam().isMatchBuffed = true;
    match.CalculateHomeTeam();
    AudioManager::Get().OnMatchStart();
    App::instance->networkManager->Reset(true); // so that the settings are those of the first match
    match.settings = App::instance->networkManager->GetMatchSettings();
    match.settings.requiresPenalties = true; // it is a final
    match.settings.matchData = nullptr;      // of no league
    // The seed is fixed, and like the settings it is in place before OnStart.
    match.SetRandomSeed(FirstMatch::seed);
    match.OnStart();
}

void NewGameState::OnUpdate() {
    GameState::OnUpdate();
    if (mState == InternalState::FlashbackMatch) return Match().OnUpdate();
    // The flag lets the rest of the start run once, and the screens must have finished changing
    // first.
    if (mMatchState != MatchState::SettingUpStadium || mMatchStartInProgress ||
        !UIManager::instance->IsIdle() || !Match().IsReadyToContinueStart())
        return;
    mMatchStartInProgress = true;
    Match().ContinueStart();
    Match().StartMatch();
    // A single update, so that the match has moved on once before it is shown. Regular updates
    // begin with FlashbackMatch.
    Match().OnUpdate();
    if (auto* stadium = StadiumScene::Find()) stadium->SetupMatch(Match().GetTeamByID(0));
    SetMatchState(MatchState::StadiumReady);
}

void NewGameState::LeaveMatch() {
    AudioManager::Get().OnMatchEnd();
    if (auto* stadium = StadiumScene::Find()) stadium->SetupOwnStadium(nullptr);
}

// The match is ended only now, because the match screen was still showing it.
void NewGameState::OnScreensUnloaded() {
    // None means that no match was prepared, as when the tutorial is off, so there is nothing to
    // end.
    if (std::exchange(mMatchState, MatchState::None) == MatchState::None) return;
    Game::instance->OnMatchEnd();
    mMatchStartInProgress = false;
}
