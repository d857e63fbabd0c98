#pragma once

#include "competitions/CompetitionsDatabase.h"
#include "ui/framework/UIDialogBox.h"

class GridList;
class Label;

// What the highest star league of a month brings.
class UISeasonPrizeEntry : public Component {
public:
    COMPONENT(UISeasonPrizeEntry, Component, leagueLabel, rewards)
    Required<Label> leagueLabel;
    Required<GridList> rewards;

    void Setup(const std::string& inLeague, const CompetitionsDatabase::CompetitionReward& inReward);
};

class UISeasonPrizesDialogBox : public UIDialogBox {
public:
    COMPONENT(UISeasonPrizesDialogBox, UIDialogBox, prizeGrid)
    Required<GridList> prizeGrid; // the highest league first

    void Show() override;
};
