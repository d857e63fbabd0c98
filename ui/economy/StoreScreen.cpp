/*
 * Fills the store from the catalogue and keeps it current while it is open. OnEnter leads to
 * RefreshData, which empties the grids and deals the products out to them by their tags; if the
 * catalogue isn't there yet, OnUpdate waits for it and then enters again. The rest of the frame
 * work lights the tab of the section in view, counts down to new deals and renews the superstars.
 * Tabs and callers from outside both scroll through ScrollTo, and one index stands for the same
 * section in the toggles, the scroll targets, the pulses and the numbers of Mode.
 */
#include "ui/economy/StoreScreen.h"

#include "backend/SaveData.h"
#include "backend/TimeManager.h"
#include "career/App.h"
#include "career/BaseGameManager.h"
#include "career/Game.h"
#include "club/SuperstarTransferManager.h"
#include "club/SuperstarTransferUserData.h"
#include "club/Team.h"
#include "data/FeatureToggleDesignData.h"
#include "data/Localisation.h"
#include "data/NumberFormat.h"
#include "data/StoreDesignData.h"
#include "data/TimeFormat.h"
#include "economy/AdvertisementManager.h"
#include "economy/FinancesManager.h"
#include "economy/FreeRewardManager.h"
#include "economy/StoreManager.h"
#include "platform/base/Clock.h"
#include "platform/base/Maths.h"
#include "platform/device/Device.h"
#include "platform/ui/Animator.h"
#include "platform/ui/Interface.h"
#include "platform/ui/ScrollView.h"
#include "platform/ui/Toggle.h"
#include "ui/economy/StoreScreenScroll.h"
#include "ui/economy/UIBaseShopEntry.h"
#include "ui/economy/UIChatpackShopEntry.h"
#include "ui/economy/UIDailyLoginRewardWidget.h"
#include "ui/economy/UIFootballerPackPurchasePopup.h"
#include "ui/economy/UIPurchaseFootballerPackDialogBox.h"
#include "ui/economy/UIStoreBundleEntry.h"
#include "ui/economy/UIStoreSoloPlayerEntry.h"
#include "ui/economy/UIVipDialogBox.h"
#include "ui/framework/EasingUtility.h"
#include "ui/framework/GridList.h"
#include "ui/framework/Screens.h"
#include "ui/framework/UIBottomBar.h"
#include "ui/framework/UIConfirmDialogBox.h"
#include "ui/framework/UIDialogBoxManager.h"
#include "ui/framework/UILoadingDialogBox.h"
#include "ui/framework/UIManager.h"
#include "ui/framework/UINavigation.h"
#include "ui/framework/UISetters.h"
#include "ui/framework/UITextLinkOpener.h"

#include <algorithm>

COMPONENT_TYPE(StoreScreen)

using PlayFabInterfaces::FeatureToggleDesignData;
using PlayFabInterfaces::StoreDesignData;

namespace {

constexpr float scrollSeconds = 0.4f;
constexpr float topMargin = 12;
constexpr float longestWaitSeconds = 10;
// Kits and badges share this limit.
constexpr int32_t mostCosmetics = 2;
constexpr int32_t needsUpdateText = 10001960, getLatestText = 10001961;

}

void StoreScreen::Open(Mode inMode) {
    UIDialogBoxManager& dialogs = *UIManager::instance->dialogBoxManager;
    // Has to be asked before CloseAll, which would make the answer false.
    if (dialogs.GetDialog<UIDailyLoginRewardWidget>()->IsShown())
        Game::instance->hasDoneSessionStart = false; // offers the gift again on the home screen
    dialogs.CloseAll();                              // they would cover it
    UIManager::instance->ChangeScreen<StoreScreen>(
        true, nullptr, [inMode](StoreScreen& screen) { screen.SetStoreScrollTarget(inMode); });
}

// The first purchase of a pack goes through the full dialog; buying the same pack again gets the
// short popup. Just one id is remembered, so buying another pack in between brings the full dialog
// back.
void StoreScreen::ShowFootballerPackPurchasePopup(const StoreProduct& inStoreProduct,
                                                  std::function<void()> inOnConfirmPurchase) {
    auto* screen = UIManager::instance->GetScreen<StoreScreen>();
    // Runs only once the user confirms, so a dialog that was cancelled doesn't make its pack
    // known. The id is copied because the product is only a reference and this is called later.
    auto buy = [screen = Ref(screen), item = inStoreProduct.GetID(),
                confirm = std::move(inOnConfirmPurchase)] {
        if (screen) screen->mOpenedPack = item;
        confirm();
    };
    // The full dialog is needed if the squad is full, as it asks whom to release, and for a Fortune pack, as
    // it shows whose cards are in it.
    bool isKnown = screen && screen->mOpenedPack == inStoreProduct.GetID() &&
                   inStoreProduct.GetStoreBundleCustomData().footballerPacks.at(0).id != "Fortune" &&
                   !BaseGameManager::GetTeam().squadManager.IsSquadFull();
    // The screen can't be null here, since isKnown tests it first.
    if (isKnown) return screen->packPopup->Show(inStoreProduct, buy);
    UIManager::instance->dialogBoxManager->GetDialog<UIPurchaseFootballerPackDialogBox>()->Show(
        inStoreProduct, buy);
}

void StoreScreen::OnStart() {
    UIScreen::OnStart();
    GameUtility::AddOnClickListener(viewPackURLButton,
                                    [] { Device::OpenWebAddress(UITextLinkOpener::publisher + "/packs"); });
    // A toggle also reports being switched off when another takes over; only the one that goes on
    // starts to scroll.
    for (size_t i = 0; i < sectionToggles.size(); i++)
        sectionToggles[i]->onChange.ListenAlways([this, i](bool isOn) {
            if (isOn) ScrollTo(i);
        });
}

// OnUpdate calls this a second time when a late catalogue arrives, so everything here must bear
// repetition.
void StoreScreen::OnEnter() {
    UIManager::instance->RemoveFromBackStack(this); // a purchase may have led away and back
    ShowWayBack(UIManager::instance->HasBackstack());
    UIScreen::OnEnter();
    mWaitedSeconds = 0;
    // A glide that was cut off never reaches the line that clears this flag, and LightSection
    // would do nothing as long as it is set.
    mIsGliding = false;
    mIsFilled = Game::instance->storeManager->HasCatalog();
    Game::instance->storeManager->RefreshActiveCohortBundle();
    RefreshData();
}

// For changing the way back while the screen is already open: the options alone wouldn't reach the
// bottom bar, so they are applied again.
void StoreScreen::SetBottomBarState(bool inIsTab) {
    ShowWayBack(!inIsTab);
    UIManager::instance->navigation->bottomBar->ApplyOptions(GetNavigationOptions());
}

// The back button and the menu exclude each other, so there is one way out of the screen at a
// time.
void StoreScreen::ShowWayBack(bool inIsShown) {
    navigationOptions.showBackButton = inIsShown;
    navigationOptions.showBottomBarNavigationMenu = !inIsShown;
}

void StoreScreen::OnUpdate() {
    UIScreen::OnUpdate();
    if (!Game::IsActive()) return;
    if (!mIsFilled) {
        // Right after the start of the game the catalogue may not be loaded yet.
        if (Game::instance->storeManager->HasCatalog()) return OnEnter();
        // Compares the time before and after this frame, so the limit is crossed just once: from
        // 9.99 to 10.01 seconds the user is sent away, and in the next frame the old value is
        // already past 10.
        float waited = std::exchange(mWaitedSeconds, mWaitedSeconds + Clock::UnscaledFrameSeconds());
        if (waited < longestWaitSeconds && mWaitedSeconds >= longestWaitSeconds) LeaveWithoutCatalogue();
        return;
    }
    LightSection();
    if (AreBundlesInView()) mBundlesSeconds += Clock::UnscaledFrameSeconds();
    mUpdateTimer += Clock::UnscaledFrameSeconds();
    // The timer needn't have started at 0. UpdateStoreTime sets it ahead when the day ends within
    // the minute: with 20 seconds left it starts at 39 and runs out after 21.
    if (mUpdateTimer > 60) UpdateStoreTime();
    UpdateSuperstars();
}

// The popup belongs to this screen, so the first press closes it and only the next one leaves the
// store.
UIManager::NavigationResult StoreScreen::OnBackButton() {
    if (!packPopup->GetObject().IsActive()) return UIScreen::OnBackButton();
    packPopup->Hide();
    return UIManager::NavigationResult::HandledByScreen;
}

// New bundles stay marked until the user leaves the store.
void StoreScreen::OnExit() {
    packPopup->Hide();
    UIScreen::OnExit();
    constexpr float secondsToSee = 0.5f;
    // The exchange stands first in the condition, so the count starts from zero on the next visit
    // whatever the outcome. Passing by for less than half a second leaves the bundles marked as
    // new.
    if (std::exchange(mBundlesSeconds, 0.0f) > secondsToSee && Game::IsActive())
        Game::instance->storeManager->OnBundlesSeen();
}

// If the catalogue doesn't come, this version of the game is too old to read it.
void StoreScreen::LeaveWithoutCatalogue() const {
    constexpr int32_t updateText = 10039007;
    auto* dialog = UIManager::instance->dialogBoxManager->GetDialog<UIConfirmDialogBox>();
    dialog->Setup(UIConfirmDialogBox::Icon::DeviceWarning, Localisation::Localise(needsUpdateText),
                  Localisation::Localise(getLatestText), &App::OpenAppStore, &App::OpenAppStore, true, false,
                  false);
    dialog->ShowBackground();
    dialog->NameDeed(updateText);
    dialog->Show();
    // This screen would stay empty without a catalogue, so the home screen takes its place.
    UIManager::instance->ChangeScreen(UIManager::Screen::HomeScreen, true);
}

// Builds everything from scratch and may be called repeatedly. Hiding the entries and resetting
// the lists and the count come first, because the Show methods only add to them.
void StoreScreen::RefreshData() {
    const StoreManager& store = *Game::instance->storeManager;
    UpdateStoreTime();
    GameUtility::SetActive(loadingContainer, !mIsFilled);
    if (vipItemEntry) vipItemEntry->Setup();
    if (soloPlayerEntry) soloPlayerEntry->Setup();
    for (auto* grid : {&moneyGrid, &influenceGrid, &packsGrid, &bundlesGrid, &cosmeticsGrid, &playersGrid,
                       &boostsGrid, &chatPacksGrid, &promotionGrid})
        (*grid)->HideAllEntries();
    // Grid entries are used again, so without this their animators would be listed once more with
    // each refresh.
    for (auto& pulses : mPulses)
        pulses.clear();
    mShownCosmetics = 0;
    GameUtility::SetActive(prizeShotShopEntry, false);
    ShowBundles();
    for (const StoreProduct& product : store.GetStoreItems())
        if (store.IsVisible(product)) ShowProduct(product);
    ShowSales();
    // Comes after the loop over the products, which does the counting. With nothing to show, the
    // heading would stand over an empty grid.
    cosmeticsContainer->SetActive(mShownCosmetics > 0 &&
                                  FeatureToggleDesignData::Instance().IsFeatureActive(
                                      FeatureToggleDesignData::Features::StoreCosmetics));
    resetTimerContainer->SetActive(StoreDesignData::Instance().storeCosmeticOverrideIndex == -1);
    GameUtility::SetActive(removeAdsContainer, App::instance->advertisementManager->InterstitialAdsActive());
    GameUtility::SetTextOptional(starCurrencyAmount, GameUtility::ConvertToNumberWithCommas(
                                                         Game::instance->financesManager->superstarTokens));
}

// First the bundle for this user, then the limited ones, then all others. The large limited offer and the
// offers after a promotion have their own places.
void StoreScreen::ShowBundles() {
    const StoreManager& store = *Game::instance->storeManager;
    std::vector<const StoreProduct*> bundles;
    // This feature lifts the visibility check for bundles only; RefreshData still applies it to
    // the other products.
    bool showsAll = FeatureToggleDesignData::Instance().IsFeatureActive(
        FeatureToggleDesignData::Features::ShowAllBundles);
    limitedTimeEntry->GetObject().SetActive(false);
    promotionOffersContainer->SetActive(false);
    for (const StoreProduct& product : store.GetStoreItems()) {
        if (!product.IsBundle() || !(showsAll || store.IsVisible(product))) continue;
        // There is one place for the large offer, so if several products carry this tag, the last
        // in the catalogue is the one set up.
        if (product.IsTagged(StoreTag::limitedTime)) {
            limitedTimeEntry->Setup(product);
        } else if (product.IsTagged(StoreTag::promotion)) {
            promotionOffersContainer->SetActive(true);
            promotionGrid->GetOrCreateNextItem<UIStoreScreenBundleShopEntry>()->Setup(product);
        } else {
            bundles.push_back(&product);
        }
    }
    // A stable partition keeps the order of the catalogue within both groups: A, B, C, D with B
    // and D limited becomes B, D, A, C.
    std::ranges::stable_partition(bundles, [&](const auto* bundle) { return store.IsLimitedTime(*bundle); });
    // Inserted after the partition, which could otherwise move it from the front. It may be null
    // if there is no bundle for this user.
    if (const StoreProduct* cohort = store.GetCohortBundle()) bundles.insert(bundles.begin(), cohort);
    for (const StoreProduct* bundle : bundles)
        bundlesGrid->GetOrCreateNextItem<UIStoreScreenBundleShopEntry>()->Setup(*bundle);
}

// The tags are tested independently, so a product with two of them appears in both grids.
void StoreScreen::ShowProduct(const StoreProduct& inProduct) {
    auto showCurrency = [&](GridList& grid, Mode mode) {
        auto* entry = grid.GetOrCreateNextItem<UIMoneyShopEntry>();
        entry->Setup(inProduct);
        // Remembers the animator under its section, so Glide can make the prices pulse on arrival.
        // Entries without one are simply left out.
        if (auto* pulse = entry->GetObject().Find<Animator>())
            mPulses[static_cast<size_t>(Number(mode))].push_back(*pulse);
    };
    if (inProduct.IsTagged(StoreTag::money)) showCurrency(*moneyGrid, Mode::Money);
    if (inProduct.IsTagged(StoreTag::influence)) showCurrency(*influenceGrid, Mode::Influence);
    if (inProduct.IsTagged(StoreTag::footballerPack))
        packsGrid->GetOrCreateNextItem<UIFootballerPackShopEntry>()->Setup(inProduct);
    if (inProduct.IsTagged(StoreTag::footballer))
        playersGrid->GetOrCreateNextItem<UIFootballerShopEntry>()->Setup(inProduct);
    if (inProduct.IsTagged(StoreTag::boost))
        boostsGrid->GetOrCreateNextItem<UIBoostShopEntry>()->Setup(inProduct);
    if (inProduct.IsTagged(StoreTag::chatPack))
        chatPacksGrid->GetOrCreateNextItem<UIChatpackShopEntry>()->Setup(inProduct);
    if (inProduct.IsTagged(StoreTag::prizeShot) && prizeShotShopEntry &&
        Game::instance->freeRewardManager->IsPremiumPrizeShotOffered())
        prizeShotShopEntry->Setup(inProduct);
    bool isCosmetic = inProduct.IsTagged(StoreTag::kit) || inProduct.IsTagged(StoreTag::badge);
    // Products come in the order of the catalogue, so the first two cosmetics win and later ones
    // are dropped.
    if (isCosmetic && mShownCosmetics < mostCosmetics) {
        mShownCosmetics++;
        cosmeticsGrid->GetOrCreateNextItem<UIPremiumCosmeticShopEntry>()->Setup(inProduct);
    }
}

void StoreScreen::ShowSales() {
    const auto& design = StoreDesignData::Instance();
    DateTime now = TimeManager::UTCNow();
    GameUtility::SetActive(saleCashContainers, design.IsCashSaleActive(now));
    GameUtility::SetActive(saleTokenContainers, design.IsTokenSaleActive(now));
    for (const StoreProduct& product : Game::instance->storeManager->GetStoreItems()) {
        // The containers above follow the design data, the timers the products themselves. If
        // several products with the same tag are on sale, the last one sets the text.
        if (!product.IsItemOnSale()) continue;
        std::string left = GameUtility::GetShortTimeSpanString(product.GetItemTimeRemaining());
        if (product.IsTagged(StoreTag::money)) GameUtility::SetTextOptional(saleCashTimers, left);
        if (product.IsTagged(StoreTag::influence)) GameUtility::SetTextOptional(saleTokenTimers, left);
    }
}

void StoreScreen::UpdateStoreTime() {
    TimeSpan left = StoreManager::GetTimeToNewDailyDeals();
    GameUtility::SetTextOptional(timerLabels, GameUtility::GetShortTimeSpanString(left));
    // A second after midnight: a sale that is over isn't to be seen any more.
    mUpdateTimer = 60 - std::min(60.0f, static_cast<float>(left.TotalSeconds()) + 1);
    // On a new day the loading dialog covers the old deals until the callback hides it and
    // refreshes the screen.
    bool isNewDay = Game::instance->storeManager->UpdateStoreTime([] {
        UILoadingDialogBox::HideDialog();
        UIManager::instance->RefreshCurrentScreen(true);
    });
    if (isNewDay) UILoadingDialogBox::ShowDialog();
}

void StoreScreen::UpdateSuperstars() {
    SuperstarTransferManager& superstars = *Game::instance->superstarTransferManager;
    // Called in each frame, so the flag keeps a running request from being sent again and again.
    if (mRefreshingTransferList || !BaseGameManager::GetTeam().data->superstarTransferUserData) return;
    TimeSpan left = DateTime(superstars.GetData().nextRefreshUTC) - TimeManager::UTCNow();
    // The time left may already be below zero while the new list is awaited; the label stops at
    // zero.
    GameUtility::SetTextOptional(nextRefresh,
                                 GameUtility::GetShortTimeSpanString(std::max(left, TimeSpan())));
    GameUtility::SetActive(newSuperstarsContainer, superstars.HasSuperstarsRefreshed());
    // Waits one second beyond the due time before asking for the new list.
    if (left >= -TimeSpan::Seconds(1)) return;
    mRefreshingTransferList = true;
    superstars.RefreshSuperstarTransferList(false, [self = Ref(*this)] {
        if (self) self->mRefreshingTransferList = false;
    });
}

// The number of the mode is the index of the section; None leaves the list where it is.
void StoreScreen::SetStoreScrollTarget(Mode inMode) {
    if (inMode != Mode::None) ScrollTo(static_cast<size_t>(Number(inMode)));
}

void StoreScreen::ScrollTo(size_t inSection) {
    if (inSection >= scrollTargets.size() || !scrollTargets[inSection]) return;
    // Two glides at once would pull the list to different ends, so the old one is stopped first.
    // This ends any other routine of the screen too.
    StopRoutines();
    StartRoutine(Glide(inSection));
}

// Tells how far the list still has to move until the section begins 12 below the top of the view:
// positive if it lies further down, negative if it is above. With the top of the view at 500 and
// the section at 188, it is 300. The detour through world coordinates is needed because the two
// rectangles each have their own.
float StoreScreen::GetWayTo(size_t inSection) const {
    const Rectangle &target = *scrollTargets[inSection], &view = scroll->Viewport();
    return view.Own().max.y - topMargin - view.PointFromWorld(target.PointToWorld({0, target.Own().max.y})).y;
}

// True once enough of the first bundle is visible to recognise it.
bool StoreScreen::AreBundlesInView() const {
    constexpr float enough = 200;
    const Rectangle &bundles = Rectangle::Of(bundlesGrid->GetObject()), &view = scroll->Viewport();
    return view.PointFromWorld(bundles.PointToWorld({0, bundles.Own().max.y})).y > view.Own().min.y + enough;
}

Routine StoreScreen::Glide(size_t inSection) {
    mIsGliding = true;
    co_await NextFrame(); // the layout is done by then
    Light(inSection);
    // Finds the target again in each frame, as entries that are still being added move it.
    auto findEnd = [&] {
        float hidden = scroll->Content().Height() - scroll->Viewport().Height(), at = scroll->Position().y;
        // Position 1 is the top of the list and 0 its end. With 1000 hidden, a position of 1 and
        // 300 to go, the end is 0.7; halfway, at 0.85 with 150 to go, it is still 0.7. The clamp
        // stops at the end of the list for sections too near to it, and a list that fits the view
        // doesn't move.
        return hidden > 0 ? Maths::Clamp01(at - GetWayTo(inSection) / hidden) : at;
    };
    float from = scroll->Position().y;
    // A drag by the user ends the glide at once, wherever the list is.
    for (float time = 0; time < 1 && !scroll->IsDragged();) {
        // Limited to 1 so that the last step lands on the end even after a long frame.
        time = std::min(1.0f, time + Clock::UnscaledFrameSeconds() / scrollSeconds);
        scroll->SetPosition({0, EasingUtility::InOutCubic(from, findEnd(), time)});
        Interface::Get().GetPointers().KeepOff(); // a tap might hit another price than intended
        co_await NextFrame();
    }
    mIsGliding = false;
    // Read back from the scroll view, because LightSection compares it for equality. A last
    // section that can't reach the top would otherwise lose its light to the one above it.
    mChosenPosition = scroll->Position().y;
    // There may be more sections than lists of pulses.
    if (inSection >= mPulses.size()) co_return;
    for (auto& pulse : mPulses[inSection])
        if (pulse) pulse->Play("Pulse");
}

// Lights the tab of the last section that begins in the upper half of the view or above it; at the top of the
// list that is the first. A chosen section stays lit until the user scrolls.
void StoreScreen::LightSection() {
    // Equality is enough here, as the slightest scrolling by the user changes the position.
    if (mIsGliding || sectionToggles.empty() || scroll->Position().y == mChosenPosition) return;
    float room = scroll->Viewport().Height(), hidden = scroll->Content().Height() - room;
    // The line that a section must have passed moves down with the scrolling. In a view 1000 high
    // with 2000 hidden, it is 12 at the top, 200 at position 0.9, and from 0.75 on it stays at
    // 500. The clamp needs a view at least 24 high, so that its limits are in order.
    float reach = std::clamp(hidden * (1 - scroll->Position().y), topMargin, room / 2);
    // One past the last index stands for no section found yet. Of those that have passed the line,
    // the loop keeps the one furthest down.
    size_t lit = sectionToggles.size();
    for (size_t i = 0; i < sectionToggles.size(); i++)
        if (GetWayTo(i) <= reach && (lit == sectionToggles.size() || GetWayTo(i) > GetWayTo(lit))) lit = i;
    // Skips a tab that is already lit, so the row of tabs isn't moved in each frame and the user
    // can scroll it.
    if (lit < sectionToggles.size() && !sectionToggles[lit]->Value()) Light(lit);
}

// Also scrolls the row of tabs, to bring this one to its middle.
void StoreScreen::Light(size_t inSection) {
    // Set silently, because the listeners from OnStart would answer a change with ScrollTo and
    // take the list out of the user's hands.
    for (size_t i = 0; i < sectionToggles.size(); i++)
        sectionToggles[i]->SetValueSilently(i == inSection);
    if (sectionScroll) sectionScroll->SetStage(inSection);
}
