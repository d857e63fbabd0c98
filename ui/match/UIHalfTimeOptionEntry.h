#pragma once

#include "platform/scene/Component.h"

class Image;
class Label;

// What a manager has told his team.
class UIHalfTimeOptionEntry : public Component {
public:
    COMPONENT(UIHalfTimeOptionEntry, Component, nameLabel, iconImage)
    Ref<Label> nameLabel;
    Ref<Image> iconImage;

    void Setup(int32_t inID);

private:
    int32_t mID = -1;
};
