/*
 * Checks that the form named in a half-time talk's condition reaches the match inputs as a number,
 * and how short descriptions are split.
 */
#include "match/session/TacticsDatabases.h"

#include "Code/Criteria/CriteriaManager.h"
#include "data/Databases.h"
#include "match/base/MatchClub.h"

#include <gtest/gtest.h>

TEST(TacticsDatabasesTest, AMatchKnowsTheFormThatATalkBoosts) {
    Databases databases;
    CriteriaManager criteria(databases);
    HalfTimeTacticEntry talk;
    talk.id = 50;
    talk.condition = "Footballer_Form >= 7.5";
    databases.halfTimeTacticsDatabase->data.push_back(talk);
    MatchInputs inputs;
    AddTactics(inputs, databases);
    EXPECT_EQ(inputs.GetHalfTimeForm(&inputs.GetHalfTimeTactic(50)), Fix(7.5));
    EXPECT_EQ(inputs.GetHalfTimeForm(&inputs.GetHalfTimeTactic(0)), Fix(0));
    EXPECT_EQ(inputs.mentalityCount, 5);
}

TEST(TacticsDatabasesTest, ShortDescriptionsAreSplitAtBothSemicolons) {
    Playstyle style;
    // The escape is the full-width semicolon. The plain one right after it would leave an empty
    // part, which is dropped.
    style.shortDescription = "a;b\uFF1B;c";
    EXPECT_EQ(GetShortDescriptions(style), (std::vector<std::string>{"a", "b", "c"}));
}
