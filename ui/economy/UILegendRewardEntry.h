/*
 * Declares the component for one reward, which gets its content through Setup and reacts to its
 * buttons from then on.
 */
#pragma once

#include "platform/scene/Component.h"

class Button;
class Label;
class UIPile;
class UIPlayerData;
struct LegendRewardsEntry;

// A step of the legend track.
class UILegendRewardEntry : public Component {
public:
    COMPONENT(UILegendRewardEntry, Component, readyToClaimContainers, inactiveContainers, claimedContainers,
              levels, amount, pile, playerData, viewPlayerButton, collectButton)

    std::vector<Ref<Object>> readyToClaimContainers, inactiveContainers, claimedContainers;
    std::vector<Ref<Label>> levels, amount;
    Required<UIPile> pile;
    Required<UIPlayerData> playerData; // for a legend
    Required<Button> viewPlayerButton; // on the legend's card
    Required<Button> collectButton;

    void Setup(const LegendRewardsEntry& inEntry);

protected:
    void Created() override;

private:
    void OnCollectButton();

    // Null until Setup. It points at the caller's reward and isn't a copy, so that reward has to
    // outlive its use here and in a running claim.
    const LegendRewardsEntry* mEntry = nullptr;
};
