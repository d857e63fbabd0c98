#pragma once
// The game server for all users of one backend: it checks their accounts there, and their games find its
// address there.

#include "data/TitleData.h"
#include "server/Bots.h"
#include "server/Store.h"
#include "server/game/GameServer.h"

class BackendGameServer {
public:
    // Throws if the backend's file can't be opened, or the port is taken.
    BackendGameServer(const std::string& inBackendFile, const SocketSettings& inSocket,
                      Utility::Clock inClock = Utility::SteadyMilliseconds);
    ~BackendGameServer();

    void Update(int inWaitMS = 0) { mServer->Update(inWaitMS); }
    uint16_t GetPort() { return mServer->GetLocalEndPoint().port; }

private:
    bool IsTicketValid(const std::string& inAccount, const std::string& inTicket);
    bool IsClubOf(const std::string& inAccount, const NetworkSaveData& inClub);
    bool HasUnlocked(const std::string& inAccount, const BaseStrategyOrder& inOrder);
    void OnStart(const std::array<std::string, 2>& inPlayers, const std::string& inLobbyCode,
                 const std::vector<LobbyParameter>& inParameters);
    void OnResult(const MultiplayerMatchEnd& inResult);
    DateTime GetNow();

    Rules mRules;
    Bots mBots{mRules};
    std::unique_ptr<PlayFabInterfaces::TitleData::Holder> mTitleData; // for matches that are played again
    Store mStore;
    std::unique_ptr<GameServer> mServer;
};
