#pragma once
// Work handed over to the main thread: from another thread, or by who must not answer inside the call. It
// runs at the start of the next frame, in the order in which it came.

#include <functional>

namespace MainThread {

void Later(std::function<void()> inWork);

// Once a frame, by the world. What is handed over meanwhile waits for the next frame.
void Run();

}
