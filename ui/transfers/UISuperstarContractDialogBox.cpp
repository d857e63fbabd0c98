/*
 * Shows the contracts that are about to end and, on closing, first lets expired superstars go.
 * Closing may therefore take two passes through OnCloseButton, the second one started by the
 * manager's callback.
 */
#include "ui/transfers/UISuperstarContractDialogBox.h"

#include "career/Game.h"
#include "club/SuperstarTransferManager.h"
#include "data/DesignData.h"
#include "ui/framework/UISetters.h"
#include "ui/transfers/UISuperstarContractList.h"

COMPONENT_TYPE(UISuperstarContractDialogBox)

namespace {

constexpr int32_t matchesText = 10001290;

}

void UISuperstarContractDialogBox::Setup(std::function<void()> inOnClose) {
    mOnClose = std::move(inOnClose);
    int32_t length = PlayFabInterfaces::DesignData::Instance().superstarContractsFromTransfer;
    GameUtility::SetTextOptional(contractExtensionLabel,
                                 fmt::format("{} {}", length, Localisation::Localise(matchesText)));
    contracts->Setup();
    Show();
}

// Superstars with no match left leave first.
void UISuperstarContractDialogBox::OnCloseButton() {
    if (contracts->HasExpired()) {
        // Must come before the call: the callback enters OnCloseButton again, and only with an
        // empty list does HasExpired return false and let the box close.
        contracts->Clear();
        Game::instance->superstarTransferManager->ExpireSuperstarContracts([self = Ref(*this)] {
            if (self) self->OnCloseButton();
        });
        return;
    }
    UIDialogBox::OnCloseButton();
    contracts->Clear();
    if (auto onClose = std::exchange(mOnClose, nullptr)) onClose();
}
