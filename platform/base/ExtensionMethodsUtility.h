#pragma once
// Small operations on lists and maps. Those on matches, profiles and other classes of the game are declared
// beside these classes.

#include "platform/base/Log.h"
#include "platform/base/RandomUtility.h"

#include <algorithm>
#include <cstdint>
#include <string>
#include <string_view>
#include <utility>

namespace ExtensionMethodsUtility {

template <class List> int32_t Count(const List& inList) { return static_cast<int32_t>(inList.size()); }

template <class List> bool IsInListScope(const List& inList, int32_t inIndex) {
    return inIndex >= 0 && inIndex < Count(inList);
}
// -1 in an empty list.
template <class List> int32_t ClampIndex(const List& inList, int32_t inIndex, int32_t inMinimum = 0) {
    return std::min(std::max(inIndex, inMinimum), Count(inList) - 1);
}
// Wraps an index around the ends of the list, at most once.
template <class List> int32_t WrapIndex(const List& inList, int32_t inIndex) {
    if (inIndex < 0) return inIndex + Count(inList);
    return inIndex >= Count(inList) ? inIndex - Count(inList) : inIndex;
}

template <class List, class Element> bool ContainsElement(const List& inList, const Element& inElement) {
    return std::find(inList.begin(), inList.end(), inElement) != inList.end();
}
// Whether every position occurs in the comparison.
template <class List, class OtherList>
bool PositionMatches(const List& inPositions, const OtherList& inComparison) {
    return std::all_of(inPositions.begin(), inPositions.end(),
                       [&](const auto& position) { return ContainsElement(inComparison, position); });
}

// The sum of the text's UTF-16 units, modulo its length minus one. It is the seed for what is made up for a
// club or an account.
int32_t GetUniqueIntFromString(std::string_view inText);

// The first and the last element are only half as likely as the others. Throws for an empty list.
template <class List>
decltype(auto) GetRandomElement(const List& inList,
                                SeededRandom& inGenerator = RandomUtility::GlobalRandom()) {
    return inList.at(static_cast<size_t>(RandomUtility::GetRandomRange(0, Count(inList) - 1, inGenerator)));
}
template <class List> decltype(auto) GetRandomElement(const List& inList, int32_t inSeed) {
    SeededRandom generator(inSeed);
    return GetRandomElement(inList, generator);
}

// Draws one number fewer than GameUtility::RandomiseList, so it gives another order.
template <class List> void Shuffle(List& ioList, SeededRandom& inGenerator = RandomUtility::GlobalRandom()) {
    for (int32_t n = Count(ioList); n > 1; n--) {
        int32_t other = inGenerator.Next(n);
        using std::swap;
        swap(ioList[static_cast<size_t>(other)], ioList[static_cast<size_t>(n - 1)]);
    }
}

// The pair with the largest value, the first one among equals; null if no value is above -1.
template <class Map> auto GetLargestValueKey(const Map& inMap) -> decltype(&*inMap.begin()) {
    decltype(&*inMap.begin()) best = nullptr;
    float bestValue = -1;
    for (const auto& pair : inMap) {
        auto value = static_cast<float>(pair.second);
        if (!(value > bestValue)) continue;
        best = &pair;
        bestValue = value;
    }
    return best;
}

// Finds an entry by id in a list whose ids count up from about 1. An id greater than the list's length gives
// an arbitrary entry, but always the same one; an id that is missing gives null.
template <class List, class Match>
auto GetEntry(List& inList, int32_t inId, Match inMatch) -> decltype(&*inList.begin()) {
    int32_t count = Count(inList);
    if (count < inId) {
        Log::Warning("ID is greater than Count");
        SeededRandom generator(inId);
        return count == 0
                   ? nullptr
                   : &inList[static_cast<size_t>(RandomUtility::GetRandomRange(0, count - 1, generator))];
    }
    int32_t start = std::max(2, inId) - 2;
    for (int32_t i = 0; i < count; i++) {
        auto& entry = inList[static_cast<size_t>((start + i) % count)];
        if (inMatch(entry, inId)) return &entry;
    }
    Log::Warning("Entry not found: " + std::to_string(inId));
    return nullptr;
}

}
