/*
 * Tests what a club answers about itself: name, colours, key players, strength and captain. It
 * also covers the two ways its records travel, in through ParseResult, which reports newly
 * unlocked talks and styles to the team manager, and out through GetMatchClub, which turns them
 * into the input of a match. The fixture fills the databases first, and the tests then change
 * single records of the team and ask again.
 */
#include "club/Team.h"

#include "backend/contract/SquadFunctions.h"
#include "club/TeamCustomisationUserData.h"
#include "competitions/LeagueUserData.h"
#include "tests/club/ClubFixture.h"
#include "tests/match/ShownMatch.h"

namespace {

class TeamTest : public ClubTest {
protected:
    // The squads below take their footballers from ids 0 to 10. A stat of 50 is 0.125 on the scale
    // from 0 to 1, so the full scale is 400.
    TeamTest() { AddEleven(0, 50); }
};
}

TEST_F(TeamTest, WhatAClubIsCalled) {
    Team team;
    EXPECT_EQ(team.GetName(), "VAV FC");
    team.data->teamUserData = std::make_shared<TeamUserData>();
    team.data->teamUserData->name = "Harbour Town";
    EXPECT_EQ(team.GetName(), "Harbour Town");
    // With an ID set, the profile's display name wins over the name in the record. That holds
    // until the team is marked as the user's own.
    app.playfabAccountManager->playerProfile = PlayerProfileModel{.displayName = "Old Name"};
    team.SetPlayFabID("PLAYER");
    EXPECT_EQ(team.GetName(), "Old Name");
    team.isPlayerTeam = true;
    team.data->teamUserData->name = "";
    EXPECT_EQ(team.GetName(), "") << "the user's own stands in his record alone";
}

TEST_F(TeamTest, ColoursAreThoseOfTheKit) {
    kits->data.push_back({.ID = 1, .primaryColour = "#00ff00", .secondaryColour = "#ffffff"});
    Team team;
    team.data->teamCustomisationUserData = std::make_shared<TeamCustomisationUserData>();
    team.data->teamCustomisationUserData->selectedKitStyleID = 1;
    EXPECT_EQ(team.GetTeamColor(false), (Colour{0, 1, 0}));
    EXPECT_EQ(team.GetTeamColor(true), (Colour{1, 1, 1}));
    // The missing away kit leads to plain red, not to the colours of the home kit checked above.
    team.SetIsHomeTeam(false); // no away kit was chosen
    EXPECT_EQ(team.GetTeamColor(false), (Colour{1, 0, 0}));
}

TEST_F(TeamTest, TheBestStartersAreItsKeyPlayers) {
    // Both values lie above the 0.125 of the other starters, so ids 4 and 8 have to come first, in
    // this order.
    footballers->data[4].stats.SetStat01(Stat::Overall, 0.5f);
    footballers->data[8].stats.SetStat01(Stat::Overall, 0.4f);
    Team& team = MakeTeam(Eleven(0));
    // The requested count is kept between one and the size of the eleven: 0 still gives one
    // footballer, and 20 gives eleven.
    EXPECT_EQ(team.GetKeyPlayers(0).size(), 1u);
    EXPECT_EQ(team.GetKeyPlayers(20).size(), 11u);
    EXPECT_EQ(team.GetKeyPlayers(2)[0]->databaseId, 4);
    EXPECT_EQ(team.GetKeyPlayers(2)[1]->databaseId, 8);
}

TEST_F(TeamTest, StrengthCountsEmptySlots) {
    auto starters = Eleven(0);
    starters[2]->id = 9; // a striker in defence
    // Nine records remain, and one of them is the misplaced striker. Eight footballers therefore
    // count towards Passing: 8 * 50 = 400 as the sum. The average is still taken over eleven
    // slots, 8 * 0.125 / 11, so gaps weaken the team.
    starters.erase(starters.begin() + 9, starters.end());
    Team& team = MakeTeam(starters);
    EXPECT_NEAR(team.GetSquadStats(true).GetStatForUI(Stat::Passing), 8 * 50, 0.01f);
    EXPECT_NEAR(team.GetSquadStats(false).GetStat01(Stat::Passing), 8 * 0.125f / 11, 0.0001f);
    EXPECT_EQ(team.GetFootballerStatsLostFromOptimalPositioning(), 8);
    const auto& slots = formations->formations[0].positionData;
    EXPECT_EQ(team.GetPreferedPosition(nullptr, slots), ResultQuality::Bad) << "an empty slot";
    EXPECT_EQ(team.GetPositionRating(nullptr, slots), 1);
}

TEST_F(TeamTest, TheCaptainIsWhoeverHasTheArmband) {
    Team& team = MakeTeam(Eleven(0));
    // No starter has id 77, so the captain falls back to the first starter instead of null.
    team.data->teamUserData->teamRoles->fill(77);
    EXPECT_EQ(team.GetCaptain()->databaseId, 0) << "somebody";
    team.data->teamUserData->teamRoles->fill(5);
    EXPECT_EQ(team.GetCaptain()->databaseId, 5);

    auto inputs = MatchFixture::MakeInputs();
    MatchClub& club = inputs->clubs[1];
    for (int32_t id = 0; id < 11; id++)
        club.footballers[id].id = club.startingEleven[id] = id;
    // The match has its own roles. Once it is shown, its captain 3 replaces the 5 of the team's
    // record.
    club.teamRoles.fill(3);
    game.matchManager->SetupTeam(game.player->team, 1);
    ShownMatch::In(*game.matchManager, inputs);
    EXPECT_EQ(team.GetCaptainID(), 3);
}

TEST_F(TeamTest, NewTalksAndStylesAreAnnounced) {
    Team& team = MakeTeam(Eleven(0));
    // Passes a fresh record through ParseResult, which compares its unlocked ids with those of the
    // record before it. Each call therefore builds on the previous one, and the order of the calls
    // below matters. The very same object has to end up in the user data manager.
    auto parse = [&](std::vector<int32_t> talks, std::vector<int32_t> styles) {
        auto record = std::make_shared<TeamUserData>();
        record->unlockedHalfTimeTactics = std::move(talks);
        record->unlockedPlaystyles = std::move(styles);
        team.ParseResult(record, nullptr);
        EXPECT_EQ(app.userDataManager->GetData<TeamUserData>(), record);
    };
    team.data->teamUserData->unlockedHalfTimeTactics = {1, 2};
    parse({1, 2}, {});
    EXPECT_FALSE(game.teamManager->HasNewTeamTalk());
    parse({1, 2, 7}, {4});
    EXPECT_EQ(game.teamManager->NewTeamTalkID(), 7);
    EXPECT_EQ(game.teamManager->NewPlaystyleID(), 4);
    // Talk 9 is new as well, but 7 has not been seen and keeps its place. After 7 is cleared with
    // -1 there is still a talk to announce.
    parse({1, 2, 7, 9}, {});
    EXPECT_EQ(game.teamManager->NewTeamTalkID(), 7) << "until it has been seen";
    game.teamManager->SetNewTeamTalk(-1);
    EXPECT_TRUE(game.teamManager->HasNewTeamTalk());
    // A newly built manager still knows style 4, so the announcement is kept outside the object.
    EXPECT_EQ(TeamManager().NewPlaystyleID(), 4) << "after a restart";
}

TEST_F(TeamTest, AMatchStartsFromTheRecords) {
    upgrades->footballerUpgradeTables[0].entries = {{0, 100, 2, 20}};
    Add(11, {Striker}, 60);
    auto starters = Eleven(0);
    // With the first two starters exchanged, the expected eleven begins 1, 0. This shows that the
    // order of the slots is kept and not sorted by id.
    std::swap(starters[0], starters[1]);
    // One upgrade level adds 20 to the 50 of this footballer: 70 / 400 = 0.175 as his overall,
    // while designOverall stays at 50 / 400 = 0.125.
    starters[2]->uLvl = 1;
    starters[2]->fitness = FootballerFitness::Low;
    starters[2]->fTrend = {FootballerUserData::FootballerMatchForm::Top,
                           FootballerUserData::FootballerMatchForm::Good};
    Team& team = MakeTeam(starters, {Reserve(11)});
    team.data->teamUserData->mentalityID = 3;
    team.data->teamUserData->teamRoles = {4, 5, 6, 7, 8, 9};
    team.data->leagueUserData = std::make_shared<LeagueUserData>();
    team.data->leagueUserData->careerLeagueData = std::make_shared<CareerLeagueData>();

    MatchClub club = team.GetMatchClub(true);
    EXPECT_EQ(club.startingEleven, (std::vector<int32_t>{1, 0, 2, 3, 4, 5, 6, 7, 8, 9, 10}));
    EXPECT_EQ(club.footballers.size(), 12u);
    EXPECT_EQ(club.mentalityID, 3);
    EXPECT_EQ(club.teamRoles[5], 9);
    EXPECT_EQ(club.formBoost, 0.3f);
    const MatchFootballer& footballer = club.GetFootballerInSlot(2);
    EXPECT_EQ(footballer.id, 2);
    EXPECT_EQ(footballer.preferedPosition, std::vector{DefenderCentre});
    EXPECT_EQ(footballer.designOverall, 0.125f);
    EXPECT_EQ(footballer.overall, 0.175f);
    EXPECT_EQ(footballer.formTrend, MatchFootballer::Form::Top);
    EXPECT_EQ(footballer.fitness, MatchFootballer::Fitness::Low);
    // A reserve is taken along but has no slot, which is written as -1.
    EXPECT_EQ(club.GetFootballer(11).formationPosition, -1);

    // The boost of 0.3 needs both the argument true and a career league whose ID was left at its
    // default. Without the one or with league 1 it is 0.
    EXPECT_EQ(team.GetMatchClub(false).formBoost, 0);
    team.data->leagueUserData->careerLeagueData->leagueID = 1;
    EXPECT_EQ(team.GetMatchClub(true).formBoost, 0);
}
