/*
 * Brightens and darkens a picture by rewriting the keys of a GradientEffect on the same object.
 * Step advances mEffectTime, and Paint asks GetLight for the brightness at evenly spaced places.
 * ApplyEffect can be called before Enabled has found or added the gradient: the choice is stored
 * and applied then.
 */
#include "ui/framework/UIEffects.h"

#include "platform/base/Clock.h"
#include "platform/base/Maths.h"
#include "platform/scene/Object.h"
#include "platform/ui/Graphic.h"

#include <cmath>
#include <numbers>

COMPONENT_TYPE(UIEffects)

namespace {

constexpr float dimmed = 0.78f; // where no light falls
constexpr float folds = 1.5f;   // of a flag
constexpr int keyCount = 24;

float Wave(float inTurns) { return (1 + std::sin(2 * std::numbers::pi_v<float> * inTurns)) / 2; }

}

// "UIGlow" gives Glow; a name without the prefix, or with an unknown rest, gives None.
UIEffects::EffectType UIEffects::OfMaterial(std::string_view inName) {
    if (!inName.starts_with("UI")) return EffectType::None;
    return ValueOf<EffectType>(inName.substr(2)).value_or(EffectType::None);
}

void UIEffects::Enabled() {
    mLight = GetObject().Find<GradientEffect>();
    if (!mLight) mLight = GetObject().Add<GradientEffect>();
    ApplyEffect(selectedEffect);
}

void UIEffects::Disabled() {
    if (mLight) mLight->SetEnabled(false);
}

void UIEffects::ApplyEffect(EffectType inSelection) {
    // Only a different effect starts from the beginning; choosing the same one again lets it run
    // on.
    if (std::exchange(selectedEffect, inSelection) != inSelection) mEffectTime = 0;
    if (!mLight) return;
    mLight->SetEnabled(selectedEffect != EffectType::None);
    mLight->isSideways = selectedEffect != EffectType::Pulse || pulseDirection != PulseDirection::Vertical;
    Paint();
}

float UIEffects::GetLight(float inPlace) const {
    float time = pulseLifeTime > 0 ? mEffectTime / pulseLifeTime : 0;
    switch (selectedEffect) {
    case EffectType::Flag:
        return Maths::Lerp(dimmed, 1, Wave(inPlace * folds - time));
    case EffectType::Glow:
        return Maths::Lerp(dimmed, 1, Wave(time));
    case EffectType::Pulse: {
        // Folds the picture at its middle: 0.5 becomes 0, and both edges become 1.
        if (pulseDirection == PulseDirection::Radial) inPlace = std::abs(inPlace - 0.5f) * 2;
        // It runs until its tail has left too.
        float behind = time * (1 + pulseTailLength) - inPlace;
        // With a tail of 0.2, the front is at 0.6 at half time. A place at 0.5 is then 0.1 behind
        // it, halfway down the tail, and gets 0.89. Places ahead of the front or beyond the tail
        // are dimmed.
        bool isLit = behind >= 0 && behind < pulseTailLength;
        return isLit ? Maths::Lerp(1, dimmed, behind / pulseTailLength) : dimmed;
    }
    case EffectType::None:
        break;
    }
    return 1;
}

void UIEffects::Step() {
    if (selectedEffect == EffectType::None) return;
    float speed = pulseTimeCurve.keys.empty() || pulseLifeTime <= 0
                      ? 1
                      : pulseTimeCurve.At(mEffectTime / pulseLifeTime);
    mEffectTime += Clock::FrameSeconds() * timeScale * speed;
    // Starts the next round; a lifetime of 0 or less keeps the time at 0.
    if (mEffectTime >= pulseLifeTime) mEffectTime = 0;
    Paint();
}

void UIEffects::Paint() {
    std::vector<GradientKey>& keys = mLight->gradient.keys;
    keys.resize(keyCount);
    for (size_t i = 0; i < keys.size(); i++) {
        float place = static_cast<float>(i) / (keyCount - 1), light = GetLight(place);
        keys[i] = {place, {light, light, light}};
    }
}
