#include "net/online/ClientAPI.h"

#include "server/game/GameServer.h"
#include "tests/LogLines.h"
#include "tests/net/framework/Connection.h"

#include <gtest/gtest.h>

namespace {

struct TestServer : GameServer {
    TestServer()
        : GameServer({.privateKey = Connection::Keys().privateKey,
                      .isTicketValid = [](const std::string& account,
                                          const std::string& ticket) { return ticket == "of " + account; },
                      .clock = [] { return Connection::now; }}) {
        if (!Open({.localEndPoint = {EndPoint::loopback, 0}, .hasReaderThread = false, .sendBurst = 0}))
            throw std::runtime_error("No socket");
    }
};

// A game whose player does what he is told, and notes what happens.
struct Phone : ILobbyListener {
    explicit Phone(std::string inName) : name(std::move(inName)) {
        client.TryCreateSession({.hasReaderThread = false});
    }

    const std::string name;
    std::string events; // one after the other
    ClientAPI client{Connection::ForClient()};

    void Note(const std::string& inEvent) { events += inEvent + " "; }
    std::string Take() { return std::exchange(events, ""); }
    LobbyRequest Request() {
        return {
            .onSuccess =
                [this](const LobbyData& lobby) { Note("in:" + std::to_string(lobby.GetPlayers().size())); },
            .onError = [this](Error error) { Note(std::string(NameOf(error))); },
            .listener = this};
    }
    void Login(const GameServer& /*inServer*/, uint16_t inPort, const std::string& inTicket) {
        client.TryLogin({.onComplete = [this] { Note("login"); },
                         .onError = [this](Error error) { Note(std::string(NameOf(error))); },
                         .endPoints = {"127.0.0.1"},
                         .port = inPort,
                         .playfabID = name,
                         .playfabSessionID = inTicket});
    }

    void OnLobbyStart() override { Note("start"); }
    void OnLobbyEnd() override { Note("end"); }
    void OnNewChatMessageReceived(const LobbyChatMessage& inMessage) override {
        Note(inMessage.player.playfabID + ":" + inMessage.message);
    }
    void OnPlayerJoin(const LobbyPlayer& inPlayer) override { Note("+" + inPlayer.playfabID); }
    void OnPlayerLeave(const LobbyPlayer& inPlayer) override { Note("-" + inPlayer.playfabID); }
    void OnError(Error inError) override { Note(std::string(NameOf(inError))); }
};

class ClientAPITest : public testing::Test {
protected:
    LogLines lines;
    TestServer server;
    Phone ann{"ann"}, bob{"bob"}, eve{"eve"};

    void Pass(int64_t inMilliseconds) {
        for (int64_t end = Connection::now + inMilliseconds; Connection::now < end;) {
            Connection::now += 20;
            for (Phone* phone : {&ann, &bob, &eve})
                phone->client.OnUpdate();
            server.Update();
        }
    }
    void LoginAll() {
        for (Phone* phone : {&ann, &bob, &eve})
            phone->Login(server, server.GetLocalEndPoint().port, "of " + phone->name);
        // The address is looked up on a thread, in real time.
        for (int i = 0; i < 500 && (ann.events.empty() || bob.events.empty() || eve.events.empty()); i++) {
            Pass(20);
            std::this_thread::sleep_for(std::chrono::milliseconds(1));
        }
        EXPECT_EQ(ann.Take() + bob.Take() + eve.Take(), "login login login ");
    }
};

TEST_F(ClientAPITest, TwoMeetByACodeAndStart) {
    LoginAll();
    EXPECT_TRUE(ann.client.TryCreateLobby(
        {ann.Request(), {{"home_playfab_id", "ann"}, {"away_playfab_id", "bob"}}, 1}));
    EXPECT_FALSE(ann.client.TryCreateLobby({ann.Request(), {}, 1})) << "one command after the other";
    Pass(1000);
    EXPECT_EQ(ann.Take(), "LobbyAPI_CreateLobby_Failed_InvalidArguments +ann in:1 ");
    std::string code = ann.client.GetLobbyManager().GetLobbyData()->lobbyUniqueCode;
    EXPECT_FALSE(ann.client.GetLobbyManager().StartLobby({})) << "nobody is there";

    eve.client.TryJoinLobby(code, eve.Request());
    Pass(1000);
    EXPECT_EQ(eve.Take(), "LobbyAPI_JoinLobby_Failed_Banned ") << "the match isn't hers";
    bob.client.TryJoinLobby(code, bob.Request());
    Pass(1000);
    EXPECT_EQ(bob.Take(), "+ann +bob in:2 ");
    EXPECT_EQ(ann.Take(), "+bob ");

    EXPECT_TRUE(bob.client.GetLobbyManager().SendChatMessage("Hi"));
    Pass(1000);
    EXPECT_EQ(ann.Take() + bob.Take(), "bob:Hi bob:Hi ");
    EXPECT_FALSE(bob.client.GetLobbyManager().StartLobby({})) << "only the host";
    EXPECT_TRUE(ann.client.GetLobbyManager().StartLobby([&] { ann.Note("started"); }));
    Pass(1000);
    EXPECT_EQ(bob.Take(), "start ");
    EXPECT_NE(ann.Take().find("start "), std::string::npos);

    // A phone that was away comes back from another port.
    bob.client.OnApplicationSuspension(true);
    Pass(3000);
    bob.client.OnApplicationSuspension(false);
    Pass(6000);
    EXPECT_EQ(bob.Take(), "");
    EXPECT_EQ(server.GetLobbiesCount(), 1u);
    ann.client.GetLobbyManager().LeaveLobby([&] { ann.client.TryDestroySession(); });
    Pass(1000);
    EXPECT_FALSE(ann.client.IsInSession()) << "ended from inside its own answer";
    EXPECT_EQ(bob.Take(), "-ann ");
    bob.client.TryDestroySession();
    Pass(700'000);
    EXPECT_EQ(server.GetLobbiesCount(), 0u);
    EXPECT_EQ(server.GetPlayersCount(), 1u) << "eve still says that she is there";
}

TEST_F(ClientAPITest, TheQueuePairsWhoWaits) {
    LoginAll();
    auto join = [](Phone& phone, int64_t overall) {
        return phone.client.TryJoinQueue({.onJoined = [&phone] { phone.Note("queued"); },
                                          .onLobbyEnter = phone.Request().onSuccess,
                                          .onError = phone.Request().onError,
                                          .listener = &phone,
                                          .gameModeType = 9,
                                          .playerVariables = {{"PlayerOVR", overall}}});
    };
    join(ann, 500);
    Pass(30'000);
    EXPECT_EQ(ann.Take(), "queued MatchMakingAPI_JoinQueue_Failed_Timeout_NotEnoughPlayers ");
    join(ann, 500), join(bob, 900), join(eve, 520);
    Pass(15'000);
    EXPECT_EQ(ann.Take(), "queued +ann +eve in:2 start ");
    EXPECT_EQ(eve.Take(), "queued +ann +eve in:2 start ");
    EXPECT_EQ(bob.Take(), "queued ");
}

TEST_F(ClientAPITest, AWrongTicketAndASilentServer) {
    ann.Login(server, server.GetLocalEndPoint().port, "of bob");
    bob.Login(server, 9, "of bob");
    for (int i = 0; i < 100 && ann.events.empty(); i++) {
        Pass(20);
        std::this_thread::sleep_for(std::chrono::milliseconds(1));
    }
    EXPECT_EQ(ann.Take(), "AuthAPI_InvalidSessionID ");
    Pass(11'000);
    EXPECT_EQ(bob.Take(), "ResolverAPI_NoAvailableEndPoints ");
    EXPECT_EQ(server.GetPlayersCount(), 0u);
}

}
