#include "platform/base/Files.h"

#include "platform/base/Log.h"

#include <cerrno>
#include <cstring>
#include <fcntl.h>
#include <filesystem>
#include <fmt/format.h>
#include <fstream>
#include <stdexcept>
#include <sys/file.h>
#include <unistd.h>

namespace Files {
namespace {

std::string dataFolder;

// Only for the log: the user can't do anything about it, but whoever looks for a cause finds it there.
void Report(const std::string& inText) { Log::Write(Log::Kind::Exception, "[handled] " + inText); }

bool WriteAll(int inFile, ByteView inContent) {
    while (!inContent.empty()) {
        ssize_t written = write(inFile, inContent.data(), inContent.size());
        if (written < 0 && errno == EINTR) continue;
        if (written <= 0) return false;
        inContent = inContent.subspan(static_cast<size_t>(written));
    }
    return fsync(inFile) == 0;
}

// A rename is only safe once its folder has been written to disk, too.
void StoreFolder(const std::string& inFolder) {
    int folder = open(inFolder.c_str(), O_RDONLY | O_DIRECTORY | O_CLOEXEC);
    if (folder < 0) return;
    fsync(folder);
    close(folder);
}

}

const std::string& DataFolder() {
    if (dataFolder.empty()) throw std::logic_error("The data folder has not been set");
    return dataFolder;
}

void SetDataFolder(std::string inFolder) {
    // Without the folder nothing can be stored; the user is told so once the game runs.
    std::error_code error;
    std::filesystem::create_directories(inFolder, error);
    if (error) Report("There is no data folder: " + error.message());
    dataFolder = std::move(inFolder);
}

bool Exists(const std::string& inPath) {
    std::error_code error;
    return std::filesystem::exists(inPath, error);
}

std::optional<Bytes> Read(const std::string& inPath) {
    std::error_code error;
    auto size = std::filesystem::file_size(inPath, error);
    if (error) return std::nullopt;
    Bytes content(size);
    std::ifstream file(inPath, std::ios::binary);
    if (!file.read(reinterpret_cast<char*>(content.data()), static_cast<std::streamsize>(size)))
        return std::nullopt;
    return content;
}

namespace {

// Writes the content to a temporary file first, then puts that in place. The temporary name holds the process
// id, because two running games may store the same file at once.
bool Store(const std::string& inPath, ByteView inContent,
           int (*inPutInPlace)(const char* inNewPath, const char* inPath)) {
    std::string newPath = fmt::format("{}.new{}", inPath, getpid());
    int file = open(newPath.c_str(), O_WRONLY | O_CREAT | O_TRUNC | O_CLOEXEC, 0600);
    bool isStored = file >= 0 && WriteAll(file, inContent);
    int problem = errno;
    if (file >= 0) close(file);
    if (isStored && inPutInPlace(newPath.c_str(), inPath.c_str()) != 0) {
        problem = errno;
        isStored = false;
    }
    unlink(newPath.c_str()); // if it is still there
    if (isStored)
        StoreFolder(std::filesystem::path(inPath).parent_path());
    else if (problem != EEXIST)
        Report("Could not store " + inPath + ": " + std::strerror(problem));
    return isStored;
}

}

bool Replace(const std::string& inPath, ByteView inContent) { return Store(inPath, inContent, &rename); }

bool Create(const std::string& inPath, ByteView inContent) { return Store(inPath, inContent, &link); }

std::string PutAside(const std::string& inPath) {
    std::string aside;
    for (int number = 1; aside.empty() || Exists(aside); number++)
        aside = fmt::format("{}.damaged{}", inPath, number);
    if (rename(inPath.c_str(), aside.c_str()) != 0) return "";
    Report(inPath + " is damaged. It is kept as " + aside);
    return aside;
}

// If the file can't be opened, the lock does nothing.
Lock::Lock(const std::string& inPath) : mFile(open(inPath.c_str(), O_RDWR | O_CREAT | O_CLOEXEC, 0600)) {
    if (mFile >= 0) flock(mFile, LOCK_EX);
}

Lock::~Lock() {
    if (mFile >= 0) close(mFile);
}

void Delete(const std::string& inPath) {
    std::error_code error;
    std::filesystem::remove(inPath, error);
}

uint64_t FolderSize(const std::string& inFolder) {
    uint64_t size = 0;
    for (auto& entry : std::filesystem::recursive_directory_iterator(inFolder))
        if (entry.is_regular_file()) size += entry.file_size();
    return size;
}

}
