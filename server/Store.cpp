/*
 * Keeps accounts, records, balances, statistics, friends, group records and settings in one SQLite
 * file. Open has to come first: it runs the steps that the file still lacks, checks it and, if it
 * is damaged, has Mend carry the rows it recognizes into a new file. Reading and writing then go
 * through SQL on mFile. Triggers keep a table of counts beside the statistics, from which places
 * are worked out. The clock methods share their numbers through the settings and give a time that
 * isn't earlier than the latest one kept.
 */
#include "server/Store.h"

#include "data/DebugUtility.h"
#include "platform/base/Bytes.h"
#include "platform/base/Clock.h"
#include "platform/base/Files.h"

#include <array>
#include <filesystem>
#include <fmt/format.h>
#include <random>
#include <set>

namespace {

// Each step updates a file from the version before; the first one creates it. Careers depend on them: never
// change a step, add a new one.
constexpr const char* steps[] = {
    R"(
    CREATE TABLE settings (name TEXT PRIMARY KEY, value) WITHOUT ROWID;
    INSERT INTO settings VALUES ('secret', hex(randomblob(16)));

    CREATE TABLE accounts (
        id TEXT PRIMARY KEY, created INTEGER, lastLogin INTEGER, careerStarted INTEGER, displayName TEXT,
        avatarUrl TEXT, email TEXT, languageTag TEXT, countryTag TEXT) WITHOUT ROWID;
    CREATE TABLE devices (id TEXT PRIMARY KEY, account TEXT) WITHOUT ROWID;

    CREATE TABLE records (account TEXT, name TEXT, version INTEGER, text TEXT, PRIMARY KEY (account, name));
    CREATE TABLE recordsAside (account TEXT, name TEXT, version INTEGER, text TEXT, time INTEGER);
    CREATE TABLE balances (
        account TEXT, currency TEXT, amount INTEGER, PRIMARY KEY (account, currency)) WITHOUT ROWID;
    CREATE TABLE statistics (
        name TEXT, period INTEGER, account TEXT, value INTEGER, PRIMARY KEY (name, period, account)) WITHOUT ROWID;
    CREATE TABLE groupRecords (groupID TEXT, name TEXT, text TEXT, PRIMARY KEY (groupID, name));
    )",
    // To find somebody's place among a million players quickly, players are counted in steps of 64 points.
    R"(
    CREATE TABLE friends (account TEXT, friend TEXT, PRIMARY KEY (account, friend)) WITHOUT ROWID;
    CREATE INDEX statisticsByValue ON statistics (name, period, value, account);
    CREATE TABLE statisticSteps (
        name TEXT, period INTEGER, step INTEGER, players INTEGER, PRIMARY KEY (name, period, step)) WITHOUT ROWID;
    INSERT INTO statisticSteps SELECT name, period, value >> 6, count(*) FROM statistics GROUP BY name, period, value >> 6;
    CREATE TRIGGER statisticAdded AFTER INSERT ON statistics BEGIN
        INSERT INTO statisticSteps VALUES (new.name, new.period, new.value >> 6, 1)
            ON CONFLICT DO UPDATE SET players = players + 1;
    END;
    CREATE TRIGGER statisticRemoved AFTER DELETE ON statistics BEGIN
        UPDATE statisticSteps SET players = players - 1
            WHERE name = old.name AND period = old.period AND step = old.value >> 6;
    END;
    CREATE TRIGGER statisticChanged AFTER UPDATE ON statistics WHEN old.value >> 6 <> new.value >> 6 BEGIN
        UPDATE statisticSteps SET players = players - 1
            WHERE name = old.name AND period = old.period AND step = old.value >> 6;
        INSERT INTO statisticSteps VALUES (new.name, new.period, new.value >> 6, 1)
            ON CONFLICT DO UPDATE SET players = players + 1;
    END;
    )",
};
// Also the number of steps that an up-to-date file has been through: a file of version 1 has had
// steps[0] and goes on with steps[1].
constexpr int64_t currentVersion = std::size(steps);
constexpr int64_t mostVersions = 100'000; // more than there will ever be

// The version of the records' texts. Raise it when older games would misread new records, and add a step that
// converts the existing ones.
constexpr int64_t recordVersion = 1;

// Checks the whole file: a damaged page may go unnoticed for weeks.
void Check(SqliteFile& ioFile) {
    std::string problem;
    ioFile.Query([&](const auto& row) { problem = row.Text(0); }, "PRAGMA integrity_check(1)");
    if (problem != "ok") throw SqliteError(SqliteError::Kind::Damaged, problem);
    // The names of tables and columns can be damaged as well.
    for (const char* statement :
         {"SELECT name, value FROM settings LIMIT 0", "SELECT id, account FROM devices LIMIT 0",
          "SELECT id, created, lastLogin, careerStarted, displayName, avatarUrl, email, languageTag, "
          "countryTag "
          "FROM accounts LIMIT 0",
          "SELECT account, name, version, text FROM records LIMIT 0",
          "SELECT account, name, version, text, time FROM recordsAside LIMIT 0",
          "SELECT account, currency, amount FROM balances LIMIT 0",
          "SELECT name, period, account, value FROM statistics LIMIT 0",
          "SELECT name, period, step, players FROM statisticSteps LIMIT 0",
          "SELECT account, friend FROM friends LIMIT 0",
          "SELECT groupID, name, text FROM groupRecords LIMIT 0"})
        ioFile.Run(statement);
}

bool IsJson(std::string_view inText) {
    try {
        Json::Parse(inText);
        return true;
    } catch (const JsonError&) {
        return false;
    }
}

// Only capital hexadecimal digits, as NewID and SQLite's hex() write them. TakeOver tells rows
// apart by this, so the exact length matters.
bool IsID(std::string_view inText, size_t inLength) {
    return inText.size() == inLength && inText.find_first_not_of("0123456789ABCDEF") == inText.npos;
}
bool IsAccountID(std::string_view inText) { return IsID(inText, 16); }

// Two numbers of 32 bits, each filled up with zeros to eight digits: without that, a small one
// would give an ID that IsAccountID refuses. CopyCareer and DeleteAccount look for IDs inside
// longer texts, which relies on their being long and random.
std::string NewID() {
    std::random_device random;
    return fmt::format("{:08X}{:08X}", random(), random());
}

}

void Store::Open() {
    if (mFile) return;
    // Before OpenSound, which would otherwise create an empty file at mPath, and the mended one
    // under its temporary name would no longer be picked up.
    FinishMending();
    try {
        OpenSound();
    } catch (const SqliteError& error) {
        // The file has to be closed before Mend renames it.
        mFile.reset();
        if (error.kind != SqliteError::Kind::Damaged) throw;
        DebugUtility::LogExceptionSilent("The backend's file is damaged: " + std::string(error.what()));
        Mend();
    } catch (...) {
        // With mFile still set, the next Open would return at once, although this one failed.
        mFile.reset();
        throw;
    }
    mDamage = static_cast<Damage>(GetNumber("damage"));
}

void Store::OpenAgain() {
    mFile.reset();
    Open();
}

void Store::OpenSound() {
    mFile = std::make_unique<SqliteFile>(mPath);
    // In one change: another game may be opening the file too.
    Change([&] {
        int64_t version = 0;
        mFile->Query([&](const auto& row) { version = row.Whole(0); }, "PRAGMA user_version");
        if (version < 0 || version > mostVersions)
            throw SqliteError(SqliteError::Kind::Damaged, "The version makes no sense");
        // Comes before the steps, so a newer file is left as it is.
        if (version > currentVersion) throw NewerVersion(mPath + " was made by a newer version of the game");
        for (; version < currentVersion; version++)
            mFile->RunAll(steps[version]);
        mFile->RunAll(fmt::format("PRAGMA user_version = {}", version).c_str());
    });
    // Only now, because the check asks for tables that the steps create.
    Check(*mFile);
}

// The new file is complete before it replaces the old one: whatever happens, one of them exists, perhaps
// still under its temporary name.
void Store::Mend() {
    // One game at a time: the next one finds the file repaired.
    Files::Lock lock(mPath + ".lock");
    // Another game may have mended the file while this one waited for the lock. Mending again
    // would put the good file aside.
    try {
        return OpenSound();
    } catch (const SqliteError& error) {
        mFile.reset();
        if (error.kind != SqliteError::Kind::Damaged) throw;
    }
    std::vector<DamagedFile::Row> rows = DamagedFile::ReadRows(mPath);
    std::string newPath = mPath + ".new";
    auto removeNew = [&] {
        for (const char* ending : {"", "-wal", "-shm"})
            Files::Delete(newPath + ending);
    };
    removeNew();
    try {
        // A second Store on the temporary path. It goes out of scope at the end of this block,
        // also when something throws, so its file is closed before it is renamed or deleted.
        Store mended(newPath);
        mended.OpenSound();
        mended.Change([&] {
            bool hasAccount = false;
            // The |= calls TakeOver for each row, also after an account was found; || would skip
            // the rest.
            for (const DamagedFile::Row& row : rows)
                hasAccount |= mended.TakeOver(row);
            mended.SetNumber("damage", static_cast<int64_t>(hasAccount ? Damage::Mended : Damage::Lost));
        });
        // Moves the log's content into the file, since only the file is renamed.
        mended.mFile->RunAll("PRAGMA wal_checkpoint(TRUNCATE)");
    } catch (...) {
        removeNew();
        throw;
    }
    // From here until the rename below, nothing lies at mPath. If the game is killed in between,
    // FinishMending does the rest at the next start.
    std::string aside = Files::PutAside(mPath);
    if (aside.empty()) throw SqliteError(SqliteError::Kind::Unusable, "The damaged file can't be put aside");
    // The old log mustn't stay: SQLite would take it for the new file's log. Either of the two may
    // not exist, so errors are ignored.
    for (const char* ending : {"-wal", "-shm"}) {
        std::error_code ignored;
        std::filesystem::rename(mPath + ending, aside + ending, ignored);
    }
    std::filesystem::rename(newPath, mPath);
    OpenSound();
}

// Completes the work of a game that was killed after putting the damaged file aside, but before the mended
// one was in its place.
void Store::FinishMending() {
    std::string newPath = mPath + ".new";
    // Looks once without the lock, so that an ordinary start needn't wait for it, and again with
    // it, since another game may just have finished the renaming.
    if (Files::Exists(mPath) || !Files::Exists(newPath)) return;
    Files::Lock lock(mPath + ".lock");
    if (Files::Exists(mPath)) return;
    for (const char* ending : {"-wal", "-shm"}) // they belong to the damaged one
        Files::Delete(mPath + ending);
    std::filesystem::rename(newPath, mPath);
}

// Stores a row of any table or index; only its shape tells which. True if it belongs to an account.
bool Store::TakeOver(const DamagedFile::Row& inRow) {
    // One character for each column, such as "t###ttttt" for a row of accounts or "tt#t" for a
    // record. Rows that fit no branch are dropped. Those of statisticSteps, "t###", are among
    // them, because the triggers count the players again as SetStatistic stores the scores.
    std::string shape;
    for (const DamagedFile::Value& value : inRow)
        shape += "-#t"[value.index()]; // nothing, a number, a text
    auto text = [&](size_t column) -> const std::string& { return std::get<std::string>(inRow[column]); };
    auto number = [&](size_t column) { return std::get<int64_t>(inRow[column]); };

    if (shape == "t###ttttt" && IsAccountID(text(0))) {
        SaveAccount({.id = text(0),
                     .created = DateTime(number(1)),
                     .lastLogin = DateTime(number(2)),
                     .careerStarted = DateTime(number(3)),
                     .displayName = text(4),
                     .avatarUrl = text(5),
                     .email = text(6),
                     .languageTag = text(7),
                     .countryTag = text(8)});
        return true;
    }
    if (shape == "tt" && text(0) == "secret" && IsID(text(1), 32)) {
        // Replaces the secret that the first step has just made up, so that Sign gives the same
        // signatures as before.
        mFile->Run("INSERT OR REPLACE INTO settings VALUES ('secret', ?)", text(1));
    } else if (shape == "t#" && (text(0) == "clockOffset" || text(0) == "latestTime")) {
        // uptimeStart and switchedOn aren't carried over; KeepTime works them out afresh.
        SetNumber(text(0), number(1));
    } else if (shape == "tt" && IsAccountID(text(0)) && IsAccountID(text(1))) {
        // Rows of friends and of devices are both two texts. Here the first has to be an account
        // ID too, so this narrower test must come before the one for devices.
        mFile->Run("INSERT OR IGNORE INTO friends VALUES (?, ?)", text(0), text(1));
    } else if (shape == "tt" && IsAccountID(text(1))) {
        AddDevice(text(0), text(1));
        return true;
    } else if (shape == "tt#t" && IsAccountID(text(0))) {
        // Keeps the version that the record was written with, so FindRecordsOfUnknownVersion can
        // still tell.
        mFile->Run("INSERT OR REPLACE INTO records VALUES (?, ?, ?, ?)", text(0), text(1), number(2),
                   text(3));
        return true;
    } else if (shape == "tt#" && IsAccountID(text(0)) && text(1).size() == 2) {
        // The index of the records table holds account, name and row number, which has the same
        // shape. The length of the currency's name tells a balance from it.
        SetBalance(text(0), text(1), static_cast<int32_t>(number(2)));
    } else if (shape == "t#t#" && IsAccountID(text(2))) {
        SetStatistic(text(2), text(0), static_cast<int32_t>(number(1)), static_cast<int32_t>(number(3)));
    } else if (shape == "ttt" && IsJson(text(2))) {
        // Half a record would block the competition for everybody; without one, it simply starts again.
        SetGroupRecord(text(0), text(1), text(2));
    }
    // Also false for rows that were stored but don't count as finding an account, such as
    // settings, friends, balances and statistics.
    return false;
}

void Store::ForgetDamage() {
    mDamage = Damage::None;
    SetNumber("damage", 0);
}

// What the device's clock would show if nobody had set it since the device was switched on.
DateTime Store::GetDeviceTime() {
    // While the device stays on, its time is the stored moment of switching on plus the uptime:
    // 10:00 and two hours give 12:00, even if the clock shows 15:00. If the start of the uptime
    // isn't the stored one, or there is no uptime, only the clock is left.
    auto uptime = Clock::DeviceUptime();
    if (!uptime || GetNumber("uptimeStart") != uptime->start) return Clock::DeviceUtcNow();
    return DateTime(GetNumber("switchedOn")) + uptime->length;
}

// Before the first start, a date that is past for certain: the game's schedules can't begin in 1970, which a
// device may show that has never been set.
DateTime Store::GetLatestTime() { return std::max(DateTime(GetNumber("latestTime")), DateTime(2025, 1, 1)); }

// With the device at 8:00, an offset of one hour and a latest time of 10:00, this gives 10:00
// until the device has caught up.
DateTime Store::GetNow() { return std::max(GetDeviceTime() + GetClockOffset(), GetLatestTime()); }

void Store::KeepTime() {
    DateTime device = GetDeviceTime(), latest = GetLatestTime();
    TimeSpan offset = GetClockOffset();
    auto uptime = Clock::DeviceUptime();
    bool isBehind = device + offset < latest;
    bool wasSet = uptime && (isBehind || GetNumber("uptimeStart") != uptime->start);
    // Saves writing: progress of up to a minute isn't stored.
    if (!wasSet && !isBehind && device + offset - latest <= TimeSpan::Minutes(1)) return;
    Change([&] {
        if (isBehind) {
            // An empty battery sets a clock back by decades. Once the device is switched on with the right
            // time, that is used again.
            if (!uptime) SetClockOffset(latest - device);
            // Goes on as if the device showed the latest time. With an offset of one hour, a
            // latest time of 12:00 and 30 minutes of uptime, device becomes 11:00 and switchedOn
            // 10:30, so GetNow continues from 12:00. Without an uptime, the new clock offset has
            // the same effect.
            device = latest - offset;
        }
        if (wasSet) {
            SetNumber("uptimeStart", uptime->start);
            SetNumber("switchedOn", (device - uptime->length).ticks);
        }
        SetNumber("latestTime", (device + offset).ticks);
    });
}

// A setting that doesn't exist reads as 0, which callers can't tell from a stored 0.
int64_t Store::GetNumber(std::string_view inSetting) {
    int64_t number = 0;
    mFile->Query([&](const auto& row) { number = row.Whole(0); }, "SELECT value FROM settings WHERE name = ?",
                 inSetting);
    return number;
}

void Store::SetNumber(std::string_view inSetting, int64_t inNumber) {
    mFile->Run("INSERT OR REPLACE INTO settings VALUES (?, ?)", inSetting, inNumber);
}

std::optional<std::string> Store::FindAccountOfDevice(std::string_view inDeviceID) {
    std::optional<std::string> account;
    mFile->Query([&](const auto& row) { account = row.Text(0); }, "SELECT account FROM devices WHERE id = ?",
                 inDeviceID);
    return account;
}

Account Store::AddAccount(std::string_view inDeviceID, DateTime inNow) {
    Account account{.id = NewID(), .created = inNow, .lastLogin = inNow};
    SaveAccount(account);
    AddDevice(inDeviceID, account.id);
    return account;
}

// The device's ID is the key: a device leads to one account, the one added last, while an account
// may have several devices.
void Store::AddDevice(std::string_view inDeviceID, std::string_view inAccountID) {
    mFile->Run("INSERT OR REPLACE INTO devices VALUES (?, ?)", inDeviceID, inAccountID);
}

void Store::RemoveDevice(std::string_view inDeviceID) {
    mFile->Run("DELETE FROM devices WHERE id = ?", inDeviceID);
}

std::vector<std::string> Store::GetDevices(std::string_view inAccountID) {
    std::vector<std::string> ids;
    mFile->Query([&](const auto& row) { ids.emplace_back(row.Text(0)); },
                 "SELECT id FROM devices WHERE account = ?", inAccountID);
    return ids;
}

std::optional<Account> Store::GetAccount(std::string_view inID) {
    std::optional<Account> account;
    // The column numbers in the callback follow the order of this SELECT; both have to change
    // together.
    mFile->Query(
        [&](const auto& row) {
            account = {.id = std::string(inID),
                       .created = DateTime(row.Whole(0)),
                       .lastLogin = DateTime(row.Whole(1)),
                       .careerStarted = DateTime(row.Whole(2)),
                       .displayName = std::string(row.Text(3)),
                       .avatarUrl = std::string(row.Text(4)),
                       .email = std::string(row.Text(5)),
                       .languageTag = std::string(row.Text(6)),
                       .countryTag = std::string(row.Text(7))};
        },
        "SELECT created, lastLogin, careerStarted, displayName, avatarUrl, email, languageTag, countryTag "
        "FROM accounts WHERE id = ?",
        inID);
    return account;
}

std::vector<std::string> Store::GetAccountIDs() {
    std::vector<std::string> ids;
    mFile->Query([&](const auto& row) { ids.emplace_back(row.Text(0)); }, "SELECT id FROM accounts");
    return ids;
}

// Writes the whole row, so a field that the caller left empty overwrites what was stored. To
// change a part, read the account first.
void Store::SaveAccount(const Account& inAccount) {
    mFile->Run(
        "INSERT OR REPLACE INTO accounts (id, created, lastLogin, careerStarted, displayName, avatarUrl, "
        "email, languageTag, countryTag) VALUES (?, ?, ?, ?, ?, ?, ?, ?, ?)",
        inAccount.id, inAccount.created.ticks, inAccount.lastLogin.ticks, inAccount.careerStarted.ticks,
        inAccount.displayName, inAccount.avatarUrl, inAccount.email, inAccount.languageTag,
        inAccount.countryTag);
}

void Store::SetLastLogin(std::string_view inAccountID, DateTime inTime) {
    mFile->Run("UPDATE accounts SET lastLogin = ? WHERE id = ?", inTime.ticks, inAccountID);
}

std::string Store::Sign(std::string_view inText) {
    std::string secret;
    mFile->Query([&](const auto& row) { secret = row.Text(0); },
                 "SELECT value FROM settings WHERE name = 'secret'");
    // The key is the secret's text as it is stored, not the bytes that its digits stand for.
    // Decoding it would change the signatures.
    return Base64(HmacSha1(AsBytes(secret), AsBytes(inText)));
}

Json Store::GetEverything(std::string_view inAccountID) {
    auto read = [](std::string_view text) {
        try {
            return Json::Parse(text);
        } catch (const JsonError&) {
            return Json(text); // damaged, but still the user's data
        }
    };
    auto day = [](DateTime time) { return time.ToText("yyyy-MM-dd HH:mm:ss"); };
    Json::Object everything;
    if (auto account = GetAccount(inAccountID))
        everything = {{"id", account->id},
                      {"created", day(account->created)},
                      {"lastLogin", day(account->lastLogin)},
                      {"careerStarted", day(account->careerStarted)},
                      {"displayName", account->displayName},
                      {"avatar", account->avatarUrl},
                      {"email", account->email},
                      {"language", account->languageTag},
                      {"country", account->countryTag}};
    Json::Array devices, aside, statistics, groups;
    for (const std::string& id : GetDevices(inAccountID))
        devices.push_back(id);
    Json::Object balances, records;
    for (auto& [currency, amount] : GetBalances(inAccountID))
        balances.push_back({currency, amount});
    for (auto& [name, text] : GetRecords(inAccountID))
        records.push_back({name, read(text)});
    // An array, since a record of the same name can be put aside more than once.
    mFile->Query(
        [&](const auto& row) {
            aside.push_back(Json::Object{{std::string(row.Text(0)), read(row.Text(1))}});
        },
        "SELECT name, text FROM recordsAside WHERE account = ?", inAccountID);
    mFile->Query(
        [&](const auto& row) {
            statistics.push_back(
                Json::Object{{"name", row.Text(0)}, {"period", row.Whole(1)}, {"value", row.Whole(2)}});
        },
        "SELECT name, period, value FROM statistics WHERE account = ?", inAccountID);
    Json::Array friends;
    mFile->Query([&](const auto& row) { friends.push_back(row.Text(0)); },
                 "SELECT friend FROM friends WHERE account = ?", inAccountID);
    // What the user shares with others isn't theirs alone, so it is only named.
    mFile->Query(
        [&](const auto& row) {
            // A group record that is named after the account is given in full. Of the others,
            // which only mention the ID, the content stays null.
            bool isOwn = row.Text(1) == inAccountID;
            groups.push_back(Json::Object{{"group", row.Text(0)},
                                          {"name", row.Text(1)},
                                          {"content", isOwn ? read(row.Text(2)) : Json()}});
        },
        "SELECT groupID, name, text FROM groupRecords WHERE instr(name, ?1) OR instr(text, ?1)", inAccountID);
    for (auto& [name, value] : std::initializer_list<std::pair<const char*, Json>>{{"devices", devices},
                                                                                   {"balances", balances},
                                                                                   {"records", records},
                                                                                   {"damagedRecords", aside},
                                                                                   {"statistics", statistics},
                                                                                   {"friends", friends},
                                                                                   {"groups", groups}})
        everything.push_back({name, value});
    return everything;
}

void Store::CopyCareer(Store& ioFrom, const std::string& inTheirID, const std::string& inOwnID) {
    auto replace = [](std::string text, const std::string& old, const std::string& fresh) {
        // Goes on behind the inserted text. If that contained the old one, the loop wouldn't end
        // otherwise.
        for (size_t at = 0; (at = text.find(old, at)) != text.npos; at += fresh.size())
            text.replace(at, old.size(), fresh);
        return text;
    };
    // The cups that the club is playing in come along, each under a name that is still free here.
    std::set<std::string> groups;
    auto nameHere = [&](const std::string& group) { return group + "-" + inOwnID; };
    // With the quotes, only whole JSON strings match: the group cup1 is replaced in "cup1", but
    // not in "cup12".
    auto adapt = [&](std::string text) {
        for (const std::string& group : groups)
            text = replace(std::move(text), '"' + group + '"', '"' + nameHere(group) + '"');
        return replace(std::move(text), inTheirID, inOwnID);
    };
    std::vector<std::array<std::string, 3>> shared;
    // Collected before anything is written, because adapt needs the complete set of groups: one
    // text may name several of them. Groups whose ID starts with a dot stay behind.
    ioFrom.mFile->Query(
        [&](const auto& row) {
            shared.push_back({std::string(row.Text(0)), std::string(row.Text(1)), std::string(row.Text(2))});
        },
        "SELECT groupID, name, text FROM groupRecords WHERE instr(text, ?) AND groupID NOT LIKE '.%'",
        inTheirID);
    for (const auto& [group, name, text] : shared)
        groups.insert(group);
    for (const auto& [group, name, text] : shared)
        SetGroupRecord(nameHere(group), name, adapt(text));
    // Copies each record with its version. Records of the same name are replaced here, others
    // stay. Balances, devices, friends and the account's own row aren't copied.
    ioFrom.mFile->Query(
        [&](const auto& row) {
            mFile->Run("INSERT OR REPLACE INTO records VALUES (?, ?, ?, ?)", inOwnID, row.Text(0),
                       row.Whole(1), adapt(std::string(row.Text(2))));
        },
        "SELECT name, version, text FROM records WHERE account = ?", inTheirID);
    ioFrom.mFile->Query(
        [&](const auto& row) {
            SetStatistic(inOwnID, row.Text(0), static_cast<int32_t>(row.Whole(1)),
                         static_cast<int32_t>(row.Whole(2)));
        },
        "SELECT name, period, value FROM statistics WHERE account = ?", inTheirID);
}

void Store::DeleteAccount(const std::string& inAccountID, const std::string& inReplacementID) {
    // Removes what belongs to the account. Deleting from statistics sets off a trigger that also
    // lowers the counts of players. Group records go if their name contains the ID.
    for (const char* statement :
         {"DELETE FROM accounts WHERE id = ?", "DELETE FROM devices WHERE account = ?",
          "DELETE FROM records WHERE account = ?", "DELETE FROM recordsAside WHERE account = ?",
          "DELETE FROM balances WHERE account = ?", "DELETE FROM statistics WHERE account = ?",
          "DELETE FROM groupRecords WHERE instr(name, ?)",
          "DELETE FROM friends WHERE ?1 IN (account, friend)"})
        mFile->Run(statement, inAccountID);
    // The texts that remain may still mention the account, so its ID is replaced there instead of
    // deleting them. Coming after the deletions, this only touches what is left, and instr spares
    // rows without the ID a rewrite.
    for (const char* statement :
         {"UPDATE records SET text = replace(text, ?1, ?2) WHERE instr(text, ?1)",
          "UPDATE groupRecords SET text = replace(text, ?1, ?2) WHERE instr(text, ?1)"})
        mFile->Run(statement, inAccountID, inReplacementID);
}

std::optional<std::string> Store::GetRecord(std::string_view inAccountID, std::string_view inName) {
    // Stays empty if there is no such record, which differs from a record with an empty text.
    std::optional<std::string> text;
    mFile->Query([&](const auto& row) { text = row.Text(0); },
                 "SELECT text FROM records WHERE account = ? AND name = ?", inAccountID, inName);
    return text;
}

Store::Texts Store::GetRecords(std::string_view inAccountID) {
    Texts records;
    mFile->Query([&](const auto& row) { records.emplace(row.Text(0), row.Text(1)); },
                 "SELECT name, text FROM records WHERE account = ?", inAccountID);
    return records;
}

// Whatever version was stored, the record has the present one afterwards, so inText must be in its
// format.
void Store::SetRecord(std::string_view inAccountID, std::string_view inName, std::string_view inText) {
    mFile->Run("INSERT INTO records VALUES (?, ?, ?, ?) "
               "ON CONFLICT DO UPDATE SET version = excluded.version, text = excluded.text",
               inAccountID, inName, recordVersion, inText);
}

void Store::PutRecordAside(std::string_view inAccountID, std::string_view inName, DateTime inNow) {
    // Copy first, then delete. Without such a record, both do nothing. recordsAside has no key, so
    // earlier copies stay.
    mFile->Run("INSERT INTO recordsAside SELECT account, name, version, text, ? FROM records "
               "WHERE account = ? AND name = ?",
               inNow.ticks, inAccountID, inName);
    DeleteRecord(inAccountID, inName);
}

std::vector<std::string> Store::FindRecordsOfUnknownVersion(std::string_view inAccountID) {
    std::vector<std::string> names;
    mFile->Query([&](const auto& row) { names.emplace_back(row.Text(0)); },
                 "SELECT name FROM records WHERE account = ? AND version <> ?", inAccountID, recordVersion);
    return names;
}

void Store::DeleteRecord(std::string_view inAccountID, std::string_view inName) {
    mFile->Run("DELETE FROM records WHERE account = ? AND name = ?", inAccountID, inName);
}

// A currency without a row is missing from the map rather than 0.
std::map<std::string, int32_t> Store::GetBalances(std::string_view inAccountID) {
    std::map<std::string, int32_t> balances;
    mFile->Query([&](const auto& row) { balances.emplace(row.Text(0), static_cast<int32_t>(row.Whole(1))); },
                 "SELECT currency, amount FROM balances WHERE account = ?", inAccountID);
    return balances;
}

void Store::SetBalance(std::string_view inAccountID, std::string_view inCurrency, int32_t inAmount) {
    mFile->Run("INSERT OR REPLACE INTO balances VALUES (?, ?, ?)", inAccountID, inCurrency, inAmount);
}

std::optional<int32_t> Store::GetStatistic(std::string_view inAccountID, const StatisticOfPeriod& inOf) {
    std::optional<int32_t> value;
    mFile->Query([&](const auto& row) { value = static_cast<int32_t>(row.Whole(0)); },
                 "SELECT value FROM statistics WHERE name = ? AND period = ? AND account = ?", inOf.name,
                 inOf.period, inAccountID);
    return value;
}

// Adds up the counts that the triggers keep instead of counting rows. The sum of no rows is NULL,
// which coalesce turns into 0.
int64_t Store::CountPlayers(const StatisticOfPeriod& inOf) {
    int64_t count = 0;
    mFile->Query([&](const auto& row) { count = row.Whole(0); },
                 "SELECT coalesce(sum(players), 0) FROM statisticSteps WHERE name = ? AND period = ?",
                 inOf.name, inOf.period);
    return count;
}

// Gives the place, from 0, in the order of GetScores: higher values first, then the smaller
// account ID. Only the value's own step is counted row by row. For 130, which is in step 2, the
// first query adds the steps from 3 on, meaning 192 and more, the second counts 131 to 191, and
// the third those with 130 and a smaller ID.
int64_t Store::CountPlayersBefore(const StatisticOfPeriod& inOf, int32_t inValue,
                                  std::string_view inAccountID) {
    int64_t count = 0;
    auto add = [&](const auto& row) { count += row.Whole(0); };
    mFile->Query(add,
                 "SELECT coalesce(sum(players), 0) FROM statisticSteps WHERE name = ? AND period = ? AND "
                 "step > ? >> 6",
                 inOf.name, inOf.period, inValue);
    mFile->Query(add,
                 "SELECT count(*) FROM statistics WHERE name = ? AND period = ? AND value > ? "
                 "AND value < ((? >> 6) + 1) << 6",
                 inOf.name, inOf.period, inValue, inValue);
    mFile->Query(
        add, "SELECT count(*) FROM statistics WHERE name = ? AND period = ? AND value = ? AND account < ?",
        inOf.name, inOf.period, inValue, inAccountID);
    return count;
}

// inFirst is a place from 0. The account decides between equal values; without it, pages could
// repeat or miss somebody, and CountPlayersBefore would disagree.
std::vector<Store::Score> Store::GetScores(const StatisticOfPeriod& inOf, int32_t inFirst, int32_t inCount) {
    std::vector<Score> scores;
    mFile->Query(
        [&](const auto& row) {
            scores.push_back({std::string(row.Text(0)), static_cast<int32_t>(row.Whole(1))});
        },
        "SELECT account, value FROM statistics WHERE name = ? AND period = ? ORDER BY value DESC, account "
        "LIMIT ? OFFSET ?",
        inOf.name, inOf.period, inCount, inFirst);
    return scores;
}

// Finds the neighbours in the order of GetScores, without the score itself. Each of the four
// queries gives up to inCount rows, nearest first, so an inCount of 2 can give eight. The result
// isn't sorted as a whole.
std::vector<Store::Score> Store::GetScoresAround(const StatisticOfPeriod& inOf, const Score& inScore,
                                                 int32_t inCount) {
    std::vector<Score> scores;
    auto add = [&](const auto& row) {
        scores.push_back({std::string(row.Text(0)), static_cast<int32_t>(row.Whole(1))});
    };
    // Each of these queries follows the index, starting from this score.
    mFile->Query(
        add,
        "SELECT account, value FROM statistics WHERE name = ? AND period = ? AND value = ? AND account < ? "
        "ORDER BY account DESC LIMIT ?",
        inOf.name, inOf.period, inScore.value, inScore.accountID, inCount);
    // Going up, the nearest is the lowest value and, within it, the largest ID, as the ranking
    // puts that last.
    mFile->Query(add,
                 "SELECT account, value FROM statistics WHERE name = ? AND period = ? AND value > ? "
                 "ORDER BY value, account DESC LIMIT ?",
                 inOf.name, inOf.period, inScore.value, inCount);
    mFile->Query(
        add,
        "SELECT account, value FROM statistics WHERE name = ? AND period = ? AND value = ? AND account > ? "
        "ORDER BY account LIMIT ?",
        inOf.name, inOf.period, inScore.value, inScore.accountID, inCount);
    mFile->Query(add,
                 "SELECT account, value FROM statistics WHERE name = ? AND period = ? AND value < ? "
                 "ORDER BY value DESC, account LIMIT ?",
                 inOf.name, inOf.period, inScore.value, inCount);
    return scores;
}

// Not INSERT OR REPLACE: by default, SQLite runs no delete triggers for a row that it replaces,
// and statisticSteps would count the player twice. The update sets off statisticChanged if the
// step differs: going from 60 to 70 moves the player from step 0 to step 1.
void Store::SetStatistic(std::string_view inAccountID, std::string_view inName, int32_t inPeriod,
                         int32_t inValue) {
    mFile->Run("INSERT INTO statistics VALUES (?, ?, ?, ?) ON CONFLICT DO UPDATE SET value = excluded.value",
               inName, inPeriod, inAccountID, inValue);
}

// The first gain becomes the value. After that, 10 and a gain of 5 make 15, in one statement, so
// no read is needed before.
void Store::RaiseStatistic(std::string_view inAccountID, std::string_view inName, int32_t inPeriod,
                           int32_t inGain) {
    mFile->Run("INSERT INTO statistics VALUES (?, ?, ?, ?) "
               "ON CONFLICT DO UPDATE SET value = value + excluded.value",
               inName, inPeriod, inAccountID, inGain);
}

void Store::DeleteStatistics(std::string_view inAccountID) {
    mFile->Run("DELETE FROM statistics WHERE account = ?", inAccountID);
}

// Unless areStrangers is set, accounts that have a device in this file count as friends, besides
// those added. Accounts without a started career are left out, as is the account itself.
std::vector<std::string> Store::GetFriends(std::string_view inAccountID) {
    std::vector<std::string> ids;
    mFile->Query([&](const auto& row) { ids.emplace_back(row.Text(0)); },
                 "SELECT id FROM accounts WHERE id <> ?1 AND careerStarted <> 0 AND "
                 "((?2 = 0 AND id IN (SELECT account FROM devices)) OR id IN (SELECT friend FROM friends "
                 "WHERE account = ?1)) "
                 "ORDER BY id",
                 inAccountID, static_cast<int32_t>(areStrangers));
    return ids;
}

// Goes one way only: the other account doesn't get this one as a friend. Also true if the friend
// was there already.
bool Store::AddFriend(std::string_view inAccountID, std::string_view inFriendID) {
    if (inAccountID == inFriendID || !GetAccount(inFriendID)) return false;
    mFile->Run("INSERT OR IGNORE INTO friends VALUES (?, ?)", inAccountID, inFriendID);
    return true;
}

std::optional<std::string> Store::GetGroupRecord(std::string_view inGroupID, std::string_view inName) {
    std::optional<std::string> text;
    mFile->Query([&](const auto& row) { text = row.Text(0); },
                 "SELECT text FROM groupRecords WHERE groupID = ? AND name = ?", inGroupID, inName);
    return text;
}

// Replaces the whole text, so whoever changes a part of it has to read it first.
void Store::SetGroupRecord(std::string_view inGroupID, std::string_view inName, std::string_view inText) {
    mFile->Run("INSERT OR REPLACE INTO groupRecords VALUES (?, ?, ?)", inGroupID, inName, inText);
}

void Store::DeleteGroupRecord(std::string_view inGroupID, std::string_view inName) {
    mFile->Run("DELETE FROM groupRecords WHERE groupID = ? AND name = ?", inGroupID, inName);
}

// An unknown group gives an empty map, the same as one without records.
Store::Texts Store::GetGroupRecords(std::string_view inGroupID) {
    Texts records;
    mFile->Query([&](const auto& row) { records.emplace(row.Text(0), row.Text(1)); },
                 "SELECT name, text FROM groupRecords WHERE groupID = ?", inGroupID);
    return records;
}
