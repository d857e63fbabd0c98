#pragma once

#include "ui/framework/UIDialogBox.h"

#include <string>

class Label;
struct PlayFabError;

// Tells the user about an error. Closing it restarts the app.
class UIPlayfabErrorDialogBox : public UIDialogBox {
public:
    COMPONENT(UIPlayfabErrorDialogBox, UIDialogBox, errorHeaderText, errorText, problemsPanelContainer,
              problemsButton, helpCenterButton)

    Required<Label> errorHeaderText, errorText;
    Ref<Object> problemsPanelContainer; // leads to the support desk
    Ref<Button> problemsButton, helpCenterButton;

    // Further errors are added to those that it shows already.
    static void Show(const std::string& inErrorHeader, const std::string& inError);
    static void Show(const PlayFabError& inError);
    using UIDialogBox::Show;
    static void HideDialog(); // the error is over

    void OnStart() override;
    void OnCloseButton() override;

private:
    void Setup(const std::string& inErrorHeader, const std::string& inError);

    int mShownErrors = 0;
};
