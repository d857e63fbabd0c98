#pragma once
// The clocks of the program. All are driven by one source: the processor's clock while a person plays, the
// caller's steps in tests and scripted runs.

#include "platform/base/DateTime.h"

#include <optional>

namespace Clock {

// Length of the current frame in seconds, at most a third of a second; the unscaled length has no limit.
float FrameSeconds();
float UnscaledFrameSeconds();
float SmoothedFrameSeconds();

// Since the start of the program.
double GameSeconds();
double RealSeconds(); // advances during a frame, too
int64_t FrameCount();

// The device's clock, which the user can set; the game's schedules use the server's.
DateTime DeviceUtcNow();
TimeSpan DeviceOffsetFromUtc();

// How long the device has been on, sleep included; the user can't change it. nullopt if it isn't known.
struct Uptime {
    int64_t start = 0; // a different number after each restart of the device
    TimeSpan length;
};
std::optional<Uptime> DeviceUptime();

// Begins a frame that is as long as the time since the last one, at most a third of a second of game time.
void BeginFrame();

// From now on time only moves by Pass, and a frame is as long as the time passed since the last one. Without
// `inUptime` the device counts as just switched on.
void StepByHand(DateTime inDeviceUtcNow, std::optional<Uptime> inUptime = std::nullopt);
void Pass(double inSeconds);
void SetDeviceClock(DateTime inUtcNow); // as a user does
bool IsSteppedByHand();
// Back to the processor's clock, everything at zero.
void Reset();

}
