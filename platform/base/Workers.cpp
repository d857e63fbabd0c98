#include "platform/base/Workers.h"

#include <algorithm>
#include <condition_variable>
#include <deque>
#include <mutex>
#include <thread>
#include <vector>

namespace Workers {
namespace {

class Group {
public:
    Group() {
        // One core is left to the main thread. There are few threads, because each needs memory of its own.
        unsigned count = std::clamp(std::thread::hardware_concurrency(), 2u, 4u) - 1;
        for (unsigned i = 0; i < count; i++)
            mThreads.emplace_back([this](const std::stop_token& stop) { Work(stop); });
    }

    void Add(std::function<void()> inWork) {
        {
            std::lock_guard lock(mMutex);
            mWaiting.push_back(std::move(inWork));
        }
        mHasWork.notify_one();
    }

private:
    void Work(const std::stop_token& inStop) {
        std::unique_lock lock(mMutex);
        while (mHasWork.wait(lock, inStop, [this] { return !mWaiting.empty(); })) {
            std::function<void()> work = std::move(mWaiting.front());
            mWaiting.pop_front();
            lock.unlock();
            work();
            work = nullptr;
            lock.lock();
        }
    }

    std::mutex mMutex;
    std::condition_variable_any mHasWork;
    std::deque<std::function<void()>> mWaiting;
    std::vector<std::jthread> mThreads; // last, so that they end before the other members are destroyed
};

}

void Add(std::function<void()> inWork) {
    static Group group;
    group.Add(std::move(inWork));
}

}
