#pragma once

#include "club/SquadManager.h"
#include "ui/economy/UIBaseShopEntry.h"
#include "ui/framework/UIParticleWidget.h"

class CanvasParticles;
class UIPlayerData;

// A single footballer in the store, who would make the team better where it is weakest.
class UIStoreSoloPlayerEntry : public Component {
public:
    COMPONENT(UIStoreSoloPlayerEntry, Component, purchaseButton, playerData, infoButton, ownedContainer,
              containersToTurnOffWhenOwned, cardParticlesConfig, confetti)

    Required<UIFinancesButton> purchaseButton;
    Required<UIPlayerData> playerData;
    Ref<Button> infoButton;
    Ref<Object> ownedContainer; // while he is celebrated
    std::vector<Ref<Object>> containersToTurnOffWhenOwned;
    TriggerInformation cardParticlesConfig; // of the card that flies to the squad
    Ref<CanvasParticles> confetti;          // when he signs

    void Setup(); // hidden if there is nobody

protected:
    void Created() override;
    void Disabled() override;

private:
    void OnPurchaseButtoon();
    void RequestPlayer(const SquadManager::FootballerPtr& inFootballer);
    void SetCelebrating(bool inIsCelebrating);
    void Celebrate(const SquadManager::FootballerPtr& inFootballer);
    Routine ShowNextAfterwards();

    SquadManager::FootballerPtr mFootballer;
    int32_t mFootballerCost = -1;
    bool mIsCelebrating = false;
};

// A footballer from the catalogue. If he is already in the squad, he is shown as he is there.
class UIFootballerShopEntry : public UIBaseShopEntry {
public:
    COMPONENT(UIFootballerShopEntry, UIBaseShopEntry, playerData, cardParticlesConfig, confetti)

    Required<UIPlayerData> playerData;
    TriggerInformation cardParticlesConfig; // of the card that flies to the squad
    Ref<CanvasParticles> confetti;          // when he signs

    void Setup(const StoreProduct& inStoreProduct) override;

protected:
    void OnPurchaseButton() override;
    void OnPurchaseComplete() override;

private:
    SquadManager::FootballerPtr mFootballer, mBought;
};
