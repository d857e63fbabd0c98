#include "tools/gorvane/OwnGameServer.h"

#include "platform/base/Log.h"

#include <filesystem>
#include <poll.h>
#include <spawn.h>

namespace {

constexpr int longestStartMS = 5000;

}

OwnGameServer::OwnGameServer(const std::string& inBackendFile) : mPlayers(inBackendFile + ".players") {
    mPlayers.TryLock(FileLock::Kind::Together);
    std::string program = std::filesystem::read_symlink("/proc/self/exe").parent_path() / "gameserver";
    int output[2];
    if (pipe2(output, O_CLOEXEC) != 0) return;
    posix_spawn_file_actions_t files;
    posix_spawn_file_actions_init(&files);
    posix_spawn_file_actions_adddup2(&files, output[1], STDOUT_FILENO);
    // What ends this game from outside leaves the other one's match alone.
    posix_spawnattr_t attributes;
    posix_spawnattr_init(&attributes);
    posix_spawnattr_setflags(&attributes, POSIX_SPAWN_SETSID);
    std::string words[] = {program, "--backend", inBackendFile, "--while-played"};
    char* pointers[] = {words[0].data(), words[1].data(), words[2].data(), words[3].data(), nullptr};
    pid_t process = 0;
    int error = posix_spawn(&process, program.c_str(), &files, &attributes, pointers, environ);
    posix_spawnattr_destroy(&attributes);
    posix_spawn_file_actions_destroy(&files);
    close(output[1]);
    mOutput = output[0];
    if (error) Log::Warning("There is no game server to start: " + program);
}

void OwnGameServer::WaitUntilReady() {
    pollfd output{.fd = mOutput, .events = POLLIN};
    if (mOutput >= 0) poll(&output, 1, longestStartMS);
    close(mOutput);
    mOutput = -1;
}
