/*
 * Runs the choice between two rewards of one step. Setup keeps the step and the callback and opens
 * the dialogue; either button then leads to Take, which closes it and passes the chosen option to
 * the career manager.
 */
#include "ui/economy/UICareerRoadDilemmaWidget.h"

#include "career/Game.h"
#include "economy/CareerXPManager.h"
#include "platform/ui/Button.h"
#include "platform/ui/Image.h"
#include "ui/economy/UICareerRewardData.h"

COMPONENT_TYPE(UICareerRoadDilemmaWidget)

void UICareerRoadDilemmaWidget::OnStart() {
    UIDialogBox::OnStart();
    // Options count from 1, although the rewards themselves are read from index 0.
    firstOptionClaimButton->onClick.ListenAlways([this] { Take(1, *firstOptionRewardData); });
    secondOptionClaimButton->onClick.ListenAlways([this] { Take(2, *secondOptionRewardData); });
}

void UICareerRoadDilemmaWidget::Setup(const CareerXPDatabase::CareerXPDatabaseEntry& inEntry,
                                      std::function<void()> inOnClaimed) {
    mEntry = inEntry;
    mOnClaimed = std::move(inOnClaimed);
    // at() throws if the step has fewer than two rewards, before the dialogue is shown.
    firstOptionRewardData->Setup(mEntry.careerXPRewardEntries.at(0), mEntry);
    secondOptionRewardData->Setup(mEntry.careerXPRewardEntries.at(1), mEntry);
    Show();
}

// Hidden first, so that a second press takes nothing.
void UICareerRoadDilemmaWidget::Take(int32_t inOption, UICareerRewardData& inView) {
    if (!IsShown()) return;
    Hide();
    Game::instance->careerXPManager->ClaimReward(mEntry, inOption, false, inView.itemImage->GetRectangle(),
                                                 mOnClaimed);
}
