#pragma once

#include "ui/framework/UIDialogBox.h"

#include <string>

class Label;

// A message that stays until the user closes it. Its texts may change meanwhile.
class UIBlockDialogBox : public UIDialogBox {
public:
    COMPONENT(UIBlockDialogBox, UIDialogBox, titleLabel, contentLabel)
    Required<Label> titleLabel, contentLabel;

    void Setup(const std::string& inTitle, const std::string& inContent);
};
