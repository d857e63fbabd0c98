#pragma once

#include "platform/scene/Component.h"
#include "platform/scene/Routine.h"

class Image;
class Label;

// The bubble with what a manager has said.
class UIChatMessageEntry : public Component {
public:
    COMPONENT(UIChatMessageEntry, Component, iconImage, textLabel, iconContainer, textContainer)
    Ref<Image> iconImage;
    Ref<Label> textLabel;
    Ref<Object> iconContainer, textContainer;

    // Shows the message for some seconds.
    void Setup(int32_t inEntryID);

protected:
    void Enabled() override;
    void Disabled() override; // a later visit shows no old message

private:
    Routine HideLater();
};
