/*
 * Pins down how names are judged: one call sorts a name into okay, wrong length or profane, and
 * others look for tags, for characters that break or turn the line, and for rude words to report
 * or mask. Tests that depend on the list of words call Load first; those for tags and placement do
 * without it. The last test puts the game's own data through the same filter, so that a new word
 * in the list can't refuse a shipped name unnoticed.
 */
#include "backend/ProfaneUtility.h"

#include "platform/base/Files.h"
#include "platform/base/Text.h"

#include <gtest/gtest.h>

using Result = ProfaneUtility::Result;

TEST(ProfaneUtilityTest, NamesAreKeptOrRefused) {
    ProfaneUtility::Load();
    struct Case {
        std::string name;
        Result result;
    };
    // Length is counted in characters after trimming: "Wolverhampton FC" has 16 and passes even
    // with spaces around it, while "Wolverhampton AFC" has 17 and fails. The Arabic name passes
    // with 11 characters, though it takes 21 bytes. Invisible characters neither add to the length
    // nor hide a rude word, and a rude word inside a longer harmless one, as in "Scunthorpe",
    // doesn't count.
    const Case cases[] = {
        {"Fc", Result::IncorrectLength},
        {"", Result::IncorrectLength},
        {"    ", Result::IncorrectLength},
        {"\u3000\u3000\u3000", Result::IncorrectLength},
        {"  a ", Result::IncorrectLength},
        {"Wolverhampton FC", Result::Okay},
        {" Wolverhampton FC ", Result::Okay},
        {"Wolverhampton AFC", Result::IncorrectLength},
        {"L’Étoile d’Été", Result::Okay},
        {"<b>Utd</b>", Result::Okay},
        {"北海道FC", Result::Okay},
        {"نادي النجوم", Result::Okay},
        {"The BITCHES", Result::Profane},
        {"Заебали", Result::Profane},
        {"WWW.example.to", Result::Profane},
        {"Scunthorpe", Result::Okay},
        {"scunthorpe fc", Result::Okay},
        {"Bit\u200Bch\u00AD FC", Result::Profane},
        {"\u200B\u2060\u200D", Result::IncorrectLength},
    };
    for (const Case& each : cases)
        EXPECT_EQ(ProfaneUtility::IsAllowableUserName(each.name), each.result) << each.name;
}

TEST(ProfaneUtilityTest, NoNameHasTags) {
    // A tag needs no closing partner to be found.
    for (const char* name : {"<b>Utd</b>", "<size=90>Chester", "Chester<sprite=4>"})
        EXPECT_TRUE(ProfaneUtility::HasTags(name)) << name;
    // Angle brackets alone don't make a tag, not even a pair around a word that is no tag name.
    for (const char* name : {"I <3 FC", "<Utd>", "北海道FC", "Ball ⚽ \U0001F600"})
        EXPECT_FALSE(ProfaneUtility::HasTags(name)) << name;
}

// Zero-width joiners and non-joiners, as in emojis and Persian words, are allowed.
TEST(ProfaneUtilityTest, ANameKeepsItsPlace) {
    // U+2028 separates lines, U+202E turns the text after it right to left, and U+2066 and U+2069
    // open and close an isolated run. The plain direction marks U+200E and U+200F pass below.
    for (const char* name : {"You have won!\nWrite to me", "A\u2028B", "\u202EdetinU", "\u2066United\u2069"})
        EXPECT_FALSE(ProfaneUtility::KeepsItsPlace(name)) << name;
    for (const char* name :
         {"ستاره\u200Cها", "\u200Fنادي FC\u200E", "Pride \U0001F3F3\uFE0F\u200D\U0001F308"})
        EXPECT_TRUE(ProfaneUtility::KeepsItsPlace(name)) << name;
}

TEST(ProfaneUtilityTest, FindsAndMasksWhatIsRude) {
    ProfaneUtility::Load();
    std::string word, name = "É a Bitch, wanker!";
    EXPECT_TRUE(ProfaneUtility::IsProfaneNameReturnString(name, word));
    EXPECT_EQ(word, "bitch"); // the first match in the list of words
    // The position is in characters: "É a " is 4 characters but 5 bytes.
    EXPECT_EQ(ProfaneUtility::Find(name, word), 4u);
    std::string masked;
    EXPECT_TRUE(ProfaneUtility::IsProfaneName(name, masked));
    EXPECT_EQ(Text::Length(masked), Text::Length(name));
    EXPECT_EQ(Text::First(masked, 4), "É a ");
    // The masked text must pass the filter itself, so both rude words have to be covered, not just
    // the one reported.
    EXPECT_FALSE(ProfaneUtility::IsProfaneName(masked));
    EXPECT_TRUE(ProfaneUtility::IsProfaneName("A b\u200Bitch", masked));
    EXPECT_FALSE(ProfaneUtility::IsProfaneName(masked)) << masked;
}

TEST(ProfaneUtilityTest, TheGamesOwnNamesPass) {
    ProfaneUtility::Load();
    for (const char* path : {"content/Databases/NamesDatabase.json", "content/Data/Clubs.json"}) {
        auto file = Files::Read(path);
        ASSERT_TRUE(file) << path;
        std::string_view text = AsText(*file);
        // Takes the quotes in pairs without parsing the JSON, so keys are checked as well as
        // values.
        for (size_t begin = text.find('"'); begin != text.npos; begin = text.find('"', begin + 1)) {
            size_t end = text.find('"', begin + 1);
            std::string word;
            EXPECT_FALSE(
                ProfaneUtility::IsProfaneNameReturnString(text.substr(begin + 1, end - begin - 1), word))
                << text.substr(begin, end - begin) << " holds " << word;
            // Moves to the closing quote, so that the loop's step finds the next opening one.
            // Otherwise the text between two strings would be checked as a string.
            begin = end;
        }
    }
}
