#pragma once
// Base of every dialog. It lies over the screen and is shown exactly when its object is active.
//
// A dialog is a scene file with the name of its class. It is loaded on first use, and then kept:
//
//     auto* dialog = UIManager::instance->dialogBoxManager->GetDialog<UIConfirmDialogBox>();
//     dialog->Setup(...);
//     dialog->Show();
//
// An override must also call the function of the base.

#include "platform/scene/Component.h"

class Button;

class UIDialogBox : public Component {
public:
    COMPONENT(UIDialogBox, Component, childIndex, hideBackgroundOnShow, explicitBackgroundOnShow,
              closeButtons)

    int32_t childIndex = 0;            // higher ones lie on top; from 1000 up they are sorted exactly
    bool hideBackgroundOnShow = false; // hides the screen and the bars while it is shown
    std::vector<Ref<Object>> explicitBackgroundOnShow; // shown in their place
    std::vector<Ref<Button>> closeButtons;

    virtual void OnStart(); // once, while it is hidden
    virtual void OnCloseButton();
    virtual void Show();
    virtual void Hide();

    bool IsShown() const;
    bool CanBeClosed() const; // by the user
};
