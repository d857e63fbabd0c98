/*
 * Sends the server requests that change a club's squad, its tactics and its roles, and checks the
 * answers and often the stored career too. The fixture logs in, sets up a new game and then
 * replaces its squad with 21 footballers whose ids tell where they belong. A test that needs other
 * conditions copies that squad, changes it and stores it before its first request. A refusal takes
 * different forms: a missing squad, a success flag that is false, or the old values sent back.
 */
#include "backend/contract/SquadFunctions.h"

#include "backend/AzureFunction.h"
#include "club/PlayerUserData.h"
#include "club/SquadUserData.h"
#include "club/TeamUserData.h"
#include "club/TrainingUserData.h"
#include "tests/server/ServerFixture.h"

#include <gmock/gmock.h>

using namespace PlayFabInterfaces;

namespace {

using IDs = std::vector<int32_t>;

// Keeps the order of the list, so a comparison also checks who sits in which seat, not just who is
// there.
IDs GetIDs(const SquadUserData::Footballers& inFootballers) {
    IDs ids;
    for (const auto& footballer : inFootballers)
        ids.push_back(footballer->id);
    return ids;
}

// Footballers have ids by their first place: 0 to 10 start in the slot of the same number, 11 to 17 are
// substitutes, 18 to 20 reserves.
class SquadFunctionsTest : public ServerFixture {
protected:
    // The order counts: the setup needs an account that is logged in, and the squad is stored last
    // so that the setup can't replace the known ids.
    SquadFunctionsTest() {
        LogIn();
        Call(AzureFunction::RequestNewGameUserDataSetup, RequestBase());
        StoreSquad();
    }

    void StoreSquad() {
        SquadUserData squad;
        for (int32_t id = 0; id <= 20; id++) {
            auto footballer = std::make_shared<FootballerUserData>();
            footballer->id = id;
            // -1 stands for no slot in the eleven. Footballer 10 gets slot 10, footballer 11 gets
            // -1 and goes to the bench.
            footballer->fPosID = id <= 10 ? id : -1;
            (id <= 10   ? squad.startingEleven
             : id <= 17 ? squad.subFootballers
                        : squad.reserveFootballers)
                .push_back(footballer);
        }
        StoreSquad(squad);
    }
    // Writes the record straight into the store without a server function, so a test can begin
    // with injuries or spare cards that it didn't have to earn by requests.
    void StoreSquad(const SquadUserData& inSquad) {
        OpenStore().SetRecord(LogIn().playfabID, "SquadUserData", ToJsonText(inSquad, JsonForm::Stored));
    }
};

// A swap to -1 takes a footballer out of his seat, and he gets one that somebody else in the same
// request gives up. In the third row 12 leaves the second seat of the bench and 20 the last place
// of the reserves, so 3 is expected in the former and 4 in the latter. If a substitute and a
// reserve both get -1, they change places, as 12 and 18 do.
TEST_F(SquadFunctionsTest, SwapsMoveEverybodyAtOnce) {
    const struct {
        const char* what;
        std::vector<FootballerPositionSwap> swaps; // the footballer and his new slot
        IDs eleven, bench, reserves;
    } cases[] = {
        // clang-format off
        {"two starters", {{3, 4}, {4, 3}},
         {0, 1, 2, 4, 3, 5, 6, 7, 8, 9, 10}, {11, 12, 13, 14, 15, 16, 17}, {18, 19, 20}},
        {"a substitute comes in", {{12, 3}, {3, -1}},
         {0, 1, 2, 12, 4, 5, 6, 7, 8, 9, 10}, {11, 3, 13, 14, 15, 16, 17}, {18, 19, 20}},
        {"a substitute and a reserve", {{12, 3}, {3, -1}, {4, -1}, {20, 4}},
         {0, 1, 2, 12, 20, 5, 6, 7, 8, 9, 10}, {11, 3, 13, 14, 15, 16, 17}, {18, 19, 4}},
        {"in, across and out", {{12, 3}, {3, 7}, {7, -1}},
         {0, 1, 2, 12, 4, 5, 6, 3, 8, 9, 10}, {11, 7, 13, 14, 15, 16, 17}, {18, 19, 20}},
        {"a reserve goes to the bench", {{12, -1}, {18, -1}},
         {0, 1, 2, 3, 4, 5, 6, 7, 8, 9, 10}, {11, 18, 13, 14, 15, 16, 17}, {12, 19, 20}},
        {"a reserve comes in, a substitute makes room on the bench", {{18, 4}, {4, -1}, {12, -1}},
         {0, 1, 2, 3, 18, 5, 6, 7, 8, 9, 10}, {11, 4, 13, 14, 15, 16, 17}, {12, 19, 20}},
        {"nobody", {},
         {0, 1, 2, 3, 4, 5, 6, 7, 8, 9, 10}, {11, 12, 13, 14, 15, 16, 17}, {18, 19, 20}},
        // clang-format on
    };
    for (auto& row : cases) {
        SCOPED_TRACE(row.what);
        // Each row starts from the same squad. Only the squad's record is put back: the team's
        // roles carry over from the row before.
        StoreSquad();
        RequestSwapPlayer request;
        request.swaps = row.swaps;
        auto answer = Call<SwapPlayerResult>(AzureFunction::RequestSwapPlayer, request);
        // Ends the test if the swap was refused, as the lines below dereference the squad.
        ASSERT_TRUE(answer.squadUserData);
        EXPECT_EQ(GetIDs(answer.squadUserData->startingEleven), row.eleven);
        EXPECT_EQ(GetIDs(answer.squadUserData->subFootballers), row.bench);
        EXPECT_EQ(GetIDs(answer.squadUserData->reserveFootballers), row.reserves);
        // The slot is kept twice, as the index in the list and as fPosID, and a swap must change
        // both. After the first row 4 stands at index 3, so his fPosID has to be 3.
        for (size_t slot = 0; slot < 11; slot++)
            EXPECT_EQ(answer.squadUserData->startingEleven[slot]->fPosID, slot);

        // Reads the career back, since a right answer doesn't prove that the same squad was saved.
        // The texts cover whatever the JSON form contains, not only the ids.
        SaveData stored = GetCareer();
        EXPECT_EQ(ToJsonText(*stored.squadUserData, JsonForm::Plain),
                  ToJsonText(*answer.squadUserData, JsonForm::Plain));
        // Roles belong to starters. When a holder leaves the eleven, his role has to go to
        // somebody who is in it after the swap.
        for (int32_t holder : *stored.teamUserData->teamRoles)
            EXPECT_THAT(row.eleven, testing::Contains(holder));
    }
}

// A request is judged by the squad that it would leave. With {12, 3} alone, both 3 and 12 would
// claim slot 3; with {3, -1} alone, nobody would. Slots end at 10, so 11 is refused, and 99 isn't
// in the squad.
TEST_F(SquadFunctionsTest, SwapsThatLeaveNoElevenAreRefused) {
    const struct {
        const char* what;
        std::vector<FootballerPositionSwap> swaps;
    } cases[] = {
        {"a slot for two", {{12, 3}}},
        {"an empty slot", {{3, -1}}},
        {"a stranger", {{99, 3}, {3, -1}}},
        {"no such slot", {{12, 11}, {3, -1}}},
        {"one of them twice", {{12, 3}, {12, 3}, {3, -1}}},
        {"alone from the bench", {{12, -1}}},
    };
    // The squad isn't stored anew between the rows, because every refusal has to leave this very
    // text behind.
    std::string before = LogIn().userData["SquadUserData"];
    for (auto& row : cases) {
        SCOPED_TRACE(row.what);
        RequestSwapPlayer request;
        request.swaps = row.swaps;
        EXPECT_FALSE(Call<SwapPlayerResult>(AzureFunction::RequestSwapPlayer, request).squadUserData);
        EXPECT_EQ(LogIn().userData["SquadUserData"], before);
    }
}

TEST_F(SquadFunctionsTest, TacticsAndRolesComeBackAsSent) {
    RequestSetTeamTactic tactics;
    // Types and ids are matched by index: formation 5, playstyle 1, mentality 0.
    tactics.tacticTypes = {TeamTacticType::Formation, TeamTacticType::Playstyle, TeamTacticType::Mentality};
    tactics.tacticIDs = {5, 1, 0};
    auto team = Call<SetTeamTacticResult>(AzureFunction::RequestSetTeamTactic, tactics).teamUserData;
    EXPECT_EQ(IDs({team->formationID, team->playstyleID, team->mentalityID}), tactics.tacticIDs);
    tactics.tacticIDs = {500, 7, 5}; // unknown, not owned by the club, unknown
    team = Call<SetTeamTacticResult>(AzureFunction::RequestSetTeamTactic, tactics).teamUserData;
    // A refused tactic still brings back the team, with the values from the first request.
    EXPECT_EQ(IDs({team->formationID, team->playstyleID, team->mentalityID}), IDs({5, 1, 0}));

    RequestSetTeamRoles roles;
    // Footballer 3 holds two roles, which is allowed.
    roles.roles = {3, 3, 9, 10, 5, 6};
    EXPECT_EQ(Call<TeamUserData>(AzureFunction::RequestSetTeamRoles, roles).teamRoles, roles.roles);
    // The copy must be taken before the first role is changed, as it is what the refused request
    // has to give back.
    std::array stored = roles.roles;
    roles.roles[0] = 12; // a substitute
    EXPECT_EQ(Call<TeamUserData>(AzureFunction::RequestSetTeamRoles, roles).teamRoles, stored);
}

TEST_F(SquadFunctionsTest, FootballersRecoverInTimeOrForInfluence) {
    // Works on a copy of the career's squad, which counts for the server only once it is stored.
    // The two timers run separately: one hour for the injured footballer, three for the tired one.
    SquadUserData squad = *GetCareer().squadUserData;
    squad.startingEleven[1]->fitness = FootballerFitness::Low;
    squad.startingEleven[2]->fitness = FootballerFitness::Injured;
    squad.injuryRecoverTimeUTC = (backend->GetNow() + TimeSpan::Hours(1)).ticks;
    squad.fitnessRecoverTimeUTC = (backend->GetNow() + TimeSpan::Hours(3)).ticks;
    StoreSquad(squad);

    // No time has passed yet, so asking must not heal anybody early.
    auto recovered = Call<SquadUserData>(AzureFunction::RequestRecoverSquadTimers);
    EXPECT_EQ(recovered.startingEleven[2]->fitness, FootballerFitness::Injured);
    backend->PassTime(TimeSpan::Hours(1));
    recovered = Call<SquadUserData>(AzureFunction::RequestRecoverSquadTimers);
    EXPECT_EQ(recovered.startingEleven[2]->fitness, FootballerFitness::MatchFit);
    EXPECT_EQ(recovered.startingEleven[1]->fitness, FootballerFitness::Low);
    // Zero means that no timer runs. The other one must keep its exact value, or each request
    // would put off the recovery.
    EXPECT_EQ(recovered.injuryRecoverTimeUTC, 0);
    EXPECT_EQ(recovered.fitnessRecoverTimeUTC, squad.fitnessRecoverTimeUTC);

    RequestRecoverFitness request;
    request.footballerID = 1;
    auto answer = Call<RecoverFitnessResult>(AzureFunction::RequestRecoverFitness, request);
    EXPECT_EQ(answer.financesResult->hcSpent, 15); // half the price of somebody exhausted
    // 15 spent leaves 45, so the club had 60 before.
    EXPECT_EQ(answer.financesResult->influenceAmount, 45);
    EXPECT_EQ(answer.squadUserData->startingEleven[1]->fitness, FootballerFitness::MatchFit);
    // He was the last one who was tired, so nothing is left to wait for.
    EXPECT_EQ(answer.squadUserData->fitnessRecoverTimeUTC, 0);
    EXPECT_TRUE(answer.sponsorUserData) << "who may have asked for it";
    // The same footballer is fit by now, and there is nothing to pay for.
    EXPECT_FALSE(
        Call<RecoverFitnessResult>(AzureFunction::RequestRecoverFitness, request).financesResult->success);
}

TEST_F(SquadFunctionsTest, AnUpgradeTakesCardsAndMoney) {
    SquadUserData squad = *GetCareer().squadUserData;
    int32_t id = 347; // a common footballer
    // The first substitute, until now 11, becomes this footballer and gets five spare cards. The
    // first upgrade uses two and leaves three, one too few for the second.
    squad.subFootballers[0]->id = id;
    squad.subFootballers[0]->dupls = 5;
    StoreSquad(squad);
    RequestUpgradePlayer request;
    request.footballerID = id;
    auto answer = Call<UpgradePlayerResult>(AzureFunction::RequestUpgradePlayer, request);
    EXPECT_EQ(answer.financeResult->scSpent, 250);
    EXPECT_EQ(answer.squadUserData->GetFootballer(id)->uLvl, 1);
    EXPECT_EQ(answer.squadUserData->GetFootballer(id)->dupls, 3);
    EXPECT_FALSE(
        Call<UpgradePlayerResult>(AzureFunction::RequestUpgradePlayer, request).financeResult->success)
        << "four cards are needed";
    // What was spent counts for the objectives too.
    EXPECT_EQ(GetCareer().playerUserData->weeklyObjectiveStats->scSpent, 250);
}

TEST_F(SquadFunctionsTest, OnlyWhoDoesNotStartIsReleased) {
    // Gives a training job to a substitute who stays and to a reserve who is released below.
    TrainingUserData training;
    for (int32_t id : {13, 18})
        training.trainingJobs.emplace_back().footballerId = id;
    OpenStore().SetRecord(LogIn().playfabID, "TrainingUserData", ToJsonText(training, JsonForm::Stored));
    RequestReleasePlayers request;
    request.footballerIDs = {12, 18, 18};
    auto answer = Call<ReleasePlayersResult>(AzureFunction::RequestReleasePlayers, request);
    EXPECT_TRUE(answer.financesResult->success);
    // 18 is named twice but paid for once: two footballers at 1000 each. The bench loses 12 and
    // gets a reserve, so of three reserves one was released, one moved up and one is left.
    EXPECT_EQ(answer.financesResult->moneyAmount, 25000 + 1000 + 1000);
    EXPECT_EQ(answer.squadUserData->subFootballers.size(), 7u) << "a reserve takes the free seat";
    EXPECT_EQ(answer.squadUserData->reserveFootballers.size(), 1u);
    EXPECT_EQ(answer.trainingUserData->trainingJobs.size(), 1u) << "nobody else could train in his place";
    // A release is all or nothing. Footballer 13 could go by himself, but he must stay because 4
    // is a starter and 99 isn't in the squad.
    for (IDs wrong : {IDs{13, 4}, IDs{13, 99}}) {
        request.footballerIDs = wrong;
        answer = Call<ReleasePlayersResult>(AzureFunction::RequestReleasePlayers, request);
        EXPECT_FALSE(answer.financesResult->success);
        EXPECT_TRUE(answer.squadUserData->ContainsFootballer(13));
    }
}

TEST_F(SquadFunctionsTest, TheLastGoalkeepersAreNotReleasedTogether) {
    SquadUserData squad = *GetCareer().squadUserData;
    squad.startingEleven[2]->id = 30; // of the goalkeepers 2, 9 and 11 only the last is left, and 29 is new
    squad.startingEleven[9]->id = 31;
    squad.reserveFootballers[0]->id = 29;
    StoreSquad(squad);
    RequestReleasePlayers request;
    // The rows share one squad, so their order matters. The second releases 11, which makes 29 the
    // last goalkeeper and the third row impossible. The fourth shows that others may still leave.
    for (auto& [leaving, isPossible] : std::vector<std::pair<IDs, bool>>{
             {{11, 29}, false}, {{11, 12}, true}, {{29}, false}, {{13}, true}}) {
        request.footballerIDs = leaving;
        auto answer = Call<ReleasePlayersResult>(AzureFunction::RequestReleasePlayers, request);
        EXPECT_EQ(answer.financesResult->success, isPossible) << testing::PrintToString(leaving);
    }
}

}
