#pragma once

#include "platform/scene/Component.h"

class Image;
class Label;
class Toggle;

// A mentality to choose. The extreme ones last only for some minutes of each half, which it shows.
class UIMatchScreenMentalityDropdownEntry : public Component {
public:
    COMPONENT(UIMatchScreenMentalityDropdownEntry, Component, toggle, timeFillContainer, timeFill, timeLabel)
    Required<Toggle> toggle;
    Ref<Object> timeFillContainer;
    Ref<Image> timeFill;
    Ref<Label> timeLabel;

    void Setup(int32_t inMentality);
    void UpdateTimer(int inTeam, bool inIsLocked);
    bool IsUsedUp() const; // it is on, but its time is over

private:
    bool IsTimed() const { return mMentality == 0 || mMentality == 4; }

    int32_t mMentality = -1;
    float mTimer = 0; // minutes left
};
