#pragma once

#include "platform/scene/Component.h"

#include <functional>
#include <string>

class Button;
class GridList;
class Label;
class ToggleGroup;

// Shows one of several texts, with an arrow on each side and optionally a dot for each text.
class UIArrowSelectWidget : public Component {
public:
    COMPONENT(UIArrowSelectWidget, Component, rightButton, leftButton, labelText, gridlist, toggleGroup)

    Required<Button> rightButton, leftButton;
    Required<Label> labelText;
    Ref<GridList> gridlist; // of toggles
    Ref<ToggleGroup> toggleGroup;

    // Calls back at once, and then whenever the user changes the selection.
    void Setup(int32_t inSelected, const std::vector<std::string>& inOptions,
               std::function<void()> inOnValueChanged);
    void SetMode(int32_t inIndex); // doesn't call back
    int32_t Index() const { return mIndex; }

    void OnLeftButton();
    void OnRightButton();

protected:
    void Created() override;

private:
    void Move(int32_t inSteps);
    void OnValueChanged();
    int32_t Count() const { return static_cast<int32_t>(mOptions.size()); }

    std::function<void()> mOnValueChanged;
    std::vector<std::string> mOptions;
    int32_t mIndex = 0;
};
