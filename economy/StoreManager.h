#pragma once
// What the user can buy. The backend has the catalogue and the prices, takes the money and gives the goods.

#include "backend/AzureFunctionName.h"
#include "career/BaseGameManager.h"
#include "economy/StoreProduct.h"

#include <functional>
#include <memory>
#include <set>

struct PlayFabError;
struct StoreUserData;

class StoreManager : public BaseGameManager {
public:
    using Action = std::function<void()>;

    void OnStart() override;
    void OnUpdate() override;
    void OnGameActive() {} // in each frame in which the whole career is ready

    // Takes over a record that an answer brought.
    void ParseResult(const std::shared_ptr<StoreUserData>& inStoreUserData);
    const StoreUserData& GetUserData() const;

    // The manager may be ready before the catalogue is there.
    bool HasCatalog() const { return mHasCatalog; }
    const std::vector<StoreProduct>& GetStoreItems() const { return mStoreItems; }
    const StoreProduct*
    GetStoreProductById(std::string_view inId) const; // null for an unknown one, with a log line
    const StoreProduct* GetVIPStoreItem() const;
    bool IsVisible(const StoreProduct& inProduct) const;

    // What offers for certain users depend on.
    struct Cohort {
        int32_t installDay = 0; // whole days from the first to the last login
        int32_t daysSincePurchase = 0;
        int32_t totalRevenue = 0; // as the backend counts it
    };
    Cohort CalculateCohortBundle() const;

    // Buys one of the product. The action is only called on success, once everything it brought is there.
    void PurchaseCatalogItem(const StoreProduct& inStoreProduct, Action inOnComplete);

    // Buys the single footballer on offer. The action is called when the backend has answered, even if it
    // refuses.
    void RequestStoreSoloPlayer(int32_t inFootballerID, Action inCallback);

    // Bundles: how long one is still offered (0: for good), and which the user hasn't looked at.
    TimeSpan GetBundleTimeLeft(const StoreProduct& inProduct) const;
    bool IsLimitedTime(const StoreProduct& inProduct) const;
    bool IsNewBundle(const std::string& inID) const;
    int32_t GetNewBundleCount() const { return static_cast<int32_t>(GetNewBundles().size()); }
    void OnBundleSeen(const std::string& inID);
    void OnBundlesSeen(); // all that are offered

    // One bundle at a time is picked for this user. When its hours have run out, the next one takes its
    // place. Null if there is none.
    void RefreshActiveCohortBundle();
    const StoreProduct* GetCohortBundle() const;

    // The daily deals and looks change at midnight. Returns false if they are still the same; otherwise the
    // action is called when the new ones are there.
    static TimeSpan GetTimeToNewDailyDeals();
    bool UpdateStoreTime(Action inOnComplete);

    // Choose an offer to show on the home screen: at the start of a session, after some matches, and after a
    // promotion or a relegation.
    void OnSessionStart();
    void OnMatchEnd();
    void OnSeasonEnd(bool inHasPromoted, bool inHasRelegated);
    void PopupStoreBundles();

    // A gift for each day of the VIP pass.
    bool IsVIPRewardAvailable() const;
    TimeSpan GetTimeToVIPRewardUnlock() const;
    void RequestVIPReward();

private:
    void RequestCatalog();
    void RequestStoreItems();
    TimeSpan GetDailyRotationTimeLeft(const StoreProduct& inProduct) const;
    void UpdateBundlesData() const;
    std::vector<std::string> GetNewBundles() const;
    bool SelectRotationalBundle();
    bool SelectPermanentBundle();
    bool PickPopup(std::vector<std::string> inIDs);
    void RequestParse(const std::string& inItemID);
    using OnError = std::function<void(const PlayFabError&)>;
    void TryPurchaseStep(std::function<void(OnError)> inStep, int32_t inErrorText);
    void OnPurchaseError(const PlayFabError& inError, int32_t inText);

    std::vector<StoreProduct> mStoreItems; // in the catalogue's order
    bool mHasCatalog = false;
    std::set<AzureFunction> mRunning;
    bool mRefreshCohortBundle = false; // there is a new record or catalogue
    DateTime mLastUpdateTime;
    std::string mStoreBundlePopup; // waits for the home screen
    bool mShowVIPUpsell = false;   // the VIP pass is offered there instead
    int32_t mMatchesThisSessionWithoutUpsell = 0;
    Action mOnPurchaseAction;
};
