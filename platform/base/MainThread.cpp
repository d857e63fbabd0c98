/*
 * Collects work from any thread under a lock and runs it in the thread that calls Run.
 */
#include "platform/base/MainThread.h"

#include "platform/base/Log.h"

#include <mutex>
#include <utility>
#include <vector>

namespace MainThread {
namespace {

std::mutex lock;
std::vector<std::function<void()>> waiting;

}

void Later(std::function<void()> inWork) {
    std::lock_guard guard(lock);
    waiting.push_back(std::move(inWork));
}

void Run() {
    std::vector<std::function<void()>> due;
    {
        std::lock_guard guard(lock);
        // Takes the list and releases the lock, so that work can call Later without a deadlock.
        due.swap(waiting);
    }
    for (auto& work : due) {
        // An exception is logged and the remaining work still runs.
        try {
            work();
        } catch (const std::exception& exception) {
            Log::Exception(exception);
        }
    }
}

}
