/*
 * Launches the gameserver program that lies beside the running executable, and looks every ten
 * seconds whether a server still runs. A lock that can't be had on the ".server" file beside the
 * backend's means that one does. The child's output comes back through a pipe, and WaitUntilReady
 * takes its first sign as the end of the start.
 */
#include "tools/gorvane/OwnGameServer.h"

#include "platform/base/Clock.h"
#include "platform/base/Log.h"

#include <filesystem>
#include <limits>
#include <poll.h>
#include <spawn.h>
#include <sys/wait.h>
#include <utility>

namespace {

constexpr int longestStartMS = 5000;
constexpr double lookInterval = 10; // seconds

}

OwnGameServer::OwnGameServer(const std::string& inBackendFile)
    : mBackendFile(inBackendFile), mPlayers(inBackendFile + ".players") {
    mPlayers.TryLock(FileLock::Kind::Together);
    Start();
}

OwnGameServer::~OwnGameServer() { close(mOutput); }

void OwnGameServer::Start() {
    // Set before anything can fail: without a pipe, the next try comes ten seconds later.
    mNextLook = Clock::RealSeconds() + lookInterval;
    std::string program = std::filesystem::read_symlink("/proc/self/exe").parent_path() / "gameserver";
    int output[2];
    if (pipe2(output, O_CLOEXEC) != 0) return;
    posix_spawn_file_actions_t files;
    posix_spawn_file_actions_init(&files);
    posix_spawn_file_actions_adddup2(&files, output[1], STDOUT_FILENO);
    // In a session of its own: what ends this game from outside must not end the match of the others.
    posix_spawnattr_t attributes;
    posix_spawnattr_init(&attributes);
    posix_spawnattr_setflags(&attributes, POSIX_SPAWN_SETSID);
    std::string words[] = {program, "--backend", mBackendFile, "--while-played"};
    char* pointers[] = {words[0].data(), words[1].data(), words[2].data(), words[3].data(), nullptr};
    int error = posix_spawn(&mProcess, program.c_str(), &files, &attributes, pointers, environ);
    posix_spawnattr_destroy(&attributes);
    posix_spawn_file_actions_destroy(&files);
    // With this copy open, the pipe wouldn't hang up when the server dies, and WaitUntilReady
    // would wait its full five seconds.
    close(output[1]);
    mOutput = output[0]; // stays open, or writing to it would end the server
    if (!error) return;
    Log::Warning("There is no game server to start: " + program);
    mNextLook = std::numeric_limits<double>::infinity();
}

void OwnGameServer::WaitUntilReady() {
    pollfd output{.fd = mOutput, .events = POLLIN};
    if (mOutput >= 0) poll(&output, 1, longestStartMS);
}

void OwnGameServer::Update() {
    if (Clock::RealSeconds() < mNextLook) return;
    mNextLook = Clock::RealSeconds() + lookInterval;
    // Also reaps the ended child, so that it doesn't stay a zombie.
    if (mProcess > 0 && waitpid(mProcess, nullptr, WNOHANG) != 0) mProcess = 0;
    // Another game's server may be running.
    if (!FileLock(mBackendFile + ".server").TryLock(FileLock::Kind::Alone)) return;
    Log::Warning("The game server has ended, and is started anew");
    // The -1 keeps a closed descriptor from being used again if Start returns early.
    close(std::exchange(mOutput, -1));
    Start();
}
