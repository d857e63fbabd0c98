#pragma once

#include "ui/framework/UIScreen.h"

class GridList;
class Label;
class UILeagueData;
class UIPlayerStatsData;
namespace PlayFabInterfaces {
struct OnStarLeagueEndResult;
}

// The end of a month in the star leagues: the club's statistics, its rewards, and the league in which it
// starts again.
class StarLeagueEndSeasonScreen : public UIScreen {
public:
    CLASS_ENUM(State, Stats, ShowRewards, ShowNewLeague)

    COMPONENT(StarLeagueEndSeasonScreen, UIScreen, stateContainers, newLeagueContainers, stats,
              previousLeague, newLeague, newLeagueLabel, rewards)
    std::vector<Ref<Object>> stateContainers;     // by State
    std::vector<Ref<Object>> newLeagueContainers; // on the last page
    Required<UIPlayerStatsData> stats;
    Required<UILeagueData> previousLeague, newLeague;
    Required<Label> newLeagueLabel;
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
