#pragma once
// Files by path.

#include "platform/base/Bytes.h"

#include <optional>
#include <string>

namespace Files {

// Where everything lies that outlives a run, without a "/" at its end. The host sets it before anything else,
// and it is made if it is missing.
const std::string& DataFolder();
void SetDataFolder(std::string inFolder);

bool Exists(const std::string& inPath);
// None if it is missing or can't be read.
std::optional<Bytes> Read(const std::string& inPath);
// The file holds either the new content or the old one, also after a crash or a power cut. False, and a
// warning in the log, if the new content could not be stored.
[[nodiscard]] bool Replace(const std::string& inPath, ByteView inContent);
void Delete(const std::string& inPath);
// The bytes of all files in a folder and below.
uint64_t FolderSize(const std::string& inFolder);

}
