/*
 * A squad exists twice, as records that are stored and as footballers built from them, and these
 * tests check that the two stay in step. ParseResult takes a new record, places starters by their
 * slot, keeps the footballers who stay and asks the backend to store looks that had to be drawn.
 * Removing somebody must find him on both sides. The remaining tests cover the check that replaces
 * a squad unfit to play, the strength of an eleven and the request that recovers fitness and
 * injuries.
 */
#include "club/SquadManager.h"

#include "backend/TimeManager.h"
#include "platform/base/RecordJson.h"
#include "tests/club/ClubFixture.h"

namespace {

class SquadManagerTest : public ClubTest {
protected:
    SquadManagerTest() {
        for (int32_t id = 0; id < 33; id += 11)
            AddEleven(id, 50 + id);
    }
    // The ids by list, -1 for an empty slot.
    static std::string Describe(const Team& inTeam) {
        std::string text;
        // An empty slot is a null footballer in the eleven and is written as "-"; the other two
        // lists have no gaps.
        for (auto& footballer : inTeam.squadManager.GetStartingEleven())
            text += footballer ? std::to_string(footballer->databaseId) + " " : "- ";
        text += "|";
        for (auto& footballer : inTeam.squadManager.GetSubFootballers())
            text += " " + std::to_string(footballer->databaseId);
        text += " |";
        for (auto& footballer : inTeam.squadManager.GetReserveFootballers())
            text += " " + std::to_string(footballer->databaseId);
        return text;
    }
    static std::shared_ptr<SquadUserData> MakeRecord(std::vector<Record> inStarters,
                                                     std::vector<Record> inSubs = {}) {
        // Only the pointers are copied: the caller's records are also those of the squad, so
        // changing one later changes both.
        auto squad = std::make_shared<SquadUserData>();
        squad->startingEleven = std::move(inStarters);
        squad->subFootballers = std::move(inSubs);
        return squad;
    }
};
}

TEST_F(SquadManagerTest, FootballersTakeTheirSlots) {
    auto starters = Eleven(0);
    std::swap(starters[3], starters[7]); // the order in the record doesn't matter
    EXPECT_EQ(Describe(MakeTeam(starters, {Reserve(11)}, {Reserve(12)})), "0 1 2 3 4 5 6 7 8 9 10 | 11 | 12");

    // 0 comes first in the record and takes slot 2, so 2 finds it taken and gets slot 0, the first
    // that is free.
    starters[0]->fPosID = 2; // two in the same slot: the second moves to the first free one
    starters.push_back(Starter(13, 3));
    // 1 already starts, so his second entry on the bench is dropped. That leaves eleven starters
    // and one substitute.
    Team& team = MakeTeam(starters, {Reserve(11), Reserve(1)});
    EXPECT_EQ(Describe(team), "2 1 0 3 4 5 6 7 8 9 10 | 11 |");
    EXPECT_FALSE(team.squadManager.HasFootballer(13)) << "a twelfth";
    EXPECT_EQ(team.squadManager.GetFootballers().size(), 12u);
    EXPECT_EQ(team.squadManager.GetFootballers()[0]->databaseId, 2) << "in the order of the squad";
    EXPECT_EQ(team.GetFootballer(99), nullptr);
    // Slots outside 0 to 10 give null and don't throw.
    EXPECT_EQ(team.squadManager.GetFootballerWithFormationPositionID(-1), nullptr);
    EXPECT_EQ(team.squadManager.GetFootballerWithFormationPositionID(11), nullptr);
}

TEST_F(SquadManagerTest, ANewRecordKeepsWhoStays) {
    Team& team = MakeTeam(Eleven(0), {Reserve(11), Reserve(12)}, {Reserve(13)});
    // Held on to so that the identity can be compared later: whoever stays must be the same
    // object, since others may refer to it.
    Ref<Footballer> striker = team.GetFootballer(10).get(), substitute = team.GetFootballer(11).get();
    // 3 and 12 have changed places, 13 has left, 14 is new.
    auto starters = Eleven(0);
    starters[3] = Starter(12, 3);
    starters[10]->uLvl = 2;
    team.ParseResult(nullptr, MakeRecord(starters, {Reserve(11), Reserve(3), Reserve(14)}));
    EXPECT_EQ(Describe(team), "0 1 2 12 4 5 6 7 8 9 10 | 11 3 14 |");
    EXPECT_EQ(striker, team.GetFootballer(10).get());
    EXPECT_EQ(striker->GetUserData()->uLvl, 2);
    EXPECT_EQ(substitute, team.GetFootballer(11).get());
    // The same record and not an equal one: a footballer who kept the old record would miss later
    // changes to the squad.
    EXPECT_EQ(team.GetFootballer(10)->GetUserData(), team.data->squadUserData->startingEleven[10]);
    EXPECT_EQ(app.userDataManager->GetData<SquadUserData>(), team.data->squadUserData);
}

TEST_F(SquadManagerTest, DrawnLooksAreStored) {
    std::string request;
    backend.onExecuteFunction = [&](const ExecuteFunctionRequest& inRequest) {
        request = inRequest.functionName + " " + inRequest.functionParameter;
        return ExecuteFunctionResult{"null"};
    };
    Team& team = MakeTeam(Eleven(0));
    // Nobody lacks a look here, so nothing may be sent.
    team.ParseResult(nullptr, MakeRecord(Eleven(0)));
    Frames(3);
    EXPECT_EQ(request, "");
    auto starters = Eleven(0);
    Record newcomer = Reserve(11);
    // With -1 he has no look yet. One is drawn for him, and only his id is sent along with it.
    newcomer->visualID = -1;
    newcomer->seed = 7;
    team.ParseResult(nullptr, MakeRecord(starters, {newcomer}));
    Frames(3);
    EXPECT_EQ(request, R"(RequestUpdateIDs {"ids":[11],"newIds":[12],"version":"2024.1.0"})");
}

TEST_F(SquadManagerTest, WhoLeavesLeavesFootballersAndRecords) {
    Team& team = MakeTeam(Eleven(0), {Reserve(11)});
    team.squadManager.RemovePlayerFromSquad(7);
    team.squadManager.RemovePlayerFromSquad(11);
    // The starter leaves his slot empty and nobody moves up; the bench simply gets shorter.
    EXPECT_EQ(Describe(team), "0 1 2 3 4 5 6 - 8 9 10 | |");
    EXPECT_FALSE(team.data->squadUserData->ContainsFootballer(7));
    EXPECT_THROW(team.squadManager.RemovePlayerFromSquad(7), std::logic_error);
    // Takes 0 out of the records only. He is still among the footballers, and removing him must
    // throw instead of hiding the difference.
    team.data->squadUserData->startingEleven.erase(team.data->squadUserData->startingEleven.begin());
    EXPECT_THROW(team.squadManager.RemovePlayerFromSquad(0), std::logic_error) << "the two disagree";

    // Whatever the name suggests, this is the footballer of the last slot and not of the first:
    // slot 0 is still taken.
    EXPECT_EQ(team.squadManager.GetFirstNonNullStartingEleven()->databaseId, 10);
    auto best =
        team.squadManager.GetMaxOVRStartingEleven([](const Footballer& f) { return f.databaseId > 3; });
    EXPECT_EQ(best->databaseId, 4) << "the first of equals";
}

TEST_F(SquadManagerTest, ASquadThatCannotPlayIsReplaced) {
    // This leaves 22 footballers from whom a new squad of 18 can be drawn.
    footballers->data.resize(22);
    auto validate = [&](std::shared_ptr<SquadUserData> squad) {
        log.clear();
        // Validate puts a new squad into the pointer it is given, so comparing it with the old one
        // tells whether the squad was replaced.
        auto validated = squad;
        SquadUserData::Validate(nullptr, validated);
        EXPECT_EQ(validated->startingEleven.size(), 11u);
        EXPECT_FALSE(validated->HasDuplicates());
        if (validated != squad) {
            EXPECT_EQ(validated->subFootballers.size(), 7u);
            EXPECT_EQ(validated->startingEleven[4]->fPosID, 4);
            // Shirts follow the slots and start at 1: slot 4 wears 5.
            EXPECT_EQ(validated->startingEleven[4]->shirt, 5);
            EXPECT_EQ(validated->subFootballers[0]->fPosID, -1);
        }
        // Cuts off what the log writes before the message. An empty text means that nothing was
        // reported.
        return log.empty() ? std::string() : log[0].substr(log[0].find("Validate"));
    };
    EXPECT_EQ(validate(MakeRecord(Eleven(0))), "");
    EXPECT_EQ(validate(nullptr), "Validate Squad Data: Null");
    auto starters = Eleven(0);
    starters[5]->id = 4;
    EXPECT_EQ(validate(MakeRecord(starters)), "Validate Squad Data: Duplicates");
    // The duplicate is still there, but the number of starters is checked first and is what gets
    // reported.
    starters.pop_back();
    EXPECT_EQ(validate(MakeRecord(starters)), "Validate Squad Data: Starting eleven count = 10");

    // A null entry in stored data is dropped while reading, so it can't reach the code that uses
    // the records.
    auto stored = FromJsonText<SquadUserData>(R"({"startingEleven":[null,{"id":3}]})", JsonForm::Stored);
    EXPECT_EQ(stored->startingEleven.size(), 1u);
}

// Clubs are sorted by strength, so an upgrade has to count as much as the points it adds.
TEST_F(SquadManagerTest, UpgradesCountInPointsOfTheStrength) {
    upgrades->footballerUpgradeTables[0].entries = {{0, 100, 2, 20}};
    auto starters = Eleven(0);
    EXPECT_NEAR(MakeRecord(starters)->GetStartingElevenOVR(), 11 * 50 / 400.0f, 0.0001f);
    // The first upgrade adds the 20 points of the table's only entry: the strength goes from 550 /
    // 400 = 1.375 to 570 / 400 = 1.425.
    starters[0]->uLvl = 1;
    EXPECT_NEAR(MakeRecord(starters)->GetStartingElevenOVR(), (11 * 50 + 20) / 400.0f, 0.0001f);
}

TEST_F(SquadManagerTest, RecoveryIsAskedForOnce) {
    Team& team = MakeTeam(Eleven(0));
    SquadUserData& squad = *team.data->squadUserData;
    DateTime now = TimeManager::UTCNow();
    EXPECT_FALSE(team.squadManager.ShouldRecoverTimers());
    squad.fitnessRecoverTimeUTC = (now + TimeSpan::Minutes(1)).ticks;
    EXPECT_FALSE(team.squadManager.ShouldRecoverTimers());
    // One time that has passed is enough, even while the other still lies ahead.
    squad.injuryRecoverTimeUTC = (now - TimeSpan::Minutes(1)).ticks;
    EXPECT_TRUE(team.squadManager.ShouldRecoverTimers());

    int requests = 0, answers = 0;
    backend.onExecuteFunction = [&](const ExecuteFunctionRequest&) {
        requests++;
        return ExecuteFunctionResult{ToJsonText(*MakeRecord(Eleven(0)), JsonForm::Plain)};
    };
    team.squadManager.RecoverTimer(true, [&] { answers++; });
    // Asked again before the answer is there, so no second request is sent, and this callback is
    // dropped, not queued.
    team.squadManager.RecoverTimer(true, [&] { answers++; });
    Frames(3);
    EXPECT_EQ(requests, 1);
    EXPECT_EQ(answers, 1);
    // The answer's squad has no recovery times, so nothing is due any more.
    EXPECT_FALSE(team.squadManager.ShouldRecoverTimers());
}
