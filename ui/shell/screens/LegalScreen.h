#pragma once

#include "app/AppBootState.h"
#include "platform/scene/Object.h"
#include "ui/framework/UIScreen.h"

class Label;
class Slider;

// The boot screen: shows the progress of the boot, with a text for each step.
class LegalScreen : public UIScreen {
public:
    COMPONENT(LegalScreen, UIScreen, loadingGameContainer, loadingLabel, playfabID, loadingSlider)

    Required<Object> loadingGameContainer;
    Required<Label> loadingLabel;
    Required<Label> playfabID; // the id of the account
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
