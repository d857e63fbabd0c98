#pragma once
// What the user can buy. The backend has the catalogue and the prices, takes the money and gives the goods.

#include "app/BaseGameManager.h"
#include "backend/AzureFunction.h"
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
    bool IsNewBundle(const std::string& inID) const;
    void OnBundleSeen(const std::string& inID);

    // An offer over the home screen: after some matches, and after a promotion or a relegation.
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
    void PickPopup(std::vector<std::string> inIDs);
    void RequestParse(const std::string& inItemID);
    void OnPurchaseError(const PlayFabError& inError, int32_t inText);

    std::vector<StoreProduct> mStoreItems; // in the catalogue's order
    bool mHasCatalog = false;
    std::set<AzureFunction> mRunning;
    std::string mStoreBundlePopup; // waits for the home screen
    int32_t mMatchesThisSessionWithoutUpsell = 0;
    Action mOnPurchaseAction;
};
