/*
 * Reads records from JSON, copies them and turns texts into enum values and plain types. LogLines
 * catches what is reported on the way, so a test can tell a quiet null from a logged error and
 * from one that throws.
 */
#include "data/RecordUtility.h"

#include "platform/base/EnumUtility.h"
#include "tests/LogLines.h"

#include <gtest/gtest.h>

namespace {

// The values count up from 0, so Saturday is 1 and Sunday 2. "Saturday, Sunday" joins their bits
// to 3, which is Both.
ENUM(Weekend, None, Saturday, Sunday, Both, Late = 44)
struct Label {
    std::string text;
};
struct Shirt {
    int32_t number = 10;
    std::shared_ptr<int32_t> size;
    RECORD(Shirt, number, size)
};
RECORD_TYPE(Shirt)

const bool labelled = GameUtility::SetAttributes<Weekend, Label>({{Weekend::Sunday, {"10000001"}}});

}

TEST(RecordUtilityTest, AnswersBecomeRecords) {
    LogLines lines;
    EXPECT_EQ(GameUtility::Deserialize<Shirt>(R"({"number":7})", true)->number, 7);
    // A JSON null and, further down, an empty text both give no record, and neither is logged as
    // an error.
    EXPECT_EQ(GameUtility::Deserialize<Shirt>("null", true), nullptr);
    EXPECT_EQ(GameUtility::Deserialize<std::vector<std::string>>(R"(["a"])", true)->size(), 1u);
    EXPECT_EQ(GameUtility::Deserialize<Shirt>("", false), nullptr);
    EXPECT_TRUE(lines.empty());

    EXPECT_THROW(GameUtility::Deserialize<Shirt>("{", true), JsonError);
    EXPECT_EQ(lines.at(0), "Serialization Error: {");
    // The marker "[handled]" keeps the error dialog away.
    EXPECT_TRUE(lines.at(1).starts_with("Exception: [handled] Serialization Error: {\n")) << lines.at(1);
}

TEST(RecordUtilityTest, Clones) {
    auto shirt = std::make_shared<Shirt>(Shirt{9, std::make_shared<int32_t>(3)});
    // The copy owns its own size: changing the original to 4 afterwards leaves 3 here. Copying
    // only the pointer would show 4 in both.
    auto clone = GameUtility::DeepClone(shirt);
    *shirt->size = 4;
    EXPECT_EQ(*clone->size, 3);
    EXPECT_EQ(GameUtility::DeepClone<Shirt>(nullptr), nullptr);
}

TEST(RecordUtilityTest, TextsBecomeValues) {
    LogLines lines;
    using GameUtility::GetEnumFromValue, GameUtility::ConvertStringToObject;
    EXPECT_EQ(GetEnumFromValue<Weekend>("Sunday"), Weekend::Sunday);
    EXPECT_EQ(GetEnumFromValue<Weekend>("44"), Weekend::Late);
    EXPECT_EQ(GetEnumFromValue<Weekend>("Saturday, Sunday"), Weekend::Both);
    EXPECT_TRUE(lines.empty());
    // Capitals matter. A name that isn't found is logged and gives None instead of throwing.
    EXPECT_EQ(GetEnumFromValue<Weekend>("sunday"), Weekend::None);
    EXPECT_EQ(lines, std::vector<std::string>{"Error: Could not parse sunday."});
    // A number passes even if no name has that value.
    EXPECT_TRUE(GameUtility::CanParseEnumFromValue<Weekend>("7"));
    EXPECT_FALSE(GameUtility::CanParseEnumFromValue<Weekend>(""));

    EXPECT_EQ(ConvertStringToObject<int32_t>("12"), 12);
    EXPECT_EQ(ConvertStringToObject<float>("1.5"), 1.5f);
    EXPECT_EQ(ConvertStringToObject<bool>("True"), true);
    EXPECT_EQ(ConvertStringToObject<Weekend>("Sunday"), Weekend::Sunday);
    // A fraction is refused, not cut to 1.
    EXPECT_THROW(ConvertStringToObject<int32_t>("1.5"), std::invalid_argument);

    EXPECT_EQ(GameUtility::GetAttribute<Label>(Weekend::Sunday)->text, "10000001");
    EXPECT_EQ(GameUtility::GetAttribute<Label>(Weekend::Saturday), nullptr);
}
