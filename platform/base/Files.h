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
// Only if there is no such file yet, and whole from its first moment on: of several programs that do it at
// once, one succeeds.
[[nodiscard]] bool Create(const std::string& inPath, ByteView inContent);
// For a file that can't be read: gives it another name, so that nothing overwrites it. Returns that, or
// nothing if it stays where it is.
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

// The bytes of all files in a folder and below.
uint64_t FolderSize(const std::string& inFolder);

}
