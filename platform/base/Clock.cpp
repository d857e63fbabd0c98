/*
 * Answers all questions about time from one `state`. BeginFrame, called once per frame, measures
 * the time since the last call and updates the frame values that the getters return. After
 * StepByHand the real, device and uptime clocks all follow `passed`, which only Pass moves, so
 * they advance together.
 */
#include "platform/base/Clock.h"

#include <algorithm>
#include <charconv>
#include <chrono>
#include <ctime>
#include <fstream>
#include <unistd.h>

namespace Clock {
namespace {

// After a frame of 0.5 s the game moves on by only a third of a second, while UnscaledFrameSeconds
// still tells 0.5.
constexpr double longestGameFrame = 1.0 / 3;

double ProcessorSeconds() {
    return std::chrono::duration<double>(std::chrono::steady_clock::now().time_since_epoch()).count();
}

struct State {
    double startedAt = ProcessorSeconds();
    bool byHand = false;
    double passed = 0; // by hand
    Uptime uptime;     // when stepping by hand began
    DateTime deviceStart;

    double frameBegan = 0;
    double frame = 0;
    double smoothedFrame = 0;
    double gameSeconds = 0;
    int64_t frames = 0;
};

State state;

// Linux, and so Android, has a random id for each start of the device.
int64_t ReadUptimeStart() {
    std::ifstream file("/proc/sys/kernel/random/boot_id");
    std::string id;
    file >> id;
    std::erase(id, '-');
    uint64_t number = 0;
    // 15 hexadecimal digits are 60 bits, so the number fits an int64_t and is never negative. 0
    // stands for an id that couldn't be read.
    auto [end, error] = std::from_chars(id.data(), id.data() + std::min<size_t>(id.size(), 15), number, 16);
    return error == std::errc() ? static_cast<int64_t>(number) : 0;
}

}

float FrameSeconds() { return static_cast<float>(std::min(state.frame, longestGameFrame)); }
float UnscaledFrameSeconds() { return static_cast<float>(state.frame); }
float SmoothedFrameSeconds() { return static_cast<float>(state.smoothedFrame); }
double GameSeconds() { return state.gameSeconds; }
double RealSeconds() { return state.byHand ? state.passed : ProcessorSeconds() - state.startedAt; }
int64_t FrameCount() { return state.frames; }

DateTime DeviceUtcNow() {
    if (state.byHand) return state.deviceStart + TimeSpan::Seconds(state.passed);
    auto sinceEpoch = std::chrono::system_clock::now().time_since_epoch();
    // A tick is 100 nanoseconds, hence the division.
    return DateTime(DateTime::unixEpoch +
                    std::chrono::duration_cast<std::chrono::nanoseconds>(sinceEpoch).count() / 100);
}

TimeSpan DeviceOffsetFromUtc() {
    // No offset, so that a scripted run doesn't depend on the machine's time zone.
    if (state.byHand) return TimeSpan();
    std::time_t now = std::time(nullptr);
    std::tm local{};
    localtime_r(&now, &local);
    return TimeSpan(local.tm_gmtoff * TimeSpan::ticksPerSecond);
}

std::optional<Uptime> DeviceUptime() {
    if (state.byHand)
        return Uptime{state.uptime.start, state.uptime.length + TimeSpan::Seconds(state.passed)};
#ifdef CLOCK_BOOTTIME
    static const int64_t start = ReadUptimeStart();
    timespec length{};
    if (start != 0 && clock_gettime(CLOCK_BOOTTIME, &length) == 0)
        return Uptime{start, TimeSpan(length.tv_sec * TimeSpan::ticksPerSecond + length.tv_nsec / 100)};
#endif
    return std::nullopt;
}

// The first frame counts from the start of the clock and sets the smoothed length directly. Later
// ones move it a fifth of the way: at 0.016 s, a single frame of 0.116 s raises it to 0.036.
void BeginFrame() {
    double now = RealSeconds();
    state.frame = now - state.frameBegan;
    state.frameBegan = now;
    // Follows a lasting change within about ten frames, and smooths out a single long frame.
    state.smoothedFrame =
        state.frames ? state.smoothedFrame + (state.frame - state.smoothedFrame) * 0.2 : state.frame;
    state.gameSeconds += std::min(state.frame, longestGameFrame);
    state.frames++;
}

void StepByHand(DateTime inDeviceUtcNow, std::optional<Uptime> inUptime) {
    state = State();
    state.byHand = true;
    state.deviceStart = inDeviceUtcNow;
    // Process id and counter together make each call without `inUptime` look like another restart
    // of the device, also across processes that run side by side.
    static int64_t starts = 0;
    state.uptime = inUptime.value_or(Uptime{.start = getpid() * int64_t{1'000'000} + ++starts});
}
// Takes off what has passed already, because DeviceUtcNow adds it again. The uptime isn't touched,
// as on a real device.
void SetDeviceClock(DateTime inUtcNow) { state.deviceStart = inUtcNow - TimeSpan::Seconds(state.passed); }
void Pass(double inSeconds) { state.passed += inSeconds; }
bool IsSteppedByHand() { return state.byHand; }
void Reset() { state = State(); }

}
