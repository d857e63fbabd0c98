/*
 * Checks how a club's looks and name follow the backend. Whole customisation records are handed to
 * the manager to see what it marks as new, and changes are sent through a fake backend whose
 * answer the test sets beforehand. The manager takes over what the answer says, not what was asked
 * for, and then calls either the success or the failure callback.
 */
#include "club/TeamCustomisationManager.h"

#include "club/TeamCustomisationUserData.h"
#include "club/TeamUserData.h"
#include "data/Localisation.h"
#include "economy/FinancesManager.h"
#include "tests/club/ClubFixture.h"

namespace {

using Ids = std::vector<int32_t>;

class TeamCustomisationManagerTest : public ClubTest {
protected:
    TeamCustomisationManagerTest() {
        AddEleven(0, 50);
        team = &MakeTeam(Eleven(0));
        for (int id = 1; id < 10; id++)
            kits->data.push_back({.ID = id});
        // The answer is read when the request arrives, so a test can change it between two calls.
        // An empty answer stands for a backend error.
        backend.onExecuteFunction = [this](const ExecuteFunctionRequest& inRequest) {
            if (answer.empty()) throw PlayFabError{.code = PlayFabErrorCode::PlayerNotInGame};
            parameter = inRequest.functionParameter;
            return ExecuteFunctionResult{answer};
        };
    }
    static std::shared_ptr<TeamCustomisationUserData> Owning(Ids inKits, Ids inPitches = {}) {
        auto looks = std::make_shared<TeamCustomisationUserData>();
        looks->unlockedKitStyleIDs = std::move(inKits);
        looks->unlockedPitchIDs = std::move(inPitches);
        return looks;
    }

    Team* team = nullptr;
    TeamCustomisationManager& manager = *game.teamCustomisationManager;
    std::string answer, parameter;
};

}

TEST_F(TeamCustomisationManagerTest, MarksWhatIsNewUntilItIsSeen) {
    // The first record is the starting point: nothing in it counts as new, although the club owns
    // two kits.
    manager.ParseResult(Owning({1, 4}, {2, 3}));
    EXPECT_FALSE(manager.HasNewKit());
    // Compared with the record before, kit 9 and pitches 5 and 7 were added. Pitch 3 was owned
    // already and merely changed its place in the list, which must not make it new.
    manager.ParseResult(Owning({1, 4, 9}, {3, 5, 2, 7}));
    EXPECT_EQ(manager.GetNewKitID(), 9);
    EXPECT_TRUE(manager.IsPitchNew(5) && manager.IsPitchNew(7));
    EXPECT_FALSE(manager.IsPitchNew(3));
    // Pitch 7 is no longer owned and loses its mark. Kit 9 is no addition this time, but it stays
    // new until the notification is reset.
    manager.ParseResult(Owning({1, 4, 9}, {2}));
    EXPECT_TRUE(manager.HasNewKit());
    EXPECT_EQ(manager.GetNewKitID(), 9);
    EXPECT_FALSE(manager.IsPitchNew(7));
    manager.ResetNewKitNotification();
    // The same kits once more: after the reset, 9 belongs to what is known and isn't reported
    // again.
    manager.ParseResult(Owning({1, 4, 9}));
    EXPECT_EQ(manager.GetNewKitID(), -1);
    EXPECT_FALSE(manager.HasNewBadge());
}

TEST_F(TeamCustomisationManagerTest, AChangeIsTakenOverOrToldAsFailed) {
    std::string done;
    answer = R"({"teamCustomisationUserData":{"selectedKitStyleID":4,"selectedAwayKitStyleID":2}})";
    manager.SetNewKitSelection(
        4, -1, [&] { done += "saved "; }, [&] { done += "failed "; });
    // The answer arrives some frames later, so the callbacks must not be expected right after the
    // call.
    Frames(8);
    EXPECT_EQ(done, "saved ");
    EXPECT_EQ(team->data->teamCustomisationUserData->selectedKitStyleID, 4);

    // If the backend keeps another name, the change counts as refused.
    answer = R"({"teamUserData":{"name":"Old"}})";
    manager.FoundTeam(
        "New", [&] { done += "saved "; }, [&] { done += "refused "; });
    Frames(8);
    EXPECT_NE(parameter.find(R"("tutorialChange":true)"), std::string::npos) << parameter;
    answer = R"({"teamUserData":{"name":"New"}})";
    manager.FoundTeam(
        "New", [&] { done += "saved "; }, [&] { done += "refused "; });
    Frames(8);
    EXPECT_EQ(team->GetName(), "New");

    answer = "";
    manager.SetNewEmblemSelection(
        1, [&] { done += "saved "; }, [&] { done += "failed "; });
    Wait(60);
    // One word for each of the four changes, in order, shows that a change calls exactly one of
    // its callbacks.
    EXPECT_EQ(done, "saved refused saved failed ");
}

TEST_F(TeamCustomisationManagerTest, OnlyAClubThatHasMovedTakesItsFlagAlong) {
    std::string flag;
    // The services are shared by the whole program. They are taken out here and put back at the
    // end, so that later tests don't call the lambda with its reference to a local variable.
    auto services = std::exchange(Localisation::services, {});
    Localisation::services.sendCountryTag = [&](const std::string& tag) { flag = tag; };
    using enum Nationality::Country;
    team->data->teamUserData->teamNationality = Austria;
    // Belgium is asked for both times. While the backend still answers Austria, the club hasn't
    // moved and no tag is sent. With Belgium in the answer the tag goes out.
    for (auto [answered, expected] : {std::pair(Austria, ""), {Belgium, "Country_17"}}) {
        answer =
            fmt::format(R"({{"teamUserData":{{"name":"Rovers","teamNationality":{}}}}})", Number(answered));
        manager.SetNewTeamName("Rovers", Belgium, [] {});
        Frames(8);
        EXPECT_EQ(flag, expected);
    }
    Localisation::services = services;
}
