#pragma once

#include "platform/scene/Component.h"
#include "platform/ui/Curve.h"

#include <string_view>

class GradientEffect;

// Animates the brightness of the picture on its object: like a flag in the wind, as a glow, or as a pulse.
//
//     <icon picture="vip"><UIEffects selectedEffect="Pulse" pulseLifeTime="2"/></icon>
class UIEffects : public Component {
public:
    CLASS_ENUM(EffectType, None, Flag, Glow, Pulse)
    CLASS_ENUM(PulseDirection, Radial, Vertical, Horizontal)

    COMPONENT(UIEffects, Component, selectedEffect, pulseTimeCurve, pulseLifeTime, pulseDirection,
              pulseTailLength, timeScale)

    EffectType selectedEffect = EffectType::None;
    Curve pulseTimeCurve;    // the speed of the pulse over its lifetime; constant without keys
    float pulseLifeTime = 1; // seconds
    PulseDirection pulseDirection = PulseDirection::Horizontal; // radial: from the middle to both sides
    float pulseTailLength = 0.2f;                               // a share of the picture
    float timeScale = 1;

    // The effect with this name in the theme, such as UIGlow.
    static EffectType OfMaterial(std::string_view inName);
    void ApplyEffect(EffectType inSelection); // `None` shows the picture unchanged
    // The brightness at a position from 0 to 1, at the current time of the effect.
    float GetLight(float inPlace) const;

protected:
    void Enabled() override;
    void Disabled() override;
    void Step() override;

private:
    void Paint();

    Ref<GradientEffect> mLight;
    float mEffectTime = 0; // seconds
};
