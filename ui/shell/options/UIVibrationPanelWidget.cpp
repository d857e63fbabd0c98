#include "ui/shell/options/UIVibrationPanelWidget.h"

#include "ui/framework/HapticManager.h"
#include "ui/framework/UISetters.h"

COMPONENT_TYPE(UIVibrationPanelWidget)

void UIVibrationPanelWidget::Setup() {
    OptionsPanelWidget::Setup();
    GameUtility::RemoveAllOnClickListeners(increaseButton);
    GameUtility::RemoveAllOnClickListeners(decreaseButton);
    GameUtility::AddOnClickListener(increaseButton, [this] { OnIncreaseButton(); });
    GameUtility::AddOnClickListener(decreaseButton, [this] { OnDecreaseButton(); });
    UpdateUI();
}

// The phone answers with a sample.
void UIVibrationPanelWidget::ChangeLevel(int32_t inSteps) {
    HapticManager::SetVibrationLevel(Number(HapticManager::GetVibrationLevel()) + inSteps);
    HapticManager::Vibrate(HapticManager::MMVibration::Medium);
    UpdateUI();
}

void UIVibrationPanelWidget::UpdateUI() {
    auto level = HapticManager::GetVibrationLevel();
    levelLabel->SetText(Localisation::Localise(level));
    for (int32_t i = 0; i < std::ssize(counterContainers); i++)
        GameUtility::SetActive(counterContainers[static_cast<size_t>(i)], i <= Number(level));
}
