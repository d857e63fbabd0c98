/*
 * Checks conditions such as "number == 7 && String1 == 'A+B'", from parsing to their result. Some
 * tests build a LogicExpressionData directly, so that exceptions and single statements can be
 * seen. Others go through CriteriaManager, which turns failures into false and a log line. The
 * last test parses the conditions in the content folders, where any log line counts as a failure.
 */
#include "Code/Criteria/CriteriaManager.h"
#include "Code/Criteria/LogicExpressionData.h"
#include "Code/Criteria/StringVariableParser.h"
#include "data/Databases.h"
#include "data/DebugUtility.h"
#include "platform/base/Csv.h"
#include "platform/base/Files.h"
#include "platform/base/Json.h"
#include "tests/LogLines.h"

#include <filesystem>
#include <gmock/gmock.h>
#include <gtest/gtest.h>

using Values = StringVariableParser;
using testing::ElementsAre;
using testing::HasSubstr;

namespace {

// Walks through the whole tree. The items of an array get the name of the array, so the texts in a
// list of criteria are parsed too.
void ParseConditions(const Json& inValue, const std::string& inName) {
    if (inValue.GetKind() == Json::Kind::Object) {
        for (const Json::Member& member : inValue.Members())
            ParseConditions(member.value, member.name);
    } else if (inValue.GetKind() == Json::Kind::Array) {
        // Without the name handed on, the items would have none and be skipped.
        for (const Json& item : inValue.Items())
            ParseConditions(item, inName);
    } else if (inName.find("riteria") != std::string::npos) {
        // The result isn't needed, as a text that doesn't parse shows up in the caller's log
        // lines. The search leaves out the first letter to find both "Criteria" and "criteria".
        LogicExpressionData(inValue.Text());
    }
}

class LogicExpressionTest : public testing::Test {
protected:
    void SetUp() override {
        DebugUtility::isPlaying = true;
        Values::intValue1 = 7;
        Values::floatValue1 = 0.5f;
        Values::stringValue1 = "A+B";
        Values::stringValue2 = "3";
    }
    void TearDown() override { DebugUtility::isPlaying = false; }

    // Must stay before mManager, which is built from it: members are constructed in the order of
    // their declaration.
    Databases mDatabases;
    CriteriaManager mManager{mDatabases};
};

}

// Evaluates without the manager, so an exception would fail the test instead of counting as false.
// The sums follow the usual order: 7 - 3 * 2 - 1 is 0, and 0.5 + 6.5 * 0.5 + 3.25 is 7. In "number
// + 1 == 7" there is one path, so 7 itself is compared and the 1 is ignored. Division keeps its
// fraction, as 7 / 3 has to be more than 2.
TEST_F(LogicExpressionTest, Conditions) {
    // number is 7, FloatingPoint 0.5, String1 "A+B", String2 "3".
    const std::pair<std::string_view, bool> cases[] = {
        {"number == 7", true},
        {"number==7&&FloatingPoint==0.5", true},
        {"number == 7 && number == 8", false},
        {"number == 7 || number == 8", true},
        {"number == 7 || number == 8 && number == 9", true}, // && binds closer
        {"(number == 7 || number == 8) && number == 9", false},
        {"((number == 7) || (number + String2 == 11)) && (number != 7 || number > 1)", true},
        {"number > -1", true},
        {"number == -7", false},
        {"number >= 7 && number <= 7 && number < 8", true},
        {"7 == number", true},
        {"8 <= number", false},
        {"String1 == \"A+B\"", true},
        {"String1 == 'A + B'", true}, // spaces don't count
        {"String1 != \"A||B\"", true},
        {"WentToPhysio == true", true},
        {"WentToPhysio == False", false},
        {"Champion == 'Champion'", true},
        {"Champion > Promotion", true},
        // With a single path, only its own value counts. With several, the result of the calculation counts.
        {"number + 1 == 7", true},
        {"number + String2 == 10", true},
        {"(number + String2) * 2 == 20", true},
        {"number - String2 * 2 - 1 == 0", true},
        {"number / String2 > 2", true},
        {"number == FloatingPoint + 6.5 * FloatingPoint + 3.25", true},
        // Different types are never equal, but can be compared by size.
        {"number == FloatingPoint", false},
        {"FloatingPoint < number", true},
        // Between two nulls neither == nor != is true. When compared by size, null counts as 0.
        {"PreviousMatch_Score == 'x'", false},
        {"PreviousMatch_Score != 'x'", true},
        {"PreviousMatch_GoalDelta >= 0", true},
        {"PreviousMatch_Score == PreviousLeague_Name", false},
        {"PreviousMatch_Score != PreviousLeague_Name", false},
        // Without an operator
        {"number", false},
    };
    LogLines lines;
    for (auto& [text, expected] : cases)
        EXPECT_EQ(LogicExpressionData(text).EvaluateExpression(), expected) << text;
    EXPECT_EQ(lines.size(), 0u);
}

// These texts can be read but not evaluated. Each must give false and a single log line that isn't
// marked as an error, except for the unknown name, which is already reported while parsing.
TEST_F(LogicExpressionTest, WhatCannotBeEvaluatedIsFalseAndNoErrorForThePlayer) {
    LogLines lines;
    for (std::string text : {
             "CurrentMatch_GoalDelta >= 2",          // no match
             "number == 7 || CurrentMatch_Score==1", // every comparison is evaluated, even after a true one
             "number == seven",
             "number == 'seven'",
             "number + String1 == 3",
             "Subject == 'Smith'",
             "1 == 1",
             "WentToPhysio",
             "Number == 7", // unlike "number", it has no type
             "",
         }) {
        // Lines from the text before would spoil the count.
        lines.clear();
        EXPECT_FALSE(mManager.Evaluate(text)) << text;
        if (text == "number == seven") {
            EXPECT_EQ(lines[0], "Error: Could not parse seven.");
            continue;
        }
        EXPECT_EQ(lines.size(), 1u) << text;
        EXPECT_THAT(lines.front(), testing::Not(HasSubstr("Error"))) << text;
    }
}

TEST_F(LogicExpressionTest, WhatDoesNotParseIsAnErrorOnce) {
    for (std::string text : {"==", "number ==", "== 7", "number = 7", "number == 7 &&",
                             "number == 7 & number == 7", "(number == 7", "number == 7)", "1 < number < 9",
                             "String1 == \"A", "String1 == \"\"", "number + == 7", " "}) {
        LogLines lines;
        EXPECT_FALSE(mManager.Evaluate(text)) << text;
        // Stops the test here if there are too few lines, since the next check reads the first
        // one.
        ASSERT_GE(lines.size(), 2u) << text;
        EXPECT_EQ(lines[0], "Error: Could not parse logic expression: " + text);
        lines.clear();
        // The second time the text isn't parsed again, so the parse error is gone and only one
        // line is left.
        EXPECT_FALSE(mManager.Evaluate(text));
        EXPECT_EQ(lines.size(), 1u) << text;
    }
}

// A statement gives its literal as the type that is asked for, whether it stands left or right and
// with or without quotes: '2.5' is read as the number 2.5. The third statement compares two paths
// and has no literal to give.
TEST_F(LogicExpressionTest, LiteralsCanBeReadApart) {
    auto condition =
        LogicExpressionData("FloatingPoint >= 0.75 && '2.5' == FloatingPoint && number > String2");
    EXPECT_EQ(condition.logicStatements.at(0).GetData<float>(), 0.75f);
    EXPECT_EQ(condition.logicStatements.at(0).GetData<std::string>(), "0.75");
    EXPECT_EQ(condition.logicStatements.at(1).GetData<float>(), 2.5f);
    EXPECT_THROW(condition.logicStatements.at(2).GetData<float>(), std::invalid_argument);
    // Without an operator there is no literal to read either. Any exception will do.
    EXPECT_THROW(LogicExpressionData("number").logicStatements.at(0).GetData<float>(), std::exception);
}

TEST_F(LogicExpressionTest, ShippedConditionsParse) {
    // The folder is relative, so the tests have to be started where content lies. Subfolders
    // aren't searched.
    for (const auto& file : std::filesystem::directory_iterator("content/Databases")) {
        if (!file.is_regular_file()) continue;
        // New for each file, so that a failure names the file it came from.
        LogLines lines;
        ParseConditions(Json::Parse(AsText(Files::Read(file.path()).value())), "");
        EXPECT_THAT(lines, ElementsAre()) << file.path();
    }
    for (const auto& file : std::filesystem::directory_iterator("content/Data/Localisation")) {
        Bytes content = Files::Read(file.path()).value();
        CsvReader rows(AsText(content));
        // The first row holds the column names. The column is looked up there, so it may stand at
        // a different place in each file.
        rows.ReadRow();
        size_t column = 0;
        while (column < rows.FieldCount() && rows.Field(column) != "criteriaExpression")
            column++;
        while (rows.ReadRow()) {
            // New for each row, so that a failure points to the one row that caused it.
            LogLines lines;
            LogicExpressionData condition(rows.Field(column));
            EXPECT_THAT(lines, ElementsAre()) << file.path() << ":" << rows.Line();
        }
    }
}
