#pragma once

#include "ui/framework/UIScreen.h"

class Toggle;
class UILeaderboardPanel;
class UILeaderboardTableWidget;
class UITeamData;

// The clubs by their fans, also among friends, by how many like their grounds, and by what they have
// achieved.
class FansLeaderboardScreen : public UIScreen {
public:
    CLASS_ENUM(Tab, Fans, Friends, StadiumLikes, Records)

    COMPONENT(FansLeaderboardScreen, UIScreen, toggles, panels, recordsTable, teamData)
    // By Tab
    std::vector<Ref<Toggle>> toggles;
    std::vector<Ref<UILeaderboardPanel>> panels;
    Required<UILeaderboardTableWidget> recordsTable; // on the last tab
    std::vector<Ref<UITeamData>> teamData;           // the user's club

    void OnStart() override;
    void OnEnter() override;
    void SetupScreenForLikes(); // call it before the screen is shown

private:
    void SetupTables();
    Object& GetPanel(Tab inTab) const;
    void OnToggle(Tab inTab, bool inIsOn);
    void OnFacebookDialogBoxClosed();

    Tab mCurrentTab = Tab::Fans; // kept between visits
};
