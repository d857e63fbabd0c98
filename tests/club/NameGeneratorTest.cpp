/*
 * Checks that a name can be made for any country, that a seed gives a fixed name and that blocked
 * names are refused. MakeNames builds a small database whose entries reveal which list a name came
 * from, so the tests can see when a country borrows the names of another. Log lines are collected
 * as well, because a missing list is reported there and the generator then falls back to the seed.
 */
#include "club/NameGenerator.h"

#include "club/PeopleDatabases.h"
#include "platform/base/Text.h"
#include "tests/LogLines.h"

#include <gtest/gtest.h>

namespace {

using enum Nationality::Country;

// The names show their country, such as "Spain1" and "Spain3".
NamesDatabase MakeNames() {
    // With three first names and a single surname per list, the digit in a result shows which
    // first name was picked, and the surname shows its list. The countries left out here have to
    // borrow from these lists.
    NamesDatabase names;
    for (Nationality::Country country : {Albania,     Angola,        Argentina,
                                         Armenia,     Australia,     Austria,
                                         Belgium,     Bhutan,        BosniaandHerzegovina,
                                         Brazil,      Bulgaria,      Burma,
                                         Cambodia,    China,         Colombia,
                                         Croatia,     CzechRepublic, Denmark,
                                         Egypt,       England,       Estonia,
                                         Ethiopia,    Finland,       France,
                                         Georgia,     Germany,       Greece,
                                         HongKong,    Hungary,       Iceland,
                                         India,       Indonesia,     Iran,
                                         Ireland,     Israel,        Italy,
                                         Jamaica,     Japan,         Kazakhstan,
                                         Kenya,       Kiribati,      Latvia,
                                         Lithuania,   Malaysia,      Mexico,
                                         Mongolia,    Morocco,       Nepal,
                                         Netherlands, NewZealand,    Niger,
                                         NorthKorea,  Norway,        Pakistan,
                                         Philippines, Poland,        Portugal,
                                         Romania,     Russia,        Scotland,
                                         Serbia,      Slovakia,      Slovenia,
                                         SouthAfrica, SouthKorea,    Spain,
                                         SriLanka,    Sweden,        Switzerland,
                                         Thailand,    Turkey,        Turkmenistan,
                                         Tuvalu,      Ukraine,       Uruguay,
                                         USA,         Venezuela,     Vietnam}) {
        std::string name = NameOf(country);
        names.nationalityNameEntries.push_back(
            {.country = country, .maleFirstNames = {name + "1", name + "2", name + "3"}, .surnames = {name}});
    }
    return names;
}
}

TEST(NameGeneratorTest, EveryCountryHasNames) {
    NamesDatabase names = MakeNames();
    LogLines lines;
    // Count itself is included, so even a value that is no country must get a name.
    for (int32_t i = 0; i <= Number(Count); i++) {
        auto country = static_cast<Nationality::Country>(i);
        // Some countries draw from several lists, and a single seed would reach just one of the
        // choices. Getting the seed back would mean that no name was found.
        for (const char* seed : {"Ana", "Bo", "Cy", "Di", "Ed", "Flo"})
            EXPECT_NE(NameGenerator(names).GetFullName(seed, country), seed) << NameOf(country);
    }
    // Holds for the whole loop: no country asked for a list that is missing.
    EXPECT_EQ(lines, std::vector<std::string>());
    // Having a list isn't enough to use it: Colombia has one above but takes Spanish names,
    // whereas Iceland uses its own.
    const std::pair<Nationality::Country, std::string> shared[] = {
        {Wales, "England"},  {Bermuda, "England"}, {Syria, "Egypt"}, {Peru, "Spain"},
        {Colombia, "Spain"}, {Iceland, "Iceland"}, {Guam, "USA"},    {Nigeria, "Niger"}};
    for (auto& [country, list] : shared)
        EXPECT_TRUE(NameGenerator(names).GetFullName("Ana", country).ends_with(" " + list))
            << NameOf(country);
}

// Generated names aren't stored, so the same seed must always give the same name.
TEST(NameGeneratorTest, TheSameSeedGivesTheSameName) {
    NamesDatabase names = MakeNames();
    NameGenerator generator(names);
    // The seeds' first draws: Ana 0.801, 0.044; Bo 0.591, 0.229, 0.336, 0.699; Cy 0.075, 0.839; Di 0.259,
    // 0.878, 0.421. The first draw also picks the names from the lists.
    struct Case {
        const char* seed;
        Nationality::Country country;
        const char* name;
    };
    // The draw is scaled to the last index and rounded. For Di 0.259 * 2 = 0.518 gives index 1 and
    // so "Kenya2"; for Ana 0.801 * 2 = 1.602 gives index 2 and "England3". First name and surname
    // can come from different lists, as in "Turkey1 Greece".
    const Case cases[] = {
        {"Ana", England, "England3 England"}, {"Ana", Scotland, "England3 England"},
        {"Ana", UK, "England3 Scotland"},     {"Bo", SaintKittsandNevis, "France2 Jamaica"},
        {"Cy", Cyprus, "Turkey1 Greece"},     {"Di", Suriname, "Kenya2 Netherlands"},
    };
    for (const Case& row : cases)
        EXPECT_EQ(NameGenerator(names).GetFullName(row.seed, row.country), row.name) << NameOf(row.country);
}

TEST(NameGeneratorTest, NobodyIsNamedLikeWhoIsBlocked) {
    NamesDatabase names;
    // An entry with a surname blocks that full name, regardless of case. One with an empty surname
    // blocks the first name together with any surname, so "Zed Miller" is refused too.
    names.blockedNames = {{"Abe", "Cole"}, {"Zed", ""}};
    NameGenerator generator(names);
    EXPECT_FALSE(generator.ValidateName("ABE", "cole"));
    // Names are compared whole: "Coles" merely begins with a blocked surname.
    EXPECT_TRUE(generator.ValidateName("Abe", "Coles"));
    EXPECT_FALSE(generator.ValidateName("zed", ""));
    EXPECT_FALSE(generator.ValidateName("Zed", "Miller"));

    LogLines lines;
    // With empty lists the seed itself comes back as the name, and two lines are logged.
    EXPECT_EQ(generator.GetFullName("Ana", Spain), "Ana") << "without any names";
    EXPECT_EQ(lines.size(), 2u);
}
