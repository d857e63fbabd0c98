/*
 * Plays login, lobbies, the queue and whole matches with several clients against a game server in
 * the same process, over loopback sockets and a clock that the tests move on by hand. Each client
 * sits in a Phone, which writes its callbacks one after the other into a string; a test lets time
 * pass and then takes and compares that string. Nothing happens between the ends unless their
 * updates are called, which is the work of the fixture's Pass. A match needs a login and a started
 * lobby first, and then a Game on top of each Phone. The last test needs no network: it converts a
 * club and checks which changes to it are noticed.
 */
#include "net/online/ClientAPI.h"

#include "backend/SaveData.h"
#include "club/SquadUserData.h"
#include "club/TeamUserData.h"
#include "net/messages/LobbyParameters.h"
#include "net/online/MatchNetworkManager.h"
#include "server/game/GameServer.h"
#include "tests/LogLines.h"
#include "tests/net/framework/Connection.h"

#include <gtest/gtest.h>

namespace {

// A ticket is valid if it reads "of " and the account, so "of ann" lets in ann and nobody else.
// The clock is the one that Pass moves on, so the server's time limits run in simulated time too.
struct TestServer : GameServer {
    std::vector<std::string> results;

    TestServer()
        : GameServer({.privateKey = Connection::Keys().privateKey,
                      .isTicketValid = [](const std::string& account,
                                          const std::string& ticket) { return ticket == "of " + account; },
                      .onResult =
                          [this](const MultiplayerMatchEnd& result, bool hasMismatch) {
                              const TrimmedMatchHistory& match = *result.matchHistoryEntry;
                              // Becomes for example "2:0 true": the score that counts, and whether
                              // there was a mismatch.
                              results.push_back(
                                  fmt::format("{}:{} {}", match.homeScore, match.awayScore, hasMismatch));
                          },
                      .playAgain =
                          [](const RefereedMatch& match) {
                              // Every replay ends with two goals for the home side and the default
                              // for the other, whatever the players have claimed. A test can thus
                              // tell the server's score from theirs.
                              return TrimmedMatchHistory{.homePlayfabID = match.playfabIDs[0],
                                                         .awayPlayfabID = match.playfabIDs[1],
                                                         .homeScore = 2};
                          },
                      .clock = [] { return Connection::now; }}) {
        // The system picks a free port for 0; the tests ask for it with GetLocalEndPoint. Without
        // a socket the exception ends the test while its fixture is being built.
        if (!Open({.localEndPoint = {EndPoint::loopback, 0}, .hasReaderThread = false, .sendBurst = 0}))
            throw std::runtime_error("No socket");
    }
};

// A game whose player does what the test says, and notes what happens.
struct Phone : ILobbyListener {
    explicit Phone(std::string inName) : name(std::move(inName)) {
        client.TryCreateSession({.hasReaderThread = false});
    }

    const std::string name;
    // Declared before the client and therefore destroyed after it: a callback during the client's
    // destruction still finds the string.
    std::string events; // one after the other
    ClientAPI client{Connection::ForClient()};

    void Note(const std::string& inEvent) { events += inEvent + " "; }
    // Empties the string, so that each expectation covers only what has happened since the last
    // call.
    std::string Take() { return std::exchange(events, ""); }
    // The callbacks and the listener point to this phone, so it has to stay where it is as long as
    // its client can call them.
    LobbyRequest Request() {
        return {
            .onSuccess =
                [this](const LobbyData& lobby) { Note("in:" + std::to_string(lobby.GetPlayers().size())); },
            .onError = [this](Error error) { Note(std::string(NameOf(error))); },
            .listener = this};
    }
    // Only starts the login. Success or error is noted in a later update, which is why callers go
    // on updating until events is no longer empty.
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
    void OnParameterUpdate(const LobbyParameter& inParameter) override {
        // Parameters that belong to the match are left out, so the expected texts hold only those
        // that a test sets for itself.
        if (!LobbyParameters::IsOfMatch(inParameter.key)) Note(inParameter.key + "=" + inParameter.value);
    }
    void OnPlayerJoin(const LobbyPlayer& inPlayer) override { Note("+" + inPlayer.playfabID); }
    void OnPlayerLeave(const LobbyPlayer& inPlayer) override { Note("-" + inPlayer.playfabID); }
    void OnError(Error inError) override { Note(std::string(NameOf(inError))); }
};

void IgnoreError(Error) {}

class ClientAPITest : public testing::Test {
protected:
    LogLines lines;
    TestServer server;
    // Declared after the server, so the phones are destroyed while it still exists.
    Phone ann{"ann"}, bob{"bob"}, eve{"eve"};

    // Runs in steps of 20 ms and doesn't wait in real time: 1000 ms are 50 rounds, and 50 ms would
    // become 60. In each round the clients go before the server. Only the three phones of the
    // fixture are updated; any other has to be updated by its test.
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
            // Each turn is 20 ms for the clients and at least 1 ms for the thread that looks up
            // the address. If someone has no answer after 500 turns, the comparison below fails.
            Pass(20);
            std::this_thread::sleep_for(std::chrono::milliseconds(1));
        }
        EXPECT_EQ(ann.Take() + bob.Take() + eve.Take(), "login login login ");
    }
    // Afterwards both are in a started lobby and their notes are empty. Ann creates the lobby and
    // so is the host, but she plays away: Bob is team 0 and Ann team 1 in the matches below.
    void MeetForMatch() { // Bob is at home
        LoginAll();
        ann.client.TryCreateLobby(
            {ann.Request(), {{"home_playfab_id", "bob"}, {"away_playfab_id", "ann"}}, 1});
        Pass(1000);
        bob.client.TryJoinLobby(ann.client.GetLobbyManager().GetLobbyData()->lobbyUniqueCode, bob.Request());
        Pass(6000);
        ann.client.GetLobbyManager().StartLobby({});
        Pass(1000);
        ann.Take(), bob.Take();
    }
};

TEST_F(ClientAPITest, TwoMeetByACodeAndStart) {
    LoginAll();
    EXPECT_TRUE(ann.client.TryCreateLobby(
        {ann.Request(),
         {{"home_playfab_id", "ann"}, {"away_playfab_id", "bob"}, {"match_type", "SuperCupMatch"}},
         1}));
    EXPECT_FALSE(ann.client.TryCreateLobby({ann.Request(), {}, 1})) << "one command after the other";
    Pass(1000);
    // The second request is refused on the spot, while the first still waits for the server. That
    // is why the error stands before Ann's own entry.
    EXPECT_EQ(ann.Take(), "LobbyAPI_CreateLobby_Failed_InvalidArguments +ann in:1 ");
    std::string code = ann.client.GetLobbyManager().GetLobbyData()->lobbyUniqueCode;
    EXPECT_FALSE(ann.client.GetLobbyManager().StartLobby({})) << "nobody is there";

    eve.client.TryJoinLobby(code, eve.Request());
    Pass(1000);
    // The lobby names ann and bob as its two sides, so a third player is turned away even with the
    // right code and a free place.
    EXPECT_EQ(eve.Take(), "LobbyAPI_JoinLobby_Failed_Banned ") << "the match isn't hers";
    // Ann sends Bob the code from another app on her phone.
    ann.client.OnApplicationSuspension(true);
    Pass(45'000);
    ann.client.OnApplicationSuspension(false);
    Pass(6000);
    bob.client.TryJoinLobby(code, bob.Request());
    Pass(1000);
    EXPECT_EQ(bob.Take(), "+ann +bob in:2 ");
    EXPECT_EQ(ann.Take(), "+bob ");

    EXPECT_TRUE(bob.client.GetLobbyManager().SendChatMessage("Hi"));
    LatencySimulator& connection = bob.client.GetSocket().GetLatencySimulator();
    // For a second Bob receives nothing but can still send. His message arrives, its answer is
    // lost, and he sends it again; the server must recognise the repetition, or "Hi" would appear
    // twice on each phone.
    connection.Setup(LatencySimulator::Mode::OnReceive, 0, 0);
    connection.SetLoss(1);
    Pass(1000);
    connection.SetLoss(0);
    Pass(6000);
    EXPECT_EQ(ann.Take() + bob.Take(), "bob:Hi bob:Hi ") << "once, though he has lost the answer";
    EXPECT_FALSE(bob.client.GetLobbyManager().StartLobby({})) << "only the host";
    EXPECT_TRUE(ann.client.GetLobbyManager().StartLobby([&] { ann.Note("started"); }));
    Pass(1000);
    EXPECT_EQ(bob.Take(), "start ");
    // Ann also notes "started" from her own callback, and the order of the two isn't fixed here.
    // The space in "start " matters: "started " doesn't contain it.
    EXPECT_NE(ann.Take().find("start "), std::string::npos);

    // A phone that was away comes back from another port.
    bob.client.OnApplicationSuspension(true);
    Pass(3000);
    bob.client.OnApplicationSuspension(false);
    Pass(6000);
    EXPECT_EQ(bob.Take(), "");
    EXPECT_EQ(server.GetLobbiesCount(), 1u);
    // Destroys the session while the client is still working on the answer that ran this callback.
    // The client has to survive that.
    ann.client.GetLobbyManager().LeaveLobby([&] { ann.client.TryDestroySession(); });
    Pass(1000);
    EXPECT_FALSE(ann.client.IsInSession()) << "ended from inside its own answer";
    EXPECT_EQ(bob.Take(), "end ") << "nobody begins a match alone";
    bob.client.TryDestroySession();
    // Ann and Bob have ended their sessions, while Pass goes on updating Eve's client through all
    // 35,000 rounds. So she alone is still counted.
    Pass(700'000);
    EXPECT_EQ(server.GetLobbiesCount(), 0u);
    EXPECT_EQ(server.GetPlayersCount(), 1u) << "eve still says that she is there";
}

TEST_F(ClientAPITest, TheLogTellsOfPacketsOnWish) {
    // The flag is on only while Carl's phone is built, yet the expected lines come from his login
    // afterwards: a client keeps the choice it was created with. The phones of the fixture were
    // built before and aren't affected.
    ClientAPI::tracePackets = true;
    Phone carl("carl");
    ClientAPI::tracePackets = false;
    carl.Login(server, server.GetLocalEndPoint().port, "of carl");
    for (int i = 0; i < 500 && carl.events.empty(); i++) {
        // Pass doesn't know Carl, so his client is updated here.
        carl.client.OnUpdate();
        Pass(20);
        std::this_thread::sleep_for(std::chrono::milliseconds(1));
    }
    EXPECT_EQ(carl.Take(), "login ");
    auto has = [&](std::string_view text) {
        return std::ranges::any_of(lines,
                                   [&](const std::string& line) { return line.find(text) != line.npos; });
    };
    EXPECT_TRUE(has("[PacketTracer] Sending Packet - Message Type - AUTH_request - Packet Type - Auth"));
    EXPECT_TRUE(
        has("[PacketTracer] Reading Packet - Message Type - AUTH_response_Success - Packet Type - Game"));
}

// Bob's message that he leaves is lost, and the lobby ends before he sends it again.
TEST_F(ClientAPITest, WhoLeavesWhileALobbyEndsHasLeft) {
    LoginAll();
    LatencySimulator& connection = bob.client.GetSocket().GetLatencySimulator();
    connection.Setup(LatencySimulator::Mode::OnSend, 0, 0);
    // Shifts the moment at which the lobby ends in steps of one second, so that Bob's regular
    // messages are met at different points. Each turn uses a new lobby, so Bob must really be out
    // of the last one before he can join.
    for (int64_t sinceSignOfLife : {0, 1000, 2000, 3000, 4000}) {
        ann.client.TryCreateLobby({ann.Request(), {{"match_type", "FriendlyMatch"}}, 5});
        Pass(1000);
        bob.client.TryJoinLobby(ann.client.GetLobbyManager().GetLobbyData()->lobbyUniqueCode, bob.Request());
        Pass(6000);
        ann.client.GetLobbyManager().StartLobby([] {});
        Pass(6000 + sinceSignOfLife);
        bob.Take();
        ann.client.GetLobbyManager().LeaveLobby([] {});
        // Everything Bob sends in the next 100 ms is dropped, including his wish to leave, while
        // Ann's reaches the server and ends the lobby. Bob must then get exactly one "left", with
        // neither an error nor an "end".
        connection.SetLoss(1);
        bob.client.GetLobbyManager().LeaveLobby([&] { bob.Note("left"); });
        Pass(100);
        connection.SetLoss(0);
        Pass(8000);
        EXPECT_EQ(bob.Take(), "left ") << sinceSignOfLife;
    }
}

TEST_F(ClientAPITest, TheHostChoosesWithWhom) {
    LoginAll();
    ann.client.TryCreateLobby({ann.Request(), {{"match_type", "FriendlyMatch"}}, 5});
    Pass(2000);
    LobbyManager &host = ann.client.GetLobbyManager(), &guest = bob.client.GetLobbyManager();
    std::string code = host.GetLobbyData()->lobbyUniqueCode;
    auto join = [&] {
        bob.client.TryJoinLobby(code, bob.Request());
        Pass(3000);
    };
    join();
    ann.Take(), bob.Take();

    EXPECT_TRUE(host.UpdateLobbyParameter("ball", "red"));
    EXPECT_TRUE(host.UpdateLobbyParameter("home_playfab_id", "eve"));
    Pass(3000);
    EXPECT_EQ(bob.Take(), "ball=red ");
    // A missing event would prove nothing, as the phones leave out parameters of the match. The
    // count does: there are match_type and ball, and home_playfab_id was not added.
    ASSERT_EQ(guest.GetLobbyData()->GetParameters().size(), 2u) << "what the match is stays";
    // True says only that the request is on its way. The server ignores it from a guest, so Ann
    // notes nothing but her own change of the ball.
    EXPECT_TRUE(guest.KickPlayer("ann"));
    Pass(3000);
    EXPECT_EQ(ann.Take() + bob.Take(), "ball=red ") << "only the host may";

    EXPECT_TRUE(host.KickPlayer("bob"));
    Pass(3000);
    EXPECT_EQ(ann.Take(), "-bob ");
    // Who is kicked out learns of it through this error. He may come back with the same code, as
    // the next lines show; after a ban the same attempt fails.
    EXPECT_EQ(bob.Take(), "LobbyAPI_StartLobby_Failed_LobbyFailToStart ");
    join();
    EXPECT_EQ(ann.Take(), "+bob ");
    EXPECT_TRUE(host.BanPlayer("bob"));
    Pass(3000);
    bob.Take();
    join();
    EXPECT_EQ(bob.Take(), "LobbyAPI_JoinLobby_Failed_Banned ");
    bob.client.GetLobbyManager().TryGetLobby(
        [&](const std::optional<std::string>& found) { bob.Note(found.value_or("nowhere")); }, &IgnoreError);
    // The result may be dereferenced because Ann is still in her lobby. Bob gets an empty one
    // after his ban and notes "nowhere".
    ann.client.GetLobbyManager().TryGetLobby(
        [&](const std::optional<std::string>& found) { ann.Note(*found == code ? "there" : "elsewhere"); },
        &IgnoreError);
    Pass(3000);
    EXPECT_EQ(ann.Take() + bob.Take(), "-bob there nowhere ");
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
    LeaveQueueRequest leave{.onLeft = [&] { ann.Note("left"); }, .onError = ann.Request().onError};
    // The timeout has already taken Ann out of the queue. The refusal is returned and also
    // reported to onError at once, without any time passing.
    EXPECT_EQ(ann.client.TryLeaveQueue(leave), LeaveQueueResponse::Failed_NotInQueue);
    EXPECT_EQ(ann.Take(), "MatchMakingAPI_LeaveQueueStart_Failed_NotInQueue ");
    join(ann, 500);
    Pass(1000);
    EXPECT_EQ(ann.client.TryLeaveQueue(leave), LeaveQueueResponse::Success);
    Pass(1000);
    // With 520 Bob is close enough to Ann's 500, as Eve's pairing below shows. That he stays alone
    // proves that Ann has really left the queue.
    join(bob, 520);
    Pass(15'000);
    EXPECT_EQ(ann.Take(), "queued left ");
    EXPECT_EQ(bob.Take(), "queued ");
    bob.client.TryLeaveQueue({[] {}, [](Error) {}});
    Pass(1000);
    // Ann and Eve are 20 apart and are paired; Bob is 380 away from the nearest of them and goes
    // on waiting. A lobby from the queue starts by itself, without a call of StartLobby.
    join(ann, 500), join(bob, 900), join(eve, 520);
    Pass(15'000);
    EXPECT_EQ(ann.Take(), "queued +ann +eve in:2 start ");
    EXPECT_EQ(eve.Take(), "queued +ann +eve in:2 start ");
    EXPECT_EQ(bob.Take(), "queued ");
}

TEST_F(ClientAPITest, AnOpponentFromTheQueueVanishes) {
    LoginAll();
    auto join = [this] {
        for (Phone* phone : {&ann, &bob})
            phone->client.TryJoinQueue(
                {.onJoined = [phone] { phone->Note("queued"); },
                 .onLobbyEnter = phone->Request().onSuccess,
                 .onError = phone->Request().onError,
                 .listener = phone,
                 .gameModeType = 9,
                 .playerVariables = {{"PlayerOVR", int64_t{phone == &ann ? 500 : 520}}}});
        // Stops as soon as Bob is queued, within a second at most, so that the test can act before
        // a pairing is announced to him. Ann's notes are left for the expectations further down.
        for (int i = 0; i < 50 && bob.events.empty(); i++)
            Pass(20);
        EXPECT_EQ(bob.Take(), "queued ");
    };
    join();
    Pass(2000);
    bob.client.TryLeaveQueue({[] {}, &IgnoreError}); // before he is told that Ann was found
    Pass(10'000);
    // Ann does enter the lobby, but nobody is in it yet, hence "in:0". As Bob never comes, the
    // lobby fails instead of starting.
    EXPECT_EQ(ann.Take(), "queued in:0 LobbyAPI_StartLobby_Failed_LobbyFailToStart ");
    join();
    bob.client.GetSocket().GetLatencySimulator().Setup(LatencySimulator::Mode::OnSend, 0, 0);
    // From here on Bob can hear but not be heard, as if his phone had vanished. The lobby first
    // shows both players without starting; later Bob is removed and Ann is told that it failed.
    bob.client.GetSocket().GetLatencySimulator().SetLoss(1);
    Pass(20'000);
    EXPECT_EQ(ann.Take(), "queued +ann +bob in:2 ");
    Pass(30'000);
    EXPECT_EQ(ann.Take(), "-bob LobbyAPI_StartLobby_Failed_LobbyFailToStart ");
    EXPECT_EQ(server.GetLobbiesCount(), 0u);
}

TEST_F(ClientAPITest, AWrongTicketAndASilentServer) {
    ann.Login(server, server.GetLocalEndPoint().port, "of bob");
    // Bob's ticket is right, but the port isn't the server's. The loop below waits for Ann's
    // refusal only; Bob's client gives up by itself in the 11 seconds after it.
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

// While the server is looked for, Ann tells Bob in another app that she is coming.
TEST_F(ClientAPITest, AnAbsenceDoesntEndTheLogin) {
    ann.Login(server, server.GetLocalEndPoint().port, "of ann");
    ann.client.OnUpdate();
    ann.client.OnApplicationSuspension(true);
    // The clock jumps without a single update, unlike in Pass. A login without an answer fails
    // within 13 seconds in the test above, so these 45 must not count as time spent waiting.
    Connection::now += 45'000;
    ann.client.OnApplicationSuspension(false);
    for (int i = 0; i < 500 && ann.events.empty(); i++) {
        Pass(20);
        std::this_thread::sleep_for(std::chrono::milliseconds(1));
    }
    EXPECT_EQ(ann.Take(), "login ");
}

// A match without a pitch: a clock and the orders that have come.
struct Game {
    // The callbacks hold the address of this object, so a Game must neither be moved nor die
    // before its network manager.
    explicit Game(Phone& ioPhone)
        : phone(ioPhone), network(ioPhone.client.GetPackets(),
                                  {.getTime =
                                       [this] {
                                           // Counts how often the manager asks for the time, which
                                           // it does for each update. The test of the break waits
                                           // for this number to change.
                                           updates++;
                                           return time;
                                       },
                                   .addOrder =
                                       [this](std::shared_ptr<BaseStrategyOrder> order) {
                                           // An order of another kind would throw std::bad_cast
                                           // here. Each order is noted as team and tactics with a
                                           // space behind it, for example "1/7 ", so counting
                                           // spaces counts orders.
                                           auto& change = dynamic_cast<TacticsChangeOrder&>(*order);
                                           orders += fmt::format("{}/{} ", change.teamID, change.id);
                                       },
                                   .onLobbyNotFound = [this] { phone.Note("gone"); }}) {}

    // Only sends the order. It appears in orders when the network hands it back through addOrder,
    // the player's own orders included.
    void Order(int inTeam, int inTactics) {
        auto order = std::make_shared<TacticsChangeOrder>();
        order->teamID = inTeam;
        order->id = inTactics;
        network.SendOrder(order);
    }
    void AskReady(ReadyCheck inCheck) {
        network.AskReady(inCheck, [this, inCheck] { phone.Note(std::string(NameOf(inCheck))); });
    }
    // Sends what this player claims the result to be. The ids match the sides in MeetForMatch; the
    // away score keeps its default.
    void Post(int inHomeScore) {
        MatchCompleteResultMessage_Client result;
        result.resultsRequest = std::make_shared<MultiplayerMatchEnd>();
        auto& match = result.resultsRequest->matchHistoryEntry = std::make_shared<TrimmedMatchHistory>();
        match->homePlayfabID = "bob";
        match->awayPlayfabID = "ann";
        match->homeScore = inHomeScore;
        network.PostResult(result, [this] { phone.Note("posted"); });
    }

    Phone& phone;
    MatchNetworkManager network;
    float time = 0;
    int updates = 0; // number of updates sent
    std::string orders;
};

TEST_F(ClientAPITest, AMatchOverABadConnection) {
    MeetForMatch();
    for (Phone* phone : {&ann, &bob}) {
        LatencySimulator& simulator = phone->client.GetSocket().GetLatencySimulator();
        simulator.Setup(LatencySimulator::Mode::OnSend, 150, 250);
        simulator.SetLoss(0.2);
    }

    Game home(bob), away(ann);
    std::vector<int32_t> seeds;
    for (Game* game : {&home, &away}) {
        auto club = std::make_shared<NetworkSaveData>();
        // The sides get different formations, so that each can tell its opponent's club from its
        // own.
        club->teamUserData.formationID = game == &home ? 7 : 8;
        club->squadUserData.startingEleven.resize(11);
        club->squadUserData.reserveFootballers.resize(25);
        auto onOpponent = [&, game](const OpponentSaveDataSetup_Server& setup) {
            seeds.push_back(setup.seed);
            EXPECT_EQ(setup.homePlayfabID, "bob");
            EXPECT_EQ(setup.opponentSaveData->teamUserData.formationID, game == &home ? 8 : 7);
            EXPECT_EQ(setup.opponentSaveData->squadUserData.reserveFootballers.size(), 25u);
        };
        // The callback runs during Pass, when this turn of the loop is over. So it copies
        // onOpponent and game, and onOpponent in turn holds game by value; the rest it refers to
        // lives until the end of the test.
        game->network.SendClub(club, [=] { game->network.AwaitOpponent(onOpponent); });
    }
    Pass(30'000);
    ASSERT_EQ(seeds.size(), 2u);
    EXPECT_EQ(seeds[0], seeds[1]);

    home.AskReady(ReadyCheck::MatchIntroReady);
    Pass(10'000);
    EXPECT_EQ(bob.Take(), "") << "one after the other isn't fair";
    away.AskReady(ReadyCheck::MatchIntroReady);
    Pass(10'000);
    EXPECT_EQ(ann.Take() + bob.Take(), "MatchIntroReady MatchIntroReady ");

    // Both games get all orders in the same sequence, and nobody can give orders for the other side. Answers
    // that arrive after the question was repeated come twice.
    bob.client.GetSocket().GetLatencySimulator().Setup(LatencySimulator::Mode::OnSend, 200, 1500);
    home.network.StartUpdates(), away.network.StartUpdates();
    for (int i = 0; i < 20; i++) {
        home.Order(0, i), away.Order(1, i);
        // Away is team 1 and here gives an order for team 0. It must reach neither game, so 20
        // rounds with two valid orders each leave exactly 40.
        if (i == 5) away.Order(0, 99);
        for (Game* game : {&home, &away})
            if (game->time + 0.3f < game->network.GetAllowedMaxSimulationTime()) game->time += 0.3f;
        Pass(500);
    }
    Pass(30'000);
    EXPECT_EQ(home.orders, away.orders);
    EXPECT_EQ(std::ranges::count(home.orders, ' '), 40);
    EXPECT_EQ(home.orders.find("99"), home.orders.npos);
    EXPECT_GT(home.network.GetMatchTime(), 2) << "though it waits for orders";
    bob.client.GetSocket().GetLatencySimulator().Setup(LatencySimulator::Mode::OnSend, 150, 250);

    // One player is gone in the break: the other one goes on.
    home.AskReady(ReadyCheck::HalfTimeStart), away.AskReady(ReadyCheck::HalfTimeStart);
    Pass(3000);
    away.network.Stop();
    Pass(7000);
    EXPECT_EQ(home.network.GetStatus(1), PlayerConnectionStatus::Disconnected);
    EXPECT_EQ(ann.Take() + bob.Take(), "HalfTimeStart HalfTimeStart ");
    // Before the match a check waited until both had asked. Now the other side counts as
    // disconnected, so one question is enough.
    home.AskReady(ReadyCheck::HalfTimeReady);
    Pass(7000);
    EXPECT_EQ(bob.Take(), "HalfTimeReady ");

    // He comes back, and both play to the end.
    away.network.StartUpdates();
    // Both jump as far as they are allowed to, up to minute 90. The limit of 1000 turns ends the
    // test even if one of them gets stuck.
    for (int i = 0; i < 1000 && std::min(home.time, away.time) < 90; i++) {
        for (Game* game : {&home, &away})
            game->time = std::min(90.0f, game->network.GetAllowedMaxSimulationTime());
        Pass(500);
    }
    Pass(3000);

    home.Post(2);
    Pass(10'000);
    // One claim alone isn't confirmed; the server waits for the other player's.
    EXPECT_EQ(bob.Take(), "");
    away.Post(1);
    // The server plays the match again on a thread.
    for (int i = 0; i < 500 && (ann.events.empty() || bob.events.empty()); i++) {
        Pass(1000);
        std::this_thread::sleep_for(std::chrono::milliseconds(1));
    }
    EXPECT_EQ(ann.Take() + bob.Take(), "posted posted ");
    // The claims 2 and 1 for the home side contradict each other, hence "true", and the score is
    // that of the server's replay.
    EXPECT_EQ(server.results, std::vector<std::string>{"2:0 true"});
    home.network.CheckResult([&](std::optional<bool> hasWon) { bob.Note(*hasWon ? "won" : "lost"); });
    Pass(5000);
    home.network.Stop(), away.network.Stop();
    // Such a check has to work even after the updates have been stopped.
    home.AskReady(ReadyCheck::MatchResults), away.AskReady(ReadyCheck::MatchResults);
    Pass(20'000);
    EXPECT_EQ(bob.Take(), "won MatchResults ");

    // They can still chat, but nobody else can join the lobby.
    eve.client.TryJoinLobby(ann.client.GetLobbyManager().GetLobbyData()->lobbyUniqueCode, eve.Request());
    ann.client.GetLobbyManager().SendChatMessage("Nice!");
    Pass(20'000);
    EXPECT_EQ(bob.Take() + eve.Take(), "ann:Nice! LobbyAPI_JoinLobby_Failed_LobbyNotFound ");
    ann.client.TryDestroySession(), bob.client.TryDestroySession();
    Pass(70'000);
    EXPECT_EQ(server.GetLobbiesCount(), 0u);
}

// The server still remembers the messages of the player's previous game.
TEST_F(ClientAPITest, WhoSoonPlaysAgainIsHeardAtOnce) {
    for (int match = 0; match < 2; match++) {
        MeetForMatch();
        auto club = std::make_shared<NetworkSaveData>();
        club->squadUserData.reserveFootballers.resize(25);
        Game home(bob);
        home.network.SendClub(club, [&] { bob.Note("sent"); });
        Pass(1000);
        EXPECT_EQ(bob.Take(), "sent ");
        for (Phone* phone : {&ann, &bob}) {
            // Sent directly and followed at once by the end of the session, so nobody waits for an
            // answer. The new sessions let MeetForMatch log in again in the second turn, where the
            // club must get through within the same second as in the first.
            phone->client.GetPackets().Send(ORDLeaveLobby());
            phone->client.TryDestroySession();
            phone->client.TryCreateSession({.hasReaderThread = false});
        }
    }
}

// Otherwise an order given in the break would change minutes that both have already seen.
TEST_F(ClientAPITest, TheBreakBeginsWhereTheGamesStand) {
    MeetForMatch();
    Game home(bob);
    // Returns right after the next update has asked for the time. It would never end without
    // updates, so StartUpdates has to come first.
    auto awaitUpdate = [&] {
        for (int sent = home.updates; home.updates == sent;)
            Pass(20);
    };
    LatencySimulator& connection = bob.client.GetSocket().GetLatencySimulator();
    home.network.StartUpdates();
    home.time = 1;
    awaitUpdate();
    // This update is delayed: before it arrives, the server hears that Bob has reached the break.
    connection.Setup(LatencySimulator::Mode::OnSend, 200, 200);
    awaitUpdate();
    // Without the delay the question for the break overtakes the update sent before it. That one
    // still says 1 and arrives last, but it must not set the match back from 1.2.
    connection.Setup(LatencySimulator::Mode::OnSend, 0, 0);
    home.time = 1.2f;
    home.AskReady(ReadyCheck::HalfTimeStart);
    Pass(2000);
    EXPECT_EQ(home.network.GetMatchTime(), 1.2f);
}

TEST(NetworkSaveDataTest, AClubComesBackAsItWas) {
    SaveData club;
    club.teamUserData = std::make_shared<TeamUserData>();
    club.teamUserData->primaryColor = std::make_shared<ColorClass>(1, 0.5f, 0);
    club.teamUserData->teamNationality = Nationality::Country::England;
    club.teamUserData->formationID = 3;
    // Without roles the conversion has to cope with a null pointer.
    club.teamUserData->teamRoles.reset();
    club.squadUserData = std::make_shared<SquadUserData>();
    auto footballer = std::make_shared<FootballerUserData>();
    footballer->id = 1234;
    footballer->ovr01 = 0.3f;
    footballer->fTrend = {FootballerUserData::FootballerMatchForm::Top};
    footballer->pState = ProState::Locked;
    club.squadUserData->startingEleven = {footballer};
    auto back = NetworkDataUtilities::ToPlayfabData(NetworkDataUtilities::ToNetworkData(club));
    EXPECT_EQ(back->teamUserData->formationID, 3);
    EXPECT_EQ(back->teamUserData->teamNationality, Nationality::Country::England);
    // Colours travel as whole numbers up to 255: 0.5 becomes 127.5, is cut to 127 and comes back
    // as about 0.498.
    EXPECT_NEAR(back->teamUserData->primaryColor->g, 127 / 255.0f, 1e-6f);
    const FootballerUserData& same = *back->squadUserData->startingEleven.at(0);
    EXPECT_EQ(same.id, 1234);
    EXPECT_EQ(same.ovr01, 0.3f);
    EXPECT_EQ(same.fTrend, footballer->fTrend);

    // A manipulated game could send a different club.
    struct Change {
        const char* what;
        std::function<void(NetworkSaveData&)> make;
    };
    // The club has one footballer, with id 1234, strength 0.3 and a locked pState. So 0.9, the id
    // 1235 and an active pState don't fit it, nor does 1234 as a starter and a substitute at once.
    const Change changes[] = {
        {"nothing", [](auto&) {}},
        {"one twice",
         [](auto& sent) { sent.squadUserData.subFootballers = sent.squadUserData.startingEleven; }},
        {"stronger", [](auto& sent) { sent.squadUserData.startingEleven[0].ovr01 = 0.9f; }},
        {"another club's", [](auto& sent) { sent.squadUserData.startingEleven[0].id++; }},
        {"a superstar",
         [](auto& sent) { sent.squadUserData.startingEleven[0].pState = Number(ProState::Active); }},
        {"in no slot", [](auto& sent) { sent.squadUserData.startingEleven[0].fPosID = 20; }},
        {"another formation", [](auto& sent) { sent.teamUserData.formationID = 900; }},
    };
    for (const Change& change : changes) {
        NetworkSaveData sent = NetworkDataUtilities::ToNetworkData(club);
        change.make(sent);
        // The address is that of the first entry only for "nothing", so the unchanged club must be
        // accepted and every other one refused. The loop has to go by reference for this, and each
        // turn converts the club afresh, so that changes don't add up.
        EXPECT_EQ(NetworkDataUtilities::IsClub(sent, club), &change == changes) << change.what;
    }
}

}
