/*
 * Loads the word data, then asks NameVerdict::IsAllowed about six names: a zero-width character
 * inside visible text is accepted, while blanks, invisible characters alone and markup are
 * refused.
 */
#include "ui/club/NameVerdict.h"

#include "backend/ProfaneUtility.h"

#include <gtest/gtest.h>

TEST(NameVerdictTest, ANameHasToBeSeen) {
    ProfaneUtility::Load();
    struct Case {
        std::string name;
        bool isAllowed;
    };
    const Case cases[] = {
        {"Mill Lane", true},      {"نادي\u200Cالنجوم", true},
        {"   ", false},           {"\u200B\u200B\u200B\u200B", false},
        {"\u3164 \u3164", false}, {"<b>Mill</b>", false},
    };
    for (const Case& each : cases)
        EXPECT_EQ(NameVerdict::IsAllowed(each.name), each.isAllowed) << each.name;
}
