#pragma once
// An account's career during one call to the backend. Records are read when they are first asked for, and
// changed ones are stored if the call succeeds:
//
//     career.Change<SquadUserData>()->fitnessRecoverTimeUTC = 0;
//
// A career always has all of its records: a missing one is created as for a new career.

#include "backend/PlayfabData.h"
#include "backend/RequestBase.h"
#include "server/Bots.h"
#include "server/Rules.h"
#include "server/Store.h"
#include "server/Wallet.h"

#include <concepts>

class Career {
public:
    Career(Store& ioStore, const Rules& inRules, const Bots& inBots, Account inAccount, DateTime inNow);

    const Rules& rules;
    const Bots& bots;
    const DateTime now;
    Account account; // stored with the records
    Wallet wallet;
    bool isLoggingIn = false; // the phone may be in a match that it couldn't report yet

    // The record itself, not a copy, so that an answer can share it.
    template <std::derived_from<PlayfabData> T> std::shared_ptr<T> Get() {
        return std::static_pointer_cast<T>(Find(T::Type()).record);
    }
    template <std::derived_from<PlayfabData> T> std::shared_ptr<T> Change() {
        Entry& entry = Find(T::Type());
        entry.isChanged = true;
        return std::static_pointer_cast<T>(entry.record);
    }
    std::shared_ptr<PlayfabData> Get(const RecordType& inType) { return Find(inType).record; }
    // Unlike Get, this doesn't create the record.
    bool Has(const RecordType& inType) const;

    // All records, as the game gets them when it logs in. One that can't be read is put aside and replaced by
    // a new one.
    Store::Texts GetAllRecords();

    // Another user's career, which has to be saved separately. Empty if they have none.
    std::optional<Career> GetOther(std::string_view inAccountID);

    std::vector<std::string> GetFriends(); // their accounts

    // What several users share, as JSON
    std::optional<std::string> GetGroupRecord(std::string_view inGroupID, std::string_view inName);
    void SetGroupRecord(std::string_view inGroupID, std::string_view inName, std::string_view inText);
    void DeleteGroupRecord(std::string_view inGroupID, std::string_view inName);

    // Whether the user can sign in with an account of this service, such as "Facebook".
    bool IsLinked(std::string_view inService);
    // All that is stored about the user, not only the career.
    Json GetEverything();

    // For the leaderboards. Places count from 0, among all clubs.
    struct Place {
        int32_t position = 0;
        int32_t value = 0;
        int32_t count = 0; // of clubs
    };
    Place GetPlace(std::string_view inName, int32_t inPeriod);
    std::vector<std::string> GetBest(std::string_view inName, int32_t inPeriod, int32_t inCount);
    void SetStatistic(std::string_view inName, int32_t inValue);
    void RaiseStatistic(std::string_view inName, int32_t inGain);
    // Raises a bot's value, which is stored from then on, and returns the new one.
    int32_t RaiseBotStatistic(const std::string& inBotID, std::string_view inName, int32_t inGain);

    // The backend file in which this device has played before, if there is one, and the device's id.
    std::string formerBackend, device;
    // Replaces this career with that of the account `inTheirID` in the other store.
    void TakeOver(Store& ioOther, const std::string& inTheirID);

    // Ends the career. The account stays.
    void Clear();
    void Save();

private:
    struct Entry {
        std::shared_ptr<PlayfabData> record;
        bool isChanged = false;
    };

    Entry& Find(const RecordType& inType);
    PlayerLeaderboardEntry FindEntry(std::string_view inName, int32_t inPeriod, const std::string& inID);
    std::shared_ptr<PlayfabData> Read(const RecordType& inType, const std::string& inText);

    Store& mStore;
    const Account mStoredAccount;
    std::map<std::string, int32_t> mStoredBalances;
    std::map<const RecordType*, Entry> mRecords;
};
