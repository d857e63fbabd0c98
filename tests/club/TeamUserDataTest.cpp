/*
 * Tests how a club's record is repaired. Validate replaces a missing or damaged record and gives
 * roles to starters, while the getters replace an unknown formation or nationality and write the
 * replacement back into the record.
 */
#include "club/TeamUserData.h"

#include "backend/TimeManager.h"
#include "platform/base/RecordJson.h"
#include "tests/club/ClubFixture.h"

using TeamUserDataTest = ClubTest;

TEST_F(TeamUserDataTest, AMissingClubIsMadeUp) {
    std::shared_ptr<TeamUserData> team;
    // The pointer is passed empty and filled by the call. Without a squad there is nobody to
    // choose from, so the roles stay at -1.
    TeamUserData::Validate(team, nullptr);
    EXPECT_FALSE(team->name.empty());
    EXPECT_EQ(team->manager->GetFullName(),
              team->manager->GetFirstName() + " " + team->manager->GetLastName());
    EXPECT_EQ(team->teamNationality, team->manager->GetCountry());
    EXPECT_NE(team->teamNationality, Nationality::Country::UK);
    EXPECT_EQ(ColorClass::ToColour(team->primaryColor), (Colour{1, 0, 0}));
    EXPECT_EQ(team->mentalityID, 2);
    EXPECT_EQ(*team->teamRoles, (TeamUserData::TeamRoles{-1, -1, -1, -1, -1, -1}));
    EXPECT_EQ(team->strategyData.size(), 10u);
    EXPECT_EQ(team->halfTimeTactics, (std::vector<int32_t>{0, 1, 2}));
    EXPECT_EQ(team->unlockedPlaystyles, (std::vector<int32_t>{0, 1}));
    EXPECT_EQ(*team->GetCreationDate(), TimeManager::UTCNow());
}

TEST_F(TeamUserDataTest, RolesBelongToStarters) {
    SquadUserData squad;
    squad.startingEleven = Eleven(20);
    auto team = std::make_shared<TeamUserData>();
    team->name = "Harbour Town";
    // The eleven has ids 20 to 30. The first two roles are held by starters and must survive, even
    // that of goalkeeper 20; the other four ids are not in the eleven and have to be replaced.
    team->teamRoles = {25, 20, 7, 8, 9, 10};
    // Replacements may differ from call to call, so the check is repeated, with a fresh copy that
    // still has the outdated ids.
    for (int i = 0; i < 30; i++) {
        auto copy = std::make_shared<TeamUserData>(*team);
        TeamUserData::Validate(copy, &squad);
        EXPECT_EQ(copy->name, "Harbour Town");
        EXPECT_EQ((*copy->teamRoles)[0], 25);
        EXPECT_EQ((*copy->teamRoles)[1], 20);
        for (size_t role = 2; role < 6; role++)
            EXPECT_TRUE((*copy->teamRoles)[role] > 20 && (*copy->teamRoles)[role] <= 30)
                << "never the goalkeeper";
    }
    team->teamRoles.reset(); // as in a damaged record
    TeamUserData::Validate(team, &squad);
    EXPECT_NE(team->name, "Harbour Town");
}

TEST_F(TeamUserDataTest, WhatIsUnknownIsReplacedForGood) {
    auto team =
        FromJsonText<TeamUserData>(R"({"formationID":7,"manager":{"country":"Spain"}})", JsonForm::Stored);
    // Formation 7 is unknown here. Asking for it gives the first one and also changes formationID,
    // so the order of these two checks matters.
    EXPECT_EQ(team->GetFormation().name, "4-4-2");
    EXPECT_EQ(team->formationID, 0);
    EXPECT_EQ(team->GetNationality(), Nationality::Country::Spain);
    EXPECT_EQ(team->teamNationality, Nationality::Country::Spain);
}
