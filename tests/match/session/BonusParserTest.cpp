/*
 * Checks how texts such as "Passes *= 1.2" become bonuses, first one at a time and then as a list
 * separated by semicolons. There are only two operators in the result: subtraction becomes the
 * addition of a negative value, and division a multiplication by the reciprocal.
 */
#include "match/session/BonusParser.h"

#include "tests/LogLines.h"

#include <gtest/gtest.h>

TEST(BonusParserTest, TextsToBonuses) {
    using enum BonusEntry::Operator;
    // "Crosses/=2" gives a factor of 0.5, while division by 0 gives 0 instead of infinity. A key
    // may also be written as its number. An unknown name still yields a bonus, with
    // OnFirePlayerCount as its key, and an error in the log.
    struct Case {
        const char* text;
        BonusKey key;
        float value;
        BonusEntry::Operator bonusOperator;
    } cases[] = {
        {"TeamAttack += 0.1", BonusKey::TeamAttack, 0.1f, Addition},
        {"Passes *= 1.2", BonusKey::Passes, 1.2f, Multiplication},
        {"Tackles-=3", BonusKey::Tackles, -3, Addition},
        {"Crosses/=2", BonusKey::Crosses, 0.5f, Multiplication},
        {"Crosses/=0", BonusKey::Crosses, 0, Multiplication},
        {"17 += 1", BonusKey::TeamTempo, 1, Addition},
        {"Nonsense += 1", BonusKey::OnFirePlayerCount, 1, Addition},
    };
    LogLines lines;
    for (const Case& test : cases) {
        auto bonuses = BonusParser::ParseBonus(test.text, "talk");
        ASSERT_EQ(bonuses.size(), 1u) << test.text;
        ASSERT_TRUE(bonuses[0]) << test.text;
        EXPECT_EQ(bonuses[0]->bonusKey, test.key) << test.text;
        EXPECT_EQ(bonuses[0]->value, test.value) << test.text;
        EXPECT_EQ(bonuses[0]->bonusOperator, test.bonusOperator) << test.text;
        EXPECT_EQ(bonuses[0]->localisationID, "talk");
    }
    EXPECT_EQ(lines, std::vector<std::string>{"Error: Could not parse Nonsense."});
}

TEST(BonusParserTest, WhatCannotBeReadLeavesAGap) {
    LogLines lines;
    auto bonuses = BonusParser::ParseBonus("TeamAttack=5; ;Passes*=1.2;Passes*=x", "talk");
    // Unreadable pieces stay in the list as empty pointers, so the others keep their positions.
    // The blank piece is skipped without an error.
    ASSERT_EQ(bonuses.size(), 4u);
    EXPECT_FALSE(bonuses[0]);
    EXPECT_FALSE(bonuses[1]);
    EXPECT_TRUE(bonuses[2]);
    EXPECT_FALSE(bonuses[3]);
    EXPECT_EQ(lines, (std::vector<std::string>{"Error: Error parsing string: TeamAttack=5",
                                               "Error: Error parsing string: Passes*=x"}));
    // A text without any operator gives no list at all, not even a gap.
    EXPECT_TRUE(BonusParser::ParseBonus("x", "talk").empty());
}
