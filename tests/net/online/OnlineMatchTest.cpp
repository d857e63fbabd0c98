// Two games and the game server play whole matches: both managers order whatever comes to their minds,
// packets are lost, doubled and overtake each other, phones go through tunnels, and games are killed and come
// back. Whatever happens, all three have seen the same match.

#include "backend/SaveData.h"
#include "match/session/FrameHashes.h"
#include "match/session/MatchRecord.h"
#include "net/messages/LobbyParameters.h"
#include "net/messages/OrderPayloads.h"
#include "net/online/ClientAPI.h"
#include "net/online/MatchNetworkManager.h"
#include "platform/base/RecordJson.h"
#include "server/game/GameServer.h"
#include "tests/match/FixedMatch.h"
#include "tests/match/session/SessionFixture.h"
#include "tests/net/framework/Connection.h"

namespace {

using enum MatchManager::MatchState;

// The index is the side: 0 plays at home, 1 away.
const std::array<std::string, 2> names = {"ann", "bob"};

// One side's report of the match.
struct Told {
    std::string score;
    std::vector<int32_t> frameHashes;
    uint32_t hash = 0; // of frames and events
};

// Gives the score and, after a shoot-out, one digit for each kick, first the home side's and then
// the away side's, as in "1:1 11011 10110". The digits are the numbers of ShotResult. A space
// appears only with penalties, which Play relies on to count the shoot-outs.
std::string GetScore(const TrimmedMatchHistory& inMatch) {
    std::string score = fmt::format("{}:{}", inMatch.homeScore, inMatch.awayScore);
    if (inMatch.penaltiesResult)
        for (const auto* kicks :
             {&inMatch.penaltiesResult->homeShotScored, &inMatch.penaltiesResult->awayShotScored}) {
            score += " ";
            for (PenaltiesData::ShotResult kick : *kicks)
                score += std::to_string(Number(kick));
        }
    return score;
}

// A phone whose player taps at random.
class Phone : ILobbyListener {
public:
    struct Setup {
        int side;
        std::array<std::shared_ptr<SaveData>, 2> clubs;
        uint16_t port;
        bool requiresPenalties;
        int32_t seed;
    };
    // Doubling the seed gives the two phones different numbers, also across neighbouring seeds:
    // match 3 uses 6 and 7, match 4 uses 8 and 9.
    Phone(Game& ioGame, Setup inSetup)
        : mGame(ioGame), mSetup(std::move(inSetup)), mRandom(mSetup.seed * 2 + mSetup.side) {
        TurnOn();
    }
    ~Phone() override { TurnOff(); }

    std::optional<Told> told;
    // Like the other public fields, these outlive a kill, so they include what came before it.
    std::map<int32_t, OrderPayload> orders; // by their numbers, as they have come
    int32_t matchSeed = 0, rules = 0;
    std::string lobbyCode;
    bool isLeft = false;   // the player has the result and has left
    // Negative while orders come ahead of their time. The start value is low enough for the first
    // real order to replace it.
    float lateness = -100; // by how many minutes an order came after what was shown
    int returns = 0;

    bool IsOn() const { return static_cast<bool>(mClient); }
    bool IsPlaying() const { return mMatch && mMatch->IsActive(); }

    void Host(bool inIsCup) {
        mClient->TryCreateLobby({Request(),
                                 {{"home_playfab_id", names[0]},
                                  {"away_playfab_id", names[1]},
                                  {"match_type", inIsCup ? "SuperCupMatch" : "EliteLeagueMatch"}},
                                 1});
    }
    void Join(const std::string& inCode) {
        lobbyCode = inCode;
        mClient->TryJoinLobby(inCode, Request());
    }
    void Start() {
        mClient->GetLobbyManager().StartLobby([] {});
    }

    // A loss of 1 lets nothing through. The delay ranges from a quarter of the latency to all of
    // it, so 1200 gives 300 to 1200 ms, and packets can overtake each other. TurnOn makes a new
    // client, which knows nothing of earlier disturbances.
    void Disturb(double inLoss, int32_t inLatencyMS) {
        if (!mClient) return;
        LatencySimulator& simulator = mClient->GetSocket().GetLatencySimulator();
        simulator.SetSeed(mRandom.Next(1 << 30));
        simulator.Setup(LatencySimulator::Mode::Both, inLatencyMS / 4, inLatencyMS);
        simulator.SetLoss(inLoss);
        simulator.SetDoubling(0.2);
    }

    // The saved match, the lobby code and the orders stay, and the return builds on them.
    void Kill() {
        TurnOff();
        returns++;
    }
    void TurnOn() {
        mClient = std::make_unique<ClientAPI>(Connection::ForClient());
        // Without a reader thread the client's work is done in OnUpdate, in step with the
        // simulated clock.
        mClient->TryCreateSession({.hasReaderThread = false, .bufferBytes = 1 << 20, .sendBurst = 0});
        Login();
    }
    void Login() {
        mClient->TryLogin({.onComplete =
                               [this] {
                                   // Only a phone with a saved match goes back to its lobby by
                                   // itself. After the first login the test calls Host or Join.
                                   if (mSaved) Join(lobbyCode);
                               },
                           .onError = [this](Error) { Later([this] { Login(); })(); }, // tries again
                           .endPoints = {"127.0.0.1"},
                           .port = mSetup.port,
                           .playfabID = names[mSetup.side],
                           .playfabSessionID = "ticket"});
    }

    // First the client handles what has arrived, then the work queued by its callbacks runs, and
    // then the match plays a frame.
    void OnUpdate(float inSeconds) {
        if (!mClient) return;
        mClient->OnUpdate();
        // The list is emptied before it is run. Work that queues more work, such as a repeated
        // login, thus waits for the next update instead of changing the list under the loop.
        for (auto& work : std::exchange(mWork, {}))
            work();
        if (!mMatch) return;
        // Both phones share one Game, which has room for one match. Until it is swapped back,
        // mMatch holds what the game had before, so PlayFrame and what it calls must use the
        // game's match and not mMatch.
        mGame.matchManager.swap(mMatch); // as if this were the only game in the process
        PlayFrame(inSeconds);
        mGame.matchManager.swap(mMatch);
    }

private:
    // What a game keeps of its match in case it is killed.
    struct Saved {
        MatchRecord record;
        float time;
        MatchManager::MatchState state;
        // The checks asked so far, so that after the return none is asked twice and the last one
        // can be repeated.
        std::vector<ReadyCheck> asked;
    };

    LobbyRequest Request() {
        return {.onSuccess = [this](const LobbyData& lobby) { lobbyCode = lobby.lobbyUniqueCode; },
                .onError =
                    [this](Error) {
                        if (mSaved) Later([this] { Join(lobbyCode); })(); // tries again
                    },
                .listener = this};
    }
    // Returns a function that only queues the work when called. Passed as a callback, it queues
    // once the callback fires; called on the spot, as in Later(...)(), it queues at once. Either
    // way the work runs in OnUpdate, after the client's own update and while mMatch is the phone's
    // match.
    std::function<void()> Later(std::function<void()> inWork) {
        return [this, work = std::move(inWork)] { mWork.push_back(work); };
    }

    // Sets up the network side of the match. A new match then goes on in steps: send the own club,
    // wait for the opponent's, load both. A returning phone skips these, because its record holds
    // both teams.
    void OnLobbyStart() override {
        Later([this] {
            mNetwork = std::make_unique<MatchNetworkManager>(
                mClient->GetPackets(),
                MatchNetworkManager::Match{
                    .getTime = [this] { return mMatch ? mMatch->GetCurrentTime() : 0; },
                    .getMatchState =
                        [this] { return mMatch ? mMatch->viewer.matchState : UserMatchState::WatchingMatch; },
                    .addOrder =
                        [this](std::shared_ptr<BaseStrategyOrder> order) {
                            Later([this, order] { TakeOrder(order); })();
                        },
                    .onHalfTimeStart = [this] { Ask(ReadyCheck::HalfTimeStart); },
                    .onHalfTimeReady = [this] { Ask(ReadyCheck::HalfTimeReady); },
                    .onLobbyNotFound = Later([this] { isLeft = true; })});
            if (mSaved) return Resume();
            mNetwork->SendClub(std::make_shared<NetworkSaveData>(
                                   NetworkDataUtilities::ToNetworkData(*mSetup.clubs[mSetup.side])),
                               Later([this] {
                                   mNetwork->AwaitOpponent([this](const OpponentSaveDataSetup_Server& setup) {
                                       Later([this, setup] { Load(setup); })();
                                   });
                               }));
        })();
    }

    void Load(const OpponentSaveDataSetup_Server& inSetup) {
        // A setup that comes again must not replace the match under way.
        if (mMatch) return;
        mMatch = std::make_unique<MatchManager>();
        for (int side : {0, 1}) {
            auto team = std::make_shared<Team>();
            team->isPlayerTeam = side == mSetup.side;
            // A deep copy, because both phones and the server's replay use the same save data in
            // this process. The opponent's team is built from what came over the network, as on a
            // real phone.
            team->data = team->isPlayerTeam ? std::make_shared<SaveData>(DeepCopy(*mSetup.clubs[side]))
                                            : NetworkDataUtilities::ToPlayfabData(*inSetup.opponentSaveData);
            team->data->Validate();
            team->SetPlayFabID(names[side]);
            team->squadManager.GenerateFootballers();
            team->OnStart();
            mMatch->SetupTeam(team, side);
        }
        // Both phones get the seed with the setup; it is kept for the replay at the end of Play.
        mMatch->SetRandomSeed(matchSeed = inSetup.seed);
        Ask(ReadyCheck::MatchIntroReady);
    }

    // Asks each check once. PlayFrame relies on this, since it calls here in every frame after the
    // final whistle.
    void Ask(ReadyCheck inCheck) {
        if (std::ranges::count(mAsked, inCheck)) return;
        mAsked.push_back(inCheck);
        AskAgain(inCheck);
    }
    // Asks without looking at mAsked, which a returning phone needs, as its last check is already
    // in the list. The answers drive the match: the intro begins it, half-time starts the second
    // half, completion sends the result, and the results let the player leave. HalfTimeStart has
    // no step here.
    void AskAgain(ReadyCheck inCheck) {
        mNetwork->AskReady(inCheck, Later([this, inCheck] {
                               if (inCheck == ReadyCheck::MatchIntroReady) Begin();
                               if (inCheck == ReadyCheck::HalfTimeReady)
                                   mMatch->ReadyToStartSecondHalfFromServer();
                               if (inCheck == ReadyCheck::MatchComplete) Tell();
                               if (inCheck == ReadyCheck::MatchResults) isLeft = true;
                           }));
    }

    void Begin() {
        // The match uses mNetwork without owning it, so the match has to be destroyed first; see
        // TurnOff.
        mMatch->settings = {.matchType = MatchType::SuperCupMatch,
                            .requiresPenalties = mSetup.requiresPenalties,
                            .online = Ref<OnlineMatch>(mNetwork.get())};
        // OnStart runs with the match in its place in the game, just as the frames do.
        mGame.matchManager.swap(mMatch);
        mGame.matchManager->OnStart();
        mGame.matchManager.swap(mMatch);
        mIsLoading = true;
    }

    // Continues the saved match. The record goes through bytes and back, as it would when read
    // from storage, so whatever the bytes leave out is missing here too.
    void Resume() {
        mMatch = std::make_unique<MatchManager>();
        MatchRecord record = MatchRecord::FromBytes(mSaved->record.ToBytes());
        auto teams = record.MakeTeams();
        for (int side : {0, 1})
            mMatch->SetupTeam(teams[side], side);
        mMatch->SetReconnectionData(record, mSaved->time, {});
        Begin();
    }

    void TakeOrder(const std::shared_ptr<BaseStrategyOrder>& inOrder) {
        if (!mMatch || !mMatch->IsActive()) return;
        // If a number comes again, the first order stays.
        orders.emplace(inOrder->orderID, *OrderPayloads::Write(*inOrder));
        // An order stamped 31.0 that arrives at 30.5 gives -0.5; a positive value means that the
        // moment it applies to has already been shown. A phone that has been killed no longer
        // counts, since it catches up on orders given while it was away.
        if (!returns)
            lateness = std::max(lateness, mMatch->GetCurrentTime() - inOrder->GetTimeStamp().ToFloat());
        mMatch->OnServerOrder(inOrder);
    }

    void PlayFrame(float inSeconds) {
        MatchManager& match = *mGame.matchManager;
        // Loading may take several frames. Only when it is done does the match start, and a saved
        // state is put on top of that start.
        if (mIsLoading) {
            if (!match.IsReadyToContinueStart()) return;
            mIsLoading = false;
            match.ContinueStart();
            match.StartMatch();
            if (mSaved) {
                match.ReconnetSetState(mSaved->state);
                mAsked = mSaved->asked;
            }
            match.gameTimer.Play(GameTimer::InputSource::None);
            // Each phone picks its own speed, so the two seldom show the same minute at the same
            // time.
            match.gameTimer.speed = std::array{GameTimer::Speed::Normal, GameTimer::Speed::Double,
                                               GameTimer::Speed::Skip}[static_cast<size_t>(mRandom.Next(3))];
            mNetwork->StartUpdates();
            // The phone may have been killed while waiting for an answer, so the last check is
            // asked again. The intro needs no repeat, as Begin has already run. This must come
            // after mAsked has been restored.
            if (mSaved && !mAsked.empty() && mAsked.back() != ReadyCheck::MatchIntroReady)
                AskAgain(mAsked.back());
        }
        if (match.GetMatchState() == None) return;
        match.OnUpdate();
        // Happens after five seconds on average: a frame of 0.1 seconds has a chance of 0.02.
        if (match.GetMatchState() == Penalties && mRandom.NextDouble() < inSeconds / 5)
            match.SetState(MatchFinished); // stops watching the penalties
        if (match.GetMatchState() == MatchFinished) Ask(ReadyCheck::MatchComplete);
        Tap(match, inSeconds);
        mSecondsToSave -= inSeconds;
        if (mSecondsToSave > 0 || match.GetMatchState() == None) return;
        // At most about ten seconds of play are lost by a kill. The countdown begins at 0, so the
        // first frame that is played is saved at once.
        mSecondsToSave = 10;
        mSaved = Saved{match.GetMatchRecord(), match.GetCurrentTime(), match.GetMatchState(), mAsked};
    }

    void Tap(MatchManager& ioMatch, float inSeconds) {
        // True once in so many seconds on average, whatever the length of the frames: 0.1 seconds
        // out of 30 is a chance of 1 in 300.
        auto happens = [&](double inEverySeconds) {
            return mRandom.NextDouble() < inSeconds / inEverySeconds;
        };
        MatchManager::MatchState state = ioMatch.GetMatchState();
        // A reference, so the assignments below change the viewer's state itself.
        auto& isInMenus = ioMatch.viewer.matchState;
        if (state == FirstHalf || state == SecondHalf) {
            if (isInMenus == UserMatchState::InMenus) {
                if (!happens(5)) return;
                Order(ioMatch, 1 + mRandom.Next(4));
                isInMenus = UserMatchState::WatchingMatch;
                ioMatch.gameTimer.Play(GameTimer::InputSource::SquadPanel);
            } else if (happens(30)) {
                isInMenus = UserMatchState::InMenus;
                ioMatch.gameTimer.Pause(GameTimer::InputSource::SquadPanel);
            } else if (happens(15)) {
                Order(ioMatch, 1);
                ioMatch.StartTacticalPause(); // has no effect online
            }
            return;
        }
        // The half may have ended with the menus open. They are closed here, or the pause they set
        // would never be lifted.
        if (isInMenus == UserMatchState::InMenus) {
            isInMenus = UserMatchState::WatchingMatch;
            ioMatch.gameTimer.Play(GameTimer::InputSource::SquadPanel);
        }
        if (state != HalfTime && state != HalfTimeOver) return;
        if (happens(10)) Order(ioMatch, 1 + mRandom.Next(3));
        // The talk is given once, and the player is then ready for the second half.
        if (mHasTalked || !happens(15)) return;
        mHasTalked = true;
        auto talk = std::make_shared<HalfTimeTacticOrder>();
        talk->teamID = mSetup.side;
        talk->id = 1 + mRandom.Next(2);
        ioMatch.AddOrder(talk);
        ioMatch.ReadyToStartSecondHalf();
    }

    // Gives random orders without asking whether they make sense: a player may be swapped with
    // himself or substituted twice. The match has to treat them alike on both phones and on the
    // server.
    void Order(MatchManager& ioMatch, int inCount) {
        // Each side's IDs start at a multiple of 22, eleven starters followed by the bench. For
        // side 1 the starters are 22 to 32 and the seven substitutes used here 33 to 39.
        int first = mSetup.side * 22;
        auto pick = [&](int inCountOfThem) { return mRandom.Next(inCountOfThem); };
        for (int i = 0; i < inCount; i++) {
            std::shared_ptr<BaseStrategyOrder> order;
            // Of eight equally likely numbers, two make a substitution, one each a swap, a
            // strategy and a captain, and the remaining three a change of tactics.
            switch (pick(8)) {
            case 0:
            case 1: {
                auto change = std::make_shared<SubstitutionOrder>();
                change->targetDatabaseID = first + pick(11);
                change->newDatabaseID = first + 11 + pick(7);
                order = change;
                break;
            }
            case 2: {
                auto swap = std::make_shared<SwapPlayersOrder>();
                swap->targetDatabaseID = first + pick(18);
                swap->newDatabaseID = first + pick(18);
                order = swap;
                break;
            }
            case 3: {
                auto change = std::make_shared<StrategyChangeOrder>();
                change->teamStrategy = static_cast<TeamStrategy>(pick(Number(TeamStrategy::Count)));
                change->strategyOption = pick(4);
                order = change;
                break;
            }
            case 4: {
                auto captain = std::make_shared<SetTeamRoleOrder>();
                captain->footballerID = first + pick(11);
                order = captain;
                break;
            }
            default: {
                auto change = std::make_shared<TacticsChangeOrder>();
                // One change in three is a formation, whose ID must come from the database;
                // otherwise the ID is one of 0 to 4.
                change->isFormation = pick(3) == 0;
                const auto& formations = Databases::Get().formationsDatabase->formations;
                change->id =
                    change->isFormation
                        ? formations[static_cast<size_t>(pick(static_cast<int>(formations.size())))].id
                        : pick(5);
                order = change;
            }
            }
            order->teamID = mSetup.side;
            ioMatch.AddOrder(order);
        }
    }

    // Reports the finished match to the server and keeps the same figures in told for the
    // comparison in Play. Once the report is through, the last check is asked, and its answer lets
    // the player leave.
    void Tell() {
        MatchCompleteResultMessage_Client message;
        message.resultsRequest = std::make_shared<MultiplayerMatchEnd>();
        auto entry = mMatch->BuildMatchHistoryEntry();
        TrimmedMatchHistory history{.homePlayfabID = names[0],
                                    .awayPlayfabID = names[1],
                                    .homeScore = entry->homeScore,
                                    .awayScore = entry->awayScore,
                                    .penaltiesResult = entry->penaltiesResult};
        message.resultsRequest->matchHistoryEntry = std::make_shared<TrimmedMatchHistory>(history);
        const SimulatedMatch& match = mMatch->GetSimulationManager().GetMatch();
        message.frameHashes = FrameHashes::Get(match);
        rules = mMatch->GetMatchRecord().inputs->rules;
        told = Told{GetScore(history), message.frameHashes, FixedMatch::GetHash(match)};
        mNetwork->PostResult(message, Later([this] { Ask(ReadyCheck::MatchResults); }));
    }

    // The order matters: queued work refers to the objects below, the match uses the network
    // manager, and that one uses the client's packets. So each goes before what it depends on.
    // mSaved is left alone for the return.
    void TurnOff() {
        mWork.clear();
        if (mMatch) mMatch->OnApplicationQuit();
        mMatch = nullptr;
        mNetwork = nullptr;
        mClient = nullptr;
        mAsked.clear();
        mIsLoading = false;
    }

    Game& mGame;
    // Must be declared before mRandom, which takes its seed from here.
    const Setup mSetup;
    SeededRandom mRandom;
    std::unique_ptr<ClientAPI> mClient;
    std::unique_ptr<MatchNetworkManager> mNetwork;
    std::unique_ptr<MatchManager> mMatch;
    std::vector<std::function<void()>> mWork;
    std::vector<ReadyCheck> mAsked;
    // Empty until the first save. Whether it is set tells a returning phone from a new one.
    std::optional<Saved> mSaved;
    float mSecondsToSave = 0;
    bool mIsLoading = false;
    bool mHasTalked = false;
};

class OnlineMatchTest : public SessionTest {
protected:
    // Another seed, another match with other mishaps.
    void Play(int32_t inSeed) {
        // Decides the kind of match, the lengths of the frames and the mishaps; the phones have
        // random numbers of their own for taps and speeds.
        SeededRandom random(inSeed);
        const bool isCup = random.NextDouble() < 0.7;
        std::vector<std::string> results;
        GameServer server({.privateKey = Connection::Keys().privateKey,
                           .isTicketValid = [](const auto&, const auto&) { return true; },
                           .onResult =
                               [&](const MultiplayerMatchEnd& result, bool hasMismatch) {
                                   // The mark makes the comparison with the phone's score fail if
                                   // the server found that the two reports differ.
                                   results.push_back(GetScore(*result.matchHistoryEntry) +
                                                     (hasMismatch ? "!" : ""));
                               },
                           .clock = [] { return Connection::now; }});
        // Port 0 lets the system choose a free one, which the phones then learn from
        // GetLocalEndPoint.
        ASSERT_TRUE(server.Open({.localEndPoint = {EndPoint::loopback, 0},
                                 .hasReaderThread = false,
                                 .bufferBytes = 1 << 20,
                                 .sendBurst = 0}));
        std::array<std::shared_ptr<SaveData>, 2> clubs = {player->data, opponent->data};
        std::array<std::unique_ptr<Phone>, 2> phones;
        for (int side : {0, 1})
            phones[side] = std::make_unique<Phone>(
                game, Phone::Setup{side, clubs, server.GetLocalEndPoint().port, isCup, inSeed});
        Phone &ann = *phones[0], &bob = *phones[1];
        double seconds = 0;
        // Moves the simulated clock first, then lets the phones and the server act on the new
        // time, and waits for background work so that it doesn't spill over into a later step.
        auto step = [&](float inFrame) {
            seconds += inFrame;
            Connection::now += std::llround(inFrame * 1000);
            Frames(1, inFrame);
            for (auto& phone : phones)
                phone->OnUpdate(inFrame);
            server.Update();
            WaitForWorker();
        };
        auto pass = [&](double inSeconds) {
            for (double end = seconds + inSeconds; seconds < end;)
                step(0.1f);
        };
        // The pauses leave time for the login and for the lobby to be made: Bob needs the code
        // that Ann's phone gets in answer to Host.
        pass(1);
        ann.Host(isCup);
        pass(1);
        bob.Join(ann.lobbyCode);
        pass(6);
        ann.Start();

        std::array<double, 2> backAt{}, calmAt{};
        while (!ann.isLeft || !bob.isLeft) {
            // An hour of simulated time. The two digits show who has reported: 10 means that only
            // Ann has.
            ASSERT_LT(seconds, 3600) << "somebody waits for ever; " << ann.told.has_value()
                                     << bob.told.has_value();
            step(0.05f + 0.1f * static_cast<float>(random.NextDouble()));
            for (size_t side : {0, 1}) {
                Phone& phone = *phones[side];
                auto happens = [&](double inEverySeconds) {
                    // The frames last 0.05 to 0.15 seconds, so 0.1 is their average.
                    return random.NextDouble() < 0.1 / inEverySeconds;
                };
                if (!phone.IsOn()) {
                    if (seconds > backAt[side]) phone.TurnOn();
                } else if (phone.IsPlaying() && !phone.told && happens(250)) {
                    // Only a phone in the midst of its match is killed, about once in 250 seconds,
                    // and it stays off for up to 40.
                    backAt[side] = seconds + 40 * random.NextDouble();
                    phone.Kill();
                } else if (happens(40)) { // a tunnel
                    // Everything is lost until the branch below sets milder conditions. That can't
                    // happen before calmAt and takes another ten seconds or so after it.
                    phone.Disturb(1, 100);
                    calmAt[side] = seconds + 25 * random.NextDouble();
                } else if (seconds > calmAt[side] && happens(10)) {
                    phone.Disturb(0.4 * random.NextDouble(), random.Next(1, 1200));
                    calmAt[side] = seconds + 20 * random.NextDouble();
                }
            }
        }
        ASSERT_TRUE(ann.told && bob.told);
        // Both phones report, yet the server must give out a single result.
        ASSERT_EQ(results.size(), 1u);
        EXPECT_EQ(ann.told->score, bob.told->score);
        EXPECT_EQ(FrameHashes::FindDifference(ann.told->frameHashes, bob.told->frameHashes),
                  FrameHashes::none);
        EXPECT_EQ(ann.told->hash, bob.told->hash);
        EXPECT_EQ(results[0], ann.told->score);
        // The server replays the match like this, without knowing when an order arrived.
        EXPECT_EQ(ann.rules, MatchInputs::newestRules);
        RefereedMatch refereed{
            .playfabIDs = names, .seed = ann.matchSeed, .rules = bob.rules, .requiresPenalties = isCup};
        // Adds the orders that only Bob's phone has noted; for numbers known to both, Ann's stay.
        // The map then yields them in the order of their numbers, which is all the replay is told.
        ann.orders.merge(bob.orders);
        for (auto& [number, order] : ann.orders)
            refereed.orders.push_back(order);
        // Taken from the original clubs, which the phones have only copied.
        for (int side : {0, 1})
            refereed.clubs[side] =
                std::make_shared<NetworkSaveData>(NetworkDataUtilities::ToNetworkData(*clubs[side]));
        EXPECT_EQ(GetScore(MatchReferee::PlayAgain(refereed)), ann.told->score);
        for (auto& phone : phones)
            EXPECT_LT(phone->lateness, 0.01f) << "an order has changed what had been seen";
        shootOuts += ann.told->score.find(' ') != std::string::npos;
        returns += ann.returns + bob.returns;
    }

    // Summed up over all the matches of a run.
    int shootOuts = 0, returns = 0;
};

// ONLINE_MATCHES=40+1 plays only the one with this seed.
TEST_F(OnlineMatchTest, AllThreeSeeTheSame) {
    // Normally seed 0 alone, with LONG_RUNS seeds 0 to 29. A wish such as 40+5 overrides both and
    // plays 40 to 44.
    int first = 0, count = std::getenv("LONG_RUNS") ? 30 : 1;
    if (const char* wanted = std::getenv("ONLINE_MATCHES")) std::sscanf(wanted, "%d+%d", &first, &count);
    for (int seed = first; seed < first + count; seed++) {
        SCOPED_TRACE(seed);
        Play(seed);
    }
    // A few matches may well pass without a shoot-out or a kill, so only a long run must have had
    // both.
    if (count < 30) return;
    EXPECT_GT(shootOuts, 0);
    EXPECT_GT(returns, 0);
    std::printf("%d matches, %d shoot-outs, %d returns\n", count, shootOuts, returns);
}

}
