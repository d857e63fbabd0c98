/*
 * Checks the register of players and bots and sending to everyone in it. The first test adds,
 * finds and removes entries without sending: players are known by id, bots by name. The second
 * sends through the server to a real client and compares the number of sends reported with what
 * arrives.
 */
#include "net/framework/PlayersAPI.h"

#include "tests/LogLines.h"
#include "tests/net/framework/Connection.h"

#include <gtest/gtest.h>

namespace {

struct Guest : PlayerBase {
    explicit Guest(int64_t inID) : PlayerBase(PlayerType::Player, inID) {}
};
// The id may stay invalid because a bot is found by its name, which therefore must be neither
// empty nor taken.
struct Bot : PlayerBase {
    explicit Bot(std::string inName, int64_t inID = invalidPlayerID)
        : PlayerBase(PlayerType::Bot, inID), name(std::move(inName)) {}
    std::string GetBotUniqueIdentifier() const override { return name; }
    std::string name;
};

// Brings its own bytes, and remembers when it was sent.
struct Whistle : MessageTimestampedBase {
    static constexpr int16_t messageId = 3;
    uint8_t blows = 0;
    // The number of blows is the number of bytes, so three blows travel as three bytes and none as
    // an empty body, which the last check below relies on.
    Bytes Custom_Serialization() const { return Bytes(blows, 0xFF); }
    void Custom_Deserialization(ByteView inMessageData) {
        blows = static_cast<uint8_t>(inMessageData.size());
    }
};

}

TEST(PlayersAPITest, KnowsEachPlayerAndBotOnce) {
    Connection connection;
    PlayersAPI players(connection.server);
    auto guest = std::make_shared<Guest>(7);
    players.AddPlayer(guest);
    players.AddBot(std::make_shared<Bot>("keeper"));
    EXPECT_THROW(players.AddPlayer(nullptr), VAVException);
    EXPECT_THROW(players.AddPlayer(std::make_shared<Guest>(-1)), VAVException);
    EXPECT_THROW(players.AddPlayer(std::make_shared<Guest>(7)), VAVException);
    EXPECT_THROW(players.AddBot(std::make_shared<Bot>("")), VAVException);
    EXPECT_THROW(players.AddBot(std::make_shared<Bot>("keeper")), VAVException);

    EXPECT_EQ(players.GetPlayer(7), guest);
    EXPECT_EQ(players.GetPlayer(8), nullptr);
    EXPECT_EQ(players.GetBot<Bot>("keeper")->name, "keeper");
    // A bot of another type is an error, whereas an unknown player id gives null.
    EXPECT_THROW(players.GetBot<Guest>("keeper"), std::bad_cast);
    EXPECT_EQ(players.GetPlayers().front(), guest);
    EXPECT_EQ(players.GetPlayers(PlayerType::Bot).size(), 1u);
    EXPECT_TRUE(guest->SetConnectionStatus(PlayerConnectionStatus::Connected));
    EXPECT_FALSE(guest->SetConnectionStatus(PlayerConnectionStatus::Connected));

    // An invalid id throws; removing a valid id that is no longer there gives null.
    EXPECT_THROW(players.RemovePlayer(std::make_shared<Guest>(-1)), VAVException);
    EXPECT_EQ(players.GetPlayersCount(PlayerType::Player), 1u);
    EXPECT_EQ(players.RemovePlayer(guest), guest);
    EXPECT_EQ(players.RemovePlayer(7), nullptr);
    EXPECT_EQ(players.GetTotalCount(), 1u);
}

TEST(PlayersAPITest, SendsToEverybody) {
    LogLines lines;
    Connection connection;
    PlayersAPI players(connection.server);
    players.AddPlayer(std::make_shared<Guest>(connection.sessionID));
    players.AddPlayer(std::make_shared<Guest>(connection.sessionID + 1)); // has left
    players.AddBot(std::make_shared<Bot>("played by the guest", connection.sessionID));
    int blows = 0;
    Subscription onWhistle = connection.client.Listen<Whistle>(
        [&](const Whistle& whistle, const PacketHeader&) { blows += whistle.blows; });

    Whistle whistle;
    whistle.blows = 3;
    // The guest and the bot share a session, so the client gets the whistle twice, 2 * 3 = 6
    // blows. The player without a session isn't counted.
    EXPECT_EQ(players.Send_AllPlayers_GamePacket(whistle), 2u);
    connection.Pass(100);
    EXPECT_EQ(blows, 6);

    EXPECT_EQ(players.Send_AllPlayers_GamePacketTimestamped(whistle, 1000), 2u);
    // The time is written into the caller's own message.
    EXPECT_EQ(whistle.GetTimeStampUTCMS(), 1000);
    whistle.blows = 0;
    EXPECT_THROW(players.Send_AllPlayers_GamePacket(whistle), VAVException) << "it would be no message";
}
