#pragma once

#include "ui/framework/UIScreen.h"

class Label;
class Slider;

// Shown while the game changes from one set of screens to another.
class LoadingScreen : public UIScreen {
public:
    COMPONENT(LoadingScreen, UIScreen, loadingLabel, loadingSlider)

    Required<Label> loadingLabel;
    Required<Slider> loadingSlider;

    void OnEnter() override;
    void OnUpdate() override;
};
