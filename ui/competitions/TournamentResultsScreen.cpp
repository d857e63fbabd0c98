/*
 * Shows the place reached in one cup and the reward for it, and claims that reward on entering.
 * SetupCompetition has to be called first, because the place, the texts and the reward are all
 * looked up by mCompetition. The reward on show comes from the competitions database, while the
 * claim goes through LeagueManager. The continue button is locked until the claim has called back.
 */
#include "ui/competitions/TournamentResultsScreen.h"

#include "career/Game.h"
#include "career/GameStateManager.h"
#include "competitions/LeagueManager.h"
#include "competitions/LeagueUserData.h"
#include "competitions/RoundText.h"
#include "data/Databases.h"
#include "economy/FinancesManager.h"
#include "platform/ui/Rectangle.h"
#include "ui/club/trophies/TrophyController.h"
#include "ui/competitions/CompetitionRewards.h"
#include "ui/competitions/UICompetitionsData.h"
#include "ui/economy/UIRewardItem.h"
#include "ui/framework/GridList.h"
#include "ui/framework/UIBottomBar.h"
#include "ui/framework/UINavigation.h"
#include "ui/framework/UISetters.h"

COMPONENT_TYPE(TournamentResultsScreen)

using Place = CompetitionsDatabase::Classification;

namespace {

constexpr int32_t championText = 10001406, finalistText = 10001407, semiFinalText = 10001570,
                  groupText = 10001340, outText = 10001462, continueText = 10001196, claimingText = 10001571;

void SetContinue(bool inIsReady) {
    UIBottomBar& bar = *UIManager::instance->navigation->bottomBar;
    bar.SetContinueButtonInteractable(inIsReady);
    bar.SetContinueButtonLabel(Localisation::Localise(inIsReady ? continueText : claimingText), !inIsReady);
}

std::string GetPlaceText(Place inPlace, int32_t inMaxRound) {
    switch (inPlace) {
    case Place::Champion:
        return Localisation::Localise(championText);
    case Place::Round1:
        return Localisation::Localise(finalistText);
    case Place::Round2:
        return Localisation::Localise(semiFinalText);
    case Place::GroupStage:
        return Localisation::Localise(groupText);
    default:
        // The higher the number of the place, the earlier the club went out. With inMaxRound 5, a
        // place numbered 4 gives round 5 - 4 + 1 = 2, which GetRoundText shows as number 3.
        return Localisation::Localise(outText) + " " +
               GetRoundText(inMaxRound - Number(inPlace) + 1, inMaxRound);
    }
}

}

void TournamentResultsScreen::ClaimRewards(Competition inCompetition, std::function<void()> inOnComplete) {
    LeagueManager& league = *Game::instance->leagueManager;
    auto cup = league.GetCompetition(inCompetition);
    // A cup without data doesn't count as claimed, so the claim is still made. The callback is
    // called here without a test and mustn't be empty.
    if (cup && cup->hasClaimedRewards) return inOnComplete();
    league.ClaimCompetitionRewards(inCompetition, std::move(inOnComplete));
}

void TournamentResultsScreen::OnEnter() {
    UIScreen::OnEnter();
    const LeagueManager& league = *Game::instance->leagueManager;
    auto cup = league.GetCompetition(mCompetition);
    Place place = league.GetClassification(mCompetition);
    competitionsData->Setup(mCompetition);
    positionLabel->SetText(GetPlaceText(place, cup ? cup->GetMaxRoundNumber() : 0));
    GameUtility::SetActive(winnerContainers, place == Place::Champion);
    GameUtility::SetActive(winnerDisableElements, place != Place::Champion);
    ShowRewards(place);
    if (trophyController && place == Place::Champion) trophyController->Setup(mCompetition, true);
    // The lock has to come before the claim. ClaimRewards may call back at once, and locking
    // afterwards would leave the button locked for good.
    SetContinue(false);
    ClaimRewards(mCompetition, [] { SetContinue(true); });
}

void TournamentResultsScreen::OnExit() {
    if (trophyController) trophyController->OnExit();
    UIScreen::OnExit();
}

void TournamentResultsScreen::ShowRewards(Place inPlace) {
    // Cleared first, so that the grid stays empty rather than showing an earlier cup if one of the
    // searches below finds nothing.
    rewardsGrid->HideAllEntries();
    const auto& cups = Databases::Get().competitionsDatabase->data;
    auto cup =
        std::ranges::find(cups, mCompetition, &CompetitionsDatabase::CompetitionDatabaseEntry::competition);
    if (cup == cups.end()) return;
    auto reward =
        std::ranges::find(cup->rewards, inPlace, &CompetitionsDatabase::CompetitionReward::classification);
    if (reward == cup->rewards.end()) return;
    ShowCompetitionReward(*rewardsGrid, *reward);
    // Money and influence fly from where they are shown.
    for (size_t i = 0; i < reward->rewardType.size(); i++) {
        using enum CompetitionsDatabase::ItemType;
        // Entry i of the grid is taken to show rewardType[i], so ShowCompetitionReward must have
        // filled the grid before, in the same order.
        Rectangle& item = Rectangle::Of(rewardsGrid->Get<UIRewardItem>(static_cast<int32_t>(i))->GetObject());
        if (reward->rewardType[i] == Money) Game::instance->financesManager->SetParticleTranforms(item);
        if (reward->rewardType[i] == Influence)
            Game::instance->financesManager->SetParticleTranforms({}, {}, item);
    }
}

UIManager::NavigationResult TournamentResultsScreen::OnContinueButton() {
    // Away from the club the screen is a step in the flow of the game, and the base class handles
    // the button. At the club it acts like the back button.
    if (Game::instance->gameStateManager->GetState() != GameState::State::FrontendState)
        return UIScreen::OnContinueButton();
    UIManager::instance->OnBackButton();
    return UIManager::NavigationResult::HandledByScreen;
}
