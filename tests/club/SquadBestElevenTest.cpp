/*
 * Footballers are assigned to the slots of a formation by position, strength and how much they are
 * needed elsewhere, and these tests pin down who gets which slot. Assign builds a bare formation
 * and a list of candidates, runs the assignment and turns its callbacks into a string of letters.
 * The later tests use whole teams: one lets the assignment rewrite the squad's records, the other
 * asks for the best eleven under a rating of its own and expects the squad to keep its starters.
 */
#include "club/BestEleven.h"
#include "tests/club/ClubFixture.h"

namespace {

class SquadBestElevenTest : public ClubTest {
protected:
    struct Candidate {
        std::vector<FootballerPosition> positions;
        int32_t overall = 50;
    };
    // The footballers picked for each slot, as letters; "-" for an empty slot.
    std::string Assign(const std::vector<FootballerPosition>& inSlots,
                       const std::vector<Candidate>& inCandidates) {
        // Ids are taken from the size of the list, so it has to be empty at the start of each
        // call: the first candidate gets id 0 and the letter A.
        footballers->data.clear();
        visuals->data.clear();
        for (const Candidate& candidate : inCandidates)
            Add(static_cast<int32_t>(footballers->data.size()), candidate.positions, candidate.overall);
        Formation formation;
        for (FootballerPosition slot : inSlots)
            formation.positionData.push_back({.slotPosition = slot});
        FootballerDatabase::Entries entries;
        // The entries point into footballers->data, so nothing may be added to it from here on.
        for (const FootballerDatabaseEntry& entry : footballers->data)
            entries.push_back(&entry);
        std::string picks(inSlots.size(), '-');
        Team team;
        team.squadManager.AssignBestStartingEleven(
            formation, entries, [&](const FootballerDatabaseEntry& pick, int32_t slot) {
                // Id 0 becomes 'A' and id 1 becomes 'B', written at the place of the slot. Slots
                // for which no callback comes keep their '-'.
                picks[static_cast<size_t>(slot)] = static_cast<char>('A' + pick.id);
            });
        return picks;
    }
};

}

TEST_F(SquadBestElevenTest, EachSlotGetsTheBestWhoIsNotNeededElsewhere) {
    constexpr FootballerPosition P = DefenderCentre, X = MidfielderCentre, Y = Striker;
    struct Case {
        const char* what;
        std::vector<FootballerPosition> slots;
        std::vector<Candidate> candidates;
        const char* picks;
    };
    // Overall is 50 where a row gives none. In the first row two candidates meet two slots, so the
    // stronger B doesn't go first. In the fourth, three meet two: A has 90 but is the only one for
    // X, so B takes P, and C with 40 is left over.
    const Case cases[] = {
        {"as many as slots: in list order", {P, P}, {{{P}, 50}, {{P}, 60}}, "AB"},
        {"the last one for another slot is left for it", {P, X, P}, {{{P, X}}, {{P, X}}}, "A-B"},
        {"the strongest first", {P}, {{{P}, 50}, {{P}, 70}, {{P}, 60}}, "B"},
        {"who is needed elsewhere comes last", {P, X}, {{{P, X}, 90}, {{P}, 50}, {{P}, 40}}, "BA"},
        {"nobody plays there", {GoalKeeper, P}, {{{P}}}, "-A"},
        {"equals in list order", {Y}, {{{Y}}, {{Y}}, {{Y}}}, "A"},
    };
    for (const Case& row : cases)
        EXPECT_EQ(Assign(row.slots, row.candidates), row.picks) << row.what;
}

// After a change of formation everybody needs a slot: footballers with several positions are placed last.
TEST_F(SquadBestElevenTest, ElevenCandidatesKeepTheVersatileForLater) {
    std::vector<FootballerPosition> slots = {Striker, MidfielderLeft, MidfielderRight, MidfielderRight};
    std::vector<Candidate> candidates = {
        {{Striker, MidfielderRight}, 90}, {{Striker}, 50}, {{MidfielderRight}, 50}, {{MidfielderRight}, 50}};
    // The goalkeepers fit none of the four slots. They only bring the number of candidates to
    // eleven, on which the order of placing depends.
    while (candidates.size() < 11)
        candidates.push_back({{GoalKeeper}});
    // A is stronger with 90 but can also play on the right, so B, who can only be a striker, goes
    // first.
    EXPECT_EQ(Assign(slots, candidates)[0], 'B');
    // With a twelfth candidate strength decides again, and A gets the slot.
    candidates.push_back({{GoalKeeper}});
    EXPECT_EQ(Assign(slots, candidates)[0], 'A');
}

TEST_F(SquadBestElevenTest, TheRecordIsLaidOutAnew) {
    AddEleven(0, 50);
    AddEleven(11, 60);
    // This takes the position from both goalkeepers, 0 and 11, so slot 0 must stay empty.
    for (FootballerDatabaseEntry& entry : footballers->data)
        if (entry.Prefers(GoalKeeper)) entry.preferedPosition = {AttackingMidfielderLeft};
    Team& team = MakeTeam(Eleven(0), {Reserve(12), Reserve(13)},
                          {Reserve(14), Reserve(15), Reserve(16), Reserve(17), Reserve(18), Reserve(19),
                           Reserve(20), Reserve(21)});
    SquadUserData& squad = *team.data->squadUserData;
    team.squadManager.AssignBestStartingEleven();
    EXPECT_EQ(squad.startingEleven.size(), 10u) << "nobody keeps the goal";
    // The stronger eleven has ids from 11 on, in slot order: slot 1 goes to 12 and slot 10 to 21.
    for (const Record& record : squad.startingEleven)
        EXPECT_EQ(record->id, 11 + record->fPosID);
    // The weaker eleven, 0 to 10, is left over. Seven of them fill the bench and the other four
    // become reserves.
    EXPECT_EQ(squad.subFootballers.size(), 7u);
    EXPECT_EQ(squad.reserveFootballers.size(), 4u);
    EXPECT_EQ(squad.subFootballers[0]->fPosID, -1);
}

TEST_F(SquadBestElevenTest, WhoIsBetterOnTheBenchWouldStart) {
    AddEleven(0, 50);
    AddEleven(11, 40);
    Team& team = MakeTeam(Eleven(0), {Reserve(11), Reserve(20)});
    auto pick = [&] {
        // The rating passed in replaces the overall: 20 counts as 90 and everybody else as 50. His
        // id is 11 + 9, so slot 9 is his.
        return GetBestStatingElevenForFormation(
            *team.GetFormation(), *team.data->squadUserData, *footballers,
            [](const FootballerUserData& footballer) { return footballer.id == 20 ? 90.0f : 50.0f; });
    };
    auto eleven = pick();
    ASSERT_EQ(eleven.size(), 11u);
    EXPECT_EQ(std::ranges::count(eleven, 20, &FootballerUserData::id), 1);
    EXPECT_EQ(eleven[9].id, 20);
    EXPECT_EQ(eleven[9].fPosID, 9) << "he plays where he would, though he sits on the bench";
    EXPECT_EQ(team.data->squadUserData->startingEleven.size(), 11u);

    std::ranges::reverse(team.data->squadUserData->startingEleven);
    EXPECT_EQ(pick()[2].id, eleven[2].id) << "the order of the squad's lists doesn't matter";
}
