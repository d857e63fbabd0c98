#pragma once

#include "platform/scene/Component.h"
#include "platform/scene/Object.h"

class GridList;
class Label;
class ScrollToBehaviourVAV;
class Slider;
class UIStadiumRegionRewardEntry;

// The rewards for a level of the stadiums, and whether it has been reached.
class UIStadiumRegionRewardState : public Component {
public:
    COMPONENT(UIStadiumRegionRewardState, Component, rewardEntry, lockedContainer, completedContainer)

    Ref<UIStadiumRegionRewardEntry> rewardEntry;
    Ref<Object> lockedContainer, completedContainer;
};

class UIStadiumRegionRewardZoneEntry : public Component {
public:
    COMPONENT(UIStadiumRegionRewardZoneEntry, Component, lockedContainer, unlockedContainer, zoneLabels)

    Ref<Object> lockedContainer, unlockedContainer;
    std::vector<Ref<Label>> zoneLabels;

    void Setup(int32_t inTargetIndex, bool inIsLocked);
};

// All rewards, in three zones
class UIStadiumRegionRewardPopup : public Component {
public:
    COMPONENT(UIStadiumRegionRewardPopup, Component, rewards, progressLabel, progressSlider, zoneEntries,
              scrollBehaviour)

    Required<GridList> rewards;
    Ref<Label> progressLabel; // the level of all stadiums together
    Ref<Slider> progressSlider;
    std::vector<Ref<UIStadiumRegionRewardZoneEntry>> zoneEntries;
    Ref<ScrollToBehaviourVAV> scrollBehaviour;

    void OnEnter();

protected:
    void Step() override;
};
