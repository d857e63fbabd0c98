#pragma once
// Games that share a backend need a game server between them. The first of them starts one, which lasts as
// long as any of them plays.

#include "tools/gameserver/FileLock.h"

class OwnGameServer {
public:
    explicit OwnGameServer(const std::string& inBackendFile);
    // The server can be found from then on. Without one there are still bots to play.
    void WaitUntilReady();

private:
    FileLock mPlayers;
    int mOutput = -1; // what it says
};
