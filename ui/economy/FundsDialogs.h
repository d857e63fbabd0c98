#pragma once
// What is said when the club can't pay, and before it pays.

#include "economy/FinancesUserData.h"
#include "ui/economy/StoreScreen.h"
#include "ui/framework/UIDialogBox.h"

#include <functional>

class Label;

// Names what is missing, and leads to where the store has it.
class UIInsufficientFundsDialogBox : public UIDialogBox {
public:
    COMPONENT(UIInsufficientFundsDialogBox, UIDialogBox, superstarTokenContainer, ticketContainer,
              moneyStoreContainer, influenceStoreContainer, stadiumBrickContainer, goToStoreInfluenceButton,
              goToStoreMoneyButton, goToStorePacksButton)

    // One for each currency
    Ref<Object> superstarTokenContainer, ticketContainer, moneyStoreContainer, influenceStoreContainer,
        stadiumBrickContainer;
    Ref<Button> goToStoreInfluenceButton, goToStoreMoneyButton, goToStorePacksButton;

    void OnStart() override;
    void Show(const FinanceModifyData& inRequest);
    using UIDialogBox::Show;
    const FinanceModifyData& Request() const { return mRequest; }

private:
    void SetupData();

    FinanceModifyData mRequest; // the price
};

// Offers influence for the superstar tokens that are missing.
class CurrencyConversionDialogBox : public UIDialogBox {
public:
    COMPONENT(CurrencyConversionDialogBox, UIDialogBox, influenceCostLabel, influenceToConvertLabel,
              superstarTokensRecievedLabel, confirmButton)

    Ref<Label> influenceCostLabel, influenceToConvertLabel, superstarTokensRecievedLabel;
    Ref<Button> confirmButton;

    void OnStart() override;
    // The function hears only of a conversion.
    void Show(int32_t inSuperstarTokenCost, std::function<void(bool)> inOnComplete);
    using UIDialogBox::Show;

private:
    void OnConfirmButton();

    std::function<void(bool)> mOnComplete;
    int32_t mSuperstarTokenCost = -1;
};

// Stands between an order and its work: what the balances cover is confirmed at once, and that is so for
// every cost, which is a negative amount here. Who set it up closes it when the work is done, unless it
// closes itself.
class UIFinanceTransactionDialogBox : public UIDialogBox {
public:
    struct CurrencyTransaction {
        Ref<Object> baseObject, headerObject; // shown for an amount
        Ref<Label> paymentCost;
        RECORD(CurrencyTransaction, baseObject, headerObject, paymentCost)

        void Setup(int32_t inValue, Currency inCurrency) const;
    };

    COMPONENT(UIFinanceTransactionDialogBox, UIDialogBox, confirmButton, paymentDescription, money, influence,
              loadingState)

    Ref<Button> confirmButton;
    Ref<Label> paymentDescription;
    CurrencyTransaction money, influence;
    Ref<Object> loadingState; // while the confirmed work is under way

    void OnStart() override;
    void SetupDialog(const FinanceModifyData& inRequest, const std::string& inDescription,
                     std::function<void()> inOnConfirm, bool inAutoClose);
    void Show() override;
    void CloseDialog();

private:
    void OnConfirmButton();

    std::function<void()> OnConfirm;
    FinanceModifyData mRequest;
    bool mAutoClose = false;
};
