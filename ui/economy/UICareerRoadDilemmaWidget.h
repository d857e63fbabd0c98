/*
 * Declares the dialogue for a step with a choice, which has to be set up with a step before its
 * buttons can claim anything.
 */
#pragma once

#include "economy/CareerXPDatabase.h"
#include "ui/framework/UIDialogBox.h"

#include <functional>

class UICareerRewardData;

// Two rewards of the career road, of which the user takes one.
class UICareerRoadDilemmaWidget : public UIDialogBox {
public:
    COMPONENT(UICareerRoadDilemmaWidget, UIDialogBox, firstOptionRewardData, firstOptionClaimButton,
              secondOptionRewardData, secondOptionClaimButton)

    Required<UICareerRewardData> firstOptionRewardData, secondOptionRewardData;
    Required<Button> firstOptionClaimButton, secondOptionClaimButton;

    void OnStart() override;
    void Setup(const CareerXPDatabase::CareerXPDatabaseEntry& inEntry, std::function<void()> inOnClaimed);

private:
    void Take(int32_t inOption, UICareerRewardData& inView);

    // A copy, so that the claim does not depend on how long the caller keeps its step.
    CareerXPDatabase::CareerXPDatabaseEntry mEntry;
    std::function<void()> mOnClaimed;
};
