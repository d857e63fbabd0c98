#pragma once

#include "platform/scene/Object.h"
#include "ui/framework/UIDialogBox.h"

class ScrollBar;
class Toggle;
class ToggleGroup;
class UILanguagePanelWidget;

// The languages of the game, each under its own name, in the order of Localisation::supportedLanguages.
class LanguageSelectDialogBox : public UIDialogBox {
public:
    COMPONENT(LanguageSelectDialogBox, UIDialogBox, confirmLanguageButton, languageToggles,
              activeLanguageImage, scrollBar, languageGroup)

    Required<Button> confirmLanguageButton;
    std::vector<Ref<Toggle>> languageToggles;
    std::vector<Ref<Object>> activeLanguageImage; // marks the current language
    Required<ScrollBar> scrollBar;
    Required<ToggleGroup> languageGroup;

    void OnStart() override;
    void Show() override { Show(nullptr); }
    // If a panel is given, it shows the new language afterwards.
    void Show(UILanguagePanelWidget* inPanel);
    void OnConfirmLanguageButton();

private:
    Ref<UILanguagePanelWidget> mLanguagePanelWidget;
};
