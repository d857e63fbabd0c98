#pragma once
// One product of the store, with the button that buys it. What it brings flies from its picture into the top
// bar.

#include "platform/scene/Component.h"

#include <functional>

class Button;
class Image;
class Label;
class StoreProduct;
class UIFinancesButton;
class UIPile;

class UIBaseShopEntry : public Component {
public:
    COMPONENT(UIBaseShopEntry, Component, headerLabel, descriptionLabel, rewardCurrencyLabels,
              rewardCurrencyImages, ownedContainer, containersToTurnOffWhenOwned, squadFullContainers,
              bestValueContainers, mostPopularContainers, saleContainers, preSaleCurrencyLabels,
              saleTimeLabels, financesButton, allowTransaction)

    Ref<Label> headerLabel, descriptionLabel;
    std::vector<Ref<Label>> rewardCurrencyLabels; // one for each currency that it brings
    std::vector<Ref<Image>> rewardCurrencyImages;
    Ref<Object> ownedContainer;
    std::vector<Ref<Object>> containersToTurnOffWhenOwned;
    std::vector<Ref<Object>> squadFullContainers; // shown while the squad is full
    std::vector<Ref<Object>> bestValueContainers, mostPopularContainers;
    std::vector<Ref<Object>> saleContainers;
    std::vector<Ref<Label>> preSaleCurrencyLabels, saleTimeLabels;
    Ref<UIFinancesButton> financesButton;
    bool allowTransaction = true; // off on other screens: there it leads into the store

    virtual void Setup(const StoreProduct& inStoreProduct);
    // Called once, after the next purchase.
    void SetOnPurchaseAction(std::function<void()> inAction) {
        mOnPurchaseButtonAction = std::move(inAction);
    }

protected:
    virtual void OnPurchaseButton();
    virtual void OnPurchaseComplete();
    const StoreProduct* GetProduct() const;
    // Takes the product's ID, because after a question to the user this entry may show another product, for
    // example since midnight.
    void Purchase(const std::string& inProductID);

private:
    void SetupCurrencyLabel(const StoreProduct& inProduct);

    std::string mProductID; // not a pointer, as the catalogue may be loaded again
    std::function<void()> mOnPurchaseButtonAction;
};

// Money or influence, as a pile that grows with the price.
class UIMoneyShopEntry : public UIBaseShopEntry {
public:
    COMPONENT(UIMoneyShopEntry, UIBaseShopEntry, pile)
    Required<UIPile> pile;

    void Setup(const StoreProduct& inStoreProduct) override;

protected:
    void OnPurchaseButton() override;
};

// The VIP pass, in the dialog that sells it.
class UIVIPPassShopEntry : public UIBaseShopEntry {
public:
    COMPONENT(UIVIPPassShopEntry, UIBaseShopEntry)
};

// Fresh legs. Offered while somebody could do with them.
class UIBoostShopEntry : public UIBaseShopEntry {
public:
    COMPONENT(UIBoostShopEntry, UIBaseShopEntry, boostLabel)
    Ref<Label> boostLabel; // for how many footballers

    void Setup(const StoreProduct& inStoreProduct) override;
};

// More shots at the wall of prizes, with a button that leads there.
class UIPrizeShotShopEntry : public UIBaseShopEntry {
public:
    COMPONENT(UIPrizeShotShopEntry, UIBaseShopEntry, prizeShotButton)
    Required<Button> prizeShotButton;

protected:
    void Created() override;
};

// A footballer pack. Its button shows what is in it.
class UIFootballerPackShopEntry : public UIBaseShopEntry {
public:
    COMPONENT(UIFootballerPackShopEntry, UIBaseShopEntry, packSprite, tierLabel)
    Ref<Image> packSprite;
    Ref<Label> tierLabel;

    void Setup(const StoreProduct& inStoreProduct) override;

protected:
    void OnPurchaseButton() override;
};
