#pragma once

#include "ui/framework/UIDialogBox.h"

class GridList;

// All leagues of a career one above the other, with the user's club in its own.
class LeagueSystemDialogBox : public UIDialogBox {
public:
    COMPONENT(LeagueSystemDialogBox, UIDialogBox, tierEntries)
    Required<GridList> tierEntries; // of UILeagueTierEntry, the highest first

    void Show() override;
};
