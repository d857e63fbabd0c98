#include "economy/StoreManager.h"

#include "economy/StoreProduct.h"
#include "tests/club/ClubFixture.h"

class StoreManagerTest : public ClubTest {};

TEST_F(StoreManagerTest, WhoWasRefusedCanBuySomethingElse) {
    int purchases = 0;
    backend.onStartPurchase = [&](const StartPurchaseRequest&) -> StartPurchaseResult {
        purchases++;
        throw PlayFabError{PlayFabErrorCode::InvalidAccount};
    };
    const StoreProduct product({.itemID = "pack"}, nullptr);
    for (int i = 0; i < 2; i++) {
        game.storeManager->PurchaseCatalogItem(product, nullptr);
        Frames(2);
    }
    EXPECT_EQ(purchases, 2);
}
