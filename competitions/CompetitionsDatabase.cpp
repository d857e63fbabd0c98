/*
 * Looks up competitions by id or kind and reads rewards, names and trophies out of the loaded
 * records. The searches are linear and take the first match, so among duplicates the earlier row
 * wins. A missing competition gives null and a missing item or pack an empty text, but a missing
 * classification throws.
 */
#include "competitions/CompetitionsDatabase.h"

#include "data/Databases.h"
#include "data/Localisation.h"

RECORD_TYPE(CompetitionsDatabase)
RECORD_TYPE(CompetitionsDatabase::CompetitionReward)
RECORD_TYPE(CompetitionsDatabase::CompetitionItemEntry)
RECORD_TYPE(CompetitionsDatabase::CompetitionDatabaseEntry)

std::string CompetitionsDatabase::CompetitionReward::GetReward(ItemType inType) const {
    // The two lists run in parallel: a type found at index 2 has its text at rewardString[2]. With
    // fewer texts than types, at() throws.
    auto type = std::ranges::find(rewardType, inType);
    return type != rewardType.end() ? rewardString.at(static_cast<size_t>(type - rewardType.begin())) : "";
}

std::vector<CompetitionsDatabase::CompetitionItemEntry>
CompetitionsDatabase::CompetitionReward::GetSortedData() const {
    std::vector<CompetitionItemEntry> items;
    for (ItemType type : rewardType)
        items.push_back({type, GetReward(type)});
    // Greater puts later enumerators first, so PackID comes before Influence and Money last.
    std::ranges::stable_sort(items, std::greater(), &CompetitionItemEntry::itemType);
    return items;
}

std::string CompetitionsDatabase::CompetitionDatabaseEntry::GetTrophyGameObject() const {
    return Databases::Get().competitionsDatabase->GetCachedGameObject(trophy);
}
std::string CompetitionsDatabase::CompetitionDatabaseEntry::GetTrophySilhouetteGameObject() const {
    return Databases::Get().competitionsDatabase->GetCachedGameObject(trophySilhouette);
}

std::string CompetitionsDatabase::CompetitionDatabaseEntry::GetName() const {
    // A text id is known by this marker anywhere in it; other names, such as those friends typed,
    // come back untouched.
    return nameID.find("VAV_F_Frontend") != std::string::npos ? Localisation::Localise(nameID) : nameID;
}

const CompetitionsDatabase::CompetitionReward&
CompetitionsDatabase::CompetitionDatabaseEntry::GetReward(Classification inClassification) const {
    auto reward = std::ranges::find(rewards, inClassification, &CompetitionReward::classification);
    if (reward == rewards.end())
        throw std::invalid_argument("No reward for classification: " + NameOf(inClassification));
    // Refers into `rewards`, so it must not outlive the entry.
    return *reward;
}

std::string CompetitionsDatabase::CompetitionDatabaseEntry::GetEntryPack() const {
    auto pack = std::ranges::find(entryRewards, ItemType::PackID, &CompetitionItemEntry::itemType);
    return pack != entryRewards.end() ? pack->itemString : "";
}

const CompetitionsDatabase::CompetitionDatabaseEntry*
CompetitionsDatabase::GetCompetitionEntry(int32_t inID) const {
    auto entry = std::ranges::find(data, inID, &CompetitionDatabaseEntry::ID);
    // Points into `data`, so it holds only while that vector is unchanged.
    return entry != data.end() ? &*entry : nullptr;
}

const CompetitionsDatabase::CompetitionDatabaseEntry*
CompetitionsDatabase::GetCompetitionEntry(Competition inCompetition) const {
    auto entry = std::ranges::find(data, inCompetition, &CompetitionDatabaseEntry::competition);
    return entry != data.end() ? &*entry : nullptr;
}
