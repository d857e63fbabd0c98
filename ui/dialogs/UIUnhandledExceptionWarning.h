#pragma once

#include "ui/framework/UIDialogBox.h"

#include <string>

class Label;

// Lets a developer share the stack trace of a crash.
class UIUnhandledExceptionWarning : public UIDialogBox {
public:
    COMPONENT(UIUnhandledExceptionWarning, UIDialogBox, descriptionLabel, shareButton)

    Required<Label> descriptionLabel;
    Required<Button> shareButton;

    void Show(const std::string& inStackTrace);
    using UIDialogBox::Show;
    void OnShareButton();

protected:
    void Created() override;
};
