#include "ui/economy/StoreScreen.h"

#include "app/Game.h"
#include "app/NumberFormat.h"
#include "app/UISetters.h"
#include "economy/FinancesManager.h"
#include "economy/StoreManager.h"
#include "platform/base/Clock.h"
#include "platform/base/Maths.h"
#include "platform/ui/ScrollView.h"
#include "ui/economy/UIBaseShopEntry.h"
#include "ui/economy/UIStoreBundleEntry.h"
#include "ui/economy/UIStoreSoloPlayerEntry.h"
#include "ui/economy/UIVipDialogBox.h"
#include "ui/framework/EasingUtility.h"
#include "ui/framework/GridList.h"
#include "ui/framework/UIManager.h"

COMPONENT_TYPE(StoreScreen)

namespace {

constexpr float scrollSeconds = 0.4f;
constexpr float topMargin = 160; // below the top bar

}

void StoreScreen::Open(Mode inMode) {
    UIManager::instance->ChangeScreen<StoreScreen>(
        true, nullptr, [inMode](StoreScreen& screen) { screen.SetStoreScrollTarget(inMode); });
}

void StoreScreen::OnEnter() {
    UIScreen::OnEnter();
    mIsFilled = Game::instance->storeManager->HasCatalog();
    RefreshData();
}

// Who comes right after the start may be here before the catalogue.
void StoreScreen::OnUpdate() {
    UIScreen::OnUpdate();
    if (!mIsFilled && Game::instance && Game::instance->storeManager->HasCatalog()) OnEnter();
}

void StoreScreen::RefreshData() {
    const StoreManager& store = *Game::instance->storeManager;
    GameUtility::SetActive(loadingContainer, !mIsFilled);
    if (vipItemEntry) vipItemEntry->Setup();
    if (soloPlayerEntry) soloPlayerEntry->Setup();
    moneyGrid->HideAllEntries();
    influenceGrid->HideAllEntries();
    packsGrid->HideAllEntries();
    bundlesGrid->HideAllEntries();
    for (const StoreProduct& product : store.GetStoreItems()) {
        if (!store.IsVisible(product)) continue;
        if (product.IsTagged(StoreTag::money))
            moneyGrid->GetOrCreateNextItem<UIMoneyShopEntry>()->Setup(product);
        if (product.IsTagged(StoreTag::influence))
            influenceGrid->GetOrCreateNextItem<UIMoneyShopEntry>()->Setup(product);
        if (product.IsTagged(StoreTag::footballerPack))
            packsGrid->GetOrCreateNextItem<UIFootballerPackShopEntry>()->Setup(product);
        if (product.IsTagged(StoreTag::bundle))
            bundlesGrid->GetOrCreateNextItem<UIStoreScreenBundleShopEntry>()->Setup(product);
    }
    GameUtility::SetTextOptional(starCurrencyAmount, GameUtility::ConvertToNumberWithCommas(
                                                         Game::instance->financesManager->superstarTokens));
}

void StoreScreen::SetStoreScrollTarget(Mode inMode) {
    auto index = static_cast<size_t>(Number(inMode));
    if (inMode == Mode::None || index >= scrollTargets.size() || !scrollTargets[index]) return;
    StopRoutines();
    StartRoutine(ScrollTo(inMode));
}

Routine StoreScreen::ScrollTo(Mode inMode) {
    co_await NextFrame(); // the entries have their places
    const Rectangle &target = *scrollTargets[static_cast<size_t>(Number(inMode))], &view = scroll->Viewport();
    float hidden = scroll->Content().Height() - view.Height();
    if (hidden <= 0) co_return;
    float top = view.PointFromWorld(target.PointToWorld({0, target.Own().max.y})).y;
    float from = scroll->Position().y;
    float to = Maths::Clamp01(from - (view.Own().max.y - topMargin - top) / hidden);
    for (float time = 0; time < 1 && !scroll->IsDragged();) {
        time = std::min(1.0f, time + Clock::UnscaledFrameSeconds() / scrollSeconds);
        scroll->SetPosition({0, EasingUtility::InOutCubic(from, to, time)});
        co_await NextFrame();
    }
}
