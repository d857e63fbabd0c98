/*
 * Looks up people, names, face parts and interest levels in tables loaded as records. The searches
 * go through the rows in order and take the first that fits, so the order of the data matters
 * where several do. A face starts with a head type, drawn by GetHeadForNationality from the
 * weights of a country or continent; GetHeadEntry then turns that type and an age group into a
 * part. What happens when nothing fits differs: some lookups fall back to the first row, others
 * return null or zero, or throw.
 */
#include "club/PeopleDatabases.h"

#include "club/FootballerDatabase.h"
#include "club/UniquePerson.h"
#include "data/Databases.h"
#include "platform/base/ExtensionMethodsUtility.h"
#include "platform/base/Maths.h"
#include "platform/base/Numbers.h"

RECORD_TYPE(UniquePersonDatabaseEntry)
RECORD_TYPE(UniquePeopleDatabase)
RECORD_TYPE(NamesDatabase)
RECORD_TYPE(NamesDatabase::NationalityNameEntry)
RECORD_TYPE(NamesDatabase::BlockedName)
RECORD_TYPE(PortraitPartDatabase)
RECORD_TYPE(PortraitPartDatabase::PortraitPartDatabaseEntry)
RECORD_TYPE(PortraitPartDemographicsDatabase)
RECORD_TYPE(PortraitPartDemographicsDatabase::PortraitPartDemographicsDatabaseEntry)
RECORD_TYPE(InterestLevelDatabase)
RECORD_TYPE(InterestLevelDatabase::InterestLevelEntry)
RECORD_TYPE(CountrySpritesDatabase)

namespace {

using Part = PortraitPartDatabase::PortraitPartDatabaseEntry;

// The result points into inData and copies no parts, so it is valid only as long as that vector
// isn't changed or destroyed. It keeps the order of the table and is empty if nothing fits.
template <class Fits> PortraitPartDatabase::Entries Select(const std::vector<Part>& inData, Fits inFits) {
    PortraitPartDatabase::Entries entries;
    for (const Part& part : inData)
        if (inFits(part)) entries.push_back(&part);
    return entries;
}

PortraitPartDatabase::Entries SelectHair(const std::vector<Part>& inData,
                                         PortraitPartDatabase::PortraitPartType inType, int32_t inColour,
                                         std::span<const int32_t> inGroupsToIgnore) {
    // The colour must match exactly, while the groups are those to leave out; with no groups
    // given, every style of that colour remains.
    return Select(inData, [&](const Part& part) {
        return part.type == inType && part.hairColourType == inColour &&
               !ExtensionMethodsUtility::ContainsElement(inGroupsToIgnore, part.hairGroupID);
    });
}

// Three head types in a row share a group: 1 to 3 give 1, 4 to 6 give 2, 7 to 9 give 3, and 47 to
// 49 give 4. For type 4, (4 + 2) / 3 is 2. Other types have no group and give -1.
int32_t GetHeadGroup(int32_t inHeadType) {
    if (inHeadType >= 1 && inHeadType <= 9) return (inHeadType + 2) / 3;
    return inHeadType >= 47 && inHeadType <= 49 ? 4 : -1;
}

}

// The entry holds no link to its table, so it reaches the table's icon cache through the global
// databases.
std::string UniquePersonDatabaseEntry::GetIcon() const {
    return Databases::Get().uniquePeopleDatabase->GetCachedIcon(icon);
}

std::string PortraitPartDatabase::PortraitPartDatabaseEntry::GetComponentImage() const {
    return Databases::Get().portraitPartDatabase->GetCachedIcon(image);
}

// Each call makes a new person from the entry, so two calls with the same id don't share an
// object.
std::shared_ptr<UniquePerson> UniquePeopleDatabase::GetUniquePerson(int32_t inId) const {
    auto entry = std::ranges::find(uniquePeople, inId, &UniquePersonDatabaseEntry::id);
    if (entry != uniquePeople.end()) return std::make_shared<UniquePerson>(*entry);
    Log::Error("UniquePersonDatabaseEntry entry not found Id: " + std::to_string(inId));
    // Throws if the table is empty, since there is then no first person to fall back on.
    return std::make_shared<UniquePerson>(uniquePeople.at(0));
}

const NamesDatabase::NationalityNameEntry*
NamesDatabase::FindNamesForCountry(Nationality::Country inCountry) const {
    for (const NationalityNameEntry& entry : nationalityNameEntries)
        if (entry.country == inCountry) return &entry;
    Log::Error("No names for the country" + NameOf(inCountry));
    return nullptr;
}

const Part& PortraitPartDatabase::GetEntry(int32_t inId) const {
    for (const Part& part : data)
        if (part.ID == inId) return part;
    throw std::out_of_range("Entry not found: " + std::to_string(inId));
}

PortraitPartDatabase::Entries PortraitPartDatabase::GetEntries(PortraitPartType inCategory) const {
    return Select(data, [&](const Part& part) { return part.type == inCategory; });
}

const Part* PortraitPartDatabase::GetHeadEntry(int32_t inHeadType, AgeGroup inAgeGroup) const {
    int32_t group = GetHeadGroup(inHeadType);
    // The group and the age both have to match; the first such part is taken, even if the table
    // has several.
    for (const Part& part : data)
        if (part.groupID == group && part.ageGroup == inAgeGroup) return &part;
    return nullptr;
}

PortraitPartDatabase::Entries
PortraitPartDatabase::GetHairEntries(int32_t inHairColourID,
                                     std::span<const int32_t> inHairGroupsToIgnore) const {
    return SelectHair(data, PortraitPartType::MaleHair, inHairColourID, inHairGroupsToIgnore);
}

PortraitPartDatabase::Entries
PortraitPartDatabase::GetFacialHairEntries(int32_t inHairColourID,
                                           std::span<const int32_t> inHairGroupsToIgnore) const {
    return SelectHair(data, PortraitPartType::FacialHair, inHairColourID, inHairGroupsToIgnore);
}

int32_t
PortraitPartDemographicsDatabase::PortraitPartDemographicsDatabaseEntry::GetHeadType(int32_t inSeed) const {
    const std::pair<int32_t, float> weights[] = {{1, value1}, {2, value2},   {3, value3},   {4, value4},
                                                 {5, value5}, {6, value6},   {7, value7},   {8, value8},
                                                 {9, value9}, {47, value47}, {48, value48}, {49, value49}};
    // A generator of its own makes the draw depend on the seed alone and not on earlier calls.
    SeededRandom random(inSeed);
    // Scaling by the total lets the weights have any sum, not just 1 or 100.
    float roll = Maths::Clamp01(static_cast<float>(random.NextDouble())) * valueTotal;
    float sum = 0;
    for (auto& [headType, weight] : weights) {
        sum += weight;
        // With weights of 20 and 30 first and a total of 100, a draw of 0.35 rolls 35; that isn't
        // below 20 but is below 50, so it gives head type 2. As the comparison is strict, a type
        // with weight 0 is never chosen.
        if (roll < sum) return headType;
    }
    // Reached when the roll isn't below the sum of all weights, as when the stored total is larger
    // than that sum or all weights are 0.
    Log::Error(fmt::format("Couldn't find a head.  Rolled {} total was {}, db total was {}\t\t{} {}",
                           Numbers::ToText(roll), Numbers::ToText(sum), Numbers::ToText(valueTotal),
                           NameOf(Country), NameOf(Continent)));
    return 0;
}

int32_t PortraitPartDemographicsDatabase::GetHeadForNationality(Nationality::Country inCountry,
                                                                int32_t inSeed) const {
    // A country in none of the continent lists counts as European here, and so can get the heads
    // of a European row.
    Nationality::Continent continent = Nationality::GetContinentForCountry(inCountry);
    for (const PortraitPartDemographicsDatabaseEntry& entry : data)
        if (entry.Country == inCountry || entry.Continent == continent)
            return entry.GetHeadType(
                static_cast<int32_t>(static_cast<uint32_t>(inSeed) + static_cast<uint32_t>(continent)));
    return 0;
}

const InterestLevelDatabase::InterestLevelEntry&
InterestLevelDatabase::GetInterestLevels(int32_t inOverall) const {
    for (const InterestLevelEntry& entry : data)
        if (entry.overall == inOverall) return entry;
    Log::Error("InterestLevelEntry not found Id: " + std::to_string(inOverall));
    // Throws if the table is empty.
    return data.at(0);
}

InterestLevel InterestLevelDatabase::GetInterestLevel(const FootballerDatabaseEntry& inFootballer,
                                                      int32_t inFameLevel) const {
    // Rows exist for whole numbers, so the fraction is cut off: an overall of 74.9 uses the row
    // for 74.
    const InterestLevelEntry& entry =
        GetInterestLevels(Numbers::Truncate(inFootballer.stats.GetStatForUI(FootballerStats::Stat::Overall)));
    // Without the test for -1, a level that means never would be reached by every club with a fame
    // of 0 or more.
    auto isReached = [&](int32_t level) { return level != -1 && inFameLevel >= level; };
    // The highest level is tested first, because a famous club usually reaches the lower ones too.
    // With low 2, mid 5, high -1 and a fame of 7, the result is Mid.
    if (isReached(entry.highInterestFameLevel)) return InterestLevel::High;
    if (isReached(entry.midInterestFameLevel)) return InterestLevel::Mid;
    return isReached(entry.lowInterestFameLevel) ? InterestLevel::Low : InterestLevel::None;
}
