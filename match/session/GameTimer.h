#pragma once
// How fast the clock of a match runs for who watches it, and who holds it. At first it stands: nothing moves
// before the match screen calls Play.

#include "match/base/Fix.h"
#include "match/session/GameTimerSpeed.h"

#include <bitset>

class SimulatedMatch;

class GameTimer {
public:
    using Speed = GameTimerSpeed;
    // Who can hold it. Count stands for all of them.
    CLASS_ENUM(InputSource, None, SquadPanel, UIEvent, HalfTime, NoInternet, Opponent, Count)

    // The clock runs once nobody holds it any more.
    void Pause(InputSource inSource) { mHolders.set(Number(inSource)); }
    void Play(InputSource inSource);
    bool IsPaused(InputSource inSource = InputSource::Count) const;

    // With each step of the clock: what lies before it decides on the speed.
    void OnUpdate(const SimulatedMatch& inMatch, float inCurrentTime);
    // The match minutes that this frame is worth.
    float GetDeltaTime() const;

    // Of who watches closely, where others have 1: nearly as fast as football is.
    static constexpr float closePace = 0.4f;

    Speed speed = Speed::Double;
    bool isSkipToEnd = false;
    bool isTimeSlowDown = false;   // for a moment after an event that the user should see
    bool isWatchedClosely = false; // who sees every step needs time to follow; not while others wait
    bool isInSlowMotion = false;   // in the stadium, while a goal is celebrated
    float onlineLag = 0;           // match minutes behind what the game server allows

private:
    std::bitset<Number(InputSource::Count)> mHolders;
    bool mHasStarted = false;
    Fix mTimeToNextMatchEvent; // 0 a minute or more before it, 1 when it happens
    bool mIsInInjuryTime = false;
};
