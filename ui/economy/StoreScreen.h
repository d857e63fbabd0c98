#pragma once

#include "ui/framework/UIScreen.h"

#include <array>

class Animator;
class Button;
class GridList;
class Label;
class ScrollView;
class StoreScreenScroll;
class StoreProduct;
class Toggle;
class UIBaseShopEntry;
class UIFootballerPackPurchasePopup;
class UIPrizeShotShopEntry;
class UIStoreSoloPlayerEntry;
class UIVipItemEntry;

// Everything that can be bought, in sections. Users who lack a currency are led to the section that sells it.
class StoreScreen : public UIScreen {
public:
    CLASS_ENUM(Mode, None = -1, Money, Influence, Packs, VIP, Bundles, Footballers)

    COMPONENT(StoreScreen, UIScreen, vipItemEntry, moneyGrid, influenceGrid, packsGrid, bundlesGrid,
              cosmeticsGrid, cosmeticsContainer, resetTimerContainer, timerLabels, saleCashContainers,
              saleTokenContainers, saleCashTimers, saleTokenTimers, prizeShotShopEntry, removeAdsContainer,
              viewPackURLButton, scrollTargets, scroll, starCurrencyAmount, nextRefresh,
              newSuperstarsContainer, loadingContainer, soloPlayerEntry, playersGrid, boostsGrid,
              chatPacksGrid, sectionToggles, sectionScroll, limitedTimeEntry, promotionOffersContainer,
              promotionGrid, packPopup)

    Ref<UIVipItemEntry> vipItemEntry;
    Ref<UIStoreSoloPlayerEntry> soloPlayerEntry;
    Required<UIBaseShopEntry> limitedTimeEntry; // above all others, for some days
    Required<Object> promotionOffersContainer;  // offers after a promotion
    Required<GridList> promotionGrid;
    Required<GridList> moneyGrid, influenceGrid, packsGrid, bundlesGrid, cosmeticsGrid;
    Required<GridList> playersGrid, boostsGrid, chatPacksGrid;
    Required<Object> cosmeticsContainer, resetTimerContainer;
    std::vector<Ref<Label>> timerLabels; // time to the next daily deals, kits and badges
    std::vector<Ref<Object>> saleCashContainers, saleTokenContainers;
    std::vector<Ref<Label>> saleCashTimers, saleTokenTimers;
    Ref<UIPrizeShotShopEntry> prizeShotShopEntry;
    Ref<Object> removeAdsContainer; // while adverts come between matches
    Ref<Button> viewPackURLButton;
    std::vector<Ref<Rectangle>> scrollTargets; // where each section starts, by Mode
    std::vector<Ref<Toggle>> sectionToggles;   // lead to the sections, except to the footballers of the day
    Ref<StoreScreenScroll> sectionScroll;
    Required<ScrollView> scroll;
    Required<UIFootballerPackPurchasePopup> packPopup; // offers another pack of the same kind
    Ref<Label> starCurrencyAmount;
    Ref<Label> nextRefresh; // of the superstars
    Ref<Object> newSuperstarsContainer;
    Ref<Object> loadingContainer; // until the catalogue is there

    // From any screen, to one of its sections; back leads there again.
    static void Open(Mode inMode);
    // Shows all about a pack before it is bought, or only a short pop-up if the user has just bought the
    // same.
    static void ShowFootballerPackPurchasePopup(const StoreProduct& inStoreProduct,
                                                std::function<void()> inOnConfirmPurchase);
    void SetStoreScrollTarget(Mode inMode);
    // Shows the tabs if the store was opened by its own tab, otherwise the back button.
    void SetBottomBarState(bool inIsTab);

    void OnStart() override;
    void OnEnter() override;
    void OnUpdate() override;
    void OnExit() override;
    UIManager::NavigationResult OnBackButton() override;
    void RefreshData();

private:
    void ShowWayBack(bool inIsShown);
    void ShowBundles();
    void ShowProduct(const StoreProduct& inProduct);
    void ShowSales();
    void UpdateStoreTime();
    void UpdateSuperstars();
    void LeaveWithoutCatalogue() const;
    void ScrollTo(size_t inSection);
    Routine Glide(size_t inSection);
    float GetWayTo(size_t inSection) const; // how far it is below the upper edge
    bool AreBundlesInView() const;
    void LightSection();
    void Light(size_t inSection);

    std::string mOpenedPack; // the product that the user bought last
    bool mIsFilled = false;
    bool mIsGliding = false;
    float mChosenPosition = -1; // scroll position of the chosen section
    float mBundlesSeconds = 0;  // how long the bundles have been in view
    float mWaitedSeconds = 0;   // how long it has waited for the catalogue
    float mUpdateTimer = 0;     // seconds since the times were last shown
    int32_t mShownCosmetics = 0;
    bool mRefreshingTransferList = false;
    std::array<std::vector<Ref<Animator>>, 2> mPulses; // money, influence
};
