#pragma once
// The user's wallet. The backend owns the balances: the game shows those that an answer brought, and lets the
// difference fly into the top bar.
//
//     finances.SetParticleTranforms(claimButton->GetRectangle()); // where the coins start
//     ...
//     finances.ParseResult(*answer.financeResult);

#include "analytics/TrevastManager.h"
#include "career/BaseGameManager.h"
#include "economy/FinancesUserData.h"
#include "platform/base/Event.h"

#include <array>
#include <functional>
#include <memory>
#include <string>

class Rectangle;

namespace PlayFabInterfaces {
struct FinanceModifyResult;
}

class FinancesManager : public BaseGameManager {
public:
    using Action = std::function<void()>;
    using Anchor = Ref<Rectangle>;

    static inline Event<> OnFinanceDataModified; // a balance has changed

    void OnStart() override;

    // Takes over the balances from an answer. A refused one changes nothing and doesn't call `inCallback`.
    void ParseResult(const PlayFabInterfaces::FinanceModifyResult& inResult, Action inCallback = nullptr,
                     Anchor inMoneyTransform = {}, Anchor inWageTransform = {},
                     Anchor inInfluenceTransform = {}, bool updateUIValues = true);
    // For a reward: also reports it to analytics. `inParseFinanceResult` replaces the call to ParseResult.
    void ParseResultOfTrevastEvent(const std::shared_ptr<PlayFabInterfaces::FinanceModifyResult>& inResult,
                                   const std::string& inProductID, TrevastManager::VCEEvent inEvent,
                                   Action inParseFinanceResult = nullptr);
    void ParseResultOfTrevastEvent(const std::shared_ptr<PlayFabInterfaces::FinanceModifyResult>& inResult,
                                   TrevastManager::VCEEvent inEvent, Action inParseFinanceResult = nullptr);
    void ParseResult(const std::shared_ptr<FinancesUserData>& inResult);
    // Where coins start to fly, for the next result only. Empty anchors change nothing.
    void SetParticleTranforms(Anchor inMoneyTransform, Anchor inWageTransform = {},
                              Anchor inInfluenceTransform = {});

    // The backend only accepts this from developers.
    void ExecuteTransaction(const FinanceModifyData& inRequest, Action inCallback, Action inErrorCallback);

    // The wallet holds six currencies. Nothing can be paid in others.
    int32_t GetBalance(Currency inCurrency) const;
    bool CanAffordTransaction(int32_t inValue, Currency inCurrency) const;
    bool CanAffordTransaction(const FinanceModifyData& inData) const;
    static std::string GetCurrencyKey(Currency inCurrency); // throws if it has none

    // Buys superstar tokens with influence. The callback is only called on success.
    void RequestConvertInfluenceToSuperstarTokens(int32_t inSuperstarTokenTarget,
                                                  std::function<void(bool)> inCallback);
    bool CanConvertInfluenceToSuperstarTokens(int32_t inTargetSuperstarTokens) const;
    int32_t GetAmountOfInfluenceToConvert(int32_t inSuperstarTokenTarget) const;
    static int32_t GetAmountOfSuperstarTokensFromConversion(int32_t inInfluence);

    // The sum of these transactions. Count stands for every category.
    int32_t GetTransactionSummary(FinanceCategory inCategory, Currency inCurrency) const;

    int32_t money = 0;
    int32_t influence = 0;
    int32_t tickets = 0;
    int32_t superstarTokens = 0;
    int32_t stadiumBricks = 0;
    int32_t matchTickets = 0;

private:
    void GetFinancesUserData();
    void Apply(const PlayFabInterfaces::FinanceModifyResult& inResult, const Action& inCallback,
               bool updateUIValues);
    void ShowInTopBar(const PlayFabInterfaces::FinanceModifyResult& inResult) const;

    std::array<Anchor, 3> mParticleTransforms; // money, wage, influence
};
