#pragma once
// Where sounds that have a place in the world are heard. If there are several, the one enabled last counts.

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
