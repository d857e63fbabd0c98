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

// Everything that can be bought, in sections. Who lacks a currency is led to the one that sells it.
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
    Required<Object> promotionOffersContainer;  // for who has just gone up
    Required<GridList> promotionGrid;
    Required<GridList> moneyGrid, influenceGrid, packsGrid, bundlesGrid, cosmeticsGrid;
    Required<GridList> playersGrid, boostsGrid, chatPacksGrid;
    Required<Object> cosmeticsContainer, resetTimerContainer;
    std::vector<Ref<Label>> timerLabels; // until there are new deals and looks
    std::vector<Ref<Object>> saleCashContainers, saleTokenContainers;
    std::vector<Ref<Label>> saleCashTimers, saleTokenTimers;
    Ref<UIPrizeShotShopEntry> prizeShotShopEntry;
    Ref<Object> removeAdsContainer; // while adverts come between matches
    Ref<Button> viewPackURLButton;
    std::vector<Ref<Rectangle>> scrollTargets; // where each section starts, by Mode
    std::vector<Ref<Toggle>> sectionToggles;   // the way to each of them, but for the footballers of the day
    Ref<StoreScreenScroll> sectionScroll;
    Required<ScrollView> scroll;
    Required<UIFootballerPackPurchasePopup> packPopup; // another one of the same
    Ref<Label> starCurrencyAmount;
    Ref<Label> nextRefresh; // of the superstars
    Ref<Object> newSuperstarsContainer;
    Ref<Object> loadingContainer; // until the catalogue is there

    // From any screen, to one of its sections; back leads there again.
    static void Open(Mode inMode);
    // All about a pack; for who has just opened one like it, only what he has to know.
    static void ShowFootballerPackPurchasePopup(const StoreProduct& inStoreProduct,
                                                std::function<void()> inOnConfirmPurchase);
    void SetStoreScrollTarget(Mode inMode);
    // Who opened it by its tab has the other tabs; who came for something he lacks has the way back.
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
    float GetWayTo(size_t inSection) const; // down from the upper edge
    bool AreBundlesInView() const;
    void LightSection();
    void Light(size_t inSection);

    std::string mOpenedPack; // the product that he bought last
    bool mIsFilled = false;
    bool mIsGliding = false;
    float mChosenPosition = -1; // of the list, where a section was chosen
    float mBundlesSeconds = 0;  // for which they have been in view
    float mWaitedSeconds = 0;   // for the catalogue
    float mUpdateTimer = 0;     // seconds since the times were last shown
    int32_t mShownCosmetics = 0;
    bool mRefreshingTransferList = false;
    std::array<std::vector<Ref<Animator>>, 2> mPulses; // money, influence
};
