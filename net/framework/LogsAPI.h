#pragma once
// The framework's log. Logging never waits for the output: a thread of its own hands the lines to the
// handlers. While it is stopped, lines go straight to the log of the program.

#include "platform/base/Enum.h"

#include <cstdint>
#include <exception>
#include <string>
#include <string_view>
#include <vector>

ENUM(LogsLevel, Log, Warning, Error, Assert)

struct LogEntry {
    std::string log;
    std::string threadName;
    int64_t dateUTCMS = 0;
    LogsLevel logLevel = LogsLevel::Log;
    bool formatLog = true; // false: only the text, without date and thread

    // "[05/03/2021 14:07:09,042] PoolsAPI_Manager [Sim] text" and a line end.
    std::string ToText() const;
};

// Called on the logger's thread, except for OnStart and OnStop.
struct ILogsHandler {
    virtual ~ILogsHandler() = default;
    virtual void OnStart() {}
    virtual void OnStop() {}
    virtual void OnNewLog(const LogEntry& inEntry) = 0;
};

// Passes the lines on to the log of the program.
struct LogsConsoleHandler : ILogsHandler {
    void OnNewLog(const LogEntry& inEntry) override;
};

struct LogsAPISettings {
    std::vector<ILogsHandler*> handlers;
    size_t maxLogsInMemory = 10'000; // further lines are dropped
    bool printBanner = false;        // so that a start is easily found in a long log
};

namespace LogsAPI {

// Start throws if the logger is running; Stop and the registration throw if it isn't. A handler has to live
// until it is unregistered or the logger is stopped.
void Start(LogsAPISettings inSettings);
void Stop(); // what still waits is dropped
bool HasStarted();
void RegisterLogHandler(ILogsHandler& inHandler);
void UnRegisterLogHandler(ILogsHandler& inHandler);

void Print(LogsLevel inLevel, std::string_view inText);
void Exception(const std::exception& inException);

}
