/*
 * Writes each failure it is given to the log twice, once as a plain info line and once as an
 * exception entry.
 */
#include "data/DebugUtility.h"

#include "platform/base/Log.h"

namespace DebugUtility {
namespace {

void Write(const std::string& inText, std::string_view inCause) {
    Log::Info(inText);
    // The marker comes first and the cause stays a separate argument, empty when there is none.
    Log::Write(Log::Kind::Exception, std::string(HANDLED_EXCEPTION) + " " + inText, inCause);
}

}

void LogExceptionSilent(const std::string& inText) { Write(inText, {}); }
void LogExceptionSilent(const std::string& inText, const std::exception& inCause) {
    Write(inText, inCause.what());
}
void LogExceptionSilent(const std::exception& inCause) { Write(inCause.what(), {}); }

}
