/*
 * Turns the time, weather and biome of a match into sunlight, sky colours, falling particles and
 * shader values. SetConditions stores them and calls SetWeather, which sets the particles and then
 * has UpdateColours work out the light and pass it to the sun, the environment probe and the
 * screen. Step only fades the clouds and moves their shadows. ShowTo has to be called for a camera
 * to give it the sky's colour and to bring rain and snow to where it looks.
 */
#include "stadium/world/WeatherController.h"

#include "platform/base/Clock.h"
#include "platform/base/Fields.h"
#include "platform/draw/Camera.h"
#include "platform/draw/Light.h"
#include "platform/draw/Particles.h"
#include "platform/draw/Screen.h"
#include "platform/scene/Object.h"
#include "platform/scene/Transform.h"
#include "stadium/Clouds.h"
#include "stadium/world/TimeOfDayController.h"
#include "stadium/world/light/BrackwellEnvironmentProbe.h"
#include "ui/framework/AudioManager.h"

#include <glm/common.hpp>

COMPONENT_TYPE(WeatherController)

namespace {

constexpr float floodlightReach = 95; // metres around the pitch
constexpr float cloudFadeSeconds = 2;

Colour Times(const Colour& inColour, float inFactor) {
    return {inColour.r * inFactor, inColour.g * inFactor, inColour.b * inFactor, 1};
}

// Deep blue over the southern sea, dusty over the sand.
Colour InCountry(const Colour& inSky, Biome inBiome) {
    // Factors above 1 can overshoot: at sunrise the desert's red would be 0.93 * 1.24 = 1.15, so
    // it is capped at 1.
    if (inBiome == Biome::Mediterranean)
        return {inSky.r * 0.88f, inSky.g * 0.98f, std::min(1.0f, inSky.b * 1.06f), 1};
    if (inBiome == Biome::Desert)
        return {std::min(1.0f, inSky.r * 1.24f), inSky.g * 1.02f, inSky.b * 0.84f, 1};
    return inSky;
}

// The fourth number carries a share for the shader in place of the colour's alpha.
glm::vec4 ToShader(const Colour& inColour, float inShare = 1) {
    return {inColour.r, inColour.g, inColour.b, inShare};
}

}

void WeatherController::SetConditions(const MatchConditions& inConditions, Biome inBiome, bool inIsFalling) {
    // These come before SetWeather, which already reads them for the particles, the sound and the
    // colours.
    mBiome = inBiome;
    mIsFalling = inIsFalling;
    mTime = inConditions.time;
    switch (inConditions.weather) {
    case WeatherSetting::LightRain:
        return SetWeather(WeatherState::Rain, 0.5f);
    case WeatherSetting::HeavyRain:
        return SetWeather(WeatherState::Rain, 1);
    case WeatherSetting::LightSnow:
        return SetWeather(WeatherState::Snow, 0.7f);
    case WeatherSetting::HeavySnow:
        return SetWeather(WeatherState::Snow, 1);
    // Random weather that nobody has settled before counts as sunny.
    case WeatherSetting::Sunny:
    case WeatherSetting::Random:
        return SetWeather(WeatherState::Clear, 0);
    }
}

void WeatherController::SetWeather(WeatherState inState, float inStrength) {
    mState = inState;
    // Clear weather has no strength whatever the caller passes, so the colours below can simply
    // multiply by it.
    mStrength = inState == WeatherState::Clear ? 0 : inStrength;
    constexpr float drops = 900, flakes = 260; // a second, at their strongest
    // Light rain has 900 * 0.5 = 450 drops a second, light snow 260 * 0.7 = 182 flakes.
    rain->perSecond = drops * mStrength;
    snow->perSecond = flakes * mStrength;
    rain->GetObject().SetActive(mIsFalling && inState == WeatherState::Rain);
    snow->GetObject().SetActive(mIsFalling && inState == WeatherState::Snow);
    AudioManager::Get().SetRain(mIsFalling && inState == WeatherState::Rain);
    float overcast = inState == WeatherState::Clear ? 0 : 1;
    // A moving view sees the clouds close or open over two seconds; a still one has to be right at
    // once.
    if (mIsFalling)
        mOvercast.SetValue(overcast, AnimatedFloat::Animation::Animate, 0, cloudFadeSeconds,
                           AnimatedFloat::Easing::Linear);
    else
        mOvercast = AnimatedFloat(overcast);
    // Keeps the clouds as visible as they were, but hands them the new overcast.
    ShowClouds(mHasClouds);
    UpdateColours();
}

void WeatherController::ShowClouds(bool inValue) {
    mHasClouds = inValue;
    clouds->overcast = mOvercast.Value();
    clouds->GetObject().SetActive(inValue);
}

// Shows the moving shadows of fair-weather clouds. There are none in still views, under a grey sky and at
// night.
void WeatherController::Step() {
    constexpr float strength = 0.3f, speed = 0.09f, longest = 3600; // seconds, so that the number stays exact
    mOvercast.Update();
    clouds->overcast = mOvercast.Value();
    Screen* screen = Screen::Find();
    if (!screen) return;
    // Where there are no shadows, zero is still set, or the last value would stay on the screen.
    // Halfway through a fade the strength is 0.3 * (1 - 0.5) = 0.15.
    bool isShown =
        mIsFalling && clouds->GetObject().IsActive() && mOvercast.Value() < 1 && mTime != TimeSetting::Night;
    screen->values.Set("_CloudShadows", isShown ? strength * (1 - mOvercast.Value()) : 0.0f);
    if (isShown)
        screen->values.Set("_CloudTime",
                           speed * static_cast<float>(std::fmod(Clock::GameSeconds(), longest)));
}

// Clouds weaken the sun and brighten the sky a little.
void WeatherController::UpdateColours() {
    const LightingTemplate& lighting = TimeOfDayController::GetTimeOfDayBySetting(mTime);
    bool isNight = mTime == TimeSetting::Night;
    // How far the light shifts towards grey: 0.75 in heavy rain, 0.375 in light rain, 0.5 in heavy
    // snow and 0.35 in light snow.
    float clouds = mStrength * (mState == WeatherState::Rain ? 0.75f : 0.5f);
    constexpr Colour grey{0.66f, 0.71f, 0.76f, 1};
    float bright = isNight ? 0.35f : 1;
    sun->colour = Blend(lighting.sun, {0.93f, 0.95f, 1, 1}, clouds);
    float shade = isNight ? 0.3f : 0.75f; // floodlights shine below the clouds
    // In heavy rain the midday sun falls to 1.34 * (1 - 0.75 * 0.75) = 0.59, while the floodlights
    // keep 0.92 * (1 - 0.3 * 0.75) = 0.71.
    sun->intensity = lighting.sunIntensity * (1 - shade * clouds);
    const auto& [sky, horizon, intensity] = lighting.ambient;
    sun->sky = Blend(sky, Times(grey, bright), clouds);
    sun->horizon = Blend(horizon, Times(grey, bright), clouds);
    // Makes up for some of the lost sun: heavy rain raises midday from 0.56 to 0.56 * 1.64 = 0.92.
    sun->skyIntensity = intensity * (1 + 0.85f * clouds);
    sun->spread = isNight ? 0.5f : 0; // masts stand in all corners
    sun->GetObject().GetTransform().SetAngles({lighting.sunAngles.x, lighting.sunAngles.y, 0});
    Colour low = GetSkyColour();
    // Has to follow the changes to the sun, because the probe reads its colour, strength and
    // direction when the sky changes. At night the top gets the colour of the horizon.
    environment->SetSky({.top = Blend(low, sun->sky, isNight ? 0 : 0.7f), .horizon = low, .isDark = isNight});
    if (Screen* screen = Screen::Find()) ShowOnSurfaces(screen->values);
}

void WeatherController::ShowOnSurfaces(ShaderValues& outGlobals) const {
    const LightingTemplate& lighting = TimeOfDayController::GetTimeOfDayBySetting(mTime);
    bool isNight = mTime == TimeSetting::Night;
    // The last number is the strength of the glow: 0.55 at night, 0.22 at sunset and none at
    // midday.
    outGlobals.Set("_Glow", glm::vec4(1, 0.86f, 0.55f, lighting.lamps * 0.55f));
    outGlobals.Set("_FloodlightReach", isNight ? floodlightReach : 0.0f);
    outGlobals.Set("_SnowAmount", mState == WeatherState::Snow ? mStrength : 0.0f);
    outGlobals.Set("_WeatherValue", mState == WeatherState::Rain ? mStrength : 0.0f);

    constexpr float haze = 0.6f, darkness = 0.2f;
    constexpr Colour greyTop{0.70f, 0.74f, 0.77f, 1}, greyBottom{0.50f, 0.55f, 0.59f, 1};
    // Even the strongest weather leaves a tenth of the fair colour. At night the greys are
    // darkened to a fifth, or the clouds would be brighter than the sky behind them.
    auto mix = [&](const Colour& fair, const Colour& grey) {
        return ToShader(Blend(fair, Times(grey, isNight ? darkness : 1), mStrength * 0.9f));
    };
    outGlobals.Set("_PuddleTint", glm::vec4(0.85f));
    outGlobals.Set("_FadeColor", ToShader(GetSkyColour(), haze));
    outGlobals.Set("_CloudTopColor", mix(lighting.cloudTop, greyTop));
    outGlobals.Set("_CloudBottomColor", mix(lighting.cloudBottom, greyBottom));
}

Colour WeatherController::GetSkyColour() const {
    float clouds = mStrength * 0.7f;
    constexpr Colour grey{0.62f, 0.67f, 0.71f, 1};
    // The country's tint goes on before the grey, so it fades as clouds close the sky. The
    // strongest rain or snow leaves 30% of it.
    return Blend(InCountry(TimeOfDayController::GetTimeOfDayBySetting(mTime).background, mBiome),
                 Times(grey, mTime == TimeSetting::Night ? 0.2f : 1), clouds);
}

void WeatherController::ShowTo(Camera& ioCamera) {
    ioCamera.background = GetSkyColour();
    // It falls between the camera and what that looks at on the ground; for a high camera, all over the
    // pitch; and on a flight high up, in front of the camera.
    constexpr float nearest = 20, farthest = 46, share = 0.75f, least = 0.05f;
    constexpr float low = 36, high = 75, wholePitch = 2.6f, inTheAir = 95;
    const Transform& view = ioCamera.GetObject().GetTransform();
    glm::vec3 place = view.WorldPosition(), way = view.Forward();
    // The distance along the view to the ground at height 0. The lower bound keeps a level or
    // upward view from dividing by zero or turning negative; from a height of 10 it then gives 10
    // / 0.05 = 200.
    float toGround = place.y / std::max(least, -way.y), height = glm::smoothstep(low, high, place.y);
    // From a height of 20 with way.y at -0.5, the ground is 40 away and the middle 0.75 * 40 = 30.
    // From 75 up, the middle is where the view meets the ground.
    float ahead = glm::mix(glm::clamp(share * toGround, nearest, farthest), toGround, height);
    bool isFlying = place.y > inTheAir;
    for (Particles* particles : {&*rain, &*snow}) {
        particles->magnified = isFlying ? 1 : glm::mix(1.0f, wholePitch, height);
        glm::vec3 middle = place + way * (isFlying ? farthest : ahead);
        // Near the ground the height is fixed by the box, so that tilting the camera moves the
        // rain along the ground but not up or down.
        if (!isFlying) middle.y = particles->box.y;
        particles->GetObject().GetTransform().position = middle;
    }
}
