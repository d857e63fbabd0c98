#pragma once
// The server's clock. Every timer, schedule and countdown of the game goes by it, never by the device's.

#include "platform/base/Ref.h"
#include "platform/kits/backend/BackendKit.h"
#include "platform/scene/Routine.h"

class Component;

class TimeManager : public Referable {
public:
    // The host runs the waits between retries. `inOnError` is called from the fourth failure in a row on.
    TimeManager(Component& inHost, BackendKit::OnError inOnError);

    // Asks the server for its time until it answers. Until then the last answer applies, or at first the
    // device's clock.
    void Setup();
    static bool IsReady() { return sIsReady; }

    static DateTime UTCNow();
    static DateTime LocalUTCToServerTime(DateTime inTime) { return inTime + sServerTimeOffsetFromLocalUTC; }
    static DateTime ServerTimeToLocalUTC(DateTime inTime) { return inTime - sServerTimeOffsetFromLocalUTC; }

private:
    void OnGetTimeError(const PlayFabError& inError);
    static Routine RetryLater(Ref<TimeManager> inManager, float inSeconds);

    static inline bool sIsReady = false;
    static inline TimeSpan sServerTimeOffsetFromLocalUTC;

    Ref<Component> mHost;
    BackendKit::OnError mOnError;
    int mRetryCount = 0;
};

namespace TimeUtility {

// Milliseconds since 1970 by the device's clock, as server time.
inline DateTime ParseToServerUTC(int64_t inMilliseconds) {
    return TimeManager::LocalUTCToServerTime(DateTime::FromUnixMilliseconds(inMilliseconds));
}

}
