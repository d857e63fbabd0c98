/*
 * Shows the current language and the user's own country, and opens a dialog to change either.
 * Setup replaces the click listeners and then fills the whole panel through UpdateUI, which ends
 * with UpdateNationality. The nationality dialog calls back into UpdateNationality alone, while
 * the language dialog is handed the panel itself.
 */
#include "ui/shell/options/UILanguagePanelWidget.h"

#include "ui/club/NationallySelectDialogBox.h"
#include "ui/club/UIFlags.h"
#include "ui/dialogs/LanguageSelectDialogBox.h"
#include "ui/framework/UIDialogBoxManager.h"
#include "ui/framework/UIManager.h"
#include "ui/framework/UISetters.h"

COMPONENT_TYPE(UILanguagePanelWidget)

void UILanguagePanelWidget::Setup() {
    OptionsPanelWidget::Setup();
    GameUtility::RemoveAllOnClickListeners(changeLanguageButton);
    GameUtility::RemoveAllOnClickListeners(nationalityButton);
    GameUtility::AddOnClickListener(changeLanguageButton, [this] { OnChangeLanguageButton(); });
    GameUtility::AddOnClickListener(nationalityButton, [this] { OnNationalityButton(); });
    UpdateUI();
}

void UILanguagePanelWidget::UpdateUI() {
    SystemLanguage language = Localisation::CurrentLanguage();
    languageLabel->SetText(Localisation::GetLanguageLocalisation(language));
    GameUtility::SetSpriteOptional(languagueFlag, UIFlags::Instance().GetFlagForLanguage(language));
    // The country's name and the text for an unknown one are localised too, so they are refreshed
    // with the language.
    UpdateNationality();
}

void UILanguagePanelWidget::UpdateNationality() {
    constexpr int32_t unknownText = 10062300;
    Nationality::Country country = NationallySelectDialogBox::GetOwnCountry();
    // Count is the value for "no country chosen". It must not reach GetFlag or GetName, so the
    // flag is hidden and a general text stands in.
    bool isKnown = country != Nationality::Country::Count;
    GameUtility::SetActive(flag, isKnown);
    if (isKnown) GameUtility::SetSpriteOptional(flag, UIFlags::Instance().GetFlag(country));
    GameUtility::SetTextOptional(nationalityLabel, isKnown ? NationallySelectDialogBox::GetName(country)
                                                           : Localisation::Localise(unknownText));
}

void UILanguagePanelWidget::OnChangeLanguageButton() {
    if (auto* dialog = UIManager::instance->dialogBoxManager->GetDialog<LanguageSelectDialogBox>())
        dialog->Show(this);
}

void UILanguagePanelWidget::OnNationalityButton() {
    if (auto* dialog = UIManager::instance->dialogBoxManager->GetDialog<NationallySelectDialogBox>())
        dialog->Show([self = Ref(*this)] {
            // The dialog may answer after this panel is gone. The Ref is then empty and nothing is
            // updated.
            if (self) self->UpdateNationality();
        });
}
