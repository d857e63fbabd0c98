#include "ui/shell/options/UILanguagePanelWidget.h"

#include "app/UISetters.h"
#include "ui/club/UIFlags.h"
#include "ui/dialogs/LanguageSelectDialogBox.h"
#include "ui/framework/UIDialogBoxManager.h"
#include "ui/framework/UIManager.h"

COMPONENT_TYPE(UILanguagePanelWidget)

void UILanguagePanelWidget::Setup() {
    OptionsPanelWidget::Setup();
    GameUtility::RemoveAllOnClickListeners(changeLanguageButton);
    GameUtility::AddOnClickListener(changeLanguageButton, [this] { OnChangeLanguageButton(); });
    UpdateUI();
}

void UILanguagePanelWidget::UpdateUI() {
    SystemLanguage language = Localisation::CurrentLanguage();
    languageLabel->SetText(Localisation::GetLanguageLocalisation(language));
    GameUtility::SetSpriteOptional(languagueFlag, UIFlags::Instance().GetFlagForLanguage(language));
}

void UILanguagePanelWidget::OnChangeLanguageButton() {
    if (auto* dialog = UIManager::instance->dialogBoxManager->GetDialog<LanguageSelectDialogBox>())
        dialog->Show(this);
}
