#pragma once

#include "ui/shell/options/OptionsPanelWidget.h"

class UIArrowSelectWidget;

// The strength of the vibration.
class UIVibrationPanelWidget : public OptionsPanelWidget {
public:
    COMPONENT(UIVibrationPanelWidget, OptionsPanelWidget, levelSelect, counterContainers)

    Required<UIArrowSelectWidget> levelSelect;  // its arrows: less and more
    std::vector<Ref<Object>> counterContainers; // one more for each level, from Off

    void Setup() override;
    void UpdateUI();

private:
    void OnLevelChosen();
};
