/*
 * Finds the continent of a country by searching a fixed list for each continent but Europe. Europe
 * is the answer for whatever the lists don't hold, so a country left out of them counts as
 * European. The portrait database uses the result to choose the heads that are common in a region.
 */
#include "club/Nationality.h"

#include "club/PeopleDatabases.h"
#include "data/Databases.h"
#include "data/Localisation.h"
#include "platform/base/Log.h"
#include "platform/ui/Dropdown.h"
#include "platform/ui/Label.h"

namespace Nationality {

namespace {

using enum Country;

// clang-format off
constexpr Country africa[] = {
    Algeria, Angola, Benin, Botswana, Burkina, BurkinaFaso, Burundi, Cameroon, CapeVerde,
    CentralAfricanRepublic, Chad, Comoros, Congo, CongoDemocraticRepublicof, Djibouti, Egypt,
    EquatorialGuinea, Eritrea, Ethiopia, Gabon, Gambia, Ghana, Guinea, GuineaBissau, IvoryCoast,
    Kenya, Lesotho, Liberia, Libya, Madagascar, Malawi, Mali, Mauritania, Mauritius, Morocco,
    Mozambique, Namibia, Niger, Nigeria, Rwanda, SaoTomeandPrincipe, Senegal, Seychelles, SierraLeone,
    Somalia, SouthAfrica, SouthSudan, Sudan, Swaziland, Tanzania, Togo, Tunisia, Uganda, Zambia,
    Zimbabwe};
// Countries that lie on two continents are decided here: Russia and Turkey count as Asian, whereas
// Cyprus is in no list and so counts as European.
constexpr Country asia[] = {
    Afghanistan, Armenia, Azerbaijan, Bahrain, Bangladesh, Bhutan, Brunei, Burma, Cambodia, China,
    EastTimor, Georgia, HongKong, India, Indonesia, Iran, Iraq, Israel, Japan, Jordan, Kazakhstan,
    Kuwait, Kyrgyzstan, Laos, Lebanon, Malaysia, Maldives, Mongolia, Nepal, NorthKorea, Oman,
    Pakistan, Palestine, Philippines, Qatar, Russia, RussianFederation, SaudiArabia, Singapore,
    SouthKorea, SriLanka, Syria, Tajikistan, Thailand, Turkey, Turkmenistan, UnitedArabEmirates,
    Uzbekistan, Vietnam, Yemen};
// Includes Central America and the Caribbean.
constexpr Country northAmerica[] = {
    AntiguaandBarbuda, Aruba, Bahamas, Barbados, Belize, Canada, CaymanIslands, CostaRica, Cuba,
    Dominica, DominicanRepublic, ElSalvador, Greenland, Grenada, Guatemala, Haiti, Honduras, Jamaica,
    Mexico, Montserrat, Nicaragua, Panama, PuertoRico, SaintKittsandNevis, SaintLucia,
    SaintVincentandtheGrenadines, TrinidadandTobago, UnitedStates, USA, Curacao, Bermuda};
constexpr Country oceania[] = {
    Australia, Fiji, Guam, Kiribati, MarshallIslands, Micronesia, Nauru, NewCaledonia, NewZealand,
    NorthernMariana, Palau, PapuaNewGuinea, Samoa, SolomonIslands, Tonga, Tuvalu, Vanuatu,
    WallisandFutuna};
constexpr Country southAmerica[] = {
    Argentina, Bolivia, Brazil, Chile, Colombia, Ecuador, FrenchGuiana, Guyana, Paraguay, Peru,
    Suriname, Uruguay, Venezuela};
// clang-format on

}

// The lists are searched in order and the first that holds the country wins, so a country should
// stand in one list only.
Continent GetContinentForCountry(Country inCountry) {
    static constexpr std::pair<std::span<const Country>, Continent> continents[] = {
        {africa, Continent::Africa},
        {asia, Continent::Asia},
        {northAmerica, Continent::NorthAmerica},
        {oceania, Continent::Oceania},
        {southAmerica, Continent::SouthAmerica}};
    for (auto& [countries, continent] : continents)
        if (std::ranges::find(countries, inCountry) != countries.end()) return continent;
    // Only values outside the enum's range of countries are logged. A valid country that is in no
    // list becomes European without a warning, so a new country elsewhere needs a place in one of
    // the lists.
    if (inCountry < Afghanistan || inCountry >= Count)
        Log::Warning("Country isn't paired up to a continent" + NameOf(inCountry));
    return Continent::Europe;
}

}
