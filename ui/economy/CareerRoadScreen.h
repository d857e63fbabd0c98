#pragma once

#include "economy/CareerXPUserData.h"
#include "ui/framework/UIScreen.h"

class Button;
class InfiniteScrollVAV;

// The career road, with its start at the bottom. The screen opens at the next step to claim.
class CareerRoadScreen : public UIScreen {
public:
    COMPONENT(CareerRoadScreen, UIScreen, infiniteScroll, recenterButton, recenterButtonTop)

    Required<InfiniteScrollVAV> infiniteScroll;
    Ref<Button> recenterButton, recenterButtonTop; // back to that step, if it is below or above the view

    void OnStart() override;
    void OnEnter() override;
    void OnUpdate() override;
    void OnClaimed(); // called by the row

private:
    static void ShowTitle();
    void SetupData(bool inFillsTrack);
    int32_t GetCurrentRow() const;
    void OnRecenterButton();

    std::vector<CareerXPUserData::Step> mSteps; // the highest first
};
