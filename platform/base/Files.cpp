#include "platform/base/Files.h"

#include "platform/base/Log.h"

#include <cerrno>
#include <cstring>
#include <fcntl.h>
#include <filesystem>
#include <fstream>
#include <stdexcept>
#include <unistd.h>

namespace Files {
namespace {

std::string dataFolder;

bool WriteAll(int inFile, ByteView inContent) {
    while (!inContent.empty()) {
        ssize_t written = write(inFile, inContent.data(), inContent.size());
        if (written < 0 && errno == EINTR) continue;
        if (written <= 0) return false;
        inContent = inContent.subspan(static_cast<size_t>(written));
    }
    return fsync(inFile) == 0;
}

// A rename lasts only once its folder has reached the disk.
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
    std::filesystem::create_directories(inFolder);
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

bool Replace(const std::string& inPath, ByteView inContent) {
    std::string newPath = inPath + ".new";
    int file = open(newPath.c_str(), O_WRONLY | O_CREAT | O_TRUNC | O_CLOEXEC, 0600);
    bool isStored = file >= 0 && WriteAll(file, inContent);
    int problem = errno;
    if (file >= 0) close(file);
    if (isStored && rename(newPath.c_str(), inPath.c_str()) != 0) {
        problem = errno;
        isStored = false;
    }
    if (!isStored) {
        unlink(newPath.c_str());
        Log::Warning("Could not store " + inPath + ": " + std::strerror(problem));
        return false;
    }
    StoreFolder(std::filesystem::path(inPath).parent_path());
    return true;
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
