/*
 * Keeps one country, shows it, and lets the user pick another in a dialog. SetValue alone doesn't
 * raise onChange, so code can set a value without being told of it.
 */
#include "ui/club/UICountryDropdown.h"

#include "ui/club/NationallySelectDialogBox.h"
#include "ui/club/UIFlags.h"
#include "ui/framework/UIDialogBoxManager.h"
#include "ui/framework/UIManager.h"
#include "ui/framework/UISetters.h"

COMPONENT_TYPE(UICountryDropdown)

void UICountryDropdown::Created() {
    GetObject().Get<Button>().onClick.ListenAlways([this] {
        auto* dialog = UIManager::instance->dialogBoxManager->GetDialog<NationallySelectDialogBox>();
        if (!dialog) return;
        // The dialog may outlive this component, so the callback holds a Ref and tests it first.
        // The value is set before onChange, so that listeners read the new one.
        dialog->Choose(mCountry, [self = Ref(*this)](Country country) {
            if (!self) return;
            self->SetValue(country);
            self->onChange();
        });
    });
}

void UICountryDropdown::SetValue(Country inCountry) {
    mCountry = inCountry;
    // Country::Count stands for no country: the flag is hidden and the name empty.
    bool isKnown = inCountry != Country::Count;
    GameUtility::SetActive(flag, isKnown);
    if (isKnown) GameUtility::SetSpriteOptional(flag, UIFlags::Instance().GetFlag(inCountry));
    GameUtility::SetTextOptional(nameLabel, isKnown ? NationallySelectDialogBox::GetName(inCountry) : "");
}
