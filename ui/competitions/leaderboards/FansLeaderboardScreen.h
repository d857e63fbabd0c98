#pragma once

#include "ui/framework/UIScreen.h"

class Toggle;
class UILeaderboardPanel;
class UITeamData;

// The clubs by their fans, also among friends, and by how many like their grounds.
class FansLeaderboardScreen : public UIScreen {
public:
    CLASS_ENUM(Tab, Fans, Friends, StadiumLikes)

    COMPONENT(FansLeaderboardScreen, UIScreen, toggles, panels, teamData)
    // By Tab
    std::vector<Ref<Toggle>> toggles;
    std::vector<Ref<UILeaderboardPanel>> panels;
    std::vector<Ref<UITeamData>> teamData; // the user's club

    void OnStart() override;
    void OnEnter() override;
    void SetupScreenForLikes(); // before it is shown

private:
    void SetupTables();
    void OnToggle(Tab inTab, bool inIsOn);
    void OnFacebookDialogBoxClosed();

    Tab mCurrentTab = Tab::Fans; // also of the last visit
};
