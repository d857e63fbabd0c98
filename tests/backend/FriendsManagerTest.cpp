/*
 * Checks that the friends list survives trouble with Facebook and empty answers, and that a
 * tournament is found again after its record was replaced. The fake backend refuses each request
 * that includes Facebook friends and notes in asked what was wanted. Refresh starts a new request,
 * lets it finish and returns the IDs the manager then holds.
 */
#include "backend/FriendsManager.h"

#include "tests/app/AppFixture.h"
#include "ui/framework/Screens.h"

using testing::ElementsAre;

namespace {

class FriendsManagerTest : public AppFixture {
protected:
    FriendsManagerTest() {
        backend.onGetFriendsList = [this](const GetFriendsListRequest& request) {
            asked.push_back(request.includeFacebookFriends);
            // Noted before it fails, so the refused call is in asked too.
            if (request.includeFacebookFriends) throw PlayFabError{PlayFabErrorCode::InvalidFacebookToken};
            return list;
        };
    }
    std::vector<std::string> Refresh() {
        Game::instance->friendsManager->RefreshFriendsList();
        Frame(3);
        std::vector<std::string> ids;
        for (const FriendInfo& each : Game::instance->friendsManager->friends)
            ids.push_back(each.friendPlayfabID);
        return ids;
    }

    std::vector<FriendInfo> list = {{"BOB", {}}, {"CLEO", {}}};
    std::vector<bool> asked; // for each call, whether friends from Facebook were included
};

TEST_F(FriendsManagerTest, TheListOutlivesAnEmptyAnswerAndFacebook) {
    Start();
    ASSERT_TRUE(RunTo(UIManager::Screen::HomeScreen));
    // The first call fails on Facebook and is repeated without it, so the list still arrives.
    EXPECT_THAT(asked, ElementsAre(true, false));
    EXPECT_THAT(Refresh(), ElementsAre("BOB", "CLEO"));
    EXPECT_THAT(asked, ElementsAre(true, false, false)) << "in this run it is without Facebook";
    list.clear();
    // An empty answer doesn't wipe the list; the next one, with DORA, replaces it as a whole.
    EXPECT_THAT(Refresh(), ElementsAre("BOB", "CLEO"));
    list = {{"DORA", {}}};
    EXPECT_THAT(Refresh(), ElementsAre("DORA"));
}

// A card still holds the tournament of the older record from which it was set up.
TEST_F(FriendsManagerTest, ATournamentOfAnOlderRecordIsFoundInTheNewOne) {
    Start();
    ASSERT_TRUE(RunTo(UIManager::Screen::HomeScreen));
    FriendsManager& manager = *Game::instance->friendsManager;
    // Each call builds a new record with the same two group IDs and returns its second league.
    auto receive = [&] {
        auto record = std::make_shared<FriendsUserData>();
        for (const char* id : {"Friends-1", "Friends-2"}) {
            auto league = record->leagues.emplace_back(std::make_shared<FriendsLeagueData>());
            league->groupID = id;
            league->sharedData = std::make_shared<FriendsLeagueSharedData>();
        }
        manager.ParseResult(record);
        return record->leagues[1];
    };
    auto older = receive();
    // The manager now holds other objects, so older is no longer among its leagues.
    receive();
    manager.SetActiveCompetition(0);
    older->GoToScreen(false);
    // The match can't rest on the object itself. Its group ID, Friends-2, is at index 1 in the new
    // record, and the active competition moves there from 0.
    EXPECT_EQ(manager.GetActiveCompetitionIndex(), 1);
}

}
