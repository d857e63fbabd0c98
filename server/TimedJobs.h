#pragma once
// Work that takes its time: trainings, scouting missions, stands. It runs on the backend's clock.

#include "backend/TimedJob.h"

class Career;

namespace TimedJobs {

// `inRushCost` is the influence for which it could be finished at once.
void Start(TimedJob& outJob, float inHours, float inRushCost, int32_t inAdvertCap, DateTime inNow);

// By an advert, which takes some time off, or for what the rest costs now. False if neither is possible.
enum class Rush { Advert, Paid };
bool Hurry(TimedJob& ioJob, Rush inRush, int32_t inAdvertSeconds, Career& ioCareer);

}
