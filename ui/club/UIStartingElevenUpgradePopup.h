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

// Celebrates an upgrade that the backend has made. What happens when is in its animation, which calls the
// methods at the end.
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
    Required<Button> continueButton; // first to the end of the animation, then out
    Required<OpacityGroup> panelCanvasGroup;
    std::vector<Ref<Object>> proContainers;

    using FootballerPtr = SquadManager::FootballerPtr;
    void Setup(const FootballerPtr& inFootballer);                  // before
    void SetupUpgradeFootballer(const FootballerPtr& inFootballer); // and after
    void Show() override;
    void Hide() override;
    void OnContinueButton();
    Event<> OnUpgradeAnimatonEnd;

    // For the animation. The bar's "seconds; seconds to wait at its end".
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
