/*
 * Makes up a full name from a seed and a nationality, and checks names against a list of blocked
 * people. A nationality is first turned into the country whose names to use, by two tables: one
 * for countries that borrow another's names, one for those that mix several. The surname and the
 * first name each get their own draw, so they can come from different countries. Everything random
 * derives from the hash of the seed, so the order of the draws is part of the result.
 */
#include "club/NameGenerator.h"

#include "club/PeopleDatabases.h"
#include "data/DebugUtility.h"
#include "data/DesignData.h"
#include "platform/base/ExtensionMethodsUtility.h"
#include "platform/base/Text.h"

namespace {

using enum Nationality::Country;
using Country = Nationality::Country;

// Countries without names of their own, and the country whose names they use.
struct SharedNames {
    Country country;
    // DrawList returns this country directly and doesn't look it up in the tables again.
    Country names;
};
// clang-format off
constexpr SharedNames sharedNames[] = {
    {CapeVerde, Angola}, {EquatorialGuinea, Angola}, {GuineaBissau, Angola}, {Mozambique, Angola},
    {Namibia, Angola}, {SaoTomeandPrincipe, Angola},
    {FaroeIslands, Denmark}, {Greenland, Denmark},
    {Algeria, Egypt}, {Bahrain, Egypt}, {Chad, Egypt}, {Comoros, Egypt}, {Djibouti, Egypt}, {Eritrea, Egypt},
    {Iraq, Egypt}, {Jordan, Egypt}, {Kuwait, Egypt}, {Lebanon, Egypt}, {Libya, Egypt}, {Mauritania, Egypt},
    {Oman, Egypt}, {Palestine, Egypt}, {Qatar, Egypt}, {SaudiArabia, Egypt}, {Somalia, Egypt}, {Syria, Egypt},
    {Tunisia, Egypt}, {UnitedArabEmirates, Egypt}, {Yemen, Egypt},
    {Belize, England}, {Dominica, England}, {Guyana, England}, {SaintLucia, England},
    {SaintVincentandtheGrenadines, England}, {Scotland, England}, {Wales, England},
    {Benin, France}, {Burkina, France}, {BurkinaFaso, France}, {Cameroon, France}, {Congo, France},
    {FrenchGuiana, France}, {Gabon, France}, {Haiti, France}, {Luxembourg, France}, {Madagascar, France},
    {Mauritius, France}, {Monaco, France}, {NewCaledonia, France}, {Vanuatu, France},
    {WallisandFutuna, France},
    {Liechtenstein, Germany},
    {Bangladesh, India}, {Maldives, India},
    {Afghanistan, Iran},
    {SanMarino, Italy}, {VaticanCity, Italy},
    {AntiguaandBarbuda, Jamaica}, {Barbados, Jamaica}, {CaymanIslands, Jamaica}, {Grenada, Jamaica},
    {Liberia, Jamaica}, {Montserrat, Jamaica}, {PapuaNewGuinea, Jamaica}, {Samoa, Jamaica},
    {TrinidadandTobago, Jamaica},
    {CongoDemocraticRepublicof, Kenya}, {Rwanda, Kenya}, {Senegal, Kenya}, {SierraLeone, Kenya},
    {SouthSudan, Kenya}, {Sudan, Kenya}, {Swaziland, Kenya}, {Tanzania, Kenya}, {Togo, Kenya},
    {Uganda, Kenya}, {Zambia, Kenya}, {Zimbabwe, Kenya},
    {Brunei, Malaysia},
    {Burundi, Niger}, {Gambia, Niger}, {Ghana, Niger}, {Lesotho, Niger}, {Nigeria, Niger},
    {NorthernMariana, Philippines},
    {EastTimor, Portugal},
    {Moldova, Romania},
    {Azerbaijan, Russia}, {Belarus, Russia}, {Kyrgyzstan, Russia}, {RussianFederation, Russia},
    {Uzbekistan, Russia},
    {Montenegro, Serbia},
    {Botswana, SouthAfrica},
    {Andorra, Spain}, {Bolivia, Spain}, {Chile, Spain}, {Colombia, Spain}, {CostaRica, Spain}, {Cuba, Spain},
    {DominicanRepublic, Spain}, {Ecuador, Spain}, {ElSalvador, Spain}, {Guatemala, Spain}, {Honduras, Spain},
    {Nicaragua, Spain}, {Panama, Spain}, {Paraguay, Spain}, {Peru, Spain}, {PuertoRico, Spain},
    {Laos, Thailand},
    {Tajikistan, Turkmenistan},
    {Fiji, Tuvalu}, {Micronesia, Tuvalu}, {Nauru, Tuvalu}, {Palau, Tuvalu}, {SolomonIslands, Tuvalu},
    {Tonga, Tuvalu},
    {Guam, USA}, {UnitedStates, USA},
};
// clang-format on

// Countries with names from several countries. `chance` is that of the first; others share the rest evenly.
struct MixedNames {
    Country country;
    // Between 0 and 1 unless it is `coin`. Suriname's 0.33 gives Dutch names in 33% of draws, and
    // Indian and Kenyan ones in 33.5% each.
    float chance; // `coin`: both are equally likely
    Country first;
    Country second;
    // Count means that there is no third country. A row with `coin` uses only the first two.
    Country third = Count;
};
// Lies outside the range of real chances, so it can't be mistaken for one. The exact comparison in
// DrawList works because the rows hold this very value.
constexpr float coin = -1;
constexpr MixedNames mixedNames[] = {
    {Aruba, coin, Netherlands, Colombia},
    {Bahamas, coin, England, Jamaica},
    {Canada, 0.7f, England, France},
    {CentralAfricanRepublic, coin, Kenya, France},
    {Cyprus, coin, Turkey, Greece},
    {Guinea, coin, France, Niger},
    {HongKong, 0.6f, China, HongKong},
    {IvoryCoast, coin, France, Niger},
    {Macedonia, coin, Albania, Turkey},
    {Malawi, coin, Niger, Jamaica},
    {Mali, coin, France, Niger},
    {Malta, coin, England, Italy},
    {MarshallIslands, coin, England, Tuvalu},
    {Mexico, coin, Mexico, Spain},
    {NewZealand, 0.25f, NewZealand, Australia},
    {SaintKittsandNevis, 0.25f, Ireland, France, Jamaica},
    {Seychelles, 0.75f, France, England},
    {Singapore, 0.75f, China, Malaysia},
    {Suriname, 0.33f, Netherlands, India, Kenya},
    {UK, 0.75f, England, Scotland},
    {Uruguay, 0.75f, Spain, Uruguay},
    {Venezuela, 0.75f, Spain, Venezuela},
};

// Draws whose names to use, which can differ between people of the same country.
Country DrawList(Country inNationality, SeededRandom& ioRandom) {
    using RandomUtility::GetCoinFlip;
    // Values after Zimbabwe in the enum get English names before the tables are searched, so a row
    // for such a country would have no effect.
    if (inNationality > Zimbabwe) return England;
    // Shared names take nothing from the generator, whereas mixed ones do. Moving a country from
    // one table to the other can therefore change the names that existing seeds give.
    for (const SharedNames& shared : sharedNames)
        if (shared.country == inNationality) return shared.names;
    auto* mixed = std::ranges::find(mixedNames, inNationality, &MixedNames::country);
    // A country in neither table uses its own names. One that mixes its own with others, such as
    // Mexico, lists itself in its row.
    if (mixed == std::end(mixedNames)) return inNationality;
    if (mixed->chance == coin) return GetCoinFlip(ioRandom) ? mixed->first : mixed->second;
    // For Canada, a roll of 0.5 is below 0.7 and gives English names, while 0.8 gives French ones.
    if (RandomUtility::GetRandom01(ioRandom) < mixed->chance) return mixed->first;
    if (mixed->third == Count) return mixed->second;
    return GetCoinFlip(ioRandom) ? mixed->second : mixed->third;
}

}

// Either switch is enough: the one in the design data or the local override.
bool NameGenerator::IsUsed() {
    return PlayFabInterfaces::DesignData::Instance().useGeneratedPersonData ||
           GameUtility::localUseGeneratedPersonDataOveride;
}

std::string NameGenerator::GetFullName(std::string_view inSeed, Country inNationality) const {
    int32_t seed = Text::Hash(inSeed);
    SeededRandom random(seed);
    // The surname's country is drawn before the first name's, from the same generator. Swapping
    // these two lines would give other names to existing seeds in countries with mixed names.
    auto* surnames = mNames.FindNamesForCountry(DrawList(inNationality, random));
    auto* firstNames = mNames.FindNamesForCountry(DrawList(inNationality, random));
    // Both lists are needed, since half a name would be of no use; the caller gets its seed back
    // as the name instead.
    if (!surnames || !firstNames || surnames->surnames.empty() || firstNames->maleFirstNames.empty())
        return std::string(inSeed);
    // The hash picks the element from each list, and `random` only decides which country's list
    // that is.
    return ExtensionMethodsUtility::GetRandomElement(firstNames->maleFirstNames, seed) + " " +
           ExtensionMethodsUtility::GetRandomElement(surnames->surnames, seed);
}

// Upper and lower case don't matter. An entry with only a first name blocks it with every last
// name; one with both blocks just that pair, so others with the same first name still pass.
bool NameGenerator::ValidateName(std::string_view inFirstName, std::string_view inLastName) const {
    return std::ranges::none_of(mNames.blockedNames, [&](const NamesDatabase::BlockedName& blocked) {
        return Text::EqualsIgnoringCase(blocked.firstName, inFirstName) &&
               (blocked.lastName.empty() || Text::EqualsIgnoringCase(blocked.lastName, inLastName));
    });
}
