/*
 * Checks how CSV text is split into rows and fields, how long the fields stay valid, and what an
 * unclosed quote reports. Rows turns what the reader gives into one string, with the line number
 * in front of each row, so a case can be compared at a glance.
 */
#include "platform/base/Csv.h"

#include <gtest/gtest.h>

namespace {

std::string Rows(std::string_view inText) {
    std::string rows;
    CsvReader reader(inText);
    while (reader.ReadRow()) {
        rows += std::to_string(reader.Line()) + ":";
        for (size_t i = 0; i < reader.FieldCount(); i++)
            rows += "[" + std::string(reader.Field(i)) + "]";
    }
    return rows;
}

}

TEST(CsvTest, RowsAndQuotes) {
    const std::pair<std::string_view, std::string_view> cases[] = {
        {"", ""},
        {"a,b,c", "1:[a][b][c]"},
        {"a,,\r\n\r\n,b\n", "1:[a][][]3:[][b]"},
        {"\xEF\xBB\xBFID,Text", "1:[ID][Text]"},
        {"1,\"a, b\"\n2,\"two\nlines\"\n3", "1:[1][a, b]2:[2][two\nlines]4:[3]"},
        {"\"say \"\"yes\"\"\",\"\"", "1:[say \"yes\"][]"},
        {"\"quoted\"\r\n5\" pipe", "1:[quoted]2:[5\" pipe]"},
        {" kept , as is ", "1:[ kept ][ as is ]"},
    };
    for (auto& [text, expected] : cases)
        EXPECT_EQ(Rows(text), expected) << text;
}

TEST(CsvTest, FieldsHoldWhileTheRowDoes) {
    // Doubled quotes have to be undone, so these fields can't be plain slices of the input.
    // Reading the second must leave the first intact.
    CsvReader reader("\"a\"\"b\",\"c\"\"d\"");
    reader.ReadRow();
    std::string_view first = reader.Field(0), second = reader.Field(1);
    EXPECT_EQ(first, "a\"b");
    EXPECT_EQ(second, "c\"d");
    EXPECT_EQ(reader.Field(9), "");
}

TEST(CsvTest, OpenQuotesSayWhereTheyBegin) {
    CsvReader reader("a\nb,\"c\nd");
    reader.ReadRow();
    try {
        reader.ReadRow();
        FAIL();
    } catch (const std::runtime_error& error) {
        EXPECT_NE(std::string(error.what()).find("line 2"), std::string::npos);
    }
}
