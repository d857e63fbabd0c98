/*
 * Checks that isAtCashLimit follows earned Money: a wallet already at 100 reports it after 10 more
 * arrive, not after Influence, and paying 1 clears it.
 */
#include "server/Wallet.h"

#include <gtest/gtest.h>

TEST(WalletTest, SaysThatItIsFullWhenMoneyComes) {
    Wallet wallet({{"MN", 100}, {"IN", 60}}, 100);
    EXPECT_TRUE(wallet.Pay({{Currency::Influence, 20}}));
    wallet.Earn(Currency::Influence, 5);
    EXPECT_FALSE(wallet.GetResult(true)->isAtCashLimit);
    wallet.Earn(Currency::Money, 10);
    EXPECT_TRUE(wallet.GetResult(true)->isAtCashLimit);
    EXPECT_EQ(wallet.Get(Currency::Money), 100);
    EXPECT_TRUE(wallet.Pay({{Currency::Money, 1}}));
    EXPECT_FALSE(wallet.GetResult(true)->isAtCashLimit);
}
