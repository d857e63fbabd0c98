#pragma once

#include "platform/base/Log.h"

#include <string>

namespace ConsoleCommands {

// Hears of every line of the log, in any thread, and shows the player those that are errors nobody has dealt
// with: at once, or as soon as there are screens.
void UnhandledExceptionTrapper(Log::Kind inKind, const std::string& inCondition,
                               const std::string& inStackTrace);

}
