/*
 * Checks how a path such as Subject_Job_Age is split into criteria and followed from object to
 * object to a value or a text. The fixture makes a Keeper the subject before each test, and the
 * tests read it through the static values of StringVariableParser. TextOf and FailureOf turn the
 * outcome of a path into a string, so that most cases fit into tables of path and expected text.
 */
#include "Code/Criteria/CriteriaData.h"
#include "Code/Criteria/CriteriaTable.h"
#include "Code/Criteria/Generated/SourceEnum.h"
#include "Code/Criteria/StringVariableParser.h"
#include "club/Person.h"
#include "data/DebugUtility.h"
#include "match/base/FootballerPosition.h"
#include "tests/LogLines.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

using Values = StringVariableParser;
using testing::ElementsAre;
using testing::HasSubstr;

namespace {

// A person with more details than others, and an object that belongs to him.
struct Locker {
    std::string name = "42";
};
struct Keeper : Person {
    float quality = 0.625f;
    std::vector<FootballerPosition> positions = {FootballerPosition::GoalKeeper};
    std::shared_ptr<Locker> locker;
    Keeper() { mAge = 30; }
};

// Registers the criteria that only a Keeper has. Job and Role make a new Keeper with each call,
// one shared and one unique, and Length returns a copy of the list, so in all three nothing but
// the answer holds the result.
const auto keeperCriteria = CriteriaOf<Keeper>().Add({
    {Criteria::Quality, &Keeper::quality},
    {Criteria::Players, &Keeper::positions},
    {Criteria::Sponsor, &Keeper::locker},
    {Criteria::Job, [](const Keeper&) { return std::make_shared<Keeper>(); }},
    {Criteria::Role, [](const Keeper&) { return std::make_unique<Keeper>(); }},
    {Criteria::Length, [](const Keeper& keeper) { return keeper.positions; }},
});

std::string TextOf(std::string_view inPath) { return CriteriaData::GetCriteriaData(inPath)->ToString(); }

// A path that does give a value returns that value in the text, so a failed expectation shows what
// came instead of the exception.
std::string FailureOf(std::string_view inPath) {
    try {
        return "no failure but " + TextOf(inPath);
    } catch (const std::exception& exception) {
        return exception.what();
    }
}

class CriteriaTest : public testing::Test {
protected:
    void SetUp() override {
        DebugUtility::isPlaying = true;
        Values::subject = mKeeper;
    }
    void TearDown() override {
        DebugUtility::isPlaying = false;
        // The subject refers to the fixture's own keeper, which is destroyed after this.
        Values::ClearReferences();
    }

    Keeper mKeeper;
};

}

TEST_F(CriteriaTest, NamesKeepTheirNumbers) {
    // The highest number and the amount of values are checked apart because they differ: Count is
    // 397, but there are 387 values.
    EXPECT_EQ(Number(Criteria::Count), 397);
    EXPECT_EQ(EnumTypeOf<Criteria>().Values().size(), 387u); // including Count
    EXPECT_EQ(Number(SourceEnum::Source::Count), 301);
    EXPECT_EQ(EnumTypeOf<SourceEnum::Source>().Values().size(), 300u);
    EXPECT_EQ(NameOf(Criteria(236)), "\uFFA0Match");

    size_t typed = 0;
    for (const auto& value : EnumTypeOf<Criteria>().Values()) {
        try {
            CriteriaEnum::GetDataType(Criteria(value.number));
            typed++;
        } catch (const std::logic_error&) {
        }
    }
    // 259 of the 387 values have a data type. For the other 128, GetDataType throws and they
    // aren't counted.
    EXPECT_EQ(typed, 386u - 127u);
}

TEST_F(CriteriaTest, PathsAreSplitAtUnderscores) {
    using enum Criteria;
    LogLines lines;
    EXPECT_FALSE(CriteriaData::GetCriteriaData(""));
    // Spaces are dropped from the names, while criteriaString keeps the text as it was written.
    for (std::string_view text : {"HomeTeam_Name", "Home Team _ Name"}) {
        auto path = CriteriaData::GetCriteriaData(text);
        EXPECT_THAT(path->criteria, ElementsAre(HomeTeam, Name));
        EXPECT_EQ(path->criteriaString, text);
    }
    // A part made of digits is taken as the number of a criterion.
    EXPECT_THAT(CriteriaData::GetCriteriaData("12")->criteria, ElementsAre(TheName));
    EXPECT_EQ(lines.size(), 0u);
    // Names are case-sensitive. Each unknown part becomes MediaPerson and logs one error, and so
    // does the empty part between two underscores.
    EXPECT_THAT(CriteriaData::GetCriteriaData("homeTeam__Name")->criteria,
                ElementsAre(MediaPerson, MediaPerson, Name));
    EXPECT_THAT(lines, ElementsAre("Error: Could not parse homeTeam.", "Error: Could not parse ."));
}

TEST_F(CriteriaTest, PathsLeadToValues) {
    Values::intValue1 = 7;
    Values::floatValue1 = 0.125f;
    Values::stringValue1 = "Riverside";
    // Percentages lose their fraction: 0.125 is 12.5 percent and gives 12, and 0.625 gives 62. A
    // position after Players asks whether the list contains it, so GK is True and D is False.
    const std::pair<std::string_view, std::string_view> cases[] = {
        {"Subject_Name", "Corwin Ashby"},
        {"Subject_NameNoSpaces", "CorwinAshby"},
        {"Subject_Country", "England"},
        {"Subject_DOBLong", "Monday, 01 January 1990"},
        {"Subject_DOBShort", "01/01/1990"},
        {"String1", "Riverside"},
        {"number", "7"},
        {"number_Ordinal", "7th"},
        {"Percentage", "12"},
        {"Subject_Quality_Percentage", "62"},
        {"Subject_Players_GK", "True"},
        {"Subject_Players_D", "False"},
        {"Subject_Job_Age", "30"},
    };
    for (auto& [path, text] : cases)
        EXPECT_EQ(TextOf(path), text) << path;
}

TEST_F(CriteriaTest, ObjectsWithoutCriteriaLeadBackToTheBeginning) {
    // No criteria are registered for a Locker, so the Subject after it is looked up from the
    // beginning again and leads to the keeper's age. The same goes for the plain number that Age
    // gives.
    mKeeper.locker = std::make_shared<Locker>();
    EXPECT_EQ(TextOf("Subject_Sponsor_Subject_Age"), "30");
    EXPECT_EQ(TextOf("Subject_Age_Subject_Age"), "30");
    // A null object ends the path instead.
    mKeeper.locker = nullptr;
    EXPECT_TRUE(CriteriaData::GetCriteriaData("Subject_Sponsor_Subject")->GetData().IsNone());
    EXPECT_TRUE(CriteriaData::GetCriteriaData("PreviousMatch_Score")->GetData().IsNone());
}

TEST_F(CriteriaTest, AnswersKeepAliveWhatNobodyElseHolds) {
    for (std::string_view path : {"Subject_Job_Players", "Subject_Role_Players", "Subject_Length"}) {
        // The list for Job and Role lies inside a Keeper that was made during the look-up. It can
        // be read here only if the answer owns that Keeper along with the list.
        CriteriaValue positions = CriteriaData::GetCriteriaData(path)->GetData();
        EXPECT_THAT(positions.Get<std::vector<FootballerPosition>>(),
                    ElementsAre(FootballerPosition::GoalKeeper))
            << path;
    }
}

TEST_F(CriteriaTest, WhatIsMissingThrows) {
    // The expected texts are only parts of the messages. 500 is above the highest criterion, Age
    // is no fraction that Percentage could read, and Subject alone is an object that can't be
    // written as text.
    const std::pair<std::string_view, std::string_view> cases[] = {
        {"Subject_String1", "Person Criteria type is not implemented: String1"},
        {"\uFFA0Match", "Criteria value is not implemented: \uFFA0Match"},
        {"500", "Criteria value is not implemented: 500"},
        {"Subject_Age_Percentage", "bad_cast"},
        {"Ordinal", "missing"},
        {"PreviousMatch", "missing"},
        {"Subject2_Name", "missing"},
        {"Subject", "no text"},
    };
    for (auto& [path, failure] : cases)
        EXPECT_THAT(FailureOf(path), HasSubstr(std::string(failure))) << path;

    // Quality is registered for Keeper, so a plain Person can't be cast to what it needs.
    Person other;
    Values::subject = other;
    EXPECT_THAT(FailureOf("Subject_Quality"), HasSubstr("bad_cast"));
    {
        // Destroyed at the end of the block while still the subject. The path must then report it
        // as missing instead of reading a dead object.
        Person gone;
        Values::subject = gone;
    }
    EXPECT_THAT(FailureOf("Subject_Name"), HasSubstr("missing"));
}
