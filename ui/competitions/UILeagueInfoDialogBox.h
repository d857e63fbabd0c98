#pragma once

#include "ui/framework/UIDialogBox.h"

class Button;
class UICompetitionsData;
class UILeagueData;

// The user's league at a glance: its name, its tier, and the club's place in it.
class UILeagueInfoDialogBox : public UIDialogBox {
public:
    COMPONENT(UILeagueInfoDialogBox, UIDialogBox, leagueData, competitionsData, allTiersButton)
    Required<UILeagueData> leagueData;
    Required<UICompetitionsData> competitionsData;
    Ref<Button> allTiersButton;

    void OnStart() override;
    void Show() override;
};
