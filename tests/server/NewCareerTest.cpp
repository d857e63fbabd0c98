/*
 * Clubs that the backend makes for new players, league opponents and bots are read back through
 * the calls that the game uses, and checked. ExpectComplete is the common yardstick: it runs the
 * game's own Validate on a copy and compares the copy with what was stored. The player's own club
 * comes from GetCareer, which logs in, while GetOther reads a club by its account id. Where a
 * season is tested, the login comes first, then RequestNewGameUserDataSetup, then the request for
 * the league.
 */
#include "backend/AzureFunction.h"
#include "backend/PlayfabAccountManager.h"
#include "backend/contract/CompetitionFunctions.h"
#include "club/FootballerVisualsDatabase.h"
#include "club/SquadUserData.h"
#include "club/TeamCustomisationUserData.h"
#include "club/TeamUserData.h"
#include "competitions/LeagueUserData.h"
#include "data/BotDesignData.h"
#include "economy/SponsorUserData.h"
#include "stadium/management/StadiumUserData.h"
#include "tests/server/ServerFixture.h"

#include <set>

using namespace PlayFabInterfaces;

namespace {

class NewCareerTest : public ServerFixture {
protected:
    // The game fills in missing records at random: an incomplete club would look different to every player.
    static void ExpectComplete(const SaveData& inClub) {
        // Validate fills gaps in the object itself, so it works on a deep copy. A difference in
        // the texts then means that the stored club lacked something.
        SaveData completed = DeepCopy(inClub);
        completed.Validate();
        EXPECT_EQ(ToJsonText(*completed.teamUserData, JsonForm::Plain),
                  ToJsonText(*inClub.teamUserData, JsonForm::Plain));
        EXPECT_EQ(ToJsonText(*completed.squadUserData, JsonForm::Plain),
                  ToJsonText(*inClub.squadUserData, JsonForm::Plain));
        EXPECT_EQ(ToJsonText(*completed.teamCustomisationUserData, JsonForm::Plain),
                  ToJsonText(*inClub.teamCustomisationUserData, JsonForm::Plain));
        EXPECT_EQ(ToJsonText(*completed.stadiumUserData, JsonForm::Plain),
                  ToJsonText(*inClub.stadiumUserData, JsonForm::Plain));

        // The set drops repeats: eleven starters of whom two share a position would leave it at
        // 10.
        std::set<int32_t> slots;
        for (const auto& starter : inClub.squadUserData->startingEleven)
            slots.insert(starter->fPosID);
        EXPECT_EQ(slots.size(), 11u);
        EXPECT_FALSE(inClub.squadUserData->HasDuplicates());
        // A footballer's look must lead back to him: the entry found under his visualID has to
        // name his own id.
        for (auto* list : {&inClub.squadUserData->startingEleven, &inClub.squadUserData->subFootballers})
            for (const auto& footballer : *list)
                EXPECT_EQ(Databases::Get()
                              .footballerVisualsDatabase->GetFootballerData(footballer->visualID)
                              .dataID,
                          footballer->id);
        EXPECT_NE(inClub.stadiumUserData->seed, -1);
    }

    // Names no keys in the request and lets Parse make a club of the answer. Ask throws a
    // PlayFabError for an unknown id, which the last test relies on.
    SaveData GetOther(const std::string& inID) {
        SaveData club;
        club.Parse(Ask<BackendKit::Texts>(&EmbeddedBackend::GetUserData, GetUserDataRequest{inID, {}}));
        return club;
    }
};

TEST_F(NewCareerTest, HasAClubThatCanPlay) {
    LogIn();
    Call(AzureFunction::RequestNewGameUserDataSetup, RequestBase());
    SaveData career = GetCareer();
    ExpectComplete(career);
    EXPECT_FALSE(career.teamUserData->name.empty());
    EXPECT_EQ(career.sponsorUserData->options.size(), 2u);
    // The season is set up by a request of its own.
    ASSERT_TRUE(career.leagueUserData->careerLeagueData);
    EXPECT_FALSE(career.leagueUserData->careerLeagueData->leagueData);
}

TEST_F(NewCareerTest, FriendsGetClubsOfDifferentNames) {
    std::set<std::string> names;
    // Counting from 1 makes i the number of clubs made so far, so the first repeated name fails in
    // the round in which it appears.
    for (size_t i = 1; i <= 20; i++) {
        std::string phone = "phone " + std::to_string(i);
        LogIn(phone);
        Call(AzureFunction::RequestNewGameUserDataSetup, RequestBase());
        names.insert(GetCareer(phone).teamUserData->name);
        EXPECT_EQ(names.size(), i);
    }
}

TEST_F(NewCareerTest, HasALeagueOfOpponents) {
    LoginResult login = LogIn();
    Call(AzureFunction::RequestNewGameUserDataSetup, RequestBase());
    auto league = Call<SetupCareerLeagueResult>(AzureFunction::RequestSetupCareerLeague).leagueUserData;
    const LeagueData& season = *league->careerLeagueData->leagueData;
    EXPECT_EQ(season.playfabIDs.size(), 8u);

    std::set<std::string> names;
    for (auto& [key, id] : season.playfabIDs) {
        // The player's own club is among the eight ids. Without it seven names remain, and the
        // checks for bots apply to opponents alone.
        if (id == login.playfabID) continue;
        SaveData opponent = GetOther(id);
        ExpectComplete(opponent);
        EXPECT_FALSE(opponent.playerUserData) << "a bot has none";
        names.insert(opponent.teamUserData->name);
        auto profile =
            Ask<PlayerProfileModel>(&EmbeddedBackend::GetPlayerProfile, GetPlayerProfileRequest{id, {}});
        EXPECT_EQ(profile.displayName, opponent.teamUserData->name);
    }
    EXPECT_EQ(names.size(), 7u);

    // Each pair once at home and once away, each club once a round.
    std::set<std::pair<std::string, std::string>> pairs;
    std::set<std::pair<std::string, int32_t>> rounds;
    for (const MatchData& match : season.matchData) {
        pairs.emplace(match.x, match.y);
        rounds.emplace(match.x, match.r);
        rounds.emplace(match.y, match.r);
    }
    EXPECT_EQ(pairs.size(), 8u * 7);
    EXPECT_EQ(rounds.size(), 8u * 14);
    EXPECT_EQ(season.matchData[0].r, 0);

    // A season under way is not drawn again.
    auto again = Call<SetupCareerLeagueResult>(AzureFunction::RequestSetupCareerLeague).leagueUserData;
    // The whole text is compared, so a changed match or opponent shows as well as a new draw.
    EXPECT_EQ(ToJsonText(*again, JsonForm::Plain), ToJsonText(*league, JsonForm::Plain));
}

TEST_F(NewCareerTest, EachBotIsAClubOfItsStrength) {
    LogIn();
    BotDesignData bots;
    std::vector<std::pair<std::string, float>> clubs; // with the average overall expected of their eleven
    // Takes one bot in eight to sample the range. The values and the ids are parallel lists, so
    // one index serves both.
    for (size_t i = 0; i < bots.teamOVRValue.size(); i += 8)
        clubs.emplace_back(bots.teamOVRPlayfabID[i], static_cast<float>(bots.teamOVRValue[i]));
    // Here teamOVR is the sum over the eleven, unlike the averages above: 880 would stand for an
    // average of 80.
    for (size_t i = 0; i < bots.superLeagueCupBotData.size(); i += 16)
        clubs.emplace_back(bots.superLeagueCupBotData[i].playfabId,
                           static_cast<float>(bots.superLeagueCupBotData[i].teamOVR) / 11);
    for (auto& [id, overall] : clubs) {
        SCOPED_TRACE(overall);
        SaveData club = GetOther(id);
        ExpectComplete(club);
        float sum = 0;
        // Brings ovr01 to the scale of the expected averages: 0.2 counts as 80.
        for (const auto& starter : club.squadUserData->startingEleven)
            sum += starter->ovr01 * 400;
        EXPECT_NEAR(sum / 11, overall, 3);
        // A second reading must give the same club. One drawn anew for each request would differ
        // here.
        EXPECT_EQ(ToJsonText(GetOther(id), JsonForm::Plain), ToJsonText(club, JsonForm::Plain));
    }
    for (const std::string& id :
         {PlayfabAccountManager::tutorialLeagueHomeTeamID, PlayfabAccountManager::tutorialLeagueAwayTeamID})
        ExpectComplete(GetOther(id));
    // An unknown id is an error. The backend must not make up a club for it.
    EXPECT_THROW(GetOther("0000000000000000"), PlayFabError);
}

}
