/*
 * Listens to the button on its own object while enabled and opens the small info dialog,
 * translating the text first if it contains "VAV_".
 */
#include "ui/framework/UIInfoPopoutButton.h"

#include "data/Localisation.h"
#include "platform/scene/Object.h"
#include "platform/ui/Button.h"
#include "ui/framework/UISmallInfoDialogBox.h"

COMPONENT_TYPE(UIInfoPopoutButton)

void UIInfoPopoutButton::Enabled() {
    if (Button* button = GetObject().Find<Button>()) mClick = button->onClick.Listen([this] { OnClick(); });
}

void UIInfoPopoutButton::OnClick() {
    bool isID = text.find("VAV_") != text.npos;
    UISmallInfoDialogBox::Show(isID ? Localisation::Localise(text) : text);
}
