#pragma once
// Small things that the whole framework uses.

#include "platform/base/Bytes.h"

#include <string>

namespace Utility {

// Since 1970, for stamps in the log.
int64_t GetCurrentTimeUTCMilliseconds();

// For waiting and timeouts: nobody can change this clock, and it goes on while the device sleeps. Tests give
// the sockets another one.
using Clock = int64_t (*)();
int64_t SteadyMilliseconds();

// The checksum of split messages.
int64_t Hash_BP(ByteView inBytes);

// The name of the current thread in the log.
void SetThreadName(std::string inName);
const std::string& GetThreadName();

// Logs how much memory the program uses and, if asked for, its libraries and threads.
void ProfileMemoryStats(bool inPrintModules, bool inPrintThreads);

}
