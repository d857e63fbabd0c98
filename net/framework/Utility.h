#pragma once
// Small things that the whole framework uses.

#include "platform/base/Bytes.h"

#include <string>

namespace Utility {

// Since 1970, for stamps in the log.
int64_t GetCurrentTimeUTCMilliseconds();

// For whatever waits or times out: nobody can set it, and it goes on while the device sleeps. Tests hand
// another one to the sockets.
using Clock = int64_t (*)();
int64_t SteadyMilliseconds();

// The checksum of split messages.
int64_t Hash_BP(ByteView inBytes);

// How the log calls the thread that this is called on.
void SetThreadName(std::string inName);
const std::string& GetThreadName();

// Writes to the log what memory the program uses, and on demand its libraries and threads.
void ProfileMemoryStats(bool inPrintModules, bool inPrintThreads);

}
