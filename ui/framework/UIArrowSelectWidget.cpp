/*
 * Steps through a list of texts with two arrows and marks the current one in an optional row of
 * toggles. Setup must come first, as it supplies the texts and the callback; each arrow then goes
 * through Move, which updates the arrows, calls back and shows the new text.
 */
#include "ui/framework/UIArrowSelectWidget.h"

#include "ui/framework/GridList.h"
#include "ui/framework/UISetters.h"

COMPONENT_TYPE(UIArrowSelectWidget)

void UIArrowSelectWidget::Created() {
    leftButton->onClick.ListenAlways([this] { OnLeftButton(); });
    rightButton->onClick.ListenAlways([this] { OnRightButton(); });
}

void UIArrowSelectWidget::Setup(int32_t inSelected, const std::vector<std::string>& inOptions,
                                std::function<void()> inOnValueChanged) {
    mOptions = inOptions;
    mOnValueChanged = std::move(inOnValueChanged);
    if (gridlist) {
        // Hides entries of an earlier, longer list: after five options and then three, two stay
        // hidden.
        gridlist->HideAllEntries();
        for (int32_t i = 0; i < Count(); i++)
            if (auto* toggle = gridlist->GetOrCreateItem<Toggle>(i)) {
                toggle->SetGroup(toggleGroup.Find());
                toggle->GetObject().SetActive(true);
            }
    }
    SetMode(inSelected);
    OnValueChanged();
}

void UIArrowSelectWidget::SetMode(int32_t inIndex) {
    mIndex = inIndex;
    if (toggleGroup) toggleGroup->SwitchAllOff();
    auto* toggle = gridlist ? gridlist->GetOrCreateItem<Toggle>(mIndex) : nullptr;
    if (toggle) toggle->SetValue(true);
    // Throws if the index is outside the list, so Setup needs at least one option.
    labelText->SetText(mOptions.at(static_cast<size_t>(mIndex)));
}

void UIArrowSelectWidget::OnLeftButton() { Move(-1); }
void UIArrowSelectWidget::OnRightButton() { Move(1); }

void UIArrowSelectWidget::Move(int32_t inSteps) {
    // Doesn't wrap round: with three options, a step right from index 2 is ignored.
    if (mIndex + inSteps < 0 || mIndex + inSteps >= Count()) return;
    mIndex += inSteps;
    OnValueChanged();
    SetMode(mIndex);
}

void UIArrowSelectWidget::OnValueChanged() {
    GameUtility::SetActive(rightButton, mIndex < Count() - 1);
    GameUtility::SetActive(leftButton, mIndex > 0);
    // Calls a copy, because the callback may itself call Setup and replace the stored one.
    if (auto callback = mOnValueChanged) callback();
}
