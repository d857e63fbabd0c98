/*
 * Swaps change the squad at once on this side, and are sent to the backend only when they are
 * saved; these tests follow them from there to the answer. The fixture stands in for the backend:
 * it notes the name of each function in calls and replies with what answer returns. An answer with
 * a squad is taken over, one without puts everything back. Releasing footballers goes the same
 * way, but must first save the swaps that are still open. Results are looked at after Frames,
 * which gives requests and answers time to pass.
 */
#include "backend/contract/SquadFunctions.h"
#include "club/SquadManager.h"
#include "club/TrainingUserData.h"
#include "economy/FinancesManager.h"
#include "platform/base/RecordJson.h"
#include "tests/club/ClubFixture.h"

using namespace PlayFabInterfaces;
using List = SquadManager::SquadList;

namespace {

// Footballers have ids by their first place: 0 to 10 start in the slot of the same number, 11 to 13 are
// substitutes, 22 and 23 reserves.
class SquadChangesTest : public ClubTest {
protected:
    SquadChangesTest() {
        // Three elevens with overalls of 50, 61 and 72. The club takes only some of them, so ids
        // such as 30 exist without belonging to it.
        for (int32_t id = 0; id < 33; id += 11)
            AddEleven(id, 50 + id);
        MakeClub();
        backend.onExecuteFunction = [this](const ExecuteFunctionRequest& inRequest) {
            calls += inRequest.functionName + " ";
            // A test that sets no answer gets the JSON text null.
            return ExecuteFunctionResult{answer ? answer(inRequest) : "null"};
        };
    }

    void MakeClub() {
        MakeTeam(Eleven(0), {Reserve(11), Reserve(12), Reserve(13)}, {Reserve(22), Reserve(23)});
        // All roles go to 10, a starter whom none of these tests moves.
        game.player->team->data->teamUserData->teamRoles->fill(10);
    }
    Team& Club() { return *game.player->team; }
    SquadManager& Squad() { return Club().squadManager; }

    void Swap(int32_t inA, int32_t inB) {
        // List and slot are looked up anew for each swap, so swaps can follow one another: once 3
        // has changed with 12, he is found on the bench with slot -1.
        auto a = Squad().GetFootballer(inA), b = Squad().GetFootballer(inB);
        Squad().SwapPlayers(a, Squad().GetFootballerSquadList(a.get()), a->GetUserData()->fPosID, b,
                            Squad().GetFootballerSquadList(b.get()), b->GetUserData()->fPosID);
    }
    // The ids by list, the eleven by slot, as in the footballers and as in the records.
    std::string Describe() {
        // Sets, because the order on the bench and in the reserves is free: the text shows who is
        // in which list, sorted by id. Only the eleven is written in slot order.
        std::set<int32_t> subs, reserves, subRecords, reserveRecords;
        std::string text;
        for (auto& footballer : Squad().GetStartingEleven())
            text += std::to_string(footballer->databaseId) + " ";
        for (auto& footballer : Squad().GetSubFootballers())
            subs.insert(footballer->databaseId);
        for (auto& footballer : Squad().GetReserveFootballers())
            reserves.insert(footballer->databaseId);
        for (auto& record : Club().data->squadUserData->subFootballers)
            subRecords.insert(record->id);
        for (auto& record : Club().data->squadUserData->reserveFootballers)
            reserveRecords.insert(record->id);
        EXPECT_EQ(subs, subRecords);
        EXPECT_EQ(reserves, reserveRecords);
        for (auto* list : {&subs, &reserves}) {
            text += "|";
            for (int32_t id : *list)
                text += " " + std::to_string(id);
        }
        return text;
    }

    std::string calls;
    std::function<std::string(const ExecuteFunctionRequest&)> answer;
};

}

TEST_F(SquadChangesTest, OnlyWhoIsSomewhereElseIsSent) {
    // Slot -1 is sent for bench and reserves alike. In the last row 12 first takes slot 3 from 3
    // and then gives it to 22, so only the result is sent: 3 and 12 without a slot, 22 in slot 3.
    const struct {
        const char* what;
        std::vector<std::pair<int32_t, int32_t>> swaps;
        const char* sent; // footballer:slot
    } cases[] = {
        {"two starters", {{3, 4}}, "3:4 4:3 "},
        {"there and back", {{3, 4}, {3, 4}}, ""},
        {"a substitute comes on", {{3, 12}}, "3:-1 12:3 "},
        {"the bench is a choice too", {{12, 22}}, "12:-1 22:-1 "},
        {"out by a way round", {{3, 12}, {12, 22}}, "3:-1 12:-1 22:3 "},
    };
    for (auto& row : cases) {
        SCOPED_TRACE(row.what);
        MakeClub();
        std::string before = Describe(), sent;
        // Set anew for each row, since it writes into that row's own sent.
        answer = [&](const ExecuteFunctionRequest& inRequest) {
            auto request = FromJsonText<RequestSwapPlayer>(inRequest.functionParameter, JsonForm::Stored);
            for (auto& swap : request->swaps)
                sent += fmt::format("{}:{} ", swap.footballerID, swap.formationPosition);
            return "{}"; // the backend refuses the change
        };
        for (auto [a, b] : row.swaps)
            Swap(a, b);
        bool isDone = false;
        // With nothing to send the call returns false and the callback never runs, so a caller
        // can't rely on the callback alone.
        EXPECT_EQ(Squad().ExecuteDirtySwaps([&] { isDone = true; }), *row.sent != 0);
        Frames(3);
        EXPECT_EQ(sent, row.sent);
        EXPECT_EQ(isDone, *row.sent != 0);
        EXPECT_EQ(Describe(), before) << "everybody is back";
        EXPECT_FALSE(Squad().HasLocalChanges());
    }
}

// Two footballers leave the eleven, then swap between bench and reserves. The backend isn't told which of
// them goes where.
TEST_F(SquadChangesTest, AWrongBenchIsPutRightWithTheNextSave) {
    Swap(3, 12);
    Swap(4, 22);
    Swap(3, 4);
    std::string wanted = Describe();
    // 12 has slot 3 and 22 has slot 4. 3 went to the bench and 4 to the reserves, and the last
    // swap exchanged these two.
    EXPECT_EQ(wanted, "0 1 2 12 22 5 6 7 8 9 10 | 4 11 13| 3 23");
    answer = [&](const ExecuteFunctionRequest&) {
        // A deep copy, so that the exchange below changes only the answer and not the club's own
        // records.
        auto squad = DeepCopy(*Club().data->squadUserData);
        std::swap(squad.subFootballers.back(), squad.reserveFootballers.back());
        return ToJsonText(SwapPlayerResult{std::make_shared<SquadUserData>(squad)}, JsonForm::Plain);
    };
    EXPECT_TRUE(Squad().ExecuteDirtySwaps(nullptr));
    Frames(3);
    // The wrong answer doesn't move anybody here; the difference stays open as a local change for
    // the next save.
    EXPECT_EQ(Describe(), wanted);
    EXPECT_TRUE(Squad().HasLocalChanges());
    // The backend answers wrongly once more, yet this time the change no longer counts as open, so
    // there is one correction and not an endless row of them.
    EXPECT_TRUE(Squad().ExecuteDirtySwaps(nullptr));
    Frames(3);
    EXPECT_FALSE(Squad().HasLocalChanges()) << "or the screen could never be left";

    MakeClub();
    Swap(3, 12);
    Swap(4, 22);
    Swap(3, 4);
    calls.clear();
    Squad().ReleasePlayers({13}, nullptr);
    Frames(9);
    // The open swaps are saved first, then the bench is corrected, and only then is 13 released.
    EXPECT_EQ(calls, "RequestSwapPlayer RequestSwapPlayer RequestReleasePlayers ");
}

TEST_F(SquadChangesTest, AStrangerMovesNobody) {
    std::string before = Describe();
    // He is in the database but in none of the club's lists, so the swap must throw before it has
    // moved 3.
    auto stranger = std::make_shared<Footballer>(30, 0);
    EXPECT_THROW(
        Squad().SwapPlayers(Squad().GetFootballer(3), List::StartingEleven, 3, stranger, List::Reserves, -1),
        std::logic_error);
    EXPECT_EQ(Describe(), before);
}

TEST_F(SquadChangesTest, ReleasedStartersAreReplacedFirst) {
    // 13 and 23 are centre backs; 22 is the best of all, but a goalkeeper.
    footballers->data[13].preferedPosition = {DefenderCentre};
    // Both can now replace 2 in the centre of defence. 23 has 72 and 13 has 61, so 23 is chosen
    // although he comes from the reserves.
    footballers->data[23].preferedPosition = {DefenderCentre};
    answer = [&](const ExecuteFunctionRequest& inRequest) -> std::string {
        auto squad = std::make_shared<SquadUserData>(DeepCopy(*Club().data->squadUserData));
        if (inRequest.functionName.starts_with("RequestSwapPlayer"))
            return ToJsonText(SwapPlayerResult{squad}, JsonForm::Plain);
        EXPECT_FALSE(Squad().IsStartingElevenPlayer(2)) << "released before his replacement was stored";
        // By now 2 has left the eleven, so he is taken out of whichever of the other lists he is
        // in.
        std::erase_if(squad->subFootballers, [](auto& footballer) { return footballer->id == 2; });
        std::erase_if(squad->reserveFootballers, [](auto& footballer) { return footballer->id == 2; });
        auto finances = std::make_shared<FinanceModifyResult>();
        finances->success = true;
        finances->moneyAmount = 700;
        return ToJsonText(ReleasePlayersResult{squad, std::make_shared<TrainingUserData>(), finances},
                          JsonForm::Plain);
    };
    // He is captain when he is released, so the role has to pass to somebody else.
    Club().data->teamUserData->teamRoles->at(0) = 2;
    bool isDone = false;
    Squad().ReleasePlayers({2}, [&] { isDone = true; });
    // Checked before any frame has run: the replacement and the new captain are in place without
    // waiting for the backend.
    EXPECT_EQ(Club().GetCaptainID(), 23) << "the best of those who play now";
    Frames(6);
    EXPECT_TRUE(isDone);
    EXPECT_EQ(calls, "RequestSwapPlayer RequestReleasePlayers ");
    // 23 has moved from the reserves into slot 2, and 2 is in no list any more.
    EXPECT_EQ(Describe(), "0 1 23 3 4 5 6 7 8 9 10 | 11 12 13| 22");
    EXPECT_EQ(game.financesManager->money, 700);

    calls.clear();
    Squad().ReleasePlayers({12}, nullptr);
    Frames(6);
    // A substitute leaves no slot to fill, so no swap is sent before the release.
    EXPECT_EQ(calls, "RequestReleasePlayers ");
}
