/*
 * Asks the backend for its time and keeps the difference from the device clock, from which UTCNow
 * works without further requests.
 */
#include "app/TimeManager.h"

#include "platform/base/Clock.h"
#include "platform/scene/Component.h"

TimeManager::TimeManager(Component& inHost, BackendKit::OnError inOnError)
    : mHost(inHost), mOnError(std::move(inOnError)) {}

void TimeManager::Setup() {
    sIsReady = false;
    Ref<TimeManager> self = this;
    BackendKit::Get().GetTime(
        [self, asked = Clock::DeviceUtcNow()](DateTime inServerTime) {
            if (!self) return;
            self->mRetryCount = 0;
            sIsReady = true;
            sServerTimeOffsetFromLocalUTC = inServerTime - asked;
        },
        [self](const PlayFabError& inError) {
            if (self) self->OnGetTimeError(inError);
        });
}

void TimeManager::OnGetTimeError(const PlayFabError& inError) {
    mRetryCount++;
    // The wait grows with each failure in a row: 1 second, then 2, then 3. From the fourth failure
    // the error is reported too, but the retries go on until a reply resets the count.
    if (mHost) mHost->StartRoutine(RetryLater(this, static_cast<float>(mRetryCount)));
    if (mRetryCount > 3 && mOnError) mOnError(inError);
}

Routine TimeManager::RetryLater(Ref<TimeManager> inManager, float inSeconds) {
    co_await Seconds(inSeconds);
    if (inManager) inManager->Setup();
}

DateTime TimeManager::UTCNow() { return LocalUTCToServerTime(Clock::DeviceUtcNow()); }
