#pragma once

#include "ui/framework/UIDialogBox.h"

#include <string>

class Animator;
class Label;

// A short message that comes and goes by itself.
class UISmallInfoDialogBox : public UIDialogBox {
public:
    COMPONENT(UISmallInfoDialogBox, UIDialogBox, label, animator)

    Required<Label> label;
    Required<Animator> animator; // one state, from appearing to disappearing

    static void Show(const std::string& inMessage);
    void Open(const std::string& inMessage);
    using UIDialogBox::Show;

protected:
    void Step() override;
};
