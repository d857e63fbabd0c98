/*
 * Sends the player to the app store, either because he has to update or because he accepts an
 * offer. Closing the first dialog opens the store and quits. The second one does so when its
 * button is pressed and the backend has replied, while closing it runs the skip action.
 */
#include "ui/dialogs/UIUpdateGameDialogBox.h"

#include "backend/AzureFunction.h"
#include "backend/PlayfabFunctionUtilities.h"
#include "backend/Shown.h"
#include "career/App.h"
#include "data/FreeRewardDesignData.h"
#include "data/NumberFormat.h"
#include "ui/framework/Shown.h"
#include "ui/framework/UIDialogBoxManager.h"
#include "ui/framework/UILoadingDialogBox.h"
#include "ui/framework/UIManager.h"
#include "ui/framework/UISetters.h"

COMPONENT_TYPE(UIUpdateGameDialogBox)
COMPONENT_TYPE(UISoftUpdateGameDialogBox)
SHOWS(UpdateOffer, inOffer) {
    UIManager::instance->dialogBoxManager->GetDialog<UISoftUpdateGameDialogBox>()->Show(nullptr);
}

namespace {

void Update() {
    // The store comes first, as the app can't open it once it has quit.
    App::OpenAppStore();
    App::QuitApplication();
}

}

void UIUpdateGameDialogBox::OnCloseButton() {
    Hide();
    Update();
}

void UISoftUpdateGameDialogBox::OnStart() {
    GameUtility::AddOnClickListener(confirmButton, [this] { onConfirmButton(); });
    UIDialogBox::OnStart();
}

void UISoftUpdateGameDialogBox::Show(std::function<void()> onSkipped) {
    using PlayFabInterfaces::FreeRewardDesignData;
    const auto* design = FreeRewardDesignData::Find();
    // Without design data the reward has its default values. It is copied, since the object it
    // comes from is gone after this line.
    const auto reward = (design ? *design : FreeRewardDesignData()).softUpdateReward;
    GameUtility::SetActive(rewardIcons, true, Number(reward.currencyType));
    GameUtility::SetTextOptional(
        rewardAmount,
        fmt::format("{} +{}", GameUtility::GetCurrencyIcon(reward.currencyType), reward.amount));
    OnSkipButton = std::move(onSkipped);
    Show();
}

void UISoftUpdateGameDialogBox::onConfirmButton() {
    App::instance->ForceReloadOnFocus();
    UILoadingDialogBox::ShowDialog();
    // Updating waits for the reply because it quits the app. The result itself isn't looked at.
    PlayfabFunctionUtilities::Execute(AzureFunction::RequestSoftUpdateVersion,
                                      [](const ExecuteFunctionResult&) {
                                          UILoadingDialogBox::HideDialog();
                                          Update();
                                      });
}

void UISoftUpdateGameDialogBox::OnCloseButton() {
    Hide();
    // Runs a copy, so the action may call Show, which replaces the member, without destroying
    // itself.
    if (auto skip = OnSkipButton) skip();
}
