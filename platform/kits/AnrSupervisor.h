#pragma once
// Notices from outside when the app has stopped responding, and tells it once it runs again. Phones only.

#include <functional>
#include <string>

namespace AnrSupervisor {

// Returns false where there is none.
inline std::function<bool()> start = [] { return false; };
// Empty as long as there is nothing to report.
inline std::function<std::string()> getReport = [] { return std::string(); };

}
