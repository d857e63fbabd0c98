#pragma once
// Emails from services to the user. This build sends none: they are written to a folder, and the message
// that announces one says where it is.

#include "platform/base/Files.h"

#include <filesystem>
#include <string>

namespace Letters {

inline std::string folder; // set by whoever writes the letters; if empty, they come by email

// Replaces an older letter of this name. False if it couldn't be stored.
[[nodiscard]] inline bool Write(const std::string& inName, std::string_view inText) {
    std::error_code error;
    std::filesystem::create_directories(folder, error);
    return Files::Replace(folder + "/" + inName, AsBytes(inText));
}

}
