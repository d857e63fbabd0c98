#pragma once
// The developers' menu: the console's commands as buttons, and ways to the screens. Release builds have no
// button that opens it.

#include "platform/ui/TextInput.h"
#include "ui/club/UITeamData.h"
#include "ui/framework/Screens.h"
#include "ui/framework/UIDialogBox.h"
#include "ui/framework/UIManager.h"
#include "ui/shell/debug/ConsoleCommands.h"

class GridList;
class Label;
class Toggle;

class UIMenuButtonEntry : public Component {
public:
    COMPONENT(UIMenuButtonEntry, Component, button, buttonLabel, headingLabel)
    Required<Button> button;
    Required<Label> buttonLabel, headingLabel;

    void Setup(size_t inCommand);
};

class UIMenuDialogBox : public UIDialogBox {
public:
    struct ToggleData {
        Ref<Toggle> toggle;
        UIManager::Screen screen = UIManager::Screen::HomeScreen;
        RECORD(ToggleData, toggle, screen)
    };

    COMPONENT(UIMenuDialogBox, UIDialogBox, quitToMainButton, debugButtonsList, toggles, teamData,
              versionLabel, dilemmaIDInput)
    Ref<Button> quitToMainButton;
    Required<GridList> debugButtonsList;
    Ref<UITeamData> teamData;
    Ref<Label> versionLabel;
    Ref<TextInput> dilemmaIDInput;   // a number for commands, such as a step of the career road
    std::vector<ToggleData> toggles; // the current screen's is on; the others open their screens

    void OnStart() override;
    void Show() override;
    void Refresh();
    int32_t GetTargetDilemmaID() const;

protected:
    void Step() override;

private:
    bool mIgnoreToggleChange = false;
    Ref<UIScreen> mScreen; // the screen over which it was opened
};

// The time that a frame takes, in the corner of the screen.
class FPSDisplay : public Component {
public:
    COMPONENT(FPSDisplay, Component, label)
    Required<Label> label;

    static void Toggle();

protected:
    void Created() override { sInstance = this; }
    void Step() override;

private:
    static inline Ref<FPSDisplay> sInstance;
    static inline bool sIsShown = false;
    float mSeconds = 0; // smoothed
};
