/*
 * Leads the user from the last match of a season to the club's home. OnUpdate waits until the UI
 * is idle and then picks the first step; after that the continue button and the answer of the
 * league manager move mState on, through SeasonStateScreen, SeasonResultsScreen, Newspaper and
 * Exit. The final table travels along in mFinalTable and, for a restart in between, in the
 * preferences. Exit clears both before it changes to FrontendState.
 */
#include "app/EndSeasonState.h"

#include "career/Game.h"
#include "career/GameStateManager.h"
#include "club/Team.h"
#include "competitions/LeagueManager.h"
#include "competitions/LeagueUserData.h"
#include "data/Localisation.h"
#include "data/RecordUtility.h"
#include "net/online/ReconnectionManager.h"
#include "platform/base/Log.h"
#include "platform/base/Preferences.h"
#include "ui/competitions/TweetScreen.h"
#include "ui/framework/Screens.h"
#include "ui/framework/UIBottomBar.h"
#include "ui/framework/UINavigation.h"

using Screen = UIManager::Screen;

namespace {

constexpr int32_t continueText = 10001196;

GameStateManager& States() { return *Game::instance->gameStateManager; }
LeagueManager& League() { return *Game::instance->leagueManager; }
void Show(Screen inScreen) { UIManager::instance->ChangeScreen(inScreen, true); }

// The final table is stored here, because the backend deletes the season when it ends.
constexpr const char* tableKey = "FinalTable";

// Null unless the stored table is of the season that the backend ended last. A table can be left
// over from an earlier one, so the user's place and points are both compared.
std::shared_ptr<const LeagueData> LoadFinalTable() {
    if (!Preferences::Exists(tableKey)) return nullptr;
    auto table = GameUtility::Deserialize<LeagueData>(Preferences::GetText(tableKey), false);
    const std::string& user = BaseGameManager::GetTeam().GetPlayfabID();
    if (!table || !table->IsPlayerInCompetition(user)) return nullptr;
    auto standings = table->BuildStandingsData({}, user);
    auto own = std::ranges::find(standings, user, &LeagueStandingsEntry::playfabID);
    const LeagueUserData& league = *League().GetLeagueData(); // it may have ended on another device
    // Places count from 0 here: a user in third place is at index 2, so
    // previousSeasonPlayerPosition must be 2 as well.
    bool isOfLastSeason = own - standings.begin() == league.previousSeasonPlayerPosition &&
                          own->points == league.previousSeasonPoints;
    return isOfLastSeason ? table : nullptr;
}

}

void EndSeasonState::OnEnter() {
    mScreens =
        States().DidComeFromMatchSimulationState() ? UIManager::matchScreenSet : UIManager::ScreenSet();
    // None makes OnUpdate call Begin. The fields are reset on each entry, so that nothing of an
    // earlier season's end is carried over.
    mState = InternalState::None;
    mIsSettingUpLeague = false;
    Game::instance->reconnectionManager->MatchStateComplete();
    BaseGameManager::GetTeam().SetIsHomeTeam(true); // in its own colours, wherever the last match was
    GameState::OnEnter();
}

void EndSeasonState::OnUpdate() {
    if (mState == InternalState::None && UIManager::instance->IsIdle()) Begin();
}

// Result and coach's report were shown after the match. If the backend has already ended the season and the
// program was closed then, only the results of the season are still to be shown.
void EndSeasonState::Begin() {
    SetInternalState(League().IsReadyToEndSeason() ? InternalState::SeasonStateScreen
                                                   : InternalState::SeasonResultsScreen);
}

void EndSeasonState::SetInternalState(InternalState inState) {
    Log::Info("End season state: " + NameOf(inState));
    // Set before the step is carried out. Since it is no longer None, OnUpdate doesn't call Begin
    // a second time while the step waits for an answer.
    mState = inState;
    switch (inState) {
    case InternalState::None:
    case InternalState::Rewards:
    case InternalState::CoachReport:
        break;
    case InternalState::SeasonStateScreen: {
        // Without play-offs there is nothing to show first, so the season ends at once. With them
        // the league screen stays until the user presses continue, which then calls EndSeason.
        if (!League().GetCareerLeagueData()->playOffsData) return EndSeason();
        UIManager::instance->GoToLeagueScreen();
        UIBottomBar& bar = *UIManager::instance->navigation->bottomBar;
        bar.SetContinueButtonInteractable(true);
        bar.SetContinueButtonLabel(Localisation::Localise(continueText), false);
        break;
    }
    case InternalState::SeasonResultsScreen:
        // EndSeason has already set the table if the season was ended in this run. It is read from
        // the preferences only after a restart.
        if (!mFinalTable) mFinalTable = LoadFinalTable();
        Save(inState);
        return Show(Screen::EndSeasonRewardsScreen);
    case InternalState::Newspaper:
        return TweetScreen::Show(TweetScreen::TweetScreenMode::PostEndSeasonMatchTweet);
    case InternalState::Exit:
        mFinalTable = nullptr;
        Preferences::Delete(tableKey);
        // The match is given up only here, because its screens stay in use up to this step. It has
        // to happen before the change to FrontendState.
        Game::instance->OnMatchEnd();
        return States().ChangeState(State::FrontendState);
    }
}

// If this fails for good, the error restarts the career, which then returns to this state.
void EndSeasonState::EndSeason() {
    // mState stays at SeasonStateScreen until the answer arrives, so another press would end the
    // season twice.
    UIManager::instance->navigation->bottomBar->SetContinueButtonInteractable(false);
    if (const CareerLeagueData* season = League().GetCareerLeagueData(); season && season->leagueData) {
        mFinalTable = season->leagueData;
        Preferences::SetText(tableKey, ToJsonText(*mFinalTable, JsonForm::Plain));
    }
    // The table has to be stored before this call. The results are shown from the callback, which
    // does nothing if the career is gone by then.
    League().OnSeasonEnd(
        Game::instance->WhileItLasts([this] { SetInternalState(InternalState::SeasonResultsScreen); }));
}

void EndSeasonState::OnContinueButton() {
    switch (mState) {
    case InternalState::SeasonStateScreen:
        return EndSeason();
    case InternalState::SeasonResultsScreen:
        // Set before the call, because a callback that runs during it would otherwise be
        // overwritten and the flag would stay true. The newspaper opens without waiting for the
        // setup.
        mIsSettingUpLeague = true;
        League().SetupOfflineCompetitions(
            Game::instance->WhileItLasts([this] { mIsSettingUpLeague = false; }));
        return SetInternalState(InternalState::Newspaper);
    case InternalState::Newspaper:
        return SetInternalState(InternalState::Exit);
    case InternalState::None:
    case InternalState::Rewards:
    case InternalState::CoachReport:
    case InternalState::Exit:
        break;
    }
}

// Only records the step; mState and the screen on show stay as they are.
void EndSeasonState::SaveTransferWindowFinished() { Save(InternalState::SeasonStateScreen); }

void EndSeasonState::Save(InternalState inState) { States().UpdatePostSeasonStates(inState, inState); }
