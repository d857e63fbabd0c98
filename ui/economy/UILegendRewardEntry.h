#pragma once

#include "platform/scene/Component.h"

class Button;
class Image;
class Label;
struct LegendRewardsEntry;

// A step of the legend track.
class UILegendRewardEntry : public Component {
public:
    COMPONENT(UILegendRewardEntry, Component, readyToClaimContainers, inactiveContainers, claimedContainers,
              levels, amount, picture, collectButton)

    std::vector<Ref<Object>> readyToClaimContainers, inactiveContainers, claimedContainers;
    std::vector<Ref<Label>> levels, amount;
    Required<Image> picture;
    Required<Button> collectButton;

    void Setup(const LegendRewardsEntry& inEntry);

protected:
    void Created() override;

private:
    void OnCollectButton();

    const LegendRewardsEntry* mEntry = nullptr;
};
