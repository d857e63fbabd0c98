#pragma once
// While it exists, collects the lines of the log and keeps them out of the test's output.

#include "platform/base/Log.h"

#include <string>
#include <vector>

class LogLines : public std::vector<std::string> {
public:
    LogLines() : mBefore(Log::SetOutput([this](std::string_view line) { emplace_back(line); })) {}
    ~LogLines() { Log::SetOutput(mBefore); }
    LogLines(const LogLines&) = delete;

private:
    Log::Output mBefore;
};
