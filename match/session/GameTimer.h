#pragma once
// How fast the match clock runs for the user, and what holds it. At first it stands still: nothing moves
// before the match screen calls Play.

#include "match/base/Fix.h"
#include "match/session/GameTimerSpeed.h"

#include <bitset>

class SimulatedMatch;

class GameTimer {
public:
    using Speed = GameTimerSpeed;
    // What can hold the clock. Count stands for all of them.
    CLASS_ENUM(InputSource, None, SquadPanel, UIEvent, HalfTime, NoInternet, Opponent, Count)

    // The clock runs once nothing holds it any more.
    void Pause(InputSource inSource) { mHolders.set(Number(inSource)); }
    void Play(InputSource inSource);
    bool IsPaused(InputSource inSource = InputSource::Count) const;

    // Called with each step of the clock: how soon the next event comes decides on the speed.
    void OnUpdate(const SimulatedMatch& inMatch, float inCurrentTime);
    // How many match minutes the clock moves on in this frame.
    float GetDeltaTime() const;

    // The pace while the match is watched closely: nearly real time, so that the user can follow every step.
    // Otherwise it is 1.
    static constexpr float closePace = 0.4f;

    Speed speed = Speed::Double;
    bool isSkipToEnd = false;
    bool isTimeSlowDown = false;   // for a moment after an event that the user should see
    bool isWatchedClosely = false; // in the stadium view, unless another user waits
    bool isInSlowMotion = false;   // in the stadium, while a goal is celebrated
    float onlineLag = 0;           // match minutes behind what the game server allows

private:
    std::bitset<Number(InputSource::Count)> mHolders;
    bool mHasStarted = false;
    Fix mTimeToNextMatchEvent; // 0 a minute or more before it, 1 when it happens
    bool mIsInInjuryTime = false;
};
