#pragma once
// Where and in which conditions a stadium stands.

#include "platform/base/Enum.h"

ENUM(Biome, None, Temperate, Mediterranean, Desert, Count)
ENUM(WeatherSetting, Sunny, LightRain, HeavyRain, LightSnow, HeavySnow, Random)
ENUM(TimeSetting, Sunrise, Midday, Sunset, Night, Realtime, Random)
