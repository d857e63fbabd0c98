#pragma once
// What the player's game knows of the lobby that it is in.

#include "net/messages/LobbyMessages.h"

#include <list>
#include <map>
#include <optional>

struct LobbyChatMessage {
    LobbyPlayer player;
    std::string message;
    int64_t serverTimeUTCMS = -1;
};

// A list of players that comes in several parts, in any order.
class LobbyPlayerTransaction {
public:
    static constexpr int64_t transactionTimeoutMS = 30'000;

    LobbyPlayerTransaction(const RSPGetLobbyPlayers& inFirst, int64_t inNowMS)
        : mID(inFirst.transactionID), mTotal(inFirst.total), mStartMS(inNowMS) {}

    int16_t GetID() const { return mID; }
    bool HasTimedOut(int64_t inNowMS) const { return inNowMS - mStartMS >= transactionTimeoutMS; }
    // The whole list once all parts are there.
    std::optional<RSPGetLobbyPlayers> TryComplete(const RSPGetLobbyPlayers& inPart);

private:
    const int16_t mID, mTotal;
    const int64_t mStartMS;
    std::map<int16_t, RSPGetLobbyPlayers> mMessages; // by their place
};

class LobbyData {
public:
    LobbyData(int64_t inID, std::string inCode, std::string inOwnPlayfabID)
        : lobbyID(inID), lobbyUniqueCode(std::move(inCode)), mOwnPlayfabID(std::move(inOwnPlayfabID)) {}

    const int64_t lobbyID;
    const std::string lobbyUniqueCode; // whoever has it can join

    LobbyStatus GetLobbyStatus() const { return mPong.lobbyStatus; }
    bool CanHostStart() const { return mPong.canHostStart; }
    bool HasLobbyStarted() const { return GetLobbyStatus() > LobbyStatus::Starting; }
    bool HasLobbyFinished() const { return HasLobbyStarted() && GetLobbyStatus() != LobbyStatus::Running; }
    const std::vector<LobbyPlayer>& GetPlayers() const { return mPlayers; }
    const LobbyPlayer* GetClientPlayer() const; // null until the players are known
    const std::vector<LobbyParameter>& GetParameters() const { return mParameters; }
    const std::vector<LobbyChatEntry>& GetChat() const { return mChat; }
    int64_t GetLastUpdateDateUTCMS() const { return mLastUpdateTimeUTCMS; } // when the server was heard last

private:
    friend class LobbyManager;

    const LobbyPlayer* FindPlayer(int64_t inPlayerID) const;
    bool NeedsPlayers() const { return mPong.lastPlayersUpdateTimeUTCMS > mPlayersTimeUTCMS; }
    bool NeedsChat() const { return mPong.lastChatUpdateTimeUTCMS > mChatTimeUTCMS; }
    bool NeedsParameters() const { return mPong.lastParametersUpdateTimeUTCMS > mParametersTimeUTCMS; }
    bool NeedsAnything() const { return NeedsPlayers() || NeedsChat() || NeedsParameters(); }
    // Empty while parts of the list are missing.
    std::optional<RSPGetLobbyPlayers> TryComplete(const RSPGetLobbyPlayers& inPart);
    // False if it is known already.
    bool Take(const LobbyParameter& inParameter);
    // The new messages of those players who are known by now.
    std::vector<LobbyChatMessage> TakeChat();

    const std::string mOwnPlayfabID;
    PONG_Lobby mPong;
    int64_t mLastUpdateTimeUTCMS = 0;
    std::list<LobbyPlayerTransaction> mTransactions;
    std::vector<LobbyPlayer> mPlayers;
    int64_t mPlayersTimeUTCMS = -1;
    std::vector<LobbyParameter> mParameters;
    int64_t mParametersTimeUTCMS = -1;
    std::vector<LobbyChatEntry> mChat;
    std::vector<LobbyChatEntry> mNewChat; // not yet passed on to the listener
    int64_t mLastChatID = -1;
    int64_t mChatTimeUTCMS = -1;
    bool mIsSyncing = true; // until everything has been fetched once
    bool mHasToldStart = false;
};
