#pragma once
// The ear, for sounds that have a place in the world. With several, the one that came on last hears.

#include "platform/scene/Component.h"

class AudioListener : public Component {
public:
    COMPONENT(AudioListener, Component)

    static AudioListener* Current() { return sCurrent.Find(); }

protected:
    void Enabled() override { sCurrent = *this; }
    void Disabled() override {
        if (sCurrent == this) sCurrent = nullptr;
    }

private:
    static inline Ref<AudioListener> sCurrent;
};
