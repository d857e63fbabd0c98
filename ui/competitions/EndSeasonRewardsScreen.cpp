/*
 * Leads the user through the end of a season in steps that only move forward, held in mState.
 * Entering fills the results widget from the previous-season fields of LeagueUserData and starts
 * at Rewards. Each press of continue then asks GetNextState for the next step that applies, and
 * SetState switches the containers to it. LeagueInfo is the last step: there the summary dialog
 * may use up presses before the screen hands over to the default navigation.
 */
#include "ui/competitions/EndSeasonRewardsScreen.h"

#include "app/EndSeasonState.h"
#include "career/Game.h"
#include "career/GameStateManager.h"
#include "club/Team.h"
#include "competitions/LeagueManager.h"
#include "competitions/LeagueUserData.h"
#include "data/Databases.h"
#include "data/NumberFormat.h"
#include "ui/club/trophies/TrophyController.h"
#include "ui/competitions/CompetitionRewards.h"
#include "ui/competitions/UILeagueData.h"
#include "ui/competitions/UILeagueTeamEntry.h"
#include "ui/competitions/UIMidAndPostSeasonLeagueSummaryDialog.h"
#include "ui/economy/UIRewardItem.h"
#include "ui/framework/GridList.h"
#include "ui/framework/UIBottomBar.h"
#include "ui/framework/UILayout.h"
#include "ui/framework/UINavigation.h"
#include "ui/framework/UIServices.h"
#include "ui/framework/UISetters.h"

COMPONENT_TYPE(UIEndSeasonRewardsLeagueResultsWidget)
COMPONENT_TYPE(EndSeasonRewardsScreen)

using LeagueEntry = LeaguesDatabase::LeagueDatabaseEntry;
using Reward = CompetitionsDatabase::CompetitionReward;
using Zone = LeaguesDatabase::PointZone;

namespace {

constexpr int32_t placeText = 10012046;

// Dereferenced unchecked, as is the league in GetLeague: this screen needs existing league data
// and valid league IDs.
const LeagueUserData& League() { return *Game::instance->leagueManager->GetLeagueData(); }
const LeagueEntry& GetLeague(int32_t inID) { return *Databases::Get().leaguesDatabase->GetLeague(inID); }

// The place counts from 0 and is the index into the rewards of the league just played, not of the
// new one. A place outside that list makes at() throw.
const Reward& GetReward() {
    return GetLeague(League().previousLeagueID)
        .rewards.at(static_cast<size_t>(League().previousSeasonPlayerPosition));
}

// Looks at the reward for the final place, so the ticket step and the rewards shown come from the
// same entry.
bool HasTicket() {
    const auto& types = GetReward().rewardType;
    return std::ranges::find(types, CompetitionsDatabase::ItemType::SuperLeagueCupTicket) != types.end();
}

}

void UIEndSeasonRewardsLeagueResultsWidget::OnEnter() {
    const LeagueUserData& league = League();
    // The stored place counts from 0, so a stored 0 is formatted as 1.
    positionLabel->SetText(Localisation::Localise(
        placeText, {.stringValue1 = Localisation::Localise(GetLeague(league.previousLeagueID).nameID),
                    .stringValue2 = GameUtility::FormatPosition(league.previousSeasonPlayerPosition + 1)}));
    // By now careerLeagueData may name the new league already; the one just finished is kept in
    // previousLeagueID.
    leagueData->Setup(league.previousLeagueID);
    nextLeagueData->Setup(league.careerLeagueData->leagueID);
    ShowOutcome();
    ShowTable();
    ShowRewards();
}

void UIEndSeasonRewardsLeagueResultsWidget::ShowOutcome() {
    const LeagueUserData& league = League();
    Zone result = league.previousSeasonResult;
    bool hasPromoted = league.HasPromoted(BaseGameManager::GetTeam().GetPlayfabID());
    bool hasMoved = league.careerLeagueData->leagueID != league.previousLeagueID;
    // The order of the cases matters. A play-off comes first, because its zone doesn't tell who
    // won it; HasPromoted does. A champion who also moves up gets the champion's text, not the
    // promotion's. Whether the league changed is asked before the direction, so a club in the
    // relegation zone whose league ID stays the same gets noChangeContainer.
    auto* shown = result == Zone::Playoffs
                      ? hasPromoted ? &wonPromotionPlayoffContainer : &lostPromotionPlayoffContainer
                  : result == Zone::Champion ? &championContainer
                  : !hasMoved                ? &noChangeContainer // also at the top and bottom league
                  : hasPromoted              ? &promotionContainer
                                             : &relegationContainer;
    // Compares addresses, so exactly the chosen list is switched on and whatever an earlier visit
    // left on is switched off.
    for (auto* container : {&promotionContainer, &noChangeContainer, &relegationContainer, &championContainer,
                            &wonPromotionPlayoffContainer, &lostPromotionPlayoffContainer})
        GameUtility::SetActive(*container, container == shown);
    leagueData->GetObject().SetActive(hasMoved);
    GameUtility::SetActive(movedContainer, hasMoved);
    // Shown for a lost play-off as well, since only a plain relegation counts as a fall here.
    GameUtility::SetActive(stayedOrRoseContainer, shown != &relegationContainer);
    // HasPromoted can be true while the league ID stays the same; that combination is what marks
    // the top league. The next line does the same for the lowest league, with the relegation zone.
    GameUtility::SetActive(noChangeBecauseIsInTopLeagueContainer, !hasMoved && hasPromoted);
    GameUtility::SetActive(noChangeBecauseIsInLowestLeagueContainer, !hasMoved && result == Zone::Relegation);
}

void UIEndSeasonRewardsLeagueResultsWidget::ShowTable() {
    const auto& season = Game::instance->gameStateManager->GetState<EndSeasonState>()->GetFinalTable();
    GameUtility::SetActive(tableContainer, season != nullptr);
    if (!season) return;
    auto standings = season->BuildStandingsData({}, BaseGameManager::GetTeam().GetPlayfabID());
    const UILeagueTeamEntry* own = nullptr;
    // Rows are reused: they are hidden first, then taken again one by one and switched on, so a
    // shorter table leaves no old rows visible.
    table->HideAllEntries();
    for (size_t place = 0; place < standings.size(); place++) {
        auto* row = table->GetOrCreateNextItem<UILeagueTeamEntry>();
        row->Setup(standings[place], static_cast<int32_t>(place), &GetLeague(League().previousLeagueID));
        row->GetObject().SetActive(true);
        // Both places count from 0. The pointer stays null if the user's place isn't in the
        // standings, and then nothing is scrolled.
        if (static_cast<int32_t>(place) == League().previousSeasonPlayerPosition) own = row;
    }
    if (!own) return;
    // Scrolls to the user's club, in case not all rows fit.
    Rectangle::LayOutAll();
    // Needs the layout pass just before it, because rows that were only now created or switched on
    // have no final position to scroll to.
    GameUtility::SnapScrollRectTo(Rectangle::Of(own->GetObject()), tableScroll.Find(),
                                  GameUtility::AnchorType::Y, GameUtility::AnchorLocation::CenterVertical);
}

void UIEndSeasonRewardsLeagueResultsWidget::ShowRewards() {
    ShowCompetitionReward(*rewardsGrid, GetReward());
    const Reward& rival = GetLeague(League().previousLeagueID).rivalReward;
    // Beating the rival isn't enough: a league without a rival reward would show an empty box.
    bool isBeaten = League().previousSeasonBeatRival && !rival.rewardType.empty();
    GameUtility::SetActive(rivalContainer, isBeaten);
    if (isBeaten) ShowCompetitionReward(*rivalReward, rival, 0);
}

void EndSeasonRewardsScreen::OnEnter() {
    constexpr float rewardDelay = 3;
    UIScreen::OnEnter();
    endSeasonLeagueSummaryDialog->Hide();
    // The widget is a plain component, not a screen, so its OnEnter is called from here.
    leagueResultsWidget->OnEnter();
    bool hasPromoted = League().HasPromoted(BaseGameManager::GetTeam().GetPlayfabID());
    GameUtility::SetActive(confetti, hasPromoted);
    GameUtility::SetActive(rays, !League().HasRelegated());
    if (hasPromoted) uiServices.playSound("Promotion");
    // Has to come before ShowNextStep, which works out the following step from mState; the value
    // left by an earlier visit would give the wrong label.
    SetState(State::Rewards);
    ShowNextStep();
    StartRoutine(HoldContinue(rewardDelay));
}

void EndSeasonRewardsScreen::OnExit() {
    GameUtility::SetActive(confetti, false);
    if (trophyController) trophyController->OnExit();
    UIScreen::OnExit();
}

// Switches the containers of all steps at once, so a step needs no cleaning up by the one before.
// The trophy and the summary dialog are set up only when their step is reached.
void EndSeasonRewardsScreen::SetState(State inState) {
    mState = inState;
    GameUtility::SetActive(rewardContainers, inState == State::Rewards);
    GameUtility::SetActive(goldenTicketContainers, inState == State::GoldenTicket);
    GameUtility::SetActive(championContainers, inState == State::Champion);
    GameUtility::SetActive(ground, inState != State::Champion);
    if (inState == State::Champion) ShowTrophy();
    if (inState != State::LeagueInfo) return;
    endSeasonLeagueSummaryDialog->Setup();
    endSeasonLeagueSummaryDialog->Show();
}

void EndSeasonRewardsScreen::ShowNextStep() {
    constexpr int32_t ticketText = 10025000, trophyText = 10025001;
    State next = GetNextState();
    // Worked out once, at Rewards. A champion with a ticket reads about the ticket, a champion
    // without one about the trophy. With neither, the label is hidden and the trophy text set
    // below isn't seen.
    GameUtility::SetActive(nextStepLabel, next != State::LeagueInfo);
    GameUtility::SetTextOptional(
        nextStepLabel, Localisation::Localise(next == State::GoldenTicket ? ticketText : trophyText));
}

void EndSeasonRewardsScreen::ShowTrophy() {
    int32_t league = League().previousLeagueID;
    GameUtility::SetTextOptional(championLeagueLabel, GetLeague(league).GetName());
    if (trophyController)
        trophyController->Setup(CompetitionsDatabase::Competition::CareerLeague, true, league, true);
}

// Relies on the order of State. A champion with a ticket goes Rewards, GoldenTicket, Champion,
// LeagueInfo; a club with neither goes from Rewards straight to LeagueInfo. The champion of a
// league marked isSuperStarLeague skips the trophy step.
EndSeasonRewardsScreen::State EndSeasonRewardsScreen::GetNextState() const {
    bool isChampion = League().previousSeasonResult == Zone::Champion &&
                      !GetLeague(League().previousLeagueID).isSuperStarLeague;
    if (mState == State::Rewards && HasTicket()) return State::GoldenTicket;
    if (mState < State::Champion && isChampion) return State::Champion;
    return State::LeagueInfo;
}

UIManager::NavigationResult EndSeasonRewardsScreen::OnContinueButton() {
    constexpr float championDelay = 2;
    if (mState == State::LeagueInfo) {
        // While SkipMove returns true, the press is spent on the dialog and the screen stays open.
        if (endSeasonLeagueSummaryDialog->SkipMove()) return UIManager::NavigationResult::HandledByScreen;
        return UIScreen::OnContinueButton();
    }
    SetState(GetNextState());
    // Checks the state just entered, so the longer look at the trophy applies only to that step.
    if (mState == State::Champion) StartRoutine(HoldContinue(championDelay));
    return UIManager::NavigationResult::HandledByScreen;
}

// Locks the continue button for the given time: 3 seconds on entering, 2 at the trophy.
Routine EndSeasonRewardsScreen::HoldContinue(float inSeconds) {
    UIBottomBar& bar = *UIManager::instance->navigation->bottomBar;
    bar.SetContinueButtonInteractable(false);
    co_await Seconds(inSeconds);
    bar.SetContinueButtonInteractable(true);
}
