/*
 * Looks up emblems and kits by id or quality level, picks those that a club may still win, and
 * gives the sprite names and star layouts needed to draw them. Both tables share one template,
 * whose queries walk the data vector and return pointers into it, so results hold only as long as
 * that vector isn't changed. Whether an entry is unlocked isn't kept in the entry but worked out
 * from the lists of ids in a club's customisation data. The reward queries take that data from the
 * caller, while IsEntryLocked reads it from the running game.
 */
#include "club/TeamLooksDatabases.h"

#include "backend/SaveData.h"
#include "career/Game.h"
#include "club/PlayerVAV.h"
#include "club/Team.h"
#include "platform/base/ExtensionMethodsUtility.h"
#include "ui/framework/UIColors.h"

RECORD_TYPE(TeamEmblemComponent)
RECORD_TYPE(TeamEmblemDatabaseEntry)
RECORD_TYPE(ReducedTeamEmblemDatabaseEntry)
RECORD_TYPE(TeamEmblemDatabase)
RECORD_TYPE(TeamEmblemDatabase::emblemArray)
RECORD_TYPE(TeamEmblemDatabase::TeamEmblemPositionData)
RECORD_TYPE(TeamEmblemDatabase::PremiumTeamEmblemPositionData)
RECORD_TYPE(TeamEmblemDatabase::TeamEmblemStarPositionData)
RECORD_TYPE(TeamEmblemDatabase::TeamEmblemStarPosition)
RECORD_TYPE(TeamKitComponent)
RECORD_TYPE(TeamKitDatabaseEntry)
RECORD_TYPE(ReducedTeamKitDatabaseEntry)
RECORD_TYPE(TeamKitDatabase)
RECORD_TYPE(TeamKitDatabase::kitArray)

using ExtensionMethodsUtility::ContainsElement;

namespace {

// Only an empty name is replaced. A name that is set but matches no picture is returned as it is.
std::string OrUnknown(const std::string& inSprite) {
    return inSprite.empty() ? UIColors::Instance().unknowFootballerSprite.Name() : inSprite;
}

// Each entry type points unlockedIds at its own list in the user data, which lets one function
// serve emblems and kits. Without a list, nothing counts as unlocked.
template <class Entry> bool IsUnlocked(const Entry& inEntry, const TeamCustomisationUserData& inUserData) {
    const TeamCustomisationUserData::Ids& unlocked = inUserData.*Entry::unlockedIds;
    return unlocked && ContainsElement(*unlocked, inEntry.ID);
}

// Needs a running game whose player has a team with customisation data, as each step is
// dereferenced unchecked.
const TeamCustomisationUserData& PlayerData() {
    return *Game::instance->player->GetTeam()->data->teamCustomisationUserData;
}

template <class Entry> bool CanBeWon(const Entry& inEntry, const TeamCustomisationUserData& inUserData) {
    return inEntry.isInRandomRewardPool && !IsUnlocked(inEntry, inUserData);
}

// The loop goes by reference because the addresses it collects must be those of the table's own
// entries, not of copies.
template <class Entry, class Fits>
std::vector<const Entry*> Select(const std::vector<Entry>& inData, Fits inFits) {
    std::vector<const Entry*> entries;
    for (const Entry& entry : inData)
        if (inFits(entry)) entries.push_back(&entry);
    return entries;
}

// The search starts from 0, so an empty table, or one where the field is -1 throughout, gives 0
// and not -1.
template <class Entry> int32_t Highest(const std::vector<Entry>& inData, int32_t Entry::*inField) {
    int32_t highest = 0;
    for (const Entry& entry : inData)
        highest = std::max(highest, entry.*inField);
    return highest;
}

}

template <class Entry> const Entry* TeamLooksTable<Entry>::GetEntry(int32_t inId) const {
    return ExtensionMethodsUtility::GetEntry(data, inId,
                                             [](const Entry& entry, int32_t id) { return entry.ID == id; });
}

// The result follows the order of the ids, not of the table. Ids 7, 3, 7 give the entries 7, 3 and
// 7 again, and an id without an entry is skipped, so the result can be shorter than the request.
template <class Entry>
std::vector<const Entry*> TeamLooksTable<Entry>::GetEntries(std::span<const int32_t> inIds) const {
    Entries entries;
    for (int32_t id : inIds)
        for (const Entry& entry : data)
            if (entry.ID == id) entries.push_back(&entry);
    return entries;
}

template <class Entry>
std::vector<const Entry*> TeamLooksTable<Entry>::GetEntriesForQualityLevel(int32_t inLevel) const {
    return Select(data, [&](const Entry& entry) { return entry.qualityLevel == inLevel; });
}

template <class Entry>
std::vector<int32_t> TeamLooksTable<Entry>::GetIDsForQualityLevel(int32_t inLevel) const {
    std::vector<int32_t> ids;
    for (const Entry* entry : GetEntriesForQualityLevel(inLevel))
        ids.push_back(entry->ID);
    return ids;
}

template <class Entry> int32_t TeamLooksTable<Entry>::GetHighestQualityLevel() const {
    return Highest(data, &Entry::qualityLevel);
}

template <class Entry> int32_t TeamLooksTable<Entry>::GetHighestID() const {
    return Highest(data, &Entry::ID);
}

// Quality plays no part here, so entries of level 0 or -1 are included, unlike in PickLocked.
template <class Entry>
std::vector<const Entry*>
TeamLooksTable<Entry>::GetLockedEntries(const TeamCustomisationUserData& inUserData) const {
    return Select(data, [&](const Entry& entry) { return CanBeWon(entry, inUserData); });
}

// One pass sorts the candidates into two lists. For level 3, with candidates of levels 1, 2 and 3,
// only the one of level 3 is returned. Once that is unlocked or ignored, those of levels 1 and 2
// are returned together, not just the nearest level. The result is empty if neither list has any.
template <class Entry>
std::vector<const Entry*>
TeamLooksTable<Entry>::PickLocked(const Entries& inEntries, const TeamCustomisationUserData& inUserData,
                                  std::span<const int32_t> inIdsToIgnore, int32_t inQualityLevel) {
    Entries exact, lower;
    for (const Entry* entry : inEntries) {
        int32_t level = entry->qualityLevel;
        // Levels of 0 and below, including the default of -1, never qualify, so asking for such a
        // level gives an empty result.
        if (level <= 0 || level > inQualityLevel || !CanBeWon(*entry, inUserData) ||
            ContainsElement(inIdsToIgnore, entry->ID))
            continue;
        (level == inQualityLevel ? exact : lower).push_back(entry);
    }
    return exact.empty() ? lower : exact;
}

// The template's methods are defined in this file and not in the header, so other files can link
// to them only for the types listed here. A further entry type needs its own line.
template struct TeamLooksTable<TeamEmblemDatabaseEntry>;
template struct TeamLooksTable<TeamKitDatabaseEntry>;

// The two sizes don't stand in for each other: a missing small sprite gives the unknown one even
// if the large one is set.
std::string TeamEmblemComponent::GetSprite(bool inUseOriginalScale) const {
    return OrUnknown(inUseOriginalScale ? componentSprite : smallComponentSprite);
}

std::string TeamEmblemDatabaseEntry::GetSingleImageSprite() const { return OrUnknown(singleImageSpriteName); }
std::string TeamEmblemDatabaseEntry::GetOverlaySprite(bool inUseOriginalScale) const {
    return OrUnknown(inUseOriginalScale ? emblemOverlaySprite : smallEmblemOverlaySprite);
}
// The reward pool isn't considered, so an emblem that can't be won at random is also locked until
// its id is in the list.
bool TeamEmblemDatabaseEntry::IsEntryLocked() const { return !IsUnlocked(*this, PlayerData()); }

std::string TeamKitDatabaseEntry::GetSingleImageSprite() const { return OrUnknown(singleImageSpriteName); }
std::string TeamKitDatabaseEntry::GetBaseColourSprite() const { return OrUnknown(baseColourSpriteName); }
std::string TeamKitDatabaseEntry::GetOverlaySprite() const { return OrUnknown(kitOverlaySprite); }
std::string TeamKitDatabaseEntry::GetManufacturerSprite() const { return OrUnknown(manufacturerSprite); }
bool TeamKitDatabaseEntry::IsEntryLocked() const { return !IsUnlocked(*this, PlayerData()); }

ReducedTeamEmblemDatabaseEntry::ReducedTeamEmblemDatabaseEntry(const TeamEmblemDatabaseEntry& inEntry)
    : ID(inEntry.ID), qualityLevel(inEntry.qualityLevel), isInRandomRewardPool(inEntry.isInRandomRewardPool),
      isSingleImageEmblem(inEntry.isSingleImageEmblem), isComponentEmblem(inEntry.isComponentEmblem),
      eventPoolID(inEntry.eventPoolID) {}

ReducedTeamKitDatabaseEntry::ReducedTeamKitDatabaseEntry(const TeamKitDatabaseEntry& inEntry)
    : ID(inEntry.ID), qualityLevel(inEntry.qualityLevel), isSingleImageKit(inEntry.isSingleImageKit),
      isComponentKit(inEntry.isComponentKit), isInRandomRewardPool(inEntry.isInRandomRewardPool),
      eventPoolID(inEntry.eventPoolID) {}

// The id is compared with that of the layout, not with an emblem's ID. If several layouts share
// it, the first one counts.
const TeamEmblemDatabase::TeamEmblemPositionData* TeamEmblemDatabase::GetPositionData(int32_t inId) const {
    auto found = std::ranges::find(positionsData, inId, &TeamEmblemPositionData::id);
    return found == positionsData.end() ? nullptr : &*found;
}

void TeamEmblemDatabase::GetStarsPositions(int32_t inId, int32_t inCompetitionsWon,
                                           std::vector<std::array<float, 2>>& ioPositions,
                                           float& ioScale) const {
    const TeamEmblemDatabaseEntry* emblem = GetEntry(inId);
    if (!emblem) return;
    // One win uses row 0. With no wins, -1 turns into the largest size_t, so the single check
    // against the number of rows rejects it as well as a count beyond the last row.
    auto row = static_cast<size_t>(inCompetitionsWon - 1);
    for (const TeamEmblemStarPosition& layout : starPositions) {
        if (layout.backingSprite != emblem->backingComponent.componentSprite ||
            row >= layout.starsPositions.size())
            continue;
        const TeamEmblemStarPositionData& stars = layout.starsPositions[row];
        // Appends, so the caller's earlier positions stay. If several layouts name the same
        // backing, the stars of each are added and the last scale counts.
        ioPositions.insert(ioPositions.end(), stars.starPositions.begin(), stars.starPositions.end());
        ioScale = stars.starScale;
    }
}

// Assigns the positions instead of appending, so what the caller's vector held is lost. If there
// is no row for this number of wins, positions and scale stay as they were.
void TeamEmblemDatabase::GetPremiumStarsPositions(int32_t inCompetitionsWon,
                                                  std::vector<std::array<float, 2>>& ioPositions,
                                                  float& ioScale) const {
    auto row = static_cast<size_t>(inCompetitionsWon - 1);
    if (row >= premiumStarsPosition.starsPositions.size()) return;
    ioPositions = premiumStarsPosition.starsPositions[row].starPositions;
    ioScale = premiumStarsPosition.starsPositions[row].starScale;
}
