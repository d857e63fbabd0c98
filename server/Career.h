#pragma once
// One account's career, as one call works on it. Records are read when they are first asked for, and those
// that were changed are stored when the call ends well:
//
//     career.Change<SquadUserData>()->fitnessRecoverTimeUTC = 0;
//
// A career always has all of its records: one that is missing begins anew.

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
    bool isLoggingIn = false; // his phone can't have said yet that a match goes on

    // The record itself, so that an answer can share it.
    template <std::derived_from<PlayfabData> T> std::shared_ptr<T> Get() {
        return std::static_pointer_cast<T>(Find(T::Type()).record);
    }
    template <std::derived_from<PlayfabData> T> std::shared_ptr<T> Change() {
        Entry& entry = Find(T::Type());
        entry.isChanged = true;
        return std::static_pointer_cast<T>(entry.record);
    }
    std::shared_ptr<PlayfabData> Get(const RecordType& inType) { return Find(inType).record; }
    // Get would begin one.
    bool Has(const RecordType& inType) const;

    // Everything that there is, as the game gets it when it logs in. A record that can't be read is put aside
    // and begins anew.
    Store::Texts GetAllRecords();

    // Another user's, to be saved on its own. None if he has none.
    std::optional<Career> GetOther(std::string_view inAccountID);

    std::vector<std::string> GetFriends(); // their accounts

    // What several users share, as JSON
    std::optional<std::string> GetGroupRecord(std::string_view inGroupID, std::string_view inName);
    void SetGroupRecord(std::string_view inGroupID, std::string_view inName, std::string_view inText);
    void DeleteGroupRecord(std::string_view inGroupID, std::string_view inName);

    // To an account of this service
    bool IsLinked(std::string_view inService);
    // All that is stored about the user, also besides the career.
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
    // A bot's, which is stored from then on. The new value comes back.
    int32_t RaiseBotStatistic(const std::string& inBotID, std::string_view inName, int32_t inGain);

    // Where the same device has played before, if there is such a file, and the device.
    std::string formerBackend, device;
    // That career takes the place of this one.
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
