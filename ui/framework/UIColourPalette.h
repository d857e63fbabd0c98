#pragma once
// Lets the player pick the four colours of a kit from swatches.

#include "platform/base/Fields.h"
#include "platform/scene/Component.h"

#include <functional>

class Label;
class Toggle;
class ToggleGroup;

class UIColourPalette : public Component {
public:
    CLASS_ENUM(ColorModes, Primary, Secondary, Tertiary, Text, Count)

    COMPONENT(UIColourPalette, Component, swatchPrefab, colorModeToggles, colorTitle)

    Required<Toggle> swatchPrefab;             // in a group; its image takes the colour
    std::vector<Ref<Toggle>> colorModeToggles; // by mode
    Ref<Label> colorTitle;

    std::function<void(const Colour&)> onPrimaryChange, onSecondaryChange, onTertiaryChange, onTextChange;

    void Setup() {} // the scenes call it; all is done when it is created
    void Select(ColorModes inMode, const Colour& inColor);
    Colour Select(ColorModes inMode, int32_t inSwatch); // black without swatches
    void Randomise();
    Colour GetSelectedSwatch() const;
    const Colour& SelectedColor(ColorModes inMode) const {
        return selectedColors.at(static_cast<size_t>(inMode));
    }

protected:
    void Created() override;

private:
    void OnToggle(bool inValue);
    void OnColorModeToggle(bool inValue);
    void Report(ColorModes inMode);

    ColorModes currentMode = ColorModes::Primary;
    std::vector<Colour> selectedColors;
    Ref<ToggleGroup> mToggleGroup;
    std::vector<Ref<Toggle>> mSwatches;
};
