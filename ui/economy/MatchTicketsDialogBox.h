#pragma once

#include "ui/framework/UIBase.h"
#include "ui/framework/UIDialogBox.h"

class Label;
class UIFinancesButton;

// Tickets are what matches cost. They come back with time, at once for influence, or for an advert.
class MatchTicketsDialogBox : public UIDialogBox {
public:
    COMPONENT(MatchTicketsDialogBox, UIDialogBox, adViewLabel, hardCurrencyPurchase, adviewPurchase,
              timerLabel, timerContainer, ticketCountLabel, adviewTimerContainer, adViewTimerLabel)
    Required<Label> adViewLabel; // what an advert brings
    Required<UIFinancesButton> hardCurrencyPurchase;
    Required<Button> adviewPurchase;
    Required<Label> timerLabel; // to the next ticket
    Ref<Object> timerContainer;
    Required<Label> ticketCountLabel;
    Ref<Object> adviewTimerContainer; // until the next advert
    Required<Label> adViewTimerLabel;

    void OnStart() override;
    void Show() override;
    void UpdateData();

private:
    void SetupTimerData();
    void OnAdviewPurchaseClick();
    void OnTicketsUpdated();
};

// Shows the number of tickets, with a button to get more.
class UIMatchTicketsWidget : public UIBase {
public:
    COMPONENT(UIMatchTicketsWidget, UIBase, timerContainer, timerLabel, ticketCountLabel, buyTicketsButtons)
    Ref<Object> timerContainer;
    Ref<Label> timerLabel;
    Required<Label> ticketCountLabel;
    Required<Button> buyTicketsButtons;

    void OnEnter() override; // hidden where tickets are switched off

protected:
    void Created() override;
};
