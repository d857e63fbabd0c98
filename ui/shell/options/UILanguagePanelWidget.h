/*
 * Declares an options panel with two choices, each with a label, a flag and a button that opens a
 * dialog.
 */
#pragma once

#include "ui/shell/options/OptionsPanelWidget.h"

class Button;
class Image;
class Label;

// The language of the game, and the nationality of the user.
class UILanguagePanelWidget : public OptionsPanelWidget {
public:
    COMPONENT(UILanguagePanelWidget, OptionsPanelWidget, languageLabel, changeLanguageButton, languagueFlag,
              nationalityButton, nationalityLabel, flag)

    Required<Label> languageLabel;
    Required<Button> changeLanguageButton;
    Ref<Image> languagueFlag;
    Ref<Button> nationalityButton;
    Ref<Label> nationalityLabel;
    Ref<Image> flag;

    void Setup() override;
    void UpdateUI();
    // Apart from UpdateUI, so that the nationality dialog's answer can refresh this part alone.
    void UpdateNationality();
    void OnChangeLanguageButton();
    void OnNationalityButton();
};
