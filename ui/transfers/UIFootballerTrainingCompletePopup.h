#pragma once

#include "club/SquadManager.h"
#include "platform/scene/Component.h"

class Animator;
class Button;
class Label;
class UIFootballerUpgradeWidget;
class UIPlayerData;

// What a training has brought: cards that fill the bar of the footballer's next upgrade. The popup's
// animation calls StartAnimateUpgradeBar.
class UIFootballerTrainingCompletePopup : public Component {
public:
    COMPONENT(UIFootballerTrainingCompletePopup, Component, animator, footballerData, upgradeWidget,
              cardCount, continueButton)
    Ref<Animator> animator;
    Required<UIPlayerData> footballerData;
    Required<UIFootballerUpgradeWidget> upgradeWidget;
    Ref<Label> cardCount;
    Required<Button> continueButton;

    using FootballerPtr = SquadManager::FootballerPtr;
    void Setup(const FootballerPtr& inFootballer); // before the reward
    void SetupUpgradeFootballer(const FootballerPtr& inFootballer, int32_t inTrainingReward); // and after it
    void Show();
    void Hide();

    void StartAnimateUpgradeBar(const std::string& inText); // "seconds; seconds to wait at its end"

protected:
    void Created() override;

private:
    FootballerPtr mUpgradedFootballer;
};
