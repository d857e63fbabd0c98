#pragma once
// What the backend keeps: accounts, the records and balances of their careers, groups that share records. All
// of it lies in one SQLite file, which several games on one machine may use at the same time.
//
//     store.Change([&] {
//         store.SetRecord(account, "SquadUserData", text);
//         store.SetBalance(account, "MN", 25000);
//     });
//
// Outside of Change each operation is a change of its own.

#include "platform/base/DateTime.h"
#include "platform/base/Json.h"
#include "platform/kits/backend/BackendKit.h"
#include "server/DamagedFile.h"
#include "server/SqliteFile.h"

#include <optional>

struct Account {
    std::string id;
    DateTime created;
    DateTime lastLogin;
    DateTime careerStarted; // year 1 if there is no career
    std::string displayName;
    std::string avatarUrl;
    std::string email;
    std::string languageTag = "Language_English";
    std::string countryTag; // empty until the user has chosen one

    bool HasCareer() const { return careerStarted != DateTime(); }
    std::vector<std::string> GetTags() const {
        return countryTag.empty() ? std::vector{languageTag} : std::vector{languageTag, countryTag};
    }
    bool operator==(const Account&) const = default;
};

class Store {
public:
    using Texts = std::map<std::string, std::string>;

    // Thrown for a file that a newer version of the game has made. The file stays as it is.
    struct NewerVersion : std::runtime_error {
        using std::runtime_error::runtime_error;
    };
    // What became of a damaged file: it is put aside under another name, and the new one has all that could
    // still be read, or nothing.
    using Damage = BackendKit::Damage;

    // The file is opened by Open.
    explicit Store(std::string inPath) : mPath(std::move(inPath)) {}

    // Opens the file or makes it, brings an older one up to date, and mends a damaged one. Does nothing once
    // it is open.
    void Open();
    // To be called after an error that suggests damage: opens the file as if the program had just started.
    void OpenAgain();
    // Stays until the user has been told.
    Damage GetDamage() const { return mDamage; }
    void ForgetDamage();

    template <class Work> auto Change(Work inWork) { return mFile->Change(std::move(inWork)); }
    template <class Work> auto Read(Work inWork) { return mFile->Read(std::move(inWork)); }

    // The backend's clock. Setting the device's clock back doesn't affect it, and setting it forward does so
    // only after the device was restarted.
    DateTime GetNow();
    void KeepTime(); // to be called now and then
    // How far it is ahead of the device's clock.
    TimeSpan GetClockOffset() { return TimeSpan(GetNumber("clockOffset")); }
    void SetClockOffset(TimeSpan inOffset) { SetNumber("clockOffset", inOffset.ticks); }

    // Accounts. A device belongs to one of them.
    std::optional<std::string> FindAccountOfDevice(std::string_view inDeviceID);
    Account AddAccount(std::string_view inDeviceID, DateTime inNow);
    std::optional<Account> GetAccount(std::string_view inID);
    std::vector<std::string> GetAccountIDs();
    void AddDevice(std::string_view inDeviceID, std::string_view inAccountID);
    void RemoveDevice(std::string_view inDeviceID);
    std::vector<std::string> GetDevices(std::string_view inAccountID);
    void SaveAccount(const Account& inAccount);
    void SetLastLogin(std::string_view inAccountID, DateTime inTime);
    // Only the store can make a ticket, so anybody who presents one has logged in.
    std::string GetSessionTicket(std::string_view inAccountID) { return Sign(inAccountID); }
    std::string Sign(std::string_view inText);

    // All that is stored about a user, to be given to them.
    Json GetEverything(std::string_view inAccountID);
    // Copies a career from another file, which stays as it is.
    void CopyCareer(Store& ioFrom, const std::string& inTheirID, const std::string& inOwnID);
    // In the records of others, the replacement takes the deleted account's place.
    void DeleteAccount(const std::string& inAccountID, const std::string& inReplacementID);

    // The records of an account, as JSON by class name.
    std::optional<std::string> GetRecord(std::string_view inAccountID, std::string_view inName);
    Texts GetRecords(std::string_view inAccountID);
    void SetRecord(std::string_view inAccountID, std::string_view inName, std::string_view inText);
    // For a record that can't be read: it is kept, but is no longer part of the career.
    void PutRecordAside(std::string_view inAccountID, std::string_view inName, DateTime inNow);
    std::vector<std::string> FindRecordsOfUnknownVersion(std::string_view inAccountID);
    void DeleteRecord(std::string_view inAccountID, std::string_view inName);

    // Balances by currency code. One that was never set is missing, and counts as 0.
    std::map<std::string, int32_t> GetBalances(std::string_view inAccountID);
    void SetBalance(std::string_view inAccountID, std::string_view inCurrency, int32_t inAmount);

    // What leaderboards are made of: a value for each account and period.
    struct StatisticOfPeriod {
        std::string_view name;
        int32_t period;
    };
    struct Score {
        std::string accountID;
        int32_t value;
    };
    std::optional<int32_t> GetStatistic(std::string_view inAccountID, const StatisticOfPeriod& inOf);
    // The highest come first, equal ones in the order of their accounts. All of these are fast even with a
    // million players.
    int64_t CountPlayers(const StatisticOfPeriod& inOf);
    int64_t CountPlayersBefore(const StatisticOfPeriod& inOf, int32_t inValue, std::string_view inAccountID);
    std::vector<Score> GetScores(const StatisticOfPeriod& inOf, int32_t inFirst, int32_t inCount);
    // The `inCount` scores before and after this one, and perhaps more, in no particular order.
    std::vector<Score> GetScoresAround(const StatisticOfPeriod& inOf, const Score& inScore, int32_t inCount);
    void SetStatistic(std::string_view inAccountID, std::string_view inName, int32_t inPeriod,
                      int32_t inValue);
    void RaiseStatistic(std::string_view inAccountID, std::string_view inName, int32_t inPeriod,
                        int32_t inGain);
    void DeleteStatistics(std::string_view inAccountID);

    // All users of this backend are friends, unless they are strangers: then they have to add each other.
    // Adding somebody doesn't make the user a friend of theirs.
    bool areStrangers = false;
    std::vector<std::string> GetFriends(std::string_view inAccountID);
    // False if there is no such account.
    bool AddFriend(std::string_view inAccountID, std::string_view inFriendID);

    // What several accounts share
    std::optional<std::string> GetGroupRecord(std::string_view inGroupID, std::string_view inName);
    void SetGroupRecord(std::string_view inGroupID, std::string_view inName, std::string_view inText);
    void DeleteGroupRecord(std::string_view inGroupID, std::string_view inName);
    Texts GetGroupRecords(std::string_view inGroupID);
    // The ids of groups that only the backend may read begin with this.
    static constexpr std::string_view privateGroup = ".";

private:
    void OpenSound();
    void Mend();
    void FinishMending();
    bool TakeOver(const DamagedFile::Row& inRow);
    DateTime GetDeviceTime();
    DateTime GetLatestTime();
    int64_t GetNumber(std::string_view inSetting);
    void SetNumber(std::string_view inSetting, int64_t inNumber);

    std::string mPath;
    std::unique_ptr<SqliteFile> mFile;
    Damage mDamage = Damage::None;
};
