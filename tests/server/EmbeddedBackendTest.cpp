/*
 * Tests what the backend keeps in its SQLite file and what it makes of restarts, damage, wrong
 * clocks and requests that the game would not send. The tests talk to it like the game, through
 * Call and Ask, and reach behind it with SQL or by changing the file's bytes. Start opens the file
 * anew and Stop lets go of it, so whatever should survive is compared before and after them. Time
 * is moved through Clock, which stands for the device, or through the backend's own PassTime.
 */
#include "server/EmbeddedBackend.h"

#include "backend/AzureFunction.h"
#include "backend/ClientVersionUserData.h"
#include "backend/SaveDataManager.h"
#include "backend/UserDataManager.h"
#include "backend/contract/AccountFunctions.h"
#include "backend/contract/CareerFunctions.h"
#include "backend/contract/StadiumFunctions.h"
#include "backend/contract/TeamFunctions.h"
#include "club/PlayerUserData.h"
#include "club/SquadUserData.h"
#include "club/TeamUserData.h"
#include "competitions/LeagueTeamData.h"
#include "competitions/LeagueUserData.h"
#include "tests/server/ServerFixture.h"
#include "tools/drive/Player.h"

#include <fmt/format.h>
#include <fstream>
#include <thread>

using namespace PlayFabInterfaces;

namespace {

// Adds a career with a stored client version to the fixture, and a way into the file that the
// backend does not notice.
class EmbeddedBackendTest : public ServerFixture {
protected:
    // The version is set as the game does it, before the career. Its record is one of those that
    // the tests count and damage, and without it the game would take the career for missing.
    void StartCareer() {
        LogIn();
        RequestSetClientVersion version;
        version.userData = std::make_shared<ClientVersionUserData>();
        version.userData->version = "2024.1.4";
        Call<SetClientVersionResult>(AzureFunction::SetClientVersion, version);
        Call<NewGameUserDataSetupResult>(AzureFunction::RequestNewGameUserDataSetup);
    }

    // Runs SQL on the file, bypassing the backend, and returns the value of the query's last row.
    int64_t InFile(const char* inStatement) {
        // Stays 0 for statements that return no rows, such as UPDATE or DELETE.
        int64_t value = 0;
        SqliteFile(path).Query([&](const auto& row) { value = row.Whole(0); }, inStatement);
        return value;
    }
};

// The same device has to get the same account after a restart, and another device a different one.
// A new account has money but no records until a career is set up.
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

    // Two hours without a login: the call that follows has to count as a sign of life too, and
    // move lastLogin to the present.
    Clock::Pass(2 * 3600);
    Call(AzureFunction::RequestNewGameUserDataSetup, RequestBase());
    auto profile = Ask<PlayerProfileModel>(&EmbeddedBackend::GetPlayerProfile,
                                           GetPlayerProfileRequest{first.playfabID, {}});
    EXPECT_EQ(profile.lastLogin, backend->GetNow()) << "a user who has played for two hours seems to be gone";
    EXPECT_NE(LogIn("another phone").playfabID, first.playfabID);
}

// Asks the type system for all classes below TitleData, so a class that is added later is checked
// without a change here.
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
    // The number of records that a new career consists of. Fewer would mean that one was lost in
    // the restart.
    EXPECT_EQ(login.userData.size(), 24u);
    SaveData after = GetCareer();
    EXPECT_EQ(ToJsonText(before, JsonForm::Plain), ToJsonText(after, JsonForm::Plain));
    // The second time the game asks, it gets the same career.
    auto again = Call<NewGameUserDataSetupResult>(AzureFunction::RequestNewGameUserDataSetup);
    EXPECT_EQ(ToJsonText(*again.squadUserData, JsonForm::Plain),
              ToJsonText(*after.squadUserData, JsonForm::Plain));
}

// The damages add up: each case hits the file as the last one left it. A login must replace the
// broken record, name it in the log and leave the others alone. The third case is still sound JSON
// and differs from the stored squad only in a position, so reading it is not enough to notice the
// damage.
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
        // Without this record the game would find no career, and begin a new one.
        {"UPDATE records SET text = '{\"version' WHERE name = 'ClientVersionUserData'",
         "ClientVersionUserData"},
    };
    for (auto& [damage, record] : cases) {
        InFile(damage);
        // Emptied so that a line from an earlier case can't pass for this one; two of the cases
        // concern the same record.
        log.clear();
        LoginResult login = LogIn();
        EXPECT_EQ(login.userData.size(), 24u) << record;
        EXPECT_TRUE(std::ranges::any_of(log, [&](auto& line) { return line.find(record) != line.npos; }))
            << record;
        SaveData after;
        after.Parse(login.userData);
        // The team's name is in a record that none of the cases touch, so it has to come through
        // all of them.
        EXPECT_EQ(after.teamUserData->name, before.teamUserData->name);
        EXPECT_EQ(after.squadUserData->startingEleven.size(), 11u);
        EXPECT_TRUE(after.versionData);
    }
    // One row per case: the damaged squads are kept side by side, and the later one does not
    // overwrite the earlier.
    EXPECT_EQ(InFile("SELECT count(*) FROM recordsAside"), 5);
}

// Each case starts from the same sound bytes, spoils one region, and lets the backend open the
// result. It has to report what it found, keep the damaged file beside the new one, and bring back
// the account, the money and the club wherever they can still be read.
TEST_F(EmbeddedBackendTest, ADamagedFileGivesBackWhatCanBeRead) {
    constexpr size_t page = 4096;
    StartCareer();
    // An amount that no new account has. Seeing it again proves that the balance was rescued and
    // not created afresh.
    InFile("UPDATE balances SET amount = 777 WHERE currency = 'MN'");
    // Where a table's or index's first page begins in the file. SQLite counts pages from 1, so
    // page 5 starts at byte 4 * 4096 = 16384.
    auto rootOf = [&](const char* table) {
        auto number =
            InFile(fmt::format("SELECT rootpage FROM sqlite_master WHERE name = '{}'", table).c_str());
        return static_cast<size_t>(number - 1) * page;
    };
    std::string id = LogIn().playfabID;
    // The second name is that of the index which SQLite itself makes for the table's key. Both
    // places have to be looked up while the file is sound.
    size_t records = rootOf("records"), names = rootOf("sqlite_autoindex_records_1");
    // Once the file is closed, its contents are in the main file and not partly in the log beside
    // it, so the copy taken next is complete.
    Stop();
    const Bytes sound = Files::Read(path).value();
    // Filled in by the first case, which has no damage. That case therefore has to stay first.
    std::string name = "nobody";

    // Cases that name no result expect a mended file with everything in it. The regions follow
    // SQLite's layout: the first 100 bytes are its header, byte 60 in there belongs to the
    // version, and 2000 + 2096 = 4096 reaches the end of the first page, where the tables are
    // described. When a third of the file is cut off, the account must survive but its contents
    // need not.
    const struct {
        const char* what;
        std::function<void(Bytes&)> damage;
        BackendKit::Damage found = BackendKit::Damage::Mended;
        bool hasAll = true;
    } cases[] = {
        {"nothing", [](Bytes&) {}, BackendKit::Damage::None},
        {"the way to the records", [&](Bytes& file) { std::fill_n(file.begin() + records, page, 0); }},
        {"random bytes there", [&](Bytes& file) { std::fill_n(file.begin() + records, 3000, 0xA7); }},
        {"their index", [&](Bytes& file) { std::fill_n(file.begin() + names + 8, 200, 1); }},
        {"the head", [](Bytes& file) { std::fill_n(file.begin(), 100, 0); }},
        {"the tables' names", [](Bytes& file) { std::fill_n(file.begin() + 2000, 2096, 'x'); }},
        {"the version", [](Bytes& file) { file[60] = 0x7F; }},
        {"the last third", [](Bytes& file) { file.resize(file.size() / 3 * 2); }, BackendKit::Damage::Mended,
         false},
        {"all of it", [](Bytes& file) { std::ranges::fill(file, 0x55); }, BackendKit::Damage::Lost, false},
    };
    for (auto& [what, damage, found, hasAll] : cases) {
        SCOPED_TRACE(what);
        Stop();
        Bytes file = sound;
        damage(file);
        // A log left from the case before would belong to other bytes and could be applied to the
        // file that is put here.
        for (const char* ending : {"-wal", "-shm"})
            Files::Delete(path + ending);
        ASSERT_TRUE(Files::Replace(path, file));
        Start();
        LoginResult login = LogIn();
        EXPECT_EQ(backend->GetDamage(), found);
        // The damaged file is kept under this name, but nothing is put aside when nothing was
        // wrong.
        EXPECT_EQ(Files::Exists(path + ".damaged1"), found != BackendKit::Damage::None);
        // Removed so that the next case finds the name free and can't mistake this file for its
        // own.
        Files::Delete(path + ".damaged1");
        // Only a file of which nothing can be read may lead to a new account.
        EXPECT_EQ(login.playfabID == id, found != BackendKit::Damage::Lost);
        if (!hasAll) continue;
        EXPECT_EQ(login.virtualCurrency["MN"], 777);
        SaveData career = GetCareer();
        if (found == BackendKit::Damage::None) name = career.teamUserData->name;
        EXPECT_EQ(career.teamUserData->name, name);

        // The damage is reported until the player has read about it, even after a restart.
        Start();
        LogIn();
        EXPECT_EQ(backend->GetDamage(), found);
        // Being told once is enough: after this the report has to stay away, also when the file is
        // opened again.
        backend->ForgetDamage();
        Start();
        LogIn();
        EXPECT_EQ(backend->GetDamage(), BackendKit::Damage::None);
    }
    Files::Delete(path + ".lock");
}

// Here the login has gone well, and the damage is met only by a later call. That call has to mend
// the file and still give the right answer, without the game noticing an error.
TEST_F(EmbeddedBackendTest, DamageThatShowsLaterIsMendedToo) {
    StartCareer();
    std::string name = GetCareer().teamUserData->name;
    auto root = InFile("SELECT rootpage FROM sqlite_master WHERE name = 'records'");
    // Brings everything from the write-ahead log into the main file. Otherwise a newer copy of the
    // page in the log could hide the damage done below.
    InFile("PRAGMA wal_checkpoint(TRUNCATE)");
    // Opened for reading and writing at once, because opening it for writing alone would empty it.
    std::fstream file(path, std::ios::in | std::ios::out | std::ios::binary);
    file.seekp((root - 1) * 4096);
    file << std::string(4096, 'x');
    file.close();
    InFile("UPDATE settings SET value = value"); // makes the pages invalid that the backend has cached
    auto team = Call<NewGameUserDataSetupResult>(AzureFunction::RequestNewGameUserDataSetup).teamUserData;
    EXPECT_EQ(team->name, name);
    EXPECT_EQ(backend->GetDamage(), BackendKit::Damage::Mended);
    // Tells this case from damage that was known at login, when the player could have been told
    // already.
    EXPECT_TRUE(backend->HasDamageSinceLogin());
    Files::Delete(path + ".damaged1");
    Files::Delete(path + ".lock");
}

// Recreates the moment in which the old file is gone and the mended one still has its temporary
// name. The next start has to take up that file instead of creating an empty one.
TEST_F(EmbeddedBackendTest, AGameThatIsKilledWhileItMendsTheFileGoesOnWithIt) {
    StartCareer();
    std::string name = GetCareer().teamUserData->name;
    Stop();
    // The log is found by the main file's name and would stay behind in the renaming, so its
    // contents have to be in the main file first.
    InFile("PRAGMA wal_checkpoint(TRUNCATE)");
    std::filesystem::rename(path, path + ".new");
    Start();
    SaveData career = GetCareer();
    ASSERT_TRUE(career.teamUserData) << "a new career has begun";
    EXPECT_EQ(career.teamUserData->name, name);
    Files::Delete(path + ".lock");
}

// First the mark that a career has begun is lost, then the account's row altogether. The records
// themselves are still there, and the backend has to conclude from them that the career exists.
TEST_F(EmbeddedBackendTest, ACareerOutlivesTheLossOfItsRows) {
    StartCareer();
    std::string id = LogIn().playfabID;
    std::string squad = LogIn().userData["SquadUserData"];
    for (const char* loss : {"UPDATE accounts SET careerStarted = 0", "DELETE FROM accounts"}) {
        InFile(loss);
        Start();
        LoginResult login = LogIn();
        EXPECT_EQ(login.userData["SquadUserData"], squad) << loss;
        // A demand for a reset would make the game throw away a career that is still in the file.
        EXPECT_FALSE(Call<SetClientVersionResult>(AzureFunction::SetClientVersion, RequestSetClientVersion())
                         .requiresGameReset)
            << loss;
    }
    // A device that has lost its id finds the only career there is, unless others play here too.
    EXPECT_NE(LogIn("unknown").playfabID, id);
    // Removes the device and the account that the login above has just created, so that a single
    // career is left and the search for it has one answer.
    InFile("DELETE FROM devices WHERE id = 'unknown'");
    InFile(("DELETE FROM accounts WHERE id <> '" + id + "'").c_str());
    EmbeddedBackend own(path, EmbeddedBackend::Users::OneDevice);
    // The fixture's LogIn uses `backend`, so the pointer is exchanged for a backend that serves
    // one device, and put back before that one goes out of scope.
    EmbeddedBackend* shared = std::exchange(backend, &own);
    EXPECT_EQ(LogIn("unknown").playfabID, id);
    backend = shared;
}

// As on a full disk: what is there can be read, and what fails succeeds once there is room.
TEST_F(EmbeddedBackendTest, WithoutRoomItTells) {
    StartCareer();
    std::string id = LogIn().playfabID;
    Player::FillDisk(true);
    // With five minutes gone, time has to move on although nothing can be written.
    Clock::Pass(300);
    EXPECT_EQ(Ask<DateTime>(&EmbeddedBackend::GetTime), Clock::DeviceUtcNow());
    EXPECT_EQ(Ask<BackendKit::Texts>(&EmbeddedBackend::GetUserData, GetUserDataRequest{id, {}}).size(), 24u);
    RequestSetLanguageTag request;
    request.languageTag = "Language_French";
    // Caught by hand, because the reason stored in the error matters: the game has to be able to
    // tell a full disk from other trouble.
    try {
        Call(AzureFunction::UpdateLanguageTag, request);
        ADD_FAILURE() << "it was stored";
    } catch (const PlayFabError& error) {
        EXPECT_EQ(error.storage, StorageProblem::Full);
    }
    Player::FillDisk(false);
    // The very request that failed has to succeed now, without a restart or a new login. An
    // exception here would fail the test.
    Call(AzureFunction::UpdateLanguageTag, request);
}

// A version far above the present one stands for a file that a later game has written. The backend
// has to refuse it with its own reason, and must neither mend it nor begin a new one in its place.
TEST_F(EmbeddedBackendTest, AFileOfANewerGameIsLeftAlone) {
    LogIn();
    Stop();
    InFile("PRAGMA user_version = 1000");
    Start();
    try {
        LogIn();
        ADD_FAILURE() << "it was used";
    } catch (const PlayFabError& error) {
        EXPECT_EQ(error.storage, StorageProblem::NewerVersion);
    }
    // The account is still in the file under its old name, so the refusal has changed nothing.
    EXPECT_EQ(InFile("SELECT count(*) FROM accounts"), 1);
}

// A second backend opens the file while the first still has it open. It must see the other
// player's public records and the same time, but not what is private to them.
TEST_F(EmbeddedBackendTest, TwoGamesShareAFile) {
    StartCareer();
    RequestUpdatePrivacyVersion notice;
    notice.userData = std::make_shared<NoticeVersionUserData>();
    // Stores the private record first. Without it, its absence from the answer below would prove
    // nothing.
    Call(AzureFunction::UpdatePrivacyVersion, notice);
    std::string id = LogIn().playfabID;
    // Puts the backend's time ahead of the device's, so that equal times at the end show that the
    // shift is shared through the file.
    backend->PassTime(TimeSpan::Hours(5));

    EmbeddedBackend second(path);
    // From here on LogIn and Ask go to the second backend.
    EmbeddedBackend* first = std::exchange(backend, &second);
    LogIn("another phone");
    auto records = Ask<BackendKit::Texts>(&EmbeddedBackend::GetUserData, GetUserDataRequest{id, {}});
    EXPECT_TRUE(records.contains("SquadUserData"));
    EXPECT_FALSE(records.contains("NoticeVersionUserData")) << "that is nobody else's business";
    EXPECT_EQ(second.GetNow(), first->GetNow());
}

// The clubs are fetched by the game's own SaveDataManager, as a file, and compared with what the
// backend says when asked for each club alone. The two ways must not disagree about a squad.
TEST_F(EmbeddedBackendTest, TheClubsOfTheLeagueComeInAFile) {
    StartCareer();
    Call(AzureFunction::RequestSetupCareerLeague, RequestBase());
    auto squad = GetCareer().squadUserData;
    auto league = GetCareer().leagueUserData->careerLeagueData->leagueData;
    SaveDataManager files;
    std::shared_ptr<LeagueTeamData> clubs;
    // The data arrive later through the callback, so `clubs` stays null until the loop below has
    // let the transfer run.
    files.GetEntityFileData<LeagueTeamData>(
        Ask<BackendKit::Texts>(&EmbeddedBackend::GetFiles, EntityKey()),
        [&](std::shared_ptr<LeagueTeamData> data) { clubs = std::move(data); },
        SaveDataManager::LEAGUE_TEAM_DATA_FILE);
    // Does the work of the game's main loop: queued tasks and the manager's update have to run for
    // the callback to come. It ends as soon as the data are there and gives up after 10,000 rounds
    // of at least a millisecond, some ten seconds.
    for (int i = 0; i < 10'000 && !clubs; i++) {
        MainThread::Run();
        files.OnUpdate();
        std::this_thread::sleep_for(std::chrono::milliseconds(1));
    }
    ASSERT_TRUE(clubs);
    // The seven opponents; the user's own club is not among them.
    ASSERT_EQ(clubs->leagueTeamsData.size(), 7u);
    for (const CompetitionTeamData& club : clubs->leagueTeamsData) {
        auto is = [&](const auto& entry) { return entry.second == club.playfabID; };
        EXPECT_TRUE(std::ranges::any_of(league->playfabIDs, is));
        EXPECT_EQ(club.saveData->squadUserData->startingEleven.size(), 11u);
        // The same as the game gets when it asks for the club alone.
        auto texts =
            Ask<BackendKit::Texts>(&EmbeddedBackend::GetUserData, GetUserDataRequest{club.playfabID, {}});
        EXPECT_EQ(ToJsonText(*club.saveData->squadUserData, JsonForm::Stored), texts["SquadUserData"]);
        // Nobody plays for both clubs.
        for (const auto& theirs : club.saveData->squadUserData->startingEleven) {
            // Equal ids alone are no clash. Only when the user has a footballer with this id who
            // also looks the same would one person play for both clubs.
            auto own = squad->GetFootballer(theirs->id);
            EXPECT_FALSE(own && own->visualID == theirs->visualID) << theirs->id;
        }
    }
}

// The clock is set back by three days before a restart. The backend has to stand still at the last
// time it knew rather than follow.
TEST_F(EmbeddedBackendTest, TimeNeverGoesBack) {
    LogIn();
    DateTime before = backend->GetNow();
    Clock::StepByHand(Clock::DeviceUtcNow() - TimeSpan::Days(3));
    Start();
    EXPECT_EQ(backend->GetNow(), before);
}

// Changing the device's clock brings no advantage, in the game or while it is closed.
TEST_F(EmbeddedBackendTest, TimeGoesOnWhateverTheDevicesClockSays) {
    LogIn();
    DateTime start = backend->GetNow();
    // The shifts act on the device's clock one after the other, while only the minute in each
    // round has really passed. Game time must therefore gain exactly three minutes in all, and
    // nothing through the restarts.
    for (int days : {3, -3, 400}) {
        Clock::Pass(60);
        Clock::SetDeviceClock(Clock::DeviceUtcNow() + TimeSpan::Days(days));
        start = start + TimeSpan::Minutes(1);
        EXPECT_EQ(backend->GetNow(), start);
        EXPECT_EQ(Ask<DateTime>(&EmbeddedBackend::GetTime), start);
        Start();
        EXPECT_EQ(backend->GetNow(), start);
    }
}

// A start with the clock at 1970 must not bind the backend to that date. It goes on from the time
// it knew, one minute further after a minute, and when the clock is right again it takes over the
// true date, here a day later.
TEST_F(EmbeddedBackendTest, AClockThatWasWrongOnceIsForgotten) {
    LogIn();
    DateTime before = backend->GetNow();
    Clock::StepByHand(DateTime(1970, 1, 1)); // as after an empty battery
    Start();
    LogIn();
    Clock::Pass(60);
    EXPECT_EQ(backend->GetNow(), before + TimeSpan::Minutes(1));
    Clock::StepByHand(before + TimeSpan::Days(1));
    Start();
    EXPECT_EQ(backend->GetNow(), before + TimeSpan::Days(1));
}

// The opposite order: the career itself begins in 1970. The first start with a correct clock has
// to bring the backend to the present at once.
TEST_F(EmbeddedBackendTest, ACareerBeginsOnADeviceWhoseClockWasNeverSet) {
    DateTime today = Clock::DeviceUtcNow();
    Clock::StepByHand(DateTime(1970, 1, 1));
    StartCareer();
    Clock::StepByHand(today);
    Start();
    EXPECT_EQ(backend->GetNow(), today);
}

TEST_F(EmbeddedBackendTest, TheUserIsOnEveryLeaderboard) {
    std::string user = LogIn().playfabID;
    auto ask = [&](GetLeaderboardRequest request) {
        return Ask<GetLeaderboardResult>(&EmbeddedBackend::GetLeaderboard, request);
    };
    for (const char* name : {"XPMonthly", "XPWeekly", "EliteCupWins", "Fans", "StadiumLikes", "PlayersCash",
                             "TeamOverall", "FootballerGoals", "AchievementPoints"}) {
        SCOPED_TRACE(name);
        // The 50 best, highest value first. Equal values may stand next to each other.
        auto best = ask({.statisticName = name, .maxResultsCount = 50}).leaderboard;
        ASSERT_EQ(best.size(), 50u);
        EXPECT_TRUE(std::ranges::is_sorted(best, std::greater(), &PlayerLeaderboardEntry::statValue));
        EXPECT_FALSE(best[0].displayName.empty());

        // An empty id asks for the place of whoever is logged in, and a single result then is that
        // player's own row.
        auto own = ask({.statisticName = name, .maxResultsCount = 1, .aroundPlayfabID = ""}).leaderboard;
        ASSERT_EQ(own.size(), 1u);
        EXPECT_EQ(own[0].playfabID, user);
        // The place of this account is the number of players.
        auto last = ask({.statisticName = name, .maxResultsCount = 1, .aroundPlayfabID = "71C2B06A9D4F3E18"})
                        .leaderboard;
        ASSERT_EQ(last.size(), 1u);
        EXPECT_GT(last[0].position, own[0].position);
        // The 50th has 49 players before it, so a window of 100 around it touches the top of the
        // list. It still has to come back full instead of being cut off there.
        auto around =
            ask({.statisticName = name, .maxResultsCount = 100, .aroundPlayfabID = best[49].playfabID})
                .leaderboard;
        EXPECT_EQ(around.size(), 100u);
    }
    // An id that nobody has gives an empty list and no error.
    EXPECT_EQ(ask({.statisticName = "Fans", .aroundPlayfabID = "nobody"}).leaderboard.size(), 0u);
}

// The statistic behind the leaderboard has to be there as soon as the career is, without waiting
// for a first match to update it.
TEST_F(EmbeddedBackendTest, ANewClubIsRankedByItsFans) {
    StartCareer();
    auto own = Ask<GetLeaderboardResult>(
        &EmbeddedBackend::GetLeaderboard,
        GetLeaderboardRequest{.statisticName = "Fans", .maxResultsCount = 1, .aroundPlayfabID = ""});
    EXPECT_EQ(own.leaderboard.at(0).statValue, GetCareer().playerUserData->totalFans);
}

// The thief is logged in and names the victim's id in the requests. Both calls are answered as
// usual, but the victim's badge and name must remain empty: the login decides whose data are
// changed, not the id sent along.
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

// Requests from a manipulated game.
TEST_F(EmbeddedBackendTest, OnlyWhatTheGameCouldSendIsStored) {
    StartCareer();
    SaveData before = GetCareer();
    // What can't be accepted is ignored and not answered with an error, so each call below has to
    // return normally. For the kit this is all that is tested; the other values are compared with
    // the career from before.
    RequestSetNewTeamName name;
    name.newTeamName = std::string(50'000, 'x');
    Call(AzureFunction::RequestSetNewTeamName, name);
    name.newTeamName = "<size=90><sprite=4>Chester"; // which others would see
    Call(AzureFunction::RequestSetNewTeamName, name);
    RequestSetBiomeSelections place;
    // A number far outside any list, which must be refused before it is used as an index.
    place.presetIndex = INT32_MAX;
    Call(AzureFunction::RequestSetBiomeSelections, place);
    RequestActivatePrestigeMode region;
    region.targetEntryID = -77;
    Call(AzureFunction::RequestActivatePrestigeMode, region);
    RequestSetLanguageTag language;
    language.languageTag = "Language_Klingon";
    Call(AzureFunction::UpdateLanguageTag, language);
    RequestPurchaseKit kit;
    kit.selectedKitID = INT32_MIN;
    Call(AzureFunction::RequestPurchaseKit, kit);

    SaveData after = GetCareer();
    EXPECT_EQ(after.teamUserData->name, before.teamUserData->name);
    EXPECT_EQ(after.stadiumUserData->presetIndex, before.stadiumUserData->presetIndex);
    EXPECT_TRUE(after.stadiumUserData->prestigeData.empty());
    // Without a chosen flag, the profile shows the club's.
    std::string country = fmt::format("Country_{}", Number(after.teamUserData->teamNationality));
    // The unknown language has left the default in place, and the country follows the club's
    // nationality.
    EXPECT_EQ(LogIn().playerProfile->tags, (std::vector<std::string>{"Language_English", country}));
}

// The first name is free only once, however often the game says that the club is new.
TEST_F(EmbeddedBackendTest, TheFreeNameIsUsedUp) {
    StartCareer();
    int32_t influence = LogIn().virtualCurrency["IN"];
    // The flag is chosen before the club has a name, and has to be carried over to the club when
    // it gets one.
    RequestSetCountryTag flag;
    flag.countryTag = "Country_12";
    Call(AzureFunction::UpdateCountryTag, flag);
    for (const char* text : {"First Club", "Second Club", " Third Club "}) {
        Call(AzureFunction::UpdateTutorialUserData, RequestUpdateTutorialUserData());
        RequestSetNewTeamName name;
        name.newTeamName = text;
        name.tutorialChange = true;
        Call(AzureFunction::RequestSetNewTeamName, name);
    }
    // The spaces around the name are gone.
    EXPECT_EQ(GetCareer().teamUserData->name, "Third Club");
    EXPECT_EQ(Number(GetCareer().teamUserData->teamNationality), 12) << "the flag chosen beforehand";
    EXPECT_EQ(GetCareer().stadiumUserData->townName, "Second Club") << "where the club was founded";
    // Three changes that all claim to be free cost 25 together, which is the price of one ordinary
    // renaming.
    EXPECT_EQ(LogIn().virtualCurrency["IN"], influence - 25);
}

// Clearing the data removes the records but keeps the account, and the balances return to those of
// a new one.
TEST_F(EmbeddedBackendTest, AFreshStartGivesBackTheBalances) {
    StartCareer();
    RequestSetNewTeamName rename;
    rename.newTeamName = "Harbour Town";
    Call(AzureFunction::RequestSetNewTeamName, rename);
    // The renaming has cost 60 - 25 = 35. If nothing had been spent, finding 60 again at the end
    // would prove nothing.
    ASSERT_EQ(LogIn().virtualCurrency["IN"], 35);
    Call(AzureFunction::ClearPlayerUserData, RequestBase());
    EXPECT_TRUE(LogIn().userData.empty());
    // Without a career the game has to be told to begin anew, the reverse of what is expected when
    // only rows are lost.
    EXPECT_TRUE(Call<SetClientVersionResult>(AzureFunction::SetClientVersion, RequestSetClientVersion())
                    .requiresGameReset);
    EXPECT_EQ(LogIn().virtualCurrency["IN"], 60);
}

}
