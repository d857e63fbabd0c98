#pragma once
// The light of each time of day. Every country has the same; WeatherController tints the sky for each.

#include "platform/base/Colour.h"
#include "platform/base/DateTime.h"
#include "stadium/world/WorldTypes.h"

#include <glm/vec2.hpp>

class SeededRandom;

// The light that comes from all sides.
struct AmbientLight {
    Colour sky, horizon; // on surfaces that face up, and to the side
    float intensity;
};

struct LightingTemplate {
    TimeSetting time; // never Realtime or Random
    Colour sun;
    float sunIntensity;
    AmbientLight ambient;
    Colour background;
    Colour cloudTop, cloudBottom;
    glm::vec2 sunAngles; // down, and clockwise from north
    float lamps;         // how brightly windows and floodlights glow
};

namespace TimeOfDayController {

// Midday for the two settings that are no time of day: those are settled by the functions below.
const LightingTemplate& GetTimeOfDayBySetting(TimeSetting inTime);
const LightingTemplate& GetTimeOfDayByHourLightingTemplate(int32_t inHour); // the nearest; 0 to 23
const LightingTemplate& GetRealTimeOfDayLightingTemplate(DateTime inLocalTime);
const LightingTemplate& GetRandomLightingTemplate(SeededRandom& ioRandom);

}
