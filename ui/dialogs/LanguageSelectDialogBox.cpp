/*
 * Lets the user pick a language from a list of toggles and applies it on confirmation. Position i
 * means the same language in supportedLanguages, languageToggles and activeLanguageImage, so the
 * order has to match, and the last two need an entry for each language. Show clears the earlier
 * choice and marks the current language.
 */
#include "ui/dialogs/LanguageSelectDialogBox.h"

#include "platform/ui/ScrollBar.h"
#include "ui/framework/UIManager.h"
#include "ui/framework/UISetters.h"
#include "ui/shell/options/OptionsScreen.h"
#include "ui/shell/options/UILanguagePanelWidget.h"

COMPONENT_TYPE(LanguageSelectDialogBox)

using Localisation::supportedLanguages;

void LanguageSelectDialogBox::OnStart() {
    UIDialogBox::OnStart();
    GameUtility::AddOnClickListener(confirmLanguageButton, [this] { OnConfirmLanguageButton(); });
    for (size_t i = 0; i < supportedLanguages.size(); i++)
        for (auto& label : languageToggles.at(i)->GetObject().FindAllBelow<Label>(Hidden::Include))
            label->SetText(Localisation::GetLanguageLocalisation(supportedLanguages[i]));
}

void LanguageSelectDialogBox::Show(UILanguagePanelWidget* inPanel) {
    UIDialogBox::Show();
    mLanguagePanelWidget = inPanel;
    // Has to come before SwitchAllOff: the list opens without a choice, and the mark alone shows
    // the current language.
    languageGroup->SetAllowsNone(true);
    languageGroup->SwitchAllOff();
    for (size_t i = 0; i < supportedLanguages.size(); i++) {
        bool isCurrent = supportedLanguages[i] == Localisation::CurrentLanguage();
        activeLanguageImage.at(i)->SetActive(isCurrent);
        if (!isCurrent) continue;
        // The length of the list is known after this.
        Rectangle::Of(GetObject()).LayOut();
        // With 5 languages, the first gives 1, the third 0.5 and the last 0.
        scrollBar->SetValue(1 - static_cast<float>(i) / static_cast<float>(supportedLanguages.size() - 1));
    }
}

void LanguageSelectDialogBox::OnConfirmLanguageButton() {
    auto chosen = std::ranges::find_if(languageToggles, [](auto& toggle) { return toggle->Value(); });
    // Without a choice the language stays as it is, but the dialog still closes.
    if (chosen != languageToggles.end())
        Localisation::SetCurrentLanguage(
            supportedLanguages.at(static_cast<size_t>(chosen - languageToggles.begin())), true);
    if (mLanguagePanelWidget) mLanguagePanelWidget->UpdateUI();
    Hide();
    if (dynamic_cast<OptionsScreen*>(UIManager::instance->CurrentScreen()))
        UIManager::instance->RefreshCurrentScreen(true);
}
