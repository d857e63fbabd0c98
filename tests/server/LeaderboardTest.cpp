/*
 * Checks the pages that Leaderboard::Get returns, using a database file filled with invented
 * clubs. Clubs from the store and bots have to end up in one ranking. The main test loads the
 * whole table once and holds each smaller page against it, so the expected order needn't be worked
 * out a second time. A fixed date and a seeded random make the runs alike.
 */
#include "server/Leaderboard.h"

#include "backend/SaveData.h"
#include "club/Achievements.h"
#include "platform/base/Files.h"
#include "platform/base/SeededRandom.h"
#include "server/Bots.h"
#include "server/Rules.h"
#include "server/Store.h"
#include "stadium/management/StadiumDatabase.h"
#include "stadium/management/StadiumUserData.h"

#include <gtest/gtest.h>

#include <filesystem>

namespace {

class LeaderboardTest : public testing::Test {
protected:
    LeaderboardTest() {
        // A file left by a run that broke off would bring its clubs along, so it has to go before
        // the store is opened.
        std::filesystem::remove(path);
        store.Open();
    }
    ~LeaderboardTest() override { std::filesystem::remove(path); }

    std::string AddClub(int32_t inValue) {
        std::string id = fmt::format("{:016X}", 0xA000 + clubs++);
        store.SaveAccount({.id = id, .careerStarted = now});
        store.SetStatistic(id, "Fans", 0, inValue);
        return id;
    }

    std::vector<PlayerLeaderboardEntry> Get(GetLeaderboardRequest inRequest, const std::string& inCaller) {
        inRequest.statisticName = "Fans";
        return Leaderboard::Get(inRequest, inCaller, store, bots, rules, now).leaderboard;
    }

    // Declared before store, and rules before bots, since members are built in this order and the
    // later ones use the earlier.
    const std::string path = Files::DataFolder() + "/leaderboard.db";
    const DateTime now{2026, 3, 4};
    Rules rules;
    Bots bots{rules};
    Store store{path};
    int clubs = 0;
};

// Every page is a part of the whole table, even at its ends and among clubs with equal values.
TEST_F(LeaderboardTest, EachClubFindsItselfWhereTheTableHasIt) {
    SeededRandom random(3);
    std::vector<std::string> ids;
    store.Change([&] {
        for (int i = 0; i < 300; i++)
            ids.push_back(AddClub(random.Next(12) * 40'000)); // many values are equal
    });
    store.SetStatistic(ids[5], "Fans", 0, 123'456); // some values have changed
    store.RaiseStatistic(ids[6], "Fans", 0, 70);
    // Has an account but no statistic, and must be in the table all the same: 300 clubs and this
    // one make the 301 below.
    std::string newcomer = fmt::format("{:016X}", 7);
    store.SaveAccount({.id = newcomer, .careerStarted = now});

    std::vector<PlayerLeaderboardEntry> all = Get({.maxResultsCount = 100'000}, newcomer);
    ASSERT_EQ(all.size(), 301 + bots.GetAllIDs().size());
    // Clubs with equal values still get positions of their own, counted from 0 without gaps, so a
    // position serves as an index into the table.
    for (size_t i = 1; i < all.size(); i++) {
        EXPECT_GE(all[i - 1].statValue, all[i].statValue);
        EXPECT_EQ(all[i].position, static_cast<int32_t>(i));
    }
    ids.push_back(newcomer);
    ids.push_back(bots.GetAllIDs().at(3));
    ids.push_back(all.front().playfabID);
    ids.push_back(all.back().playfabID);
    for (const std::string& id : ids)
        for (int count : {1, 10}) {
            auto page = Get({.maxResultsCount = count, .aroundPlayfabID = id}, newcomer);
            ASSERT_FALSE(page.empty());
            EXPECT_TRUE(std::ranges::count(page, id, &PlayerLeaderboardEntry::playfabID));
            for (const PlayerLeaderboardEntry& entry : page)
                EXPECT_EQ(entry.playfabID, all.at(static_cast<size_t>(entry.position)).playfabID);
        }
    // This account stands one place behind the last club, so its position is the size of the
    // table.
    auto count = Get({.maxResultsCount = 1, .aroundPlayfabID = Leaderboard::countingAccount}, newcomer);
    EXPECT_EQ(count.at(0).position, static_cast<int32_t>(all.size()));
}

TEST_F(LeaderboardTest, FriendsAreWhoHasPlayedHereAndWhoWasAdded) {
    std::string user = AddClub(50), rival = AddClub(70), stranger = AddClub(90);
    store.AddDevice("phone", user);
    store.AddDevice("tablet", rival);
    GetLeaderboardRequest friends{.maxResultsCount = 50, .onlyFriends = true};
    // The rival counts as a friend because he has a device here. The stranger has none and must be
    // added first.
    EXPECT_EQ(Get(friends, user).size(), 2u);
    EXPECT_FALSE(store.AddFriend(user, "0000000000000001"));
    EXPECT_TRUE(store.AddFriend(user, stranger));
    friends.aroundPlayfabID = "";
    friends.maxResultsCount = 1;
    // The friends now have 90, 70 and 50 fans. The user is third, at position 2, and the page of
    // one shows him and not the leader.
    EXPECT_EQ(Get(friends, user).at(0).position, 2);
}

// A club's own page shows the same number of fans as the leaderboard.
TEST_F(LeaderboardTest, BotsHaveAsManyFansAsTheirClubsShow) {
    std::vector<PlayerLeaderboardEntry> all = Get({.maxResultsCount = 100'000}, AddClub(1));
    for (size_t i = 0; i < 5; i++) {
        const std::string& id = bots.GetAllIDs().at(i * 60);
        int32_t seats =
            bots.GetSaveData(id).stadiumUserData->GetStadiumCapacity(*rules.databases.stadiumDatabase, now);
        EXPECT_EQ(std::ranges::find(all, id, &PlayerLeaderboardEntry::playfabID)->statValue,
                  GetBotFans(id, seats));
    }
}

}
