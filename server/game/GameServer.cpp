/*
 * Runs logins, lobbies, a matchmaking queue and two-player matches for clients that talk to it in
 * packets. The constructor ties each kind of message to a method; when Update lets the packet
 * layer deliver a message, the sender is looked up by session, the method changes the shared
 * players and lobbies, and its return value goes back as the answer. About once a second Update
 * also moves the matches on, drops players who have gone silent and pairs those in the queue. A
 * login must come first, since messages that need a player are ignored without one. Players and
 * lobbies point at each other, so OpenLobby, Enter and TakeOut change both ends together.
 */
#include "server/game/GameServer.h"

#include "net/framework/LogsAPI.h"
#include "net/messages/AuthMessages.h"
#include "net/messages/LobbyParameters.h"

#include <algorithm>
#include <openssl/rand.h>

namespace {

// Start and the two sides of a match rely on this being two; it can't be raised by itself.
constexpr size_t playersInLobby = 2;
// The chat length is in characters. PostChat compares bytes with four times as much, 400, because
// a UTF-8 character takes up to four bytes.
constexpr size_t chatPage = 15, longestChat = 100;
constexpr ptrdiff_t mostChat = 500; // from each player
constexpr int64_t careIntervalMS = 1000;
constexpr int64_t queueSilenceMS = 12'000; // a player who took a bot leaves without a word
constexpr int64_t longestQueueMS = 20'000; // then the game takes a bot
constexpr int64_t lobbySilenceMS = 30'000; // before the match
// Holds for a player alone in a lobby, and for both players shortly after somebody has joined.
constexpr int64_t aloneSilenceMS = 120'000;
constexpr int64_t matchSilenceMS = 60'000; // if both have been gone this long, nobody comes back
// Counts only for players without a lobby; those in one are first taken out under the shorter
// limits above.
constexpr int64_t playerSilenceMS = 600'000;
constexpr int64_t repeatMS = 25'000; // within this time, the same order counts as repeated
// Once a player has used up this many, a login with yet another code is ignored for as long as the
// session lives.
constexpr size_t mostOldAuthCodes = 256;
constexpr size_t mostParameters = 32, longestParameter = 200; // bytes

// There are 32 letters and digits, and 256 is a multiple of 32, so the remainder favours none of
// them. A byte of 37 gives 37 % 32 = 5, which is F. The cluster's letters follow the eight drawn
// ones.
std::string DrawCode(const std::string& inClusterCode) {
    constexpr std::string_view letters = "ABCDEFGHJKLMNPQRSTUVWXYZ23456789"; // none that look alike
    std::array<uint8_t, 8> drawn;
    RAND_bytes(drawn.data(), drawn.size());
    std::string code;
    for (uint8_t each : drawn)
        code += letters[each % letters.size()];
    return code + inClusterCode;
}

}

// The packet layer reads the key and the clock from mSettings, not from the moved argument, so
// mSettings must stay declared before mPackets.
GameServer::GameServer(GameServerSettings inSettings)
    : mSettings(std::move(inSettings)),
      mPackets({.mode = PacketAPIMode::Server,
                .privateKey = mSettings.privateKey,
                .onUnknownSession =
                    [this](const EndPoint& from) {
                        // There is no session to name, so the answer carries -1 and goes straight
                        // to the address that the packet came from.
                        mPackets.Send(RSPReauth(),
                                      {.sessionID = -1, .endPoint = from, .type = PacketType::Service});
                    },
                .clock = mSettings.clock}) {
    mSubscriptions.push_back(mPackets.ListenTo(PacketType::Service, [this](const PacketExtractor& packet) {
        mPackets.Send(RSPServiceStatus(),
                      {.sessionID = -1, .endPoint = packet.header.endPoint, .type = PacketType::Service});
    }));
    // A login can't go through Handle, which drops messages from sessions that have no player yet.
    mSubscriptions.push_back(mPackets.Listen<ORDAuthRequest>(
        [this](const ORDAuthRequest& request, const PacketHeader& from) { OnLogin(request, from); },
        PacketType::Auth));
    mSubscriptions.push_back(
        mPackets.Listen<PING_PlayerStatus>([this](const PING_PlayerStatus& ping, const PacketHeader& from) {
            mPackets.Send(PONG_PlayerStatus{ping.id, Utility::GetCurrentTimeUTCMilliseconds()},
                          {.sessionID = from.sessionID});
        }));
    // Message and answer types are deduced from the method's signature, so a new order needs just
    // a method of this shape and a line here.
    Handle(&GameServer::CreateLobby);
    Handle(&GameServer::JoinLobby);
    Handle(&GameServer::StartLobby);
    Handle(&GameServer::LeaveLobby);
    Handle(&GameServer::GetPlayers);
    Handle(&GameServer::PostChat);
    Handle(&GameServer::GetChat);
    Handle(&GameServer::GetDetails);
    Handle(&GameServer::SetParameter);
    Handle(&GameServer::GetParameters);
    Handle(&GameServer::Kick);
    Handle(&GameServer::Ban);
    Handle(&GameServer::PingLobby);
    Handle(&GameServer::JoinQueue);
    Handle(&GameServer::LeaveQueue);
    Handle(&GameServer::PingQueue);
    // These name their type explicitly, because no method of this class takes them: they go to the
    // match's Read.
    HandleInMatch<SaveDataSetup_Client>();
    HandleInMatch<LobbyReadyCheckMessage_Client>();
    HandleInMatch<MatchRegularUpdateMessage_Client>();
    HandleInMatch<NewPlayerInputMessage_Client>();
    HandleInMatch<InputUpdateMessage_Client>();
    HandleInMatch<MatchCompleteResultMessage_Client>();
    HandleInMatch<MatchResultValidationCheck_Client>();
    HandleInMatch<ForfeitMatch_Client>();
}

// Each lobby's list holds its players and each player holds the lobby, so the shared pointers
// would keep both alive for ever. Clearing one direction is enough to let the maps free them.
GameServer::~GameServer() {
    for (auto& [account, player] : mPlayers)
        player->lobby = nullptr;
}

template <class Message, class Answer>
void GameServer::Handle(Answer (GameServer::*inWork)(const PlayerPtr&, const Message&)) {
    mSubscriptions.push_back(
        mPackets.Listen<Message>([this, inWork](const Message& message, const PacketHeader& from) {
            auto player = mPlayersBySession.find(from.sessionID);
            // No answer here: a session without a player hasn't completed a login.
            if (player == mPlayersBySession.end()) return;
            PlayerPtr who = player->second;
            // The method runs first, so pongs that it pushes are handed to the packet layer before
            // its own answer.
            Send(*who, (this->*inWork)(who, message));
        }));
}

// Unlike Handle, this sends nothing back when the message is accepted; whatever the players get to
// see comes from the match through the send functions that Start gives it.
template <class Message> void GameServer::HandleInMatch() {
    mSubscriptions.push_back(
        mPackets.Listen<Message>([this](const Message& message, const PacketHeader& from) {
            auto found = mPlayersBySession.find(from.sessionID);
            if (found == mPlayersBySession.end()) return;
            PlayerPtr player = found->second;
            LobbyPtr lobby = player->lobby;
            if (!lobby || !lobby->match) return Send(*player, RSPLobbyNotFound());
            // Whoever isn't side 0 must be side 1: once a match exists, JoinLobby lets in nobody
            // but its two players.
            int side = player == lobby->sides[0] ? 0 : 1;
            if constexpr (std::is_same_v<Message, MatchRegularUpdateMessage_Client>) {
                // Regular updates can overtake each other on the way, so the match is also told
                // whether this packet is the latest one from the session.
                const Session& session = *mPackets.FindSession(from.sessionID);
                lobby->match->Read(side, message, session.received.IsLatest(from.packetNumber));
            } else {
                lobby->match->Read(side, message);
            }
        }));
}

bool GameServer::Open(const SocketSettings& inSettings) {
    return mPackets.GetSocket().ConnectSocket(inSettings);
}

// Packets are handled on every call, the periodic work below at most once per careIntervalMS. With
// a wait of 0 it doesn't block.
void GameServer::Update(int inWaitMS) {
    if (inWaitMS) mPackets.GetSocket().WaitForPacket(inWaitMS);
    mPackets.Update();
    int64_t now = mSettings.clock();
    if (now - mLastCareMS < careIntervalMS) return;
    mLastCareMS = now;
    for (auto& [code, lobby] : mLobbies) {
        // Caught for each lobby, so that one failing match skips neither the others nor the
        // cleaning and pairing below.
        try {
            if (lobby->match) lobby->match->Update();
        } catch (const std::exception& failure) {
            LogsAPI::Exception(failure); // the other matches go on
        }
    }
    ForgetSilentOnes();
    PairPlayers();
}

// ---- Logins

void GameServer::OnLogin(const ORDAuthRequest& inRequest, const PacketHeader& inFrom) {
    // Answers go to where the request came from. If a login with the current code is repeated from
    // another address, the session keeps its stored one.
    auto answer = [&](const Session& session, auto message) {
        mPackets.Send(message, {.sessionID = session.id, .endPoint = inFrom.endPoint});
    };
    if (!mSettings.isTicketValid(inRequest.playfabID, inRequest.playfabSessionID)) {
        // The answer is encrypted with the sender's key, which takes a session.
        Session& stranger = mPackets.OpenSession(inRequest, inFrom.endPoint);
        // The session may already belong to a player who is logged in. Closing it because of a bad
        // ticket would throw that player out, so the request is just ignored.
        if (mPlayersBySession.contains(stranger.id)) return;
        answer(stranger, RSPAuthRequestError{RSPAuthErrorStatus::InvalidSessionID});
        // The session was needed for this one answer, so it is closed only after sending.
        return mPackets.CloseSession(stranger.id);
    }
    AuthCode code;
    std::ranges::copy(inRequest.authCode, code.begin());
    // For a new account this creates an empty entry, which the reference fills below. Three cases
    // follow: no session makes a new player, a new code means that the game was restarted and
    // keeps the player's lobby, and the current code changes nothing and gets the same answer
    // again.
    PlayerPtr& player = mPlayers[inRequest.playfabID];
    Session* session = player ? mPackets.FindSession(player->sessionID) : nullptr;
    if (!session) {
        session = &mPackets.OpenSession(inRequest, inFrom.endPoint);
        player = std::make_shared<Player>(Player{.playfabID = inRequest.playfabID, .sessionID = session->id});
        mPlayersBySession[session->id] = player;
    } else if (session->authCode != code) {
        // An old code means that somebody repeats a login that they have overheard.
        if (std::ranges::count(player->oldAuthCodes, code) || player->oldAuthCodes.size() == mostOldAuthCodes)
            return;
        // The replaced code is remembered: after logins with A and then B, another login with A is
        // ignored and can't move the session to a different address.
        player->oldAuthCodes.push_back(session->authCode);
        mPackets.SetAuthCode(*session, code);
        session->endPoint = inFrom.endPoint;
        player->chatActions.clear(); // the restarted game counts from the start
    }
    // The status tells a restarted game that its player is still in a lobby.
    answer(*session, RSPAuthRequestSuccess{mPackets.SignAuthCode(*session),
                                           player->lobby ? RSPAuthSuccessStatus::InLobby
                                                         : RSPAuthSuccessStatus::Successfull,
                                           session->id});
}

// A missing session counts as endless silence, so it exceeds every limit that callers compare
// with.
int64_t GameServer::GetSilenceMS(const Player& inPlayer) {
    const Session* session = mPackets.FindSession(inPlayer.sessionID);
    return session ? mSettings.clock() - session->lastHeardMS : INT64_MAX;
}

void GameServer::ForgetSilentOnes() {
    // TakeOut erases emptied lobbies from mLobbies, so the loop runs over a copy. The copied
    // pointers also keep each lobby alive until its turn is over.
    std::vector<LobbyPtr> lobbies;
    for (auto& [code, lobby] : mLobbies)
        lobbies.push_back(lobby);
    for (const LobbyPtr& lobby : lobbies) {
        // Copied for the same reason: TakeOut removes players from the lobby's own list.
        std::vector<PlayerPtr> players = lobby->players;
        auto isGone = [&](int64_t silenceMS) {
            return [=, this](const PlayerPtr& player) { return GetSilenceMS(*player) > silenceMS; };
        };
        if (lobby->status == LobbyStatus::Running) {
            // A player who is gone may come back to the match; it is over when both are gone. Before the
            // clubs have been exchanged, one missing player is enough to end it.
            bool isOver = lobby->match->HasBegun() ? std::ranges::all_of(players, isGone(matchSilenceMS))
                                                   : std::ranges::any_of(players, isGone(lobbySilenceMS));
            // Before kick-off, taking out the first player already dismisses the second; the
            // second call then finds no lobby and does nothing.
            if (isOver) std::ranges::for_each(players, [&](auto& player) { TakeOut(player); });
        } else {
            // A player who waits alone may be sending the link to somebody, from another app. After somebody
            // has joined, there is still time to get back.
            bool isAwaited =
                players.size() < playersInLobby || mSettings.clock() - lobby->joinedMS < lobbySilenceMS;
            // For example, if somebody joined 10 s ago, a host who has been silent for 90 s stays,
            // as the limit is still 120 s. Once 30 s have passed since the joining, the limit is
            // 30 s and the host is taken out.
            for (const PlayerPtr& player : players)
                if (isGone(isAwaited ? aloneSilenceMS : lobbySilenceMS)(player)) TakeOut(player);
        }
    }
    // Players in a lobby are kept however silent they are, so an erased player leaves no lobby
    // pointing at a missing entry. The player, the session entry and the session itself go
    // together.
    std::erase_if(mPlayers, [&](const auto& entry) {
        const PlayerPtr& player = entry.second;
        if (player->lobby || GetSilenceMS(*player) < playerSilenceMS) return false;
        mPlayersBySession.erase(player->sessionID);
        mPackets.CloseSession(player->sessionID);
        return true;
    });
}

// ---- Lobbies

GameServer::LobbyPtr GameServer::OpenLobby(std::vector<PlayerPtr> inPlayers,
                                           std::vector<LobbyParameter> inParameters) {
    // The players must be out of any lobby before this call, since their lobby pointers are simply
    // overwritten.
    auto lobby = std::make_shared<Lobby>(Lobby{.id = mNextLobbyID++,
                                               .code = DrawCode(mSettings.clusterCode),
                                               .parameters = std::move(inParameters),
                                               .players = std::move(inPlayers),
                                               .createdMS = mSettings.clock()});
    for (const PlayerPtr& player : lobby->players)
        player->lobby = lobby;
    // Without parameters the time stays at -1. Otherwise all of them share one time, which
    // replaces whatever the client sent.
    if (!lobby->parameters.empty()) lobby->parametersTimeUTCMS = GetNextTimeUTCMS();
    for (LobbyParameter& parameter : lobby->parameters)
        parameter.serverTimeUTCMS = lobby->parametersTimeUTCMS;
    Touch(*lobby);
    return mLobbies[lobby->code] = lobby;
}

// Later than the last one, even within a millisecond.
int64_t GameServer::GetNextTimeUTCMS() {
    // Clients ask for what is later than a time they know, so two changes with equal times could
    // hide one. If the last was 1000 and the clock says 1000, this gives 1001; if the clock then
    // falls back to 990, it gives 1002.
    return mLastTimeUTCMS = std::max(mLastTimeUTCMS + 1, Utility::GetCurrentTimeUTCMilliseconds());
}

void GameServer::Touch(Lobby& ioLobby) { ioLobby.playersTimeUTCMS = GetNextTimeUTCMS(); }

void GameServer::TakeOut(const PlayerPtr& inPlayer) {
    // Leaving the queue here too keeps a rule that PairPlayers relies on: nobody who is queued is
    // in a lobby.
    inPlayer->queuedMS = -1;
    // The local pointer keeps the lobby alive while it is erased from the map below. Without a
    // lobby there is nothing more to do, so calling this twice does no harm.
    LobbyPtr lobby = std::exchange(inPlayer->lobby, nullptr);
    if (!lobby) return;
    inPlayer->chatActions.clear();
    std::erase(lobby->players, inPlayer);
    if (lobby->players.empty()) {
        mLobbies.erase(lobby->code);
    } else if (lobby->match && !lobby->match->HasKickedOff()) {
        // Passed as a copy, because the nested TakeOut erases the very element that front() refers
        // to. That call empties the lobby and so removes it from the map.
        Dismiss(PlayerPtr(lobby->players.front())); // nobody begins a match alone
    } else {
        // If the host has left, the next player in the list is now the host.
        Touch(*lobby);
        PushPong(*lobby);
    }
}

void GameServer::Dismiss(const PlayerPtr& inPlayer) {
    TakeOut(inPlayer);
    // The player is no longer in the lobby's list and gets none of its pongs, so this one has to
    // be sent separately.
    Send(*inPlayer, PONG_Lobby{.lobbyStatus = LobbyStatus::Shutdown});
}

RSPCreateLobby GameServer::CreateLobby(const PlayerPtr& inPlayer, const ORDCreateLobby& inOrder) {
    auto isTooLong = [](const LobbyParameter& each) {
        return each.key.size() > longestParameter || each.value.size() > longestParameter;
    };
    if (inOrder.parameters.size() > mostParameters || std::ranges::any_of(inOrder.parameters, isTooLong))
        return {RSPCreateLobbyStatus::Failed_InvalidArguments};
    LobbyPtr lobby = inPlayer->lobby;
    // If the answer was lost, the client orders again and must get the same lobby. The same order
    // after 3 s returns the same code, after 26 s it opens a new lobby. The player must still be
    // the host, and the parameters must have the same order.
    bool isRepeated = lobby && lobby->players.front() == inPlayer && !lobby->isMatched &&
                      mSettings.clock() - lobby->createdMS < repeatMS &&
                      std::ranges::equal(lobby->parameters, inOrder.parameters,
                                         [](const LobbyParameter& a, const LobbyParameter& b) {
                                             // The times are left out, since OpenLobby has
                                             // replaced those of the stored parameters.
                                             return a.key == b.key && a.value == b.value;
                                         });
    if (!isRepeated) {
        TakeOut(inPlayer); // a restarted game has never left its old lobby
        lobby = OpenLobby({inPlayer}, inOrder.parameters);
    }
    return {RSPCreateLobbyStatus::Success, lobby->id, lobby->code};
}

// A competition's match is for its two clubs; anybody who has the code may join a friendly one.
bool GameServer::MayJoin(const Lobby& inLobby, const Player& inPlayer) const {
    using namespace LobbyParameters;
    // Checked first, so a ban also holds for the two clubs that a competition names.
    if (std::ranges::count(inLobby.banned, inPlayer.playfabID)) return false;
    return GetMatchType(inLobby.parameters) == MatchType::FriendlyMatch ||
           inPlayer.playfabID == Find(inLobby.parameters, homePlayfabID) ||
           inPlayer.playfabID == Find(inLobby.parameters, awayPlayfabID);
}

RSPJoinLobby GameServer::JoinLobby(const PlayerPtr& inPlayer, const ORDJoinLobby& inOrder) {
    auto found = mLobbies.find(inOrder.lobbyCode);
    // After the match, a lobby only remains for players who are still chatting.
    if (found == mLobbies.end() || (found->second->match && found->second->match->IsOver()))
        return {LobbyPlayerJoinResponse::Failed_LobbyNotFound};
    LobbyPtr lobby = found->second;
    // A repeated order succeeds without entering twice, which would list the player two times.
    if (inPlayer->lobby == lobby) return {LobbyPlayerJoinResponse::Success, lobby->id};
    // An account that the match isn't meant for gets the same answer as a banned one.
    if (!MayJoin(*lobby, *inPlayer)) return {LobbyPlayerJoinResponse::Failed_Banned};
    // This must come before the check of the status, which turns everybody away from a running
    // lobby. Sides are compared by pointer, so only a player who hasn't been forgotten since the
    // start can return.
    if (lobby->match && std::ranges::count(lobby->sides, inPlayer)) {
        Enter(inPlayer, lobby); // back into the match
        return {LobbyPlayerJoinResponse::Success, lobby->id};
    }
    if (lobby->status != LobbyStatus::WaitingForPlayers)
        return {LobbyPlayerJoinResponse::Failed_LobbyInProgress};
    if (lobby->players.size() >= playersInLobby) return {LobbyPlayerJoinResponse::Failed_LobbyFull};
    Enter(inPlayer, lobby);
    return {LobbyPlayerJoinResponse::Success, lobby->id};
}

void GameServer::Enter(const PlayerPtr& inPlayer, const LobbyPtr& inLobby) {
    // Has to come first: it leaves the old lobby and the queue, and would undo the new membership
    // if it came later.
    TakeOut(inPlayer);
    inPlayer->lobby = inLobby;
    inLobby->joinedMS = mSettings.clock();
    // Newcomers go to the end, so the host stays first. A host who left a match and returns is no
    // longer the host.
    inLobby->players.push_back(inPlayer);
    Touch(*inLobby);
    PushPong(*inLobby);
}

RSPStartLobby GameServer::StartLobby(const PlayerPtr& inPlayer, const ORDStartLobby&) {
    LobbyPtr lobby = inPlayer->lobby;
    if (!lobby) return {RSPStartLobbyStatus::Failed_NotInLobby};
    if (lobby->players.front() != inPlayer) return {RSPStartLobbyStatus::Failed_NotHost};
    if (lobby->status == LobbyStatus::Running) return {RSPStartLobbyStatus::Failed_LobbyStarted};
    if (lobby->players.size() < playersInLobby) return {RSPStartLobbyStatus::Failed_NotEnoughPlayers};
    Start(lobby);
    return {};
}

// The lobby's parameters name the home side; otherwise it is the host.
void GameServer::Start(const LobbyPtr& inLobby) {
    // Needs two players, which both callers check. The sides hold their own pointers, so they stay
    // valid for the match even after a player has left the list.
    inLobby->sides = {inLobby->players[0], inLobby->players[1]};
    if (LobbyParameters::Find(inLobby->parameters, LobbyParameters::homePlayfabID) ==
        inLobby->sides[1]->playfabID)
        std::swap(inLobby->sides[0], inLobby->sides[1]);
    // Masking with INT32_MAX below clears the sign bit, so the match never gets a negative seed:
    // -1 becomes 2147483647.
    int32_t seed = 0;
    RAND_bytes(reinterpret_cast<uint8_t*>(&seed), sizeof seed);
    // The lobby owns the match and the match owns these functions, so they hold a plain pointer. A
    // shared one would close a circle and the lobby would never be freed.
    auto sendTo = [this, lobby = inLobby.get()](Delivery delivery) {
        return [=, this](int side, const MessageView& message) {
            mPackets.Send(message, {.sessionID = lobby->sides[side]->sessionID, .delivery = delivery});
        };
    };
    // The match knows its players only as side 0 and 1; these functions turn a side into an
    // account or a session.
    inLobby->match = std::make_unique<ServerMatch>(ServerMatch::Settings{
        .playfabIDs = {inLobby->sides[0]->playfabID, inLobby->sides[1]->playfabID},
        .seed = seed & INT32_MAX,
        .clock = mSettings.clock,
        .isThere = [this, lobby = inLobby.get()](
                       int side) { return GetSilenceMS(*lobby->sides[side]) < lobbySilenceMS; },
        .send = sendTo(Delivery::Quick),
        .sendCertainly = sendTo(Delivery::Certain),
        .isClubOf =
            [this, lobby = inLobby.get()](int side, const NetworkSaveData& club) {
                return mSettings.isClubOf(lobby->sides[side]->playfabID, club);
            },
        .hasUnlocked =
            [this, lobby = inLobby.get()](int side, const BaseStrategyOrder& order) {
                return mSettings.hasUnlocked(lobby->sides[side]->playfabID, order);
            },
        .playAgain = mSettings.playAgain,
        .matchType = LobbyParameters::GetMatchType(inLobby->parameters),
        .sharedGroupID = LobbyParameters::Find(inLobby->parameters, LobbyParameters::sharedGroupID),
        .onResult = mSettings.onResult});
    // Set only once the match exists, because ForgetSilentOnes uses the match of every running
    // lobby without checking.
    inLobby->status = LobbyStatus::Running;
    PushPong(*inLobby);
    mSettings.onStart({inLobby->sides[0]->playfabID, inLobby->sides[1]->playfabID}, inLobby->code,
                      inLobby->parameters);
}

RSPLeaveLobby GameServer::LeaveLobby(const PlayerPtr& inPlayer, const ORDLeaveLobby&) {
    const LobbyPtr& lobby = inPlayer->lobby;
    // After kick-off the player stays in the lobby and can return; ForgetSilentOnes clears up if
    // nobody does. The answer is the same either way.
    bool mayComeBack = lobby && lobby->match && lobby->match->HasKickedOff();
    if (!mayComeBack) TakeOut(inPlayer);
    return {};
}

PONG_Lobby GameServer::MakePong(const Lobby& inLobby) const {
    // A pong carries times instead of contents: a client compares them with those it knows and
    // asks for what has changed. An empty chat has -1.
    return {.lobbyStatus = inLobby.status,
            .canHostStart =
                inLobby.status == LobbyStatus::WaitingForPlayers && inLobby.players.size() == playersInLobby,
            .lastChatUpdateTimeUTCMS = inLobby.chat.empty() ? -1 : inLobby.chat.back().serverTimeUTCMS,
            .lastPlayersUpdateTimeUTCMS = inLobby.playersTimeUTCMS,
            .lastParametersUpdateTimeUTCMS = inLobby.parametersTimeUTCMS};
}

void GameServer::PushPong(const Lobby& inLobby) {
    for (const PlayerPtr& player : inLobby.players)
        Send(*player, MakePong(inLobby));
}

PONG_Lobby GameServer::PingLobby(const PlayerPtr& inPlayer, const PING_Lobby& inPing) {
    PONG_Lobby pong{.lobbyStatus = LobbyStatus::Shutdown};
    // A copy, because TakeOut below clears the player's pointer and may remove the lobby.
    if (LobbyPtr lobby = inPlayer->lobby) {
        // A player who pings the lobby must know of it. When A pings first, B's flag is still set
        // and nothing starts; when B pings too, no flag is left and the match begins.
        inPlayer->isInMatchedLobby = false;
        if (lobby->isMatched && lobby->status == LobbyStatus::WaitingForPlayers) {
            // The opponent is gone, and nobody else will come.
            if (lobby->players.size() < playersInLobby)
                TakeOut(inPlayer);
            else if (std::ranges::none_of(lobby->players, &Player::isInMatchedLobby))
                Start(lobby);
        }
        // Asked again, since the player may just have been taken out; then the pong still says
        // Shutdown. After a Start it already says Running.
        if (inPlayer->lobby) pong = MakePong(*lobby);
    }
    pong.id = inPing.id;
    return pong;
}

RSPGetLobbyPlayers GameServer::GetPlayers(const PlayerPtr& inPlayer, const ORDGetLobbyPlayers&) {
    RSPGetLobbyPlayers answer;
    if (const LobbyPtr& lobby = inPlayer->lobby) {
        answer.serverTimeUTCMS = lobby->playersTimeUTCMS;
        // The session's number serves as the player's ID here and in chat entries, so clients can
        // match the two.
        for (const PlayerPtr& player : lobby->players)
            answer.players.push_back({.playerID = player->sessionID,
                                      .playfabID = player->playfabID,
                                      .isHost = player == lobby->players.front()});
    }
    return answer;
}

RSPPostLobbyChat GameServer::PostChat(const PlayerPtr& inPlayer, const ORDPostLobbyChat& inOrder) {
    // An action is recorded only when its message is accepted, so a refused one can be sent again
    // under the same ID. A repeat of an accepted one passes all the branches: it isn't posted
    // twice, and its answer has the default response.
    RSPPostLobbyChat answer{.actionID = inOrder.actionID};
    LobbyPtr lobby = inPlayer->lobby;
    if (!lobby) {
        answer.response = RSPPostLobbyChatStatus::Failed_NotInLobby;
    } else if (inOrder.message.empty() || inOrder.message.size() > 4 * longestChat) {
        answer.response = RSPPostLobbyChatStatus::Failed_TextOverflow;
    } else if (std::ranges::count(lobby->chat, inPlayer->sessionID, &LobbyChatEntry::playerID) >= mostChat) {
        answer.response = RSPPostLobbyChatStatus::Failed_InternalError;
    } else if (inPlayer->chatActions.insert(inOrder.actionID).second) {
        // Strictly later than the previous entry, because GetChat continues by time: two messages
        // in millisecond 5000 get 5000 and 5001.
        int64_t time = std::max(Utility::GetCurrentTimeUTCMilliseconds(),
                                lobby->chat.empty() ? 0 : lobby->chat.back().serverTimeUTCMS + 1);
        // The entry's number is its place in the chat, starting from 0.
        lobby->chat.push_back(
            {static_cast<int64_t>(lobby->chat.size()), inPlayer->sessionID, inOrder.message, time});
        answer.serverTimeUTCMS = time;
        PushPong(*lobby);
    }
    return answer;
}

RSPGetLobbyChat GameServer::GetChat(const PlayerPtr& inPlayer, const ORDGetLobbyChat& inOrder) {
    RSPGetLobbyChat answer;
    if (!inPlayer->lobby) return answer;
    for (const LobbyChatEntry& entry : inPlayer->lobby->chat) {
        if (entry.serverTimeUTCMS <= inOrder.lastServerUpdateTimeStamp) continue;
        // Reached only if there is a newer entry beyond a full page. With 20 new entries the first
        // answer has 15 and says that there are more; asking again with its last time brings the
        // other 5.
        if (answer.chatEntries.size() == chatPage) {
            answer.hasMoreChatEntries = true;
            break;
        }
        answer.chatEntries.push_back(entry);
        answer.lastEntryUpdateTimeUTCMS = entry.serverTimeUTCMS;
    }
    return answer;
}

RSPGetLobbyDetails GameServer::GetDetails(const PlayerPtr& inPlayer, const ORDGetLobbyDetails&) {
    const LobbyPtr& lobby = inPlayer->lobby;
    if (!lobby) return {RSPGetLobbyStatus::Failed_NotInLobby};
    return {RSPGetLobbyStatus::Success, lobby->id, lobby->code};
}

// Parameters that define the match can't be changed.
RSPSetLobbyParameter GameServer::SetParameter(const PlayerPtr& inPlayer,
                                              const ORDSetLobbyParameter& inOrder) {
    using enum RSPSetLobbyParameterStatus;
    const LobbyPtr& lobby = inPlayer->lobby;
    LobbyParameter parameter = inOrder.parameter;
    if (!lobby) return {Failed_NotInLobby, inOrder.actionID};
    if (lobby->status != LobbyStatus::WaitingForPlayers) return {Failed_ParametersDisabled, inOrder.actionID};
    if (parameter.key.empty() || parameter.key.size() > longestParameter ||
        parameter.value.size() > longestParameter || LobbyParameters::IsOfMatch(parameter.key))
        return {Failed_ParameterInvalid, inOrder.actionID};
    auto known = std::ranges::find(lobby->parameters, parameter.key, &LobbyParameter::key);
    // The limit concerns new keys only; with 32 parameters stored, the existing ones can still be
    // changed.
    if (known == lobby->parameters.end() && lobby->parameters.size() == mostParameters)
        return {Failed_ParameterInvalid, inOrder.actionID};
    // Parameter and lobby get the same time, so a client that sees the lobby's time move finds
    // this parameter when it asks for later ones.
    parameter.serverTimeUTCMS = lobby->parametersTimeUTCMS = GetNextTimeUTCMS();
    if (known == lobby->parameters.end())
        lobby->parameters.push_back(std::move(parameter));
    else
        *known = std::move(parameter);
    PushPong(*lobby);
    return {Success, inOrder.actionID};
}

RSPGetLobbyParameters GameServer::GetParameters(const PlayerPtr& inPlayer,
                                                const ORDGetLobbyParameters& inOrder) {
    RSPGetLobbyParameters answer;
    if (!inPlayer->lobby) return answer;
    for (const LobbyParameter& parameter : inPlayer->lobby->parameters)
        if (parameter.serverTimeUTCMS > inOrder.lastServerUpdateTimeStamp)
            answer.parameterEntries.push_back(parameter);
    // The lobby's time is given even if nothing was newer, so the client can use it for the next
    // request.
    answer.lastEntryUpdateTimeUTCMS = inPlayer->lobby->parametersTimeUTCMS;
    return answer;
}

RSPKickPlayerLobbyStatus GameServer::Remove(const PlayerPtr& inHost, const std::string& inPlayfabID) {
    using enum RSPKickPlayerLobbyStatus;
    const LobbyPtr& lobby = inHost->lobby;
    if (!lobby) return Failed_NotInLobby;
    if (lobby->players.front() != inHost) return Failed_NotHost;
    if (lobby->status != LobbyStatus::WaitingForPlayers) return Failed_LobbyStarted;
    // The host can't be removed this way, so Ban can still use the host's lobby afterwards.
    if (inPlayfabID == inHost->playfabID) return Failed_PlayerInvalid;
    auto found = std::ranges::find(lobby->players, inPlayfabID, &Player::playfabID);
    if (found == lobby->players.end()) return Failed_PlayerNotFound;
    // A copy, since the element found lies in the list that TakeOut erases from.
    Dismiss(PlayerPtr(*found));
    return Success;
}

RSPKickPlayerLobby GameServer::Kick(const PlayerPtr& inPlayer, const ORDKickPlayerLobby& inOrder) {
    return {Remove(inPlayer, inOrder.playfabID), inOrder.actionID};
}

RSPBanPlayerLobby GameServer::Ban(const PlayerPtr& inPlayer, const ORDBanPlayerLobby& inOrder) {
    RSPKickPlayerLobbyStatus status = Remove(inPlayer, inOrder.playfabID);
    // Recorded only after a successful removal, so somebody who isn't in the lobby can't be banned
    // in advance.
    if (status == RSPKickPlayerLobbyStatus::Success) inPlayer->lobby->banned.push_back(inOrder.playfabID);
    return {status, inOrder.actionID};
}

// ---- The queue

RSPJoinQueue GameServer::JoinQueue(const PlayerPtr& inPlayer, const ORDJoinQueue& inOrder) {
    // A repeated order keeps the place in the queue and the time already waited.
    if (inPlayer->queuedMS >= 0) return {RSPJoinQueueStatus::Failed_InSameQueue};
    TakeOut(inPlayer);
    // If the variable is missing, the strength from an earlier order remains; text that isn't a
    // number counts as 0.
    for (const LobbyPlayerVariable& variable : inOrder.playerVariables)
        if (variable.vName == "PlayerOVR") inPlayer->overall = std::atoll(variable.vValue.c_str());
    inPlayer->queuedMS = inPlayer->lastQueuePingMS = mSettings.clock();
    return {RSPJoinQueueStatus::Success};
}

RSPLeaveQueue GameServer::LeaveQueue(const PlayerPtr& inPlayer, const ORDLeaveQueue&) {
    // An opponent has been found, but this player doesn't know it yet: the opponent would wait in vain.
    if (inPlayer->lobby && std::exchange(inPlayer->isInMatchedLobby, false)) {
        // The opponent is told by a pong, and the next ping of the lobby takes the opponent out as
        // well.
        TakeOut(inPlayer);
        return {RSPLeaveQueueStatus::Success};
    }
    if (inPlayer->lobby) return {RSPLeaveQueueStatus::Failed_InLobby};
    // Takes the player out and tells in one step whether there was anything to leave.
    bool isInQueue = std::exchange(inPlayer->queuedMS, -1) >= 0;
    return {isInQueue ? RSPLeaveQueueStatus::Success : RSPLeaveQueueStatus::Failed_NotInQueue};
}

PONG_Matchmaking GameServer::PingQueue(const PlayerPtr& inPlayer, const PING_Matchmaking& inPing) {
    PONG_Matchmaking pong{.id = inPing.id};
    int64_t now = mSettings.clock();
    if (inPlayer->lobby && inPlayer->isInMatchedLobby) {
        pong.playerState = PlayerQueueState::InLobby;
        // Sent again with each queue ping until the player first pings the lobby, so losing one
        // does no harm.
        Send(*inPlayer, RSPLobbyDetails{inPlayer->lobby->id, inPlayer->lobby->code});
    } else if (inPlayer->queuedMS >= 0 && now - inPlayer->queuedMS > longestQueueMS) {
        inPlayer->queuedMS = -1;
        pong.playerState = PlayerQueueState::Error;
        pong.error = MatchmakingErrorStatus::Queue_Timeout_NotEnoughPlayers;
    } else if (inPlayer->queuedMS >= 0) {
        // Each ping renews the 12 s after which PairPlayers drops a silent player.
        inPlayer->lastQueuePingMS = now;
        pong.playerState = PlayerQueueState::InQueue;
    }
    return pong;
}

// Pairs players who are closest in strength, however different they are: any opponent is better than none.
void GameServer::PairPlayers() {
    std::vector<PlayerPtr> waiting;
    int64_t now = mSettings.clock();
    for (auto& [account, player] : mPlayers) {
        if (player->queuedMS >= 0 && now - player->lastQueuePingMS > queueSilenceMS) player->queuedMS = -1;
        if (player->queuedMS >= 0) waiting.push_back(player);
    }
    // Equal strengths are ordered by session, so the result doesn't depend on the order of the
    // map.
    std::ranges::sort(waiting, {},
                      [](const PlayerPtr& player) { return std::pair(player->overall, player->sessionID); });
    // Neighbours in the sorted list play each other: 70, 72, 80, 95 and 96 give 70 with 72 and 80
    // with 95, while 96 waits for the next round.
    for (size_t i = 0; i + 1 < waiting.size(); i += 2) {
        LobbyPtr lobby = OpenLobby({waiting[i], waiting[i + 1]}, {});
        lobby->isMatched = true;
        for (const PlayerPtr& player : lobby->players) {
            player->queuedMS = -1;
            // Neither player has been told yet. The match starts only after both have pinged the
            // lobby, which clears these flags.
            player->isInMatchedLobby = true;
        }
    }
}
