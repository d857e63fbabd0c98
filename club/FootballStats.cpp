/*
 * Puts names together at random from fixed lists of patterns, towns and people's names. A club's
 * name joins a pattern and a town out of one row of `countries`, so both belong to the same
 * country, and falls back to a bare town when the result is too long. Pick gives all entries the
 * same chance while PickInner favours those in the middle, so the order of a list matters only
 * where PickInner draws from it. Nothing is remembered between calls, so a name can come up again.
 */
#include "club/FootballStats.h"

#include "platform/base/EngineRandom.h"
#include "platform/base/RandomUtility.h"
#include "platform/base/Text.h"

namespace {

using Names = std::span<const std::string_view>;

// Repeated entries come up more often.
// clang-format off
constexpr std::string_view ukTowns[] = {
    "Oakham", "Wrenminster", "Emsworth", "Derby", "Cubley", "Ash Vale", "Camberley", "Godalming",
    "Heathfield", "Uckfield", "Bath", "Birmingham", "Bradford", "Brighton", "Bristol", "Cambridge",
    "Canterbury", "Carlisle", "Chester", "Chichester", "Coventry", "Derby", "Durham", "Ely", "Exeter",
    "Gloucester", "Hereford", "Hull", "Lancaster", "Leeds", "Leicester", "Lichfield", "Lincoln", "Shalford",
    "Islington", "Tottenham", "Barnet", "Stratford", "Chelsea", "Kensington", "Peckham", "Balham", "Tooting",
    "Charlton", "Milwall", "East End", "Brixton", "Wembley", "Walthamstow", "Woolwich", "Melton", "Newcastle",
    "Norwich", "Nottingham", "Oxford", "Peterborough", "Plymouth", "Portsmouth", "Preston", "Ripon",
    "Salford", "Salisbury", "Sheffield", "Southampton", "St Albans", "Stoke", "Sunderland", "Wakefield",
    "Wells", "Westminster", "Winchester", "Wolverhampton", "Worcester", "York", "Bangor", "Cardiff",
    "Newport", "Swansea", "Aberdeen", "Dundee", "Edinburgh", "Glasgow", "Inverness", "Stirling", "Belfast",
    "Londonderry"};
// The clubs' towns are made up, so that no real club's name can come out.
constexpr std::string_view ukClubTowns[] = {
    "Marrowby", "Larkenby", "Snowmere", "Millenby", "Plumstoke", "Quillby", "Badgerby", "Gooseby", "Thistleby",
    "Brackmere", "Cobblewick", "Heronsby", "Mossgarth", "Stagmere", "Lanternby", "Puddlewick", "Wispmoor",
    "Finchwell", "Saltdyke", "Owlminster", "Barrowick", "Mallowby", "Fernstoke", "Copperby", "Otterby",
    "Foxminster", "Gullstoke", "Rookby", "Pennymoor", "Goosehampton"};
constexpr std::string_view portugalClubTowns[] = {
    "Vale do Melro", "Pinhal Claro", "Porto Gaivota", "Serralume", "Azulmar", "Lagoa Mansa"};
constexpr std::string_view franceClubTowns[] = {
    "Valmerle", "Rochebrise", "Saint-Hibou", "Beaurenard", "Clairmouette", "Montloutre"};
constexpr std::string_view germanyClubTowns[] = {
    "Eulenfurt", "Dachshafen", "Kranichau", "Mühlenstern", "Fuchsbrück", "Igelstedt"};
constexpr std::string_view italyClubTowns[] = {
    "Valgufo", "Portoriccio", "Castelgrillo", "Fontemerlo", "Borgotasso", "Rivaluccio"};
constexpr std::string_view brazilClubTowns[] = {
    "Vila Jabuti", "Porto Tamanduá", "Serra Quati", "Lagoa Arara", "Nova Capivara", "Barra Tucum"};
constexpr std::string_view spainClubTowns[] = {
    "Valdegrillo", "Puertolince", "Montetejón", "Fuentebúho", "Riomirlo", "Villaerizo"};
constexpr std::string_view japanClubTowns[] = {
    "星ヶ浜", "月見浦", "風待町", "雪野浜", "狐火沢", "鶴舞浦"};
// Text::Fill puts the town where {0} stands. "{0} United" takes five of the 59 entries and "{0}
// Gophers" one, so United comes up five times as often.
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
    // Names is a view, so a row only points at the arrays above and copies no text.
    Names towns;
    Names teams;
};
// UK has to stay first, as the GetRandomName without a country takes row 0. Place matters for
// PickInner too: of these eight rows, UK and Japan have a chance of 1 in 14 each, the six between
// them 1 in 7.
constexpr CountryNames countries[] = {
    {Nationality::Country::UK, ukClubTowns, ukTeams},
    {Nationality::Country::Portugal, portugalClubTowns, portugalTeams},
    {Nationality::Country::France, franceClubTowns, franceTeams},
    {Nationality::Country::Germany, germanyClubTowns, germanyTeams},
    {Nationality::Country::Italy, italyClubTowns, italyTeams},
    {Nationality::Country::Brazil, brazilClubTowns, brazilTeams},
    {Nationality::Country::Spain, spainClubTowns, spainTeams},
    {Nationality::Country::Japan, japanClubTowns, japanTeams},
};

// All are equally likely.
std::string_view Pick(Names inNames) {
    // Range has to leave out its upper limit here, for the size itself is no valid index. The list
    // mustn't be empty.
    return inNames[static_cast<size_t>(EngineRandom::Range(0, static_cast<int32_t>(inNames.size())))];
}
// The first and the last come up half as often as the others.
template <class Row> const Row& PickInner(std::span<const Row> inRows) {
    // Here the upper limit can come up, hence the size less 1.
    return inRows[static_cast<size_t>(
        RandomUtility::GetRandomRange(0, static_cast<int32_t>(inRows.size()) - 1))];
}

// Allows at most 16 characters for a full name. "Larkenby United" has 15 and stays; "Finchwell
// Wanderers" has 19, so a bare town is returned.
std::string GetRandomName(const CountryNames& inNames) {
    std::string name = Text::Fill(Pick(inNames.teams), {Pick(inNames.towns)});
    // The town is drawn anew, so it needn't be the one that was too long. It isn't measured again:
    // the longest club town, "Porto Tamanduá", has 14 characters, and new ones should stay below
    // 17 as well.
    return Text::Length(name) < 17 ? name : std::string(Pick(inNames.towns));
}

}

std::string FootballStats::GetRandomName() { return ::GetRandomName(countries[0]); }

std::string FootballStats::GetRandomName(Nationality::Country& outNationality) {
    // Row is named because it can't be deduced from an array. The reference points into the static
    // table, so it stays valid.
    const CountryNames& names = PickInner<CountryNames>(countries);
    outNationality = names.country;
    return ::GetRandomName(names);
}

// Derby is listed twice, so it comes up twice as often as York. Clubs don't draw from this list.
std::string FootballStats::GetRandomTownName() { return std::string(Pick(ukTowns)); }

std::string FootballStats::GetRandomStadiumName() { return std::string(Pick(stadiumNames)); }

// First and last name are drawn separately, so any pair can occur. Among the 21 first names, Harry
// stands twice in the inner part and has a chance of 1 in 10, Bob at the start 1 in 40.
std::string FootballStats::GetRandomManagerName() {
    return fmt::format("{} {}", PickInner<std::string_view>(managerFirstNames),
                       PickInner<std::string_view>(managerLastNames));
}
