#pragma once

#include "ui/shell/options/OptionsPanelWidget.h"

class Toggle;

// Music and sounds, each on or off.
class UIAudioPanelWidget : public OptionsPanelWidget {
public:
    COMPONENT(UIAudioPanelWidget, OptionsPanelWidget, musicToggle, sfxToggle)
    Required<Toggle> musicToggle, sfxToggle;

    void Setup() override;

protected:
    void Created() override;
};
