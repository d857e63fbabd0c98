#pragma once

#include "ui/framework/UIDialogBox.h"

#include <functional>

class Label;
class UIVIPPassShopEntry;

// Sells the VIP pass, and shows its benefits. Screens open it from everything that needs the pass.
class UIVipDialogBox : public UIDialogBox {
public:
    COMPONENT(UIVipDialogBox, UIDialogBox, vipStoreEntry, termsOfServiceButton, privacyPolicyButton,
              cashSumLabel, tokensSumLabel, priceLabel)
    Required<UIVIPPassShopEntry> vipStoreEntry;
    Ref<Button> termsOfServiceButton, privacyPolicyButton;
    Required<Label> cashSumLabel, tokensSumLabel; // of all its days
    Required<Label> priceLabel;

    // The action runs once the pass is bought.
    static void Open(std::function<void()> inOnBought);
    void SetupDialog(std::function<void()> inOnBought);
    void OnStart() override;
};

// The pass in the store: its benefits, or for users who have it the gift of the day.
class UIVipItemEntry : public Component {
public:
    COMPONENT(UIVipItemEntry, Component, notOwnedContainer, ownedContainer, lockedContainer, collectContainer,
              MoreInfoButton, claimReward, timeToCollectLabels, rewardMoneyLabel, rewardInfluenceLabel,
              totalRewardMoneyLabel, totalRewardInfluenceLabel, timeLeftLabel)
    Required<Object> notOwnedContainer, ownedContainer;
    Required<Object> lockedContainer, collectContainer; // the gift is already collected, or can be
    Required<Button> MoreInfoButton, claimReward;
    std::vector<Ref<Label>> timeToCollectLabels;
    Ref<Label> rewardMoneyLabel, rewardInfluenceLabel;
    Ref<Label> totalRewardMoneyLabel, totalRewardInfluenceLabel; // of all its days
    Ref<Label> timeLeftLabel;                                    // of the pass

    void Setup();

protected:
    void Created() override;
    void Step() override;

private:
    void ShowTimes();
};
