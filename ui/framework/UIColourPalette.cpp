/*
 * Fills a palette with one swatch per kit colour and keeps a chosen colour for each mode. A click
 * on a swatch stores its colour for the current mode and reports it to that mode's callback; a
 * click on a mode toggle changes the mode and shows the colour stored for it. Created must run
 * first, since the swatches it makes are matched to kitColors by index.
 */
#include "ui/framework/UIColourPalette.h"

#include "platform/base/EngineRandom.h"
#include "platform/ui/Image.h"
#include "platform/ui/Label.h"
#include "platform/ui/Methods.h"
#include "platform/ui/Toggle.h"
#include "ui/framework/UIColors.h"

COMPONENT_TYPE(UIColourPalette)
COMPONENT_METHOD(UIColourPalette, Randomise)

void UIColourPalette::Created() {
    Object& prefab = swatchPrefab->GetObject();
    mToggleGroup = swatchPrefab->Group();
    for (const Colour& colour : UIColors::Instance().kitColors) {
        Object& copy = prefab.CopyTo(*prefab.Parent());
        auto& swatch = copy.Get<Toggle>();
        copy.Child(0).Get<Image>().SetColour(colour);
        copy.SetActive(true);
        swatch.onChange.ListenAlways([this](bool value) { OnToggle(value); });
        mSwatches.emplace_back(swatch);
    }
    for (auto& toggle : colorModeToggles)
        if (toggle) toggle->onChange.ListenAlways([this](bool value) { OnColorModeToggle(value); });
    prefab.SetActive(false);
}

void UIColourPalette::OnColorModeToggle(bool inValue) {
    if (!inValue) return;
    for (size_t i = 0; i < colorModeToggles.size(); i++)
        if (colorModeToggles[i] && colorModeToggles[i]->Value()) {
            currentMode = static_cast<ColorModes>(i);
            break;
        }
    if (colorTitle) colorTitle->SetText(NameOf(currentMode));
    // Selecting the stored colour again moves the mark to its swatch; nothing is reported from
    // here.
    Select(currentMode, SelectedColor(currentMode));
}

void UIColourPalette::Select(ColorModes inMode, const Colour& inColor) {
    auto mode = static_cast<size_t>(inMode);
    if (mode >= selectedColors.size()) return;
    const Colour colour = inColor; // a copy, because it may refer to an entry of the list
    selectedColors[mode] = colour;
    // A colour for another mode is only stored; its swatch is marked once that mode is chosen.
    if (inMode != currentMode) return;
    const auto& kitColors = UIColors::Instance().kitColors;
    // A colour that is not among the kit colours leaves the swatches as they are.
    for (size_t i = 0; i < mSwatches.size(); i++)
        if (kitColors[i] == colour) return mSwatches[i]->SetValue(true);
}

Colour UIColourPalette::Select(ColorModes inMode, int32_t inSwatch) {
    // Without swatches nothing is stored and a default colour is returned.
    if (mSwatches.empty()) return {};
    auto swatch = static_cast<size_t>(inSwatch);
    const Colour& colour = UIColors::Instance().kitColors.at(swatch);
    selectedColors.at(static_cast<size_t>(inMode)) = colour;
    if (inMode == currentMode) {
        // GetSelectedSwatch takes the first swatch that is on, so the old one is switched off
        // before the new one goes on.
        if (mToggleGroup) mToggleGroup->SwitchAllOff();
        mSwatches[swatch]->SetValue(true);
    }
    return colour;
}

// The modes are all set before the first is reported, so a callback that reads SelectedColor for
// another mode finds its new colour too.
void UIColourPalette::Randomise() {
    for (int mode = 0; mode < Number(ColorModes::Count); mode++)
        Select(static_cast<ColorModes>(mode), EngineRandom::Range(0, static_cast<int32_t>(mSwatches.size())));
    for (int mode = 0; mode < Number(ColorModes::Count); mode++)
        Report(static_cast<ColorModes>(mode));
}

Colour UIColourPalette::GetSelectedSwatch() const {
    for (size_t i = 0; i < mSwatches.size(); i++)
        if (mSwatches[i]->Value()) return UIColors::Instance().kitColors[i];
    return {1, 1, 1};
}

void UIColourPalette::OnToggle(bool inValue) {
    if (!inValue) return;
    selectedColors.at(static_cast<size_t>(currentMode)) = GetSelectedSwatch();
    Report(currentMode);
}

void UIColourPalette::Report(ColorModes inMode) {
    // In the order of ColorModes, which serves as the index.
    std::function<void(const Colour&)>* const callbacks[] = {&onPrimaryChange, &onSecondaryChange,
                                                             &onTertiaryChange, &onTextChange};
    auto mode = static_cast<size_t>(inMode);
    if (mode < std::size(callbacks) && *callbacks[mode]) (*callbacks[mode])(SelectedColor(inMode));
}
