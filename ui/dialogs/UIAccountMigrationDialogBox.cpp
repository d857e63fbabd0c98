/*
 * Lets the user choose between migrating an earlier account and taking a reward for staying, and
 * hands the choice to the caller together with the source id. Offer fills the dialog before it
 * shows it, and both buttons end in ProcessChoice, differing only in the flag.
 */
#include "ui/dialogs/UIAccountMigrationDialogBox.h"

#include "data/FreeRewardDesignData.h"
#include "data/Localisation.h"
#include "platform/ui/Button.h"
#include "platform/ui/Label.h"
#include "ui/framework/UIDialogBoxManager.h"
#include "ui/framework/UIManager.h"

COMPONENT_TYPE(UIAccountMigrationDialogBox)

void UIAccountMigrationDialogBox::Offer(const std::string& inSourcePlayfabID, const OnChoice& inOnComplete) {
    auto* dialog = UIManager::instance->dialogBoxManager->GetDialog<UIAccountMigrationDialogBox>();
    dialog->Setup(inSourcePlayfabID, inOnComplete);
    dialog->Show();
}

void UIAccountMigrationDialogBox::OnStart() {
    UIDialogBox::OnStart();
    RewardButton->onClick.ListenAlways([this] { ProcessChoice(false); });
    MigrateButton->onClick.ListenAlways([this] { ProcessChoice(true); });
}

void UIAccountMigrationDialogBox::Setup(const std::string& inSourcePlayfabID, OnChoice inOnComplete) {
    constexpr int32_t stayText = 10001336;
    // The amount is read from the design data on each Setup, so the text follows the configured
    // reward.
    RewardText->SetText(Localisation::Localise(
        stayText,
        {.intValue1 = PlayFabInterfaces::FreeRewardDesignData::Instance().migrationDeniedInfluenceReward}));
    mSourcePlayfabId = inSourcePlayfabID;
    mOnComplete = std::move(inOnComplete);
}

void UIAccountMigrationDialogBox::ProcessChoice(bool shouldMigrate) {
    Hide();
    // Emptied before the call, so that a second press finds no action to run.
    if (auto onComplete = std::exchange(mOnComplete, nullptr)) onComplete(mSourcePlayfabId, shouldMigrate);
}
