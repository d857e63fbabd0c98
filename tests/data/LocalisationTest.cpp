/*
 * Writes small text tables to the data folder, loads them as the game does at its start, and
 * checks what is shown in different languages: texts with their placeholders, figures, dates,
 * variants by gender and the tags that report language and country. The folder, the current
 * language, the values for placeholders, the services and the stored preference are shared by the
 * whole program. SetUp therefore writes the tables before OnStart reads them and sets the values
 * afterwards, and TearDown puts the shared state back in an order that matters. LogLines catches
 * messages that a load is expected to give.
 */
#include "data/Localisation.h"
#include "Code/Criteria/CriteriaManager.h"
#include "Code/Criteria/StringVariableParser.h"
#include "data/Databases.h"
#include "data/DebugUtility.h"
#include "data/FrontendText.h"
#include "data/MonthDay.h"
#include "data/NumberFormat.h"
#include "data/SpecialStringsGenderTable.h"
#include "data/TimeFormat.h"
#include "platform/base/Files.h"
#include "platform/base/Preferences.h"
#include "tests/LogLines.h"

#include <filesystem>
#include <fstream>
#include <gmock/gmock.h>
#include <gtest/gtest.h>

using namespace Localisation;
using Values = StringVariableParser;
using testing::ElementsAre;
using testing::HasSubstr;

namespace {

// Only Home is given a text ID below. Round16 has none, so it shows the fallback, which is the
// name without its digits and a note.
ENUM(Corner, Home, Away, Round16)
[[maybe_unused]] const bool cornerTexts = GameUtility::SetAttributes<Corner, LocalisationIDAttribute>({
    {Corner::Home, {"VAV_F_Frontend_1"}},
});

// The closing tags are missing here, because the number of the text comes between them and this
// beginning.
constexpr std::string_view noLoc = "<color=#008080ff><b>NO LOC: ";
// This is what appears in place of a placeholder that can't be filled. The name is empty if the
// braces held nothing.
std::string Marker(const std::string& inName) {
    return "<color=#008080ff><b>-ERROR: {" + inName + "} -</b></color>";
}

class LocalisationTest : public testing::Test {
protected:
    void SetUp() override {
        // Pointing the shared folder at the test's own tables comes first, since both Write and
        // the load use it.
        folder = Files::DataFolder() + "/texts/";
        std::filesystem::create_directories(folder);
        // These tables hold only a header, but they have to exist: a missing table makes the load
        // throw.
        for (const char* table :
             {"Boot", "Commentary", "Dilemmas", "Nationalities", "Tutorial", "TwitterHandles"})
            Write(table, "ID,English\n");
        // The table holds what a real export may contain: a byte order mark, Windows line ends, a
        // column before the ID, a quoted cell with commas, blank cells and a row without an ID.
        // The first ID appears twice, and the earlier row wins, so text 1 is "Home" and not
        // "again".
        Write("Frontend", "\xEF\xBB\xBFNote,ID,English,French,Arabic,Chinese\r\n"
                          ",VAV_F_Frontend_1,Home,Maison,مَلْعَب,主场\r\n"
                          ",VAV_F_Frontend_2,\"{String1}, {number} goals, {String2}\",,{String1} ٣,\r\n"
                          ",VAV_F_Frontend_3,   ,Rien,,\r\n"
                          ",VAV_F_Frontend_4,a{}b}c{Str{ing1}d{rest,,,\r\n"
                          ",VAV_F_Frontend_5,{PreviousMatch} {Nobody} {Subject_Name},,,\r\n"
                          ",VAV_F_Frontend_10001186,Join {String1}!,Viens !,تعال,来吧\r\n"
                          ",,without an id,,,\r\n"
                          ",VAV_F_Frontend_1,again,,,\r\n");
        Write("Tweets", "ID,French\nVAV_Tweet_1,Oui\n");
        // A language stored by an earlier test would be chosen by OnStart and the tables would not
        // be shown in English.
        Preferences::Delete("Language");
        DebugUtility::isPlaying = true;
        LogLines duplicates;
        OnStart();
        ASSERT_EQ(CurrentLanguage(), SystemLanguage::English);
        ASSERT_THAT(duplicates,
                    ElementsAre("Error: LOCALISATION: Duplicate string ID (VAV_F_Frontend_1) found in " +
                                folder + "Frontend.csv"));
        // These are the values a placeholder falls back on when the call itself brings none.
        Values::stringValue1 = "Ana";
        Values::stringValue2 = "full time";
        Values::intValue1 = 3;
    }
    void TearDown() override {
        LogLines duplicates;
        // The services go first, because a change of language calls them and their lambdas refer
        // to variables of a test body that has already ended.
        services = {};
        SetCurrentLanguage(SystemLanguage::English, false);
        GameUtility::frontendText = nullptr;
        DebugUtility::isPlaying = false;
        // The folder goes back last, because the change to English above still reads the tables of
        // this test.
        folder = mFolderBefore;
    }
    static void Write(const std::string& inTable, std::string_view inText) {
        // The stream is a temporary and closes at the end of this statement, so the table is
        // complete on disk before anything loads it. An existing table is replaced.
        std::ofstream(folder + inTable + ".csv") << inText;
    }
    // Passing false leaves the stored preference alone, so only the running language changes.
    static void Show(SystemLanguage inLanguage) {
        LogLines duplicates;
        SetCurrentLanguage(inLanguage, false);
    }

    // This is initialised when the fixture is built, before SetUp changes the folder.
    const std::string mFolderBefore = folder;
    Databases mDatabases;
    // The manager is built from the databases and so has to be declared after them.
    CriteriaManager mManager{mDatabases};
};

}

TEST_F(LocalisationTest, TextsWithTheirValues) {
    // A value in the call replaces only its own kind: with 4 and "Ben" given, "full time" still
    // comes from the shared values. A blank text gives the marker with its number, an unknown one
    // only the prefix. GetText leaves the placeholders as they are written.
    const std::pair<std::string, std::string> cases[] = {
        {Localise(frontendPrefix, 1), "Home"},
        {Localise(2), "Ana, 3 goals, full time"},
        {Localise(2, {.intValue1 = 4, .stringValue1 = "Ben"}), "Ben, 4 goals, full time"},
        {Localise("VAV_F_Frontend_2", {.stringValue2 = "half time"}), "Ana, 3 goals, half time"},
        {Localise(3), std::string(noLoc) + "3</b></color>"},
        {Localise(frontendPrefix, 99), "VAV_F_Frontend_"},
        {Localise("VAV_Tweet_", 1), "VAV_Tweet_"}, // exists only in French
        {Localise("VAV_F_Frontend_1"), "Home"},
        {Localise("Riverside FC"), "Riverside FC"},
        {Localise(Corner::Home), "Home"},
        {Localise(Corner::Round16), "Round<size=10> enum not localised </size>"},
        {GetText("VAV_F_Frontend_2"), "{String1}, {number} goals, {String2}"},
        {GetText("VAV_F_Frontend_99"), "VAV_F_Frontend_99"},
    };
    for (auto& [text, expected] : cases)
        EXPECT_EQ(text, expected);
    EXPECT_TRUE(HasID("VAV_F_Frontend_1"));
    EXPECT_FALSE(HasID("VAV_Nothing_1"));
    // GetText returns an unknown frontend ID as it is, but throws for an ID whose prefix belongs
    // to no table.
    EXPECT_THROW(GetText("VAV_Nothing_1"), std::out_of_range);
    EXPECT_THROW(GetEntry("VAV_F_Frontend_99"), std::out_of_range);
    // The frontend table has six different IDs: the repeated one counts once, the row without an
    // ID not at all.
    EXPECT_EQ(GetTextEntries().size(), 6u);

    LogLines lines;
    // An underscore makes a text look like an ID, so it is logged although it comes back
    // unchanged. "Riverside FC" above has none.
    EXPECT_EQ(Localise("snake_case"), "snake_case");
    EXPECT_THAT(lines[0], HasSubstr("Trying to split id: snake_case"));
}

TEST_F(LocalisationTest, PlaceholdersThatFail) {
    LogLines lines;
    // The empty braces and the lone closing brace each give a marker without a name. In
    // "{Str{ing1}" the inner brace is ignored, which leaves String1 and so "Ana". The last brace
    // never closes, and the rest of the text is dropped.
    EXPECT_EQ(Localise(4), "a" + Marker("") + "b" + Marker("") + "cAnad");
    EXPECT_EQ(lines.size(), 2u);
    lines.clear();
    EXPECT_EQ(Localise(5), "PreviousMatch " + Marker("Nobody") + " Subject_Name");
    ASSERT_EQ(lines.size(), 1u);
    EXPECT_THAT(lines[0],
                HasSubstr("Error: Could not parse: Nobody\nNo data found for special string: Nobody"));
    // An empty value counts as missing and gives the marker instead of a gap in the sentence.
    Values::stringValue1 = "";
    EXPECT_THAT(Localise(2), HasSubstr(Marker("String1")));
}

TEST_F(LocalisationTest, ValuesCanBeStoredWithAPost) {
    // The values come in the order of the placeholders, as texts, so the number 3 is "3". Later
    // changes to the shared values no longer reach them, as "Ben" shows.
    auto values = ExtractLocalisedSpecialStrings(frontendPrefix, 2);
    EXPECT_THAT(values, ElementsAre("Ana", "3", "full time"));
    Values::stringValue1 = "Ben";
    EXPECT_EQ(Localise(frontendPrefix, 2, values), "Ana, 3 goals, full time");
    values.pop_back();
    EXPECT_THROW(Localise(frontendPrefix, 2, values), std::out_of_range);
    EXPECT_EQ(Localise(frontendPrefix, 99, values), "");
}

TEST_F(LocalisationTest, OtherLanguages) {
    // This text can be read in another language without changing the current one. Dutch has no
    // column, so it falls back to English.
    EXPECT_EQ(Localise(10001186, SystemLanguage::French), "Viens !");
    EXPECT_EQ(Localise(10001186, SystemLanguage::Dutch), "Join Ana!");
    EXPECT_EQ(Localise(10001186, SystemLanguage::Dutch, {.stringValue1 = "Ben"}), "Join Ben!");
    EXPECT_EQ(Localise(1, SystemLanguage::French), "Home") << "only invitations are kept";

    std::string events;
    services.sendLanguageTag = [&](const std::string& tag, const std::string& system) {
        events += tag + " " + system + ";";
    };
    auto listener = OnLanguageChange.Listen([&] { events += Localise(1) + ";"; });
    Show(SystemLanguage::French);
    // The listener runs before the tag is sent and already sees the new text. The tag names the
    // new language, followed by the device's own.
    EXPECT_EQ(events, "Maison;Language_French English;");
    EXPECT_EQ(Localise("VAV_Tweet_", 1), "Oui");
    EXPECT_FALSE(Preferences::Exists("Language"));
    events.clear();
    // French is already shown, so this only stores the choice: no listener is called and no tag is
    // sent.
    SetCurrentLanguage(SystemLanguage::French, true);
    EXPECT_EQ(Preferences::GetText("Language"), "French");
    EXPECT_EQ(events, "");
    listener.End();

    Show(SystemLanguage::Arabic);
    EXPECT_EQ(Localise(1), "ملعب") << "in reading order, without marks";
    // The Arabic-Indic digit ٣ of the table is shown as a 3.
    EXPECT_EQ(Localise(2), "Ana 3");
    Show(SystemLanguage::ChineseSimplified);
    EXPECT_EQ(Localise(1), "主场");
}

TEST_F(LocalisationTest, FiguresAreWrittenAsInTheLanguage) {
    using namespace GameUtility;
    const std::pair<SystemLanguage, std::string> cases[] = {
        {SystemLanguage::English, "25,000 2.50m 45% 31/01/2026 31/01"},
        {SystemLanguage::French, "25\u00A0000 2,50m 45\u00A0% 31/01/2026 31/01"},
        {SystemLanguage::German, "25.000 2,50m 45\u00A0% 31.01.2026 31.01."},
        {SystemLanguage::Turkish, "25.000 2,50m %45 31.01.2026 31.01"},
        {SystemLanguage::Japanese, "25,000 2.50m 45% 2026/01/31 01/31"},
    };
    for (auto& [language, expected] : cases) {
        Show(language);
        DateTime day(2026, 1, 31);
        std::string appended;
        Append(appended, 25000, 1);
        EXPECT_EQ(appended + " " + GetScaledNumberString(2'500'000, "0.00") + " " + FormatPercent(0.45f) +
                      " " + FormatDate(day) + " " + FormatDayAndMonth(day),
                  expected);
        EXPECT_EQ(ConvertToNumberWithCommas(25000), appended);
    }
}

TEST_F(LocalisationTest, TheChosenLanguageComesBeforeTheDevices) {
    // The stored choice may be a language's name or its number, here 14. One that means nothing
    // leaves the device's language.
    const std::pair<std::string, SystemLanguage> cases[] = {
        {"Turkish", SystemLanguage::Turkish},
        {"14", SystemLanguage::French},
        {"Klingon", SystemLanguage::English},
    };
    for (auto& [preference, language] : cases) {
        // Going back to English first makes sure that the result comes from the preference and not
        // from the round before.
        Show(SystemLanguage::English);
        Preferences::SetText("Language", preference);
        LogLines duplicates;
        OnStart();
        EXPECT_EQ(CurrentLanguage(), language) << preference;
    }
    EXPECT_TRUE(IsValidLanguage(SystemLanguage::Turkish));
    EXPECT_FALSE(IsValidLanguage(SystemLanguage::Dutch));
    EXPECT_EQ(GetLanguageLocale(SystemLanguage::Catalan), "es");
    EXPECT_EQ(GetLanguageColumnName(SystemLanguage::Dutch), "English");
    EXPECT_EQ(supportedLanguages[5], SystemLanguage::Portuguese);
}

TEST_F(LocalisationTest, ADayWithoutItsYear) {
    const std::pair<SystemLanguage, std::string> cases[] = {
        {SystemLanguage::English, "5 March"},
        {SystemLanguage::German, "5. März"},
        {SystemLanguage::Portuguese, "5 de março"},
        {SystemLanguage::Japanese, "3月5日"},
    };
    for (auto& [language, text] : cases) {
        Show(language);
        EXPECT_EQ(GetMonthDay(DateTime(2026, 3, 5)), text);
    }
    // French writes the first of a month as "1er", unlike its other days.
    Show(SystemLanguage::French);
    EXPECT_EQ(GetMonthDay(DateTime(2026, 1, 1)), "1er janvier");
}

TEST_F(LocalisationTest, TheLongestTranslationTestsLayouts) {
    // The flag is shared and takes effect when tables are loaded. Of the translations of text 1,
    // the Arabic with its vowel marks is longest, with seven characters against the six of
    // "Maison". It has to be off again before TearDown loads English.
    useLongestString = true;
    {
        LogLines duplicates;
        LoadData();
    }
    EXPECT_EQ(Localise(1), "مَلْعَب");
    useLongestString = false;
}

TEST_F(LocalisationTest, BrokenTablesStopTheLoad) {
    Write("Tweets", "ID,English\nVAV_Tweet_1,yes\nVAV_Tweet_x,no\n");
    LogLines duplicates;
    try {
        LoadData();
        // This is reached only if the load did not throw.
        FAIL();
    } catch (const std::runtime_error& error) {
        EXPECT_THAT(error.what(), HasSubstr("Tweets.csv:3: No number at the end of VAV_Tweet_x"));
    }
    // Rows before the broken one have been taken over already, so a failed load leaves part of the
    // new table in use.
    EXPECT_EQ(Localise("VAV_Tweet_", 1), "yes");
    std::filesystem::remove(folder + "Tweets.csv");
    EXPECT_THROW(LoadData(), std::runtime_error);
}

TEST_F(LocalisationTest, TheCountryTagIsReplacedOrAdded) {
    std::string sent;
    std::vector<std::string> tags = {"title.Country_3", "Language_English"};
    services.sendCountryTag = [&](const std::string& tag) { sent = tag; };
    // The lambda returns a reference, so the tag is changed in this list and not in a copy.
    services.profileTags = [&]() -> auto& { return tags; };
    UpdateCountryTag(Nationality::Country(12));
    EXPECT_EQ(sent, "Country_12");
    // Only the part from "Country_" on is replaced. What stands before it and the other tags stay.
    EXPECT_THAT(tags, ElementsAre("title.Country_12", "Language_English"));
    tags.clear();
    UpdateCountryTag(Nationality::Country(12));
    EXPECT_THAT(tags, ElementsAre("Country_12"));
}

TEST_F(LocalisationTest, OfGenderedVariantsTheLastIsShown) {
    // A text without a closing tag is left as it is. Otherwise the variants are read in turn, each
    // replacing the one before, until a piece has no usable head: in the third case that is "no
    // head", so "first" remains. Text after the last closing tag is dropped, and blanks around the
    // variant are trimmed.
    const std::pair<std::string_view, std::string_view> cases[] = {
        {"^no > variants", "^no > variants"},
        {"^Subject=Male>He plays</gender> ^Subject=Female> She plays </gender> rest", "She plays"},
        {"^a=b>first</gender>no head</gender>^a=b>third</gender>", "first"},
        {"^a=b>first</gender>^>second</gender>", "first"},
        {"no head</gender>", ""},
        {"^broken>text</gender>", "Error retrieving gender string"},
    };
    // The messages of all cases gather here, so the first and the last line belong to different
    // cases.
    LogLines lines;
    for (auto& [text, shown] : cases)
        EXPECT_EQ(GetGenderText(text), shown) << text;
    EXPECT_EQ(lines.front(), "Warning: Gender Issue: Could not find Subject case reference");
    EXPECT_THAT(lines.back(), HasSubstr("Error: Invalid gender tag format: ^broken>text</gender>"));
    EXPECT_THROW(GetGenderText("^a=b text</gender>"), std::invalid_argument);
}
