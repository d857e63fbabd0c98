#pragma once

#include "platform/scene/Component.h"

#include <vector>

class Image;
class Label;
struct HalfTimeTacticEntry;

// A team talk: which positions it lifts, and how long the two extreme mentalities last after it.
class UIHalfTimeOptionEntry : public Component {
public:
    COMPONENT(UIHalfTimeOptionEntry, Component, nameLabel, iconImage, attackDurationLabel,
              defenceDurationLabel, attackDurationImage, defenceDurationImage, positionONContainers,
              positionOFFContainers)
    Ref<Label> nameLabel;
    Ref<Image> iconImage;
    Ref<Label> attackDurationLabel, defenceDurationLabel;                 // minutes
    Ref<Image> attackDurationImage, defenceDurationImage;                 // bars
    std::vector<Ref<Object>> positionONContainers, positionOFFContainers; // by GeneralPosition

    void Setup(int32_t inID);
    void Setup(const HalfTimeTacticEntry& inTalk);

private:
    int32_t mID = -1;
};
