/*
 * Builds a club's footballers, squad, team and stadium from the databases, the design data and an
 * InventedClub row. The squad comes first: FillSquad deals the footballers out to starters, bench
 * and reserves, and FillTeam then needs those starters to hand out the roles. FillSquad, FillTeam
 * and FillStadium append to lists, so they expect records whose lists are still empty, whereas
 * AddFootballer, FillBench and FillRoles also work on a squad in use. GetOverall is the shared
 * measure of worth that picks both substitutes and role holders.
 */
#include "server/ClubRecords.h"

#include "club/FootballerDatabase.h"
#include "club/FootballerUpgradeDatabase.h"
#include "club/FootballerVisualsDatabase.h"
#include "club/Person.h"
#include "club/SquadUserData.h"
#include "club/TeamLooksDatabases.h"
#include "club/TeamRoles.h"
#include "club/TeamUserData.h"
#include "data/DesignData.h"
#include "data/FootballersDesignData.h"
#include "data/GameStartDesignData.h"
#include "data/StadiumDesignData.h"
#include "match/session/TacticsDatabases.h"
#include "platform/base/GameMaths.h"
#include "server/Rules.h"
#include "stadium/management/StadiumUserData.h"

#include <fmt/format.h>

#include <set>

RECORD_TYPE(InventedClub)

using namespace PlayFabInterfaces;

namespace {

constexpr int32_t balancedMentality = 2;
constexpr int32_t middleOption = 1; // of each strategy

// Puts the town into the pattern of its country. A country without a row, such as England, gets
// the town with " Park" after it, so a town called Ashby there has "Ashby Park".
std::string GetStadiumName(const std::string& inTown, Nationality::Country inCountry) {
    using enum Nationality::Country;
    constexpr struct {
        Nationality::Country country;
        const char* name;
    } names[] = {
        {Spain, "Estadio {}"},       {Argentina, "Estadio {}"},     {Uruguay, "Estadio {}"},
        {Colombia, "Estadio {}"},    {Mexico, "Estadio {}"},        {Portugal, "Estádio {}"},
        {Brazil, "Estádio {}"},      {Italy, "Stadio {}"},          {France, "Stade {}"},
        {Morocco, "Stade {}"},       {Germany, "{}-Stadion"},       {Austria, "{}-Stadion"},
        {Switzerland, "{}-Stadion"}, {Netherlands, "{}-stadion"},   {Sweden, "{}-stadion"},
        {Norway, "{} stadion"},      {Denmark, "{} Stadion"},       {Finland, "{}-stadion"},
        {Poland, "Stadion {}"},      {CzechRepublic, "Stadion {}"}, {Croatia, "Stadion {}"},
        {Serbia, "Stadion {}"},      {Ukraine, "Stadion {}"},       {Romania, "Stadionul {}"},
        {Hungary, "{}-stadion"},     {Turkey, "{} Stadı"},          {Belgium, "Stade {}"},
        {USA, "{} Stadium"},         {Japan, "{} Stadium"},         {SouthKorea, "{} Stadium"},
        {China, "{} Stadium"},       {India, "{} Stadium"},         {Nigeria, "{} Stadium"},
        {Ghana, "{} Stadium"},       {SouthAfrica, "{} Stadium"},   {Egypt, "{} Stadium"},
    };
    // The pattern is only known at run time, so fmt::runtime is needed: fmt otherwise checks
    // format strings while compiling.
    for (auto& row : names)
        if (row.country == inCountry) return fmt::format(fmt::runtime(row.name), inTown);
    return inTown + " Park";
}

const FootballerDatabaseEntry& GetEntry(const FootballerUserData& inFootballer, const Rules& inRules) {
    return inRules.databases.footballerDatabase->GetFootballerData(inFootballer.id);
}

// The best starter in a position that suits the role, or else the best of all.
int32_t FindHolder(TeamRole inRole, const SquadUserData& inSquad, const Rules& inRules) {
    // Pairs compare their first part first, so a starter who fits the role beats one who doesn't,
    // whatever their overalls; the overall only decides between equals. With 70 and fitting
    // against 85 and not fitting, the 70 wins. The result of max_element is dereferenced at once,
    // so the squad must have a starter.
    auto positions = TeamRoleExtension::GetDefaultPositions(inRole);
    auto getWorth = [&](const std::shared_ptr<FootballerUserData>& footballer) {
        const FootballerDatabaseEntry& entry = GetEntry(*footballer, inRules);
        bool fits = std::ranges::any_of(positions, [&](auto position) { return entry.Prefers(position); });
        return std::pair(fits, ClubRecords::GetOverall(*footballer, inRules));
    };
    return (*std::ranges::max_element(inSquad.startingEleven, {}, getWorth))->id;
}

}

// Leaves the shirt and the place in the formation to the caller: AddFootballer and FillSquad set
// them in different ways.
std::shared_ptr<FootballerUserData> ClubRecords::MakeFootballer(int32_t inID, int32_t inSeed,
                                                                const Rules& inRules) {
    const FootballerDatabaseEntry& entry = inRules.databases.footballerDatabase->GetFootballerData(inID);
    auto footballer = std::make_shared<FootballerUserData>();
    footballer->id = inID;
    footballer->seed = inSeed;
    // A visual ID of 1 or more in the database is a fixed look, and the seed then has no effect on
    // it. Otherwise the look is found from the entry and the seed.
    footballer->visualID = entry.visualID >= 1
                               ? entry.visualID
                               : inRules.databases.footballerVisualsDatabase->GetID(entry, inSeed);
    footballer->rarity = entry.rarity;
    // The plain value from the database, before the scale and the upgrades that GetOverall
    // applies.
    footballer->ovr01 = entry.stats.GetStat01(FootballerStats::Stat::Overall);
    footballer->fTrend.assign(3, FootballerUserData::FootballerMatchForm::Standard);
    return footballer;
}

std::shared_ptr<FootballerUserData> ClubRecords::AddFootballer(SquadUserData& ioSquad, int32_t inID,
                                                               int32_t inSeed, const Rules& inRules) {
    // A footballer who is there already keeps his seed, shirt and place; only his count of
    // duplicates goes up, and inSeed is ignored.
    if (auto footballer = ioSquad.GetFootballer(inID)) {
        footballer->dupls++;
        return footballer;
    }
    // Shirts must be unique in the whole squad, so all three lists are collected before the lowest
    // free number is sought. If 1, 2 and 4 are taken, he gets 3.
    std::set<int32_t> shirts;
    for (const auto* list : {&ioSquad.startingEleven, &ioSquad.subFootballers, &ioSquad.reserveFootballers})
        for (const auto& footballer : *list)
            shirts.insert(footballer->shirt);
    auto footballer = MakeFootballer(inID, inSeed, inRules);
    footballer->shirt = 1;
    while (shirts.contains(footballer->shirt))
        footballer->shirt++;
    ioSquad.reserveFootballers.push_back(footballer);
    ioSquad.keptOfferID = -1;
    // May move him, or a better reserve, straight on to the bench if it has a free place. The
    // returned pointer stays good, since the lists share the footballers.
    FillBench(ioSquad, inRules);
    return footballer;
}

void ClubRecords::FillBench(SquadUserData& ioSquad, const Rules& inRules) {
    auto &bench = ioSquad.subFootballers, &reserves = ioSquad.reserveFootballers;
    auto isKeeper = [&](const auto& footballer) {
        return GetEntry(*footballer, inRules).Prefers(FootballerPosition::GoalKeeper);
    };
    // Stops when the bench is full or the reserves have run out, so a small squad may keep free
    // places.
    while (std::ssize(bench) < inRules.Get<DesignData>().subCount && !reserves.empty()) {
        // Asked anew for each place, because the footballer just added may be the goalkeeper. Once
        // there is one, the comparison below turns round and prefers outfield players, so a second
        // goalkeeper comes only if the reserves hold nobody else. With two free places and no
        // goalkeeper on the bench, a keeper of 60 is taken before an outfield player of 80, who
        // then gets the second place. Without any keeper in the reserves all are equal in the
        // first part and the overall decides.
        bool isKeeperWanted = std::ranges::none_of(bench, isKeeper);
        auto best = std::ranges::max_element(reserves, {}, [&](const auto& footballer) {
            return std::pair(isKeeper(footballer) == isKeeperWanted, GetOverall(*footballer, inRules));
        });
        // Copied before the erase, which makes the iterator invalid.
        bench.push_back(*best);
        reserves.erase(best);
    }
}

void ClubRecords::FillSquad(SquadUserData& outSquad,
                            std::vector<std::shared_ptr<FootballerUserData>> inFootballers,
                            const Rules& inRules) {
    const auto& design = inRules.Get<DesignData>();
    auto starters = static_cast<size_t>(design.startingElevenCount);
    auto substitutes = static_cast<size_t>(design.subCount);
    // The order of the list decides everything, so it must follow the slots of the formation. With
    // 11 starters and 7 substitutes, index 10 starts in slot 10 with shirt 11, index 11 is the
    // first substitute with shirt 12, and index 18 the first reserve with shirt 19. A slot of -1
    // means that he doesn't start.
    for (size_t i = 0; i < inFootballers.size(); i++) {
        FootballerUserData& footballer = *inFootballers[i];
        footballer.shirt = static_cast<int32_t>(i) + 1;
        footballer.fPosID = i < starters ? static_cast<int32_t>(i) : -1;
        auto& list = i < starters                 ? outSquad.startingEleven
                     : i < starters + substitutes ? outSquad.subFootballers
                                                  : outSquad.reserveFootballers;
        list.push_back(inFootballers[i]);
    }
}

void ClubRecords::FillTeam(TeamUserData& outTeam, const InventedClub& inClub, const SquadUserData& inSquad,
                           DateTime inFounded, const Rules& inRules) {
    outTeam.name = inClub.name;
    outTeam.managerFirstName = inClub.managerFirstName;
    outTeam.managerLastName = inClub.managerLastName;
    outTeam.managerFullName = inClub.managerFirstName + " " + inClub.managerLastName;
    outTeam.manager = std::make_shared<Person>();
    outTeam.manager->SetFirstName(inClub.managerFirstName);
    outTeam.manager->SetLastName(inClub.managerLastName);
    outTeam.manager->SetCountry(inClub.country);
    outTeam.teamNationality = inClub.country;
    outTeam.creationDateUTD = std::to_string(inFounded.FileTime());

    // Without an entry for the kit, both colours stay as they were.
    if (const auto* kit = inRules.databases.teamKitDatabase->GetEntry(inClub.kit)) {
        outTeam.primaryColor = std::make_shared<ColorClass>(GameUtility::ColorFromHEX(kit->primaryColour));
        outTeam.secondaryColor =
            std::make_shared<ColorClass>(GameUtility::ColorFromHEX(kit->secondaryColour));
    }

    outTeam.mentalityID = balancedMentality;
    for (const Strategy& strategy : inRules.databases.strategiesDatabase->strategies)
        outTeam.strategyData.push_back({.strategyId = strategy.id, .selectedOption = middleOption});
    const auto& start = inRules.Get<GameStartDesignData>();
    outTeam.unlockedHalfTimeTactics = outTeam.halfTimeTactics = start.initialUnlockedHalfTimeTacticIDs;
    outTeam.unlockedPlaystyles = start.initialUnlockedPlaystyleIDs;

    // Drops earlier holders, so that FillRoles chooses every role afresh from the squad given.
    outTeam.teamRoles.reset();
    FillRoles(outTeam, inSquad, inRules);
}

void ClubRecords::FillRoles(TeamUserData& outTeam, const SquadUserData& inSquad, const Rules& inRules) {
    // No starter is expected to have the ID -1, so each role counts as vacant below.
    if (!outTeam.teamRoles) outTeam.teamRoles.emplace().fill(-1);
    for (int32_t role = 0; role < Number(TeamRole::Count); role++) {
        // A reference into the record, so the assignment below stores the new holder. Roles are
        // filled independently, and one starter may hold several.
        int32_t& holder = outTeam.teamRoles->at(static_cast<size_t>(role));
        // A starter keeps the role that he has.
        if (std::ranges::none_of(inSquad.startingEleven,
                                 [&](const auto& each) { return each->id == holder; }))
            holder = FindHolder(static_cast<TeamRole>(role), inSquad, inRules);
    }
}

void ClubRecords::NameStadium(StadiumUserData& outStadium, const std::string& inTown,
                              Nationality::Country inCountry) {
    // All names derive from the town and the country, so a later call with another town replaces
    // them together.
    outStadium.townName = inTown;
    outStadium.stadiumName = GetStadiumName(inTown, inCountry);
    outStadium.theStadiumName = "The " + outStadium.stadiumName;
    outStadium.country = inCountry;
}

void ClubRecords::FillStadium(StadiumUserData& outStadium, const InventedClub& inClub, int32_t inSeed,
                              const Rules& inRules) {
    const auto& design = inRules.Get<StadiumDesignData>();
    NameStadium(outStadium, inClub.town, inClub.country);
    // The levels decide how many stands there are. The other lists must be at least as long, since
    // at() throws when one is shorter.
    for (size_t stand = 0; stand < design.initialLevels.size(); stand++)
        outStadium.sectionData.push_back({.level = design.initialLevels[stand],
                                          .seatingId = design.initialStandIds.at(stand),
                                          .claddingId = design.initialCladdingIds.at(stand),
                                          .roofId = design.initialRoofIds.at(stand)});
    outStadium.pitchData = std::make_shared<StadiumPitchUserData>();
    outStadium.pitchData->id = design.initialPitchId;
    outStadium.seed = inSeed;
    outStadium.presetIndex = design.initialStartingLocations.at(0);
    outStadium.currentRegionGroup = StadiumRegionDatabase::ReigonGroup::A;
    outStadium.unlockedStadiumStyles = inRules.Get<GameStartDesignData>().initialStadiumStyles;
}

float ClubRecords::GetOverall(const FootballerUserData& inFootballer, const Rules& inRules) {
    const FootballerDatabaseEntry& entry = GetEntry(inFootballer, inRules);
    auto scale = static_cast<float>(inRules.Get<FootballersDesignData>().statUIScale);
    // The database has the overall as a fraction, which the scale turns into points; upgrades are
    // added in points afterwards. With a scale of 100, 0.7 and an upgrade worth 3 make 73.
    float overall = entry.stats.GetStat01(FootballerStats::Stat::Overall) * scale;
    if (inFootballer.uLvl > 0)
        overall += static_cast<float>(
            inRules.databases.footballerUpgradeDatabase->GetOverallGained(entry.rarity, inFootballer.uLvl));
    return overall;
}

float ClubRecords::GetOverall(const SquadUserData& inSquad, const Rules& inRules) {
    float sum = 0;
    for (const auto& footballer : inSquad.startingEleven)
        sum += GetOverall(*footballer, inRules);
    // Divides by the number of starters, so the squad must have at least one.
    return sum / static_cast<float>(inSquad.startingEleven.size());
}
