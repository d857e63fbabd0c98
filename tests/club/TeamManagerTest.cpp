/*
 * Checks how TeamManager starts a career and how it stores roles and tactics. The fake backend
 * logs the name of every function called and keeps the last parameter, so both the order of
 * requests and their exact text can be compared. Choices are changed in the club first and sent
 * later, which is why several tests look at what happens in between: a second call, a reload or
 * another answer arriving. The bonuses of strategies are worked out from the database alone.
 */
#include "club/TeamManager.h"

#include "backend/TimeManager.h"
#include "backend/contract/SquadFunctions.h"
#include "economy/FreeRewardUserData.h"
#include "economy/SponsorManager.h"
#include "platform/base/RecordJson.h"
#include "tests/club/ClubFixture.h"

namespace {

class TeamManagerTest : public ClubTest {
protected:
    TeamManagerTest() {
        AddEleven(0, 50);
        AddEleven(11, 60);
        backend.onExecuteFunction = [this](const ExecuteFunctionRequest& inRequest) {
            requests += inRequest.functionName + " ";
            parameter = inRequest.functionParameter;
            // A function without a prepared answer gets an empty text, since looking it up in the
            // map creates the entry.
            return ExecuteFunctionResult{answers[inRequest.functionName]};
        };
    }
    static std::string Squad(int32_t inFirst) {
        SquadUserData squad;
        squad.startingEleven = Eleven(inFirst);
        return ToJsonText(squad, JsonForm::Plain);
    }

    std::string requests, parameter;
    std::map<std::string, std::string> answers;
};

}

TEST_F(TeamManagerTest, ACareerStartsWhenEverythingIsRecovered) {
    Team& team = MakeTeam(Eleven(0));
    TeamManager& manager = *game.teamManager;
    manager.OnStart();
    // With nothing to recover the manager is ready at once, without a frame passing or a request
    // being made.
    EXPECT_TRUE(manager.IsReady());
    EXPECT_EQ(requests, "");

    answers = {{"RequestResetLeagueMatchTimer", R"({"freeRewardUserData":{}})"},
               {"RequestRecoverSquadTimers", Squad(0)}};
    // A time long past, so the injuries are due for recovery. Together with a league session begun
    // a day ago this gives two requests, and the manager isn't ready until both are answered, the
    // league's first.
    team.data->squadUserData->injuryRecoverTimeUTC = 1;
    team.data->freeRewardUserData = std::make_shared<FreeRewardUserData>();
    team.data->freeRewardUserData->leagueSessionStartTimeUTC =
        (TimeManager::UTCNow() - TimeSpan::Days(1)).ticks;
    team.data->freeRewardUserData->currentLeagueRewardTier = 1;
    // The first start left the manager ready, so this has to be taken back before starting again.
    manager.SetReady(false);
    manager.OnStart();
    EXPECT_FALSE(manager.IsReady());
    Frames(8);
    EXPECT_TRUE(manager.IsReady());
    EXPECT_EQ(requests, "RequestResetLeagueMatchTimer RequestRecoverSquadTimers ");
    // The answer held an empty record, and taking it over set the start of the session to zero.
    EXPECT_EQ(team.data->freeRewardUserData->leagueSessionStartTimeUTC, 0);

    requests.clear();
    // An account without a squad is a new one. It asks for its first squad and for nothing else,
    // and the answer brings the name along.
    team.data->squadUserData = nullptr;
    answers["GetInitialSquad"] = R"({"squadUserData":)" + Squad(11) + R"(,"teamUserData":{"name":"New"}})";
    manager.SetReady(false);
    manager.OnStart();
    Frames(8);
    EXPECT_TRUE(manager.IsReady());
    EXPECT_EQ(requests, "GetInitialSquad ");
    EXPECT_EQ(team.GetName(), "New");
    EXPECT_TRUE(team.squadManager.IsStartingElevenPlayer(15));
}

TEST_F(TeamManagerTest, RolesStayWithStarters) {
    footballers->data[4].stats.SetStat01(Stat::Overall, 0.5f);
    Team& team = MakeTeam(Eleven(0), {Reserve(11)});
    TeamManager& manager = *game.teamManager;
    // Footballer 11 is a substitute, so five of the six roles have to be given away again. Only 3,
    // in the second role, is a starter and may stay.
    team.data->teamUserData->teamRoles = {11, 3, 11, 11, 11, 11};
    EXPECT_TRUE(manager.ValidateTeamRoles());
    // The best starter becomes captain, 3 keeps his role. Then by position: right, centre, right, left.
    EXPECT_EQ(*team.data->teamUserData->teamRoles, (TeamUserData::TeamRoles{4, 3, 8, 7, 8, 5}));

    answers["RequestSetTeamRoles"] = R"({"name":"Stored"})";
    int calls = 0;
    // The second call comes while the first is under way, as when a footballer is released right after
    // another.
    for (int i = 0; i < 2; i++)
        manager.UpdateTeamRole([&] { calls++; });
    Frames(8);
    // What is sent are the corrected roles, all six at once, not just those that changed.
    EXPECT_EQ(parameter, R"({"roles":[4,3,8,7,8,5],"version":"2024.1.0"})");
    EXPECT_EQ(calls, 2);
    EXPECT_EQ(team.GetName(), "Stored");
    manager.UpdateTeamRole([&] { calls++; });
    Frames(8);
    // When nothing has changed, the callback isn't called at all, so a caller must not wait for
    // it.
    EXPECT_EQ(calls, 2) << "nothing had changed";
    EXPECT_THROW(manager.SetTeamRole(TeamRole::Penalty, nullptr), std::invalid_argument);

    // The two footballers leave the squad, and one of them, 7, still holds the fourth role. That
    // role falls to 10 in the last slot, while the roles of 4 and 3 are no reason for a change.
    team.squadManager.RemovePlayerFromSquad(7);
    team.squadManager.RemovePlayerFromSquad(6);
    team.data->teamUserData->teamRoles = {4, 3, 3, 7, 3, 3};
    manager.ValidateTeamRoles();
    EXPECT_EQ((*team.data->teamUserData->teamRoles)[3], 10) << "nobody in the centre: the last slot";
}

TEST_F(TeamManagerTest, ChosenRolesOutliveAKill) {
    // Each call builds the club again with the roles as last stored, as a restart of the game
    // would.
    auto load = [&] {
        Team& team = MakeTeam(Eleven(0));
        team.data->teamUserData->teamRoles = {4, 3, 8, 7, 8, 5};
        return team.GetFootballer(9);
    };
    TeamManager& manager = *game.teamManager;
    manager.SetTeamRole(TeamRole::Penalty, load().get());
    // The penalty role of 9 hasn't been sent yet. Keeping the changes here is what lets the next
    // OnStart send it, even though the reloaded club has 3 in that role again.
    manager.KeepChanges(0, 0);
    load(); // loads the club again, without the new role
    manager.OnStart();
    Frames(8);
    EXPECT_EQ(parameter, R"({"roles":[4,9,8,7,8,5],"version":"2024.1.0"})");
}

TEST_F(TeamManagerTest, TacticsAreStored) {
    Team& team = MakeTeam(Eleven(0));
    answers["RequestSetTeamTactic"] =
        R"({"teamUserData":{"formationID":2},"sponsorUserData":{"currentSponsor":{"id":5}}})";
    // This choice is still waiting when the tactics are sent. Their answer brings a team record
    // without roles, and taking it over must not lose the new captain.
    game.teamManager->SetTeamRole(TeamRole::Captain, team.GetFootballer(9).get());
    int calls = 0;
    game.teamManager->SetTeamTactic({TeamTacticType::Formation, TeamTacticType::Playstyle}, {2, 1},
                                    [&] { calls++; });
    Frames(8);
    EXPECT_EQ(parameter,
              R"({"tacticTypes":["Formation","Playstyle"],"tacticIDs":[2,1],"version":"2024.1.0"})");
    EXPECT_EQ(team.data->teamUserData->formationID, 2);
    EXPECT_EQ(team.GetCaptainID(), 9) << "who is stored after them";
    // The sponsor comes with the same answer, so one reply can update several records of the club.
    EXPECT_FALSE(game.sponsorManager->IsMissingShirtSponsor());
    EXPECT_EQ(calls, 1);
}

TEST_F(TeamManagerTest, OfTwoChoicesTheLaterCounts) {
    auto bonus = [](float value) {
        return std::vector<BonusEntry>{{.bonusKey = BonusKey::Passes, .value = value}};
    };
    auto strategies = std::make_shared<StrategiesDatabase>();
    strategies->strategies = {{.id = 3,
                               .strategyType = TeamStrategy::Tempo,
                               .bonus1 = bonus(1),
                               .bonus2 = bonus(2),
                               .bonus4 = bonus(4)}};
    app.databases->strategiesDatabase.Set(strategies);
    BonusManager bonuses;
    // The second number of a choice picks the bonus, counted from 0: 0 gives bonus1, 1 gives
    // bonus2 and 3 gives bonus4. Two choices for one strategy give 2 and not 1 + 2 = 3. An option
    // that doesn't exist gives 0, and the unknown strategy 9 is passed over without harming the
    // choice before it.
    const std::pair<std::vector<StrategyUserData>, float> cases[] = {
        {{{3, 0}, {3, 1}}, 2}, {{{3, 3}}, 4}, {{{3, 7}}, 0}, {{{3, 0}, {9, 1}}, 1}};
    for (auto& [choices, value] : cases) {
        // The same BonusManager serves all rows, so each calculation has to replace the one
        // before. Otherwise the second row would give 2 + 4 = 6.
        TeamManager::CalculateBonusesFromStrategies(bonuses, choices);
        EXPECT_EQ(bonuses.GetBonusValue(0, BonusKey::Passes), value);
    }
}
