#include "economy/StoreManager.h"

#include "analytics/TrevastManager.h"
#include "app/App.h"
#include "app/BackendAnswers.h"
#include "app/Game.h"
#include "app/SaveData.h"
#include "app/TimeManager.h"
#include "app/UserDataManager.h"
#include "backend/PlayfabAccountManager.h"
#include "backend/PlayfabUtilities.h"
#include "backend/contract/StoreFunctions.h"
#include "club/Team.h"
#include "data/Databases.h"
#include "data/Localisation.h"
#include "data/StoreDesignData.h"
#include "economy/FinancesManager.h"
#include "economy/StoreUserData.h"
#include "platform/base/Clock.h"
#include "platform/base/Log.h"
#include "platform/base/RandomUtility.h"
#include "platform/kits/backend/BackendError.h"
#include "ui/dialogs/UILoadingDialogBox.h"
#include "ui/dialogs/UISmallInfoDialogBox.h"
#include "ui/economy/UIStoreBundleEntry.h"
#include "ui/economy/UIVipDialogBox.h"
#include "ui/framework/UIDialogBoxManager.h"
#include "ui/framework/UIManager.h"

using namespace PlayFabInterfaces;
using VCEEvent = TrevastManager::VCEEvent;

namespace {

constexpr int32_t notBoughtText = 10005680;
constexpr int32_t givenBackText = 10005685; // at the next login

}

void StoreManager::OnStart() {
    BaseGameManager::OnStart();
    if (GetTeam().data->storeUserData) return RequestCatalog();
    PlayfabFunctionUtilities::Execute(
        AzureFunction::RequestInitialStoreData, PlayFabInterfaces::RequestInitialStoreData(),
        OnAnswer<InitialStoreDataResult>(*this, [this](const InitialStoreDataResult& answer) {
            ParseResult(answer.storeUserData);
            RequestCatalog();
        }));
}

void StoreManager::ParseResult(const std::shared_ptr<StoreUserData>& inStoreUserData) {
    if (!inStoreUserData) return;
    GetTeam().data->storeUserData = inStoreUserData;
    App::instance->userDataManager->SetData(inStoreUserData);
}

const StoreUserData& StoreManager::GetUserData() const { return *GetTeam().data->storeUserData; }

void StoreManager::RequestCatalog() {
    SetReady(true);
    auto onItems = [self = Ref(*this)](const std::vector<CatalogItem>& items) {
        if (!self) return;
        const auto& entries = Databases::Get().storeBundlesDatabase->data;
        self->mStoreItems.clear();
        for (const CatalogItem& item : items) {
            auto entry = std::ranges::find(entries, item.itemID, &StoreBundleEntry::itemID);
            self->mStoreItems.emplace_back(item, entry != entries.end() ? &*entry : nullptr);
        }
        self->mHasCatalog = true;
        if (!App::instance->playfabAccountManager->storeOverride.empty()) self->RequestStoreItems();
    };
    auto onError = [self = Ref(*this)](const PlayFabError& error) {
        if (self && PlayfabUtilities::ErrorCodeToRetry(error.code)) return self->RequestCatalog();
        PlayfabUtilities::OnErrorCallback(error);
    };
    BackendKit::Get().GetCatalogItems(PlayfabUtilities::GetCatalogVersion(), onItems, onError);
}

// Other prices, for who takes part in an experiment.
void StoreManager::RequestStoreItems() {
    BackendKit::Get().GetStoreItems(
        {.catalogVersion = PlayfabUtilities::GetCatalogVersion(),
         .storeID = App::instance->playfabAccountManager->storeOverride},
        [self = Ref(*this)](const std::vector<StoreItem>& items) {
            if (!self) return;
            for (const StoreItem& item : items)
                for (StoreProduct& product : self->mStoreItems)
                    if (product.GetID() == item.itemID) product.SetupOverrides(item);
        },
        &PlayfabUtilities::OnErrorCallback);
}

const StoreProduct* StoreManager::GetStoreProductById(std::string_view inId) const {
    for (const StoreProduct& product : mStoreItems)
        if (product.GetID() == inId) return &product;
    Log::Info("Couldn't find store product with Id: " + std::string(inId));
    return nullptr;
}

const StoreProduct* StoreManager::GetVIPStoreItem() const {
    const StoreProduct* last = nullptr;
    for (const StoreProduct& product : mStoreItems)
        if (product.IsTagged(StoreTag::vip)) last = &product;
    return last;
}

bool StoreManager::IsVisible(const StoreProduct& inProduct) const {
    return inProduct.IsVisible(true, GetUserData());
}

StoreManager::Cohort StoreManager::CalculateCohortBundle() const {
    Cohort cohort;
    const auto& profile = App::instance->playfabAccountManager->playerProfile;
    if (profile && profile->created && profile->lastLogin)
        cohort.installDay = (*profile->lastLogin - *profile->created).Days();
    if (profile) cohort.totalRevenue = static_cast<int32_t>(profile->totalValueToDateInUSD.value_or(0));
    int64_t lastPurchase = GetUserData().lastPurchaseTimeUTC;
    cohort.daysSincePurchase =
        lastPurchase == 0 ? cohort.installDay : (TimeManager::UTCNow() - DateTime(lastPurchase)).Days();
    return cohort;
}

void StoreManager::PurchaseCatalogItem(const StoreProduct& inStoreProduct, Action inOnComplete) {
    if (mOnPurchaseAction) return; // one after the other
    if (inStoreProduct.IsTagged(StoreTag::vip))
        UIManager::instance->dialogBoxManager->GetDialog<UIVipDialogBox>()->Hide();
    mOnPurchaseAction = inOnComplete ? std::move(inOnComplete) : [] {};
    UILoadingDialogBox::ShowDialog();
    int start = PlayfabFunctionUtilities::services.reloadCount();
    // What was begun before a reload isn't gone on with. The backend gives it back.
    auto stillCounts = [self = Ref(*this), start] {
        return self && PlayfabFunctionUtilities::ShouldRunCallBack(start);
    };
    auto onError = [=, this](int32_t text) {
        return [=, this](const PlayFabError& error) {
            if (stillCounts()) OnPurchaseError(error, text);
        };
    };
    auto confirm = [=, this, id = inStoreProduct.GetID()](const std::string& order) {
        if (stillCounts())
            BackendKit::Get().ConfirmPurchase(
                order,
                [=, this] {
                    if (stillCounts()) RequestParse(id);
                },
                onError(givenBackText));
    };
    BackendKit::Get().StartPurchase(
        {.catalogVersion = PlayfabUtilities::GetCatalogVersion(),
         .storeID = App::instance->playfabAccountManager->storeOverride,
         .itemID = inStoreProduct.GetID()},
        [=, this](const StartPurchaseResult& order) {
            if (!stillCounts()) return;
            std::vector<std::string> currencies;
            for (const StoreItem& item : order.contents)
                for (auto& [currency, price] : item.virtualCurrencyPrices)
                    currencies.push_back(currency);
            if (currencies.size() != 1)
                return OnPurchaseError(
                    {.message = "Store purchase of item for multiple currencies not yet supported."},
                    notBoughtText);
            BackendKit::Get().PayForPurchase(
                {.orderID = order.orderID,
                 .currency = currencies.front(),
                 .providerName = "Title" + BackendKit::Get().titleID},
                [=] { confirm(order.orderID); }, onError(notBoughtText));
        },
        onError(notBoughtText));
}

void StoreManager::OnPurchaseError(const PlayFabError& inError, int32_t inText) {
    mOnPurchaseAction = nullptr;
    UILoadingDialogBox::HideDialog();
    if (PlayfabUtilities::ErrorCodeToRetry(inError.code)) return PlayfabUtilities::OnErrorCallback(inError);
    Log::Warning("A purchase failed: " + inError.Report());
    UISmallInfoDialogBox::Show(Localisation::Localise(inText));
}

void StoreManager::RequestParse(const std::string& inItemID) {
    PlayFabInterfaces::RequestParsePurchases request;
    request.catalogVersion = PlayfabUtilities::GetCatalogVersion();
    request.itemID = inItemID;
    request.storeOverrideID = App::instance->playfabAccountManager->storeOverride;
    PlayfabFunctionUtilities::Execute(
        AzureFunction::RequestParsePurchases, request,
        OnAnswer<ParsePurchaseResult>(
            *this,
            [this, id = inItemID](const ParsePurchaseResult& answer) {
                if (answer.financeResult) Game::instance->financesManager->ParseResult(*answer.financeResult);
                TakeRecords(answer.stadiumUserData, answer.squadUserData, answer.storeUserData,
                            answer.teamCustomisationUserData, answer.footballerPackUserData,
                            answer.freeRewardUserData, answer.playerUserData, answer.legendsUserData);
                UILoadingDialogBox::HideDialog();
                if (const StoreProduct* product = GetStoreProductById(id))
                    TrevastManager::OnStorePurchase(*product);
                if (Action action = std::exchange(mOnPurchaseAction, nullptr)) action();
                UIManager::instance->RefreshCurrentScreen(false);
            }),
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
                                        TakePayment(answer.financeResult);
                                        TakeRecords(answer.squadUserData);
                                        if (inCallback) inCallback();
                                        UIManager::instance->RefreshCurrentScreen(false);
                                    });
}

bool StoreManager::IsVIPRewardAvailable() const {
    return GetUserData().isVIPpassActive &&
           TimeManager::UTCNow() - DateTime(GetUserData().vipRewardInteractionTimeUTC) >= TimeSpan::Days(1);
}

TimeSpan StoreManager::GetTimeToVIPRewardUnlock() const {
    return TimeSpan::Days(1) - TimeSpan::Seconds(1) -
           (TimeManager::UTCNow() - DateTime(GetUserData().vipRewardInteractionTimeUTC));
}

void StoreManager::RequestVIPReward() {
    CallOnce<VIPRewardResult>(*this, mRunning, AzureFunction::RequestVIPReward,
                              PlayFabInterfaces::RequestVIPReward(), Loading::Shown,
                              [this](const VIPRewardResult& answer) {
                                  Game::instance->financesManager->ParseResultOfTrevastEvent(
                                      answer.financeResult, VCEEvent::VIPPassReward);
                                  ParseResult(answer.storeUserData);
                                  UIManager::instance->RefreshCurrentScreen(false);
                              });
}

TimeSpan StoreManager::GetBundleTimeLeft(const StoreProduct& inProduct) const {
    int64_t end = inProduct.IsOfType(StoreBundleType::Promotion) ? GetUserData().promotionBundleExpiryTimeUTC
                  : inProduct.IsOfType(StoreBundleType::BounceBack)
                      ? GetUserData().relegationBundleExpiryTimeUTC
                      : 0;
    return end != 0 ? DateTime(end) - TimeManager::UTCNow() : TimeSpan();
}

bool StoreManager::IsNewBundle(const std::string& inID) const {
    const auto& seen = GetUserData().bundlesSeen;
    return std::ranges::find(seen, inID) == seen.end();
}

void StoreManager::OnBundleSeen(const std::string& inID) {
    if (!IsNewBundle(inID)) return;
    StoreUserData& data = *GetTeam().data->storeUserData;
    data.bundlesSeen.push_back(inID);
    PlayFabInterfaces::RequestUpdateStoreBundlesData request;
    request.bundlesSeen = data.bundlesSeen;
    request.cohortBundleID = data.cohortBundleID;
    request.cohortBundleExpiryTimeUTC = data.cohortBundleExpiryTimeUTC;
    request.cohortBundlesTimeExpired = data.cohortBundlesTimeExpired;
    PlayfabFunctionUtilities::Execute(AzureFunction::RequestUpdateStoreBundlesData, request,
                                      [](const ExecuteFunctionResult&) {});
}

void StoreManager::PickPopup(std::vector<std::string> inIDs) {
    std::erase_if(inIDs, [this](const std::string& id) {
        return std::ranges::find(GetUserData().ownedBundles, id, &StoreBundleUserData::key) !=
               GetUserData().ownedBundles.end();
    });
    if (!inIDs.empty()) mStoreBundlePopup = GameUtility::GetRandomElement(inIDs);
}

void StoreManager::OnMatchEnd() {
    const auto& design = StoreDesignData::Instance();
    if (++mMatchesThisSessionWithoutUpsell < design.storeBundlePopupAfterMatchesPlayed) return;
    mMatchesThisSessionWithoutUpsell = 0;
    PickPopup(design.storeBundlesPopupOrder);
}

void StoreManager::OnSeasonEnd(bool inHasPromoted, bool inHasRelegated) {
    const std::string bundle = "vav_football_bundle_";
    if (inHasPromoted)
        PickPopup(
            {bundle + "promotion1", bundle + "promotion2", bundle + "promotion3", bundle + "promotion4"});
    if (inHasRelegated) mStoreBundlePopup = bundle + "relegation";
}

void StoreManager::PopupStoreBundles() {
    std::string id = std::exchange(mStoreBundlePopup, "");
    if (id.empty() || !mHasCatalog) return;
    const StoreProduct* product = GetStoreProductById(id);
    if (!product || !product->IsVisible(false, GetUserData())) return;
    UIManager::instance->dialogBoxManager->LoadDialogAsync<UIPurchaseBundleDialogBox>(
        [self = Ref(*this), id](UIPurchaseBundleDialogBox* dialog) {
            if (const StoreProduct* found = self && dialog ? self->GetStoreProductById(id) : nullptr)
                dialog->Show(*found);
        },
        true);
}
