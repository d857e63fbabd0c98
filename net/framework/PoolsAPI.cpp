/*
 * Shrinks the registered object pools, on request or every two minutes from a background thread.
 * Start and Stop must alternate, and each throws otherwise. One mutex guards the list of pools,
 * the other the thread and its flag, and the code here doesn't hold both at once.
 */
#include "net/framework/LogsAPI.h"
#include "net/framework/ObjectPool.h"
#include "net/framework/Utility.h"
#include "net/framework/VAVException.h"

#include <chrono>
#include <condition_variable>
#include <fmt/format.h>
#include <thread>

namespace {

constexpr std::chrono::minutes interval(2);

struct Entry {
    IPoolBaseExtended* pool;
    std::string typeName;
};

struct PoolsManager {
    std::mutex lock; // of the list
    std::vector<Entry> pools;

    std::mutex threadLock;
    std::condition_variable stopped;
    bool isRunning = false;
    std::thread thread;
};

// Never destroyed, as objects may be returned until the program is gone.
PoolsManager& GetManager() {
    static auto* manager = new PoolsManager;
    return *manager;
}

}

void PoolsAPI::Register(IPoolBaseExtended& inPool, std::string inTypeName) {
    PoolsManager& manager = GetManager();
    std::lock_guard guard(manager.lock);
    // Only the address is kept and nothing here removes it, so a pool must outlive any later
    // Shrink.
    manager.pools.push_back({&inPool, std::move(inTypeName)});
}

void PoolsAPI::Shrink() {
    std::vector<Entry> pools;
    {
        PoolsManager& manager = GetManager();
        std::lock_guard guard(manager.lock);
        // Works on a copy, so that Register isn't held up while pools shrink and log.
        pools = manager.pools;
    }
    for (const Entry& entry : pools)
        if (size_t count = entry.pool->TryShrinkPool())
            LogsAPI::Print(LogsLevel::Log, fmt::format("Shrinking Pool - Type - {} - Releasing {} Objects",
                                                       entry.typeName, count));
}

void PoolsAPI::Start() {
    PoolsManager& manager = GetManager();
    std::lock_guard guard(manager.threadLock);
    if (manager.isRunning) throw VAVException("API has Started - Call Stop");
    manager.isRunning = true;
    manager.thread = std::thread([&manager] {
        Utility::SetThreadName("PoolsAPI_Manager");
        std::unique_lock lock(manager.threadLock);
        // False after two minutes with the flag still set; true once Stop has cleared it, which
        // ends the loop.
        while (!manager.stopped.wait_for(lock, interval, [&] { return !manager.isRunning; })) {
            // Released meanwhile, so that Stop can clear the flag during a long Shrink; the next
            // wait_for then returns without waiting.
            lock.unlock();
            Shrink();
            lock.lock();
        }
    });
}

void PoolsAPI::Stop() {
    PoolsManager& manager = GetManager();
    std::thread ending;
    {
        std::lock_guard guard(manager.threadLock);
        if (!manager.isRunning) throw VAVException("API hasn't started - Call Start");
        manager.isRunning = false;
        ending = std::move(manager.thread);
    }
    manager.stopped.notify_all();
    // Joined without the lock, since the thread must take it to leave wait_for. A Shrink under way
    // is finished first.
    ending.join();
}
