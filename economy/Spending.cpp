/*
 * Runs a purchase at once if the wallet covers the price, else shows a dialog and drops it.
 * Nothing is deducted here.
 */
#include "economy/Spending.h"

#include "career/Game.h"
#include "data/Localisation.h"
#include "economy/FinancesManager.h"
#include "ui/framework/UISmallInfoDialogBox.h"

void Spend(const PlayFabInterfaces::CostData& inPrice, const std::function<void()>& inPurchase) {
    if (Game::instance->financesManager->CanAffordTransaction(inPrice.amount, inPrice.currency))
        return inPurchase();
    // Any currency other than money gets the second text.
    UISmallInfoDialogBox::Show(
        Localisation::Localise(inPrice.currency == Currency::Money ? 10001633 : 10001634));
}
