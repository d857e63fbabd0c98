/*
 * Sorts lists of footballers and of database entries by a chosen mode. Each sort function ends in
 * the shared Sort, which turns a three-way comparison into the "less" that std::stable_sort needs,
 * and SortBy supplies that comparison for one pair. Footballers get there through
 * SortFootballersCustom, database entries directly. A mode without a case makes all pairs equal,
 * so the list stays as it was.
 */
#include "club/FootballerSortUtility.h"

#include "platform/base/Text.h"

namespace FootballerSortUtility {

namespace {

template <class T> std::weak_ordering Compare(T inA, T inB) {
    // Floats need a branch of their own because their <=> yields std::partial_ordering, which
    // doesn't convert to std::weak_ordering.
    if constexpr (std::is_floating_point_v<T>)
        return inA < inB   ? std::weak_ordering::less
               : inB < inA ? std::weak_ordering::greater
                           : std::weak_ordering::equivalent;
    else
        return inA <=> inB;
}

template <class List, class Compare> void Sort(List& ioList, bool inAscending, Compare inCompare) {
    std::stable_sort(ioList.begin(), ioList.end(), [&](const auto& a, const auto& b) {
        // Descending order swaps the arguments instead of reversing the result, so equal elements
        // keep their order both ways: 70a, 80, 70b becomes 80, 70a, 70b.
        return inAscending ? inCompare(a, b) < 0 : inCompare(b, a) < 0;
    });
}

std::weak_ordering CompareMainPosition(const FootballerDatabaseEntry& inA,
                                       const FootballerDatabaseEntry& inB) {
    // Only the first preferred position counts; at() throws if the list is empty.
    return Compare(inA.preferedPosition.at(0), inB.preferedPosition.at(0));
}

}

void SortFootballers(Footballers& ioFootballers, SortMode inMode, bool inAscending) {
    SortFootballersCustom(
        ioFootballers, [inMode](const Footballer& a, const Footballer& b) { return SortBy(inMode, a, b); },
        inAscending);
}

void SortFootballers(FootballerDatabase::Entries& ioEntries, SortMode inMode, bool inAscending) {
    Sort(ioEntries, inAscending, [inMode](auto* a, auto* b) { return SortBy(inMode, a, b); });
}

void SortFootballersCustom(Footballers& ioFootballers, const Comparison& inComparison, bool inAscending) {
    // An empty function leaves the list untouched. The pointers are dereferenced here, so none of
    // them may be null.
    if (inComparison)
        Sort(ioFootballers, inAscending, [&](const auto& a, const auto& b) { return inComparison(*a, *b); });
}

std::weak_ordering SortBy(SortMode inMode, const Footballer& inA, const Footballer& inB) {
    switch (inMode) {
    case SortMode::Position:
        return CompareMainPosition(inA.GetData(), inB.GetData());
    case SortMode::OVR:
        return Compare(inA.GetOverallForUI(OverallType::Database),
                       inB.GetOverallForUI(OverallType::Database));
    case SortMode::Name:
        return Text::CompareNames(inA.GetFullName(), inB.GetFullName());
    case SortMode::AVGRating:
        if (!inA.GetUserData() || !inB.GetUserData()) return std::weak_ordering::equivalent;
        return Compare(inA.GetUserData()->GetAverageRating(), inB.GetUserData()->GetAverageRating());
    case SortMode::Nationality:
        return Compare(inA.GetCountry(), inB.GetCountry());
    case SortMode::Age:
        return Compare(inA.GetAge(), inB.GetAge());
    case SortMode::PositionStatus:
        return Compare(inA.GetStatusSort(), inB.GetStatusSort());
    case SortMode::Rarity:
        return Compare(inA.GetData().rarity, inB.GetData().rarity);
    default:
        return std::weak_ordering::equivalent;
    }
}

std::weak_ordering SortBy(SortMode inMode, const FootballerDatabaseEntry* inA,
                          const FootballerDatabaseEntry* inB) {
    // False is less than true, so an entry is less than a null, and two nulls are equal. In
    // descending order the nulls therefore come first.
    if (!inA || !inB) return !inA <=> !inB;
    switch (inMode) {
    case SortMode::Position:
        return CompareMainPosition(*inA, *inB);
    case SortMode::OVR:
        return Compare(inA->stats.GetStat01(FootballerStats::Stat::Overall),
                       inB->stats.GetStat01(FootballerStats::Stat::Overall));
    case SortMode::Rarity:
        return Compare(inA->rarity, inB->rarity);
    default:
        return std::weak_ordering::equivalent;
    }
}

}
