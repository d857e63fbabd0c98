#pragma once
// A lock file by which several programs know of each other. It is released when a program ends or crashes.

#include <fcntl.h>
#include <string>
#include <sys/file.h>
#include <unistd.h>

class FileLock {
public:
    enum class Kind { Alone = LOCK_EX, Together = LOCK_SH };

    explicit FileLock(const std::string& inPath)
        : mFile(open(inPath.c_str(), O_RDWR | O_CREAT | O_CLOEXEC, 0600)) {}
    ~FileLock() {
        if (mFile >= 0) close(mFile);
    }
    FileLock(const FileLock&) = delete;
    FileLock& operator=(const FileLock&) = delete;

    bool TryLock(Kind inKind) { return flock(mFile, static_cast<int>(inKind) | LOCK_NB) == 0; }
    void Unlock() { flock(mFile, LOCK_UN); }

private:
    int mFile;
};
