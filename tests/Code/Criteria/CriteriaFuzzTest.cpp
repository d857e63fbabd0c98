// Whatever a text table or a database says, a look-up may fail but never crash.

#include "Code/Criteria/CriteriaExpressionDatabase.h"
#include "Code/Criteria/CriteriaManager.h"
#include "Code/Criteria/CriteriaTable.h"
#include "Code/Criteria/StringVariableParser.h"
#include "competitions/MediaDatabases.h"
#include "data/Databases.h"
#include "data/DebugUtility.h"
#include "data/FanGenerator.h"
#include "data/LocalisationUtility.h"
#include "data/SpecialStringsDatabase.h"
#include "platform/base/SeededRandom.h"
#include "tests/LogLines.h"

#include <gtest/gtest.h>

namespace {

// Makes conditions and paths that are nearly right, so that many get past the parser and reach the
// look-ups. The fixed seed repeats the same draws in each run, so a text that fails can be met
// again.
class RandomTexts {
public:
    std::string Path() {
        std::string path = Name();
        // Each further name has a chance of two in three, so a path has three names on average.
        while (Below(3) > 0)
            path += "_" + Name();
        return path;
    }
    // The depth limits only the brackets. The chain of connectors ends by chance, as each link has
    // a chance of one in three. Inner conditions are broken here and again as part of the outer
    // text.
    std::string Condition(int inDepth = 0) {
        std::string text = inDepth < 3 && Below(4) == 0 ? "(" + Condition(inDepth + 1) + ")"
                                                        : Side() + Pick(comparisons) + Side();
        if (Below(3) == 0) text += Pick(connectors) + Condition(inDepth + 1);
        return Broken(std::move(text));
    }
    // Now and then a character is lost, doubled or replaced.
    std::string Broken(std::string inText) {
        // A text can lose its last character in this loop, and then there is no place left to
        // draw.
        while (!inText.empty() && Below(4) == 0) {
            size_t at = static_cast<size_t>(Below(static_cast<int>(inText.size())));
            switch (Below(3)) {
            case 0:
                inText.erase(at, 1);
                break;
            case 1:
                inText.insert(at, 1, inText[at]);
                break;
            default:
                inText[at] = static_cast<char>(Below(256));
            }
        }
        return inText;
    }
    int Below(int inEnd) { return mGenerator.Next(inEnd); }

private:
    static constexpr std::string_view comparisons[] = {">=", ">", "==", "!=", "<=", "<", ""};
    static constexpr std::string_view connectors[] = {"&&", "||", " && ", " || "};
    static constexpr std::string_view signs[] = {"+", "-", "*", "/"};
    // Some of these lie just outside what a number can hold: 2147483648 is one more than the
    // largest 32-bit int, and 1e999 is too large for a double.
    static constexpr std::string_view literals[] = {"0",    "-1",    "2147483648", "1e999", "0.5", "nan",
                                                    "True", "\"A\"", "'Champion'", "''",    " "};

    template <class List> std::string Pick(const List& inList) {
        return std::string(inList[static_cast<size_t>(Below(static_cast<int>(std::size(inList))))]);
    }
    std::string Name() {
        const auto& names = EnumTypeOf<Criteria>().Values();
        size_t index = static_cast<size_t>(Below(static_cast<int>(names.size())));
        // One name in twenty is a number from 0 to 499 instead, which may belong to no criterion.
        return Below(20) == 0 ? std::to_string(Below(500)) : std::string(names[index].name);
    }
    std::string Side() {
        std::string side = Below(2) == 0 ? Path() : Pick(literals);
        return Below(4) == 0 ? side + Pick(signs) + Side() : side;
    }

    SeededRandom mGenerator{20240305};
};

}

TEST(CriteriaFuzzTest, NoTextCrashes) {
    DebugUtility::isPlaying = true;
    LogLines lines;
    Databases databases;
    CriteriaManager manager(databases);
    auto outlets = std::make_shared<MediaOutletDatabase>();
    outlets->mediaOutlets.emplace_back();
    databases.mediaOutletDatabase.Set(outlets);
    auto fan = FanGenerator::GetFan();
    RandomTexts texts;
    // The variable only has to exist, whatever its value, to get the long run.
    int rounds = std::getenv("LONG_RUNS") ? 1'000'000 : 30'000;
    int holding = 0;
    for (int i = 0; i < rounds; i++) {
        // Half of the rounds have no subject, so paths that start from it also meet a null.
        StringVariableParser::subject = texts.Below(2) == 0 ? fan.get() : nullptr;
        StringVariableParser::stringValue1 = texts.Below(2) == 0 ? "" : texts.Path();
        StringVariableParser::intValue1 = texts.Below(3);
        holding += manager.Evaluate(texts.Condition());
        std::string value;
        LocalisationUtility::GetData(texts.Broken(texts.Path()), value);
        if (i % 1000 == 0) {
            lines.clear();
            // The databases keep every text they have parsed: start with empty ones.
            databases.expressionDatabase.Set(std::make_shared<CriteriaExpressionDatabase>());
            databases.specialStringsDatabase.Set(std::make_shared<SpecialStringsDatabase>());
        }
    }
    // At least one condition must have been true. Otherwise the rounds could pass with every text
    // turned down early.
    EXPECT_GT(holding, 0);
    // Deeper than any stack
    for (std::string_view piece : {"(", "((number==1)&&", "-", "number+", "number==1&&", "Subject_"}) {
        // Each piece is repeated 200,000 times, as open brackets, signs, sums, connected
        // comparisons or one very long path. A parser that calls itself for each of them without a
        // limit would run out of stack here.
        std::string text;
        for (int i = 0; i < 200'000; i++)
            text += piece;
        EXPECT_FALSE(manager.Evaluate(text)) << piece;
    }
    // The parser's values are static and would otherwise reach the tests that run next.
    StringVariableParser::ClearReferences();
    DebugUtility::isPlaying = false;
}
