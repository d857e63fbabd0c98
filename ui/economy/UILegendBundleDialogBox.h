#pragma once

#include "data/FreeRewardDesignData.h"
#include "ui/framework/UIDialogBox.h"

class Label;
class StoreProduct;
class UIFinancesButton;

// The bundle itself, or one of the gifts that open when it is bought.
class UILegendBundleEntry : public Component {
public:
    COMPONENT(UILegendBundleEntry, Component, lpLabel, hardCurrencyLabel, softCurrencyLabel, actionButton,
              claimedContainers, lockedContainers, unlockContainers)

    Ref<Label> lpLabel, hardCurrencyLabel, softCurrencyLabel; // legend points, influence, money
    Required<UIFinancesButton> actionButton;
    std::vector<Ref<Object>> claimedContainers, lockedContainers, unlockContainers; // one of them

    void Setup(const StoreProduct& inProduct);
    using Gift = PlayFabInterfaces::FreeRewardDesignData::LegendsBundleFreeRewards;
    void Setup(const Gift& inReward, int32_t inIndex);

private:
    void SetupCurrencies(int32_t inLegendPoints, int32_t inInfluence, int32_t inMoney);
    void ShowState(bool isClaimed, bool isOpen);
    void SetParticles();
};

// For some days the legend track has a bundle: who buys it gets two gifts more.
class UILegendBundleDialogBox : public UIDialogBox {
public:
    COMPONENT(UILegendBundleDialogBox, UIDialogBox, storeEntry, freeRewardEntries, legendBundleTimerLabel)

    Required<UILegendBundleEntry> storeEntry;
    std::vector<Ref<UILegendBundleEntry>> freeRewardEntries;
    Ref<Label> legendBundleTimerLabel;

    void Show() override;

protected:
    void Step() override;
};
