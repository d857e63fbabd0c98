#pragma once

#include "platform/scene/Object.h"
#include "ui/framework/UIBase.h"

class Label;

// The time until all footballers of the user are fit again. Hidden while they are.
class UIFitnessFullTimerWidget : public UIBase {
public:
    COMPONENT(UIFitnessFullTimerWidget, UIBase, timeLabel, timeContainers)
    Ref<Label> timeLabel;
    std::vector<Ref<Object>> timeContainers; // shown with it

    void OnEnter() override;
    void OnUpdate() override;

private:
    void SetTimeLabel();

    float mUpdateTime = 0; // seconds until the label is updated
};
