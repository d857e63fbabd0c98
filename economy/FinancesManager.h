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

    // Takes over what an answer brought. A refused one changes nothing, and its callback doesn't run.
    void ParseResult(const PlayFabInterfaces::FinanceModifyResult& inResult, Action inCallback = nullptr,
                     Anchor inMoneyTransform = {}, Anchor inWageTransform = {},
                     Anchor inInfluenceTransform = {}, bool updateUIValues = true);
    // A reward, which is reported as one. Who takes the result over himself does it in the last argument.
    void ParseResultOfTrevastEvent(const std::shared_ptr<PlayFabInterfaces::FinanceModifyResult>& inResult,
                                   const std::string& inProductID, TrevastManager::VCEEvent inEvent,
                                   Action inParseFinanceResult = nullptr);
    void ParseResultOfTrevastEvent(const std::shared_ptr<PlayFabInterfaces::FinanceModifyResult>& inResult,
                                   TrevastManager::VCEEvent inEvent, Action inParseFinanceResult = nullptr);
    void ParseResult(const std::shared_ptr<FinancesUserData>& inResult);
    // For the next result only. What is left out stays.
    void SetParticleTranforms(Anchor inMoneyTransform, Anchor inWageTransform = {},
                              Anchor inInfluenceTransform = {});

    // The backend takes this from developers alone.
    void ExecuteTransaction(const FinanceModifyData& inRequest, Action inCallback, Action inErrorCallback);

    // The wallet holds six currencies. Nothing can be paid in others.
    int32_t GetBalance(Currency inCurrency) const;
    bool CanAffordTransaction(int32_t inValue, Currency inCurrency) const;
    bool CanAffordTransaction(const FinanceModifyData& inData) const;
    static std::string GetCurrencyKey(Currency inCurrency); // throws for what has none

    // Influence buys superstar tokens. The callback hears only of success.
    void RequestConvertInfluenceToSuperstarTokens(int32_t inSuperstarTokenTarget,
                                                  std::function<void(bool)> inCallback);
    bool CanConvertInfluenceToSuperstarTokens(int32_t inTargetSuperstarTokens) const;
    int32_t GetAmountOfInfluenceToConvert(int32_t inSuperstarTokenTarget) const;
    static int32_t GetAmountOfSuperstarTokensFromConversion(int32_t inInfluence);

    // The books. Count stands for every category.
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
