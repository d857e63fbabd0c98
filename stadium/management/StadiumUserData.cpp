/*
 * Keeps a club's stadium record usable and answers questions about it: seats, income, levels and
 * which regions are open. Validate creates or repairs the record; new stands come from Randomize,
 * which settles the levels first and then draws matching pieces for them. CountSeats underlies
 * both capacity and income, so an unfinished building job is felt in both. The stadium in use
 * lives in sectionData, while prestigeData may hold an older copy of it under
 * currentPrestigeIndex; sums and maxima over the club's stadiums skip that copy so that nothing
 * counts twice.
 */
#include "stadium/management/StadiumUserData.h"

#include "backend/SaveData.h"
#include "club/FootballStats.h"
#include "data/Databases.h"
#include "data/StadiumDesignData.h"
#include "platform/base/ExtensionMethodsUtility.h"
#include "stadium/management/StadiumDatabase.h"
#include "stadium/management/SurroundingsDatabases.h"
#include "stadium/world/Stadium.h"

#include <algorithm>
#include <cmath>

RECORD_TYPE(BuildJob)
RECORD_TYPE(StadiumStandUserData)
RECORD_TYPE(StadiumPitchUserData)
RECORD_TYPE(StadiumConditionsData)
RECORD_TYPE(StadiumPrestigeData)
RECORD_TYPE(StadiumUserData)
SAVE_DATA_FIELD(stadiumUserData)

void StadiumUserData::Validate(SaveData& ioData) {
    // Null if the database isn't there. Then the levels and pieces of the stands stay unchecked.
    const StadiumDatabase* parts = Databases::Get().stadiumDatabase.Get();
    if (!ioData.stadiumUserData) {
        // The seed stays -1: the user's own comes from the backend.
        auto& made = ioData.stadiumUserData = std::make_shared<StadiumUserData>();
        made->locationX = 0.3f;
        made->locationY = 0.5f;
        made->ticketPrice = 10;
        made->pitchData = std::make_shared<StadiumPitchUserData>();
        // The quality is drawn too, so new clubs differ in size. The checks below run on this new
        // record as well.
        made->Randomize(RandomUtility::GetRandom01());
    }
    // An opponent's manipulated game could send anything.
    StadiumUserData& stadium = *ioData.stadiumUserData;
    // Stands are indexed by Direction, so the list gets its full length before the loop below.
    // Missing stands are added with level 0 and ids of 0; surplus ones are cut off.
    stadium.sectionData.resize(Stadium::standCount);
    if (stadium.biome < Biome::None || stadium.biome >= Biome::Count) stadium.biome = Biome::Temperate;
    // Written as a negation so that NaN, which fails both comparisons, also becomes 0.
    if (!(stadium.urbanValue >= 0 && stadium.urbanValue <= 1)) stadium.urbanValue = 0;
    const auto& pitches = Databases::Get().stadiumPitchDatabase->pitches;
    // An unknown grass becomes the first one in the database. at(0) throws if that list is empty.
    if (stadium.pitchData &&
        std::ranges::find(pitches, stadium.pitchData->id, &StadiumPitchDatabaseEntry::ID) == pitches.end())
        stadium.pitchData->id = pitches.at(0).ID;
    for (size_t i = 0; parts && i < stadium.sectionData.size(); i++) {
        StadiumStandUserData& stand = stadium.sectionData[i];
        // The level is limited first because it selects the replacement pieces below.
        stand.level =
            std::clamp(stand.level, 0, PlayFabInterfaces::StadiumDesignData::Instance().stadiumUpgradeMax);
        bool isKnown = parts->CheckIfEntryExists(stand.seatingId) &&
                       parts->CheckIfEntryExists(stand.roofId) && parts->CheckIfEntryExists(stand.claddingId);
        // One unknown piece replaces all three, since seating, walls and roof have to share a
        // style and shape.
        if (!isKnown)
            stadium.GetRandomSectionData(*parts, stand.level, static_cast<Direction>(i),
                                         RandomUtility::GlobalRandom());
    }
}

// Adds up the differences, in thousands. The colour counts only if the new surround is paved: with
// 20 for the surround and 5 for the colour, paving in another colour costs 25, while removing the
// paving costs 20 whatever colour the new record holds.
int32_t StadiumPitchUserData::GetPrice(const StadiumPitchUserData& inNew,
                                       const StadiumPitchDatabase& inPitches,
                                       const PlayFabInterfaces::StadiumDesignData& inDesign) const {
    int32_t price = 0;
    if (id != inNew.id) price += inPitches.GetStadiumPitchEntry(inNew.id).costInThousands;
    if (pavedSurround != inNew.pavedSurround) price += inDesign.surroundChangeCostInThousands;
    if (inNew.pavedSurround && color != inNew.color) price += inDesign.colourChangeCostInThousands;
    return price;
}

void StadiumUserData::Randomize(float inQuality01) {
    townName = FootballStats::GetRandomTownName();
    stadiumName = FootballStats::GetRandomStadiumName();
    theStadiumName = "The " + stadiumName;
    country = RandomUtility::GetRandomEnum<Nationality::Country>();
    useCustomColors = false;
    // Without the parts database the names and the country are still drawn, but the stands stay as
    // they are.
    if (const StadiumDatabase* parts = Databases::Get().stadiumDatabase.Get())
        RandomizeStands(inQuality01, *parts, RandomUtility::GlobalRandom());
}

// Works in a fixed order: the four sides, then the corners that depend on them, then the pieces
// that depend on the levels. Existing levels are overwritten; building jobs are not touched.
void StadiumUserData::RandomizeStands(float inQuality01, const StadiumDatabase& inParts,
                                      SeededRandom& ioRandom) {
    sectionData.resize(Stadium::standCount);
    auto level = [&](Direction stand) -> int32_t& {
        return sectionData[static_cast<size_t>(Number(stand))].level;
    };
    // Turns the quality into a top level from 1 to 3: 0 gives 1, 0.5 gives 2 and 1 gives 3. The
    // sides then start one below it and add a random draw.
    auto highest = std::clamp(static_cast<int32_t>(std::lrint(2 * inQuality01)) + 1, 1, 3);
    using enum Direction;
    for (Direction stand : {North, South, East, West})
        level(stand) = highest - 1 + ioRandom.Next(2);
    level(South) = std::max(1, level(South)); // somewhere people have to stand
    // A corner is no higher than either neighbour: with North at 2 and East at 1, NorthEast gets
    // 1. This has to follow the line that raises South, or the southern corners would be derived
    // from its old level.
    for (auto [corner, side, end] : {std::tuple(NorthEast, North, East), std::tuple(NorthWest, North, West),
                                     std::tuple(SouthEast, South, East), std::tuple(SouthWest, South, West)})
        level(corner) = std::min(level(side), level(end));
    for (size_t i = 0; i < sectionData.size(); i++)
        GetRandomSectionData(inParts, sectionData[i].level, static_cast<Direction>(i), ioRandom);
}

// The seating is drawn at random among those for this place and level; its style and shape then
// decide the walls and roof. inLevel only steers the search and isn't stored, so the caller must
// have set the stand's level itself.
void StadiumUserData::GetRandomSectionData(const StadiumDatabase& inParts, int32_t inLevel,
                                           Direction inDirection, SeededRandom& ioRandom) {
    const StadiumDatabaseEntry& seating = *ExtensionMethodsUtility::GetRandomElement(
        inParts.SearchStadiumEntries(StadiumCategory::Seating, Stadium::DirectionToPiece(inDirection),
                                     inLevel),
        ioRandom);
    StadiumStandUserData& stand = sectionData.at(static_cast<size_t>(Number(inDirection)));
    // A separate stand, of which just the ids are copied: assigning it as a whole would wipe the
    // building job.
    StadiumStandUserData look = MakeStand(inParts, inDirection, seating.style, seating.stadiumType, inLevel);
    stand.seatingId = seating.ID;
    stand.claddingId = look.claddingId;
    stand.roofId = look.roofId;
}

StadiumStandUserData StadiumUserData::MakeStand(const StadiumDatabase& inParts, Direction inDirection,
                                                int32_t inStyle, std::string_view inType, int32_t inLevel) {
    auto find = [&](StadiumCategory category) {
        return inParts
            .SearchStadiumEntry(inStyle, inType, category, Stadium::DirectionToPiece(inDirection), inLevel,
                                false)
            ->ID;
    };
    StadiumStandUserData stand;
    stand.level = inLevel;
    stand.seatingId = find(StadiumCategory::Seating);
    stand.claddingId = find(StadiumCategory::Cladding);
    stand.roofId = find(StadiumCategory::Roof);
    return stand;
}

// Takes the stands as a parameter so that it serves the stadium in use, the copies in other
// regions and stands that don't belong to a record. Without parts in the database the answer is 0.
int32_t StadiumUserData::CountSeats(const Stands& inStands, const StadiumDatabase& inParts, DateTime inNow) {
    if (inParts.stadiumParts.empty()) return 0;
    int32_t seats = 0;
    for (const StadiumStandUserData& stand : inStands) {
        const StadiumDatabaseEntry* part = &inParts.GetStadiumEntry(stand.seatingId);
        // seatingId already names the new seating while the job runs, so the part one level lower
        // is counted instead. If there is none, the stand adds no seats.
        if (stand.buildJob && !stand.buildJob->IsComplete(inNow)) part = inParts.GetPiecePreviousLevel(*part);
        if (part) seats += part->fanCapacity;
    }
    return seats;
}

int32_t StadiumUserData::GetStadiumCapacity(const StadiumDatabase& inParts, DateTime inNow) const {
    return CountSeats(sectionData, inParts, inNow);
}

// Takes the maximum, not the sum. 0 if the club has no other stadium.
int32_t StadiumUserData::GetCapacityElsewhere(const StadiumDatabase& inParts, DateTime inNow) const {
    int32_t most = 0;
    for (const StadiumPrestigeData& copy : prestigeData)
        if (copy.prestigeIndex != currentPrestigeIndex)
            most = std::max(most, CountSeats(copy.sectionData, inParts, inNow));
    return most;
}

int32_t StadiumUserData::GetLargestCapacity(const StadiumDatabase& inParts, DateTime inNow) const {
    return std::max(GetStadiumCapacity(inParts, inNow), GetCapacityElsewhere(inParts, inNow));
}

// 0 while the parts database isn't there.
int32_t StadiumUserData::GetStadiumCapacity() const {
    StadiumDatabase* parts = Databases::Get().stadiumDatabase.Get();
    return parts ? GetStadiumCapacity(*parts, TimeManager::UTCNow()) : 0;
}

int32_t StadiumUserData::GetCapacityElsewhere() const {
    StadiumDatabase* parts = Databases::Get().stadiumDatabase.Get();
    return parts ? GetCapacityElsewhere(*parts, TimeManager::UTCNow()) : 0;
}

int32_t StadiumUserData::GetLargestCapacity() const {
    return std::max(GetStadiumCapacity(), GetCapacityElsewhere());
}

// The steps add up: a stadium earns the reward of each capacity that it has reached. If steps at
// 1000 and 2000 seats pay 5 and 7 at some position, 2500 seats earn 12 there and 1500 earn 5. A
// position beyond a step's rewards gets nothing from that step.
int32_t StadiumUserData::GetIncome(const PlayFabInterfaces::StadiumDesignData& inRules,
                                   const StadiumDatabase& inParts, DateTime inNow) const {
    int32_t income = 0;
    auto add = [&](const Stands& stands, size_t place) {
        int32_t seats = CountSeats(stands, inParts, inNow);
        for (const auto& step : inRules.stadiumIncomes)
            if (seats >= step.capacity && place < step.rewards.size()) income += step.rewards[place];
    };
    for (size_t i = 0; i < prestigeData.size(); i++)
        // The copy of the stadium in use is older than the stadium itself.
        if (prestigeData[i].prestigeIndex != currentPrestigeIndex) add(prestigeData[i].sectionData, i);
    // The current stands are paid at the position of their own copy, which the loop has skipped.
    add(sectionData, GetPosition());
    return income;
}

// A stand's level is raised as soon as the job starts, so one is taken off while a level-up job is
// attached: levels 3 and 2, with such a job on the first, sum to 4.
int32_t StadiumUserData::GetCumulativeLevel() const {
    int32_t sum = 0;
    auto add = [&](const Stands& stands) {
        for (const StadiumStandUserData& stand : stands)
            sum += stand.level - (stand.buildJob && stand.buildJob->isLevelUp ? 1 : 0);
    };
    add(sectionData);
    for (const StadiumPrestigeData& copy : prestigeData)
        if (copy.prestigeIndex != currentPrestigeIndex) add(copy.sectionData);
    return sum;
}

// Also 0 if the stadium in use has no copy in the list; it then earns as the first one.
size_t StadiumUserData::GetPosition() const {
    auto own = std::ranges::find(prestigeData, currentPrestigeIndex, &StadiumPrestigeData::prestigeIndex);
    return own == prestigeData.end() ? 0 : static_cast<size_t>(own - prestigeData.begin());
}

// Before the first region is chosen, any index leads to the current stands. The pointer refers
// into this record and is good only until its lists change.
const StadiumUserData::Stands* StadiumUserData::FindStands(int32_t inPrestigeIndex) const {
    if (currentPrestigeIndex == -1 || inPrestigeIndex == -1 || inPrestigeIndex == currentPrestigeIndex)
        return &sectionData;
    auto copy = std::ranges::find(prestigeData, inPrestigeIndex, &StadiumPrestigeData::prestigeIndex);
    return copy == prestigeData.end() ? nullptr : &copy->sectionData;
}

// Looks at the copies alone, unlike FindStands, which also answers for the stadium in use.
bool StadiumUserData::ContainsPreset(int32_t inPrestigeIndex) const {
    return std::ranges::find(prestigeData, inPrestigeIndex, &StadiumPrestigeData::prestigeIndex) !=
           prestigeData.end();
}

// False if the region in use isn't in the database, as with -1 before the first.
bool StadiumUserData::IsOwnLand(int32_t inPresetIndex, const StadiumRegionDatabase& inRegions) const {
    const auto* region = inRegions.GetEntry(currentPrestigeIndex);
    return region && region->presetIndex == inPresetIndex;
}

bool StadiumUserData::IsComplete(int32_t inPrestigeIndex, int32_t inHighestLevel) const {
    const Stands* stands = FindStands(inPrestigeIndex);
    return stands && std::ranges::all_of(*stands, [&](const StadiumStandUserData& stand) {
               return stand.level == inHighestLevel;
           });
}

// ContainsPreset is needed beside IsComplete, because FindStands can return the current stands for
// a region that the club doesn't have. A group without regions counts as complete.
bool StadiumUserData::HasCompletedGroup(StadiumRegionDatabase::ReigonGroup inGroup,
                                        const StadiumRegionDatabase& inRegions,
                                        int32_t inHighestLevel) const {
    return std::ranges::all_of(inRegions.GetEntriesOfGroup(inGroup), [&](const auto* region) {
        return ContainsPreset(region->ID) && IsComplete(region->ID, inHighestLevel);
    });
}

// Group A is open to everyone. Otherwise a club in B reaches B at once and C once B is complete;
// groups can't be skipped.
bool StadiumUserData::CanReach(const StadiumRegionDatabase::StadiumRegionDatabaseEntry& inRegion,
                               const StadiumRegionDatabase& inRegions, int32_t inHighestLevel) const {
    int32_t reached = Number(currentRegionGroup), group = Number(inRegion.group);
    return inRegion.group == StadiumRegionDatabase::ReigonGroup::A || group <= reached ||
           (group == reached + 1 && HasCompletedGroup(currentRegionGroup, inRegions, inHighestLevel));
}

int32_t StadiumUserData::GetOpenedZone(const StadiumRegionDatabase& inRegions, int32_t inHighestLevel) const {
    using enum StadiumRegionDatabase::ReigonGroup;
    bool isOpened =
        currentRegionGroup < C && HasCompletedGroup(currentRegionGroup, inRegions, inHighestLevel);
    // One is added for the next group and one because zones count from 1: completing A, number 0,
    // opens zone 2. From C on nothing more opens.
    return isOpened ? Number(currentRegionGroup) + 2 : 0;
}
