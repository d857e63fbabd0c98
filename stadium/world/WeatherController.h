#pragma once
// The light of the day and what falls from the sky: colours of sun and sky, lamps at night, rain, and snow
// that stays on the grass. If nothing is set, it is late afternoon.

#include "platform/base/Fields.h"
#include "platform/scene/Component.h"
#include "stadium/world/MatchConditions.h"
#include "ui/framework/AnimatedFloat.h"

class Camera;
class Clouds;
class BrackwellEnvironmentProbe;
class Light;
class Particles;
class ShaderValues;

class WeatherController : public Component {
public:
    enum class WeatherState { Clear, Rain, Snow };

    COMPONENT(WeatherController, Component, sun, environment, rain, snow, clouds)

    Required<Light> sun;
    Required<BrackwellEnvironmentProbe> environment;
    Required<Particles> rain, snow;
    Required<Clouds> clouds;

    // `inIsFalling` is false for views that stand still: they have the light and the snow on the ground, but
    // nothing falls or moves.
    void SetConditions(const MatchConditions& inConditions, Biome inBiome, bool inIsFalling);
    void SetWeather(WeatherState inState, float inStrength);
    void ShowClouds(bool inValue); // where the device draws them easily
    // Sets what the camera sees beyond the land, and lets rain and snow fall where it looks.
    void ShowTo(Camera& ioCamera);
    Colour GetSkyColour() const;
    WeatherState GetWeatherState() const { return mState; }
    bool IsDark() const { return mTime == TimeSetting::Night; }

protected:
    void Step() override;

private:
    void UpdateColours();
    void ShowOnSurfaces(ShaderValues& outGlobals) const;

    bool mHasClouds = false, mIsFalling = false;
    WeatherState mState = WeatherState::Clear;
    float mStrength = 0;
    AnimatedFloat mOvercast; // the share of the sky that rain and snow have closed
    TimeSetting mTime = TimeSetting::Midday;
    Biome mBiome = Biome::Temperate;
};
