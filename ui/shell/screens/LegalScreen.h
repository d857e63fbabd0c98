#pragma once

#include "app/AppBootState.h"
#include "platform/scene/Object.h"
#include "ui/framework/UIScreen.h"

class Label;
class Slider;

// The boot screen: how far the boot is, and what the club is busy with meanwhile.
class LegalScreen : public UIScreen {
public:
    COMPONENT(LegalScreen, UIScreen, loadingGameContainer, loadingLabel, playfabID, loadingSlider)

    Required<Object> loadingGameContainer;
    Required<Label> loadingLabel;
    Required<Label> playfabID; // who has signed in
    Required<Slider> loadingSlider;

    void OnStart() override;
    void OnEnter() override;
    void OnExit() override;
    void OnUpdate() override;

private:
    void RollLoadingText();

    AppBootState::State mState = AppBootState::State::Done;
    std::vector<AppBootState::State> mStates; // not shown yet
    float mTimer = 0;
    float mLoadingLabelTime = 0;
};
