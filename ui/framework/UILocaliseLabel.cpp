/*
 * Writes the localised text for mID to the label, and again on each language change. The listener
 * is set up in Created, so hidden labels hear of it too, but RefreshText leaves them to Enabled.
 */
#include "ui/framework/UILocaliseLabel.h"

#include "data/Localisation.h"
#include "platform/scene/Object.h"
#include "platform/ui/Label.h"

COMPONENT_TYPE(UILocaliseLabel)

void UILocaliseLabel::Created() {
    mLanguageChange = Localisation::OnLanguageChange.Listen([this] { RefreshText(); });
}

void UILocaliseLabel::SetTextFromID(const std::string& inID) {
    mID = inID;
    Label* label = GetObject().Find<Label>();
    if (label && Localisation::HasID(mID)) label->SetText(Localisation::Localise(mID));
}

// A hidden one is written when it is shown.
void UILocaliseLabel::RefreshText() {
    if (!mID.empty() && IsOn()) SetTextFromID(mID);
}
