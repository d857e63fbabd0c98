#include "ui/competitions/CupScreen.h"

#include "app/CountdownLabels.h"
#include "app/Game.h"
#include "app/TimeFormat.h"
#include "app/UISetters.h"
#include "competitions/CompetitionData.h"
#include "competitions/LeagueManager.h"
#include "ui/competitions/GroupStageScreen.h"
#include "ui/competitions/UICompetitionsData.h"
#include "ui/competitions/UIKnockoutWidget.h"

COMPONENT_TYPE(CupScreen)

namespace {

std::shared_ptr<KnockoutData> GetKnockout(CompetitionDataBase* inRecord) {
    if (auto* cup = dynamic_cast<CareerCupData*>(inRecord)) return cup->knockoutData;
    auto* mixed = dynamic_cast<MixedCompetitionDataBase*>(inRecord);
    return mixed && mixed->sharedData ? mixed->sharedData->knockoutData : nullptr;
}

}

void CupScreen::OnStart() {
    UIScreen::OnStart();
    GameUtility::AddOnClickListener(groupStageButton, [this] { GoToGroupStageScreen(); });
}

void CupScreen::OnEnter() {
    UIScreen::OnEnter();
    GameUtility::ForEach(competitionsData, [&](UICompetitionsData& header) { header.Setup(mCompetition); });
    GameUtility::SetActive(toggleContainers, mCompetition != Competition::Cup);

    auto record = Game::instance->leagueManager->GetCompetition(mCompetition);
    auto knockout = GetKnockout(record.get());
    GameUtility::SetActive(knockoutWidget, knockout != nullptr);
    GameUtility::SetActive(waitingForResultsContainer, !knockout || !knockout->IsSetup());
    if (!knockout || knockout->matchData.empty()) return;
    knockoutWidget->Setup(knockout, mCompetition);
    knockoutWidget->CenterOnPlayerWidget();
    if (drawTimerText)
        GameUtility::AutoUpdateTimer(
            record->GetTimeSpanToMatchStart(&knockout->matchData[0]), nullptr,
            [](TimeSpan left) {
                return GameUtility::GetSimpleTimeSpanString(left, GameUtility::SpanStyle::ShortHand);
            },
            {drawTimerText});
}

void CupScreen::GoToGroupStageScreen() {
    UIManager::instance->ChangeScreen<GroupStageScreen>(
        false, [kind = mCompetition](GroupStageScreen& screen) { screen.SetupCompetition(kind); });
}
