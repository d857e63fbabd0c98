#pragma once

#include "competitions/LeaguesDatabase.h"
#include "ui/framework/UIScreen.h"

class GridList;
class Label;
class ScrollView;
class TrophyController;
class UILeagueData;
class UIMidAndPostSeasonLeagueSummaryDialog;
class UIRewardItem;

// What a season has brought: how it ended, the final table, and what the backend has paid.
class UIEndSeasonRewardsLeagueResultsWidget : public Component {
public:
    COMPONENT(UIEndSeasonRewardsLeagueResultsWidget, Component, positionLabel, leagueData, nextLeagueData,
              movedContainer, stayedOrRoseContainer, promotionContainer, noChangeContainer,
              relegationContainer, championContainer, wonPromotionPlayoffContainer,
              lostPromotionPlayoffContainer, noChangeBecauseIsInTopLeagueContainer,
              noChangeBecauseIsInLowestLeagueContainer, tableContainer, tableScroll, table, rewardsGrid,
              rivalReward, rivalContainer)

    Required<Label> positionLabel;
    Required<UILeagueData> leagueData, nextLeagueData; // only the second is shown if the club stays
    Ref<Object> movedContainer;
    std::vector<Ref<Object>> stayedOrRoseContainer;
    // The outcome in a word: only one of these is shown.
    std::vector<Ref<Object>> promotionContainer, noChangeContainer, relegationContainer, championContainer,
        wonPromotionPlayoffContainer, lostPromotionPlayoffContainer;
    // Why the club stays in spite of its place
    std::vector<Ref<Object>> noChangeBecauseIsInTopLeagueContainer, noChangeBecauseIsInLowestLeagueContainer;
    Ref<Object> tableContainer; // hidden on devices that don't have the final table
    Ref<ScrollView> tableScroll;
    Required<GridList> table;
    Required<GridList> rewardsGrid;
    Required<UIRewardItem> rivalReward;
    Ref<Object> rivalContainer;

    void OnEnter();

private:
    void ShowOutcome();
    void ShowTable();
    void ShowRewards();
};

// The end of a season, step by step: the rewards, a ticket for the Super League Cup if one was won, the
// trophy if the club is champion, and the club's place among the leagues.
class EndSeasonRewardsScreen : public UIScreen {
public:
    CLASS_ENUM(State, Rewards, GoldenTicket, Champion, LeagueInfo)

    COMPONENT(EndSeasonRewardsScreen, UIScreen, leagueResultsWidget, rewardContainers, goldenTicketContainers,
              championContainers, championLeagueLabel, endSeasonLeagueSummaryDialog, confetti,
              trophyController, ground, rays, nextStepLabel)

    Required<UIEndSeasonRewardsLeagueResultsWidget> leagueResultsWidget;
    std::vector<Ref<Object>> rewardContainers, goldenTicketContainers,
        championContainers; // each for its state
    Required<UIMidAndPostSeasonLeagueSummaryDialog> endSeasonLeagueSummaryDialog;
    Ref<Label> championLeagueLabel;
    Ref<Object> confetti; // shown after a promotion
    Ref<TrophyController> trophyController;
    Ref<Object> ground; // hides the trophy until it is handed over
    Ref<Object> rays;   // shown unless the club is relegated
    Ref<Label> nextStepLabel;

    void OnEnter() override;
    void OnExit() override;
    UIManager::NavigationResult OnContinueButton() override;

private:
    void SetState(State inState);
    void ShowNextStep(); // what comes after the rewards
    void ShowTrophy();
    State GetNextState() const; // skips the steps that don't apply
    Routine HoldContinue(float inSeconds);

    State mState = State::Rewards;
};
