#pragma once

#include "match/base/MatchEvent.h"
#include "platform/base/Event.h"
#include "ui/framework/UIBase.h"

#include <vector>

class Image;
class Slider;

// Which club has been the livelier one lately: the bar leans to its side, and comes back with the minutes.
class UIMatchActivityBar : public UIBase {
public:
    COMPONENT(UIMatchActivityBar, UIBase, homeBackings, awayBackings, homeSlider, awaySlider)
    std::vector<Ref<Image>> homeBackings, awayBackings; // in the clubs' colours
    Required<Slider> homeSlider, awaySlider;

    void OnEnter() override;
    void OnExit() override;
    void OnUpdate() override;
    static float GetBarChangeValue(MatchEvent inEvent);

private:
    void UpdateBarValues(int inFirstEvent, int inLastEvent);

    float mCurrentTime = -1;
    float mHomeScoreValue = 0.5f; // 1 leans to the home club
    float mCurrentHomeSliderValue = 0.5f;
    Subscription mOnNewFrame;
};
