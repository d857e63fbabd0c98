/*
 * Puts the caller's title and content into the two labels as given.
 */
#include "ui/dialogs/UIBlockDialogBox.h"

#include "platform/ui/Label.h"

COMPONENT_TYPE(UIBlockDialogBox)

void UIBlockDialogBox::Setup(const std::string& inTitle, const std::string& inContent) {
    titleLabel->SetText(inTitle);
    contentLabel->SetText(inContent);
}
