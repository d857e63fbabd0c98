#pragma once

#include "ui/shell/options/OptionsPanelWidget.h"

class Button;
class Label;

// How strongly the phone lets itself be felt.
class UIVibrationPanelWidget : public OptionsPanelWidget {
public:
    COMPONENT(UIVibrationPanelWidget, OptionsPanelWidget, levelLabel, increaseButton, decreaseButton,
              counterContainers)

    Required<Label> levelLabel;
    Required<Button> increaseButton, decreaseButton;
    std::vector<Ref<Object>> counterContainers; // one more for each level, from Off

    void Setup() override;
    void OnIncreaseButton() { ChangeLevel(1); }
    void OnDecreaseButton() { ChangeLevel(-1); }
    void UpdateUI();

private:
    void ChangeLevel(int32_t inSteps);
};
