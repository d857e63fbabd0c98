#include "match/session/HighlightFileManager.h"
#include "match/session/MatchStatistics.h"
#include "match/simulation/MatchHighlightData.h"
#include "tests/match/FixedMatch.h"
#include "tests/match/session/SessionFixture.h"

#include <filesystem>

namespace {

using enum MatchManager::MatchState;
using Speed = GameTimer::Speed;

class MatchManagerThreadTest : public SessionTest {
protected:
    MatchManagerThreadTest() { Files::SetDataFolder("build/test-data/MatchManager"); }

    template <class Order> std::shared_ptr<Order> MakeOrder() {
        auto order = std::make_shared<Order>();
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

TEST_F(MatchManagerThreadTest, PlaysToTheEndAtAnySpeed) {
    for (Speed speed : {Speed::Normal, Speed::Double, Speed::Skip}) {
        SCOPED_TRACE(NameOf(speed));
        StartMatch();
        Match().gameTimer.speed = speed;
        PlayUntil(20);
        Substitute(9, 20);
        PlayUntil(HalfTime);
        Substitute(8, 19);
        auto talk = MakeOrder<HalfTimeTacticOrder>();
        talk->id = 1;
        Match().AddOrder(talk);
        Frame(60);
        ASSERT_EQ(Match().GetMatchState(), HalfTime) << "until the user is ready";
        Match().ReadyToStartSecondHalf();
        PlayUntil(MatchFinished);

        auto entry = Match().BuildMatchHistoryEntry();
        using Result = MatchManager::Result;
        int lead = entry->homeScore - entry->awayScore;
        EXPECT_EQ(Match().GetTeamResult(*player), lead > 0 ? Result::Win : lead < 0 ? Result::Loss : Result::Draw);
        EXPECT_EQ(entry->homeFootballerScorers.size(), static_cast<size_t>(entry->homeScore));
        EXPECT_EQ(entry->homeHalfTimePick, 1);
        EXPECT_GE(entry->substituitionEvents.size(), 2u);
        std::set<int32_t> whoPlayed;
        for (const auto& footballer : entry->homeTeamPlayerData)
            whoPlayed.insert(footballer.footballerID);
        EXPECT_EQ(whoPlayed.size(), 13u);
        EXPECT_TRUE(whoPlayed.contains(20) && whoPlayed.contains(19));

        // Played again from the file it comes out the same, whatever has become of the clubs.
        SimulatedMatch played = Match().GetSimulationManager().GetMatch();
        player->data->squadUserData->startingEleven[3]->fitness = FootballerFitness::Injured;
        EndMatch();
        player->data->squadUserData->startingEleven[3]->fitness = FootballerFitness::MatchFit;
        auto file = HighlightFileManager().GetHighlight(entry->highlightID);
        ASSERT_TRUE(file);
        MatchHighlightData replay(file->saveData.MakeSaveData());
        replay.Generate(0, SimulatedMatch::GetTimeStamp(played.frames.Size() - 1));
        EXPECT_EQ(FixedMatch::GetHash(replay.GetMatch()), FixedMatch::GetHash(played));
        EXPECT_EQ(file->saveData.MakeTeams()[1]->GetName(), "Rovers");
    }
}

}
