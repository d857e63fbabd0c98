#pragma once

#include "platform/scene/Object.h"
#include "ui/framework/UIBase.h"

class Label;

// How long it takes until the tired footballers of the user are fit again. Nothing while all are.
class UIFitnessFullTimerWidget : public UIBase {
public:
    COMPONENT(UIFitnessFullTimerWidget, UIBase, timeLabel, timeContainers)
    Ref<Label> timeLabel;
    std::vector<Ref<Object>> timeContainers; // shown with it

    void OnEnter() override;
    void OnUpdate() override;

private:
    void SetTimeLabel();

    float mUpdateTime = 0; // seconds until it is written again
};
