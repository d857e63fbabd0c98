/*
 * Runs matches through MatchManager frame by frame and checks its states, clock, orders, kits,
 * replays and restarts. A typical test calls StartMatch, moves the clock with Frame or PlayUntil,
 * and gives orders that fall due a little later. Others put events or half-time stamps into a
 * shown match and set the clock by hand, so that a rare moment comes at once. Online, a fake
 * server limits the clock and holds the orders until a test hands them back.
 */
#include "competitions/CompetitionData.h"
#include "competitions/LeagueUserData.h"
#include "match/session/Forfeit.h"
#include "match/session/HighlightFileManager.h"
#include "match/session/MatchStatistics.h"
#include "match/simulation/MatchHighlightData.h"
#include "match/simulation/ReplaySimulationManager.h"
#include "platform/base/GameMaths.h"
#include "platform/base/RandomUtility.h"
#include "tests/match/FixedMatch.h"
#include "tests/match/session/SessionFixture.h"

#include <filesystem>

namespace {

using enum MatchManager::MatchState;
using Speed = GameTimer::Speed;

class MatchManagerThreadTest : public SessionTest {
protected:
    // Matches that end here leave a highlight file, which PlaysToTheEndAtAnySpeed reads back.
    MatchManagerThreadTest() { Files::SetDataFolder("build/test-data/MatchManager"); }

    template <class Order> std::shared_ptr<Order> MakeOrder() {
        auto order = std::make_shared<Order>();
        // Orders are the user's unless a test overwrites the team, as it does for the opponent's
        // talk that comes from the server.
        order->teamID = Match().GetTeamID(*player);
        return order;
    }
    void Substitute(int inLeaving, int inComing) {
        auto order = MakeOrder<SubstitutionOrder>();
        order->targetDatabaseID = inLeaving;
        order->newDatabaseID = inComing;
        Match().AddOrder(order);
    }
};

TEST_F(MatchManagerThreadTest, KeepersStandOutInAnyKits) {
    kits->data = Databases().teamKitDatabase->data;
    std::map<std::string, int32_t> idByColour;
    // emplace keeps the first kit of each colour, so the loops below try each pair of colours once
    // instead of each pair of kits.
    for (const TeamKitDatabaseEntry& kit : kits->data)
        idByColour.emplace(kit.primaryColour, kit.ID);
    for (auto& [homeColour, homeKit] : idByColour)
        for (auto& [awayColour, awayKit] : idByColour) {
            player->data->teamCustomisationUserData->selectedKitStyleID = homeKit;
            opponent->data->teamCustomisationUserData->selectedAwayKitStyleID = awayKit;
            // Must follow the selections, since it is what decides the kits and with them the
            // colours compared below.
            MatchManager::CalculateHomeTeam(*player, *opponent);
            const Colour home = player->GetGKTeamColor(), away = opponent->GetGKTeamColor();
            // Each keeper is compared with both teams, not just his own, and afterwards with the
            // other keeper.
            for (const Colour& team : {player->GetTeamColor(false), opponent->GetTeamColor(false)})
                for (const Colour& keeper : {home, away})
                    EXPECT_FALSE(GameUtility::Approximatly(keeper, team)) << homeColour << awayColour;
            EXPECT_FALSE(GameUtility::Approximatly(home, away)) << homeColour << awayColour;
        }
}

TEST_F(MatchManagerThreadTest, GuestsDontLookLikeTheHomeTeam) {
    // Kits 0 and 1 are two similar yellows, and kit 2 is a dark blue that stands out from both.
    kits->data = {{.ID = 0, .primaryColour = "#F5C518"},
                  {.ID = 1, .primaryColour = "#D9A321"},
                  {.ID = 2, .primaryColour = "#24365C"}};
    auto& home = *player->data->teamCustomisationUserData;
    auto& away = *opponent->data->teamCustomisationUserData;
    // The hosts wear 0. The guests' away kit 1 is too close to it, so they come in their home kit
    // 2 and still count as the away team.
    home.selectedKitStyleID = 0;
    away.selectedKitStyleID = 2;
    away.selectedAwayKitStyleID = 1;
    MatchManager::CalculateHomeTeam(*player, *opponent);
    EXPECT_TRUE(opponent->WearsHomeKit());
    EXPECT_FALSE(opponent->IsHomeTeam());
    // Now the guests' home kit is the very one the hosts wear, while kit 1 is only similar, so the
    // away kit is the lesser evil.
    away.selectedKitStyleID = 0;
    MatchManager::CalculateHomeTeam(*player, *opponent);
    EXPECT_FALSE(opponent->WearsHomeKit()) << "that would be worse";
    // With a dark away kit to change into, the hosts give way, which must not cost them their
    // place as the home team.
    home.selectedAwayKitStyleID = 2;
    MatchManager::CalculateHomeTeam(*player, *opponent);
    EXPECT_FALSE(player->WearsHomeKit()) << "both kits of the guests look like its own";
    EXPECT_TRUE(player->IsHomeTeam());
}

TEST_F(MatchManagerThreadTest, PlaysToTheEndAtAnySpeed) {
    for (Speed speed : {Speed::Normal, Speed::Double, Speed::Skip}) {
        SCOPED_TRACE(NameOf(speed));
        StartMatch();
        Match().gameTimer.speed = speed;
        Match().gameTimer.isWatchedClosely = speed == Speed::Normal;
        PlayUntil(20);
        // One change is made during play and another in the break, because the two take different
        // paths: the second is a half-time order.
        Substitute(9, 20);
        PlayUntil(HalfTime);
        Substitute(8, 19);
        auto talk = MakeOrder<HalfTimeTacticOrder>();
        talk->id = 1;
        Match().AddOrder(talk);
        // A whole minute passes in a single frame, more than enough for a break that ended by
        // itself.
        Frame(60);
        ASSERT_EQ(Match().GetMatchState(), HalfTime) << "until the user is ready";
        Match().ReadyToStartSecondHalf();
        PlayUntil(MatchFinished);

        auto entry = Match().BuildMatchHistoryEntry();
        using Result = MatchManager::Result;
        int lead = entry->homeScore - entry->awayScore;
        EXPECT_EQ(Match().GetTeamResult(*player), lead > 0   ? Result::Win
                                                  : lead < 0 ? Result::Loss
                                                             : Result::Draw);
        // Each goal needs exactly one scorer in the entry, whichever way the match was watched.
        EXPECT_EQ(entry->homeFootballerScorers.size(), static_cast<size_t>(entry->homeScore));
        EXPECT_EQ(entry->homeHalfTimePick, 1);
        // Only a lower bound, since the opponent's changes are in the list too.
        EXPECT_GE(entry->substituitionEvents.size(), 2u);
        std::set<int32_t> whoPlayed;
        for (const auto& footballer : entry->homeTeamPlayerData) {
            whoPlayed.insert(footballer.footballerID);
            // The limit moves with the score: a level side gets at most 9, one that is a goal
            // behind at most 8, and it never falls below 2.
            EXPECT_LE(footballer.form, std::max(2, 9 + lead)) << "only a side that leads shines";
        }
        // Eleven starters and the two who came on. Had a change been lost at some speed, or made
        // twice with other men, the number would differ.
        EXPECT_EQ(whoPlayed.size(), 13u);
        EXPECT_TRUE(whoPlayed.contains(20) && whoPlayed.contains(19));

        // A replay from the file comes out the same, even if the clubs have changed since.
        SimulatedMatch played = Match().GetSimulationManager().GetMatch();
        // Changed before EndMatch, so a file that took the squad as it is now, instead of as it
        // was at kick-off, would replay another match.
        player->data->squadUserData->startingEleven[3]->fitness = FootballerFitness::Injured;
        EndMatch();
        // The next turn of the loop starts a match with the same squad.
        player->data->squadUserData->startingEleven[3]->fitness = FootballerFitness::MatchFit;
        auto file = HighlightFileManager().GetHighlight(entry->highlightID);
        ASSERT_TRUE(file);
        MatchHighlightData replay(file->saveData.MakeSaveData());
        // Frames count from 0, so the last one has the index Size() - 1. Stopping earlier would
        // leave out frames that the hash of the played match includes.
        replay.Generate(0, SimulatedMatch::GetTimeStamp(played.frames.Size() - 1));
        EXPECT_EQ(FixedMatch::GetHash(replay.GetMatch()), FixedMatch::GetHash(played));
        EXPECT_EQ(file->saveData.MakeTeams()[1]->GetName(), "Rovers");
    }
}

// The user sees only the beginning and the end.
TEST_F(MatchManagerThreadTest, SkippingToTheEnd) {
    std::vector<MatchManager::MatchState> states;
    // Listens before StartMatch, because the change to None is part of what is expected.
    Match().OnMatchStateChanged.ListenAlways(
        [&](MatchManager::MatchState inState) { states.push_back(inState); });
    StartMatch();
    PlayUntil(5);
    Match().OnSkipToEnd();
    PlayUntil(MatchFinished);
    EXPECT_EQ(states, (std::vector{None, FirstHalf, MatchFinished}));
    // The user gave no half-time talk here, yet his team, number 0, has one: skipping must not
    // leave out the orders that the break would have brought.
    EXPECT_GT(Match().GetStrategyOrderController()->GetOrderCount<HalfTimeTacticOrder>(0), 0)
        << "somebody has looked after the team";
}

// The clock stands still while the opponent of a live match is late.
TEST_F(MatchManagerThreadTest, WhatHappensIsToldOnceWhileTheClockStands) {
    StartMatch();
    Match().gameTimer.speed = Speed::Skip;
    // An event is known by its time and team. emplace reports false for a pair that is already
    // there, which means it was told a second time.
    std::set<std::pair<Fix, int>> told;
    Match().OnMatchPauseEvent.ListenAlways([&](const SimulationData& inEvent) {
        EXPECT_TRUE(told.emplace(inEvent.timeStamp, inEvent.team).second) << NameOf(inEvent.matchEvent);
    });
    // After each step of 0.1 come two frames in which no time passes. Whatever the first one told
    // must not be told again by them.
    while (Match().GetMatchState() != HalfTime)
        for (double seconds : {0.1, 0.0, 0.0})
            Frame(seconds);
    EXPECT_FALSE(told.empty());
}

// The card that announces a goal stays for seconds; by then, a skipped match would be at half-time.
TEST_F(MatchManagerThreadTest, SkippingWaitsForTheCelebration) {
    StartMatch();
    Match().gameTimer.speed = Speed::Skip;
    PlayUntil(10);
    Match().gameTimer.isInSlowMotion = true;
    Frame();
    // Read after a frame in slow motion, so that whatever the clock still jumped before it took
    // hold doesn't count.
    float start = Match().GetCurrentTime();
    Frame();
    Match().gameTimer.speed = Speed::Skip; // the user taps skip again
    // Forty frames may move the clock by less than 3 minutes, although skipping has been asked for
    // again.
    for (int i = 0; i < 40; i++)
        Frame();
    EXPECT_LT(Match().GetCurrentTime(), start + 3);
    // The other half of the rule: a celebration that is over must not hold the clock back, so
    // sixty frames have to bring more than 8 minutes.
    Match().gameTimer.isInSlowMotion = false;
    for (int i = 0; i < 60; i++)
        Frame();
    EXPECT_GT(Match().GetCurrentTime(), start + 8) << "then it goes on";
}

// Every stoppage is shown when it begins, even right after another one, and then skipped in a single jump;
// only its substitutions are shown as well.
TEST_F(MatchManagerThreadTest, WhoWatchesCloselySeesWhyPlayStops) {
    // Which stoppages occur and how closely they follow each other depends on the seed, so several
    // matches are tried.
    for (int32_t seed : {1, 2, 3, 4, 5, 6, 7, 8}) {
        SCOPED_TRACE(seed);
        StartMatch({}, seed);
        Substitute(8, 19);
        Match().gameTimer.isWatchedClosely = true;
        int cuts = 0;
        bool wasCut = false;
        // Relies on the order of the states: those before HalfTime belong to the first half.
        while (Match().GetMatchState() < HalfTime) {
            float before = Match().GetCurrentTime();
            Frame(1 / 30.0);
            float now = Match().GetCurrentTime();
            // At 30 frames a second the clock normally moves far less than 0.2 in a frame, so a
            // larger step is a jump.
            bool isCut = now > before + 0.2f;
            cuts += isCut;
            // Two jumps in a row would show the place between them for a single frame.
            EXPECT_FALSE(isCut && wasCut) << "a picture flashes up at " << before;
            wasCut = isCut;
            if (!isCut) continue;
            const SimulatedMatch& match = Match().GetSimulationManager().GetMatch();
            // Nothing that has to be seen may lie within the time jumped over, for either team. A
            // foul there would mean that play stopped without a visible reason.
            for (int team : {0, 1})
                EXPECT_EQ(match.GetMatchEventCount(
                              team, Fix::FromFloat(before), Fix::FromFloat(now),
                              {MatchEvent::Foul, MatchEvent::Offside, MatchEvent::Substitution}),
                          0)
                    << "at " << before;
        }
        // Without a jump the checks above would have had nothing to look at.
        EXPECT_GT(cuts, 0);
        EndMatch();
    }
}

TEST_F(MatchManagerThreadTest, OrdersAreDueALittleLater) {
    StartMatch();
    PlayUntil(30.2f);
    // PlayUntil may go a little past the time asked for, and the sums below need exactly 30.2.
    Match().SetCurrentTime(30.2f);
    auto add = [&](const std::shared_ptr<BaseStrategyOrder>& inOrder) {
        Match().AddOrder(inOrder);
        return inOrder->GetTimeStamp();
    };
    // An order in play is due 1.5 later, here at 31.7.
    EXPECT_EQ(add(MakeOrder<TacticsChangeOrder>()), Fix::FromFloat(30.2f + 1.5f));
    auto injury = MakeOrder<AddInjuryOrder>();
    injury->targetFootballerPosition = 3;
    injury->injuryTime = 62.5f;
    // An injury counts from its own time and not from the clock: 62.5 + 1.5 = 64.
    EXPECT_EQ(add(injury), Fix(64));
    // The second half counts as begun before the state is HalfTime, and an order given in between
    // already belongs to the break.
    while (!Match().IsSecondHalf())
        Frame();
    auto late = MakeOrder<SubstitutionOrder>();
    late->targetDatabaseID = 3;
    late->newDatabaseID = 14;
    add(late);
    EXPECT_TRUE(late->isHalfTimeOrder) << "on the way to the tunnel";
    PlayUntil(HalfTime);
    bool isQueued = false;
    Match().OnOrderQueuedEvent.ListenAlways([&](const BaseStrategyOrder&) { isQueued = true; });
    float now = Match().GetCurrentTime();
    EXPECT_GT(late->GetTimeStamp(), Fix::FromFloat(now)) << "nobody sees him turn into his substitute";
    auto substitution = MakeOrder<SubstitutionOrder>();
    substitution->targetDatabaseID = 4;
    substitution->newDatabaseID = 15;
    // In the break a substitution waits only 0.75, half as long as usual; the change of strategy
    // below still waits the full 1.5.
    EXPECT_EQ(add(substitution), Fix::FromFloat(now + 0.75f));
    EXPECT_TRUE(substitution->isHalfTimeOrder);
    EXPECT_TRUE(isQueued);
    EXPECT_EQ(add(MakeOrder<StrategyChangeOrder>()), Fix::FromFloat(now + 1.5f));
}

TEST_F(MatchManagerThreadTest, InTheFirstMatchAChangeCountsFromTheRestart) {
    StartMatch({.isNewGame = true});
    PlayUntil(SecondHalf);
    // The order names no players, because only the mark it gets from AddOrder is looked at.
    auto change = [&] {
        auto order = MakeOrder<SubstitutionOrder>();
        Match().AddOrder(order);
        return order->isHalfTimeOrder;
    };
    // Still at the restart, a change is treated as one made in the break. Five minutes later the
    // same order is an ordinary one.
    EXPECT_TRUE(change());
    PlayUntil(Match().GetCurrentTime() + 5);
    EXPECT_FALSE(change()) << "he waits for a stoppage";
}

TEST_F(MatchManagerThreadTest, ALevelPlayOffGoesToPenalties) {
    struct Case {
        MatchType type;
        bool isPlayOff, requiresPenalties;
        MatchManager::MatchState end;
    };
    // Play-offs lead to penalties only in a league match; a tutorial match during them just ends.
    // requiresPenalties is enough without any play-offs.
    for (const Case& test : {Case{MatchType::CareerLeagueMatch, false, false, MatchFinished},
                             {MatchType::CareerLeagueMatch, true, false, Penalties},
                             {MatchType::TutorialMatch, true, false, MatchFinished}, // during the play-offs
                             {MatchType::TutorialMatch, false, true, Penalties}}) {
        // Made anew for each case, or the play-offs of one would still be there in the next.
        auto league = player->data->leagueUserData = std::make_shared<LeagueUserData>();
        league->careerLeagueData = std::make_shared<CareerLeagueData>();
        if (test.isPlayOff) league->careerLeagueData->playOffsData = std::make_shared<KnockoutData>();
        StartMatch({.matchType = test.type, .requiresPenalties = test.requiresPenalties});
        // The match ends one minute after the second half does: nothing happens at 93.9, and at 94
        // the state changes.
        ShowMatch().frame->halfTimeStamps.secondHalfEnd = 93;
        Match().SetState(SecondHalf);
        Match().SetCurrentTime(93.9f);
        // Paused, so that the clock moves only where the test sets it.
        Match().gameTimer.Pause(GameTimer::InputSource::UIEvent);
        Frame();
        EXPECT_EQ(Match().GetMatchState(), SecondHalf);
        Match().SetCurrentTime(94);
        Frame();
        EXPECT_EQ(Match().GetMatchState(), test.end);
        // Once the state is Penalties the result is no longer a draw, so the shoot-out has been
        // decided by then.
        EXPECT_EQ(Match().GetTeamResult(*player) == MatchManager::Result::Draw, test.end == MatchFinished);
        EndMatch();
    }
}

// The entry for the history is built anew while statistics are shown, so building it must not change the
// random numbers that others get.
TEST_F(MatchManagerThreadTest, ReadingAMatchDrawsNoLots) {
    StartMatch();
    ShowMatch();
    // A copy of the generator. If building the entry twice drew a single number from the global
    // one, the two would no longer give the same next number.
    SeededRandom before = RandomUtility::GlobalRandom();
    int32_t best = Match().BuildMatchHistoryEntry()->manOfTheMatchID;
    EXPECT_EQ(Match().BuildMatchHistoryEntry()->manOfTheMatchID, best);
    EXPECT_EQ(RandomUtility::GlobalRandom().Next(1'000'000), before.Next(1'000'000));
}

// The captain is sent off, and the one who had the armband at kick-off gets it back.
TEST_F(MatchManagerThreadTest, TheArmbandPassesOn) {
    // Gives footballer 1 all the roles at kick-off; the captain's is then passed to 5 in the shown
    // frame alone.
    player->data->teamUserData->teamRoles->fill(1);
    StartMatch();
    ShownMatch& shown = ShowMatch();
    shown.frame->ChangeTeamData(0).SetTeamRole(*shown.frame, TeamRole::Captain, 5);
    shown.frame->OnAnyTeamOrdersApplied();
    const StrategyOrderController& orders = *Match().GetStrategyOrderController();
    // While the captain is on the pitch, no order may be given, even though he isn't the one from
    // kick-off.
    Frame();
    EXPECT_EQ(orders.GetOrderCount<SetTeamRoleOrder>(0), 0);
    shown.frame->GetPlayerData({0, 5})->redCard = 1;
    // With another man off as well, the armband still has to find its way to footballer 1.
    shown.frame->GetPlayerData({0, 0})->redCard = 1;
    // Three frames but one order: the captain remains sent off in each of them, and the change
    // must not be asked for again.
    for (int i = 0; i < 3; i++)
        Frame();
    auto changes = orders.GetAllOrders<SetTeamRoleOrder>();
    ASSERT_EQ(changes.size(), 1u);
    EXPECT_EQ(changes[0]->footballerID, 1);
}

TEST_F(MatchManagerThreadTest, AGoalBeforeTheBreakDoesNotCutItShort) {
    StartMatch({.matchType = MatchType::TournamentEventMatch});
    ShownMatch& shown = ShowMatch();
    shown.frame->halfTimeStamps.firstHalfEnd = 46;
    // Half a minute before the end of the half, so the slow motion for the goal is still on when
    // the break begins.
    shown.Add(MatchEvent::Goal, {0, 9}, 45.5);
    shown.Add(MatchEvent::HalfTimePlayersReady, {}, 46);
    Match().SetCurrentTime(45.5f);
    Frame();
    ASSERT_TRUE(Match().gameTimer.isTimeSlowDown);
    Match().SetCurrentTime(46.1f);
    Frame();
    ASSERT_EQ(Match().GetMatchState(), HalfTime);
    Match().ReadyToStartSecondHalf();
    // The end of the slow motion must not start the clock again. Each state on the way to the
    // second half is checked, not just HalfTime itself.
    while (Match().GetMatchState() != SecondHalf) {
        EXPECT_TRUE(Match().gameTimer.IsPaused()) << NameOf(Match().GetMatchState());
        Frame();
    }
}

// Each user has one time-out, and it ends by itself.
TEST_F(MatchManagerThreadTest, ATimeOutHoldsTheMatch) {
    constexpr double frame = 0.25;
    StartMatch();
    PlayUntil(3.0f);
    Match().StartTacticalPause();
    float time = Match().GetCurrentTime();
    double seconds = 0;
    for (; Match().IsInTacticalPause(); seconds += frame) {
        // Ends the loop if the time-out never does.
        ASSERT_LT(seconds, 40);
        EXPECT_EQ(Match().GetCurrentTime(), time);
        Frame(frame);
    }
    // About 120 frames of a quarter of a second.
    EXPECT_NEAR(seconds, 30, 1);
    Frame();
    EXPECT_GT(Match().GetCurrentTime(), time);
    EXPECT_EQ(Match().GetTacticalPausesLeft(), 0);
    // None is left, so this call must change nothing.
    Match().StartTacticalPause();
    EXPECT_FALSE(Match().IsInTacticalPause());
    PlayUntil(4.0f);
    // The refused second call must not leave an end of its own among the events.
    EXPECT_EQ(
        Match().GetSimulationManager().GetMatch().GetMatchEventCount(0, 0, 4, MatchEvent::TacticalPauseEnd),
        1);
}

TEST_F(MatchManagerThreadTest, WhoeverIsReadyEndsHisTimeOut) {
    StartMatch();
    PlayUntil(3.0f);
    Match().StartTacticalPause();
    Frame();
    // Nobody else has to agree here, so the match goes on at once, without another frame.
    Match().ReadyToResumeTacticalPause();
    EXPECT_FALSE(Match().IsInTacticalPause());
    EXPECT_FALSE(Match().gameTimer.IsPaused());
}

// Stands in for the server. It only notes what it is told and keeps the orders; a test moves its
// time, sets the opponent's state and sends the orders back itself.
class FakeOnlineMatch : public OnlineMatch {
public:
    int32_t GetRules() const override { return 0; }
    float GetMatchTime() const override { return time; }
    // The simulation may run 1.5 ahead of the server, so at a server time of 10 it may reach 11.5.
    float GetAllowedMaxSimulationTime() const override { return time + 1.5f; }
    void SendOrder(std::shared_ptr<BaseStrategyOrder> inOrder) override {
        orders.push_back(std::move(inOrder));
    }
    void SendForfeit(int32_t inGoals) override { calls += fmt::format("forfeit {} ", inGoals); }
    void SendChatMessage(const ChatMessage&) override {}
    void OnHalfTimeStart() override { calls += "start "; }
    void OnHalfTimeReady() override { calls += "ready "; }
    UserMatchState GetOpponentMatchState() const override { return opponentState; }
    PlayerConnectionStatus GetStatus(int) const override { return PlayerConnectionStatus::Connected; }
    float GetPlayerPauseTimer(int) const override { return 15; }

    float time = 0;
    UserMatchState opponentState = UserMatchState::WatchingMatch;
    std::vector<std::shared_ptr<BaseStrategyOrder>> orders;
    std::string calls;
};

TEST_F(MatchManagerThreadTest, WhoGivesUpHasLost) {
    StartMatch();
    PlayUntil(20);
    Match().Forfeit();
    EXPECT_EQ(Match().GetMatchState(), MatchFinished);
    EXPECT_EQ(Match().GetTeamResult(*player), MatchManager::Result::Loss);
    EXPECT_EQ(Match().GetTeamResult(*opponent), MatchManager::Result::Win);
    auto entry = Match().BuildMatchHistoryEntry();
    EXPECT_TRUE(entry->isForfeit);
    EXPECT_EQ(entry->GetResultForPlayer(), MatchHistory::Result::Lose);
    EXPECT_EQ(GetForfeitGoals(1, 6), 5) << "it saves no goals";
}

TEST_F(MatchManagerThreadTest, OnlineTheServerLeads) {
    FakeOnlineMatch online;
    StartMatch({.matchType = MatchType::FriendlyMatch, .online = &online});
    auto wait = [&] {
        for (int i = 0; i < 100; i++)
            Frame();
        return Match().GetCurrentTime();
    };
    // The limit is 0 + 1.5, and the clock stops about 0.1 before it. With the server at 10 it is
    // 11.4 in the same way.
    EXPECT_NEAR(wait(), 1.4f, 0.1f) << "the clock stays below what the server allows";
    EXPECT_GT(Match().GetTimeWaitingForServerUpdate(), 1);
    online.time = 10;
    EXPECT_NEAR(wait(), 11.4f, 0.1f);
    // Even a slow phone catches up, however far behind it is.
    online.time = 14;
    // Long frames of half a second, with the server at 14 and the clock at about 11.4.
    for (int i = 0; i < 40; i++)
        Frame(0.5);
    EXPECT_GT(Match().GetCurrentTime(), 14.5f);
    online.time = 10;
    Match().SetCurrentTime(11.4f);
    // The server would now allow 21.5, so only the opponent's menus can hold the clock at 11.4.
    online.time = 20;
    online.opponentState = UserMatchState::InMenus;
    EXPECT_NEAR(wait(), 11.4f, 0.1f) << "both wait for who is in his menus";
    online.opponentState = UserMatchState::WatchingMatch;

    Match().Forfeit();
    EXPECT_EQ(online.calls, "forfeit 3 ") << "until the server says so, it goes on";
    EXPECT_EQ(Match().GetMatchState(), FirstHalf);
    online.calls.clear();

    // Emptied, so that the first order is the one added next.
    online.orders.clear();
    Match().AddOrder(MakeOrder<TacticsChangeOrder>());
    // Counted from the server's 20 and not from the user's clock, which still shows 11.4 and would
    // give 12.9.
    EXPECT_EQ(online.orders.at(0)->GetTimeStamp(), Fix(21.5));
    const StrategyOrderController& orders = *Match().GetStrategyOrderController();
    EXPECT_EQ(orders.GetOrderCount<TacticsChangeOrder>(0), 0) << "until it comes back";
    // Stands for the server sending the order to both users; only now does it count.
    Match().OnServerOrder(online.orders[0]);
    EXPECT_EQ(orders.GetOrderCount<TacticsChangeOrder>(0), 1);
    auto broken = MakeOrder<TacticsChangeOrder>();
    // The teams are 0 and 1. An order for any other is dropped, so the total below stays at one.
    broken->teamID = 2;
    Match().OnServerOrder(broken);
    EXPECT_EQ(orders.GetOrders()->size(), 1u);

    // Far enough ahead that the server's time no longer holds back the first half and the break.
    online.time = 60;
    PlayUntil(HalfTime);
    Match().ReadyToStartSecondHalf();
    PlayUntil(HalfTimeOver);
    for (int i = 0; i < 100; i++)
        Frame();
    EXPECT_EQ(Match().GetMatchState(), HalfTimeOver) << "the server hasn't started the second half";
    // The user's own readiness isn't enough online; this call is what lets the second half begin.
    Match().ReadyToStartSecondHalfFromServer();
    PlayUntil(SecondHalf);
    EXPECT_EQ(online.calls, "start ready ready ");

    // After the end, giving up must not even reach the server, so the list of calls stays as it
    // was.
    Match().SetState(MatchFinished);
    Match().Forfeit();
    EXPECT_EQ(online.calls, "start ready ready ") << "the whistle came while he was asked";
}

// The user lost the connection while the opponent gave the half-time talk, and the opponent is now waiting.
TEST_F(MatchManagerThreadTest, WhoComesLateToTheBreakHoldsNobodyUp) {
    FakeOnlineMatch online;
    online.time = 60;
    StartMatch({.matchType = MatchType::FriendlyMatch, .online = &online});
    PlayUntil(2);
    auto talk = MakeOrder<HalfTimeTacticOrder>();
    talk->teamID = 1;
    talk->id = 1;
    // Far ahead of the clock, which is at about 2: the opponent is already in the break that the
    // user has yet to reach.
    talk->SetTimeStamp(Fix(50));
    Match().OnServerOrder(talk);
    // The user never says that he is ready, and the match must get there all the same.
    PlayUntil(SecondHalf);
    EXPECT_EQ(online.calls, "start ready ");
}

// The break ends at the same time for both users.
TEST_F(MatchManagerThreadTest, TheBreakGoesOnWithoutWhoIsAway) {
    FakeOnlineMatch online;
    online.time = 60;
    StartMatch({.matchType = MatchType::FriendlyMatch, .online = &online});
    PlayUntil(HalfTime);
    Match().ShortenBreak(12);
    EXPECT_EQ(Match().GetStateChangeTimer(), 12);
    EXPECT_EQ(Match().GetMatchState(), HalfTime);
    // A negative time means that the break is already over, so the match goes on and the server is
    // told "ready" without the user.
    Match().ShortenBreak(-20);
    PlayUntil(SecondHalf);
    EXPECT_EQ(online.calls, "start ready ");
}

// A bot that stands in for an online opponent gives talks and takes pauses, but not after the match.
TEST_F(MatchManagerThreadTest, ABotPassesForAnOpponent) {
    RandomUtility::GlobalRandom() = SeededRandom(1); // fixed, because the bot also pauses at random
    // The user's choice before kick-off, which has to turn up as the id of his talk; what the bot
    // picks is left open.
    Match().selectedFirstHalfOption = 2;
    StartMatch({.matchType = MatchType::TournamentEventMatch});
    Match().viewer.isWatching = true;
    PlayUntil(2);
    auto talks = Match().GetStrategyOrderController()->GetAllOrders<HalfTimeTacticOrder>();
    ASSERT_EQ(talks.size(), 2u) << "both have spoken to their teams";
    for (const auto& talk : talks)
        EXPECT_TRUE(talk->isFirstHalfPick && (talk->teamID == 1 || talk->id == 2));
    bool isBack = false;
    Match().DoBotPause([&] { isBack = true; });
    EXPECT_EQ(Match().GetOpponentMatchState(), UserMatchState::InMenus);
    // Starting the clock for another reason must not end the bot's pause.
    Match().gameTimer.Play(GameTimer::InputSource::UIEvent); // as after the celebration of a goal
    EXPECT_TRUE(Match().gameTimer.IsPaused());
    for (int i = 0; i < 101; i++)
        Frame();
    EXPECT_TRUE(isBack);
    EXPECT_FALSE(Match().gameTimer.IsPaused());
    float left = Match().GetPlayerPauseTimer(1);
    // Of its 60 seconds the bot has used between 5 and 10. The user's own 60 are untouched.
    EXPECT_TRUE(left >= 50 && left <= 55) << left;
    EXPECT_EQ(Match().GetPlayerPauseTimer(0), 60);

    // The clock goes on even if the user has left the match screen meanwhile.
    Match().viewer.isWatching = isBack = false;
    Match().DoBotPause([&] { isBack = true; });
    for (int i = 0; i < 101; i++)
        Frame();
    EXPECT_FALSE(isBack);
    EXPECT_FALSE(Match().gameTimer.IsPaused());

    Match().DoBotDisconnection();
    EXPECT_EQ(Match().GetConnectionStatus(1), PlayerConnectionStatus::Disconnected);
    Match().DoBotPause([&] { isBack = true; });
    // The match ends while the pause is still on. Frames then lets 10 seconds pass, as long as the
    // longest pause accepted above, and the callback must stay silent.
    Match().OnMatchEnd();
    Frames(100, 0.1);
    EXPECT_FALSE(isBack);
}

// This bot has nobody better on the bench.
TEST_F(MatchManagerThreadTest, ABotPausesOnlyForAChange) {
    RandomUtility::GlobalRandom() = SeededRandom(1); // with this seed the bot doesn't pause at random
    StartMatch({.matchType = MatchType::TournamentEventMatch});
    Match().viewer.isWatching = true;
    // Looks at each frame up to the end, because a pause could come with any stoppage.
    while (Match().GetMatchState() != MatchFinished) {
        Frame();
        ASSERT_EQ(Match().GetOpponentMatchState(), UserMatchState::WatchingMatch) << Match().GetCurrentTime();
    }
}

TEST_F(MatchManagerThreadTest, WhatFailsOnTheWorkerIsThrownHere) {
    player->data->teamUserData->formationID = 0;
    StartMatch();
    auto order = MakeOrder<TacticsChangeOrder>();
    order->isFormation = true;
    order->id = 99;
    // Accepted without complaint: formation 99 fails only when the simulation applies it. The
    // order is due at about 1.5, so playing until 3 is enough to get there.
    Match().AddOrder(order);
    EXPECT_ANY_THROW(PlayUntil(3));
}

TEST_F(MatchManagerThreadTest, AReplayIsSeenInTheStadiumAsItWas) {
    StartMatch();
    Match().SetStage(
        {.isSpecialStadium = true, .weather = WeatherSetting::HeavySnow, .time = TimeSetting::Night});
    // Taken before EndMatch and sent through bytes, so the stage has to be part of what is written
    // and read back.
    MatchRecord record = MatchRecord::FromBytes(Match().GetMatchRecord().ToBytes());
    EndMatch();

    Match().SetupReplay(record, std::make_unique<ReplaySimulationManager>(record.MakeSaveData()));
    const MatchStage* stage = Match().GetStage();
    ASSERT_TRUE(stage);
    EXPECT_TRUE(stage->isSpecialStadium);
    EXPECT_EQ(stage->weather, WeatherSetting::HeavySnow);
    EXPECT_EQ(stage->time, TimeSetting::Night);
}

// The game was closed at 37.5 minutes.
TEST_F(MatchManagerThreadTest, AnInterruptedMatchGoesOn) {
    StartMatch();
    PlayUntil(20);
    Substitute(9, 20);
    PlayUntil(37.5f);
    Frame();
    // Remembered for comparison: the resumed match must have drawn the same number of random
    // numbers by this frame, or it would go on differently.
    int64_t draws = Match().GetSimulationManager().GetMatch().frames[4500].randomSampleAmount;
    MatchRecord record = MatchRecord::FromBytes(Match().GetMatchRecord().ToBytes());
    float time = Match().GetCurrentTime();
    size_t orders = Match().GetStrategyOrderController()->GetOrders()->size();
    EndMatch();

    // The teams come from the record and not from the clubs, and must be set up before the start.
    auto teams = record.MakeTeams();
    for (int i : {0, 1})
        Match().SetupTeam(teams[i], i);
    // Has to come before OnStart, which then prepares the recorded match instead of a new one.
    Match().SetReconnectionData(record, time, {});
    Match().OnStart();
    // The preparation runs on another thread, and ContinueStart may only follow when it is done.
    while (!Match().IsReadyToContinueStart())
        std::this_thread::yield();
    Match().ContinueStart();
    Match().ReconnetSetState(FirstHalf);
    Match().gameTimer.Play(GameTimer::InputSource::None);
    EXPECT_EQ(Match().GetCurrentTime(), time);
    EXPECT_EQ(Match().GetSimulationManager().GetMatch().frames[4500].randomSampleAmount, draws);
    // The change made at 20 still counts after the restart.
    EXPECT_EQ(player->squadManager.GetSubsRemaining(), 2);
    EXPECT_EQ(Match().GetStrategyOrderController()->GetOrders()->size(), orders)
        << "the other manager doesn't choose his tactics anew";
    PlayUntil(HalfTime);
    // Started on purpose: restoring a state within the break has to pause the clock by itself.
    Match().gameTimer.Play(GameTimer::InputSource::None);
    Match().ReconnetSetState(SecondHalfReveal);
    EXPECT_TRUE(Match().gameTimer.IsPaused()) << "closed again, while the talks were shown";
}

}
