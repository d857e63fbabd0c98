/*
 * Runs the store for the user: it loads the catalogue, takes a purchase through its steps and
 * chooses the bundles that pop up. OnStart first makes sure that the store record exists, then
 * RequestCatalog fills mStoreItems, on which the product lookups depend. A purchase is started,
 * paid and confirmed, and RequestParse then fetches what it granted; mOnPurchaseAction stays set
 * for all that time and keeps a second one out. Session, match and season events only choose a
 * popup, which PopupStoreBundles later shows and forgets.
 */
#include "economy/StoreManager.h"

#include "analytics/TrevastManager.h"
#include "backend/AzureFunction.h"
#include "backend/BackendAnswers.h"
#include "backend/PlayfabAccountManager.h"
#include "backend/PlayfabUtilities.h"
#include "backend/SaveData.h"
#include "backend/TimeManager.h"
#include "backend/TitleDataManager.h"
#include "backend/UserDataManager.h"
#include "backend/contract/StoreFunctions.h"
#include "career/App.h"
#include "career/Game.h"
#include "career/TutorialManager.h"
#include "club/Team.h"
#include "data/Databases.h"
#include "data/DesignData.h"
#include "data/Localisation.h"
#include "data/StoreDesignData.h"
#include "economy/FinancesManager.h"
#include "economy/Shown.h"
#include "economy/StoreUserData.h"
#include "platform/base/Clock.h"
#include "platform/base/Log.h"
#include "platform/base/Preferences.h"
#include "platform/base/RandomUtility.h"
#include "platform/kits/backend/BackendError.h"
#include "ui/framework/Screens.h"
#include "ui/framework/Shown.h"
#include "ui/framework/UILoadingDialogBox.h"
#include "ui/framework/UIManager.h"
#include "ui/framework/UISmallInfoDialogBox.h"

using namespace PlayFabInterfaces;
using VCEEvent = TrevastManager::VCEEvent;

namespace {

constexpr int32_t notBoughtText = 10005680, moneyLimitText = 10001207;
constexpr int32_t givenBackText = 10005685;  // at the next login
constexpr auto loginCountKey = "LoginCount"; // of this device's sessions with an offer
constexpr auto lastOfferKey = "LastOffer";
constexpr float vipUpsellChance = 0.33f;

// Nothing is offered that costs more than half of the user's balance.
bool CanSpare(const StoreProduct* inProduct) {
    // An id that isn't in the catalogue arrives here as null and is refused. A price of 500 needs
    // a balance that could pay 1000, and both currencies must pass.
    return inProduct &&
           std::ranges::all_of(std::array{Currency::Money, Currency::Influence}, [&](auto currency) {
               return Game::instance->financesManager->CanAffordTransaction(
                   2 * inProduct->GetCurrencyCost(currency), currency);
           });
}

}

void StoreManager::OnStart() {
    BaseGameManager::OnStart();
    // Sales and daily offers may have changed while the app was open.
    StoreDesignData::ParseResult();
    StoreGlobalData::ParseResult();
    mLastUpdateTime = TimeManager::UTCNow();
    // RequestCatalog, which also calls SetReady, has to wait for the record, because OnUpdate and
    // GetUserData dereference it without a check.
    if (GetTeam().data->storeUserData) return RequestCatalog();
    PlayfabFunctionUtilities::Execute(
        AzureFunction::RequestInitialStoreData, PlayFabInterfaces::RequestInitialStoreData(),
        OnAnswer<InitialStoreDataResult>(*this, [this](const InitialStoreDataResult& answer) {
            ParseResult(answer.storeUserData);
            RequestCatalog();
        }));
}

void StoreManager::ParseResult(const std::shared_ptr<StoreUserData>& inStoreUserData) {
    // An answer may come without a store record; the present one then stays.
    if (!inStoreUserData) return;
    GetTeam().data->storeUserData = inStoreUserData;
    App::instance->userDataManager->SetData(inStoreUserData);
    // The bundle is looked at again in the next OnUpdate, so several records in one frame cause a
    // single refresh.
    mRefreshCohortBundle = true;
}

void StoreManager::OnUpdate() {
    BaseGameManager::OnUpdate();
    // The flag is cleared before the call, so a refresh asked for meanwhile isn't lost.
    if (std::exchange(mRefreshCohortBundle, false)) RefreshActiveCohortBundle();
    // All screens use isVIPpassActive, but the backend only clears it at the next start.
    StoreUserData& data = *GetTeam().data->storeUserData;
    // This can only switch the pass off. It takes a new record from the backend to switch it on
    // again.
    if (data.isVIPpassActive) data.isVIPpassActive = data.HasVIPPass(TimeManager::UTCNow());
}

const StoreUserData& StoreManager::GetUserData() const { return *GetTeam().data->storeUserData; }

void StoreManager::RequestCatalog() {
    // The manager counts as ready before the catalogue has arrived. Until then the lookups find
    // nothing, and mHasCatalog tells the two states apart.
    SetReady(true);
    auto onItems = [self = Ref(*this)](const std::vector<CatalogItem>& items) {
        if (!self) return;
        const auto& entries = Databases::Get().storeBundlesDatabase->data;
        self->mStoreItems.clear();
        for (const CatalogItem& item : items) {
            // An item without a database entry is still kept as a product, with null for the
            // entry.
            auto entry = std::ranges::find(entries, item.itemID, &StoreBundleEntry::itemID);
            self->mStoreItems.emplace_back(item, entry != entries.end() ? &*entry : nullptr);
        }
        self->mHasCatalog = self->mRefreshCohortBundle = true;
        // The other prices are laid over the products in mStoreItems, so they can only be
        // requested once the list is filled.
        if (!App::instance->playfabAccountManager->storeOverride.empty()) self->RequestStoreItems();
    };
    auto onError = [self = Ref(*this)](const PlayFabError& error) {
        // Errors worth a retry send the whole request again. Others go to the common handler, as
        // does any error that comes after this manager is gone.
        if (self && PlayfabUtilities::ErrorCodeToRetry(error.code)) return self->RequestCatalog();
        PlayfabUtilities::OnErrorCallback(error);
    };
    BackendKit::Get().GetCatalogItems(PlayfabUtilities::GetCatalogVersion(), onItems, onError);
}

// Fetches the other prices for users who take part in an experiment.
void StoreManager::RequestStoreItems() {
    BackendKit::Get().GetStoreItems(
        {.catalogVersion = PlayfabUtilities::GetCatalogVersion(),
         .storeID = App::instance->playfabAccountManager->storeOverride},
        [self = Ref(*this)](const std::vector<StoreItem>& items) {
            if (!self) return;
            // Only products that the store lists get new prices; the others keep those of the
            // catalogue. Listed items without a product are skipped.
            for (const StoreItem& item : items)
                for (StoreProduct& product : self->mStoreItems)
                    if (product.GetID() == item.itemID) product.SetupOverrides(item);
        },
        &PlayfabUtilities::OnErrorCallback);
}

const StoreProduct* StoreManager::GetStoreProductById(std::string_view inId) const {
    // The pointer leads into mStoreItems, which RequestCatalog clears and refills. Code that waits
    // for an answer should keep the id and look the product up again, as RequestParse does.
    for (const StoreProduct& product : mStoreItems)
        if (product.GetID() == inId) return &product;
    Log::Info("Couldn't find store product with Id: " + std::string(inId));
    return nullptr;
}

const StoreProduct* StoreManager::GetVIPStoreItem() const {
    // If several products carry the tag, the last one in the catalogue wins.
    const StoreProduct* last = nullptr;
    for (const StoreProduct& product : mStoreItems)
        if (product.IsTagged(StoreTag::vip)) last = &product;
    return last;
}

bool StoreManager::IsVisible(const StoreProduct& inProduct) const {
    return inProduct.IsVisible(true, GetUserData());
}

StoreManager::Cohort StoreManager::CalculateCohortBundle() const {
    // Someone created on the 1st whose last login was on the 11th has installDay 10. Without a
    // profile, or without both dates, installDay keeps its default.
    Cohort cohort;
    const auto& profile = App::instance->playfabAccountManager->playerProfile;
    if (profile && profile->created && profile->lastLogin)
        cohort.installDay = (*profile->lastLogin - *profile->created).Days();
    if (profile) cohort.totalRevenue = static_cast<int32_t>(profile->totalValueToDateInUSD.value_or(0));
    int64_t lastPurchase = GetUserData().lastPurchaseTimeUTC;
    // A lastPurchase of 0 means that nothing was bought yet. The days then count from the
    // installation, not from the zero date, which would give a huge number.
    cohort.daysSincePurchase =
        lastPurchase == 0 ? cohort.installDay : (TimeManager::UTCNow() - DateTime(lastPurchase)).Days();
    return cohort;
}

void StoreManager::PurchaseCatalogItem(const StoreProduct& inStoreProduct, Action inOnComplete) {
    if (mOnPurchaseAction) return; // only one purchase at a time
    // The sale multiplier counts towards the limit too. With a cap of 1,000,000 and a balance of
    // 950,000 there is room for 50,000, so a pack of 40,000 at 1.5 brings 60,000 and is refused.
    // Products that bring no money pass even when there is no room.
    float money = static_cast<float>(inStoreProduct.GetCurrencyReward(Currency::Money)) *
                  inStoreProduct.GetItemSaleMultiplier();
    int32_t room = DesignData::Instance().cashAmountCap - Game::instance->financesManager->money;
    if (money > 0 && static_cast<int32_t>(money) > room)
        return UISmallInfoDialogBox::Show(Localisation::Localise(moneyLimitText));
    if (inStoreProduct.IsTagged(StoreTag::vip)) Show(VIPOfferTaken());
    // This action doubles as the mark of a running purchase. An empty function would read as no
    // purchase, so a missing callback is replaced by one that does nothing.
    mOnPurchaseAction = inOnComplete ? std::move(inOnComplete) : [] {};
    UILoadingDialogBox::ShowDialog();
    int start = PlayfabFunctionUtilities::services.reloadCount();
    // A purchase isn't continued after a reload. The backend gives the price back.
    auto stillCounts = [self = Ref(*this), start] {
        return self && PlayfabFunctionUtilities::ShouldRunCallBack(start);
    };
    // The steps are written from last to first, because each captures the next. They run from
    // StartPurchase below through pay and confirm to RequestParse. The id is copied, as the
    // product may be gone from mStoreItems by the time an answer comes.
    auto confirm = [=, this, id = inStoreProduct.GetID()](const std::string& order) {
        if (!stillCounts()) return;
        auto onDone = [=, this] {
            if (stillCounts()) RequestParse(id);
        };
        // The price is paid by now, so a failure shows the text about giving it back and not the
        // one about nothing being bought.
        TryPurchaseStep([=](OnError onError) { BackendKit::Get().ConfirmPurchase(order, onDone, onError); },
                        givenBackText);
    };
    auto pay = [=, this](const StartPurchaseResult& order) {
        if (!stillCounts()) return;
        // Collects one entry for each price of each item in the order, and exactly one is
        // accepted. An item priced in two currencies gives two entries and ends the purchase, as
        // does an order without a price.
        std::vector<std::string> currencies;
        for (const StoreItem& item : order.contents)
            for (auto& [currency, price] : item.virtualCurrencyPrices)
                currencies.push_back(currency);
        if (currencies.size() != 1)
            return OnPurchaseError(
                {.message = "Store purchase of item for multiple currencies not yet supported."},
                notBoughtText);
        PayForPurchaseRequest request{.orderID = order.orderID,
                                      .currency = currencies.front(),
                                      .providerName = "Title" + BackendKit::Get().titleID};
        // Confirmation starts only from the success callback, with the same order. Until then
        // nothing is paid, which is why an error here says that the item wasn't bought.
        TryPurchaseStep(
            [=](OnError onError) {
                BackendKit::Get().PayForPurchase(
                    request, [=] { confirm(request.orderID); }, onError);
            },
            notBoughtText);
    };
    StartPurchaseRequest request{.catalogVersion = PlayfabUtilities::GetCatalogVersion(),
                                 .storeID = App::instance->playfabAccountManager->storeOverride,
                                 .itemID = inStoreProduct.GetID()};
    TryPurchaseStep([=](OnError onError) { BackendKit::Get().StartPurchase(request, pay, onError); },
                    notBoughtText);
}

// If the device has no room to store the purchase, this waits until there is some.
void StoreManager::TryPurchaseStep(std::function<void(OnError)> inStep, int32_t inErrorText) {
    // The count is taken afresh for each attempt, so a reload between attempts ends the chain.
    int start = PlayfabFunctionUtilities::services.reloadCount();
    // The step gets only the error handler from here; on success it continues by itself.
    inStep([=, self = Ref(*this)](const PlayFabError& error) {
        auto stillCounts = [=] { return self && PlayfabFunctionUtilities::ShouldRunCallBack(start); };
        if (!stillCounts()) return;
        // Repeats just the step that failed, with its own error text. An order that is already
        // paid goes on with its confirmation and isn't paid again.
        auto again = [=] {
            if (stillCounts()) self->TryPurchaseStep(inStep, inErrorText);
        };
        // When WaitForStorage returns true, it has taken charge of calling again. The purchase
        // still counts as running meanwhile, so no other can begin.
        if (!PlayfabUtilities::WaitForStorage(error, again)) self->OnPurchaseError(error, inErrorText);
    });
}

void StoreManager::OnPurchaseError(const PlayFabError& inError, int32_t inText) {
    // Lets the next purchase in. The caller's action is dropped without being called, so it runs
    // only after a success.
    mOnPurchaseAction = nullptr;
    UILoadingDialogBox::HideDialog();
    // Errors worth a retry are left to the common handler, and inText isn't shown for them.
    if (PlayfabUtilities::ErrorCodeToRetry(inError.code)) return PlayfabUtilities::OnErrorCallback(inError);
    Log::Warning("A purchase failed: " + inError.Report());
    UISmallInfoDialogBox::Show(Localisation::Localise(inText));
}

void StoreManager::RequestParse(const std::string& inItemID) {
    PlayFabInterfaces::RequestParsePurchases request;
    request.catalogVersion = PlayfabUtilities::GetCatalogVersion();
    request.itemID = inItemID;
    request.storeOverrideID = App::instance->playfabAccountManager->storeOverride;
    const StoreProduct* product = GetStoreProductById(inItemID);
    // For a bundle of the daily rotation, the request carries the moment at which its offer ends.
    // Bought at 15:00 on its last day, it has 9 hours left, which gives the coming midnight.
    if (product && product->IsTagged(StoreTag::dailyRotation))
        request.bundleResetTimeTicks = (TimeManager::UTCNow() + GetDailyRotationTimeLeft(*product)).ticks;
    auto take =
        OnAnswer<ParsePurchaseResult>(*this, [this, id = inItemID](const ParsePurchaseResult& answer) {
            // Finances and records are taken over before success is checked, so the local state
            // follows the answer even when the item wasn't granted.
            if (answer.financeResult) Game::instance->financesManager->ParseResult(*answer.financeResult);
            TakeRecords(answer.stadiumUserData, answer.squadUserData, answer.storeUserData,
                        answer.teamCustomisationUserData, answer.footballerPackUserData,
                        answer.freeRewardUserData, answer.playerUserData, answer.legendsUserData);
            if (answer.financeResult && !answer.financeResult->success)
                return OnPurchaseError({.message = id + " was not granted"}, givenBackText);
            UILoadingDialogBox::HideDialog();
            if (const StoreProduct* product = GetStoreProductById(id))
                TrevastManager::OnStorePurchase(*product);
            // The action is taken out before it runs, so it may itself start another purchase.
            if (Action action = std::exchange(mOnPurchaseAction, nullptr)) action();
            // The screen is read after the action, which may have opened the pack reveal.
            // Refreshing that one would disturb the reveal.
            const UIScreen* screen = UIManager::instance->CurrentScreen();
            if (screen !=
                UIManager::instance->GetScreen(UIManager::Screen::PackRevealScreen)) // the reveal has begun
                UIManager::instance->RefreshCurrentScreen(false);
        });
    // High priority, because the user has paid and is waiting behind the loading dialog.
    PlayfabFunctionUtilities::Execute(
        AzureFunction::RequestParsePurchases, request,
        [self = Ref(*this), take, id = inItemID](const ExecuteFunctionResult& result) {
            // The text null holds no answer to take over. It is treated as an error, which hides
            // the dialog and frees the store for the next purchase.
            if (self && result.functionResult == "null")
                return self->OnPurchaseError({.message = "No answer about " + id}, givenBackText);
            take(result);
        },
        [self = Ref(*this)](const PlayFabError& error) {
            if (self) self->OnPurchaseError(error, givenBackText);
        },
        PlayfabFunctionUtilities::Priority::High);
}

void StoreManager::RequestStoreSoloPlayer(int32_t inFootballerID, Action inCallback) {
    PlayFabInterfaces::RequestStoreSoloPlayer request;
    request.footballerID = inFootballerID;
    CallOnce<StoreSoloPlayerResult>(*this, mRunning, AzureFunction::RequestStoreSoloPlayer, request,
                                    Loading::Shown, [=](const StoreSoloPlayerResult& answer) {
                                        TrevastManager::SendFootballerAnalyticsEvent(
                                            TrevastManager::AnalyticsEvent::FootballerPurchase,
                                            {inFootballerID}, answer.financeResult);
                                        TakePayment(answer.financeResult);
                                        TakeRecords(answer.squadUserData);
                                        // Runs after the payment and the squad are taken over, so
                                        // the callback sees the new footballer's records, and
                                        // before the refresh, which then also draws what the
                                        // callback changed.
                                        if (inCallback) inCallback();
                                        UIManager::instance->RefreshCurrentScreen(false);
                                    });
}

bool StoreManager::IsVIPRewardAvailable() const {
    // The wait is a full day from the last reward, not until midnight: after one at 10:00 the next
    // is available at 10:00 the day after.
    return GetUserData().isVIPpassActive &&
           TimeManager::UTCNow() - DateTime(GetUserData().vipRewardInteractionTimeUTC) >= TimeSpan::Days(1);
}

TimeSpan StoreManager::GetTimeToVIPRewardUnlock() const {
    // Starts a second short of a day: ten hours after a reward, 13:59:59 are left. The value isn't
    // clamped and falls below zero once the time is over.
    return TimeSpan::Days(1) - TimeSpan::Seconds(1) -
           (TimeManager::UTCNow() - DateTime(GetUserData().vipRewardInteractionTimeUTC));
}

void StoreManager::RequestVIPReward() {
    CallOnce<VIPRewardResult>(*this, mRunning, AzureFunction::RequestVIPReward,
                              PlayFabInterfaces::RequestVIPReward(), Loading::Shown,
                              [this](const VIPRewardResult& answer) {
                                  Game::instance->financesManager->ParseResultOfTrevastEvent(
                                      answer.financeResult, VCEEvent::VIPPassReward);
                                  // The new record has to be in place before the refresh, as the
                                  // screen reads the time of the last reward from it.
                                  ParseResult(answer.storeUserData);
                                  UIManager::instance->RefreshCurrentScreen(false);
                              });
}

// Tags are tested before types, so a product with both follows its tag. A time that has passed
// gives a negative result.
TimeSpan StoreManager::GetBundleTimeLeft(const StoreProduct& inProduct) const {
    auto until = [](int64_t ticks) { return DateTime(ticks) - TimeManager::UTCNow(); };
    if (inProduct.IsTagged(StoreTag::dailyRotation)) return GetDailyRotationTimeLeft(inProduct);
    // Only the active cohort bundle has an end date. Another one shows the full time that it would
    // get, such as 48 hours for an hourlyRotation of 48.
    if (inProduct.IsTagged(StoreTag::cohortBundle))
        return inProduct.GetID() == GetUserData().cohortBundleID
                   ? until(GetUserData().cohortBundleExpiryTimeUTC)
                   : TimeSpan::Hours(inProduct.GetStoreBundleCustomData().hourlyRotation);
    if (inProduct.IsOfType(StoreBundleType::Promotion))
        return until(GetUserData().promotionBundleExpiryTimeUTC);
    if (inProduct.IsOfType(StoreBundleType::BounceBack))
        return until(GetUserData().relegationBundleExpiryTimeUTC);
    // Zero here stands for no limit at all; IsLimitedTime tells that apart from an offer that has
    // run out.
    return {};
}

bool StoreManager::IsLimitedTime(const StoreProduct& inProduct) const {
    // These are the same four cases that GetBundleTimeLeft handles. A new kind of limited offer
    // has to be added to both.
    return inProduct.IsOfType(StoreBundleType::Promotion) ||
           inProduct.IsOfType(StoreBundleType::BounceBack) || inProduct.IsTagged(StoreTag::dailyRotation) ||
           inProduct.IsTagged(StoreTag::cohortBundle);
}

// The time until midnight after the last day on which its condition holds.
TimeSpan StoreManager::GetDailyRotationTimeLeft(const StoreProduct& inProduct) const {
    DateTime now = TimeManager::UTCNow(), end = now.Date() + TimeSpan::Days(1);
    int32_t day = StoreGlobalData::Instance().currentStoreIndex;
    // Tries the condition for one later day after another. At 15:00, a bundle that is visible
    // today and tomorrow but not the day after starts with 9 hours until midnight, gains one day
    // and returns 33 hours. One that isn't visible today skips the loop and gets the 9 hours.
    while (IsVisible(inProduct)) {
        StoreGlobalData::daysAhead++;
        // Ends the search at the last planned day. A condition that holds on every day would
        // otherwise keep the loop running for ever.
        if (day + StoreGlobalData::daysAhead > StoreDesignData::Instance().maxDailyTick) break;
        if (IsVisible(inProduct)) end = end + TimeSpan::Days(1);
    }
    // The StoreIndex criterion reads this shared value. If it weren't set back, every later
    // condition would be tested for a future day.
    StoreGlobalData::daysAhead = 0;
    return end - now;
}

TimeSpan StoreManager::GetTimeToNewDailyDeals() {
    DateTime now = TimeManager::UTCNow();
    // At midnight exactly this is a whole day, so the result is never zero.
    return now.Date() + TimeSpan::Days(1) - now;
}

bool StoreManager::UpdateStoreTime(Action inOnComplete) {
    // Comparing the day of the month is enough, as nobody plays on for a whole month.
    DateTime last = std::exchange(mLastUpdateTime, TimeManager::UTCNow());
    // The time was already replaced above, so a new day is reported by one call only. True means
    // that the refresh has begun; inOnComplete follows when the data is there, and isn't called at
    // all when the day is the same.
    if (last.Day() == mLastUpdateTime.Day()) return false;
    App::instance->globalDataManager->RefreshData<StoreGlobalData>([inOnComplete] {
        StoreGlobalData::ParseResult();
        if (inOnComplete) inOnComplete();
    });
    return true;
}

bool StoreManager::IsNewBundle(const std::string& inID) const {
    const auto& seen = GetUserData().bundlesSeen;
    return std::ranges::find(seen, inID) == seen.end();
}

std::vector<std::string> StoreManager::GetNewBundles() const {
    std::vector<std::string> bundles;
    for (const StoreProduct& product : mStoreItems) {
        if (!product.IsBundle() || !IsNewBundle(product.GetID())) continue;
        // Among the cohort bundles only the active one counts as new, whatever others the
        // catalogue holds.
        if (product.IsTagged(StoreTag::cohortBundle) ? product.GetID() == GetUserData().cohortBundleID
                                                     : IsVisible(product))
            bundles.push_back(product.GetID());
    }
    return bundles;
}

void StoreManager::OnBundlesSeen() {
    std::vector<std::string> bundles = GetNewBundles();
    if (bundles.empty()) return;
    // The ids go into the local record first, because UpdateBundlesData sends the lists from
    // there.
    std::ranges::move(bundles, std::back_inserter(GetTeam().data->storeUserData->bundlesSeen));
    UpdateBundlesData();
}

void StoreManager::OnBundleSeen(const std::string& inID) {
    if (!IsNewBundle(inID)) return;
    GetTeam().data->storeUserData->bundlesSeen.push_back(inID);
    UpdateBundlesData();
}

void StoreManager::UpdateBundlesData() const {
    // Sends the complete lists and not just what changed. The answer is ignored, as the local
    // record already holds these values.
    const StoreUserData& data = GetUserData();
    PlayFabInterfaces::RequestUpdateStoreBundlesData request;
    request.bundlesSeen = data.bundlesSeen;
    request.cohortBundleID = data.cohortBundleID;
    request.cohortBundleExpiryTimeUTC = data.cohortBundleExpiryTimeUTC;
    request.cohortBundlesTimeExpired = data.cohortBundlesTimeExpired;
    PlayfabFunctionUtilities::Execute(AzureFunction::RequestUpdateStoreBundlesData, request,
                                      [](const ExecuteFunctionResult&) {});
}

const StoreProduct* StoreManager::GetCohortBundle() const {
    const std::string& id = GetUserData().cohortBundleID;
    const StoreProduct* product = id.empty() ? nullptr : GetStoreProductById(id);
    // A bundle that is no longer visible counts as none. RefreshActiveCohortBundle relies on this
    // to choose the next one, and leaves the bundle alone as long as it is returned here.
    return product && product->IsVisible(false, GetUserData()) ? product : nullptr;
}

// Each bundle is offered once. After all of them, it starts again.
void StoreManager::RefreshActiveCohortBundle() {
    if (!mHasCatalog || !GetTeam().data->storeUserData || GetCohortBundle()) return;
    StoreUserData& data = *GetTeam().data->storeUserData;
    // Reaching this point means that the previous bundle is over. Its id is cleared and put on the
    // list of those already offered.
    std::string last = std::exchange(data.cohortBundleID, "");
    if (!last.empty()) data.cohortBundlesTimeExpired.push_back(last);
    // Takes the first match in catalogue order, so the bundles come round in that order.
    auto find = [&](auto isCandidate) {
        auto next = std::ranges::find_if(mStoreItems, [&](const StoreProduct& product) {
            return product.IsBundle() && product.IsTagged(StoreTag::cohortBundle) &&
                   product.IsVisible(false, data) && isCandidate(product.GetID());
        });
        return next != mStoreItems.end() ? &*next : nullptr;
    };
    auto& expired = data.cohortBundlesTimeExpired;
    const StoreProduct* next =
        find([&](const std::string& id) { return std::ranges::find(expired, id) == expired.end(); });
    bool hasChanged = next || !last.empty();
    // Starts a new round without repeating the bundle that just ended. With A and B both offered
    // and B last, A is chosen and the list is cleared, so B can follow. If A is the only one,
    // nothing is found now; on the next refresh last is empty and A may return.
    if (!next && !expired.empty()) {
        next = find([&](const std::string& id) { return id != last; });
        if (next) expired.clear();
    }
    if (next) {
        data.cohortBundleID = next->GetID();
        data.cohortBundleExpiryTimeUTC =
            (TimeManager::UTCNow() + TimeSpan::Hours(next->GetStoreBundleCustomData().hourlyRotation)).ticks;
        hasChanged = true;
    }
    // Also true when a bundle ended without a successor, since the backend must learn of that too.
    if (hasChanged) UpdateBundlesData();
}

// Doesn't pick the offer that was shown last.
bool StoreManager::PickPopup(std::vector<std::string> inIDs) {
    const auto& owned = GetUserData().ownedBundles;
    const std::string last = Preferences::GetText(lastOfferKey);
    // Drops the last offer, whatever costs too much or is unknown, and what the user owns. From a,
    // b and c, with a shown last and b owned, only c is left.
    std::erase_if(inIDs, [&](const std::string& id) {
        return id == last || !CanSpare(GetStoreProductById(id)) ||
               std::ranges::find(owned, id, &StoreBundleUserData::key) != owned.end();
    });
    // False leaves an earlier choice and the stored last offer untouched, and lets callers try
    // another group with ||.
    if (inIDs.empty()) return false;
    mStoreBundlePopup = GameUtility::GetRandomElement(inIDs);
    Preferences::SetText(lastOfferKey, mStoreBundlePopup);
    return true;
}

bool StoreManager::SelectRotationalBundle() {
    std::vector<std::string> ids;
    for (const StoreProduct& product : mStoreItems)
        if (product.IsTagged(StoreTag::dailyRotation) && IsVisible(product)) ids.push_back(product.GetID());
    return PickPopup(ids);
}

bool StoreManager::SelectPermanentBundle() {
    // A copy, so adding the cohort bundle doesn't change the shared design data. The order of the
    // list has no effect, as PickPopup draws at random.
    std::vector<std::string> ids = StoreDesignData::Instance().storeBundlesPopupOrder;
    if (const StoreProduct* cohort = GetCohortBundle()) ids.push_back(cohort->GetID());
    return PickPopup(ids);
}

// Alternates between permanent offers and those of the day.
void StoreManager::OnSessionStart() {
    if (!Game::instance->tutorialManager->IsPastTutorialStep(TutorialManager::freeToExploreTutorialStep,
                                                             TutorialManager::mainTutorialFlow))
        return;
    int32_t logins = Preferences::GetInt(loginCountKey, 1);
    // The count starts at 1, so the first session tries permanent offers and the second those of
    // the day. The other group is only tried when the first has nothing to offer.
    if (logins % 2 == 1)
        SelectPermanentBundle() || SelectRotationalBundle();
    else
        SelectRotationalBundle() || SelectPermanentBundle();
    // Counts on even if neither group had an offer, so the next session begins with the other one.
    Preferences::SetInt(loginCountKey, logins + 1);
}

void StoreManager::OnMatchEnd() {
    // With a setting of 3, the first two matches return here; the third resets the counter and
    // chooses an offer.
    if (++mMatchesThisSessionWithoutUpsell < StoreDesignData::Instance().storeBundlePopupAfterMatchesPlayed)
        return;
    mMatchesThisSessionWithoutUpsell = 0;
    SelectPermanentBundle() || SelectRotationalBundle();
    // Without an active pass, about one time in three the VIP offer takes the place of the bundle
    // just chosen.
    if (GetUserData().isVIPpassActive || RandomUtility::GetRandom01() >= vipUpsellChance) return;
    // PopupStoreBundles prefers a waiting bundle, so it has to be removed for the VIP offer to
    // appear.
    mStoreBundlePopup.clear();
    mShowVIPUpsell = true;
}

void StoreManager::OnSeasonEnd(bool inHasPromoted, bool inHasRelegated) {
    const std::string bundle = "vav_football_bundle_";
    // Promotion goes through PickPopup and its filters, while relegation sets its bundle directly,
    // so having owned it or seen it last doesn't matter. Only the price is checked there.
    if (inHasPromoted)
        PickPopup(
            {bundle + "promotion1", bundle + "promotion2", bundle + "promotion3", bundle + "promotion4"});
    // This bundle can be bought after each relegation.
    if (inHasRelegated && CanSpare(GetStoreProductById(bundle + "relegation")))
        mStoreBundlePopup = bundle + "relegation";
}

void StoreManager::PopupStoreBundles() {
    // Both choices are taken out before any check, so one that can't be shown now is dropped and
    // doesn't come up later.
    std::string id = std::exchange(mStoreBundlePopup, "");
    bool showsVIP = std::exchange(mShowVIPUpsell, false);
    if (id.empty()) {
        // The user may have bought the pass on the way home.
        if (showsVIP && !GetUserData().isVIPpassActive) Show(VIPOffer());
        return;
    }
    const StoreProduct* product = mHasCatalog ? GetStoreProductById(id) : nullptr;
    // Checked again because time has passed since the choice, and the bundle may no longer be on
    // offer.
    if (!product || !product->IsVisible(false, GetUserData())) return;
    Show(BundleOffer{id});
}
