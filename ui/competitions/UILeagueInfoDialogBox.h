#pragma once

#include "ui/framework/UIDialogBox.h"

class Button;
class UICompetitionsData;
class UILeagueData;

// The user's league in short: what it is called, how high it is, where he stands.
class UILeagueInfoDialogBox : public UIDialogBox {
public:
    COMPONENT(UILeagueInfoDialogBox, UIDialogBox, leagueData, competitionsData, allTiersButton)
    Required<UILeagueData> leagueData;
    Required<UICompetitionsData> competitionsData;
    Ref<Button> allTiersButton;

    void OnStart() override;
    void Show() override;
};
