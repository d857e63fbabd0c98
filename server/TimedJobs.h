#pragma once
// Work that takes time: training, scouting missions, building stands. It runs on the backend's clock.

#include "backend/TimedJob.h"

class Career;

namespace TimedJobs {

// `inRushCost` is the influence for which it could be finished at once.
void Start(TimedJob& outJob, float inHours, float inRushCost, int32_t inAdvertCap, DateTime inNow);

// Speeds a job up: an advert takes some time off, paying finishes it at once. False if that isn't possible.
enum class Rush { Advert, Paid };
bool Hurry(TimedJob& ioJob, Rush inRush, int32_t inAdvertSeconds, Career& ioCareer);

}
