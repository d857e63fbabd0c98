#pragma once

#include "platform/scene/Routine.h"
#include "ui/framework/UIBase.h"

#include <vector>

class Button;
class Label;
class Slider;
class Toggle;
class UIMatchScreenDropdownSquadData;
class UIMatchScreenPitchWidget;
class UIMatchScreenTeamTacticsWidget;

// A time-out: the match stands still while the user changes footballers with two taps, plans how the team is
// to play, and looks at the opponent. It ends by itself, or when the user is ready.
class UIMatchScreenTacticalPauseWidget : public UIBase {
public:
    COMPONENT(UIMatchScreenTacticalPauseWidget, UIBase, toggle, popoutContainer,
              closeTacticalPausePopoutButton, tacticalPauseButton, secondsLabel, readyButton, slider,
              countdownText, waitingForOpponentContainer, tacticalPauseActiveContainers, tabs, pages, pitch,
              teamTactics, opponent, applyChangesPopupContainer, popupApplyChangesButton,
              popupCancelChangesButton)
    // Explains what a time-out is, before it is taken
    Required<Toggle> toggle; // hidden when there is none left
    std::vector<Ref<Object>> popoutContainer;
    Required<Button> closeTacticalPausePopoutButton, tacticalPauseButton;
    Required<Label> secondsLabel; // how long it lasts
    // During the time-out
    Required<Button> readyButton;
    Required<Slider> slider;
    Required<Label> countdownText;
    Ref<Object> waitingForOpponentContainer; // once the user is ready
    std::vector<Ref<Object>> tacticalPauseActiveContainers;
    std::vector<Ref<Toggle>> tabs;
    std::vector<Ref<Object>> pages; // by tab: the next three
    Required<UIMatchScreenPitchWidget> pitch;
    Required<UIMatchScreenTeamTacticsWidget> teamTactics;
    Required<UIMatchScreenDropdownSquadData> opponent;
    // Shown if the user wants to go on with planned changes that aren't applied
    Required<Object> applyChangesPopupContainer;
    Required<Button> popupApplyChangesButton, popupCancelChangesButton;

    void OnStart() override;
    void OnEnter() override;
    void OnUpdate() override;
    void OnReadyButton();
    bool ClosePopups(); // true if one was open

private:
    void OnToggleValueChanged(bool inIsOpen);
    void CloseTacticalPausePanel();
    void OnTacticalPause();
    void PlayOn();
    void End();

    bool mIsActive = false;
    RoutineHandle mResume;
};
