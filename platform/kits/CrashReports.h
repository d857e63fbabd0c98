#pragma once
// What a crash report would say about the run. This build sends none.

#include <map>
#include <string>

namespace CrashReports {

inline std::map<std::string, std::string> metadata;

}
