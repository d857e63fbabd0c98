/*
 * Leads the user through three pages: statistics, rewards and the new league. Opening the screen
 * asks LeagueManager to end the season, and the continue button stays locked until the answer is
 * stored in mEndLeagueResult. Leaving the first page applies that answer and locks the button
 * again until this is done. The season on show is kept by EndedStarSeason until the last page is
 * left.
 */
#include "ui/competitions/StarLeagueEndSeasonScreen.h"

#include "backend/contract/CompetitionFunctions.h"
#include "career/Game.h"
#include "club/PlayerUserData.h"
#include "club/Team.h"
#include "competitions/EndedStarSeason.h"
#include "competitions/LeagueManager.h"
#include "data/CompetitionsDesignData.h"
#include "ui/club/UIPlayerStatsData.h"
#include "ui/competitions/CompetitionRewards.h"
#include "ui/competitions/UILeagueData.h"
#include "ui/framework/GridList.h"
#include "ui/framework/Screens.h"
#include "ui/framework/UIBottomBar.h"
#include "ui/framework/UINavigation.h"
#include "ui/framework/UISetters.h"

COMPONENT_TYPE(StarLeagueEndSeasonScreen)

namespace {

constexpr int32_t continueText = 10001196, loadingText = 10001487, newLeagueText = 10012055;

LeagueManager& League() { return *Game::instance->leagueManager; }

// The highest league of the month counts, or else the present one.
EndedStarSeason GetSeason() {
    if (auto kept = EndedStarSeason::Load()) return *kept;
    const Team& team = BaseGameManager::GetTeam();
    EndedStarSeason season{.playfabID = team.GetPlayfabID(), .stats = std::make_shared<PlayerStats>()};
    // The values are copied into a separate object, so season.stats is never null. Without a
    // monthly record it stays as it was created.
    if (const auto& player = team.data->playerUserData; player && player->monthlySeasonStats)
        *season.stats = *player->monthlySeasonStats;
    int32_t highest = season.stats->highestLeagueReached;
    season.leagueID = highest > 0 ? highest : League().GetCurrentLeagueDatabaseEntry()->ID;
    // Later calls get this same season back until Forget is called on the last page.
    season.Keep();
    return season;
}

}

void StarLeagueEndSeasonScreen::OnEnter() {
    UIScreen::OnEnter();
    SetState(State::Stats);
    EndedStarSeason season = GetSeason();
    stats->Setup(BaseGameManager::GetTeam(), *season.stats);
    previousLeague->Setup(season.leagueID);
    ShowReward(season.leagueID);
    // A result from an earlier visit would let the first page be left before the new answer has
    // come.
    mEndLeagueResult = nullptr;
    SetContinue(false);
    League().EndStarSeason([self = Ref(*this)](const PlayFabInterfaces::OnStarLeagueEndResult& result) {
        if (!self) return;
        self->mEndLeagueResult = std::make_shared<PlayFabInterfaces::OnStarLeagueEndResult>(result);
        self->SetContinue(true);
    });
}

void StarLeagueEndSeasonScreen::ShowReward(int32_t inLeagueID) {
    const auto& design = PlayFabInterfaces::StarLeagueDesignData::Instance();
    // A league that isn't listed gives a row equal to the size of the list, and so the base
    // reward. With the index {10, 11, 12}, league 11 gives row 1, and league 9 gives row 3.
    auto row = static_cast<size_t>(std::ranges::find(design.rewardLeagueIndex, inLeagueID) -
                                   design.rewardLeagueIndex.begin());
    ShowCompetitionReward(*rewards, row < design.rewardLeagueIndex.size()
                                        ? design.rewardsForHighestLeagueWon.at(row)
                                        : design.baseStarLeagueReward);
}

void StarLeagueEndSeasonScreen::SetState(State inState) {
    mState = inState;
    GameUtility::SetActive(stateContainers, true, Number(inState));
    GameUtility::SetActive(newLeagueContainers, inState == State::ShowNewLeague);
}

// The records change only now, so that the first page shows the month that is over.
void StarLeagueEndSeasonScreen::TakeResult() {
    SetContinue(false);
    League().OnEndStarSeason(*mEndLeagueResult, [self = Ref(*this)] {
        if (self) self->SetContinue(true);
    });
    // This is read as soon as OnEndStarSeason returns, not in its callback, so it relies on the
    // current league having changed by then.
    newLeague->Setup(League().GetCurrentLeagueDatabaseEntry()->ID);
    newLeagueLabel->SetText(Localisation::Localise(
        newLeagueText, {.stringValue1 = League().GetCurrentLeagueDatabaseEntry()->GetName()}));
}

void StarLeagueEndSeasonScreen::SetContinue(bool inIsReady) {
    UIBottomBar& bar = *UIManager::instance->navigation->bottomBar;
    bar.SetContinueButtonInteractable(inIsReady);
    bar.SetContinueButtonLabel(Localisation::Localise(inIsReady ? continueText : loadingText), !inIsReady);
}

UIManager::NavigationResult StarLeagueEndSeasonScreen::OnContinueButton() {
    if (mState == State::ShowNewLeague) {
        // The kept season is dropped only here, when all pages have been seen.
        EndedStarSeason::Forget();
        UIManager::instance->ChangeScreen(UIManager::Screen::HomeScreen, true);
    } else if (mState == State::Stats && mEndLeagueResult) {
        SetState(State::ShowRewards);
        TakeResult();
    } else if (mState == State::ShowRewards) {
        SetState(State::ShowNewLeague);
    }
    // A press on the first page before the result has come also ends here and changes nothing.
    return UIManager::NavigationResult::HandledByScreen;
}
