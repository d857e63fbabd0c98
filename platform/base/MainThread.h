#pragma once
// Work for the main thread: from other threads, or from code that mustn't answer before its caller has
// returned. It runs at the start of the next frame, in the order of the calls.

#include <functional>

namespace MainThread {

void Later(std::function<void()> inWork);

// Called by the world once a frame. Work that is added meanwhile waits for the next frame.
void Run();

}
