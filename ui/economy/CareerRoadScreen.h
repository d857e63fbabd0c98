#pragma once

#include "economy/CareerXPUserData.h"
#include "ui/framework/UIScreen.h"

class Button;
class InfiniteScrollVAV;

// The career road, from its start below up to what is still far away. It opens at the step that is next.
class CareerRoadScreen : public UIScreen {
public:
    COMPONENT(CareerRoadScreen, UIScreen, infiniteScroll, recenterButton, recenterButtonTop)

    Required<InfiniteScrollVAV> infiniteScroll;
    Ref<Button> recenterButton, recenterButtonTop; // back to that step, which lies below or above

    void OnStart() override;
    void OnEnter() override;
    void OnUpdate() override;
    void OnClaimed(); // by one of the rows

private:
    static void ShowTitle();
    void SetupData(bool inFillsTrack);
    int32_t GetCurrentRow() const;
    void OnRecenterButton();

    std::vector<CareerXPUserData::Step> mSteps; // the highest first
};
