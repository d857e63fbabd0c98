#pragma once

#include "ui/economy/UIBaseShopEntry.h"
#include "ui/framework/UIDialogBox.h"

class GridList;

// Several things for one price. In the store the button shows them larger, there it buys them.
class UIStoreScreenBundleShopEntry : public UIBaseShopEntry {
public:
    COMPONENT(UIStoreScreenBundleShopEntry, UIBaseShopEntry, rewards, limitedTime, limitedTimeContainer,
              newContainer, buysAtOnce)
    Required<GridList> rewards;
    Ref<Label> limitedTime;
    Ref<Object> limitedTimeContainer;
    Ref<Object> newContainer; // until it has been looked at
    bool buysAtOnce = false;

    void Setup(const StoreProduct& inStoreProduct) override;

protected:
    void OnPurchaseButton() override;
    void OnPurchaseComplete() override;

private:
    void ShowRewards(const StoreProduct& inProduct);
};

class UIPurchaseBundleDialogBox : public UIDialogBox {
public:
    COMPONENT(UIPurchaseBundleDialogBox, UIDialogBox, bundleShopEntry)
    Required<UIStoreScreenBundleShopEntry> bundleShopEntry;

    void Show(const StoreProduct& inStoreProduct);
    using UIDialogBox::Show;
};
