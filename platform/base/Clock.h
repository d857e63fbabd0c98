#pragma once
// The clocks of the program. All are driven by one source: the processor's clock while a person plays, the
// caller's steps in tests and scripted runs.

#include "platform/base/DateTime.h"

#include <optional>

namespace Clock {

// Length of the current frame in seconds, at most a third of one; unscaled time is as long as it really was.
float FrameSeconds();
float UnscaledFrameSeconds();
float SmoothedFrameSeconds();

// Since the start of the program.
double GameSeconds();
double RealSeconds(); // goes on within a frame
int64_t FrameCount();

// The device's clock, which the player can set; the game's schedules use the server's.
DateTime DeviceUtcNow();
TimeSpan DeviceOffsetFromUtc();

// For how long the device has been on, asleep or not, which the player can't set. None where it isn't known.
struct Uptime {
    int64_t start = 0; // another number each time that it is switched on
    TimeSpan length;
};
std::optional<Uptime> DeviceUptime();

// Begins a frame that is as long as the time since the last one, at most a third of a second of game time.
void BeginFrame();

// From now on time moves only by Pass, on a device that was just switched on, unless its uptime is given.
// Frames begun after it are as long as what has passed.
void StepByHand(DateTime inDeviceUtcNow, std::optional<Uptime> inUptime = std::nullopt);
void Pass(double inSeconds);
void SetDeviceClock(DateTime inUtcNow); // as a player does
bool IsSteppedByHand();
// Back to the processor's clock, everything at zero.
void Reset();

}
