// When a step may show.

#include "career/App.h"
#include "career/Game.h"
#include "career/GameStateManager.h"
#include "career/TutorialManager.h"
#include "club/PlayerUserData.h"
#include "club/ScoutingUserData.h"
#include "club/Team.h"
#include "club/TrainingUserData.h"
#include "competitions/LeagueManager.h"
#include "competitions/LeagueUserData.h"
#include "economy/SponsorManager.h"
#include "net/online/NetworkManager.h"
#include "platform/base/Log.h"
#include "platform/scene/Object.h"
#include "ui/club/SquadScreen.h"
#include "ui/club/UIPlayerDialogBox.h"
#include "ui/match/MatchScreen.h"
#include "ui/shell/tutorial/TutorialMask.h"
#include "ui/shell/tutorial/UITutorialStep.h"
#include "ui/stadium/StadiumUpgradeScreen.h"
#include "ui/stadium/UIStadiumIncomeWidget.h"
#include "ui/stadium/UIStadiumRegionWidgets.h"
#include "ui/stadium/UIStadiumUpgradeCompleteWidget.h"

#include <algorithm>

namespace {

// HoldsOnSquadScreen completes this branch by its fixed number, whatever branch the waiting step
// belongs to.
constexpr int32_t trainingBranch = 4;
constexpr int32_t superLeague = 5;

// The current screen, if it is of this class.
template <class T> T* Current() { return dynamic_cast<T*>(UIManager::instance->CurrentScreen()); }

bool IsCritical(const Footballer& inFootballer) {
    return inFootballer.GetUserData()->fitness == FootballerFitness::Critical;
}

// Marks a card as a target. The scene can't do this, because which card it is depends on the squad.
template <class T> void Mark(UISquadFootballerWidget& ioCard, int32_t inTutorialID) {
    // A card that already has such a target gets the new ID written over the old one. Steps are
    // tested again and again, and without the search each test would add one more component.
    Object& object = ioCard.GetObject();
    T* target = object.Find<T>();
    (target ? *target : object.Add<T>()).tutorialId = inTutorialID;
}

}

// Searches the cards of the starting eleven, after a refresh so that they show the present
// line-up. The search runs backwards: if the cards at 2 and 7 both fit, the one at 7 is returned.
// Cards without a footballer are passed over. The result is null if none fits or if the squad
// screen isn't the current one, so callers have to test it.
UISquadFootballerWidget* UITutorialStep::FindStarter(const std::function<bool(const Footballer&)>& inFits) {
    auto* screen = Current<SquadScreen>();
    if (!screen) return nullptr;
    screen->RefreshData();
    const auto& cards = screen->startingElevenPlayers;
    auto found = std::find_if(cards.rbegin(), cards.rend(), [&](const auto& card) {
        return card && card->GetFootballer() && inFits(*card->GetFootballer());
    });
    return found != cards.rend() ? found->Find() : nullptr;
}

// For conditions that waiting won't mend: the whole branch counts as done, not just this step. The
// result is false so that HoldsConditions can return it directly as its own answer.
bool UITutorialStep::EndOwnBranch() const {
    Game::instance->tutorialManager->SetBranchComplete(branchID);
    return false;
}

// The user first looks at a finished stand or at the stadium's income.
bool UITutorialStep::IsStadiumPanelOpen() {
    const auto* stadium = Current<StadiumUpgradeScreen>();
    return stadium && (stadium->completePanel->GetObject().IsActiveWithParents() ||
                       stadium->cashWidget->IsIncomeShown());
}

bool UITutorialStep::CanShow(int32_t) {
    // Cleared first, so that it ends up true only if each condition held and nothing but the
    // button was missing.
    mLacksTarget = false;
    // The order matters. During an online match HoldsConditions isn't even called, because it can
    // complete branches and mark cards.
    if (App::instance->networkManager->IsPlayingOnlineMatch() || !HoldsConditions()) return false;
    mLacksTarget = usesButtonTarget && !HasButtonTarget();
    return !mLacksTarget;
}

bool UITutorialStep::HasButtonTarget() {
    // The mark has to be on the card before the mask is asked for a target with this ID below.
    if (Has(StepAction::OpenPlayerProfile)) {
        auto* card = FindStarter([](const Footballer& each) { return each.CanUpgrade(false); });
        if (!card) return false;
        Mark<TutorialButtonMaskTarget>(*card, ID);
    }
    // A missing target is logged once per step, since the flag is set by the first report. The
    // flag is touched only after HasTarget has failed, so a target that is merely hidden doesn't
    // use up the one report.
    if (buttonMask->TrySetupTarget(ID)) return true;
    // A target that is only hidden or locked may still become available.
    if (!buttonMask->HasTarget(ID) && !std::exchange(mHasLoggedMissingTarget, true))
        Log::Error("No TutorialButtonMaskTarget set on an object in the screen with ID: " +
                   std::to_string(ID));
    return false;
}

// Goes through the step's actions and stops at the first that fails. An action the step doesn't
// have is passed over, while the tests of the match panel and the stadium panels apply to steps of
// either kind. The squad screen comes last, because its tests put marks on cards and those should
// appear only when everything else holds.
bool UITutorialStep::HoldsConditions() {
    const SaveData& data = *BaseGameManager::GetTeam().data;
    const TutorialManager& tutorial = *Game::instance->tutorialManager;
    const auto* match = Current<MatchScreen>();
    // Decides alone: none of the later conditions is looked at for a half-time step.
    if (Has(StepAction::ShowAtHalfTime)) return match && match->ActivePanel() == MatchScreen::Panel::HalfTime;
    // Limits the step only while the match screen is the current one. There an ordinary step needs
    // the Match panel and a step for substitutions the Squad panel.
    auto panel = Has(StepAction::ShowOnSubsScreen) ? MatchScreen::Panel::Squad : MatchScreen::Panel::Match;
    if (match && match->ActivePanel() != panel) return false;
    if (IsStadiumPanelOpen()) return false;
    if (const auto* stadium = Current<StadiumUpgradeScreen>();
        stadium && Has(StepAction::ShowOnWorldMapScreen) &&
        !stadium->reigonSelectionWidget->GetObject().IsActiveWithParents())
        return false;
    if (Has(StepAction::ShowIfBranchComplete) && !tutorial.IsBranchCompleted(branchCompleteID)) return false;
    // Injuries or an unfinished main tutorial only make the step wait. They are tested before the
    // sponsor, so that the branch isn't completed while the step still has to wait for them.
    if (Has(StepAction::ShowIfNoSponsor)) {
        if (!BaseGameManager::GetTeam().squadManager.GetInjuredFootballers().empty() ||
            !tutorial.IsMainTutorialFinished())
            return false;
        if (!Game::instance->sponsorManager->IsMissingShirtSponsor()) return EndOwnBranch();
    }
    // Unlike ShowIfNoSponsor, this hides the step but leaves its branch open.
    if (Has(StepAction::SponsorScreen) && !Game::instance->sponsorManager->IsMissingShirtSponsor())
        return false;
    if (Has(StepAction::ShowIfNotScouting) && data.scoutingUserData->state != ScoutingState::Available)
        return EndOwnBranch();
    if (Has(StepAction::ShowIfPlayerSellingAvailable) &&
        BaseGameManager::GetTeam().squadManager.IsSquadThin())
        return false;
    if (Has(StepAction::ShowInNewGameStateOnly) &&
        Game::instance->gameStateManager->GetState() != GameStateKind::NewGameState)
        return false;
    const CareerLeagueData* league = Game::instance->leagueManager->GetCareerLeagueData();
    if (Has(StepAction::ShowOnSuperLeagueScreen) && (!league || league->leagueID != superLeague))
        return false;
    const auto& stats = data.playerUserData->allTimeStats;
    // A user without statistics counts as having played 0 matches. With a matchCount of 3 the step
    // waits at 2 matches and may show at 3.
    if (Has(StepAction::WaitForMatchCount) && (stats ? stats->gamesPlayed : 0) < matchCount) return false;
    if (Has(StepAction::ShowOnlyForLeagueMatches) &&
        App::instance->networkManager->GetMatchType() != MatchType::CareerLeagueMatch)
        return false;
    return HoldsOnSquadScreen();
}

// The tests of the dialog apply only while the squad screen is current. The later ones rely on
// FindStarter, which finds nobody on another screen: ShowIfNoPlayersAreUnfit then passes, while
// ShowIfPlayerUnfit and HighlightCaptain fail.
bool UITutorialStep::HoldsOnSquadScreen() {
    if (auto* screen = Current<SquadScreen>()) {
        const UIPlayerDialogBox& dialog = *screen->playerDialogBox;
        if (Has(StepAction::DontShowIfSquadScreenDialogActive) && dialog.IsVisible()) return false;
        if (Has(StepAction::CheckForTrainingActive)) {
            if (!dialog.IsVisible() || !dialog.trainingContainer ||
                !dialog.trainingContainer->IsActiveWithParents())
                return false;
            // With a training job under way there is nothing left to teach, so the training branch
            // is completed instead of shown.
            if (!BaseGameManager::GetTeam().data->trainingUserData->trainingJobs.empty()) {
                Game::instance->tutorialManager->SetBranchComplete(trainingBranch);
                return false;
            }
        }
    }
    if (Has(StepAction::ShowIfNoPlayersAreUnfit) && FindStarter(IsCritical)) return false;
    if (Has(StepAction::ShowIfPlayerUnfit)) {
        auto* card = FindStarter(IsCritical);
        if (!card) return false;
        Mark<TutorialMaskTarget>(*card, ID);
    }
    if (Has(StepAction::HighlightCaptain)) {
        int32_t captain = BaseGameManager::GetTeam().GetCaptainID();
        // A captain who isn't among the starters has no card here, and the step waits.
        auto* card = FindStarter([=](const Footballer& each) { return each.databaseId == captain; });
        if (!card) return false;
        Mark<TutorialMaskTarget>(*card, ID);
    }
    return true;
}
