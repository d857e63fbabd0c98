/*
 * Lets one call to the backend work on an account's career in memory and then writes back what
 * differs. Find loads or creates a record when it is first asked for and keeps it in mRecords.
 * Save stores the records marked as changed, then the balances and the account if they differ from
 * the copies taken at construction. Statistics and group records go straight to the store instead.
 * Functions that read whole texts back from the store call Save first, since the store doesn't
 * know the pending changes.
 */
#include "server/Career.h"

#include "backend/SaveData.h"
#include "backend/UserDataManager.h"
#include "club/PlayerUserData.h"
#include "data/DebugUtility.h"
#include "data/DesignData.h"
#include "platform/base/Json.h"
#include "platform/base/RecordJson.h"
#include "server/Founding.h"
#include "server/Leaderboard.h"
#include "server/NewCareer.h"

namespace {

// In bytes; a limit because other users load records too. The longest one grows with each season, and reaches
// a tenth of this after a thousand seasons.
constexpr size_t longestRecord = 1'000'000;

}

// Members are initialised in the order of their declaration. So `account` is ready when `wallet`
// needs its id, but mStore isn't, which is why the balances are read through ioStore.
Career::Career(Store& ioStore, const Rules& inRules, const Bots& inBots, Account inAccount, DateTime inNow)
    : rules(inRules), bots(inBots), now(inNow), account(inAccount),
      wallet(ioStore.GetBalances(account.id), inRules.Get<PlayFabInterfaces::DesignData>().cashAmountCap),
      mStore(ioStore), mStoredAccount(std::move(inAccount)), mStoredBalances(wallet.GetBalances()) {}

Career::Entry& Career::Find(const RecordType& inType) {
    // The address of the type is the key. References into a std::map survive insertions, so
    // `entry` stays valid even if BeginRecord asks for other records.
    Entry& entry = mRecords[&inType];
    if (entry.record) return entry;
    if (auto text = mStore.GetRecord(account.id, inType.name)) entry.record = Read(inType, *text);
    if (entry.record) return entry;

    std::shared_ptr<void> fresh(inType.create(), inType.destroy);
    // The record is entered before BeginRecord gets it. If that leads back here for the same type,
    // the lookup finds this object instead of creating another one. It counts as changed at once,
    // so that Save stores it.
    entry = {std::static_pointer_cast<PlayfabData>(fresh), true};
    BeginRecord(inType, *entry.record, *this);
    return entry;
}

std::shared_ptr<PlayfabData> Career::Read(const RecordType& inType, const std::string& inText) {
    std::string problem = "something is missing";
    try {
        auto record = std::static_pointer_cast<PlayfabData>(FromJsonText(inText, inType, JsonForm::Stored));
        if (record && IsSound(inType, *record)) return record;
    } catch (const JsonError& error) {
        problem = error.what();
    }
    DebugUtility::LogExceptionSilent("The backend can't use " + std::string(inType.name) + ": " + problem);
    mStore.PutRecordAside(account.id, inType.name, now);
    // Null makes Find go on and create a fresh record. The damaged text has been put aside before
    // Save can write the new one.
    return nullptr;
}

bool Career::Has(const RecordType& inType) const {
    return mRecords.contains(&inType) || mStore.GetRecord(account.id, inType.name);
}

Store::Texts Career::GetAllRecords() {
    for (const std::string& name : mStore.FindRecordsOfUnknownVersion(account.id)) {
        DebugUtility::LogExceptionSilent("The backend does not know this version of " + name);
        mStore.PutRecordAside(account.id, name, now);
    }
    // Reading them all finds the damaged ones.
    for (auto& [name, text] : mStore.GetRecords(account.id))
        if (const RecordType* type = RecordType::Find(name); type && !mRecords.contains(type))
            mRecords[type].record = Read(*type, text);
    // Adds what is missing, with the fields of SaveData as the list of records that a career has.
    // An account without a career gets none.
    if (account.HasCareer())
        for (const Field& field : SaveData::Type().fields)
            Find(field.type->element->record());
    // The answer is read from the store, so new and replaced records have to be there first.
    Save();
    Store::Texts records = mStore.GetRecords(account.id);
    Founding::RemoveRecord(records);
    return records;
}

std::optional<Career> Career::GetOther(std::string_view inAccountID) {
    auto other = mStore.GetAccount(inAccountID);
    if (!other || !other->HasCareer()) return std::nullopt;
    return std::optional<Career>(std::in_place, mStore, rules, bots, *other, now);
}

std::vector<std::string> Career::GetFriends() { return mStore.GetFriends(account.id); }

std::optional<std::string> Career::GetGroupRecord(std::string_view inGroupID, std::string_view inName) {
    return mStore.GetGroupRecord(inGroupID, inName);
}
void Career::SetGroupRecord(std::string_view inGroupID, std::string_view inName, std::string_view inText) {
    mStore.SetGroupRecord(inGroupID, inName, inText);
}
void Career::DeleteGroupRecord(std::string_view inGroupID, std::string_view inName) {
    mStore.DeleteGroupRecord(inGroupID, inName);
}

bool Career::IsLinked(std::string_view inService) {
    // With the colon in the prefix, "Face" doesn't match an entry that begins with "Facebook:".
    return std::ranges::any_of(mStore.GetDevices(account.id), [&](const std::string& way) {
        return way.starts_with(std::string(inService) + ":");
    });
}

Json Career::GetEverything() {
    Save();
    return mStore.GetEverything(account.id);
}

PlayerLeaderboardEntry Career::FindEntry(std::string_view inName, int32_t inPeriod, const std::string& inID) {
    GetLeaderboardRequest request;
    request.statisticName = inName;
    request.version = inPeriod;
    request.aroundPlayfabID = inID;
    request.maxResultsCount = 1;
    return Leaderboard::Get(request, account.id, mStore, bots, rules, now).leaderboard.at(0);
}

Career::Place Career::GetPlace(std::string_view inName, int32_t inPeriod) {
    PlayerLeaderboardEntry own = FindEntry(inName, inPeriod, account.id);
    // Since places count from 0, the position of countingAccount is the number of entries ahead of
    // it: position 500 means a count of 500.
    return {own.position, own.statValue, FindEntry(inName, inPeriod, Leaderboard::countingAccount).position};
}

std::vector<std::string> Career::GetBest(std::string_view inName, int32_t inPeriod, int32_t inCount) {
    GetLeaderboardRequest request;
    request.statisticName = inName;
    request.version = inPeriod;
    request.maxResultsCount = inCount;
    std::vector<std::string> clubs;
    for (PlayerLeaderboardEntry& entry :
         Leaderboard::Get(request, account.id, mStore, bots, rules, now).leaderboard)
        if (entry.statValue > 0) clubs.push_back(std::move(entry.playfabID));
    return clubs;
}

void Career::SetStatistic(std::string_view inName, int32_t inValue) {
    mStore.SetStatistic(account.id, inName, Leaderboard::GetVersion(inName, now), inValue);
}

void Career::RaiseStatistic(std::string_view inName, int32_t inGain) {
    mStore.RaiseStatistic(account.id, inName, Leaderboard::GetVersion(inName, now), inGain);
}

int32_t Career::RaiseBotStatistic(const std::string& inBotID, std::string_view inName, int32_t inGain) {
    int32_t period = Leaderboard::GetVersion(inName, now);
    // Starts from the value that the leaderboard shows, because the store may have none for this
    // bot yet. With 40 shown and a gain of 3, 43 is stored.
    int32_t value = FindEntry(inName, period, inBotID).statValue + inGain;
    mStore.SetStatistic(inBotID, inName, period, value);
    return value;
}

void Career::TakeOver(Store& ioOther, const std::string& inTheirID) {
    Account theirs = ioOther.GetAccount(inTheirID).value();
    // Pending changes to the old career must go, or Save would write them over the copied records.
    mRecords.clear();
    mStore.CopyCareer(ioOther, inTheirID, account.id);
    account.careerStarted = theirs.careerStarted;
    account.displayName = theirs.displayName;
    account.avatarUrl = theirs.avatarUrl;
    account.countryTag = theirs.countryTag;
    wallet.SetBalances(ioOther.GetBalances(inTheirID));
}

void Career::Clear() {
    // What the user has agreed to holds for the next career too.
    std::string kept(NoticeVersionUserData::Type().name);
    for (auto& [name, text] : mStore.GetRecords(account.id))
        if (name != kept) mStore.DeleteRecord(account.id, name);
    // Otherwise Save would bring back records that were changed earlier in this call.
    mRecords.clear();
    mStore.DeleteStatistics(account.id);
    account.careerStarted = DateTime();
    wallet.SetBalances(GetFirstBalances(rules));
    mStoredBalances.clear(); // so that Save stores all balances, and the money as a statistic
}

void Career::Save() {
    // Comes before the loop over the records, because it changes one that the loop then has to
    // store.
    if (int32_t money = wallet.GetSpent(Currency::Money), influence = wallet.GetSpent(Currency::Influence);
        money || influence)
        Change<PlayerUserData>()->AddSpending(money, influence);

    for (auto& [type, entry] : mRecords) {
        // Resets the mark while testing it, so a second Save in the same call writes only the
        // records changed since.
        if (!std::exchange(entry.isChanged, false)) continue;
        std::string text = ToJsonText({*type, entry.record.get()}, JsonForm::Stored);
        // The exception leaves Save before this record is written. A text of exactly 1'000'000
        // bytes still passes.
        if (text.size() > longestRecord) throw std::length_error(std::string(type->name) + " is too long");
        mStore.SetRecord(account.id, type->name, text);
    }
    for (auto& [currency, amount] : wallet.GetBalances()) {
        auto stored = mStoredBalances.find(currency);
        if (stored != mStoredBalances.end() && stored->second == amount) continue;
        mStore.SetBalance(account.id, currency, amount);
        if (Wallet::GetCurrency(currency) == Currency::Money) SetStatistic("PlayersCash", amount);
    }
    if (account != mStoredAccount) mStore.SaveAccount(account);
}
