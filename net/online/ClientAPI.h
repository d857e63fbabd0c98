#pragma once
// The only way from the game to the game server: finds it, logs in, and lets users meet in a lobby.
//
//     ClientAPI client({.certificate = certificate});
//     client.TryCreateSession();
//     client.TryLogin({.onComplete = ..., .onError = ..., .endPoints = {"..."}, .playfabID = ..., ...});
//     client.OnUpdate();                                              // once a frame
//     client.TryCreateLobby({{.onSuccess = ..., .onError = ..., .listener = this}});
//
// All callbacks come from inside OnUpdate, and may end the session. tests/net/online/ClientAPITest.cpp has
// two players and a server.

#include "net/online/AuthManager.h"
#include "net/online/LobbyCodeResolverManager.h"
#include "net/online/MatchmakingManager.h"
#include "net/online/ResolveManager.h"

class ClientAPI {
public:
    struct LoginRequest {
        std::function<void()> onComplete;
        std::function<void(Error)> onError;
        std::vector<std::string> endPoints; // names or addresses of servers, in the order to try
        uint16_t port = 8000;
        std::string playfabID;
        std::string playfabSessionID;

        bool IsValid() const {
            return onComplete && onError && !playfabID.empty() && !playfabSessionID.empty();
        }
    };

    // For debugging: from the next session on, every packet is logged.
    static inline bool tracePackets = false;

    explicit ClientAPI(PacketAPISettings inSettings) : mSettings(std::move(inSettings)) {}
    virtual ~ClientAPI() = default;

    bool TryCreateSession(
        const SocketSettings& inSocket = {}); // false if there is one, or no socket can be opened
    bool TryDestroySession();
    bool IsInSession() const { return mSession != nullptr; }
    virtual void OnUpdate();
    // Phones close sockets of games in the background. The session goes on afterwards, from another port.
    void OnApplicationSuspension(bool inIsSuspended);

    // While another login is under way only that one is answered; false if it is still looking for a server.
    // Throws for a request that isn't valid, and without a session.
    bool TryLogin(LoginRequest inRequest);
    // If they refuse, the error callback is called as well.
    bool TryCreateLobby(CreateLobbyRequest inRequest);
    bool TryJoinLobby(std::string inLobbyCode, LobbyRequest inRequest);
    JoinQueueResponse TryJoinQueue(JoinQueueRequest inRequest);
    LeaveQueueResponse TryLeaveQueue(LeaveQueueRequest inRequest);
    // Finds out which server a lobby is on. Needs no login.
    bool ResolveLobbyCode(LobbyCodeResolverManager::Request inRequest) {
        return GetSession().lobbyCodes.Resolve(std::move(inRequest));
    }

    LobbyManager& GetLobbyManager() { return GetSession().lobby; }
    PacketAPI& GetPackets() { return GetSession().packets; } // for the match; until the session ends
    Socket& GetSocket() { return GetSession().packets.GetSocket(); }

protected:
    void SetCertificate(std::string inCertificate) { mSettings.certificate = std::move(inCertificate); }

private:
    struct ClientSession {
        explicit ClientSession(const PacketAPISettings& inSettings)
            : packets(inSettings), resolver(packets, inSettings.clock), lobbyCodes(inSettings.clock),
              auth(packets), lobby(packets, auth), matchmaking(packets, auth, lobby) {}
        void Close();

        PacketAPI packets;
        ResolveManager resolver;
        LobbyCodeResolverManager lobbyCodes;
        AuthManager auth;
        LobbyManager lobby;
        MatchmakingManager matchmaking;
    };
    ClientSession& GetSession() const;
    void Authenticate(const LoginRequest& inRequest, const EndPoint& inServer);

    PacketAPISettings mSettings;
    std::shared_ptr<ClientSession> mSession;
};
