/*
 * Footballers next to each other in a line of the formation link when their cohesion allows it,
 * and these tests check who links with whom and how the links add up. Links reads the neighbours
 * of one slot as text, while GetCohesionCount sums over the team. The first test changes
 * positions, captain and pro state in the records; the second sets up a match, after which
 * injuries and cards in the shown frame count too.
 */
#include "club/CohesionData.h"
#include "tests/club/ClubFixture.h"
#include "tests/match/ShownMatch.h"

namespace {

class SquadCohesionTest : public ClubTest {
protected:
    // Links of the footballer in this slot: "L1R3" for those to 1 on the left and 3 on the right.
    std::string Links(int32_t inSlot, int32_t inCaptain = 99) {
        const SquadManager& squad = team->squadManager;
        CohesionData cohesion =
            squad.GetCohesionData(*squad.GetStartingEleven(inSlot), formations->formations[0], inSlot,
                                  squad.GetStartingEleven(), inCaptain);
        std::string links;
        if (cohesion.leftFootballer) links += "L" + std::to_string(cohesion.leftFootballer->databaseId);
        if (cohesion.rightFootballer) links += "R" + std::to_string(cohesion.rightFootballer->databaseId);
        return links;
    }

    Team* team = nullptr;
};

}

TEST_F(SquadCohesionTest, NeighboursOfALineLink) {
    AddEleven(0, 50);
    for (FootballerDatabaseEntry& entry : footballers->data)
        entry.cohesion = {Cohesion::Left, Cohesion::Right};
    // He links only to the left until his pro state is active, then to both sides.
    footballers->data[3].cohesion = {Cohesion::Left};
    footballers->data[3].proCohesion = {Cohesion::Left, Cohesion::Right};
    auto starters = Eleven(0);
    team = &MakeTeam(starters);
    // Nobody has id 99, so no captain adds links to the count. Links passes the same id by
    // default.
    team->data->teamUserData->teamRoles->fill(99);
    EXPECT_EQ(Links(0), "") << "goalkeepers have none";
    EXPECT_EQ(Links(1), "R2") << "the left back, at the touchline";
    EXPECT_EQ(Links(2), "L1R3");
    EXPECT_EQ(Links(3), "L2");
    EXPECT_EQ(Links(4), "");
    EXPECT_EQ(Links(4, 3), "L3") << "the captain links with everybody";
    // 1-2 and 2-3 in defence, three links in midfield, one in attack; each counts for both, times 4.
    EXPECT_EQ(team->squadManager.GetCohesionCount(), 6 * 2 * 4);

    // The team holds this same record, so the change counts at once.
    starters[3]->pState = ProState::Active;
    EXPECT_EQ(Links(3), "L2R4");
    // The link between 3 and 4 is the seventh, which makes 14 when counted for both ends. The pro
    // has two links that count once more for him: (14 + 2) * 4 = 64.
    EXPECT_EQ(team->squadManager.GetCohesionCount(), (7 * 2 + 2) * 4) << "a pro's links count twice for him";

    // A striker in the slot of a centre back loses his own links, and 1 loses his only neighbour
    // with him.
    footballers->data[2].preferedPosition = {Striker};
    EXPECT_EQ(Links(2), "") << "out of position";
    EXPECT_EQ(Links(1), "");
    EXPECT_EQ(team->squadManager.GetOutOfPositionCount(), 1);
}

TEST_F(SquadCohesionTest, AMatchCanBreakLinks) {
    AddEleven(0, 50);
    for (FootballerDatabaseEntry& entry : footballers->data)
        entry.cohesion = {Cohesion::Left, Cohesion::Right};
    team = &MakeTeam(Eleven(0));
    team->data->teamUserData->teamRoles->fill(99);
    for (int side : {1, 0})
        game.matchManager->SetupTeam(game.player->team, side);
    game.matchManager->ReconnetSetState(MatchState::FirstHalf, {});
    EXPECT_EQ(Links(2), "") << "before the first frame";
    // The shown frame is there from here on, and the changes below are made directly in its data.
    PlayerData& data = *ShownMatch::In(*game.matchManager).frame->GetPlayerData({0, 2});
    EXPECT_EQ(Links(2), "L1R3");
    data.injury = PlayerData::Injury::Major;
    EXPECT_EQ(Links(2), "");
    EXPECT_EQ(Links(3), "L2R4") << "his neighbour still links with him";
    // A red card goes further than the injury: his neighbour loses the link as well.
    data.redCard = 1;
    EXPECT_EQ(Links(3), "R4");
}
