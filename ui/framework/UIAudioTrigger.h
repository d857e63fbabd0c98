#pragma once

#include "platform/base/Event.h"
#include "platform/scene/Component.h"
#include "ui/framework/AudioManager.h"

// Plays a sound when its object is shown or hidden or its button pressed, or when a step of the tutorial or
// an animation asks for it.
class UIAudioTrigger : public Component {
public:
    CLASS_ENUM(PlayMode, OnEnable, OnButtonClick, OnDisable, OnTutorialStep, OnAnimationTrigger)
    COMPONENT(UIAudioTrigger, Component, playMode, sound)

    PlayMode playMode = PlayMode::OnEnable;
    AudioManager::Sound sound = AudioManager::Sound::AchievementGained;

    void PlaySound(); // silent during the boot and on loading screens
    void IgnoreNextPlayCall() { mIgnoreNextPlayCall = true; }

protected:
    void Enabled() override;
    void Disabled() override;

private:
    Subscription mClick;
    bool mIgnoreNextPlayCall = false;
};
