#pragma once

#include "backend/PlayfabData.h"
#include "backend/TimeManager.h"

// Work that is done after a while: a training, a scouting mission, a building. The time is the server's.
struct TimedJob : PlayfabData {
    float timeToCompleteInHours = 0;
    int64_t timeStarted = 0; // in ticks
    int64_t timeCompleted = 0;
    bool sentNotification = false;
    int32_t currentVideoWatch = 0; // adverts watched to shorten it
    int32_t maximumVideoWatch = 0;
    bool hasVideoWatchCap = false;
    int32_t originalRushCost = 0; // of finishing it at once when it had just started
    DERIVED_RECORD(TimedJob, PlayfabData, timeToCompleteInHours, timeStarted, timeCompleted, sentNotification,
                   currentVideoWatch, maximumVideoWatch, hasVideoWatchCap, originalRushCost)

    DateTime GetTimeStarted() const;
    DateTime GetFinishTimeDateTime() const;
    bool IsComplete(DateTime inNow = TimeManager::UTCNow()) const { return inNow > GetFinishTimeDateTime(); }
    // Negative once it is complete.
    TimeSpan GetTimeTillCompleted(DateTime inNow = TimeManager::UTCNow()) const {
        return GetFinishTimeDateTime() - inNow;
    }
    float GetProgress01(DateTime inNow = TimeManager::UTCNow()) const;
    int32_t GetRushCost(DateTime inNow = TimeManager::UTCNow()) const;
    bool AllowWatchVideo() const { return !hasVideoWatchCap || currentVideoWatch < maximumVideoWatch; }

    // Complete from now on, until the backend sends the record again.
    void Skip();

private:
    bool mIsSkipped = false;
};
