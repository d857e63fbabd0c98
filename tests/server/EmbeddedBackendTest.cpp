#include "server/EmbeddedBackend.h"

#include "app/SaveDataManager.h"
#include "app/UserDataManager.h"
#include "backend/ClientVersionUserData.h"
#include "backend/contract/AccountFunctions.h"
#include "backend/contract/CareerFunctions.h"
#include "club/SquadUserData.h"
#include "club/TeamUserData.h"
#include "competitions/LeagueTeamData.h"
#include "competitions/LeagueUserData.h"
#include "tests/server/ServerFixture.h"

#include <thread>

using namespace PlayFabInterfaces;

namespace {

class EmbeddedBackendTest : public ServerFixture {
protected:
    void StartCareer() {
        LogIn();
        RequestSetClientVersion version;
        version.userData = std::make_shared<ClientVersionUserData>();
        version.userData->version = "2024.1.4";
        Call<SetClientVersionResult>(AzureFunction::SetClientVersion, version);
        Call<NewGameUserDataSetupResult>(AzureFunction::RequestNewGameUserDataSetup);
    }

    // Past the backend. The value is that of a query's last row.
    int64_t InFile(const char* inStatement) {
        int64_t value = 0;
        SqliteFile(path).Query([&](const auto& row) { value = row.Whole(0); }, inStatement);
        return value;
    }
};

TEST_F(EmbeddedBackendTest, ADeviceKeepsItsAccount) {
    LoginResult first = LogIn();
    EXPECT_TRUE(first.newlyCreated);
    EXPECT_EQ(first.virtualCurrency["MN"], 25000);
    EXPECT_TRUE(first.userData.empty());

    Start();
    Clock::Pass(60);
    LoginResult second = LogIn();
    EXPECT_FALSE(second.newlyCreated);
    EXPECT_EQ(second.playerProfile->lastLogin, backend->GetNow());
    EXPECT_EQ(second.playfabID, first.playfabID);
    EXPECT_NE(LogIn("another phone").playfabID, first.playfabID);
}

TEST_F(EmbeddedBackendTest, TitleDataComeForEveryClass) {
    LoginResult login = LogIn();
    TitleDataManager titleData;
    titleData.ParseUserData(login.titleData);
    for (const RecordType* type : RecordType::Below(TitleData::Type()))
        EXPECT_TRUE(titleData.ValidateData(*type)) << type->name;
}

TEST_F(EmbeddedBackendTest, ACareerOutlivesARestart) {
    StartCareer();
    SaveData before = GetCareer();
    Start();
    LoginResult login = LogIn();
    EXPECT_EQ(login.userData.size(), 24u);
    SaveData after = GetCareer();
    EXPECT_EQ(ToJsonText(before, JsonForm::Plain), ToJsonText(after, JsonForm::Plain));
    // The second time the game asks, it gets the same career.
    auto again = Call<NewGameUserDataSetupResult>(AzureFunction::RequestNewGameUserDataSetup);
    EXPECT_EQ(ToJsonText(*again.squadUserData, JsonForm::Plain),
              ToJsonText(*after.squadUserData, JsonForm::Plain));
}

TEST_F(EmbeddedBackendTest, ADamagedRecordIsPutAsideAndTheRestStays) {
    StartCareer();
    SaveData before = GetCareer();
    const struct {
        const char* damage;
        const char* record;
    } cases[] = {
        {"UPDATE records SET text = substr(text, 1, 100) WHERE name = 'SquadUserData'", "SquadUserData"},
        {"UPDATE records SET text = '' WHERE name = 'LeagueUserData'", "LeagueUserData"},
        {"UPDATE records SET text = replace(text, '\"fPosID\":3', '\"fPosID\":4') WHERE name = "
         "'SquadUserData'",
         "SquadUserData"},
        {"UPDATE records SET version = 99 WHERE name = 'StadiumUserData'", "StadiumUserData"},
        // Without it the game would take the career for none, and begin a new one.
        {"UPDATE records SET text = '{\"version' WHERE name = 'ClientVersionUserData'",
         "ClientVersionUserData"},
    };
    for (auto& [damage, record] : cases) {
        InFile(damage);
        log.clear();
        LoginResult login = LogIn();
        EXPECT_EQ(login.userData.size(), 24u) << record;
        EXPECT_TRUE(std::ranges::any_of(log, [&](auto& line) { return line.find(record) != line.npos; }))
            << record;
        SaveData after;
        after.Parse(login.userData);
        EXPECT_EQ(after.teamUserData->name, before.teamUserData->name);
        EXPECT_EQ(after.squadUserData->startingEleven.size(), 11u);
        EXPECT_TRUE(after.versionData);
    }
    EXPECT_EQ(InFile("SELECT count(*) FROM recordsAside"), 5);
}

TEST_F(EmbeddedBackendTest, ADamagedFileIsPutAside) {
    LogIn();
    Stop();
    ASSERT_TRUE(
        Files::Replace(path, AsBytes("This is no database, and it is longer than a page's header....")));
    Start();
    EXPECT_TRUE(LogIn().newlyCreated);
    EXPECT_TRUE(Files::Exists(path + ".damaged1"));
    Files::Delete(path + ".damaged1");
}

TEST_F(EmbeddedBackendTest, AFileOfANewerGameIsLeftAlone) {
    LogIn();
    Stop();
    InFile("PRAGMA user_version = 1000");
    EXPECT_THROW(Start(), std::runtime_error);
    EXPECT_EQ(InFile("SELECT count(*) FROM accounts"), 1);
}

TEST_F(EmbeddedBackendTest, TwoGamesShareAFile) {
    StartCareer();
    RequestUpdatePrivacyVersion notice;
    notice.userData = std::make_shared<NoticeVersionUserData>();
    Call(AzureFunction::UpdatePrivacyVersion, notice);
    std::string id = LogIn().playfabID;
    backend->PassTime(TimeSpan::Hours(5));

    EmbeddedBackend second(path);
    EmbeddedBackend* first = std::exchange(backend, &second);
    LogIn("another phone");
    auto records = Ask<BackendKit::Texts>(&EmbeddedBackend::GetUserData, GetUserDataRequest{id, {}});
    EXPECT_TRUE(records.contains("SquadUserData"));
    EXPECT_FALSE(records.contains("NoticeVersionUserData")) << "that is nobody else's business";
    EXPECT_EQ(second.GetNow(), first->GetNow());
}

TEST_F(EmbeddedBackendTest, TheClubsOfTheLeagueComeInAFile) {
    StartCareer();
    Call(AzureFunction::RequestSetupCareerLeague, RequestBase());
    auto league = GetCareer().leagueUserData->careerLeagueData->leagueData;
    SaveDataManager files;
    std::shared_ptr<LeagueTeamData> clubs;
    files.GetEntityFileData<LeagueTeamData>(
        Ask<BackendKit::Texts>(&EmbeddedBackend::GetFiles, EntityKey()),
        [&](std::shared_ptr<LeagueTeamData> data) { clubs = std::move(data); },
        SaveDataManager::LEAGUE_TEAM_DATA_FILE);
    for (int i = 0; i < 10'000 && !clubs; i++) {
        MainThread::Run();
        files.OnUpdate();
        std::this_thread::sleep_for(std::chrono::milliseconds(1));
    }
    ASSERT_TRUE(clubs);
    ASSERT_EQ(clubs->leagueTeamsData.size(), 7u);
    for (const CompetitionTeamData& club : clubs->leagueTeamsData) {
        auto is = [&](const auto& entry) { return entry.second == club.playfabID; };
        EXPECT_TRUE(std::ranges::any_of(league->playfabIDs, is));
        EXPECT_EQ(club.saveData->squadUserData->startingEleven.size(), 11u);
        // The same as the game gets when it asks for the club alone.
        auto texts =
            Ask<BackendKit::Texts>(&EmbeddedBackend::GetUserData, GetUserDataRequest{club.playfabID, {}});
        EXPECT_EQ(ToJsonText(*club.saveData->squadUserData, JsonForm::Stored), texts["SquadUserData"]);
    }
}

TEST_F(EmbeddedBackendTest, TimeNeverGoesBack) {
    LogIn();
    DateTime before = backend->GetNow();
    Clock::StepByHand(Clock::DeviceUtcNow() - TimeSpan::Days(3));
    Start();
    EXPECT_EQ(backend->GetNow(), before);
}

TEST_F(EmbeddedBackendTest, TheUserIsOnEveryLeaderboard) {
    std::string user = LogIn().playfabID;
    auto ask = [&](GetLeaderboardRequest request) {
        return Ask<GetLeaderboardResult>(&EmbeddedBackend::GetLeaderboard, request);
    };
    for (const char* name :
         {"XPMonthly", "XPWeekly", "EliteCupWins", "Fans", "StadiumLikes", "TeamOverall"}) {
        SCOPED_TRACE(name);
        auto best = ask({.statisticName = name, .maxResultsCount = 50}).leaderboard;
        ASSERT_EQ(best.size(), 50u);
        EXPECT_TRUE(std::ranges::is_sorted(best, std::greater(), &PlayerLeaderboardEntry::statValue));
        EXPECT_FALSE(best[0].displayName.empty());

        auto own = ask({.statisticName = name, .maxResultsCount = 1, .aroundPlayfabID = ""}).leaderboard;
        ASSERT_EQ(own.size(), 1u);
        EXPECT_EQ(own[0].playfabID, user);
        // This account stands for the number of players.
        auto last = ask({.statisticName = name, .maxResultsCount = 1, .aroundPlayfabID = "71C2B06A9D4F3E18"})
                        .leaderboard;
        ASSERT_EQ(last.size(), 1u);
        EXPECT_GT(last[0].position, own[0].position);
        auto around =
            ask({.statisticName = name, .maxResultsCount = 100, .aroundPlayfabID = best[49].playfabID})
                .leaderboard;
        EXPECT_EQ(around.size(), 100u);
    }
    EXPECT_EQ(ask({.statisticName = "Fans", .aroundPlayfabID = "nobody"}).leaderboard.size(), 0u);
}

TEST_F(EmbeddedBackendTest, NobodySpeaksForAnother) {
    std::string victim = LogIn("victim").playfabID;
    LogIn("thief");
    RequestFullAvatarURL badge;
    badge.playfabID = victim;
    badge.photoURL = "stolen";
    Call(AzureFunction::RequestFullAvatarURL, badge);
    RequestUserNameUpdate name;
    name.playfabID = victim;
    name.firstName = "stolen";
    Call(AzureFunction::RequestUserNameUpdate, name);
    auto profile =
        Ask<PlayerProfileModel>(&EmbeddedBackend::GetPlayerProfile, GetPlayerProfileRequest{victim, {}});
    EXPECT_EQ(profile.avatarUrl + profile.displayName, "");
}

TEST_F(EmbeddedBackendTest, AFreshStartGivesBackTheBalances) {
    StartCareer();
    std::string name = GetCareer().teamUserData->name;
    Call(AzureFunction::ClearPlayerUserData, RequestBase());
    EXPECT_TRUE(LogIn().userData.empty());
    EXPECT_TRUE(Call<SetClientVersionResult>(AzureFunction::SetClientVersion, RequestSetClientVersion())
                    .requiresGameReset);
    EXPECT_EQ(LogIn().virtualCurrency["IN"], 60);
}

}
