/*
 * Owns at most one online session and passes the game's requests to the managers in it. OnUpdate
 * drives the resolvers and the packets, and a login runs in two steps: the resolver looks for a
 * server, then its callback ties the socket to that server and authenticates. Lobby and queue
 * calls go straight to their managers, and refusals reach the caller's error callback. Requests
 * made without a session throw.
 */
#include "net/online/ClientAPI.h"

#include "net/framework/LogsAPI.h"
#include "net/messages/MatchMessages.h"

#include <fmt/format.h>

namespace {

class PacketTracer : public IPacketTracer {
    // The sign tells the two lists apart: IDs below zero are server messages, the others lobby
    // messages.
    static std::string GetMessageName(int16_t inID) {
        return inID < 0 ? NameOf(static_cast<ServerMessageType>(inID))
                        : NameOf(static_cast<LobbyMessageType>(inID));
    }

    void OnPacketSendEvent(PacketType inType, int16_t inMessageID, const PacketHeader&, size_t) override {
        // Packets of a split transaction number their messages in a list of their own, so the
        // packet type decides how the ID is read.
        bool isPart = inType == PacketType::SplitTransaction;
        std::string message = isPart ? "Transaction Message Type - " +
                                           NameOf(static_cast<TransactionPacketMessageType>(inMessageID))
                                     : "Message Type - " + GetMessageName(inMessageID);
        LogsAPI::Print(LogsLevel::Log, fmt::format("[PacketTracer] Sending Packet - {} - Packet Type - {}",
                                                   message, NameOf(inType)));
    }
    void OnPacketReadEvent(PacketType inType, int16_t inMessageID, const PacketHeader&, size_t) override {
        LogsAPI::Print(LogsLevel::Log,
                       fmt::format("[PacketTracer] Reading Packet - Message Type - {} - Packet Type - {}",
                                   GetMessageName(inMessageID), NameOf(inType)));
    }
    void OnLogEvent(LogsLevel inLevel, std::string_view inText) override { LogsAPI::Print(inLevel, inText); }
};

}

bool ClientAPI::TryCreateSession(const SocketSettings& inSocket) {
    if (mSession) return false;
    // Kept local until its socket is open, so a failed attempt leaves no half-made session and can
    // be repeated.
    auto session = std::make_shared<ClientSession>(mSettings);
    if (!session->packets.GetSocket().ConnectSocket(inSocket)) return false;
    static PacketTracer tracer;
    if (tracePackets) session->packets.AddTracer(tracer);
    mSession = std::move(session);
    return true;
}

bool ClientAPI::TryDestroySession() {
    if (!mSession) return false;
    // The member is emptied before Close runs, so code called from there already finds no session.
    // The temporary keeps the object alive until Close returns.
    std::exchange(mSession, nullptr)->Close();
    return true;
}

// The last messages are still sent.
void ClientAPI::ClientSession::Close() {
    // Matchmaking is built on the lobby and the login, and the lobby on the login, so each stops
    // before what it uses. Sending has to come before the disconnect.
    resolver.Stop();
    lobbyCodes.Stop();
    matchmaking.Stop();
    lobby.Stop();
    auth.Stop();
    packets.GetSocket().SendAllPackets();
    packets.GetSocket().DisconnectSocket();
}

ClientAPI::ClientSession& ClientAPI::GetSession() const {
    if (!mSession) throw VAVException("API hasn't started - Call Start");
    return *mSession;
}

void ClientAPI::OnUpdate() {
    auto session = mSession; // a callback may end it
    if (!session) return;
    // All three run even if a callback has ended the session, on the copy held here. A session
    // started by a callback gets its first update in the next call.
    session->resolver.OnUpdate();
    session->lobbyCodes.OnUpdate();
    session->packets.Update();
}

void ClientAPI::OnApplicationSuspension(bool inIsSuspended) {
    if (!mSession) return;
    if (inIsSuspended)
        GetSocket().DisconnectSocket();
    else if (!GetSocket().RestartSocket())
        LogsAPI::Print(LogsLevel::Warning, "OnApplicationSuspension - Socket Reconnect - Success - False");
}

bool ClientAPI::TryLogin(LoginRequest inRequest) {
    if (!inRequest.IsValid()) throw VAVException("Invalid Login Request");
    // From here on a session is certain, as GetSession throws without one. A user already logged
    // in gets the callback at once, before this returns.
    if (GetSession().auth.GetAuthStatus() == AuthAPIStatus::Authed) {
        inRequest.onComplete();
        return true;
    }
    LogsAPI::Print(LogsLevel::Log, "Resolving Target Endpoints...");
    // Copied out first, because the request is moved into the callback in the same call, and the
    // order in which arguments are evaluated isn't fixed.
    auto servers = inRequest.endPoints;
    uint16_t port = inRequest.port;
    return mSession->resolver.Resolve(std::move(servers), port,
                                      [this, request = std::move(inRequest)](std::optional<EndPoint> server) {
                                          if (server)
                                              Authenticate(request, *server);
                                          else
                                              request.onError(Error::ResolverAPI_NoAvailableEndPoints);
                                      });
}

void ClientAPI::Authenticate(const LoginRequest& inRequest, const EndPoint& inServer) {
    GetSocket().SetExclusiveAddress(inServer);
    mSession->auth.Login({inRequest.playfabID, inRequest.playfabSessionID},
                         {.onSuccess = inRequest.onComplete,
                          .onError =
                              [onError = inRequest.onError](AuthErrorStatus status) {
                                  // The error is found by name: a status called TimedOut becomes
                                  // AuthAPI_TimedOut. Each status therefore needs an Error of that
                                  // name.
                                  onError(ValueOf<Error>(fmt::format("AuthAPI_{}", NameOf(status))).value());
                              },
                          .onConnectionEvent =
                              [](ConnectionEvent event) {
                                  LogsAPI::Print(
                                      LogsLevel::Log,
                                      fmt::format("[AuthAPI] -> OnConnectionEvent - {}", NameOf(event)));
                              }});
}

bool ClientAPI::TryCreateLobby(CreateLobbyRequest inRequest) {
    // Copied before the request is moved away, as it is still needed after a refusal.
    auto onError = inRequest.onError;
    if (GetSession().lobby.TryCreateLobby(std::move(inRequest))) return true;
    if (onError) onError(Error::LobbyAPI_CreateLobby_Failed_InvalidArguments);
    return false;
}

bool ClientAPI::TryJoinLobby(std::string inLobbyCode, LobbyRequest inRequest) {
    auto onError = inRequest.onError;
    if (GetSession().lobby.TryJoinLobby(std::move(inLobbyCode), std::move(inRequest))) return true;
    if (onError) onError(Error::LobbyAPI_JoinLobby_Failed_InvalidArguments);
    return false;
}

JoinQueueResponse ClientAPI::TryJoinQueue(JoinQueueRequest inRequest) {
    auto onError = inRequest.onError;
    JoinQueueResponse response = GetSession().matchmaking.TryJoinQueue(std::move(inRequest));
    // ToError throws for Success, so that is ruled out first. A refusal is told twice, by the
    // callback and by the returned response.
    if (response != JoinQueueResponse::Success && onError) onError(ErrorUtility::ToError(response));
    return response;
}

LeaveQueueResponse ClientAPI::TryLeaveQueue(LeaveQueueRequest inRequest) {
    auto onError = inRequest.onError;
    LeaveQueueResponse response = GetSession().matchmaking.TryLeaveQueue(std::move(inRequest));
    if (response != LeaveQueueResponse::Success && onError) onError(ErrorUtility::ToError(response));
    return response;
}
