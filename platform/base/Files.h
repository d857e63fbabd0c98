#pragma once
// Files by path.

#include "platform/base/Bytes.h"

#include <optional>
#include <string>

namespace Files {

// The folder for everything that is kept between runs, without a "/" at its end. main() sets it before
// anything else; it is created if it is missing.
const std::string& DataFolder();
void SetDataFolder(std::string inFolder);

bool Exists(const std::string& inPath);
// nullopt if it is missing or can't be read.
std::optional<Bytes> Read(const std::string& inPath);
// The file holds either the new content or the old one, even after a crash or a power cut. False, and a
// warning in the log, if the new content could not be stored.
[[nodiscard]] bool Replace(const std::string& inPath, ByteView inContent);
void Delete(const std::string& inPath);
// Creates the file with all its content at once, unless it exists already: if several programs try at the
// same time, only one succeeds.
[[nodiscard]] bool Create(const std::string& inPath, ByteView inContent);
// For a file that can't be read: renames it, so that nothing overwrites it. Returns the new path, or an empty
// text if it couldn't be renamed.
std::string PutAside(const std::string& inPath);

// Held by one program at a time; the others wait.
class Lock {
public:
    explicit Lock(const std::string& inPath);
    ~Lock();
    Lock(const Lock&) = delete;
    Lock& operator=(const Lock&) = delete;

private:
    int mFile;
};

// Total size in bytes of all files in a folder and its subfolders.
uint64_t FolderSize(const std::string& inFolder);

}
