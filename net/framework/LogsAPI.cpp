/*
 * Takes log lines from the threads that print and hands them to handlers on a thread of its own.
 * Print puts an entry into the queue of the running LogsManager, whose Process takes the queue as
 * a whole and gives each entry to the handlers in turn. Before Start and after Stop, Print writes
 * to the program's log instead, while registering a handler throws. Handlers aren't owned, so they
 * have to live until they are unregistered or the logger has stopped.
 */
#include "net/framework/LogsAPI.h"

#include "net/framework/Utility.h"
#include "net/framework/VAVException.h"
#include "platform/base/DateTime.h"
#include "platform/base/Log.h"

#include <algorithm>
#include <condition_variable>
#include <memory>
#include <mutex>
#include <thread>

namespace {

constexpr std::string_view banner[] = {"",
                                       "  ____                                  ",
                                       " / ___| ___  _ ____   ____ _ _ __   ___ ",
                                       "| |  _ / _ \\| '__\\ \\ / / _` | '_ \\ / _ \\",
                                       "| |_| | (_) | |   \\ V / (_| | | | |  __/",
                                       " \\____|\\___/|_|    \\_/ \\__,_|_| |_|\\___|",
                                       ""};

class LogsManager {
public:
    explicit LogsManager(const LogsAPISettings& inSettings) : mMaxLogsInMemory(inSettings.maxLogsInMemory) {
        for (ILogsHandler* handler : inSettings.handlers)
            Register(*handler);
        mThread = std::thread([this] { Process(); });
    }
    // Not in the destructor: a handler that logs may be the last to hold the manager.
    void Stop() {
        {
            std::lock_guard guard(mHandlersLock);
            // Handlers stop in reverse order of registration and before the thread ends, so lines
            // that are still queued no longer reach them.
            while (!mHandlers.empty()) {
                mHandlers.back()->OnStop();
                mHandlers.pop_back();
            }
        }
        {
            std::lock_guard guard(mLock);
            mIsRunning = false;
        }
        mWork.notify_one();
        mThread.join();
    }

    void Add(LogEntry inEntry) {
        {
            std::lock_guard guard(mLock);
            // When the queue is full, new lines are dropped and the older ones kept. Lines that
            // Process has already swapped out don't count.
            if (mQueue.size() >= mMaxLogsInMemory) return;
            mQueue.push_back(std::move(inEntry));
        }
        mWork.notify_one();
    }

    // Registering the same handler twice does nothing. mHandlersLock is held during OnStart,
    // OnStop and OnNewLog and isn't recursive, so a handler must not register or unregister from
    // within these calls.
    void Register(ILogsHandler& inHandler) {
        {
            std::lock_guard guard(mHandlersLock);
            if (std::ranges::find(mHandlers, &inHandler) != mHandlers.end()) return;
            inHandler.OnStart();
            mHandlers.push_back(&inHandler);
        }
        std::lock_guard guard(mLock);
        mHasHandlers = true;
        mWork.notify_one();
    }
    void UnRegister(ILogsHandler& inHandler) {
        std::lock_guard guard(mHandlersLock);
        if (!std::erase(mHandlers, &inHandler)) return;
        inHandler.OnStop();
        // Where both locks are held, mHandlersLock comes first, as when a handler logs. Process
        // lets go of mLock before Deliver for this reason too; the opposite order could deadlock.
        std::lock_guard queueGuard(mLock);
        mHasHandlers = !mHandlers.empty();
    }

private:
    void Process() {
        Utility::SetThreadName("LogsAPI_Processor");
        std::vector<LogEntry> entries;
        std::unique_lock lock(mLock);
        while (true) {
            // Without a handler the lines wait for one.
            mWork.wait(lock, [&] { return !mIsRunning || (mHasHandlers && !mQueue.empty()); });
            if (!mIsRunning) return;
            // The local vector is empty here, so the queue starts anew, and Add doesn't have to
            // wait for a slow handler.
            std::swap(entries, mQueue);
            lock.unlock();
            for (const LogEntry& entry : entries)
                Deliver(entry);
            entries.clear();
            lock.lock();
        }
    }
    void Deliver(const LogEntry& inEntry) {
        std::lock_guard guard(mHandlersLock);
        for (ILogsHandler* handler : mHandlers) {
            // Caught inside the loop, so that a std::exception from one handler doesn't keep the
            // entry from the next.
            try {
                handler->OnNewLog(inEntry);
            } catch (const std::exception& exception) {
                Log::Warning(exception.what());
            }
        }
    }

    const size_t mMaxLogsInMemory;
    // Two locks, as a handler may log while it is called.
    std::mutex mHandlersLock;
    std::vector<ILogsHandler*> mHandlers;
    std::mutex mLock;
    std::condition_variable mWork;
    std::vector<LogEntry> mQueue;
    bool mHasHandlers = false;
    bool mIsRunning = true;
    std::thread mThread;
};

// Callers hold the pointer while they use it, so that one thread may log while another one stops the logger.
std::mutex managerLock;
std::shared_ptr<LogsManager> manager;

std::shared_ptr<LogsManager> GetManager() {
    std::lock_guard guard(managerLock);
    return manager;
}

// The reference is valid only while outHeld keeps the manager alive, so outHeld has to outlive its
// use.
LogsManager& GetStarted(std::shared_ptr<LogsManager>& outHeld) {
    outHeld = GetManager();
    if (!outHeld) throw VAVException("API hasn't started - Call Start");
    return *outHeld;
}

void ToProgramLog(LogsLevel inLevel, std::string_view inText) {
    switch (inLevel) {
    case LogsLevel::Log:
        return Log::Info(inText);
    case LogsLevel::Warning:
        return Log::Warning(inText);
    case LogsLevel::Error:
    case LogsLevel::Assert:
        return Log::Error(inText);
    }
}

}

std::string LogEntry::ToText() const {
    // The banner takes this path: its lines appear without time and thread name.
    if (!formatLog) return log + "\r\n";
    return DateTime::FromUnixMilliseconds(dateUTCMS).ToText("[dd/MM/yyyy HH:mm:ss,fff] ") + threadName +
           " [Sim] " + log + "\r\n";
}

void LogsConsoleHandler::OnNewLog(const LogEntry& inEntry) {
    std::string text = inEntry.ToText();
    // ToText ends with two characters for the line break, which are cut off here: a text of four
    // letters comes as six characters and leaves as four.
    ToProgramLog(inEntry.logLevel, std::string_view(text).substr(0, text.size() - 2));
}

void LogsAPI::Start(LogsAPISettings inSettings) {
    std::lock_guard guard(managerLock);
    if (manager) throw VAVException("API has Started - Call Stop");
    manager = std::make_shared<LogsManager>(inSettings);
    if (!inSettings.printBanner) return;
    int64_t now = Utility::GetCurrentTimeUTCMilliseconds();
    // Goes to the manager directly, since Print would lock managerLock a second time.
    for (std::string_view line : banner)
        manager->Add({std::string(line), Utility::GetThreadName(), now, LogsLevel::Log, false});
}

void LogsAPI::Stop() {
    std::shared_ptr<LogsManager> stopped;
    {
        std::lock_guard guard(managerLock);
        // Taken out under the lock but stopped outside it: a handler that logs meanwhile needs
        // managerLock, and the join in Stop would wait for it forever.
        stopped.swap(manager);
    }
    if (!stopped) throw VAVException("API hasn't started - Call Start");
    stopped->Stop();
}

bool LogsAPI::HasStarted() { return GetManager() != nullptr; }

void LogsAPI::RegisterLogHandler(ILogsHandler& inHandler) {
    std::shared_ptr<LogsManager> held;
    GetStarted(held).Register(inHandler);
}
void LogsAPI::UnRegisterLogHandler(ILogsHandler& inHandler) {
    std::shared_ptr<LogsManager> held;
    GetStarted(held).UnRegister(inHandler);
}

void LogsAPI::Print(LogsLevel inLevel, std::string_view inText) {
    if (auto held = GetManager())
        held->Add({std::string(inText), Utility::GetThreadName(), Utility::GetCurrentTimeUTCMilliseconds(),
                   inLevel});
    else
        ToProgramLog(inLevel, inText);
}

void LogsAPI::Exception(const std::exception& inException) { Print(LogsLevel::Error, inException.what()); }
