#pragma once

#include "platform/scene/Routine.h"
#include "ui/framework/UIBase.h"

#include <vector>

class Button;
class Label;
class Slider;
class UIMatchScreenPitchWidget;

// A time-out: the match stands still while the user looks at his team and changes two of it with two taps. It
// ends by itself, or when he is ready.
class UIMatchScreenTacticalPauseWidget : public UIBase {
public:
    COMPONENT(UIMatchScreenTacticalPauseWidget, UIBase, tacticalPauseButton, readyButton, slider, countdownText,
              waitingForOpponentContainer, tacticalPauseActiveContainers, pitch)
    Required<Button> tacticalPauseButton; // hidden when there is none left
    Required<Button> readyButton;
    Required<Slider> slider;
    Required<Label> countdownText;
    Ref<Object> waitingForOpponentContainer; // once the user is ready
    std::vector<Ref<Object>> tacticalPauseActiveContainers;
    Required<UIMatchScreenPitchWidget> pitch;

    void OnStart() override;
    void OnEnter() override;
    void OnUpdate() override;
    void OnReadyButton();

private:
    void OnTacticalPause();

    RoutineHandle mResume;
};
