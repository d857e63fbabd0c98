#include "match/session/GameTimer.h"

#include "data/DebugUtility.h"
#include "data/DesignData.h"
#include "match/simulation/SimulatedMatch.h"
#include "platform/base/Clock.h"
#include "platform/base/Maths.h"

#include <algorithm>

void GameTimer::Play(InputSource inSource) {
    mHolders.reset(Number(inSource));
    if (mHolders.none()) mHasStarted = true;
}

bool GameTimer::IsPaused(InputSource inSource) const {
    if (inSource != InputSource::Count) return mHolders.test(Number(inSource));
    return !mHasStarted || mHolders.any();
}

void GameTimer::OnUpdate(const SimulatedMatch& inMatch, float inCurrentTime) {
    Fix now = Fix::FromFloat(inCurrentTime);
    mIsInInjuryTime = inMatch.IsInInjuryTime(now);
    // After the last event it stays as it was.
    int next = inMatch.FindEvent(now + Fix::Epsilon);
    if (next < inMatch.events.Size())
        mTimeToNextMatchEvent = FixMath::Clamp01(1 - (inMatch.events[next].timeStamp - now));
}

float GameTimer::GetDeltaTime() const {
    if (DebugUtility::matchTestingRunning) return 1.0f / 3;
    const auto& design = PlayFabInterfaces::DesignData::Instance();
    struct Multipliers {
        float atLowAction, atHighAction, atFinalExtraTime;
    };
    Multipliers multipliers = speed == Speed::Skip
                                  ? Multipliers{design.matchSpeedMultiplierAtLowMatchAction,
                                                design.matchSpeedMultiplierAtHighMatchAction,
                                                design.matchSpeedMultiplierAtFinalExtraTime}
                                  : Multipliers{design.slowMatchSpeedMultiplierAtLowMatchAction,
                                                design.slowMatchSpeedMultiplierAtHighMatchAction,
                                                design.slowMatchSpeedMultiplierAtFinalExtraTime};
    float step = Clock::FrameSeconds();
    // A user who skips to the end sees no event for which the clock would slow down.
    if ((isTimeSlowDown && !isSkipToEnd) || mIsInInjuryTime)
        step *= multipliers.atFinalExtraTime;
    else
        step *=
            Maths::Lerp(multipliers.atLowAction, multipliers.atHighAction, mTimeToNextMatchEvent.ToFloat());

    constexpr float slowMotion = 0.15f; // the celebration lasts as long as it is shown
    bool isPlaySeen = !isSkipToEnd && speed != Speed::Skip;
    if (isInSlowMotion && isPlaySeen) {
        step *= closePace * slowMotion; // the other user has the same goal on the screen
    } else {
        if (isWatchedClosely && isPlaySeen) step *= closePace;
        if (onlineLag > 3)
            step *= 10;
        else if (onlineLag > 1)
            step *= onlineLag;
        if (speed == Speed::Double) step *= 2;
    }
    // Limited, however long the frame was: an event may set the clock back, but older frames are already
    // released.
    if (isSkipToEnd) step = std::min(step * 5, 2.5f);
    if (DebugUtility::speedUpMatch) step *= 10;
    if (DebugUtility::slowDownMatch) step *= 0.1f;
    return step;
}
