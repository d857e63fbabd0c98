/*
 * Keeps users by session id and bots by name in two ordered maps, and sends to them through
 * PacketAPI. Adding checks the id first and then refuses a duplicate, leaving the earlier entry in
 * place. Lists are copies of the shared pointers, so the loop in Send_AllPlayers_GamePacket
 * doesn't depend on the maps staying unchanged.
 */
#include "net/framework/PlayersAPI.h"

#include <fmt/format.h>

namespace {

template <class Map, class Key> PlayersAPI::Player Take(Map& ioMap, const Key& inKey) {
    auto found = ioMap.find(inKey);
    if (found == ioMap.end()) return nullptr;
    // The erase destroys the entry, so the pointer is moved out first and handed to the caller.
    PlayersAPI::Player player = std::move(found->second);
    ioMap.erase(found);
    return player;
}

}

bool PlayerBase::SetConnectionStatus(PlayerConnectionStatus inStatus) {
    // The exchange returns the old status, so this is true only for a change.
    // OnConnectionStatusChange isn't called from here.
    return std::exchange(mConnectionStatus, inStatus) != inStatus;
}

int64_t PlayersAPI::GetID(const Player& inPlayer) {
    if (!inPlayer) throw VAVException("Player is Null");
    int64_t id = inPlayer->GetServerPlayerID();
    if (!inPlayer->IsServerPlayerIDValid())
        throw VAVException(fmt::format("Player Invalid Server Player ID - {}", id));
    return id;
}

std::string PlayersAPI::GetBotID(const Player& inBot) {
    if (!inBot) throw VAVException("Bot is Null");
    // The base class returns an empty name, so a bot's class has to override this before it can be
    // added.
    std::string id = inBot->GetBotUniqueIdentifier();
    if (id.empty()) throw VAVException("Bot Invalid Unique Identifier - ");
    return id;
}

void PlayersAPI::AddPlayer(Player inPlayer) {
    // Read before the pointer is moved into the map.
    int64_t id = GetID(inPlayer);
    if (!mPlayers.try_emplace(id, std::move(inPlayer)).second)
        throw VAVException(fmt::format("Another Player Already Exists with Server Player ID - {}", id));
}

void PlayersAPI::AddBot(Player inBot) {
    std::string id = GetBotID(inBot);
    if (!mBots.try_emplace(id, std::move(inBot)).second)
        throw VAVException(fmt::format("Another Bot Already Exists with Unique Bot ID - {}", id));
}

std::vector<PlayersAPI::Player> PlayersAPI::GetPlayers() const {
    std::vector<Player> players;
    for (const auto& [id, player] : mPlayers)
        players.push_back(player);
    for (const auto& [id, bot] : mBots)
        players.push_back(bot);
    return players;
}
std::vector<PlayersAPI::Player> PlayersAPI::GetPlayers(PlayerType inType) const {
    std::vector<Player> players = GetPlayers();
    // Goes by the type the player reports, not by the map it is in.
    std::erase_if(players, [&](const Player& player) { return player->GetPlayerType() != inType; });
    return players;
}

PlayersAPI::Player PlayersAPI::RemovePlayer(int64_t inServerPlayerID) {
    return Take(mPlayers, inServerPlayerID);
}
PlayersAPI::Player PlayersAPI::RemoveBot(std::string_view inBotID) { return Take(mBots, inBotID); }

bool PlayersAPI::SendGamePacket(const PlayerBase& inPlayer, const MessageView& inMessage,
                                Delivery inDelivery) {
    return mPackets.Send(inMessage, {.sessionID = inPlayer.GetServerPlayerID(), .delivery = inDelivery});
}

size_t PlayersAPI::Send_AllPlayers_GamePacket(const MessageView& inMessage, Delivery inDelivery) {
    size_t count = 0;
    // A user and a bot that share session 7 are sent to separately, and count as 2 if both sends
    // succeed.
    for (const Player& player : GetPlayers())
        count += SendGamePacket(*player, inMessage, inDelivery);
    return count;
}
