/*
 * Opens and closes a panel through its toggle: the close button merely switches the toggle off,
 * and the toggle's listener shows or hides the container.
 */
#include "ui/match/UIMatchScreenPopoutPanel.h"

#include "ui/framework/UISetters.h"

COMPONENT_TYPE(UIMatchScreenPopoutPanel)

void UIMatchScreenPopoutPanel::OnStart() {
    GameUtility::AddOnValueChangedListener(toggle, [this](bool isOn) { OnToggleValueChanged(isOn); });
    GameUtility::AddOnClickListener(closeButton, [this] { Close(); });
    panelContainer->SetActive(false);
}

void UIMatchScreenPopoutPanel::Close() {
    GameUtility::ForEach(toggle, [](Toggle& ioToggle) { ioToggle.SetValue(false); });
}

bool UIMatchScreenPopoutPanel::IsOpen() const { return panelContainer->IsActive(); }

void UIMatchScreenPopoutPanel::OnToggleValueChanged(bool inIsOpen) {
    panelContainer->SetActive(inIsOpen);
    // Filled at once, so that old content isn't seen until the next frame.
    if (inIsOpen) OnUpdate();
}
