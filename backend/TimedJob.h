#pragma once

#include "backend/PlayfabData.h"
#include "backend/TimeManager.h"

// Work that takes a while: a training, a scouting mission, a building. Times are the server's.
struct TimedJob : PlayfabData {
    float timeToCompleteInHours = 0;
    int64_t timeStarted = 0; // in ticks
    int64_t timeCompleted = 0;
    bool sentNotification = false;
    int32_t currentVideoWatch = 0; // adverts watched to shorten it
    int32_t maximumVideoWatch = 0;
    bool hasVideoWatchCap = false;
    int32_t originalRushCost = 0; // price of finishing it right after the start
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

    // Counts as complete from now on, until the backend sends the record again.
    void Skip();

private:
    bool mIsSkipped = false;
};
