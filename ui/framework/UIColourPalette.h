#pragma once

#include "platform/base/Fields.h"
#include "platform/scene/Component.h"

#include <array>
#include <functional>

class Label;
class Toggle;
class ToggleGroup;

// Swatches for choosing up to four colours, one at a time. Separate toggles select which one is being chosen;
// without them it is the primary colour. Scenes take it from the template "ColourPalette".
class UIColourPalette : public Component {
public:
    CLASS_ENUM(ColorModes, Primary, Secondary, Tertiary, Text, Count)

    COMPONENT(UIColourPalette, Component, swatchPrefab, colorModeToggles, colorTitle)

    Required<Toggle> swatchPrefab;             // in a toggle group; the first image below it shows the colour
    std::vector<Ref<Toggle>> colorModeToggles; // by mode
    Ref<Label> colorTitle;

    std::function<void(const Colour&)> onPrimaryChange, onSecondaryChange, onTertiaryChange, onTextChange;

    void Select(ColorModes inMode, const Colour& inColor);
    Colour Select(ColorModes inMode, int32_t inSwatch);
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
    std::array<Colour, Number(ColorModes::Count)> selectedColors{};
    Ref<ToggleGroup> mToggleGroup;
    std::vector<Ref<Toggle>> mSwatches;
};
