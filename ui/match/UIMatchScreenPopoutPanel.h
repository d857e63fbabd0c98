#pragma once

#include "platform/scene/Component.h"

#include <vector>

class Button;
class Toggle;

// Base of panels that open over the match with a toggle and close with a button.
class UIMatchScreenPopoutPanel : public Component {
public:
    COMPONENT(UIMatchScreenPopoutPanel, Component, closeButton, toggle, panelContainer)

    std::vector<Ref<Button>> closeButton;
    Ref<Toggle> toggle;
    Required<Object> panelContainer;

    virtual void OnStart(); // called by the host once; the next two on entering and in each frame
    virtual void OnEnter() {}
    virtual void OnUpdate() {}
    virtual void Close();
    bool IsOpen() const;

protected:
    virtual void OnToggleValueChanged(bool inIsOpen);
};
