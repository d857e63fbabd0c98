/*
 * Checks the list and text helpers: index limits, numbers derived from texts, lookup by id, and
 * seeded picks and shuffles. The lookups share one list that is changed between the checks, so
 * their order matters. The seeded parts compare against a second generator or known first draws,
 * because the results have to be repeatable.
 */
#include "platform/base/ExtensionMethodsUtility.h"

#include "tests/LogLines.h"

#include <gtest/gtest.h>

using namespace ExtensionMethodsUtility;

namespace {

struct Entry {
    int32_t id;
};
constexpr auto hasId = [](const Entry& entry, int32_t id) { return entry.id == id; };

// Turns "not found" into -1, which is no id in these tests.
int32_t FoundId(const std::vector<Entry>& inList, int32_t inId) {
    const Entry* entry = GetEntry(inList, inId, hasId);
    return entry ? entry->id : -1;
}

}

TEST(ExtensionMethodsUtilityTest, IndicesStayInTheList) {
    std::vector<int> five(5), none;
    EXPECT_TRUE(IsInListScope(five, 4));
    EXPECT_FALSE(IsInListScope(five, 5));
    EXPECT_FALSE(IsInListScope(none, 0));
    EXPECT_EQ(ClampIndex(five, 9), 4);
    // The third argument is the lowest index allowed.
    EXPECT_EQ(ClampIndex(five, 0, 2), 2);
    EXPECT_EQ(ClampIndex(none, 0), -1);
    EXPECT_EQ(WrapIndex(five, -1), 4);
    EXPECT_EQ(WrapIndex(five, 5), 0);
    // The length is taken off once, not as a remainder: 11 - 5 is 6. The result is an index of the
    // list only for steps of up to one length past either end.
    EXPECT_EQ(WrapIndex(five, 11), 6);
    EXPECT_TRUE(PositionMatches(none, five));
    EXPECT_FALSE(PositionMatches(std::vector{0, 1}, five));
}

TEST(ExtensionMethodsUtilityTest, TextsSeedWhatIsMadeUp) {
    // The character codes are added up and, for texts longer than one, divided by the length less
    // one; the remainder counts. "Rovers" adds up to 641, and 641 % 5 is 1. "Éa" is 201 + 97 over
    // 1, so 0; its three UTF-8 bytes would give 429 % 2, which is 1.
    const std::pair<std::string_view, int32_t> cases[] = {
        {"", 0}, {"a", 97}, {"ab", 0}, {"abc", 0}, {"Rovers", 641 % 5}, {"Éa", 0}, {"0123456789", 525 % 9}};
    for (auto& [text, number] : cases)
        EXPECT_EQ(GetUniqueIntFromString(text), number) << text;
}

TEST(ExtensionMethodsUtilityTest, EntriesAreFoundByIdOrMadeOutOfIt) {
    LogLines lines;
    std::vector<Entry> list;
    for (int32_t id = 1; id <= 12; id++)
        list.push_back({id});
    list[11].id = 0; // out of order, in front of where the search starts
    EXPECT_EQ(FoundId(list, 10), 10);
    EXPECT_EQ(FoundId(list, 0), 0);
    // 12 is no larger than the list is long, so it counts as missing and is logged, unlike 500
    // below.
    EXPECT_EQ(FoundId(list, 12), -1);
    EXPECT_EQ(lines, std::vector<std::string>{"Warning: Entry not found: 12"});
    // Puts id 10 at the very front, far from where its number suggests.
    std::swap(list[0], list[9]);
    EXPECT_EQ(FoundId(list, 10), 10);
    // An id beyond the list gives any element, but always the same one.
    EXPECT_NE(FoundId(list, 500), -1);
    EXPECT_EQ(FoundId(list, 500), FoundId(list, 500));
    EXPECT_EQ(FoundId({}, 3), -1);
}

TEST(ExtensionMethodsUtilityTest, PicksAreByTheFirstDraw) {
    std::vector<int> list = {0, 1, 2, 3, 4, 5, 6, 7, 8, 9, 10};
    // The figures at the side are the first draw of the seed times 10, the last index: 0.7262
    // gives 7.26.
    EXPECT_EQ(GetRandomElement(list, 0), 7);  // 7.26
    EXPECT_EQ(GetRandomElement(list, 1), 2);  // 2.49
    EXPECT_EQ(GetRandomElement(list, 58), 0); // 0.27
    EXPECT_THROW(GetRandomElement(std::vector<int>()), std::out_of_range);

    SeededRandom generator(3), counted(3);
    Shuffle(list, generator);
    // Eleven elements take ten draws. If the shuffle took more or fewer, the generators would
    // disagree afterwards.
    for (size_t i = 1; i < list.size(); i++)
        counted.NextDouble();
    EXPECT_EQ(generator.NextDouble(), counted.NextDouble());
    std::sort(list.begin(), list.end());
    EXPECT_EQ(list, (std::vector{0, 1, 2, 3, 4, 5, 6, 7, 8, 9, 10}));
}
