/*
 * Checks that a refused purchase doesn't block the next one, and that a bundle picked for one user
 * is visible only to that user and only until it expires.
 */
#include "economy/StoreManager.h"

#include "backend/TimeManager.h"
#include "economy/StoreProduct.h"
#include "economy/StoreUserData.h"
#include "tests/club/ClubFixture.h"

class StoreManagerTest : public ClubTest {};

TEST_F(StoreManagerTest, WhoWasRefusedCanBuySomethingElse) {
    int purchases = 0;
    // Counts the requests that reach the backend and refuses each one.
    backend.onStartPurchase = [&](const StartPurchaseRequest&) -> StartPurchaseResult {
        purchases++;
        throw PlayFabError{PlayFabErrorCode::InvalidAccount};
    };
    const StoreProduct product({.itemID = "pack"}, nullptr);
    // The second purchase reaches the backend only if the refusal has ended the first, which the
    // frames give time for.
    for (int i = 0; i < 2; i++) {
        game.storeManager->PurchaseCatalogItem(product, nullptr);
        Frames(2);
    }
    EXPECT_EQ(purchases, 2);
}

TEST_F(StoreManagerTest, TheBundlePickedForTheUserStaysUntilItsTimeIsUp) {
    const StoreBundleEntry entry{.itemID = "picked", .requirementExpression = "StoreIndex == 5"};
    const StoreProduct product({.itemID = "picked",
                                .displayName = "ConversionPremiumPack",
                                .tags = {StoreTag::bundle, StoreTag::cohortBundle}},
                               &entry);
    StoreUserData record;
    EXPECT_FALSE(product.IsVisible(false, record)) << "it isn't picked for others";
    record.cohortBundleID = "picked";
    // The record stores the expiry as ticks in UTC. One hour ahead shows the bundle and one hour
    // back hides it, though the picked ID stays the same.
    record.cohortBundleExpiryTimeUTC = (TimeManager::UTCNow() + TimeSpan::Hours(1)).ticks;
    EXPECT_TRUE(product.IsVisible(false, record));
    record.cohortBundleExpiryTimeUTC = (TimeManager::UTCNow() - TimeSpan::Hours(1)).ticks;
    EXPECT_FALSE(product.IsVisible(false, record));
}
