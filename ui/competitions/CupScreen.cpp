/*
 * Draws the knockout of one cup and keeps it up to date. Entering makes the cup current and calls
 * ShowDraw, which OnUpdate also hands to MatchFlow::Follow as the callback for redrawing. In the
 * match flow, ShowDraw also calls MatchFlow::Offer, and the continue button goes to MatchFlow
 * rather than to the default navigation.
 */
#include "ui/competitions/CupScreen.h"

#include "career/Game.h"
#include "competitions/CompetitionData.h"
#include "competitions/LeagueManager.h"
#include "data/TimeFormat.h"
#include "ui/competitions/GroupStageScreen.h"
#include "ui/competitions/MatchFlow.h"
#include "ui/competitions/UICompetitionsData.h"
#include "ui/competitions/UIKnockoutWidget.h"
#include "ui/framework/CountdownLabels.h"
#include "ui/framework/UISetters.h"

COMPONENT_TYPE(CupScreen)

namespace {

// A career cup holds its knockout in its own record; for others it comes from the shared data. A
// null record fails the cast and takes the second way too. The result may be null.
std::shared_ptr<KnockoutData> GetKnockout(const LeagueManager& inManager,
                                          CompetitionsDatabase::Competition inCompetition,
                                          CompetitionDataBase* inRecord) {
    if (auto* cup = dynamic_cast<CareerCupData*>(inRecord)) return cup->knockoutData;
    auto matches = inManager.GetCompetitionSharedData(inCompetition);
    return matches ? matches->knockoutData : nullptr;
}

}

void CupScreen::OnStart() {
    UIScreen::OnStart();
    GameUtility::AddOnClickListener(groupStageButton, [this] { GoToGroupStageScreen(); });
}

UIManager::NavigationResult CupScreen::OnContinueButton() {
    if (!mIsMatchFlow) return UIScreen::OnContinueButton();
    MatchFlow::Continue(mCompetition);
    return UIManager::NavigationResult::HandledByScreen;
}

void CupScreen::OnEnter() {
    UIScreen::OnEnter();
    mCompetition.MakeCurrent();
    // Reset before ShowDraw, so that each visit centres the view again.
    mIsCentred = false;
    ShowDraw();
}

void CupScreen::OnUpdate() {
    UIScreen::OnUpdate();
    MatchFlow::Follow(mCompetition, *this, [this] { ShowDraw(); });
}

void CupScreen::ShowDraw() {
    if (mIsMatchFlow) MatchFlow::Offer(mCompetition);
    GameUtility::ForEach(competitionsData, [&](UICompetitionsData& header) { header.Setup(mCompetition); });
    auto record = Game::instance->leagueManager->GetCompetition(mCompetition);
    GameUtility::SetActive(toggleContainers,
                           mCompetition != Competition::Cup && record && record->HasGroupStage());
    auto knockout = GetKnockout(*Game::instance->leagueManager, mCompetition, record.get());
    GameUtility::SetActive(knockoutWidget, knockout != nullptr);
    GameUtility::SetActive(waitingForResultsContainer, !knockout || !knockout->IsSetup());
    // An empty draw has to stop here, since the timer below reads the first match.
    if (!knockout || knockout->matchData.empty()) return;
    knockoutWidget->Setup(knockout, mCompetition);
    // exchange returns the old flag and sets it: the first draw with matches centres, later
    // redraws keep the user's scroll position.
    if (!std::exchange(mIsCentred, true)) knockoutWidget->CenterOnPlayerWidget();
    if (drawTimerText)
        GameUtility::AutoUpdateTimer(record->GetTimeSpanToMatchStart(&knockout->matchData[0]), nullptr,
                                     GameUtility::GetShortTimeSpanString, {drawTimerText});
}

void CupScreen::GoToGroupStageScreen() {
    // The flag goes along, so that the group stage is opened in the same flow.
    UIManager::instance->ChangeScreen<GroupStageScreen>(
        false, [kind = mCompetition, isMatchFlow = mIsMatchFlow](GroupStageScreen& screen) {
            screen.SetupCompetition(kind, isMatchFlow);
        });
}
