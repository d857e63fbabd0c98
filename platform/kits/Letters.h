#pragma once
// Letters that services write to the player. This build sends no mail: they are put into a folder, and
// whoever announces one says where it lies.

#include "platform/base/Files.h"

#include <filesystem>
#include <string>

namespace Letters {

inline std::string folder; // set by who writes them; empty: they come by mail

// In place of an older one of this name. False if it could not be stored.
[[nodiscard]] inline bool Write(const std::string& inName, std::string_view inText) {
    std::error_code error;
    std::filesystem::create_directories(folder, error);
    return Files::Replace(folder + "/" + inName, AsBytes(inText));
}

}
