#pragma once
// The game server of everybody who uses one backend: it knows their accounts, and they find it there.

#include "data/TitleData.h"
#include "server/Bots.h"
#include "server/Store.h"
#include "server/game/GameServer.h"

class BackendGameServer {
public:
    // Throws where there is no backend, or no port to be had.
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
    std::unique_ptr<PlayFabInterfaces::TitleData::Holder> mTitleData; // by which a match is played again
    Store mStore;
    std::unique_ptr<GameServer> mServer;
};
