/*
 * Plays 100 matches between 200 clients and one server over loopback, to find the memory a match
 * takes on the server and how many matches one core can carry. Crowd leads the games through
 * login, lobby and match start, and each stage waits for the games it depends on. Time is
 * simulated: Pass moves the shared clock, updates the games and then the server, and counts only
 * what the server's update costs.
 */
#include "bench/Bench.h"

#include "net/framework/LogsAPI.h"
#include "net/online/ClientAPI.h"
#include "net/online/MatchNetworkManager.h"
#include "server/game/GameServer.h"

#include <malloc.h>
#include <stdexcept>
#include <thread>
#include <time.h>

namespace {

constexpr int matchesCount = 100;

int64_t now = 0; // milliseconds: all games and the server have this clock

// Counts the calling thread alone, so neither sleeping nor the threads that look up addresses add
// to it.
double GetProcessorSeconds() {
    timespec time;
    clock_gettime(CLOCK_THREAD_CPUTIME_ID, &time);
    return static_cast<double>(time.tv_sec) + static_cast<double>(time.tv_nsec) * 1e-9;
}

// A game that talks to the server as in a match, and simulates nothing.
struct Game : ILobbyListener {
    Game(const std::string& inCertificate, std::string inName)
        : name(std::move(inName)), client({.certificate = inCertificate, .clock = [] { return now; }}) {
        client.TryCreateSession({.hasReaderThread = false});
    }

    // The request holds this game's address, so the game must not move while a lobby is open.
    // Crowd keeps its games behind unique_ptr, so they stay in place while mGames grows.
    LobbyRequest Enter() {
        return {.onSuccess = [this](const LobbyData&) { isIn = true; }, .onError = &Fail, .listener = this};
    }
    void StartMatch() {
        // The match clock advances by one for every 3000 ms and starts over each hour: 90,000 ms
        // give 30. The remainder stays small enough for a float to hold it exactly before the
        // division.
        match.emplace(client.GetPackets(), MatchNetworkManager::Match{.getTime = [] {
                          return static_cast<float>(now % 3'600'000) / 3000;
                      }});
        auto club = std::make_shared<NetworkSaveData>();
        club->squadUserData.startingEleven.resize(11);
        club->squadUserData.subFootballers.resize(7);
        club->squadUserData.reserveFootballers.resize(20);
        match->SendClub(club, [this] {
            match->AwaitOpponent([this](const OpponentSaveDataSetup_Server&) { match->StartUpdates(); });
        });
    }
    static void Fail(Error inError) { throw std::runtime_error(std::string(NameOf(inError))); }
    void OnError(Error inError) override { Fail(inError); }

    const std::string name;
    ClientAPI client;
    bool isLoggedIn = false, isIn = false;
    std::optional<MatchNetworkManager> match;
};

class Crowd {
public:
    Crowd() {
        if (!mServer.Open({.localEndPoint = {EndPoint::loopback, 0},
                           .hasReaderThread = false,
                           .bufferBytes = 4 << 20,
                           .sendBurst = 0}))
            throw std::runtime_error("No socket");
        for (int i = 0; i < 2 * matchesCount; i++)
            mGames.push_back(std::make_unique<Game>(mKeys.certificate, "player " + std::to_string(i)));
    }

    // Time moves in whole steps of 20 ms, so other amounts are rounded up: Pass(30) moves the
    // clock by 40.
    void Pass(int64_t inMilliseconds) {
        for (int64_t end = now + inMilliseconds; now < end;) {
            now += 20;
            for (auto& game : mGames)
                game->client.OnUpdate();
            double start = GetProcessorSeconds();
            auto before = mallinfo2();
            mServer.Update();
            auto after = mallinfo2();
            seconds += GetProcessorSeconds() - start;
            // Adds the net change in heap blocks in use and in separately mapped ones. The sums
            // are unsigned, so they become double before the subtraction; otherwise a fall in
            // memory would wrap around to a huge number.
            bytes += static_cast<double>(after.uordblks + after.hblkhd) -
                     static_cast<double>(before.uordblks + before.hblkhd);
        }
    }
    template <class Condition> void PassUntil(Condition inHolds) {
        // Gives up after 3000 rounds of 20 ms, which is one minute on the simulated clock.
        for (int i = 0; !std::ranges::all_of(mGames, inHolds); i++) {
            if (i == 3000) throw std::runtime_error("The games don't get on");
            Pass(20);
            std::this_thread::sleep_for(std::chrono::microseconds(200)); // addresses are looked up on threads
        }
    }

    void BeginAll() {
        constexpr int64_t afterLoginMS = 100; // the server limits the logins from one address
        for (auto& game : mGames) {
            game->client.TryLogin({.onComplete = [&game = *game] { game.isLoggedIn = true; },
                                   .onError = &Game::Fail,
                                   .endPoints = {"127.0.0.1"},
                                   .port = mServer.GetLocalEndPoint().port,
                                   .playfabID = game->name,
                                   .playfabSessionID = "ticket"});
            Pass(afterLoginMS);
        }
        PassUntil([](const auto& game) { return game->isLoggedIn; });
        // Games are paired by index: game 0 creates the lobby that game 1 joins, 2 the one for 3,
        // and so on.
        for (size_t i = 0; i < mGames.size(); i += 2)
            mGames[i]->client.TryCreateLobby({mGames[i]->Enter(), {}, 5});
        // The condition receives a reference to the element inside mGames, so its address gives
        // its index. Odd games have not joined yet and are passed over.
        PassUntil([this](const auto& game) { return game->isIn || (&game - mGames.data()) % 2; });
        for (size_t i = 0; i < mGames.size(); i += 2)
            mGames[i + 1]->client.TryJoinLobby(
                mGames[i]->client.GetLobbyManager().GetLobbyData()->lobbyUniqueCode, mGames[i + 1]->Enter());
        PassUntil([](const auto& game) { return game->isIn; });
        Pass(6000);
        for (size_t i = 0; i < mGames.size(); i += 2)
            mGames[i]->client.GetLobbyManager().StartLobby({});
        Pass(1000);
        for (auto& game : mGames)
            game->StartMatch();
        PassUntil([](const auto& game) { return game->match->GetMatchTime() > 0; });
    }

    double seconds = 0; // processor time, of the server alone
    double bytes = 0;   // memory of the server

private:
    // Must stay above mServer, whose initialiser reads the private key; members are initialised in
    // the order of declaration.
    const SecurityRSA::KeyPair mKeys = SecurityRSA::Generate();
    GameServer mServer{{.privateKey = mKeys.privateKey,
                        .isTicketValid = [](const std::string&, const std::string&) { return true; },
                        .clock = [] { return now; }}};
    std::vector<std::unique_ptr<Game>> mGames;
};

}

BENCH(online) {
    constexpr int measuredSeconds = 20;
    LogsAPI::Start({}); // the log lines of 200 games are kept off the output
    auto crowd = std::make_unique<Crowd>();
    crowd->BeginAll();
    // Taken before the measured rounds, so it covers what the server has gained during logins,
    // lobbies and match starts, divided among the matches.
    Bench::Print("online.match_memory", crowd->bytes / matchesCount / 1000, "kB");
    double best = 0;
    for (int round = 0; round < 3; round++) {
        crowd->seconds = 0;
        crowd->Pass(measuredSeconds * 1000);
        // 100 matches of 20 seconds are 2000 match-seconds; if the server needs 0.5 s of processor
        // time for them, one core carries 4000 matches. The best of three rounds is the least
        // disturbed one.
        best = std::max(best, matchesCount * measuredSeconds / crowd->seconds);
    }
    Bench::Print("online.matches_per_core", best, "matches");
    crowd.reset();
    LogsAPI::Stop();
}
