#include "ui/shell/options/OptionsScreen.h"

#include "ui/shell/options/OptionsPanelWidget.h"

COMPONENT_TYPE(OptionsScreen)

void OptionsScreen::OnEnter() {
    UIScreen::OnEnter();
    for (auto& panel : panelWidgets)
        panel->Setup();
}
