#pragma once

#include "ui/framework/UIScreen.h"

class Button;
class GridList;
class Label;
class ScrollToBehaviourVAV;

// All leagues, the highest on top, and the user's among them.
class LeagueEndGameScreen : public UIScreen {
public:
    COMPONENT(LeagueEndGameScreen, UIScreen, currentLeagueLabel, leagues, seasonResetContainer, seasonResetTimeLabel,
              seasonPrizesButton, scrollBehaviour)
    Required<Label> currentLeagueLabel;
    Required<GridList> leagues; // of UILeagueStepEntry
    Ref<Object> seasonResetContainer; // in a star league, which ends with the month
    Ref<Label> seasonResetTimeLabel;
    Ref<Button> seasonPrizesButton;
    Required<ScrollToBehaviourVAV> scrollBehaviour;

    void OnStart() override;
    void OnEnter() override;
    void OnUpdate() override;
};
