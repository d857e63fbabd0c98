#pragma once
// Picks from a seeded generator, or from the shared one if none is given. Both ends of a whole-number range
// are possible, but only half as likely as a value between them: bots, faces and prizes are made with these
// odds. For equal odds see EngineRandom.h.

#include "platform/base/EngineRandom.h"
#include "platform/base/Enum.h"
#include "platform/base/SeededRandom.h"

#include <string>
#include <utility>

namespace RandomUtility {

// Seeded from the clock on first use. Main thread only.
SeededRandom& GlobalRandom();

int32_t GetRandomRange(int32_t inMin, int32_t inMax, SeededRandom& inGenerator = GlobalRandom());
float GetRandomRange(float inMin, float inMax, SeededRandom& inGenerator = GlobalRandom());
float GetRandom01(SeededRandom& inGenerator = GlobalRandom());
bool GetCoinFlip(SeededRandom& inGenerator = GlobalRandom());
// All values are equally likely.
template <NamedEnum T> T GetRandomEnum(SeededRandom& inGenerator = GlobalRandom()) {
    const auto& values = EnumTypeOf<T>().Positions();
    return static_cast<T>(
        values.at(static_cast<size_t>(inGenerator.Next(static_cast<int32_t>(values.size())))).number);
}
}

namespace GameUtility {

// All elements are equally likely, unlike in the function of the same name in ExtensionMethodsUtility.
template <class List> decltype(auto) GetRandomElement(const List& inList) {
    return inList.at(static_cast<size_t>(EngineRandom::Range(0, static_cast<int32_t>(inList.size()))));
}

// Draws as many numbers as the list has elements. Landscapes and crowds are laid out with it.
template <class List> void RandomiseList(List& ioList, SeededRandom& inGenerator) {
    for (size_t n = ioList.size(); n > 0; n--) {
        auto other = static_cast<size_t>(inGenerator.Next(static_cast<int32_t>(n)));
        using std::swap;
        swap(ioList[n - 1], ioList[other]);
    }
}
}
