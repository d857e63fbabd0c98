#pragma once
// Collects the lines of the log while it lives, and keeps them off the output.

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
