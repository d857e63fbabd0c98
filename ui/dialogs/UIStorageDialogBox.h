#pragma once

#include "platform/kits/backend/BackendKit.h"
#include "ui/framework/UIDialogBox.h"

class Label;

// What the player has to know about the files that hold his career: that nothing can be stored, and how he
// mends that, or that they were damaged.
class UIStorageDialogBox : public UIDialogBox {
public:
    COMPONENT(UIStorageDialogBox, UIDialogBox, titleText, contentText, tryAgainButton, continueButton)

    Required<Label> titleText, contentText;
    Required<Object> tryAgainButton, continueButton; // one of them closes it

    // Its button does again what could not be done.
    void Show(StorageProblem inProblem);
    void Show(BackendKit::Damage inDamage);

    void OnCloseButton() override;

private:
    struct Message;
    void Show(const Message& inMessage, Object& inButton, std::function<void()> inOnClose);

    std::function<void()> mOnClose;
};
