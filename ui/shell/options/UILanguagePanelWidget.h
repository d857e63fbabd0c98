#pragma once

#include "ui/shell/options/OptionsPanelWidget.h"

class Button;
class Image;
class Label;

// The language of the game.
class UILanguagePanelWidget : public OptionsPanelWidget {
public:
    COMPONENT(UILanguagePanelWidget, OptionsPanelWidget, languageLabel, changeLanguageButton, languagueFlag)

    Required<Label> languageLabel;
    Required<Button> changeLanguageButton;
    Ref<Image> languagueFlag;

    void Setup() override;
    void UpdateUI();
    void OnChangeLanguageButton();
};
