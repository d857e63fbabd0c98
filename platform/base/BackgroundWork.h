#pragma once
// Counts the work that is under way off the main thread. A scripted run lets its clock stand still until the
// count is zero, so that a script gives the same pictures on every machine.

#include <atomic>

class BackgroundWork {
public:
    BackgroundWork() { sCount++; }
    BackgroundWork(const BackgroundWork&) { sCount++; }
    BackgroundWork& operator=(const BackgroundWork&) = default;
    ~BackgroundWork() { sCount--; }

    static bool IsUnderWay() { return sCount > 0; }

private:
    static inline std::atomic<int> sCount = 0;
};
