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
    Required<UILeagueData> leagueData, nextLeagueData; // one of them where the club stays
    Ref<Object> movedContainer;
    std::vector<Ref<Object>> stayedOrRoseContainer;
    // One of them says it in a word.
    std::vector<Ref<Object>> promotionContainer, noChangeContainer, relegationContainer, championContainer,
        wonPromotionPlayoffContainer, lostPromotionPlayoffContainer;
    // Why it has led nowhere else
    std::vector<Ref<Object>> noChangeBecauseIsInTopLeagueContainer, noChangeBecauseIsInLowestLeagueContainer;
    Ref<Object> tableContainer; // missing on another device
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

// The season's end, step by step: the rewards, a ticket for the big cup where one was won, the trophy of a
// champion, and where the club now stands among the leagues.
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
    Ref<Object> confetti; // for who goes up
    Ref<TrophyController> trophyController;
    Ref<Object> ground; // hides the trophy until it is handed over
    Ref<Object> rays;   // for who doesn't go down
    Ref<Label> nextStepLabel;

    void OnEnter() override;
    void OnExit() override;
    UIManager::NavigationResult OnContinueButton() override;

private:
    void SetState(State inState);
    void ShowNextStep(); // what comes after the rewards
    void ShowTrophy();
    State GetNextState() const; // passes over what there is none of
    Routine HoldContinue(float inSeconds);

    State mState = State::Rewards;
};
