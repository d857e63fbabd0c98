/*
 * Clocks, a checksum and a name for each thread. The functions don't depend on each other; their
 * one piece of state is the name, which every thread sets and reads for itself.
 */
#include "net/framework/Utility.h"

#include <chrono>
#include <ctime>
#include <pthread.h>

namespace {

thread_local std::string threadName;

}

int64_t Utility::GetCurrentTimeUTCMilliseconds() {
    using namespace std::chrono;
    return duration_cast<milliseconds>(system_clock::now().time_since_epoch()).count();
}

int64_t Utility::SteadyMilliseconds() {
#ifdef CLOCK_BOOTTIME
    constexpr clockid_t clock = CLOCK_BOOTTIME;
#else
    constexpr clockid_t clock = CLOCK_MONOTONIC;
#endif
    timespec now{};
    clock_gettime(clock, &now);
    return static_cast<int64_t>(now.tv_sec) * 1000 + now.tv_nsec / 1'000'000;
}

// The order of the bytes counts: 1, 2 give (1 << 7) ^ 2 = 130, but 2, 1 give 257. No bytes give 0.
int64_t Utility::Hash_BP(ByteView inBytes) {
    uint64_t hash = 0;
    for (uint8_t byte : inBytes)
        hash = byte ^ (hash << 7);
    return static_cast<int64_t>(hash);
}

void Utility::SetThreadName(std::string inName) {
    threadName = std::move(inName);
#ifdef __linux__
    // Linux refuses names longer than 15 bytes, so it gets a shortened one; GetThreadName() still
    // returns the whole.
    pthread_setname_np(pthread_self(), threadName.substr(0, 15).c_str());
#endif
}
const std::string& Utility::GetThreadName() { return threadName; }
