/*
 * Checks how a reward is read from a short text with parts split by underscores, and which texts
 * are refused.
 */
#include "economy/RewardItemData.h"

#include "tests/LogLines.h"

#include <gtest/gtest.h>

TEST(RewardItemDataTest, IsReadFromItsShortForm) {
    // The number after a currency is an amount, while after Kit it is an ID and the amount stays
    // 0. Spaces around the text are ignored.
    const struct {
        const char* text;
        const char* item; // null if the text is refused
    } cases[] = {{" SC_250 ", "[SC, , 250]"},
                 {"HC_20", "[HC, , 20]"},
                 {"ST_4", "[ST, , 4]"},
                 {"Kit", "[Kit, , 0]"},
                 {"Kit_12", "[Kit, 12, 0]"},
                 {"Pack_Daily_2", "[Pack, Daily, 2]"},
                 {"Gold_5", "[SC, , 5]"},
                 {"Kit_3_1", nullptr},
                 {"Pack_Daily", nullptr},
                 {"SC_many", nullptr},
                 {"", nullptr}};
    LogLines log;
    for (auto& row : cases) {
        auto item = RewardItemData::Parse(row.text);
        EXPECT_EQ(item ? item->ToString() : "", row.item ? row.item : "") << row.text;
    }
    // Four texts are refused, but the empty one without a log line.
    EXPECT_EQ(log.size(), 4u) << "Gold and the three that are refused";
}
