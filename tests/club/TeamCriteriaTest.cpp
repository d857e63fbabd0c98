// What texts and conditions can ask about a club, its footballers and its manager.

#include "Code/Criteria/CriteriaData.h"
#include "Code/Criteria/CriteriaManager.h"
#include "Code/Criteria/CriteriaTable.h"
#include "Code/Criteria/StringVariableParser.h"
#include "backend/TimeManager.h"
#include "club/PlayerUserData.h"
#include "club/TeamCustomisationUserData.h"
#include "competitions/LeagueUserData.h"
#include "stadium/management/StadiumDatabase.h"
#include "stadium/management/StadiumUserData.h"
#include "tests/club/ClubFixture.h"

namespace {

class TeamCriteriaTest : public ClubTest {
protected:
    // The subject is static and would outlive the test, pointing later tests at a footballer of
    // this club.
    ~TeamCriteriaTest() override { StringVariableParser::ClearReferences(); }

    // A failure becomes its message, so a criterion that isn't implemented can stand in the same
    // table as the ones that answer.
    static std::string TextOf(const std::string& inPath) {
        try {
            return CriteriaData::GetCriteriaData(inPath)->ToString();
        } catch (const std::exception& failure) {
            return failure.what();
        }
    }

    CriteriaManager criteria{*app.databases};
};

TEST_F(TeamCriteriaTest, WhatTheyAnswer) {
    AddEleven(0, 200);
    Add(11, {Striker}, 300, Rarity::Epic);
    auto starters = Eleven(0);
    for (const Record& record : starters)
        record->visualID = record->id + 1; // a look, and so a name, of his own
    // Footballer 10 now stands where 3 belongs and the other way round, so both are out of
    // position. 10 holds the earlier place, which is why he is the one named below.
    std::swap(starters[3]->fPosID, starters[10]->fPosID);
    Record star = Reserve(11);
    star->visualID = 12;
    // Six marks, of which the form counts the last five: (2 + 3 + 4 + 5 + 6) / 5 = 4. The first
    // five would give 3.
    star->rHist = {1, 2, 3, 4, 5, 6};
    star->uLvl = 2;
    // These seven goals answer Subject_GoalsScored and also make the reserve the club's top
    // scorer, ahead of starters without any.
    star->aTHist.emplace()[Number(HistoryStat::Goals)] = 7;
    Team& team = MakeTeam(starters, {star});
    team.data->teamUserData->name = "Harbour Town";
    team.data->teamCustomisationUserData = std::make_shared<TeamCustomisationUserData>();
    team.data->teamCustomisationUserData->selectedEmblemID = 5;
    auto competitions = team.data->leagueUserData = std::make_shared<LeagueUserData>();
    competitions->careerLeagueData = std::make_shared<CareerLeagueData>();
    competitions->careerLeagueData->leagueData = std::make_shared<LeagueData>();
    for (int32_t round = 0; round < 14; round++) {
        MatchData match;
        match.x = "PLAYER";
        match.y = "ROVERS";
        match.r = round;
        // A history marks a round as played. Rounds 0 to 8 have one, nine of fourteen, and that
        // puts the season into segment 4.
        if (round < 9) match.h = std::make_shared<MatchHistory>();
        competitions->careerLeagueData->leagueData->matchData.push_back(std::move(match));
    }
    team.data->stadiumUserData = std::make_shared<StadiumUserData>();
    team.data->stadiumUserData->stadiumName = "The Quay";
    // Eight sections at 500 fans make the capacity of 4000. Raising a single section to level 2
    // completes no level for the whole stadium, so LevelCompleted stays at -1.
    team.data->stadiumUserData->sectionData.resize(8);
    team.data->stadiumUserData->sectionData[3].level = 2;
    auto stands = std::make_shared<StadiumDatabase>();
    stands->stadiumParts.push_back({.ID = 0, .fanCapacity = 500});
    app.databases->stadiumDatabase.Set(stands);
    // Paths that begin with Subject_ start from this footballer. He is a reserve, so he is no
    // starting player, yet he is the best of the club with 300 against 200.
    StringVariableParser::subject = *team.GetFootballer(11);

    // A path is read from left to right, from an object to what is asked of it: Subject_Team_Name
    // goes from the footballer to his club and on to its name. All answers are compared as text,
    // numbers and truth values included.
    const std::pair<const char*, const char*> cases[] = {
        {"PlayerTeam_Name", "Harbour Town"},
        {"PlayerTeam_NameNoSpaces", "HarbourTown"},
        {"Subject_Team_Name", "Harbour Town"},
        {"PlayerTeam_GK_LastName", "N0"},
        {"PlayerTeam_BestFootballer_LastName", "N11"},
        {"PlayerTeam_PlayerTopGoalScorer_LastName", "N11"},
        {"PlayerTeam_PlayerOutOfPosition", "True"},
        {"PlayerTeam_PlayerOutOfPositionSubject_LastName", "N10"},
        {"PlayerTeam_Formation", "4-4-2"},
        {"PlayerTeam_Top3OVR", "0.5"},
        {"PlayerTeam_Customization_BadgeID", "5"},
        {"League_ID", "0"},
        {"League_FirstSeason", "True"},
        {"League_SeasonPosition", "0"},
        {"League_SeasonSegment", "4"}, // of five segments: rounds 8 and 9
        {"PlayerTeam_Stadium_Name", "The Quay"},
        {"PlayerTeam_Stadium_LevelCompleted", "-1"},
        {"PlayerTeam_Stadium_Capacity", "4000"}, // of eight stands
        {"Player_HomeStats_MatchesPlayed", "0"},
        {"Player_TotalStats_WinRate", "0"},
        {"Subject_Position_ST", "True"},
        {"Subject_PositionName", "Striker"},
        {"Subject_UpgradeLevel", "2"},
        {"Subject_GoalsScored", "7"},
        {"Subject_IsStartingPlayer", "False"},
        {"Subject_FormLast5Games", "4"},
        {"Subject_RarityMoreThanOneHigherThanTeamAverage", "True"},
        {"PlayerTeam_Age", "Team Criteria type is not implemented: Age"},
    };
    for (auto& [path, text] : cases)
        EXPECT_EQ(TextOf(path), text) << path;
}

TEST_F(TeamCriteriaTest, HoursSincePromotion) {
    // The league record exists but has no promotion time, which is a different case from having no
    // record.
    auto league = MakeTeam({}).data->leagueUserData = std::make_shared<LeagueUserData>();
    auto ask = [] { return CriteriaEnum::GetData(Criteria::HoursSincePromotion, {}); };
    EXPECT_EQ(ask(), CriteriaValue(999)); // 999 hours mean never
    // The time is stored in Unix milliseconds, whereas the answer is in hours.
    league->leaguePromotionTimeUTC = (TimeManager::UTCNow() - TimeSpan::Hours(36)).UnixMilliseconds();
    // The clock runs on between storing and asking, so a tenth of an hour, six minutes, is
    // allowed.
    EXPECT_NEAR(ask().Get<double>(), 36, 0.1);
}

TEST_F(TeamCriteriaTest, RatesOfAManager) {
    auto stats = std::make_shared<PlayerStats>();
    // The value shares the statistics rather than copying them, so the changes made below show in
    // later answers without building it again.
    CriteriaValue record(stats);
    auto ask = [&](Criteria inName) { return CriteriaEnum::GetData(inName, record); };
    // No games played must give 0 and not a division by zero. After four games with one win the
    // rate is 1 / 4 = 0.25, a fraction and not a percentage.
    EXPECT_EQ(ask(Criteria::WinRate), CriteriaValue(0));
    stats->gamesPlayed = 4;
    stats->wins = 1;
    stats->losses = 3;
    EXPECT_EQ(ask(Criteria::WinRate), CriteriaValue(0.25f));
    EXPECT_EQ(ask(Criteria::MatchesPlayed), CriteriaValue(4));
}

}
