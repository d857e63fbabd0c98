#pragma once

#include "ui/framework/UIDialogBox.h"

#include <functional>

class Label;
class UISuperstarContractList;

// The same as SuperstarsContractScreen, over whatever screen is shown.
class UISuperstarContractDialogBox : public UIDialogBox {
public:
    COMPONENT(UISuperstarContractDialogBox, UIDialogBox, contractExtensionLabel, contracts)
    Ref<Label> contractExtensionLabel;
    Required<UISuperstarContractList> contracts;

    void Setup(std::function<void()> inOnClose); // and shows it
    void OnCloseButton() override;

private:
    std::function<void()> mOnClose;
};
