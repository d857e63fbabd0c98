/*
 * Holds the balances of the wallet and replaces them with those that backend answers bring. A
 * finance result goes through ParseResult to Apply, which shows the differences in the top bar,
 * stores the new amounts, and then runs the callback and raises the event. Whatever needs a
 * difference must therefore read the old balances first. Rewards take a detour through
 * ParseResultOfTrevastEvent, which reports the gains to analytics. The table of holdings ties each
 * currency to its fields, so that most methods can loop over it. The record of past transactions
 * is loaded separately, and the manager is only ready once it is there.
 */
#include "economy/FinancesManager.h"

#include "analytics/TrevastManager.h"
#include "backend/AzureFunction.h"
#include "backend/BackendAnswers.h"
#include "backend/SaveData.h"
#include "backend/UserDataManager.h"
#include "backend/contract/StoreFunctions.h"
#include "career/App.h"
#include "career/Game.h"
#include "club/PlayerVAV.h"
#include "club/Team.h"
#include "data/DebugUtility.h"
#include "data/DesignData.h"
#include "data/Localisation.h"
#include "platform/base/Log.h"
#include "ui/framework/UICurrencyWidget.h"
#include "ui/framework/UILoadingDialogBox.h"
#include "ui/framework/UIManager.h"
#include "ui/framework/UINavigation.h"
#include "ui/framework/UIParticleWidget.h"
#include "ui/framework/UISmallInfoDialogBox.h"
#include "ui/framework/UITopBar.h"

#include <cmath>

using namespace PlayFabInterfaces;

namespace {

constexpr int32_t moneyLimitText = 10001207;

// A currency in the wallet, and its field in each class that has one.
struct Holding {
    // The pointers to members let one loop handle all balances. A new currency in the wallet needs
    // a row in `holdings` and also one in `currencyKeys`, because OnStart asks for the key of each
    // holding and GetCurrencyKey throws without one.
    Currency currency;
    int32_t FinancesManager::*balance;
    int32_t FinanceModifyResult::*result;
    int32_t FinanceModifyData::*price;
};
constexpr Holding holdings[] = {
    {Currency::Money, &FinancesManager::money, &FinanceModifyResult::moneyAmount,
     &FinanceModifyData::moneyAmount},
    {Currency::Influence, &FinancesManager::influence, &FinanceModifyResult::influenceAmount,
     &FinanceModifyData::influenceAmount},
    {Currency::SuperLeagueCupTicket, &FinancesManager::tickets, &FinanceModifyResult::ticketAmount,
     &FinanceModifyData::ticketAmount},
    {Currency::SuperstarToken, &FinancesManager::superstarTokens, &FinanceModifyResult::superstarTokenAmount,
     &FinanceModifyData::superstarTokenAmount},
    {Currency::StadiumBrick, &FinancesManager::stadiumBricks, &FinanceModifyResult::stadiumBrickAmount,
     &FinanceModifyData::stadiumBrickAmount},
    {Currency::MatchTicket, &FinancesManager::matchTickets, &FinanceModifyResult::matchTicketsAmount,
     &FinanceModifyData::matchTicket},
};

// Has more rows than the wallet: wage budget, fans and legend points have a key but no balance
// here.
constexpr struct {
    Currency currency;
    const char* key;
} currencyKeys[] = {
    {Currency::Money, "MN"},        {Currency::WageBudget, "WB"},     {Currency::Fans, "FN"},
    {Currency::Influence, "IN"},    {Currency::SuperstarToken, "SS"}, {Currency::SuperLeagueCupTicket, "ST"},
    {Currency::StadiumBrick, "SB"}, {Currency::MatchTicket, "MT"},    {Currency::LegendPoints, "LP"},
};

// Points into the constant table; null for a currency that the wallet doesn't hold.
const Holding* FindHolding(Currency inCurrency) {
    auto holding = std::ranges::find(holdings, inCurrency, &Holding::currency);
    return holding != std::end(holdings) ? holding : nullptr;
}

}

void FinancesManager::OnStart() {
    BaseGameManager::OnStart();
    // The balances are filled before the event and the checkpoint below, so both find the starting
    // amounts.
    for (const Holding& holding : holdings)
        this->*holding.balance =
            App::instance->userDataManager->GetVirtualCurrency(GetCurrencyKey(holding.currency));
    OnFinanceDataModified.Raise();
    TrevastManager::WalletCheckpoint(TrevastManager::WalletCheckpointReason::AppStart);
    // Without a stored record the manager isn't ready yet. The download then ends in ParseResult,
    // which sets it ready.
    if (GetTeam().data->financesUserData)
        SetReady(true);
    else
        GetFinancesUserData();
}

void FinancesManager::GetFinancesUserData() {
    PlayfabFunctionUtilities::Execute(
        AzureFunction::GetFinancesUserData, [self = Ref(*this)](const ExecuteFunctionResult& result) {
            // The manager may be gone by the time the answer arrives.
            if (!self) return;
            auto record = GameUtility::Deserialize<FinancesUserData>(result.functionResult, true);
            if (record)
                self->ParseResult(record);
            else
                Log::Error("Result unsuccessfull.");
        });
}

void FinancesManager::ParseResult(const std::shared_ptr<FinancesUserData>& inResult) {
    // The team and the user data manager get the same shared record, not two copies.
    GetTeam().data->financesUserData = inResult;
    App::instance->userDataManager->SetData(inResult);
    SetReady(true);
}

void FinancesManager::SetParticleTranforms(Anchor inMoneyTransform, Anchor inWageTransform,
                                           Anchor inInfluenceTransform) {
    Anchor anchors[] = {inMoneyTransform, inWageTransform, inInfluenceTransform};
    // Empty anchors are skipped so that a place set earlier survives ParseResult, which by default
    // passes three empty ones.
    for (size_t i = 0; i < mParticleTransforms.size(); i++)
        if (anchors[i]) mParticleTransforms[i] = anchors[i];
}

void FinancesManager::ParseResult(const FinanceModifyResult& inResult, Action inCallback,
                                  Anchor inMoneyTransform, Anchor inWageTransform,
                                  Anchor inInfluenceTransform, bool updateUIValues) {
    SetParticleTranforms(inMoneyTransform, inWageTransform, inInfluenceTransform);
    if (inResult.success)
        Apply(inResult, inCallback, updateUIValues);
    else
        DebugUtility::LogExceptionSilent("Financial Result unsuccessful.");
    // Cleared after a refused result too, or the coins of a later, unrelated one would start from
    // this place.
    mParticleTransforms.fill({});
}

void FinancesManager::Apply(const FinanceModifyResult& inResult, const Action& inCallback,
                            bool updateUIValues) {
    // Must be compared before the loop below makes both sides equal.
    bool isChanged = std::ranges::any_of(
        holdings, [&](const Holding& holding) { return this->*holding.balance != inResult.*holding.result; });
    if (updateUIValues) ShowInTopBar(inResult);
    if (inResult.isAtCashLimit) UISmallInfoDialogBox::Show(Localisation::Localise(moneyLimitText));
    // The answer carries whole balances, not changes. A field that it leaves at 0 empties that
    // balance.
    for (const Holding& holding : holdings)
        this->*holding.balance = inResult.*holding.result;
    if (inResult.scSpent > 0 || inResult.hcSpent > 0) {
        Log::Info(fmt::format("scSpent:{} | hcSpent:{}", inResult.scSpent, inResult.hcSpent));
        Game::instance->player->UpdateSpending(inResult.scSpent, inResult.hcSpent);
    }
    // Runs when the new balances are in place, but before the listeners of the event hear of them.
    if (inCallback) inCallback();
    if (isChanged && Game::IsActive()) OnFinanceDataModified.Raise();
}

// To be called before the balances change.
void FinancesManager::ShowInTopBar(const FinanceModifyResult& inResult) const {
    const UIManager* ui = UIManager::instance.Find();
    if (!ui || !ui->navigation || !ui->navigation->particleWidget) return;
    UITopBar& topBar = *ui->navigation->topBar;
    UIParticleWidget& particles = *ui->navigation->particleWidget;
    // What earlier results left pending is completed first, before this result adds its own.
    topBar.financesWidget->CompletePending();
    topBar.influenceWidget->CompletePending();
    particles.CompletePending();
    auto show = [&](Currency currency, UICurrencyWidget& counter, const Anchor& anchor) {
        const Holding& holding = *FindHolding(currency);
        // From 500 to 650, 150 fly to the counter. From 650 to 400 nothing flies, and the counter
        // is given the new balance of 400, not the difference.
        int32_t gain = inResult.*holding.result - this->*holding.balance;
        // Nothing flies to a hidden counter. It shows the new balance when it appears.
        if (gain > 0 && counter.GetObject().IsActiveWithParents())
            particles.TriggerMoney(gain, currency, anchor);
        else if (gain < 0)
            counter.OnMoneySpent(inResult.*holding.result);
    };
    // Only these two are shown here. The slots follow the order money, wage, influence, so
    // influence is 2, and the wage anchor isn't used.
    show(Currency::Money, *topBar.financesWidget, mParticleTransforms[0]);
    show(Currency::Influence, *topBar.influenceWidget, mParticleTransforms[2]);
}

void FinancesManager::ParseResultOfTrevastEvent(const std::shared_ptr<FinanceModifyResult>& inResult,
                                                const std::string& inProductID,
                                                TrevastManager::VCEEvent inEvent,
                                                Action inParseFinanceResult) {
    if (!inResult) return;
    // Worked out before the result is taken over, since `money` and `influence` hold the new
    // amounts afterwards.
    std::pair<Currency, int32_t> gains[] = {{Currency::Money, inResult->moneyAmount - money},
                                            {Currency::Influence, inResult->influenceAmount - influence}};
    // A caller that passes its own action has to take over the balances in it, as ParseResult
    // isn't called here then.
    if (inParseFinanceResult)
        inParseFinanceResult();
    else
        ParseResult(*inResult);
    // Only gains are reported: a result that lowers money and raises influence by 5 gives one
    // event, for the influence.
    for (auto& [currency, gain] : gains)
        if (gain > 0) TrevastManager::OnVirtualCurrencyEarningEvent(inProductID, inEvent, currency, gain);
}

void FinancesManager::ParseResultOfTrevastEvent(const std::shared_ptr<FinanceModifyResult>& inResult,
                                                TrevastManager::VCEEvent inEvent,
                                                Action inParseFinanceResult) {
    // Without a product of its own, the reward is reported under the name of the event.
    ParseResultOfTrevastEvent(inResult, NameOf(inEvent), inEvent, std::move(inParseFinanceResult));
}

void FinancesManager::ExecuteTransaction(const FinanceModifyData& inRequest, Action inCallback,
                                         Action inErrorCallback) {
    RequestFinanceModify request;
    request.data = std::make_shared<FinanceModifyData>(inRequest);
    PlayfabFunctionUtilities::Execute(
        AzureFunction::ModifyFinances, request,
        OnAnswer<FinanceModifyResult>(*this,
                                      [=, this](const FinanceModifyResult& answer) {
                                          // A refusal is sorted out here, so ParseResult only sees
                                          // successful answers and the caller learns of the
                                          // failure through its own callback.
                                          if (answer.success)
                                              ParseResult(answer, inCallback);
                                          else if (inErrorCallback)
                                              inErrorCallback();
                                      }),
        nullptr, PlayfabFunctionUtilities::Priority::High);
}

int32_t FinancesManager::GetBalance(Currency inCurrency) const {
    const Holding* holding = FindHolding(inCurrency);
    // A currency outside the wallet counts as 0, the same as an empty balance.
    return holding ? this->*holding->balance : 0;
}

bool FinancesManager::CanAffordTransaction(int32_t inValue, Currency inCurrency) const {
    // The wage budget has no balance here and would count as 0, so a value of 0 would pass without
    // the first check.
    return inCurrency != Currency::WageBudget && GetBalance(inCurrency) >= inValue;
}

bool FinancesManager::CanAffordTransaction(const FinanceModifyData& inData) const {
    // Each price must be covered by its own currency: with 100 money and 5 influence, a price of
    // 80 money and 6 influence can't be paid.
    return std::ranges::all_of(
        holdings, [&](const Holding& holding) { return this->*holding.balance >= inData.*holding.price; });
}

std::string FinancesManager::GetCurrencyKey(Currency inCurrency) {
    for (auto& row : currencyKeys)
        if (row.currency == inCurrency) return row.key;
    // Reached for career experience, for example, which has no key.
    throw std::logic_error("Currency not implemented: " + NameOf(inCurrency));
}

void FinancesManager::RequestConvertInfluenceToSuperstarTokens(int32_t inSuperstarTokenTarget,
                                                               std::function<void(bool)> inCallback) {
    UILoadingDialogBox::ShowDialog();
    RequestMoneyConversion request;
    request.superstarTokenTarget = inSuperstarTokenTarget;
    PlayfabFunctionUtilities::Execute(
        AzureFunction::RequestMoneyConversion, request,
        OnAnswer<MoneyConversionResult>(*this,
                                        [=, this](const MoneyConversionResult& answer) {
                                            // Comes before the check, so that the dialog also
                                            // closes when the conversion is refused.
                                            UILoadingDialogBox::HideDialog();
                                            if (!answer.financeResult || !answer.financeResult->success)
                                                return;
                                            ParseResult(*answer.financeResult);
                                            // Called after ParseResult, so the callback already
                                            // finds the new balances.
                                            if (inCallback) inCallback(true);
                                        }),
        nullptr, PlayfabFunctionUtilities::Priority::High);
}

int32_t FinancesManager::GetAmountOfSuperstarTokensFromConversion(int32_t inInfluence) {
    return inInfluence * DesignData::Instance().superstarInfluenceToTokenConversion;
}

bool FinancesManager::CanConvertInfluenceToSuperstarTokens(int32_t inTargetSuperstarTokens) const {
    // Calculated in 64 bits, as a large amount of influence times the rate could exceed 32 bits.
    return int64_t{superstarTokens} +
               int64_t{influence} * DesignData::Instance().superstarInfluenceToTokenConversion >=
           inTargetSuperstarTokens;
}

int32_t FinancesManager::GetAmountOfInfluenceToConvert(int32_t inSuperstarTokenTarget) const {
    // Only the tokens that the wallet lacks are paid for. The result is zero or negative if the
    // target is already reached.
    double missing = static_cast<double>(inSuperstarTokenTarget) - superstarTokens;
    return static_cast<int32_t>(
        std::ceil(missing / DesignData::Instance().superstarInfluenceToTokenConversion));
}

int32_t FinancesManager::GetTransactionSummary(FinanceCategory inCategory, Currency inCurrency) const {
    int32_t sum = 0;
    // Needs the loaded record, so the manager must be ready. Changes are added with their sign, so
    // opposite ones offset each other: 50 and -20 give 30.
    for (const Transaction& transaction : GetTeam().data->financesUserData->transactions)
        if (transaction.currency == inCurrency &&
            (inCategory == FinanceCategory::Count || transaction.category == inCategory))
            sum += transaction.amountChange;
    return sum;
}
