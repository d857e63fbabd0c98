#pragma once

#include "ui/framework/UIDialogBox.h"

#include <string>

class Label;
struct PlayFabError;

// Tells the player of an error. The only way on is to begin the app anew.
class UIPlayfabErrorDialogBox : public UIDialogBox {
public:
    COMPONENT(UIPlayfabErrorDialogBox, UIDialogBox, errorHeaderText, errorText, problemsPanelContainer,
              problemsButton, helpCenterButton)

    Required<Label> errorHeaderText, errorText;
    Ref<Object> problemsPanelContainer; // the way to the support desk
    Ref<Button> problemsButton, helpCenterButton;

    // Further errors are added to those that it shows already.
    static void Show(const std::string& inErrorHeader, const std::string& inError);
    static void Show(const PlayFabError& inError);
    using UIDialogBox::Show;
    static void HideDialog(); // what it tells of has passed

    void OnStart() override;
    void OnCloseButton() override;

private:
    void Setup(const std::string& inErrorHeader, const std::string& inError);

    int mShownErrors = 0;
};
