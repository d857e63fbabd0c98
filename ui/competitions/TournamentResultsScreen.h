#pragma once

#include "competitions/CompetitionsDatabase.h"
#include "ui/framework/UIScreen.h"

class GridList;
class Label;
class TrophyController;
class UICompetitionsData;

// How far the club has come in a cup, and what that brings: it is claimed on entering.
class TournamentResultsScreen : public UIScreen {
public:
    using Competition = CompetitionsDatabase::Competition;

    COMPONENT(TournamentResultsScreen, UIScreen, competitionsData, positionLabel, rewardsGrid,
              winnerContainers, winnerDisableElements, trophyController)
    Required<UICompetitionsData> competitionsData;
    Required<Label> positionLabel;
    Required<GridList> rewardsGrid;
    std::vector<Ref<Object>> winnerContainers, winnerDisableElements; // only for him, only for others

    Ref<TrophyController> trophyController; // the winner's

    void SetupCompetition(Competition inCompetition) { mCompetition = inCompetition; }
    // At once where that was done before.
    static void ClaimRewards(Competition inCompetition, std::function<void()> inOnComplete);

    void OnEnter() override;
    void OnExit() override;
    UIManager::NavigationResult OnContinueButton() override;

private:
    void ShowRewards(CompetitionsDatabase::Classification inPlace);

    Competition mCompetition = Competition::Count;
};
