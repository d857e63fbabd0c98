#include "club/FootballerDatabase.h"

#include "club/FootballerUpgradeDatabase.h"
#include "club/FootballerUserData.h"
#include "data/DesignData.h"
#include "data/FootballersDesignData.h"
#include "match/simulation/Formation.h"
#include "platform/base/ExtensionMethodsUtility.h"
#include "platform/base/Numbers.h"

RECORD_TYPE(FootballerDatabaseEntry)
RECORD_TYPE(FootballerDatabase)

using ExtensionMethodsUtility::ContainsElement;
using ExtensionMethodsUtility::GetRandomElement;
using PlayFabInterfaces::FootballerGlobalData;
using Entry = FootballerDatabaseEntry;
using Entries = FootballerDatabase::Entries;

namespace {

constexpr GeneralPosition benchPositions[] = {GeneralPosition::GoalKeeper, GeneralPosition::Defender,
                                              GeneralPosition::Defender,   GeneralPosition::Midfield,
                                              GeneralPosition::Midfield,   GeneralPosition::Attack,
                                              GeneralPosition::Attack};

template <class Fits> Entries Select(const std::vector<Entry>& inData, Fits inFits) {
    Entries entries;
    for (const Entry& entry : inData)
        if (inFits(entry)) entries.push_back(&entry);
    return entries;
}

bool PlaysIn(const Entry& inEntry, GeneralPosition inLine) {
    return !inEntry.preferedPosition.empty() && GetGeneralPosition(inEntry.preferedPosition[0]) == inLine;
}

// Takes candidates out at random until one fits; null when none is left.
template <class Fits> const Entry* Draw(Entries inCandidates, SeededRandom& ioRandom, Fits inFits) {
    while (!inCandidates.empty()) {
        const Entry* entry = GetRandomElement(inCandidates, ioRandom);
        if (inFits(*entry)) return entry;
        std::erase(inCandidates, entry);
    }
    return nullptr;
}

std::shared_ptr<FootballerUserData> MakeRecord(const Entry& inEntry) {
    auto record = std::make_shared<FootballerUserData>();
    record->id = inEntry.id;
    record->rarity = inEntry.rarity;
    return record;
}

// Draws footballers near some overall, and looks further afield when nobody fits. No one is drawn twice.
class OverallPool {
public:
    OverallPool(const std::vector<Entry>& inData, int32_t inOverall, std::vector<int32_t>& ioTaken,
                SeededRandom& ioRandom)
        : mData(inData), mTaken(ioTaken), mRandom(ioRandom) {
        Fill(inOverall);
    }

    template <class Fits> const Entry& Take(int32_t inWiderOverall, Fits inFits) {
        const Entry* entry = Draw(mPool, mRandom, inFits);
        while (!entry) {
            if (mPool.size() + mTaken.size() >= mData.size())
                throw std::logic_error("The footballer database has nobody for a place in the squad");
            mRange += 5;
            Fill(inWiderOverall);
            entry = Draw(mPool, mRandom, inFits);
        }
        mTaken.push_back(entry->id);
        std::erase(mPool, entry);
        return *entry;
    }

private:
    void Fill(int32_t inOverall) {
        mPool = Select(mData, [&](const Entry& entry) {
            int32_t distance =
                Numbers::Truncate(entry.stats.GetStatForUI(FootballerStats::Stat::Overall)) - inOverall;
            return std::abs(distance) <= mRange && !ContainsElement(mTaken, entry.id);
        });
    }

    const std::vector<Entry>& mData;
    std::vector<int32_t>& mTaken;
    SeededRandom& mRandom;
    Entries mPool;
    int32_t mRange = 30;
};

}

bool FootballerDatabaseEntry::Prefers(FootballerPosition inPosition) const {
    return ContainsElement(preferedPosition, inPosition);
}

float FootballerDatabaseEntry::GetOverall01(const FootballerUserData* inUserData,
                                            const FootballerUpgradeDatabase* inUpgrades) const {
    float scale = FootballerStats::GetStatScale();
    float overall = stats.GetStat01(FootballerStats::Stat::Overall);
    if (inUserData) {
        int32_t points = inUpgrades ? inUpgrades->GetOverallGained(rarity, inUserData->uLvl) : 0;
        if (inUserData->IsPro()) points += PlayFabInterfaces::DesignData::Instance().proOVRBonus;
        overall += static_cast<float>(points) / scale;
    }
    const FootballerGlobalData& global = FootballerGlobalData::Instance();
    if (ContainsElement(global.footballersBoosted, id))
        overall += static_cast<float>(global.monthlyOverallBoost) / scale;
    return overall;
}

int32_t FootballerDatabaseEntry::GetOverallForUI(const FootballerUserData* inUserData,
                                                 const FootballerUpgradeDatabase* inUpgrades) const {
    return Numbers::Round(GetOverall01(inUserData, inUpgrades) * FootballerStats::GetStatScale());
}

const Entry& FootballerDatabase::GetFootballerData(int32_t inId) const {
    const Entry* entry = ExtensionMethodsUtility::GetEntry(
        data, inId, [](const Entry& row, int32_t id) { return row.id == id; });
    if (!entry) throw std::logic_error("Could not find player with ID: " + std::to_string(inId));
    return *entry;
}

Entries FootballerDatabase::GetFootballerData(std::span<const int32_t> inIds) const {
    Entries entries;
    for (int32_t id : inIds)
        entries.push_back(&GetFootballerData(id));
    return entries;
}

Entries FootballerDatabase::GetFootballerDataOfRarity(Rarity inRarity) const {
    return Select(data, [&](const Entry& entry) { return entry.rarity == inRarity; });
}

Entries FootballerDatabase::GetFootballerDataOfPackTier(PackTier inTier) const {
    Entries entries = Select(data, [&](const Entry& entry) { return entry.packTier == inTier; });
    const std::vector<int32_t>& boosted = FootballerGlobalData::Instance().footballersBoosted;
    std::stable_partition(entries.begin(), entries.end(),
                          [&](const Entry* entry) { return !ContainsElement(boosted, entry->id); });
    return entries;
}

Entries FootballerDatabase::GetFootballerDataOfPosition(FootballerPosition inPosition) const {
    return Select(data, [&](const Entry& entry) { return entry.Prefers(inPosition); });
}

Entries FootballerDatabase::GetFootballerDataOfOVRRange(float inMinOverall01,
                                                        FootballerPosition inPosition) const {
    return Select(data, [&](const Entry& entry) {
        return entry.stats.GetStat01(FootballerStats::Stat::Overall) >= inMinOverall01 &&
               entry.Prefers(inPosition);
    });
}

FootballerDatabase::Squad FootballerDatabase::GetRandomSquad(const Formation& inFormation,
                                                             std::vector<int32_t> inRarityCounts,
                                                             SeededRandom& ioRandom) const {
    Entries pool = Select(
        data, [&](const Entry& entry) { return static_cast<size_t>(entry.rarity) < inRarityCounts.size(); });
    Squad squad;
    auto add = [&](auto inFits) {
        // Who is drawn last is taken if nobody fits.
        const Entry* last = nullptr;
        Draw(pool, ioRandom, [&](const Entry& entry) {
            last = &entry;
            return inFits(entry) && inRarityCounts[static_cast<size_t>(entry.rarity)] != 0;
        });
        if (!last) throw std::logic_error("The footballer database has too few footballers for a squad");
        inRarityCounts[static_cast<size_t>(last->rarity)]--;
        std::erase(pool, last);
        squad.push_back(MakeRecord(*last));
    };
    for (const Formation::FootballerData& slot : inFormation.positionData)
        add([&](const Entry& entry) { return entry.Prefers(slot.slotPosition); });
    for (GeneralPosition line : benchPositions)
        add([&](const Entry& entry) { return PlaysIn(entry, line); });
    return squad;
}

FootballerDatabase::Squad FootballerDatabase::GetRandomSquad(const Formation& inFormation,
                                                             int32_t inDesiredOVR, int32_t inBenchDesiredOVR,
                                                             std::span<const int32_t> inProSlots,
                                                             const FootballerUpgradeDatabase& inUpgrades,
                                                             SeededRandom& ioRandom) const {
    int32_t startingElevenCount = PlayFabInterfaces::DesignData::Instance().startingElevenCount;
    int32_t target = startingElevenCount != 0 ? inDesiredOVR / startingElevenCount : 0;
    int32_t starLimit = RandomUtility::GetRandomRange(3, 11, ioRandom);
    Squad squad;
    std::vector<int32_t> taken;
    auto isStar = [](const Entry& entry) { return entry.packTier > PackTier::Legendary_3; };
    auto upgrade = [&](const Entry& entry, FootballerUserData& record) {
        while (record.uLvl < inUpgrades.GetMaxLevel(entry.rarity) &&
               entry.GetOverallForUI(&record, &inUpgrades) < target)
            record.uLvl++;
    };

    OverallPool starters(data, target, taken, ioRandom);
    int32_t stars = 0;
    for (const Formation::FootballerData& slot : inFormation.positionData) {
        const Entry& entry = starters.Take(target, [&](const Entry& candidate) {
            return candidate.Prefers(slot.slotPosition) && (stars < starLimit || !isStar(candidate));
        });
        auto record = squad.emplace_back(MakeRecord(entry));
        if (isStar(entry)) {
            record->rContract = RandomUtility::GetRandomRange(3, 15, ioRandom);
            stars++;
            continue;
        }
        record->uLvl = RandomUtility::GetRandomRange(0, 3, ioRandom);
        if (ContainsElement(inProSlots, slot.formationPositionID)) record->pState = ProState::Active;
        upgrade(entry, *record);
    }

    OverallPool bench(data, inBenchDesiredOVR / static_cast<int32_t>(std::size(benchPositions)), taken,
                      ioRandom);
    for (GeneralPosition line : benchPositions) {
        // Anyone further afield is looked for near the starters' level.
        const Entry& entry =
            bench.Take(target, [&](const Entry& candidate) { return PlaysIn(candidate, line); });
        auto record = squad.emplace_back(MakeRecord(entry));
        record->pState = ProState::Active;
        upgrade(entry, *record);
    }
    return squad;
}
