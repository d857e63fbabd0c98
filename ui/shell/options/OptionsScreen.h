#pragma once

#include "ui/framework/UIScreen.h"

class OptionsPanelWidget;

// The settings, one panel below the other.
class OptionsScreen : public UIScreen {
public:
    COMPONENT(OptionsScreen, UIScreen, panelWidgets)
    std::vector<Ref<OptionsPanelWidget>> panelWidgets;

    void OnEnter() override;
};
