/*
 * Answers questions about the tables of stadium parts, part groups and frontages by scanning their
 * lists from the front. Where several rows fit a search for one, the first in the table wins, so
 * the order of the rows matters. Results are mostly pointers or references into the tables and
 * hold only as long as the lists stay unchanged. A miss is handled differently from method to
 * method: null, an empty list, the table's first row or an exception.
 */
#include "stadium/management/StadiumDatabase.h"

#include "data/Database.h"
#include "data/GameStartDesignData.h"
#include "data/StadiumDesignData.h"
#include "platform/base/Log.h"

#include <algorithm>
#include <fmt/format.h>

RECORD_TYPE(StadiumDatabaseEntry)
RECORD_TYPE(StadiumDatabase)
RECORD_TYPE(StadiumDatabaseGroupEntry)
RECORD_TYPE(StadiumGroupDatabase)
RECORD_TYPE(StadiumFrontageDatabaseEntry)
RECORD_TYPE(StadiumFrontageDatabase)

using Entry = StadiumDatabase::Entry;

namespace {

// "Any" works in two directions: as an argument of SearchStadiumEntry it accepts all types, and as
// the type of an entry it fits whatever type the search by type asks for.
constexpr std::string_view anyType = "Any", straightType = "Straight";

// Gives null when nothing fits, which callers also use as a plain yes or no. The pointer leads
// into inRows itself, so the list must not be a temporary.
template <class Row, class Test> const Row* First(const std::vector<Row>& inRows, Test inTest) {
    auto found = std::ranges::find_if(inRows, inTest);
    return found == inRows.end() ? nullptr : &*found;
}
// Keeps the order of the table; without a match the list is empty.
template <class Row, class Test> std::vector<const Row*> All(const std::vector<Row>& inRows, Test inTest) {
    std::vector<const Row*> found;
    for (const Row& row : inRows)
        if (inTest(row)) found.push_back(&row);
    return found;
}
// Each once, in their order.
template <class Value> void AddNew(std::vector<Value>& ioValues, const Value& inValue) {
    if (std::ranges::find(ioValues, inValue) == ioValues.end()) ioValues.push_back(inValue);
}

// Read from the design data at each call, not kept here.
int32_t HighestLevel() { return PlayFabInterfaces::StadiumDesignData::Instance().stadiumUpgradeMax; }

}

// An unknown ID gives the first row, which a caller can't tell from a real match;
// CheckIfEntryExists can. An empty table makes at(0) throw.
const Entry& StadiumDatabase::GetStadiumEntry(int32_t inId) const {
    const Entry* found = First(stadiumParts, [&](const Entry& each) { return each.ID == inId; });
    return found ? *found : stadiumParts.at(0);
}

bool StadiumDatabase::CheckIfEntryExists(int32_t inId) const {
    return First(stadiumParts, [&](const Entry& each) { return each.ID == inId; });
}

// Doesn't look at the level, so of several roofs in one style the first listed is returned. Null
// if the style has none.
const Entry* StadiumDatabase::GetRoofEntry(int32_t inStyleID) const {
    return First(stadiumParts, [&](const Entry& each) {
        return each.category == StadiumCategory::Roof && each.style == inStyleID;
    });
}

// In order of first appearance. "Any" is among them if an entry has it as its type.
std::vector<std::string> StadiumDatabase::GetAllStadiumTypes() const {
    std::vector<std::string> types;
    for (const Entry& entry : stadiumParts)
        AddNew(types, entry.stadiumType);
    return types;
}

// Styles listed as 2, 1, 2 come back as 2, 1: they are not sorted.
std::vector<int32_t> StadiumDatabase::GetAllStadiumStyles() const {
    std::vector<int32_t> styles;
    for (const Entry& entry : stadiumParts)
        AddNew(styles, entry.style);
    return styles;
}

std::vector<int32_t>
StadiumDatabase::GetAllStadiumStylesOfLevel(int32_t inLevel, int32_t inMaxStyleID,
                                            const std::vector<int32_t>& inUnlocked) const {
    std::vector<int32_t> styles;
    // The highest style ID is included in the range. A style counts as soon as one of its entries
    // has this level, whatever its category.
    for (const Entry& entry : stadiumParts)
        if (entry.level == inLevel && entry.style <= inMaxStyleID && IsStyleUnlocked(entry.style, inUnlocked))
            AddNew(styles, entry.style);
    return styles;
}

// Being in either list is enough. With an empty inUnlocked, only the styles a game starts with
// remain.
bool StadiumDatabase::IsStyleUnlocked(int32_t inStyle, const std::vector<int32_t>& inUnlocked) {
    const auto& initial = PlayFabInterfaces::GameStartDesignData::Instance().initialStadiumStyles;
    return std::ranges::find(initial, inStyle) != initial.end() ||
           std::ranges::find(inUnlocked, inStyle) != inUnlocked.end();
}

const Entry* StadiumDatabase::SearchStadiumEntry(int32_t inStyle, std::string_view inStadiumType,
                                                 StadiumCategory inCategory, StadiumPiece inPiece,
                                                 int32_t inLevel, bool inAllowNoResult) const {
    // All five properties have to match. An entry whose own type is "Any" is found only when "Any"
    // is asked for, unlike in the search by type that returns a list.
    const Entry* found = First(stadiumParts, [&](const Entry& each) {
        return each.style == inStyle && (inStadiumType == anyType || each.stadiumType == inStadiumType) &&
               each.category == inCategory && each.pieceType == inPiece && each.level == inLevel;
    });
    // So a caller that passes false gets a pointer that isn't null, and GetPieceMaxLevel relies on
    // that.
    if (!found && !inAllowNoResult)
        throw std::logic_error(fmt::format("Error: Couldn't find stadium entry with: {} - {} - {} - {} - {}",
                                           inStyle, inStadiumType, NameOf(inCategory), NameOf(inPiece),
                                           inLevel));
    return found;
}

StadiumDatabase::Entries StadiumDatabase::SearchStadiumEntries(StadiumCategory inCategory,
                                                               StadiumPiece inPiece, int32_t inLevel) const {
    return All(stadiumParts, [&](const Entry& each) {
        return each.category == inCategory && each.pieceType == inPiece && each.level == inLevel;
    });
}

StadiumDatabase::Entries StadiumDatabase::SearchStadiumEntries(StadiumCategory inCategory,
                                                               int32_t inStyle) const {
    return All(stadiumParts,
               [&](const Entry& each) { return each.category == inCategory && each.style == inStyle; });
}

StadiumDatabase::Entries StadiumDatabase::SearchStadiumEntries(std::string_view inStadiumType,
                                                               StadiumCategory inCategory,
                                                               StadiumPiece inPiece, int32_t inLevel) const {
    // Starts from the matches of all types and removes those that don't fit. Entries marked "Any"
    // stay for each type, so asking for "Any" itself returns these alone.
    Entries found = SearchStadiumEntries(inCategory, inPiece, inLevel);
    std::erase_if(found, [&](const Entry* each) {
        return each->stadiumType != inStadiumType && each->stadiumType != anyType;
    });
    return found;
}

const Entry& StadiumDatabase::GetPieceMaxLevel(const Entry& inEntry) const {
    // Goes to the top in one search, without passing the levels between: with a maximum of 5,
    // level 2 looks for level 5 at once. If the table has no such row, the search throws.
    if (inEntry.level == HighestLevel()) return inEntry;
    return *SearchStadiumEntry(inEntry.style, inEntry.stadiumType, inEntry.category, inEntry.pieceType,
                               HighestLevel(), false);
}

const Entry* StadiumDatabase::GetPiecePreviousLevel(const Entry& inEntry) const {
    // The lowest level has nothing below it, so null is an ordinary answer here.
    return SearchStadiumEntry(inEntry.style, inEntry.stadiumType, inEntry.category, inEntry.pieceType,
                              inEntry.level - 1, true);
}

const Entry* StadiumDatabase::GetPieceNextLevel(const Entry& inEntry, bool inAllowNoResult) const {
    // At the highest level the piece is its own successor. A loop that climbs with this method
    // must therefore stop by level; waiting for null would never end it.
    if (inEntry.level == HighestLevel()) return &inEntry;
    return SearchStadiumEntry(inEntry.style, inEntry.stadiumType, inEntry.category, inEntry.pieceType,
                              inEntry.level + 1, inAllowNoResult);
}

const Entry& StadiumDatabase::GetBarrier(StadiumPiece inPiece, int32_t inLevel,
                                         int32_t inNeighbourLevel) const {
    // The two levels are not interchangeable: a row with level 2 and neighbour 3 doesn't answer a
    // request for 3 and 2. Without a match the first row of the table is returned, whatever its
    // category.
    const Entry* found = First(stadiumParts, [&](const Entry& each) {
        return each.category == StadiumCategory::Barrier && each.pieceType == inPiece &&
               each.level == inLevel && each.neighbourLevel == inNeighbourLevel;
    });
    return found ? *found : stadiumParts.at(0);
}

using Group = StadiumDatabaseGroupEntry;

StadiumGroupDatabase::Entries StadiumGroupDatabase::FilterEntries(StadiumPiece inPiece, int32_t inLevel,
                                                                  bool inStraight, bool inHasRoof) const {
    // With inStraight false, all types other than "Straight" pass. A roofID of -1 means that the
    // group has no roof. Hidden groups are included here; the two overloads below sort them out.
    return All(groups, [&](const Group& each) {
        return each.pieceType == inPiece && each.level == inLevel &&
               (each.stadiumType == straightType) == inStraight && (each.roofID != -1) == inHasRoof;
    });
}

StadiumGroupDatabase::Entries StadiumGroupDatabase::FilterEntries(StadiumPiece inPiece, int32_t inLevel,
                                                                  bool inStraight, bool inHasRoof,
                                                                  int32_t inSeatID,
                                                                  int32_t inCladdingID) const {
    // The last argument tells this overload from the next one: an int32_t cladding ID selects
    // this, a bool selects the search by style. A changed argument type can switch the meaning
    // without an error.
    Entries found = FilterEntries(inPiece, inLevel, inStraight, inHasRoof);
    std::erase_if(found, [&](const Group* each) {
        return !each->visible || each->seatingID != inSeatID || each->claddingID != inCladdingID;
    });
    return found;
}

StadiumGroupDatabase::Entries StadiumGroupDatabase::FilterEntries(StadiumPiece inPiece, int32_t inLevel,
                                                                  bool inStraight, bool inHasRoof,
                                                                  int32_t inStyleID,
                                                                  bool inShowHidden) const {
    Entries found = FilterEntries(inPiece, inLevel, inStraight, inHasRoof);
    std::erase_if(found, [&](const Group* each) {
        // Hidden groups pass only on request, but the style has to match in either case.
        return each->style != inStyleID || (!each->visible && !inShowHidden);
    });
    return found;
}

const Group* StadiumGroupDatabase::GetGroupEntryFromIDs(int32_t inCladdingID, int32_t inRoofID,
                                                        int32_t inSeatID) const {
    // Also finds hidden groups. Passing -1 as the roof finds the combination without one.
    return First(groups, [&](const Group& each) {
        return each.claddingID == inCladdingID && each.roofID == inRoofID && each.seatingID == inSeatID;
    });
}

StadiumGroupDatabase::Entries StadiumGroupDatabase::FilterHiddenEntries() const {
    return All(groups, [](const Group& each) { return !each.visible; });
}

bool StadiumGroupDatabase::IsEntryValidForRoofID(const Group& inEntry, int32_t inRoofID) const {
    // Asks whether some group of the same style has this roof. Piece, level and visibility play no
    // part, so it doesn't promise a group that fits inEntry in those.
    return First(groups,
                 [&](const Group& each) { return each.roofID == inRoofID && each.style == inEntry.style; });
}

bool StadiumGroupDatabase::IsEntryValidForCladdingID(const Group& inEntry, int32_t inCladdingID) const {
    // The same test by style for the cladding; the entry's own cladding doesn't matter.
    return First(groups, [&](const Group& each) {
        return each.claddingID == inCladdingID && each.style == inEntry.style;
    });
}

std::string StadiumFrontageDatabaseEntry::GetTexture(const StadiumFrontageDatabase& inDatabase) const {
    return inDatabase.GetCachedTexture(texture);
}

const StadiumFrontageDatabase& StadiumFrontageDatabase::Get() {
    // Created at the first call and kept until the program ends, so references to its entries can
    // be held.
    static Database<StadiumFrontageDatabase> shipped{"StadiumFrontageDatabase"};
    return *shipped;
}

const StadiumFrontageDatabaseEntry& StadiumFrontageDatabase::GetStadiumFrontageEntry(int32_t inId) const {
    // An unknown ID is logged and answered with the first row, so the caller can go on. Only an
    // empty table throws.
    if (auto* found = First(stadiumFrontage, [&](auto& each) { return each.ID == inId; })) return *found;
    Log::Error("StadiumFrontageDatabaseEntry entry not found Id: " + std::to_string(inId));
    return stadiumFrontage.at(0);
}
