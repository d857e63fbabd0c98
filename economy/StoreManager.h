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

    // The manager is ready before they are there.
    bool HasCatalog() const { return mHasCatalog; }
    const std::vector<StoreProduct>& GetStoreItems() const { return mStoreItems; }
    const StoreProduct*
    GetStoreProductById(std::string_view inId) const; // null for an unknown one, with a log line
    const StoreProduct* GetVIPStoreItem() const;
    bool IsVisible(const StoreProduct& inProduct) const;

    // What offers to single users go by.
    struct Cohort {
        int32_t installDay = 0; // whole days from the first to the last login
        int32_t daysSincePurchase = 0;
        int32_t totalRevenue = 0; // as the backend counts it
    };
    Cohort CalculateCohortBundle() const;

    // One of the product. The action hears of a purchase that went well, when all it brought is there.
    void PurchaseCatalogItem(const StoreProduct& inStoreProduct, Action inOnComplete);

    // Who is offered alone. The action hears of it when he is in the squad.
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

    // The deals and the looks of the day change at midnight. The action hears of the new ones; false if there
    // are none yet.
    static TimeSpan GetTimeToNewDailyDeals();
    bool UpdateStoreTime(Action inOnComplete);

    // An offer over the home screen: at the start of a session, after some matches, and after a promotion or
    // a relegation.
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
    bool mShowVIPUpsell = false;   // so does the pass
    int32_t mMatchesThisSessionWithoutUpsell = 0;
    Action mOnPurchaseAction;
};
