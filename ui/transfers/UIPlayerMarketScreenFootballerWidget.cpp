/*
 * Fills a card that offers one footballer at a price, with a button that passes the card to the
 * caller's callback. A transfer offer is turned into a footballer and goes through the general
 * Setup. ShowContractSigned then replaces the button with the signed mark, and another Setup makes
 * the card ready for reuse.
 */
#include "ui/transfers/UIPlayerMarketScreenFootballerWidget.h"

#include "club/SuperstarTransferUserData.h"
#include "data/DesignData.h"
#include "ui/club/UIPlayerData.h"
#include "ui/economy/UIFinancesButton.h"
#include "ui/framework/UISetters.h"

COMPONENT_TYPE(UIPlayerMarketScreenFootballerWidget)

using namespace GameUtility;

namespace {

constexpr int32_t signText = 10002073;
constexpr int32_t matchesText = 10001290;

}

void UIPlayerMarketScreenFootballerWidget::Setup(const SuperstarTransferData& inOffer, OnAction inCallback,
                                                 bool inTopSale) {
    // The offer holds only an ID and a seed, so a footballer is made from them for display. The
    // seed is also kept on the card.
    Setup(std::make_shared<Footballer>(inOffer.footballerID, inOffer.footballerSeed), inOffer.cost,
          std::move(inCallback), inTopSale, inOffer.footballerSeed,
          PlayFabInterfaces::DesignData::Instance().superstarContractsFromTransfer, signText);
}

void UIPlayerMarketScreenFootballerWidget::Setup(const FootballerPtr& inFootballer, const Costs& inCosts,
                                                 OnAction inCallback, bool inTopSale, int32_t inSeed,
                                                 int32_t inMatches, int32_t inActionText) {
    mFootballer = inFootballer;
    mSeed = inSeed;
    mOnAction = std::move(inCallback);
    for (auto& view : playerData)
        view->Setup(mFootballer);
    SetTextOptional(contractExtensionLLabel,
                    fmt::format("+{} {}", inMatches, Localisation::Localise(matchesText)));
    // A footballer without a user record leaves this label as it was. A negative count is shown as
    // 0.
    if (const auto& record = mFootballer->GetUserData())
        SetTextOptional(matchesLeftLabel, std::to_string(std::max(0, record->rContract)));

    // Cleared first, because a reused card would add to its last price. Entries of one currency
    // add up: 100 and 50 money make 150. Currencies other than these three don't enter the price.
    mPrice = {};
    for (auto& [currency, amount] : inCosts) {
        if (currency == Currency::Money) mPrice.money += amount;
        if (currency == Currency::Influence) mPrice.influence += amount;
        if (currency == Currency::SuperstarToken) mPrice.superstarTokens += amount;
    }
    for (auto& button : actionButton) {
        // A card that showed a signed contract has its buttons hidden, so they are turned on
        // again.
        button->GetObject().SetActive(true);
        button->Setup(Localisation::Localise(inActionText), mPrice, [this] { mOnAction(*this); });
    }
    SetActive(topSaleContainers, inTopSale);
    SetActive(normalSaleContainers, !inTopSale);
    SetActive(contractSignedContainer, false);
    GetObject().SetActive(true);
}

void UIPlayerMarketScreenFootballerWidget::ShowContractSigned() {
    SetActive(contractSignedContainer, true);
    for (auto& button : actionButton)
        button->GetObject().SetActive(false);
    // Read again, since signing changes the matches left. Call this only after Setup, and for a
    // footballer who has a user record.
    SetTextOptional(matchesLeftLabel, std::to_string(mFootballer->GetUserData()->rContract));
}
