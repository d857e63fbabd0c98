#pragma once

#include "platform/scene/Component.h"
#include "stadium/management/StadiumUserData.h"

#include <functional>

class Button;
class Image;
class Label;
class UIStandPicture;

namespace PlayFabInterfaces {
struct StadiumRegionRewardData;
}

// The rewards for a level of the stadium. Only those that the level brings are shown.
class UIStadiumRegionRewardEntry : public Component {
public:
    COMPONENT(UIStadiumRegionRewardEntry, Component, levelLabel, fansPerMatchLabel, stadiumIncomeCashLabel,
              tokenlabel, stadiumBrickLabel, stadiumPieceImage, fansPerMatchContainer,
              stadiumIncomeCashContainer, tokenContainer, stadiumBrickContainer, stadiumPieceContainer)

    Ref<Label> levelLabel, fansPerMatchLabel, stadiumIncomeCashLabel, tokenlabel, stadiumBrickLabel;
    Ref<UIStandPicture> stadiumPieceImage; // a stand with the roof that comes with the level
    Ref<Object> fansPerMatchContainer, stadiumIncomeCashContainer, tokenContainer, stadiumBrickContainer,
        stadiumPieceContainer;

    void Setup(const PlayFabInterfaces::StadiumRegionRewardData& inRow);
};

// Shown when a stand is finished: which one, and what it has unlocked. The user can go on once the backend
// agrees.
class UIStadiumUpgradeCompleteWidget : public Component {
public:
    COMPONENT(UIStadiumUpgradeCompleteWidget, Component, standUpgradeLabel, standUpgradeImage,
              spinnerContainer, continueButton, trainingUnlockContainer, rewardLabel, rewardLockedContainer,
              rewardEntry, zoneContainer, zoneUnlockedLabel)

    Ref<Label> standUpgradeLabel;
    Ref<Image> standUpgradeImage;
    Ref<Object> spinnerContainer;
    Required<Button> continueButton;
    Ref<Object> trainingUnlockContainer;
    Ref<Label> rewardLabel;            // whether it is won, or how far off it is
    Ref<Object> rewardLockedContainer; // for one that is still to come
    Ref<UIStadiumRegionRewardEntry> rewardEntry;
    Ref<Object> zoneContainer;
    Ref<Label> zoneUnlockedLabel;

    void Setup(std::function<void()> inOnContinue);
    void SetRewardState(bool inLevelIncreased);
    void SetContinueState(bool inCanContinue);
    void Close();

protected:
    void Created() override;

private:
    void OnContinueButton();
    void ShowReward();

    std::function<void()> mOnContinueAction;
    int32_t mRewardsBefore = 0;
    bool mCanContinue = false;
};
