#include "backend/AzureFunction.h"
#include "backend/contract/CompetitionFunctions.h"
#include "club/PlayerUserData.h"
#include "competitions/LeagueUserData.h"
#include "tests/server/ServerFixture.h"

using namespace PlayFabInterfaces;

namespace {

class CareerLeagueTest : public ServerFixture {};

// Its season lasts a month, however many matches are played.
TEST_F(CareerLeagueTest, AStarLeagueEndsOnceAMonth) {
    std::string user = LogIn().playfabID;
    Call(AzureFunction::RequestNewGameUserDataSetup, RequestBase());
    auto end = [&] { return Call<OnStarLeagueEndResult>(AzureFunction::EndStarSeason); };
    auto begin = [&] {
        return Call<SetupCareerLeagueResult>(AzureFunction::RequestSetupCareerLeague)
            .leagueUserData->careerLeagueData;
    };
    begin();
    backend->PassTime(TimeSpan::Days(31));
    EXPECT_FALSE(end().financeResult->success) << "the lowest league has no months";

    SaveData career = GetCareer();
    career.leagueUserData->careerLeagueData = std::make_shared<CareerLeagueData>();
    career.leagueUserData->careerLeagueData->leagueID = 10;
    career.playerUserData->monthlySeasonStats->highestLeagueReached = 12;
    OpenStore().SetRecord(user, "LeagueUserData", ToJsonText(*career.leagueUserData, JsonForm::Stored));
    OpenStore().SetRecord(user, "PlayerUserData", ToJsonText(*career.playerUserData, JsonForm::Stored));
    begin(); // on 5 February
    EXPECT_FALSE(end().financeResult->success) << "the month has only begun";
    backend->PassTime(TimeSpan::Days(24)); // 1 March
    // A new season has already begun in this month, but the end of last month is still due.
    career = GetCareer();
    career.leagueUserData->careerLeagueData->leagueData = nullptr;
    OpenStore().SetRecord(user, "LeagueUserData", ToJsonText(*career.leagueUserData, JsonForm::Stored));
    begin();
    auto before = LogIn().virtualCurrency;
    auto ended = end();
    EXPECT_TRUE(ended.financeResult->success);
    EXPECT_EQ(ended.financeResult->moneyAmount, before["MN"] + 300000);
    EXPECT_EQ(ended.financeResult->ticketAmount, before["ST"] + 3);
    EXPECT_EQ(ended.leagueUserData->careerLeagueData->leagueID, 8);
    EXPECT_EQ(ended.playerUserData->monthlySeasonStats->highestLeagueReached, 0);
    EXPECT_FALSE(end().financeResult->success) << "asked again after a restart";
    EXPECT_EQ(begin()->leagueID, 8);
}

// The user stays in the league and meets the same clubs again, except for those that went up. After the fifth
// season, all other clubs of this league come in.
TEST_F(CareerLeagueTest, WhoHasGoneUpIsGoneAndWhoStaysIsMetAgain) {
    std::string user = LogIn().playfabID;
    Call(AzureFunction::RequestNewGameUserDataSetup, RequestBase());
    auto begin = [&] {
        return Call<SetupCareerLeagueResult>(AzureFunction::RequestSetupCareerLeague)
            .leagueUserData->careerLeagueData;
    };
    for (int seasons = 0; seasons < 5; seasons++) {
        begin();
        SaveData career = GetCareer();
        LeagueData& season = *career.leagueUserData->careerLeagueData->leagueData;
        // The user loses each match, and each club wins against those behind it.
        auto getRank = [&](const std::string& key) { return season.playfabIDs.at(key) == user ? "~" : key; };
        for (MatchData& match : season.matchData) {
            match.h = std::make_shared<MatchHistory>();
            (getRank(match.x) < getRank(match.y) ? match.h->y : match.h->x) = 1;
        }
        auto table = season.BuildStandingsData({}, {});
        OpenStore().SetRecord(user, "LeagueUserData", ToJsonText(*career.leagueUserData, JsonForm::Stored));
        Call(AzureFunction::OnSeasonEnd, RequestBase());
        auto next = begin()->leagueData->playfabIDs;
        EXPECT_EQ(next.size(), 8u);
        for (size_t place = 0; place < 7; place++) {
            const std::string& club = season.playfabIDs.at(table.at(place).playfabID);
            bool isThere = std::ranges::any_of(next, [&](const auto& each) { return each.second == club; });
            EXPECT_EQ(isThere, place >= (seasons < 4 ? 2 : 4)) << seasons << " " << place;
        }
    }
}

}
