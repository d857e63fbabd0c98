/*
 * Reads a record from a shared group, whose key is the name of the record's class, and checks what
 * the caller gets when the backend fails first. The handler refuses a set number of tries and then
 * returns the data.
 */
#include "backend/PlayfabGroupDataUtilities.h"

#include "competitions/FriendsUserData.h"
#include "tests/backend/BackendFixture.h"

namespace {

class PlayfabGroupDataUtilitiesTest : public BackendFixture {
protected:
    PlayfabGroupDataUtilitiesTest() {
        backend.onGetSharedGroupData = [this](const GetSharedGroupDataRequest& request) {
            EXPECT_EQ(request.sharedGroupID, "cup");
            EXPECT_EQ(request.keys, std::vector<std::string>{"FriendsLeagueSharedData"});
            // Counts the refused tries as well: with 5 failures the sixth try gets the data.
            if (tries++ < failures) throw PlayFabError{failure};
            return data;
        };
    }
    void Read(int inFailures) {
        tries = answers = 0;
        failures = inFailures;
        PlayfabGroupDataUtilities::GetSharedGroupData<FriendsLeagueSharedData>("cup", [this](auto answer) {
            answers++;
            record = answer;
        });
        Frames(10);
    }

    BackendKit::Texts data;
    PlayFabErrorCode failure = PlayFabErrorCode::ServiceUnavailable;
    int tries = 0, failures = 0, answers = 0;
    std::shared_ptr<FriendsLeagueSharedData> record;
};

}

TEST_F(PlayfabGroupDataUtilitiesTest, ReadsTheRecordByItsClass) {
    data = {{"FriendsLeagueSharedData", R"({"name":"Sunday Cup","type":1})"}};
    Read(5);
    EXPECT_EQ(answers, 1);
    ASSERT_TRUE(record);
    EXPECT_EQ(record->name, "Sunday Cup");
    EXPECT_EQ(record->type, TournamentType::Cup);

    // The group exists but lacks the key. The caller is still answered, with null in place of the
    // former record.
    data = {};
    Read(0);
    EXPECT_EQ(answers, 1);
    EXPECT_FALSE(record);
}

TEST_F(PlayfabGroupDataUtilitiesTest, GivesUpAfterSixTries) {
    // The sixth failure is the last, and the callback isn't called at all. The player sees a
    // connection error here, but the error itself when its code is NotAuthenticated.
    Read(6);
    EXPECT_EQ(tries, 6);
    EXPECT_EQ(answers, 0);
    EXPECT_EQ(noConnectionErrors, 1);
    failure = PlayFabErrorCode::NotAuthenticated;
    Read(6);
    EXPECT_EQ(shownErrors.size(), 1u);
}
