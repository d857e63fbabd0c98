#pragma once

#include "club/SquadManager.h"
#include "ui/club/UISquadScreenPopup.h"
#include "ui/framework/UIParticleWidget.h"

class Animator;
class Button;
class Label;
class OpacityGroup;
class UIFootballerUpgradeWidget;
class UIPlayerData;

// Celebrates an upgrade that the backend has made. Its animation sets the timing, and calls the methods at
// the end of the public part.
class UIStartingElevenUpgradePopup : public UISquadScreenPopup {
public:
    COMPONENT(UIStartingElevenUpgradePopup, UISquadScreenPopup, oldOVR, newOVR, gainOVRLabels, animator,
              footballerData, upgradeWidget, upgradeParticleInformation, continueButton, panelCanvasGroup,
              proContainers)
    std::vector<Ref<Label>> oldOVR, newOVR, gainOVRLabels;
    Required<Animator> animator;
    Required<UIPlayerData> footballerData;
    Ref<UIFootballerUpgradeWidget> upgradeWidget;
    TriggerInformation upgradeParticleInformation;
    Required<Button> continueButton; // first skips to the end of the animation, then closes
    Required<OpacityGroup> panelCanvasGroup;
    std::vector<Ref<Object>> proContainers;

    using FootballerPtr = SquadManager::FootballerPtr;
    void Setup(const FootballerPtr& inFootballer);                  // as he was before the upgrade
    void SetupUpgradeFootballer(const FootballerPtr& inFootballer); // as he is after it
    void Show() override;
    void Hide() override;
    void OnContinueButton();
    Event<> OnUpgradeAnimatonEnd;

    // Called by the animation. `inText`: how many seconds the bar takes and then waits, as "1;0.5".
    void StartAnimateUpgradeBar(const std::string& inText);
    void TriggerParticles();
    void TriggerStatsUpdate();
    void EnableSquadCanvas();
    void EnableProContainers();

protected:
    void Created() override;

private:
    Routine ClosePanel();

    FootballerPtr mUpgradedFootballer;
    bool mClosingPanel = false;
};
