#pragma once
// Notices from outside when an app has stopped to answer, and tells the app when it runs again. Only phones
// have one.

#include <functional>
#include <string>

namespace AnrSupervisor {

// False where there is none.
inline std::function<bool()> start = [] { return false; };
// Empty as long as there is nothing to report.
inline std::function<std::string()> getReport = [] { return std::string(); };

}
