/*
 * Asks the server for its time and carries it forward. Setup stores the answer with the device's
 * uptime, and UTCNow adds the uptime that has passed since, or else applies the offset to the
 * device's clock. These are shared by the whole program, while the retry count belongs to the
 * instance.
 */
#include "backend/TimeManager.h"

#include "platform/base/Clock.h"
#include "platform/scene/Component.h"

namespace {

// The server's last answer. The time since then is measured by how long the device has been running, because
// the user may change its clock at any moment.
struct Answer {
    DateTime time;
    Clock::Uptime uptime;
};
std::optional<Answer> lastAnswer;

}

TimeManager::TimeManager(Component& inHost, BackendKit::OnError inOnError)
    : mHost(inHost), mOnError(std::move(inOnError)) {}

void TimeManager::Setup() {
    sIsReady = false;
    Ref<TimeManager> self = this;
    BackendKit::Get().GetTime(
        [self, asked = Clock::DeviceUtcNow(), uptime = Clock::DeviceUptime()](DateTime inServerTime) {
            if (!self) return;
            self->mRetryCount = 0;
            sIsReady = true;
            sServerTimeOffsetFromLocalUTC = inServerTime - asked;
            // Without an uptime, the older answer must go too, or UTCNow would prefer it to the
            // new offset.
            lastAnswer.reset();
            if (uptime) lastAnswer = {inServerTime, *uptime};
        },
        [self](const PlayFabError& inError) {
            if (self) self->OnGetTimeError(inError);
        });
}

void TimeManager::OnGetTimeError(const PlayFabError& inError) {
    mRetryCount++;
    // The wait grows with the failures in a row: 1, 2, then 3 seconds. Retries go on after
    // mOnError is called.
    if (mHost) mHost->StartRoutine(RetryLater(this, static_cast<float>(mRetryCount)));
    if (mRetryCount > 3 && mOnError) mOnError(inError);
}

Routine TimeManager::RetryLater(Ref<TimeManager> inManager, float inSeconds) {
    co_await Seconds(inSeconds);
    if (inManager) inManager->Setup();
}

DateTime TimeManager::UTCNow() {
    auto uptime = Clock::DeviceUptime();
    // Lengths can be subtracted only if both count from the same start. An answer of 12:00 at 50
    // seconds gives 12:01 at 110 seconds.
    if (uptime && lastAnswer && uptime->start == lastAnswer->uptime.start)
        return lastAnswer->time + (uptime->length - lastAnswer->uptime.length);
    return LocalUTCToServerTime(Clock::DeviceUtcNow());
}
