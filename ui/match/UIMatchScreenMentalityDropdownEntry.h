#pragma once

#include "platform/scene/Component.h"

class Animator;
class Image;
class Label;
class Toggle;
class UIAudioTrigger;

// A mentality to choose. The extreme ones last only for some minutes of each half, which it shows.
class UIMatchScreenMentalityDropdownEntry : public Component {
public:
    COMPONENT(UIMatchScreenMentalityDropdownEntry, Component, toggle, timeFillContainer, timeFill, timeLabel,
              animator, audioTrigger)
    Required<Toggle> toggle;
    Ref<Object> timeFillContainer;
    Ref<Image> timeFill;
    Ref<Label> timeLabel;
    Ref<Animator> animator;           // when it is chosen
    Ref<UIAudioTrigger> audioTrigger; // heard when the user switches it on

    void Setup(int32_t inMentality);
    void SwitchOn(); // without a sound
    void UpdateTimer(int inTeam, bool inIsLocked);
    bool IsUsedUp() const; // it is on, but its time is over

protected:
    void Enabled() override;

private:
    void IgnoreSound();
    bool IsTimed() const { return mMentality == 0 || mMentality == 4; }

    int32_t mMentality = -1;
    float mTimer = 0; // minutes left
};
