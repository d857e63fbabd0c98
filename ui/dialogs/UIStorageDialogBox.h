#pragma once

#include "platform/kits/backend/BackendKit.h"
#include "ui/framework/UIDialogBox.h"

class Button;
class Label;

// Tells the user about problems with the files of the career: that nothing can be stored, and how to fix
// that, or that they were damaged.
class UIStorageDialogBox : public UIDialogBox {
public:
    COMPONENT(UIStorageDialogBox, UIDialogBox, titleText, contentText, tryAgainButton, continueButton,
              updateButton)

    Required<Label> titleText, contentText;
    Required<Object> tryAgainButton, continueButton; // one of them closes it
    Required<Button> updateButton;                   // leads to the newer version that is needed

    void OnStart() override;
    // Its button repeats what has failed.
    void Show(StorageProblem inProblem);
    void Show(BackendKit::Damage inDamage);
    void ShowMissingCareer();

    void OnCloseButton() override;

private:
    struct Message;
    void Show(const Message& inMessage, Object& inButton, std::function<void()> inOnClose);

    std::function<void()> mOnClose;
};
