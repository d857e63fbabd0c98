#include "club/FootballStats.h"

#include "platform/base/EngineRandom.h"
#include "platform/base/RandomUtility.h"
#include "platform/base/Text.h"

namespace {

using Names = std::span<const std::string_view>;

// Towns that are on no map, so that no club of the game is one that exists. Repeated entries come up more often.
// clang-format off
constexpr std::string_view ukTowns[] = {
    "Saltmere", "Ravensholt", "Port Alder", "Kestrel Bay", "Thornwick", "Copperstow", "Fernhaven",
    "Ambercliff", "Elderhaven", "Larchgate", "Otterness", "Heronwell", "Bramcombe", "Coldharrow",
    "Silverholt", "Oakenmere", "Brindlewick", "Merrowdale", "Dunmarsh", "Wychhaven", "Lanternhill",
    "Gullsport", "Cindermoor", "Quarrybank", "Fogmouth", "Tarnholme", "Stagwell", "Rookminster",
    "Appleness", "Driftwood Bay", "Millrace", "Foxhollow", "Hollinmoor", "Skylark Hill", "Wrenminster",
    "Grimsholt", "Candlewick", "Ironcombe", "Pebbleness", "Marlowgate", "Juniper Cross", "Windlass",
    "Sorrelby", "Tallowford", "Beaconhurst", "Harrowmere", "Withergill", "Nettlecombe", "Puffin Rock",
    "Drumbeck", "Ashenport", "Swanmoor", "Barleywick", "Lowtide", "Emberley", "Gorsehaven", "Stormgate",
    "Kingfisher End", "Mossminster", "Flintcombe", "Glenskarrow", "Strathorran", "Inverbrack", "Kirkmorven",
    "Dunfallow", "Loch Harran", "Balnarrow", "Craigmoran", "Auchenlarig", "Port Skerrow", "Abercorrie",
    "Invermallan", "Lochbrannoch", "Glenfernie", "Llanferwyn", "Abergwern", "Pentrebryn", "Caermorfa",
    "Trefalon", "Llynderw", "Cwmhelyg", "Porthgarw"};
constexpr std::string_view portugalTowns[] = {
    "Vila Garça", "Porto Lontra", "Serra Clara", "Montecoral", "Ribalume", "Vale da Coruja", "Areia Mansa",
    "Pedralva Sol", "Fontelobo", "Vila Andorinha", "Castrofalcão", "Rio Cotovia"};
constexpr std::string_view franceTowns[] = {
    "Montlierre", "Belverger", "Fontaubier", "Valclairet", "Roche-Perdrix", "Hautelierre", "Port-Alouette",
    "Clairsource", "Valbrunet", "Saint-Aubriac", "Montrossignol", "Beauruisseau", "Côte-Merle",
    "Villeprune", "Grandérable", "Valmésange"};
constexpr std::string_view germanyTowns[] = {
    "Rabenfurt", "Kupferhafen", "Silberbrück", "Falkenau Süd", "Sternmoor", "Eichenhafen", "Wolkenstedt",
    "Hirschfurt", "Lindenmoor", "Birkenhafen", "Grünwalden", "Winterbrück", "Dachsberg Ost", "Ottertal",
    "Morgenfeld", "Sturmhafen"};
constexpr std::string_view italyTowns[] = {
    "Montesereno", "Valdorata", "Pietrachiara", "Borgolume", "Castelvento", "Torrelupa", "Portolontra",
    "Fontevolpe", "Roccafalco", "Collegrillo", "Vallambra", "Pontemerlo", "Montecorvo Alto",
    "Riva Allodola", "Campodoro Sud", "Isolachiara"};
constexpr std::string_view brazilTowns[] = {
    "Vila Tucano", "Porto Jandaia", "Serra Guará", "Lagoa Encantada", "Rio Lontra", "Campo Ipê",
    "Arara do Sul", "Barra Jaçanã", "Pedra do Lobo", "Monte Sabiá", "Ribeirão Tatu", "Nova Garoa",
    "Praia Colibri", "Mata Clara"};
constexpr std::string_view spainTowns[] = {
    "Villaceniza", "Puerto Garza", "Monteluz", "Valdezorro", "Peñasola", "Fuentelince", "Rioalondra",
    "Campoluna", "Torrenutria", "Santa Brisa", "Almendraz", "Costa Grulla", "Valdelobos", "Mirazul",
    "Peñagrís", "Villahalcón"};
constexpr std::string_view japanTowns[] = {
    "Hoshigawa Bay", "Tsukimori", "Kazehama", "Yukinoura", "Kitsunegawa", "Tsuruhama", "Morikaze",
    "Akanezaki", "Hotaruno", "Namishiro"};
constexpr std::string_view ukTeams[] = {
    "{0} Gophers", "{0} Ham", "{0} FC", "{0} FC", "{0} FC", "{0} FC", "{0} AFC", "{0} Sporting",
    "{0} Best XI", "{0} CF", "{0} Athletic", "{0} Athletic", "{0} Athletic", "{0} Athletic", "{0} Hotspur",
    "{0} Villa", "{0} City", "{0} City", "{0} City", "{0} City", "{0} Albion", "{0} Albion", "{0} Seagulls",
    "{0} Wanderers", "{0} Lads", "{0} Rams", "{0} Utd", "{0} Utd", "{0} Utd", "{0} Utd", "{0} Town",
    "{0} Town", "{0} Town", "{0} Town FC", "{0} Town FC", "{0} Town FC", "{0} Rovers", "{0} F.C.",
    "{0} F.C.", "{0} F.C.", "{0} Wednesday", "{0} Nomads", "{0} Rangers", "{0} Celtic", "{0} Hibernian",
    "{0} Royals", "{0} County", "{0} County", "{0} Park", "{0} Park", "{0} Forest", "{0} Spartans",
    "{0} Eagles", "{0} Sport", "{0} United", "{0} United", "{0} United", "{0} United", "{0} United"};
constexpr std::string_view portugalTeams[] = {
    "{0} FC", "FC{0}", "Sporting de {0}", "{0} Sporting", "Atletico de {0}", "Desportivo de {0}",
    "{0} F.C.", "F.C. {0}"};
constexpr std::string_view franceTeams[] = {
    "FC {0}", "{0} FC"};
constexpr std::string_view germanyTeams[] = {
    "FC {0}"};
constexpr std::string_view italyTeams[] = {
    "Inter {0}", "FC {0}", "{0} FC", "A.S. {0}", "A.C. {0}"};
constexpr std::string_view brazilTeams[] = {
    "FC {0}", "{0} FC", "RCD {0}", "{0} CF"};
constexpr std::string_view spainTeams[] = {
    "FC {0}", "{0} FC", "RCD {0}", "{0} CF"};
constexpr std::string_view japanTeams[] = {
    "FC{0}", "{0}FC"};
constexpr std::string_view stadiumNames[] = {
    "Old County Park", "Blenheim Road Stadium", "Ondavel Stadium", "Estadio da Cor", "El Dragone Stadium",
    "Superstars Mega Bowl", "World Soccer Arena", "Blarney Road"};
constexpr std::string_view managerFirstNames[] = {
    "Bob", "Laurence", "Eric", "Harry", "Dougie", "Martin", "Alex", "Hector", "Rolando", "Max", "Harry",
    "Luke", "Billy", "Jose", "Juan", "Mauricio", "Frank", "Steven", "Mark", "Sam", "Ron"};
constexpr std::string_view managerLastNames[] = {
    "Thomas", "Lloyd", "Cooper", "Hunter", "Macdonald", "Kennedy", "Harris", "Morillo", "Almeida", "Dumont",
    "Chapman", "Finlay-Maxwell", "Clark", "Murphy", "Harley", "Kent", "Windsor", "Smith", "Johnson"};
// clang-format on

struct CountryNames {
    Nationality::Country country;
    Names towns;
    Names teams;
};
constexpr CountryNames countries[] = {
    {Nationality::Country::UK, ukTowns, ukTeams},
    {Nationality::Country::Portugal, portugalTowns, portugalTeams},
    {Nationality::Country::France, franceTowns, franceTeams},
    {Nationality::Country::Germany, germanyTowns, germanyTeams},
    {Nationality::Country::Italy, italyTowns, italyTeams},
    {Nationality::Country::Brazil, brazilTowns, brazilTeams},
    {Nationality::Country::Spain, spainTowns, spainTeams},
    {Nationality::Country::Japan, japanTowns, japanTeams},
};

// All are as likely.
std::string_view Pick(Names inNames) {
    return inNames[static_cast<size_t>(EngineRandom::Range(0, static_cast<int32_t>(inNames.size())))];
}
// The first and the last come up half as often as the others.
template <class Row> const Row& PickInner(std::span<const Row> inRows) {
    return inRows[static_cast<size_t>(
        RandomUtility::GetRandomRange(0, static_cast<int32_t>(inRows.size()) - 1))];
}

std::string GetRandomName(const CountryNames& inNames) {
    std::string name = Text::Fill(Pick(inNames.teams), {Pick(inNames.towns)});
    return Text::Length(name) < 17 ? name : std::string(Pick(inNames.towns));
}

}

std::string FootballStats::GetRandomName() { return ::GetRandomName(countries[0]); }

std::string FootballStats::GetRandomName(Nationality::Country& outNationality) {
    const CountryNames& names = PickInner<CountryNames>(countries);
    outNationality = names.country;
    return ::GetRandomName(names);
}

std::string FootballStats::GetRandomTownName() { return std::string(Pick(ukTowns)); }

std::string FootballStats::GetRandomStadiumName() { return std::string(Pick(stadiumNames)); }

std::string FootballStats::GetRandomManagerName() {
    return fmt::format("{} {}", PickInner<std::string_view>(managerFirstNames),
                       PickInner<std::string_view>(managerLastNames));
}
