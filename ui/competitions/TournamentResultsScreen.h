#pragma once

#include "competitions/CompetitionsDatabase.h"
#include "ui/framework/UIScreen.h"

class GridList;
class Label;
class TrophyController;
class UICompetitionsData;

// How far the club has come in a cup, and its rewards, which are claimed when the screen opens.
class TournamentResultsScreen : public UIScreen {
public:
    using Competition = CompetitionsDatabase::Competition;

    COMPONENT(TournamentResultsScreen, UIScreen, competitionsData, positionLabel, rewardsGrid,
              winnerContainers, winnerDisableElements, trophyController)
    Required<UICompetitionsData> competitionsData;
    Required<Label> positionLabel;
    Required<GridList> rewardsGrid;
    std::vector<Ref<Object>> winnerContainers, winnerDisableElements; // for the winner, and for all others

    Ref<TrophyController> trophyController; // only for the winner

    void SetupCompetition(Competition inCompetition) { mCompetition = inCompetition; }
    // Calls back at once if the rewards have already been claimed.
    static void ClaimRewards(Competition inCompetition, std::function<void()> inOnComplete);

    void OnEnter() override;
    void OnExit() override;
    UIManager::NavigationResult OnContinueButton() override;

private:
    void ShowRewards(CompetitionsDatabase::Classification inPlace);

    Competition mCompetition = Competition::Count;
};
