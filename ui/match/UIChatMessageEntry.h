#pragma once

#include "platform/scene/Component.h"

class Image;
class Label;

// The bubble with what a manager has said.
class UIChatMessageEntry : public Component {
public:
    COMPONENT(UIChatMessageEntry, Component, iconImage, textLabel, iconContainer, textContainer)
    Ref<Image> iconImage;
    Ref<Label> textLabel;
    Ref<Object> iconContainer, textContainer;

    void Setup(int32_t inEntryID);

protected:
    void Disabled() override; // a later visit shows no old message
};
