/*
 * Declares a dialog box that fills in its two texts when shown and runs a stored callback when
 * closed.
 */
#pragma once

#include "ui/framework/UIDialogBox.h"

#include <functional>

class Label;

// How long superstars stay.
class UISuperstarsInfoDialogBox : public UIDialogBox {
public:
    COMPONENT(UISuperstarsInfoDialogBox, UIDialogBox, contractLengthLabel, helpTextLabel)
    Required<Label> contractLengthLabel, helpTextLabel;

    // Stores the callback without showing the box.
    void Setup(std::function<void()> inOnClose) { mOnClose = std::move(inOnClose); }
    void Show() override;
    void OnCloseButton() override;

private:
    std::function<void()> mOnClose; // called once
};
