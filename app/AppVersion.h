#pragma once

#include <string>

// Of this build: year, release and patch.
inline std::string appVersion = "2024.1.4";
