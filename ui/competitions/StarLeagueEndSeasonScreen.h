#pragma once

#include "ui/framework/UIScreen.h"

class GridList;
class Label;
class UIPlayerStatsData;
namespace PlayFabInterfaces {
struct OnStarLeagueEndResult;
}

// A month in the star leagues is over: what the club has done, what that brings, and where it starts again.
class StarLeagueEndSeasonScreen : public UIScreen {
public:
    CLASS_ENUM(State, Stats, ShowRewards, ShowNewLeague)

    COMPONENT(StarLeagueEndSeasonScreen, UIScreen, stateContainers, stats, previousLeagueLabel, newLeagueLabel, rewards)
    std::vector<Ref<Object>> stateContainers; // by State
    Required<UIPlayerStatsData> stats;
    Required<Label> previousLeagueLabel, newLeagueLabel;
    Required<GridList> rewards;

    void OnEnter() override;
    UIManager::NavigationResult OnContinueButton() override;

private:
    void SetState(State inState);
    void ShowReward(int32_t inLeagueID);
    void TakeResult();
    void SetContinue(bool inIsReady);

    State mState = State::Stats;
    std::shared_ptr<PlayFabInterfaces::OnStarLeagueEndResult> mEndLeagueResult;
};
