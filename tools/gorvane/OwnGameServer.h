#pragma once
// Games that share a backend need a game server between them. The first of them starts one, which lasts as
// long as any of them plays. If it dies, one of them starts another.

#include "tools/gameserver/FileLock.h"

class OwnGameServer {
public:
    explicit OwnGameServer(const std::string& inBackendFile);
    ~OwnGameServer();
    // After this the server can be found. Without one there are still bots to play against.
    void WaitUntilReady();
    void Update(); // each frame

private:
    void Start();

    const std::string mBackendFile;
    FileLock mPlayers;
    double mNextLook = 0; // in real seconds
    pid_t mProcess = 0;
    int mOutput = -1; // for what the server prints
};
