/*
 * Checks reading, writing and typed access of JSON values. Reading is strict and throws JsonError,
 * while writing finds a valid form for values that JSON can't express. Texts in the first test
 * must come back unchanged, which fixes number formats, escapes and the order of keys.
 */
#include "platform/base/Json.h"

#include <gtest/gtest.h>

#include <limits>

TEST(JsonTest, TextsThatAreReadAndWrittenBackTheSame) {
    for (const char* text : {
             "null",
             "true",
             "[]",
             "{}",
             "\"\"",
             "-5",
             "0.1",
             "1e-07",
             "-1.7976931348623157e+308",
             "9223372036854775807",
             "-9223372036854775808",
             "18446744073709551615", // beyond what a double holds
             R"({"b":1,"a":[{"b":null},[[]],"x"],"":false})",
             R"("\"\\\b\f\n\r\t\u0001 / ~ é 中 😀")",
         })
        EXPECT_EQ(Json::Parse(text).ToText(), text);
}

TEST(JsonTest, WritesWhatHasNoJsonFormOfItsOwn) {
    // Bytes that aren't UTF-8 become U+FFFD: one for \xFF, one for the unfinished \xC3, and three
    // for \xED\xA0\x80, a surrogate that UTF-8 forbids. In ASCII, letters beyond the basic plane
    // take two escapes, as the emoji does with d83d and de00.
    struct {
        Json value;
        const char* utf8;
        const char* ascii;
    } cases[] = {
        {0.1f, "0.1", "0.1"},
        {16777216.0f, "16777216", "16777216"},
        {3.0, "3", "3"},
        {std::numeric_limits<double>::infinity(), "null", "null"},
        {"é😀\x7F", "\"é😀\x7F\"", "\"\\u00e9\\ud83d\\ude00\x7F\""},
        {"a\xFF\xC3 \xED\xA0\x80", "\"a\uFFFD\uFFFD \uFFFD\uFFFD\uFFFD\"",
         R"("a\ufffd\ufffd \ufffd\ufffd\ufffd")"},
    };
    for (auto& [value, utf8, ascii] : cases) {
        EXPECT_EQ(value.ToText(), utf8);
        EXPECT_EQ(value.ToText(Json::Letters::Ascii), ascii);
    }
}

TEST(JsonTest, RefusesWhatIsNoJson) {
    // Reading refuses invalid UTF-8, though writing repairs it. 1e999 is well formed but too large
    // for a double.
    for (std::string text : {"", " ", "{", "[1,]", "{\"a\" 1}", "nul", "01", "1 2", "'a'", "\"a", "\"\n\"",
                             "\"\\x\"", "1e999", "\"\xFF\"", "{a:1}", "NaN"})
        EXPECT_THROW(Json::Parse(text), JsonError) << text;

    // Exactly as deep as allowed; one bracket more must fail. The limit keeps deep nesting, such
    // as the million brackets below, from using up the stack.
    std::string deep(Json::deepest, '['), end(Json::deepest, ']');
    EXPECT_EQ(Json::Parse(deep + end).Items().size(), 1u);
    EXPECT_THROW(Json::Parse("[" + deep + end + "]"), JsonError);
    EXPECT_THROW(Json::Parse(std::string(1'000'000, '[')), JsonError);
}

TEST(JsonTest, ValuesAreAskedForByKind) {
    Json value = Json::Parse(R"({"whole":3,"half":0.5,"list":[1],"whole":4})");
    EXPECT_EQ(value.Find("whole")->Whole(), 4); // the last one counts
    EXPECT_EQ(value.Find("whole")->Number(), 4.0);
    EXPECT_EQ(value.Find("missing"), nullptr);
    // Asking a list for a key gives null as well, so lookups can miss without throwing. Only
    // reading a value as the wrong kind throws.
    EXPECT_EQ(value.Find("list")->Find("whole"), nullptr);
    EXPECT_THROW(value.Find("half")->Whole(), JsonError);
    EXPECT_THROW(value.Find("list")->Text(), JsonError);
    EXPECT_THROW(Json(-1).UnsignedWhole(), JsonError);
}
