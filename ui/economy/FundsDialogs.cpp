/*
 * Three dialogs around paying. The first tests a price against the club's funds, shows the
 * containers for what is lacking and links to three modes of the store. The second works out how
 * much influence a number of superstar tokens takes and requests the conversion once the user
 * confirms. The third keeps a request and a callback: SetupDialog has to store them before Show,
 * because Show may run the callback at once.
 */
#include "ui/economy/FundsDialogs.h"

#include "career/Game.h"
#include "data/NumberFormat.h"
#include "economy/FinancesManager.h"
#include "ui/framework/UILoadingDialogBox.h"
#include "ui/framework/UISetters.h"

COMPONENT_TYPE(UIInsufficientFundsDialogBox)
COMPONENT_TYPE(CurrencyConversionDialogBox)
COMPONENT_TYPE(UIFinanceTransactionDialogBox)
RECORD_TYPE(UIFinanceTransactionDialogBox::CurrencyTransaction)

using Mode = StoreScreen::Mode;

namespace {

constexpr int32_t convertText = 10002089;

}

void UIInsufficientFundsDialogBox::OnStart() {
    UIDialogBox::OnStart();
    GameUtility::AddOnClickListener(goToStoreInfluenceButton, [] { StoreScreen::Open(Mode::Influence); });
    GameUtility::AddOnClickListener(goToStoreMoneyButton, [] { StoreScreen::Open(Mode::Money); });
    GameUtility::AddOnClickListener(goToStorePacksButton, [] { StoreScreen::Open(Mode::Packs); });
}

void UIInsufficientFundsDialogBox::Show(const FinanceModifyData& inRequest) {
    mRequest = inRequest;
    Show();
    // Show(inRequest) must store the price first, as SetupData reads it from mRequest.
    SetupData();
}

void UIInsufficientFundsDialogBox::SetupData() {
    auto isShort = [](int32_t amount, Currency currency) {
        return !Game::instance->financesManager->CanAffordTransaction(amount, currency);
    };
    // Names only one currency at a time. Bricks come on top, as the store doesn't sell them.
    bool tickets = isShort(mRequest.ticketAmount, Currency::SuperLeagueCupTicket);
    // Tickets go before influence, and influence before money. If both influence and money are
    // short, `influence` is true and `money` becomes false, so the user is sent to the influence
    // part of the store first.
    bool influence = !tickets && isShort(mRequest.influenceAmount, Currency::Influence);
    bool money = !tickets && !influence && isShort(mRequest.moneyAmount, Currency::Money);
    GameUtility::SetActive(ticketContainer, tickets);
    GameUtility::SetActive(influenceStoreContainer, influence);
    GameUtility::SetActive(moneyStoreContainer, money);
    GameUtility::SetActive(stadiumBrickContainer,
                           isShort(mRequest.stadiumBrickAmount, Currency::StadiumBrick));
    // Superstar tokens aren't tested here. Their container stays hidden whatever the price is.
    GameUtility::SetActive(superstarTokenContainer, false);
}

void CurrencyConversionDialogBox::OnStart() {
    UIDialogBox::OnStart();
    GameUtility::AddOnClickListener(confirmButton, [this] { OnConfirmButton(); });
}

void CurrencyConversionDialogBox::Show(int32_t inSuperstarTokenCost, std::function<void(bool)> inOnComplete) {
    Show();
    mOnComplete = std::move(inOnComplete);
    mSuperstarTokenCost = inSuperstarTokenCost;
    // The cost is turned into influence and then back into tokens, so the label shows what that
    // influence yields, which need not be the exact number asked for.
    int32_t influence = Game::instance->financesManager->GetAmountOfInfluenceToConvert(inSuperstarTokenCost);
    int32_t tokens = FinancesManager::GetAmountOfSuperstarTokensFromConversion(influence);
    GameUtility::SetTextOptional(influenceCostLabel,
                                 "<sprite=4>" + GameUtility::ConvertToNumberWithCommas(influence));
    GameUtility::SetTextOptional(superstarTokensRecievedLabel,
                                 GameUtility::ConvertToNumberWithCommas(tokens));
    GameUtility::SetTextOptional(
        influenceToConvertLabel,
        Localisation::Localise(convertText,
                               {.stringValue1 = GameUtility::ConvertToNumberWithCommas(influence)}));
}

void CurrencyConversionDialogBox::OnConfirmButton() {
    // The cost was kept by Show for this moment. The reply may come after the dialog is gone,
    // hence the test of `self`. The callback is taken out of the member before it runs, so it
    // can't run twice and may itself open this dialog with a new one.
    Hide();
    Game::instance->financesManager->RequestConvertInfluenceToSuperstarTokens(
        mSuperstarTokenCost, [self = Ref(*this)](bool success) {
            if (!self) return;
            if (auto onComplete = std::exchange(self->mOnComplete, nullptr)) onComplete(success);
        });
}

void UIFinanceTransactionDialogBox::CurrencyTransaction::Setup(int32_t inValue, Currency inCurrency) const {
    GameUtility::SetActive(baseObject, inValue != 0);
    GameUtility::SetActive(headerObject, inValue != 0);
    // The label is optional, and a value of 0 has no text because its objects are hidden.
    if (inValue == 0 || !paymentCost) return;
    paymentCost->SetText(std::string(GameUtility::GetCurrencyIcon(inCurrency)) +
                         GameUtility::GetAutoScaledCurrencyString(static_cast<float>(inValue),
                                                                  GameUtility::CurrencyMode::Full));
    // 0 has already returned above, so this separates costs from gains: -500 gets the text colour,
    // 500 the gain colour.
    paymentCost->SetColour(inValue < 1 ? Ink::Text : Ink::Gain);
}

void UIFinanceTransactionDialogBox::OnStart() {
    UIDialogBox::OnStart();
    GameUtility::AddOnClickListener(confirmButton, [this] { OnConfirmButton(); });
}

void UIFinanceTransactionDialogBox::SetupDialog(const FinanceModifyData& inRequest,
                                                const std::string& inDescription,
                                                std::function<void()> inOnConfirm, bool inAutoClose) {
    OnConfirm = std::move(inOnConfirm);
    mRequest = inRequest;
    mAutoClose = inAutoClose;
    // OnConfirmButton leaves the button disabled, so it is enabled again for the next request.
    GameUtility::SetInteractable(confirmButton, true);
    GameUtility::SetTextOptional(paymentDescription, inDescription);
    money.Setup(inRequest.moneyAmount, Currency::Money);
    influence.Setup(inRequest.influenceAmount, Currency::Influence);
}

void UIFinanceTransactionDialogBox::Show() {
    UIDialogBox::Show();
    GameUtility::SetActive(loadingState, false);
    if (!Game::instance->financesManager->CanAffordTransaction(mRequest)) return;
    // This has to come before OnConfirmButton, which hides the loading dialog again if mAutoClose
    // is set. The other way round it would stay open.
    UILoadingDialogBox::ShowDialog();
    OnConfirmButton();
    Hide();
}

void UIFinanceTransactionDialogBox::OnConfirmButton() {
    GameUtility::SetActive(loadingState, true);
    if (auto action = OnConfirm) action(); // a copy: it may set the dialog up again
    if (mAutoClose) {
        UILoadingDialogBox::HideDialog();
        CloseDialog();
    }
    GameUtility::SetInteractable(confirmButton, false);
}

void UIFinanceTransactionDialogBox::CloseDialog() {
    GameUtility::SetActive(loadingState, false);
    Hide();
}
