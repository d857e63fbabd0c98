/*
 * Tells the user how many matches a superstar stays after a transfer and after a renewal, with
 * both numbers taken from the design data at each Show.
 */
#include "ui/transfers/UISuperstarsInfoDialogBox.h"

#include "data/DesignData.h"
#include "data/Localisation.h"
#include "platform/ui/Label.h"

COMPONENT_TYPE(UISuperstarsInfoDialogBox)

namespace {

constexpr int32_t signingText = 10002069;
constexpr int32_t renewalText = 10002071;

}

void UISuperstarsInfoDialogBox::Show() {
    UIDialogBox::Show();
    const auto& design = PlayFabInterfaces::DesignData::Instance();
    contractLengthLabel->SetText(Localisation::Localise(
        signingText, {.stringValue1 = std::to_string(design.superstarContractsFromTransfer)}));
    helpTextLabel->SetText(Localisation::Localise(
        renewalText, {.stringValue2 = std::to_string(design.superstarContractExtensionLength)}));
}

void UISuperstarsInfoDialogBox::OnCloseButton() {
    UIDialogBox::OnCloseButton();
    // Empties mOnClose before the call, so the callback runs once and may itself store a new one
    // through Setup.
    if (auto onClose = std::exchange(mOnClose, nullptr)) onClose();
}
