/*
 * Checks how the club's balances follow the backend's answers, what they can pay for and how
 * influence is turned into tokens. The fixture sets known balances and counts the change events.
 * Tests build an answer from the current balances, alter what matters and then look at the
 * balances, the events and the callbacks.
 */
#include "economy/FinancesManager.h"

#include "backend/contract/StoreFunctions.h"
#include "club/PlayerUserData.h"
#include "platform/base/RecordJson.h"
#include "tests/club/ClubFixture.h"

using PlayFabInterfaces::FinanceModifyResult;
using PlayFabInterfaces::MoneyConversionResult;

class FinancesManagerTest : public ClubTest {
protected:
    FinancesManagerTest() {
        MakeTeam({});
        // Written straight into the fields, which raises no change event, so the counter still
        // stands at 0 when a test begins.
        finances.money = 1000;
        finances.influence = 20;
    }
    // A successful answer that agrees with the present balances, so a test alters only the fields
    // it is about.
    FinanceModifyResult Result() const {
        FinanceModifyResult result;
        result.moneyAmount = finances.money;
        result.influenceAmount = finances.influence;
        result.superstarTokenAmount = finances.superstarTokens;
        result.success = true;
        return result;
    }

    FinancesManager& finances = *game.financesManager;
    int changes = 0;
    Subscription onChange = FinancesManager::OnFinanceDataModified.Listen([this] { changes++; });
};

TEST_F(FinancesManagerTest, TakesOverTheBalancesOfAnAnswer) {
    int completions = 0;
    auto parse = [&](const FinanceModifyResult& result) {
        finances.ParseResult(result, [&] { completions++; });
    };
    // The callback runs even though nothing changed, but the event isn't raised.
    parse(Result());
    EXPECT_EQ(completions, 1);
    EXPECT_EQ(changes, 0) << "nothing is new";

    FinanceModifyResult result = Result();
    result.matchTicketsAmount = 3;
    // The amount spent isn't taken off the balance, which comes from moneyAmount alone. It is
    // added to the daily statistics.
    result.scSpent = 400;
    result.moneyAmount -= 400;
    parse(result);
    EXPECT_EQ(finances.money, 600);
    EXPECT_EQ(finances.matchTickets, 3);
    EXPECT_EQ(changes, 1);
    EXPECT_EQ(game.player->team->data->playerUserData->dailyObjectiveStats->scSpent, 400);

    // A failed answer is dropped whole: its balance of 0 isn't taken over and the callback doesn't
    // run, so completions stays at 2.
    result.success = false;
    result.moneyAmount = 0;
    parse(result);
    EXPECT_EQ(finances.money, 600);
    EXPECT_EQ(completions, 2);
}

TEST_F(FinancesManagerTest, KnowsWhatCanBePaid) {
    // A balance pays for exactly its own amount, 1000 but not 1001. The wage budget can't pay at
    // all, not even 0.
    const struct {
        int32_t amount;
        Currency currency;
        bool canPay;
    } cases[] = {{1000, Currency::Money, true},      {1001, Currency::Money, false},
                 {0, Currency::WageBudget, false},   {0, Currency::Fans, true},
                 {1, Currency::LegendPoints, false}, {21, Currency::Influence, false}};
    for (auto& row : cases)
        EXPECT_EQ(finances.CanAffordTransaction(row.amount, row.currency), row.canPay)
            << row.amount << " " << NameOf(row.currency);
    EXPECT_EQ(FinancesManager::GetCurrencyKey(Currency::SuperLeagueCupTicket), "ST");
    EXPECT_THROW(FinancesManager::GetCurrencyKey(Currency::CareerXP), std::logic_error);
}

// 15 tokens cost one influence, and only whole influence is spent.
TEST_F(FinancesManagerTest, InfluenceBuysTheTokensThatAreMissing) {
    finances.superstarTokens = 3;
    // 34 less the 3 in hand leaves 31 missing, and 31 / 15 is rounded up to 3.
    EXPECT_EQ(finances.GetAmountOfInfluenceToConvert(34), 3);
    // All 20 influence buy 300 tokens, which with the 3 in hand reach 303 and no further.
    EXPECT_TRUE(finances.CanConvertInfluenceToSuperstarTokens(303));
    EXPECT_FALSE(finances.CanConvertInfluenceToSuperstarTokens(304));

    MoneyConversionResult answer{std::make_shared<FinanceModifyResult>(Result())};
    answer.financeResult->influenceAmount -= 3;
    answer.financeResult->superstarTokenAmount += 45;
    // Holds the answer by reference and writes it out at each call, so the change to success
    // further down reaches the second request.
    backend.onExecuteFunction = [&](const ExecuteFunctionRequest&) {
        return ExecuteFunctionResult{.functionResult = ToJsonText(answer, JsonForm::Plain)};
    };
    int conversions = 0;
    auto convert = [&] {
        finances.RequestConvertInfluenceToSuperstarTokens(34, [&](bool) { conversions++; });
        Frames(5);
    };
    convert();
    EXPECT_EQ(finances.influence, 17);
    EXPECT_EQ(finances.superstarTokens, 48);
    answer.financeResult->success = false;
    convert();
    // The second answer fails, so its callback isn't run.
    EXPECT_EQ(conversions, 1);
}
