#pragma once
// A file that several programs look at to know of each other. The system lets go of it when a program ends,
// however it does.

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
