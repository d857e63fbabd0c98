#include "backend/TimedJob.h"

#include <algorithm>
#include <cmath>

RECORD_TYPE(TimedJob)

DateTime TimedJob::GetTimeStarted() const {
    // Ticks, or the bits of a time together with its kind.
    auto time = DateTime::FromTicks(timeStarted);
    if (!time) time = DateTime::FromBinary(timeStarted);
    return time.value_or(DateTime::Earliest());
}

DateTime TimedJob::GetFinishTimeDateTime() const {
    if (mIsSkipped) return GetTimeStarted();
    // An invalid time counts as long past, so that the job doesn't block its slot for ever.
    return DateTime::FromTicks(timeCompleted).value_or(DateTime::Earliest());
}

float TimedJob::GetProgress01(DateTime inNow) const {
    TimeSpan left = GetTimeTillCompleted(inNow);
    if (left <= TimeSpan()) return 1; // also when it takes no time at all
    return static_cast<float>(std::clamp(1 - left.TotalHours() / timeToCompleteInHours, 0.0, 1.0));
}

int32_t TimedJob::GetRushCost(DateTime inNow) const {
    return static_cast<int32_t>(std::ceil((1 - GetProgress01(inNow)) * static_cast<float>(originalRushCost)));
}

void TimedJob::Skip() {
    timeToCompleteInHours = 0;
    mIsSkipped = true;
}
