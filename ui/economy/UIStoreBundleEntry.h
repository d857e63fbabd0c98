#pragma once

#include "economy/StoreBundleType.h"
#include "platform/base/DateTime.h"
#include "ui/economy/UIBaseShopEntry.h"
#include "ui/framework/UIDialogBox.h"

#include <optional>

class GradientEffect;
class GridList;
class UIKitMakerWidget;
class UIPlayerData;
class UITeamEmblemWidget;

// The contents of a bundle, in the look of its kind. A scene without a field doesn't show that part.
class UIStoreBundleEntry : public Component {
public:
    CLASS_ENUM(Layout, Plain, Daily, Great, League)

    COMPONENT(UIStoreBundleEntry, Component, rewards, footballerReward, footballerRewardContainer, kit,
              kitContainer, badge, badgeContainer, looksContainer, bundleTypeContainers, leagueTrophyIcons,
              packImages, lightColorBackings, regularColorBackings, darkColorBackings, gradients)
    Required<GridList> rewards; // a tap on a pack tells what is in it
    Ref<UIPlayerData> footballerReward;
    Ref<UIKitMakerWidget> kit;
    Ref<UITeamEmblemWidget> badge;
    Ref<Object> footballerRewardContainer, kitContainer, badgeContainer;
    Ref<Object> looksContainer;                    // around these three
    std::vector<Ref<Object>> bundleTypeContainers; // by Layout
    std::vector<Ref<Image>> leagueTrophyIcons;     // of the club's league
    std::vector<Ref<Image>> packImages;            // one for each pack, as long as there are pictures
    std::vector<Ref<Image>> lightColorBackings, regularColorBackings, darkColorBackings;
    std::vector<Ref<GradientEffect>> gradients;

    void Setup(const StoreProduct& inStoreProduct);

private:
    void ShowRewards(const StoreProduct& inProduct);
    void ShowLooks(const StoreProduct& inProduct);
    void ShowKind(StoreBundleType inType);
    void ShowPacks(const StoreProduct& inProduct);
};

// Several things for one price. In the store the button opens UIPurchaseBundleDialogBox; in that dialog it
// buys the bundle.
class UIStoreScreenBundleShopEntry : public UIBaseShopEntry {
public:
    COMPONENT(UIStoreScreenBundleShopEntry, UIBaseShopEntry, storeBundleEntry, limitedTime,
              limitedTimeContainer, newContainer, discountContainer, buysAtOnce)
    Required<UIStoreBundleEntry> storeBundleEntry;
    Ref<Label> limitedTime;
    Ref<Object> limitedTimeContainer;
    Ref<Object> newContainer;      // until it has been looked at
    Ref<Object> discountContainer; // around the note on its price
    bool buysAtOnce = false;

    void Setup(const StoreProduct& inStoreProduct) override;

protected:
    void Step() override;
    void OnPurchaseButton() override;
    void OnPurchaseComplete() override;

private:
    void ShowTimeLeft();

    std::optional<DateTime> mEnd; // empty if the bundle isn't limited
};

// A kit or a badge, as the club would wear it.
class UIPremiumCosmeticShopEntry : public UIBaseShopEntry {
public:
    COMPONENT(UIPremiumCosmeticShopEntry, UIBaseShopEntry, kitMaker, kitContainer, badge, badgeContainer)
    Required<UIKitMakerWidget> kitMaker;
    Required<UITeamEmblemWidget> badge;
    Required<Object> kitContainer, badgeContainer;

    void Setup(const StoreProduct& inStoreProduct) override;

protected:
    void OnPurchaseButton() override;
};

class UIPurchaseBundleDialogBox : public UIDialogBox {
public:
    COMPONENT(UIPurchaseBundleDialogBox, UIDialogBox, itemDescription, descriptionContainer, bundleShopEntry,
              influenceLabel, removeAdsContainer, guaranteeContainer, guaranteedPack, guaranteeFootballerList)
    Ref<Label> itemDescription; // the names of what its pictures show
    Ref<Object> descriptionContainer;
    Required<UIStoreScreenBundleShopEntry> bundleShopEntry;
    Ref<Label> influenceLabel;      // what the club owns
    Ref<Object> removeAdsContainer; // while adverts come between matches
    Ref<Object> guaranteeContainer; // one of these is in it for sure
    Ref<Image> guaranteedPack;      // the pack that they come from; the others may hold anybody
    Required<GridList> guaranteeFootballerList;

    void Show(const StoreProduct& inStoreProduct);
    using UIDialogBox::Show;
};
