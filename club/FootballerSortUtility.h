#pragma once
// The orders in which lists of footballers are shown.

#include "club/Footballer.h"

namespace FootballerSortUtility {

ENUM(SortMode, None = -1, Position, OVR, Name, ExpertiseCount, AVGRating, Nationality, Age, ExpiresIn,
     Potential, PositionStatus, Rarity, Count)

using Footballers = std::vector<std::shared_ptr<Footballer>>;
using Comparison = std::function<std::weak_ordering(const Footballer&, const Footballer&)>;

// Equal footballers keep their order. In a mode without a comparison, all of them are equal.
void SortFootballers(Footballers& ioFootballers, SortMode inMode, bool inAscending);
// Database entries can only be sorted by position, overall or rarity.
void SortFootballers(FootballerDatabase::Entries& ioEntries, SortMode inMode, bool inAscending);
void SortFootballersCustom(Footballers& ioFootballers, const Comparison& inComparison, bool inAscending);

std::weak_ordering SortBy(SortMode inMode, const Footballer& inA, const Footballer& inB);
// Null comes last in ascending order.
std::weak_ordering SortBy(SortMode inMode, const FootballerDatabaseEntry* inA,
                          const FootballerDatabaseEntry* inB);

}
