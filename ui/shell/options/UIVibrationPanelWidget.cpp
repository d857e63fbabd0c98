/*
 * Lets the user pick a vibration level with arrows, stores it and plays a sample. The select's
 * index serves as the level's number throughout, so the levels must count up from 0 without gaps,
 * in the order of their positions.
 */
#include "ui/shell/options/UIVibrationPanelWidget.h"

#include "ui/framework/HapticManager.h"
#include "ui/framework/UIArrowSelectWidget.h"
#include "ui/framework/UISetters.h"

COMPONENT_TYPE(UIVibrationPanelWidget)

using Level = HapticManager::MMVibrationLevel;

void UIVibrationPanelWidget::Setup() {
    OptionsPanelWidget::Setup();
    std::vector<std::string> names;
    for (auto& level : EnumTypeOf<Level>().Positions())
        names.push_back(Localisation::Localise(static_cast<Level>(level.number)));
    levelSelect->Setup(Number(HapticManager::GetVibrationLevel()), names, [this] { OnLevelChosen(); });
    UpdateUI();
}

void UIVibrationPanelWidget::OnLevelChosen() {
    // Without a real change, nothing is stored and no sample is played.
    if (levelSelect->Index() == Number(HapticManager::GetVibrationLevel())) return;
    HapticManager::SetVibrationLevel(levelSelect->Index());
    HapticManager::Vibrate(HapticManager::MMVibration::Medium); // a sample
    UpdateUI();
}

void UIVibrationPanelWidget::UpdateUI() {
    // Index 2 shows containers 0, 1 and 2 and hides the rest.
    for (int32_t i = 0; i < std::ssize(counterContainers); i++)
        GameUtility::SetActive(counterContainers[static_cast<size_t>(i)], i <= levelSelect->Index());
}
