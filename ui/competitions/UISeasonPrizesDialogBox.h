#pragma once

#include "competitions/CompetitionsDatabase.h"
#include "ui/framework/UIDialogBox.h"

class GridList;
class Label;
class ScrollToBehaviourVAV;

// What the highest star league of a month brings.
class UISeasonPrizeEntry : public Component {
public:
    COMPONENT(UISeasonPrizeEntry, Component, leagueLabel, rewards, highestContainer)
    Required<Label> leagueLabel;
    Ref<Object> highestContainer; // the highest one that the user has reached this month
    Required<GridList> rewards;

    void Setup(const std::string& inLeague, const CompetitionsDatabase::CompetitionReward& inReward,
               bool inIsHighest);
};

class UISeasonPrizesDialogBox : public UIDialogBox {
public:
    COMPONENT(UISeasonPrizesDialogBox, UIDialogBox, prizeGrid, baseReward, scrollBehaviour,
              seasonResetContainer, seasonResetTimeLabel)
    Required<GridList> prizeGrid;            // the highest league first
    Required<UISeasonPrizeEntry> baseReward; // of a star league that has no row
    Required<ScrollToBehaviourVAV> scrollBehaviour;
    Ref<Object> seasonResetContainer;
    Ref<Label> seasonResetTimeLabel;

    void Show() override;

protected:
    void Step() override;
};
