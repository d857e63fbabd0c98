#include "server/Store.h"

#include "platform/base/Bytes.h"
#include "platform/base/Log.h"

#include <filesystem>
#include <fmt/format.h>
#include <random>
#include <sqlite3.h>

namespace {

// Each brings a file of the version before up to its own; the first makes one. Careers hang on them: they
// never change, a new one is added.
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
};
constexpr int64_t currentVersion = std::size(steps);

// Of the texts of records. Raise it when older games would misread the new ones, and add a step that changes
// those that there are.
constexpr int64_t recordVersion = 1;

void PutAside(const std::string& inPath) {
    std::string aside;
    for (int number = 1; aside.empty() || std::filesystem::exists(aside); number++)
        aside = fmt::format("{}.damaged{}", inPath, number);
    Log::Warning("The backend's file is damaged. It is kept as " + aside);
    std::filesystem::rename(inPath, aside);
    // They would be taken for those of the new file.
    for (const char* ending : {"-wal", "-shm"}) {
        std::error_code ignored;
        std::filesystem::rename(inPath + ending, aside + ending, ignored);
    }
}

std::string NewID() {
    std::random_device random;
    return fmt::format("{:08X}{:08X}", random(), random());
}

}

Store::Store(const std::string& inPath) {
    try {
        Open(inPath);
    } catch (const SqliteError& error) {
        if (error.code != SQLITE_NOTADB && error.code != SQLITE_CORRUPT) throw;
        mFile.reset();
        PutAside(inPath);
        Open(inPath);
    }
}

void Store::Open(const std::string& inPath) {
    mFile = std::make_unique<SqliteFile>(inPath);
    // In one change: another game may be opening the file too.
    Change([&] {
        int64_t version = 0;
        mFile->Query([&](const auto& row) { version = row.Whole(0); }, "PRAGMA user_version");
        if (version > currentVersion)
            throw std::runtime_error(inPath + " was made by a newer version of the game");
        for (; version < currentVersion; version++)
            mFile->RunAll(steps[version]);
        mFile->RunAll(fmt::format("PRAGMA user_version = {}", version).c_str());
    });
}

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
    mFile->Run("INSERT INTO devices VALUES (?, ?)", inDeviceID, account.id);
    return account;
}

std::optional<Account> Store::GetAccount(std::string_view inID) {
    std::optional<Account> account;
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

void Store::SaveAccount(const Account& inAccount) {
    mFile->Run(
        "INSERT OR REPLACE INTO accounts (id, created, lastLogin, careerStarted, displayName, avatarUrl, "
        "email, languageTag, countryTag) VALUES (?, ?, ?, ?, ?, ?, ?, ?, ?)",
        inAccount.id, inAccount.created.ticks, inAccount.lastLogin.ticks, inAccount.careerStarted.ticks,
        inAccount.displayName, inAccount.avatarUrl, inAccount.email, inAccount.languageTag,
        inAccount.countryTag);
}

std::string Store::GetSessionTicket(std::string_view inAccountID) {
    std::string secret;
    mFile->Query([&](const auto& row) { secret = row.Text(0); },
                 "SELECT value FROM settings WHERE name = 'secret'");
    return Base64(HmacSha1(AsBytes(secret), AsBytes(inAccountID)));
}

std::optional<std::string> Store::GetRecord(std::string_view inAccountID, std::string_view inName) {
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

void Store::SetRecord(std::string_view inAccountID, std::string_view inName, std::string_view inText) {
    mFile->Run("INSERT INTO records VALUES (?, ?, ?, ?) "
               "ON CONFLICT DO UPDATE SET version = excluded.version, text = excluded.text",
               inAccountID, inName, recordVersion, inText);
}

void Store::PutRecordAside(std::string_view inAccountID, std::string_view inName, DateTime inNow) {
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

std::map<std::string, int32_t> Store::GetBalances(std::string_view inAccountID) {
    std::map<std::string, int32_t> balances;
    mFile->Query([&](const auto& row) { balances.emplace(row.Text(0), static_cast<int32_t>(row.Whole(1))); },
                 "SELECT currency, amount FROM balances WHERE account = ?", inAccountID);
    return balances;
}

void Store::SetBalance(std::string_view inAccountID, std::string_view inCurrency, int32_t inAmount) {
    mFile->Run("INSERT OR REPLACE INTO balances VALUES (?, ?, ?)", inAccountID, inCurrency, inAmount);
}

std::map<std::string, int32_t> Store::GetStatistic(std::string_view inName, int32_t inPeriod) {
    std::map<std::string, int32_t> values;
    mFile->Query([&](const auto& row) { values.emplace(row.Text(0), static_cast<int32_t>(row.Whole(1))); },
                 "SELECT account, value FROM statistics WHERE name = ? AND period = ?", inName, inPeriod);
    return values;
}

void Store::SetStatistic(std::string_view inAccountID, std::string_view inName, int32_t inPeriod,
                         int32_t inValue) {
    mFile->Run("INSERT OR REPLACE INTO statistics VALUES (?, ?, ?, ?)", inName, inPeriod, inAccountID,
               inValue);
}

void Store::RaiseStatistic(std::string_view inAccountID, std::string_view inName, int32_t inPeriod,
                           int32_t inGain) {
    mFile->Run("INSERT INTO statistics VALUES (?, ?, ?, ?) "
               "ON CONFLICT DO UPDATE SET value = value + excluded.value",
               inName, inPeriod, inAccountID, inGain);
}

std::optional<std::string> Store::GetGroupRecord(std::string_view inGroupID, std::string_view inName) {
    std::optional<std::string> text;
    mFile->Query([&](const auto& row) { text = row.Text(0); },
                 "SELECT text FROM groupRecords WHERE groupID = ? AND name = ?", inGroupID, inName);
    return text;
}

void Store::SetGroupRecord(std::string_view inGroupID, std::string_view inName, std::string_view inText) {
    mFile->Run("INSERT OR REPLACE INTO groupRecords VALUES (?, ?, ?)", inGroupID, inName, inText);
}
