#include "ui/transfers/UISuperstarsInfoDialogBox.h"

#include "Code/Criteria/StringVariableParser.h"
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
    StringVariableParser::stringValue1 = std::to_string(design.superstarContractsFromTransfer);
    contractLengthLabel->SetText(Localisation::Localise(signingText));
    StringVariableParser::stringValue2 = std::to_string(design.superstarContractExtensionLength);
    helpTextLabel->SetText(Localisation::Localise(renewalText));
}

void UISuperstarsInfoDialogBox::OnCloseButton() {
    UIDialogBox::OnCloseButton();
    if (auto onClose = std::exchange(mOnClose, nullptr)) onClose();
}
