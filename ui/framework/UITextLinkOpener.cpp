/*
 * Finds out which link of the label was clicked and opens the page that belongs to it.
 */
#include "ui/framework/UITextLinkOpener.h"

#include "platform/device/Device.h"
#include "platform/ui/Label.h"

COMPONENT_TYPE(UITextLinkOpener)

void UITextLinkOpener::OpenTerms() { Device::OpenWebAddress(publisher + "/terms-and-conditions"); }
void UITextLinkOpener::OpenPrivacyPolicy() { Device::OpenWebAddress(publisher + "/privacy"); }

void UITextLinkOpener::PointerClicked(const PointerEvent& inEvent) {
    const Label* label = GetObject().Find<Label>();
    // Without a label the index is -1, which matches neither page, so the click does nothing.
    int link = label ? label->LinkAt(inEvent.position) : -1;
    if (link == 0) OpenTerms();
    if (link == 1) OpenPrivacyPolicy();
}
