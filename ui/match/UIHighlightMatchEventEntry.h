#pragma once
// An event on the time line of a match.

#include "match/simulation/FramePool.h"
#include "ui/framework/UIBase.h"

#include <functional>

class Button;
class GridList;
class Image;
class Slider;
struct SimulationData;

class UIHighlightMatchEventEntry : public Component {
public:
    COMPONENT(UIHighlightMatchEventEntry, Component, button, slider, icon)
    Ref<Button> button;
    Ref<Slider> slider; // without it the entry itself stands at its time
    Required<Image> icon;

    std::function<void(const FramePtr&)> onPress; // goes to that moment, where the match can be replayed

    void Setup(FramePtr inFrameData, const SimulationData& inData, float inMaxTime);
    void OnButtonClick();

protected:
    void Created() override;

private:
    FramePtr mFrame;
};

// The time line of the running match: goals, cards, injuries and changes.
class UIMatchTimelineWidget : public UIBase {
public:
    COMPONENT(UIMatchTimelineWidget, UIBase, eventList)
    Required<GridList> eventList; // of UIHighlightMatchEventEntry

    void OnEnter() override;
    void OnUpdate() override;

private:
    int mNextEvent = 0; // first event of the match not looked at yet
};
