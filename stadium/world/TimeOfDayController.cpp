/*
 * Holds four fixed templates of light and picks one by setting, by hour or at random. The
 * functions return references to constants, so callers may keep them. Real time goes through the
 * search by hour, which takes the entry with the smallest distance.
 */
#include "stadium/world/TimeOfDayController.h"

#include "platform/base/SeededRandom.h"

#include <algorithm>
#include <cstdlib>

namespace {

// Midday and sunset share this angle, so between them only colours and strengths change, not the
// direction of shadows.
constexpr glm::vec2 lowSun{35, 84}, floodlights{62, 20}; // the latter from where the camera stands

// clang-format off
constexpr LightingTemplate sunrise{TimeSetting::Sunrise, {1, 0.80f, 0.66f, 1}, 1.15f, {{0.60f, 0.66f, 0.80f, 1}, {0.98f, 0.78f, 0.66f, 1}, 0.55f},
                           {0.93f, 0.79f, 0.72f, 1}, {1, 0.91f, 0.85f, 1}, {0.84f, 0.70f, 0.70f, 1}, {30, 262}, 0.2f};
constexpr LightingTemplate day{TimeSetting::Midday, {1, 0.867f, 0.69f, 1}, 1.34f, {{0.525f, 0.69f, 0.737f, 1}, {0.973f, 0.851f, 0.643f, 1}, 0.56f},
                       {0.663f, 0.796f, 0.816f, 1}, {0.96f, 0.97f, 0.95f, 1}, {0.77f, 0.82f, 0.85f, 1}, lowSun, 0};
constexpr LightingTemplate sunset{TimeSetting::Sunset, {1, 0.80f, 0.57f, 1}, 1.42f, {{0.54f, 0.60f, 0.72f, 1}, {0.95f, 0.74f, 0.60f, 1}, 0.72f},
                          {0.91f, 0.70f, 0.58f, 1}, {1, 0.84f, 0.66f, 1}, {0.74f, 0.47f, 0.46f, 1}, lowSun, 0.4f};
constexpr LightingTemplate night{TimeSetting::Night, {0.90f, 0.96f, 1, 1}, 0.92f, {{0.36f, 0.47f, 0.66f, 1}, {0.46f, 0.55f, 0.72f, 1}, 0.5f},
                         {0.075f, 0.115f, 0.20f, 1}, {0.15f, 0.20f, 0.30f, 1}, {0.10f, 0.14f, 0.23f, 1}, floodlights, 1};
// clang-format on

constexpr const LightingTemplate* all[] = {&sunrise, &day, &sunset, &night};

// Night is listed twice, because the search doesn't wrap around midnight.
constexpr struct {
    // Has to rise from entry to entry, as ties go to the earlier one: 10 is three hours from both
    // 7 and 13 and gives sunrise, and 21 gives sunset.
    int32_t hourOfDay;
    const LightingTemplate* light;
} hours[] = {{1, &night}, {7, &sunrise}, {13, &day}, {19, &sunset}, {23, &night}};

}

const LightingTemplate& TimeOfDayController::GetTimeOfDayBySetting(TimeSetting inTime) {
    auto found = std::ranges::find(all, inTime, &LightingTemplate::time);
    // The search yields a place in a list of pointers, hence the double dereference.
    return found == std::end(all) ? day : **found;
}

const LightingTemplate& TimeOfDayController::GetTimeOfDayByHourLightingTemplate(int32_t inHour) {
    // At hour 0, the entry for 1 is one hour away and the one for 23 is 23 away; both mean night.
    return *std::ranges::min(hours, {}, [=](auto& each) { return std::abs(each.hourOfDay - inHour); }).light;
}

const LightingTemplate& TimeOfDayController::GetRealTimeOfDayLightingTemplate(DateTime inLocalTime) {
    return GetTimeOfDayByHourLightingTemplate(inLocalTime.Hour());
}

const LightingTemplate& TimeOfDayController::GetRandomLightingTemplate(SeededRandom& ioRandom) {
    // The number drawn is an index, so changing the order or length of the list changes what a
    // given seed shows.
    return *all[ioRandom.Next(static_cast<int32_t>(std::size(all)))];
}
