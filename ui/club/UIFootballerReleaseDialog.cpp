/*
 * Fills and shows the dialog in Setup, then waits for a button: each one closes it, but only the
 * confirming one raises OnConfirm, whose listeners have to do the release.
 */
#include "ui/club/UIFootballerReleaseDialog.h"

#include "backend/DesignDataRows.h"
#include "career/BaseGameManager.h"
#include "club/Team.h"
#include "data/NumberFormat.h"
#include "ui/club/UIPlayerData.h"
#include "ui/framework/UISetters.h"

COMPONENT_TYPE(UIFootballerReleaseDialog)

void UIFootballerReleaseDialog::Created() {
    confirmButton->onClick.ListenAlways([this] {
        // Hidden before the event, so that a listener can call Setup again without the dialog
        // being closed right after.
        Hide();
        OnConfirm();
    });
    GameUtility::AddOnClickListener(cancelButton, [this] { Hide(); });
}

void UIFootballerReleaseDialog::Setup(const SquadManager::FootballerPtr& inFootballer) {
    Show();
    footballerData->Setup(inFootballer);
    GameUtility::SetActive(trainingLost, inFootballer->GetTrainingJob() != nullptr);
    releaseExp->SetText(GetReward(*inFootballer));
}

std::string UIFootballerReleaseDialog::GetReward(const Footballer& inFootballer) {
    std::string text;
    // Rewards follow each other without a separator; the sign that each one carries marks where it
    // starts. No rewards give an empty text.
    for (const auto& reward : BaseGameManager::GetTeam().squadManager.GetReleaseReward(inFootballer))
        text += GameUtility::GetAutoScaledCurrencyString(static_cast<float>(reward.amount),
                                                         GameUtility::CurrencyMode::Full, reward.currency,
                                                         GameUtility::Sign::Always);
    return text;
}
