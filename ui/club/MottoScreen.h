#pragma once

#include "ui/framework/UIScreen.h"

class Toggle;
class UIManagerNameChangeWidget;
class UITeamData;
class UITeamNameChangeWidget;

// The names of the club and of its manager.
class MottoScreen : public UIScreen {
public:
    CLASS_ENUM(ScreenMode, TeamName, ManagerName, Count)

    COMPONENT(MottoScreen, UIScreen, teamNameChangeWidget, managerNameChangeWidget, uiTeamData,
              selectionToggles)

    Required<UITeamNameChangeWidget> teamNameChangeWidget;
    Required<UIManagerNameChangeWidget> managerNameChangeWidget;
    Required<UITeamData> uiTeamData;
    std::vector<Ref<Toggle>> selectionToggles; // by ScreenMode

    void OnStart() override;
    void OnEnter() override;
    void SetSelection(ScreenMode inScreenMode);

private:
    std::string mNames; // as they were when the screen was entered last
};

// On a button that opens the MottoScreen.
class UIChangeToMottoScreenButton : public Component {
public:
    COMPONENT(UIChangeToMottoScreenButton, Component, targetScreenMode)
    MottoScreen::ScreenMode targetScreenMode = MottoScreen::ScreenMode::ManagerName;

    void OnButtonClick();

protected:
    void Created() override;
};
