#pragma once
// The players that a game server talks to: users by their session, and bots by a name of their own. Nothing
// uses it yet.
//
//     PlayersAPI players(packets);
//     players.AddPlayer(std::make_shared<MyPlayer>(session.id));
//     players.GetPlayer<MyPlayer>(from.sessionID)->SetReady();        // in a handler
//     players.Send_AllPlayers_GamePacket(HalfTime());
//
// It belongs to the thread of its PacketAPI.

#include "net/framework/PacketAPI.h"
#include "net/framework/PlayerConnectionStatus.h"

#include <map>

ENUM(PlayerType, Player, Bot)

class PlayerBase {
public:
    static constexpr int64_t invalidPlayerID = -1;

    virtual ~PlayerBase() = default;

    // False if nothing has changed.
    bool SetConnectionStatus(PlayerConnectionStatus inStatus);
    PlayerConnectionStatus GetConnectionStatus() const { return mConnectionStatus; }
    // Has to be called by whoever sets another status.
    virtual void OnConnectionStatusChange(PlayerConnectionStatus /*inNewStatus*/) {}

    int64_t GetServerPlayerID() const { return mServerPlayerID; }
    bool IsServerPlayerIDValid() const { return mServerPlayerID != invalidPlayerID; }
    PlayerType GetPlayerType() const { return mPlayerType; }
    bool IsBot() const { return mPlayerType == PlayerType::Bot; }
    bool IsPlayer() const { return mPlayerType == PlayerType::Player; }
    virtual std::string GetBotUniqueIdentifier() const { return {}; }

protected:
    // The id is that of the player's session. A bot may have none, or that of whoever plays for it.
    PlayerBase(PlayerType inType, int64_t inServerPlayerID)
        : mServerPlayerID(inServerPlayerID), mPlayerType(inType) {}

private:
    const int64_t mServerPlayerID;
    PlayerConnectionStatus mConnectionStatus = PlayerConnectionStatus::Disconnected;
    const PlayerType mPlayerType;
};

class PlayersAPI {
public:
    using Player = std::shared_ptr<PlayerBase>;

    explicit PlayersAPI(PacketAPI& inPackets) : mPackets(inPackets) {}

    // Both throw for null, for a missing id and for an id that is already taken.
    void AddPlayer(Player inPlayer);
    void AddBot(Player inBot);

    // Null if there is none. Throws std::bad_cast if there is one, but not of class T.
    template <class T = PlayerBase> std::shared_ptr<T> GetPlayer(int64_t inServerPlayerID) const {
        return As<T>(Find(mPlayers, inServerPlayerID));
    }
    template <class T = PlayerBase> std::shared_ptr<T> GetBot(std::string_view inBotID) const {
        return As<T>(Find(mBots, inBotID));
    }
    // Players, then bots.
    std::vector<Player> GetPlayers() const;
    std::vector<Player> GetPlayers(PlayerType inType) const;

    // Return the one that was removed, or null.
    Player RemovePlayer(int64_t inServerPlayerID);
    Player RemoveBot(std::string_view inBotID);
    // The same by the player's own id; throws like AddPlayer.
    Player RemovePlayer(const Player& inPlayer) { return RemovePlayer(GetID(inPlayer)); }
    Player RemoveBot(const Player& inBot) { return RemoveBot(GetBotID(inBot)); }
    void ClearPlayers() { mPlayers.clear(); }
    void ClearBots() { mBots.clear(); }

    size_t GetPlayersCount() const { return mPlayers.size(); }
    size_t GetBotsCount() const { return mBots.size(); }
    size_t GetTotalCount() const { return mPlayers.size() + mBots.size(); }
    size_t GetPlayersCount(PlayerType inType) const { return GetPlayers(inType).size(); }

    // False if the session is gone.
    bool SendGamePacket(const PlayerBase& inPlayer, const MessageView& inMessage,
                        Delivery inDelivery = Delivery::Quick);
    // Sends to bots as well. Returns how many have a session.
    size_t Send_AllPlayers_GamePacket(const MessageView& inMessage, Delivery inDelivery = Delivery::Quick);

    // The message remembers when it was sent, by default now.
    template <class Message>
    bool SendGamePacketTimestamped(const PlayerBase& inPlayer, Message& ioMessage,
                                   int64_t inTimeUTCMS = Utility::GetCurrentTimeUTCMilliseconds()) {
        return mPackets.SendTimestamped(ioMessage, {.sessionID = inPlayer.GetServerPlayerID()}, inTimeUTCMS);
    }
    template <class Message>
    size_t
    Send_AllPlayers_GamePacketTimestamped(Message& ioMessage,
                                          int64_t inTimeUTCMS = Utility::GetCurrentTimeUTCMilliseconds()) {
        size_t count = 0;
        for (const Player& player : GetPlayers())
            count += SendGamePacketTimestamped(*player, ioMessage, inTimeUTCMS);
        return count;
    }

private:
    static int64_t GetID(const Player& inPlayer);
    static std::string GetBotID(const Player& inBot);
    template <class Map, class Key> static Player Find(const Map& inMap, const Key& inKey) {
        auto found = inMap.find(inKey);
        return found != inMap.end() ? found->second : nullptr;
    }
    template <class T> static std::shared_ptr<T> As(const Player& inPlayer) {
        if (!inPlayer) return nullptr;
        return {inPlayer, &dynamic_cast<T&>(*inPlayer)};
    }

    PacketAPI& mPackets;
    std::map<int64_t, Player> mPlayers;
    std::map<std::string, Player, std::less<>> mBots;
};
