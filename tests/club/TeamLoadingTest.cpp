/*
 * Follows a Team from OnStart to ready along its different sources: the user's own data, a
 * generated bot, the records shared by the league, records sent by an online opponent, and the
 * backend. The fake backend notes the id of every read of user data, so the tests can tell which
 * source was used and how often a read was repeated. Profiles have their own request and their own
 * rules for repeating and for how long they are kept. Loading goes on over frames and seconds, so
 * time has to be moved forward before a result is checked.
 */
#include "backend/FriendsManager.h"
#include "club/PlayerUserData.h"
#include "club/TeamCustomisationUserData.h"
#include "competitions/LeagueManager.h"
#include "competitions/LeagueUserData.h"
#include "data/BotDesignData.h"
#include "data/DebugUtility.h"
#include "economy/StoreUserData.h"
#include "platform/base/ExtensionMethodsUtility.h"
#include "platform/base/RecordJson.h"
#include "stadium/management/StadiumUserData.h"
#include "tests/club/ClubFixture.h"

namespace {

class TeamLoadingTest : public ClubTest {
protected:
    TeamLoadingTest() {
        AddEleven(0, 50);
        MakeTeam(Eleven(0));
        // A static flag, which is why the destructor has to take it back.
        DebugUtility::isPlaying = true;
        backend.onGetUserData = [this](const GetUserDataRequest& inRequest) {
            // The id is noted before the error is thrown, so failed attempts are counted too.
            requests.push_back(inRequest.playfabID);
            if (error) throw *error;
            return BackendKit::Texts{{"SquadUserData", SquadText()},
                                     {"TeamUserData", R"({"name":"Stored"})"}};
        };
    }
    ~TeamLoadingTest() override { DebugUtility::isPlaying = false; }

    static std::string SquadText() {
        SquadUserData squad;
        squad.startingEleven = Eleven(0);
        return ToJsonText(squad, JsonForm::Stored);
    }
    // The club is returned after three frames whether or not it is ready by then. Tests that
    // depend on it check the counter or IsReady.
    std::shared_ptr<Team> Load(const std::string& inId) {
        auto team = std::make_shared<Team>();
        team->OnStart(inId, [this] { ready++; });
        Frames(3);
        return team;
    }
    void SetPlayerLeague(int32_t inLeague) {
        // A reference to the pointer in the user's club, so the assignment replaces the record
        // there and not a local copy.
        auto& league = game.player->team->data->leagueUserData = std::make_shared<LeagueUserData>();
        league->careerLeagueData = std::make_shared<CareerLeagueData>();
        league->careerLeagueData->leagueID = inLeague;
    }

    std::vector<std::string> requests;
    std::optional<PlayFabError> error;
    int ready = 0;
};

}

TEST_F(TeamLoadingTest, TheUsersOwnClubIsAtHand) {
    auto team = Load("PLAYER");
    // The same object, not an equal one: changes made through either club show in both. The
    // callback comes nevertheless.
    EXPECT_EQ(team->data, game.player->team->data);
    EXPECT_TRUE(requests.empty());
    EXPECT_EQ(ready, 1);
    EXPECT_THROW(team->OnStart("", nullptr), std::invalid_argument);
}

TEST_F(TeamLoadingTest, ABotIsTheSameOnEveryDevice) {
    // A bot is fitted to the user's league: league 3 gives it three entries in its list of wins,
    // as league 2 gives two further below.
    SetPlayerLeague(3);
    game.leagueManager->leagueTeamData = std::make_shared<LeagueTeamData>();
    auto team = Load("ABCDEF0123456789");
    EXPECT_EQ(ready, 1);
    EXPECT_TRUE(team->IsReady());
    EXPECT_TRUE(team->IsBotPlayfabID());
    EXPECT_EQ(team->data->leagueUserData->leagueWinsList.size(), 3u);
    EXPECT_EQ(team->data->stadiumUserData->likeCounter,
              Load("ABCDEF0123456789")->data->stadiumUserData->likeCounter);

    // Whether a cup bot has VIP, and its likes, follow from its number, which is 14 or less.
    const std::string& cupBot =
        PlayFabInterfaces::BotDesignData::Instance().superLeagueCupBotData[0].playfabId;
    // The number seeds a single draw that decides both things. Below 0.1 the bot has VIP, and the
    // likes run from 1 to 20: a draw of 0.5 gives 1 + 9.5 = 10.5, rounded to the even 10.
    int32_t number = ExtensionMethodsUtility::GetUniqueIntFromString(cupBot);
    auto draw = static_cast<float>(SeededRandom(number).NextDouble());
    auto bot = Load(cupBot);
    // A cup bot is in league 5, although the user plays in league 3.
    EXPECT_EQ(bot->data->leagueUserData->careerLeagueData->leagueID, 5);
    EXPECT_EQ(bot->data->storeUserData->isVIPpassActive, draw < 0.1f);
    EXPECT_EQ(bot->data->stadiumUserData->likeCounter, static_cast<int32_t>(std::nearbyint(1 + 19 * draw)));
}

// The league's file is shared by everyone who looks at the club.
TEST_F(TeamLoadingTest, RecordsOfTheLeagueAreCompletedOnce) {
    SetPlayerLeague(2);
    CompetitionTeamData entry;
    entry.playfabID = "RIVAL";
    entry.saveData = std::make_shared<SaveData>();
    // The entry has a squad and nothing else, so the other records must be made up when the club
    // is loaded.
    entry.saveData->Parse({{"SquadUserData", SquadText()}});
    game.leagueManager->leagueTeamData = std::make_shared<LeagueTeamData>();
    // The entry is copied, but its save data is shared by pointer, so all three loads work on the
    // same records. If each of them added wins again, the list would grow to 4 and 6 instead of
    // staying at 2.
    game.leagueManager->leagueTeamData->cupTeamsData.push_back(entry);
    for (int i = 0; i < 3; i++) {
        auto team = Load("RIVAL");
        EXPECT_TRUE(team->IsBotPlayfabID()) << i;
        EXPECT_EQ(team->data->leagueUserData->leagueWinsList.size(), 2u) << i;
    }
    EXPECT_TRUE(requests.empty());
}

TEST_F(TeamLoadingTest, AnOnlineOpponentBringsHisOwnRecords) {
    auto network = std::make_shared<SaveData>();
    network->teamUserData = std::make_shared<TeamUserData>();
    // The name is the one thing in which the two sources disagree. The backend's wins, while the
    // mentality, which the backend doesn't mention, is kept from the opponent's own record.
    network->teamUserData->name = "Typed in";
    network->teamUserData->mentalityID = 4;
    network->squadUserData = std::make_shared<SquadUserData>();
    network->squadUserData->startingEleven = Eleven(0);
    Team team;
    team.OnStart("OPPONENT", network, [this] { ready++; });
    Frames(3);
    EXPECT_EQ(ready, 1);
    EXPECT_EQ(team.GetName(), "Stored");
    EXPECT_EQ(team.data->teamUserData->mentalityID, 4);
    // The squad is the very object that came over the network, although the backend offers one
    // too: the match has to be played with what the opponent sent.
    EXPECT_EQ(team.data->squadUserData, network->squadUserData);
    EXPECT_FALSE(team.IsBotPlayfabID()) << "without a career record, but played by somebody";
}

TEST_F(TeamLoadingTest, FailedReadsAreRepeatedOrAnsweredByABot) {
    game.leagueManager->leagueTeamData = std::make_shared<LeagueTeamData>();
    // With this HTTP code the read is given up early: three requests for the account itself, then
    // a fourth for the bot that takes its place.
    error = PlayFabError{.code = PlayFabErrorCode::ServiceUnavailable, .httpCode = 400};
    auto team = std::make_shared<Team>();
    team->OnStart("SOMEBODY", nullptr);
    Wait(5); // it tries again after 1 and 2 seconds, then becomes a bot
    // An assertion that ends the test, because the entries 2 and 3 are read next.
    ASSERT_GE(requests.size(), 4u);
    EXPECT_EQ(requests[2], "SOMEBODY");
    std::string bot = requests[3];
    EXPECT_NE(bot, "SOMEBODY");

    // The club goes first, so that its own repeated reads don't end up in the emptied list.
    team.reset();
    Frames(3);
    requests.clear();
    // A deleted account isn't asked for again: the second request is already for the bot. It is
    // the same bot as before, so the choice depends on the account and not on the error.
    error->code = PlayFabErrorCode::AccountDeleted;
    team = Load("SOMEBODY");
    // Until now the error would hit the bot's records as well. With it lifted they can be read and
    // the club gets ready.
    error.reset();
    Frames(3);
    EXPECT_EQ(requests[1], bot) << "the same one";
    EXPECT_TRUE(team->IsReady());
    // The club keeps the id it was asked for, even though its records are a bot's.
    EXPECT_EQ(team->GetPlayfabID(), "SOMEBODY");

    requests.clear();
    // Code 503 is treated with more patience than 400: twelve requests instead of three.
    error = PlayFabError{.code = PlayFabErrorCode::ServiceUnavailable, .httpCode = 503};
    auto waiting = std::make_shared<Team>();
    waiting->OnStart("SOMEBODY", nullptr);
    Wait(80);
    EXPECT_EQ(requests.size(), 12u) << "then it is given up";
    waiting->OnStart("SOMEBODY", nullptr);
    Frames(3);
    // A repeat is still due at this point. The wait that follows lets its time come, when it must
    // not touch the club that is gone.
    waiting.reset(); // destroyed while waiting to try again
    Wait(3);
}

TEST_F(TeamLoadingTest, AnAccountThatIsGoneHasTheProfileOfItsBot) {
    std::vector<std::string> asked;
    bool isBotThere = true;
    backend.onGetPlayerProfile = [&](const GetPlayerProfileRequest& inRequest) {
        asked.push_back(inRequest.playfabID);
        // The deleted account fails throughout, while the bot's profile can be switched off
        // separately.
        if (inRequest.playfabID == "DELETED" || !isBotThere)
            throw PlayFabError{.code = PlayFabErrorCode::AccountDeleted};
        return PlayerProfileModel{.playfabID = inRequest.playfabID, .displayName = "Bot"};
    };
    auto get = [&] {
        Team team;
        team.SetPlayFabID("DELETED");
        team.GetProfile(nullptr, false);
        Wait(20); // the profile is requested four times before the account counts as deleted
        return team.GetPlayfabProfile().has_value();
    };
    EXPECT_TRUE(get());
    EXPECT_EQ(std::ranges::count(asked, "DELETED"), 4);
    isBotThere = false;
    asked.clear();
    EXPECT_FALSE(get());
    // Four requests for the account and four for its bot. When the bot fails too, no further bot
    // is tried, which could otherwise go on without end.
    EXPECT_EQ(asked.size(), 8u) << "one bot, not one after the other";
}

TEST_F(TeamLoadingTest, AProfileIsReadOnceAMinute) {
    int reads = 0, calls = 0;
    backend.onGetPlayerProfile = [&](const GetPlayerProfileRequest& inRequest) {
        reads++;
        return PlayerProfileModel{.playfabID = inRequest.playfabID, .displayName = "Seen"};
    };
    Team team;
    team.SetPlayFabID("SOMEBODY");
    auto get = [&] {
        team.GetProfile([&] { calls++; }, false);
        Frames(3);
    };
    get();
    // One long frame of 30 seconds stays within the minute, so the next call is answered from the
    // profile already read. After 120 more seconds it is read again: two reads, but three
    // callbacks.
    Frames(1, 30);
    get();
    EXPECT_EQ(reads, 1);
    Frames(1, 120);
    get();
    EXPECT_EQ(reads, 2);
    EXPECT_EQ(calls, 3);
    EXPECT_EQ(team.GetName(), "Seen");

    auto known = [](const char* name, DateTime lastLogin) {
        return PlayerProfileModel{.displayName = name, .lastLogin = lastLogin};
    };
    game.friendsManager->friends = {{"FRIEND", known("Friend", DateTime(2026, 1, 2))}};
    // Friends are already in the game's data, so their profile is found there without a request.
    // An unknown id gives an empty result.
    EXPECT_EQ(Team::TryGetProfileFromGameData("FRIEND")->displayName, "Friend");
    EXPECT_FALSE(Team::TryGetProfileFromGameData("NOBODY"));

    // A loaded club follows its profile when it is renamed, but doesn't return to an older name.
    Team friendsClub;
    // The last login decides which profile is newer. An equal time with another name is accepted,
    // as in the second row, but in the last row January 2 comes after January 3 was seen, and the
    // name stays.
    const std::pair<PlayerProfileModel, const char*> cases[] = {
        {known("Friend", DateTime(2026, 1, 2)), "Friend"},
        {known("Renamed", DateTime(2026, 1, 2)), "Renamed"},
        {known("Renamed again", DateTime(2026, 1, 3)), "Renamed again"},
        {known("Friend", DateTime(2026, 1, 2)), "Renamed again"},
    };
    for (const auto& [profile, name] : cases) {
        game.friendsManager->friends = {{"FRIEND", profile}};
        friendsClub.SetPlayFabID("FRIEND");
        EXPECT_EQ(friendsClub.GetName(), name);
    }
}
