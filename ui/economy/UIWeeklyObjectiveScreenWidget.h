#pragma once
// One task of the day or the week: how far the user is, what it brings, and the button that collects it.

#include "data/FrontendText.h"
#include "platform/scene/Component.h"

class Button;
class Label;
class Slider;
class UIPile;
class UIRewardItem;
struct ObjectiveCriteriaDatabaseEntry;

class UIWeeklyObjectiveScreenWidget : public Component {
public:
    COMPONENT(UIWeeklyObjectiveScreenWidget, Component, notCompleteContainers, completeContainers,
              claimButton, description, barText, barSlider, rewardItem, lpPile, lpLabel, winRateContainers,
              winRateAchievedContainers)

    std::vector<Ref<Object>> notCompleteContainers, completeContainers; // by whether it is collected
    Required<Button> claimButton;
    Required<Label> description, barText;
    Required<Slider> barSlider;
    Required<UIRewardItem> rewardItem;
    Required<UIPile> lpPile; // legend points
    Required<Label> lpLabel;
    // Some also ask for a share of matches won.
    std::vector<Ref<Object>> winRateContainers, winRateAchievedContainers;

    void Setup(const ObjectiveCriteriaDatabaseEntry& inData, bool isComplete);
    void OnClaimButton();

protected:
    void Created() override;

private:
    GameUtility::TextValues ShowProgress(const ObjectiveCriteriaDatabaseEntry& inData, bool inIsReached);

    int32_t mObjectiveID = -1;
};
