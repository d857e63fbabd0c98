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
    // `inOnComplete` is only called if the user confirms.
    void Show(int32_t inSuperstarTokenCost, std::function<void(bool)> inOnComplete);
    using UIDialogBox::Show;

private:
    void OnConfirmButton();

    std::function<void(bool)> mOnComplete;
    int32_t mSuperstarTokenCost = -1;
};

// Asks before work is paid for, but confirms by itself if the club can afford it. Costs are negative amounts
// here, so that is always the case. It then shows the UILoadingDialogBox, which the caller has to hide when
// the work is done, unless `inAutoClose` is set.
class UIFinanceTransactionDialogBox : public UIDialogBox {
public:
    struct CurrencyTransaction {
        Ref<Object> baseObject, headerObject; // hidden for 0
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
