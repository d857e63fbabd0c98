/*
 * Checks the text functions on UTF-8 input: hashing, lengths and slices, splitting and filling,
 * sorting, case and accents. Many cases hold letters outside ASCII, and several hold bytes that
 * aren't valid UTF-8, which come out as the replacement character U+FFFD.
 */
#include "platform/base/Text.h"

#include <gtest/gtest.h>

TEST(TextTest, TheHashOfATextNeverChanges) {
    const std::pair<std::string_view, int32_t> cases[] = {
        {"", 371857150},      {"a", 372029373},           {"ab", 1093630535},
        {"Ana", -1226284004}, {"John Smith", -230425652}, {std::string_view("a\0b", 3), 372029373},
    };
    for (auto& [text, hash] : cases)
        EXPECT_EQ(Text::Hash(text), hash) << text;
}

// Lengths and positions count UTF-16 units, not bytes or code points. In "a⚽😀b" the ball is one
// unit and the face two, which gives 1 + 1 + 2 + 1 = 5.
TEST(TextTest, LettersCountAsTheServersCountThem) {
    EXPECT_EQ(Text::Length("Ängström"), 8u);
    EXPECT_EQ(Text::Length("a⚽😀b"), 5u);
    EXPECT_EQ(Text::First("Ängström", 3), "Äng");
    EXPECT_EQ(Text::Slice("a😀bc", 3), "bc");
    // Unit 2 is the second half of the face and unit 3 is "b".
    EXPECT_EQ(Text::Slice("a😀bc", 2, 2), "b") << "half a character is left out";
    EXPECT_EQ(Text::Slice("abc", 5), "");
    // The literal is split because b is a hexadecimal digit and would otherwise belong to the
    // escape.
    EXPECT_EQ(Text::Slice("a\xFF"
                          "b",
                          1),
              "\uFFFD"
              "b")
        << "no UTF-8";
}

TEST(TextTest, PiecesAndPlaces) {
    using Texts = std::vector<std::string>;
    EXPECT_EQ(Text::Split("a;;b", ";"), (Texts{"a", "", "b"}));
    EXPECT_EQ(Text::Split(" Real  Mar ", " ", Text::Pieces::NotEmpty), (Texts{"Real", "Mar"}));
    // An empty text still has one piece, the empty one.
    EXPECT_EQ(Text::Split("", ";"), Texts{""});
    EXPECT_EQ(Text::Join(Texts{"a", "b", "c"}, ", "), "a, b, c");
    // What was put in isn't searched again. Otherwise the "1" in "21" would be replaced without
    // end.
    EXPECT_EQ(Text::Replace("1st of 11", "1", "21"), "21st of 2121");
    EXPECT_EQ(Text::Trim(" \t\u3000FC Bern\u00A0\n"), "FC Bern");
    EXPECT_EQ(Text::Trim(" \n"), "");
    // An argument that looks like a placeholder stays as it is, and so do placeholders without an
    // argument.
    EXPECT_EQ(Text::Fill("{1}. {0} {2} {x} {", {"a", "{1}"}), "{1}. a {2} {x} {");
}

TEST(TextTest, NamesSortAsAReaderExpects) {
    // Accents and case decide just between names that are otherwise equal: Ø sorts as O, ß as ss,
    // so Straße comes before Strassen. Comparing neighbours in both directions also shows that the
    // order is symmetric.
    const std::string_view sorted[] = {"Almeida",  "alvarez",      "Álvarez", "Burkina", "BurkinaFaso",
                                       "Ødegaard", "Oduya",        "Šimić",   "Smith",   "Straße",
                                       "Strassen", "UnitedStates", "USA",     "Жуков",   "Яшин"};
    for (size_t i = 1; i < std::size(sorted); i++) {
        EXPECT_TRUE(Text::CompareNames(sorted[i - 1], sorted[i]) < 0) << sorted[i];
        EXPECT_TRUE(Text::CompareNames(sorted[i], sorted[i - 1]) > 0) << sorted[i];
    }
    EXPECT_TRUE(Text::CompareNames("Kane", "Kane") == 0);
}

TEST(TextTest, CaseAndAccents) {
    // The ß stays, as its usual capital form would be two letters.
    EXPECT_EQ(Text::Upper("straße été жук"), "STRAßE ÉTÉ ЖУК");
    EXPECT_EQ(Text::Lower("ÉTÉ Ж1"), "été ж1");
    // The wide N is no accented letter and is kept, though a compatibility decomposition would
    // make it a plain N.
    EXPECT_EQ(Text::RemoveAccents("Čech, Núñez, Ｎ"), "Cech, Nunez, Ｎ");
    EXPECT_EQ(Text::RemoveAccents("\xC3"), "\uFFFD") << "no UTF-8";
    EXPECT_TRUE(Text::EqualsIgnoringCase("ÉTÉ", "été"));
    EXPECT_FALSE(Text::EqualsIgnoringCase("ete", "été"));
    EXPECT_TRUE(Text::ContainsIgnoringCase("The BÄD word", "bäd"));
}
