#pragma once

#include "backend/DesignDataRows.h"
#include "club/SquadManager.h"
#include "platform/scene/Component.h"
#include "ui/economy/UIFinancesButton.h"

class Label;
class UIPlayerData;
struct SuperstarTransferData;

// A superstar and his price for joining the club, or for staying.
class UIPlayerMarketScreenFootballerWidget : public Component {
public:
    COMPONENT(UIPlayerMarketScreenFootballerWidget, Component, playerData, actionButton, topSaleContainers,
              normalSaleContainers, contractSignedContainer, contractExtensionLLabel, matchesLeftLabel)
    std::vector<Ref<UIPlayerData>> playerData;
    std::vector<Ref<UIFinancesButton>> actionButton;
    std::vector<Ref<Object>> topSaleContainers, normalSaleContainers; // the large and the plain look
    std::vector<Ref<Object>> contractSignedContainer;                 // once he has renewed
    std::vector<Ref<Label>> contractExtensionLLabel;                  // for how many matches
    Ref<Label> matchesLeftLabel;

    using FootballerPtr = SquadManager::FootballerPtr;
    using OnAction = std::function<void(const UIPlayerMarketScreenFootballerWidget&)>;
    using Costs = std::vector<PlayFabInterfaces::CostData>;
    void Setup(const SuperstarTransferData& inOffer, OnAction inCallback, bool inTopSale);
    void Setup(const FootballerPtr& inFootballer, const Costs& inCosts, OnAction inCallback, bool inTopSale,
               int32_t inSeed, int32_t inMatches, int32_t inActionText);
    void ShowContractSigned();
    const FootballerPtr& GetFootballer() const { return mFootballer; }
    int32_t GetSeed() const { return mSeed; } // of his looks; -1 for somebody of the squad
    const UIFinancesButton::Price& GetPrice() const { return mPrice; }

private:
    FootballerPtr mFootballer;
    int32_t mSeed = -1;
    UIFinancesButton::Price mPrice;
    OnAction mOnAction;
};
