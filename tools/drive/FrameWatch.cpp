/*
 * Times single frames of the world and gathers the results under the screen that is current when
 * the frame ends, or under "start" while there is none. Step() reads the clocks around the frame
 * and adds to the sums and maxima, from which Print() works out the averages.
 */
#include "tools/drive/FrameWatch.h"

#include "platform/scene/World.h"
#include "ui/framework/UIManager.h"
#include "ui/framework/UIScreen.h"

#include <GLES3/gl3.h>
#include <algorithm>
#include <chrono>
#include <cstdio>
#include <fmt/format.h>
#include <fstream>
#include <thread>
#include <time.h>
#include <unistd.h>

namespace {

double HeldMegabytes() {
    long whole = 0, resident = 0;
    // The second number in statm counts resident pages, hence the factor of the page size.
    std::ifstream("/proc/self/statm") >> whole >> resident;
    return static_cast<double>(resident) * static_cast<double>(sysconf(_SC_PAGESIZE)) / 1e6;
}

double ProcessorMilliseconds(clockid_t inClock) {
    timespec time{};
    clock_gettime(inClock, &time);
    return static_cast<double>(time.tv_sec) * 1e3 + static_cast<double>(time.tv_nsec) / 1e6;
}

double WorkedMilliseconds() {
    // hardware_concurrency() may return 0 if the number is unknown, which must not become a
    // divisor.
    static const double cores = std::max(1u, std::thread::hardware_concurrency());
    double own = ProcessorMilliseconds(CLOCK_THREAD_CPUTIME_ID);
    // The process clock includes the calling thread, so its share is taken out before dividing.
    // With 4 ms of its own, 20 ms in total and 8 cores, the result is 4 + 16 / 8 = 6 ms.
    return own + (ProcessorMilliseconds(CLOCK_PROCESS_CPUTIME_ID) - own) / cores;
}

}

void FrameWatch::Step(World& inWorld) {
    double workBefore = WorkedMilliseconds();
    auto start = std::chrono::steady_clock::now();
    inWorld.Step();
    // Waits until the graphics commands are finished; otherwise drawing still under way would be
    // missing from the time.
    glFinish();
    std::chrono::duration<double, std::milli> taken = std::chrono::steady_clock::now() - start;
    double work = WorkedMilliseconds() - workBefore;
    // A frame that changes the screen counts for the new one.
    const UIManager* ui = UIManager::instance.Find();
    const UIScreen* screen = ui ? ui->CurrentScreen() : nullptr;
    Frames& frames = mFrames[screen ? screen->GetObject().Name() : "start"];
    frames.count++;
    frames.sum += taken.count();
    frames.longest = std::max(frames.longest, taken.count());
    frames.workSum += work;
    frames.longestWork = std::max(frames.longestWork, work);
    frames.memory = std::max(frames.memory, HeldMegabytes());
}

void FrameWatch::Print() const {
    fmt::print("{:<28}{:>8}{:>12}{:>12}{:>12}{:>14}{:>8}\n", "screen", "frames", "average ms", "longest ms",
               "work ms", "longest work", "MB");
    for (auto& [screen, frames] : mFrames)
        fmt::print("{:<28}{:>8}{:>12.1f}{:>12.1f}{:>12.1f}{:>14.1f}{:>8.0f}\n", screen, frames.count,
                   frames.sum / frames.count, frames.longest, frames.workSum / frames.count,
                   frames.longestWork, frames.memory);
    std::fflush(stdout);
}
