/*
 * Creates the record of a club and completes it so that the other code can rely on its parts.
 * Validate first makes sure that there is a record with roles, then fills roles, strategies and
 * talks, each from the squad or the design data. The getters for formation and nationality also
 * write: they store the replacement they fall back to.
 */
#include "club/TeamUserData.h"

#include "backend/SaveData.h"
#include "backend/TimeManager.h"
#include "club/FootballStats.h"
#include "club/Person.h"
#include "club/SquadUserData.h"
#include "club/TeamLooksDatabases.h"
#include "data/GameStartDesignData.h"
#include "match/session/TacticsDatabases.h"
#include "platform/base/ExtensionMethodsUtility.h"
#include "platform/base/GameMaths.h"
#include "platform/base/Numbers.h"

RECORD_TYPE(StrategyUserData)
RECORD_TYPE(TeamUserData)
SAVE_DATA_FIELD(teamUserData)

using PlayFabInterfaces::GameStartDesignData;

namespace {

// Makes up a club with a random name, manager and kit. The roles keep their initial zeros until
// CompleteRoles assigns them.
std::shared_ptr<TeamUserData> MakeTeam(Databases& inDatabases) {
    auto team = std::make_shared<TeamUserData>();
    Nationality::Country nationality;
    team->name = FootballStats::GetRandomName(nationality);
    // There is no manager from "UK".
    if (nationality == Nationality::Country::UK) nationality = Nationality::Country::England;
    std::string manager = FootballStats::GetRandomManagerName();
    team->manager = std::make_shared<Person>();
    // The first name ends at the first space and the last name starts after the last one: "A B C"
    // gives "A" and "C". A name without a space serves as both.
    team->manager->SetFirstName(manager.substr(0, manager.find(' ')));
    team->manager->SetLastName(manager.substr(manager.rfind(' ') + 1));
    team->manager->SetCountry(nationality);
    team->teamNationality = nationality;

    const TeamKitDatabaseEntry& kit =
        ExtensionMethodsUtility::GetRandomElement(inDatabases.teamKitDatabase->data);
    // Black and white stay unless the kit is made of components, whose own colours then replace
    // them.
    team->primaryColor = std::make_shared<ColorClass>(0.0f, 0.0f, 0.0f);
    team->secondaryColor = std::make_shared<ColorClass>(1.0f, 1.0f, 1.0f);
    if (kit.isComponentKit) {
        *team->primaryColor = ColorClass(GameUtility::ColorFromHEX(kit.primaryColour));
        *team->secondaryColor = ColorClass(GameUtility::ColorFromHEX(kit.secondaryColour));
    }
    team->mentalityID = 2;
    return team;
}

// Makes sure that each role belongs to a starter.
void CompleteRoles(TeamUserData::TeamRoles& ioRoles, const SquadUserData* inSquadUserData) {
    for (int32_t& id : ioRoles) {
        // Without an eleven nobody can hold a role, so even a valid id gives way to -1.
        if (!inSquadUserData || inSquadUserData->startingEleven.empty()) {
            id = -1;
            continue;
        }
        const SquadUserData::Footballers& eleven = inSquadUserData->startingEleven;
        // A holder who still starts keeps the role. Nobody is ruled out for having another role,
        // so one starter can end up with several.
        if (std::ranges::any_of(eleven, [&](const auto& starter) { return starter->id == id; })) continue;
        // The goalkeeper only if there is nobody else.
        auto count = static_cast<int32_t>(eleven.size());
        id = eleven[count > 1 ? static_cast<size_t>(EngineRandom::Range(1, count)) : 0]->id;
    }
}

void ResetStrategies(std::vector<StrategyUserData>& ioStrategies, const StrategiesDatabase& inDatabase) {
    for (const Strategy& strategy : inDatabase.strategies)
        ioStrategies.push_back({.strategyId = strategy.id, .selectedOption = 1});
    // The list stands if it now has as many entries as there are strategy types. Otherwise, for
    // instance because the record already had a full set before the loop above, it is built anew
    // with one entry per type and option 1. Types that the database lacks are left out.
    if (ioStrategies.size() == static_cast<size_t>(TeamStrategy::Count)) return;
    ioStrategies.clear();
    for (int32_t type = 0; type < Number(TeamStrategy::Count); type++)
        if (auto* strategy = inDatabase.GetStategyEntry(static_cast<TeamStrategy>(type)))
            ioStrategies.push_back({.strategyId = strategy->id, .selectedOption = 1});
}

}

// The secondary colour is a copy in an object of its own, so changing one colour leaves the other
// alone.
TeamUserData::TeamUserData()
    : creationDateUTD(std::to_string(TimeManager::UTCNow().FileTime())),
      primaryColor(std::make_shared<ColorClass>(207 / 255.0f, 73 / 255.0f, 1.0f)),
      secondaryColor(std::make_shared<ColorClass>(*primaryColor)) {}

// Not const, because an unknown id is replaced in the record itself. Throws if the database has no
// formations at all.
const Formation& TeamUserData::GetFormation(Databases& inDatabases) {
    if (auto* formation = inDatabases.formationsDatabase->GetData(formationID)) return *formation;
    const Formation& first = inDatabases.formationsDatabase->formations.at(0);
    formationID = first.id;
    return first;
}

const Playstyle* TeamUserData::GetPlayStyle() const {
    return Databases::Get().playstylesDatabase->GetPlaystyle(playstyleID);
}

// Empty if the text isn't a number.
std::optional<DateTime> TeamUserData::GetCreationDate() const {
    auto ticks = Numbers::ParseLong(creationDateUTD);
    return ticks ? DateTime::FromFileTime(*ticks) : std::nullopt;
}

// Once taken from the manager, the nationality is stored and no longer follows him.
Nationality::Country TeamUserData::GetNationality() {
    if (teamNationality == Nationality::Country::Count && manager) teamNationality = manager->GetCountry();
    return teamNationality;
}

void TeamUserData::Validate(std::shared_ptr<TeamUserData>& ioUserData, const SquadUserData* inSquadUserData,
                            Databases& inDatabases) {
    // A record without roles is replaced as a whole, including name and colours. From here on both
    // pointers can be dereferenced.
    if (!ioUserData || !ioUserData->teamRoles) ioUserData = MakeTeam(inDatabases);
    TeamUserData& team = *ioUserData;
    CompleteRoles(*team.teamRoles, inSquadUserData);
    ResetStrategies(team.strategyData, *inDatabases.strategiesDatabase);

    const GameStartDesignData& start = GameStartDesignData::Instance();
    if (team.unlockedHalfTimeTactics.empty())
        team.unlockedHalfTimeTactics = start.initialUnlockedHalfTimeTacticIDs;
    if (team.unlockedPlaystyles.empty()) team.unlockedPlaystyles = start.initialUnlockedPlaystyleIDs;
    // Must come after the unlocked talks are filled, as it takes the first three of them, or fewer
    // if fewer are unlocked.
    if (team.halfTimeTactics.empty()) {
        const std::vector<int32_t>& talks = team.unlockedHalfTimeTactics;
        team.halfTimeTactics.assign(talks.begin(), talks.begin() + std::min<ptrdiff_t>(3, std::ssize(talks)));
    }
}

// The roles are checked against the squad as it is now: if the squad record is still missing, they
// all become -1.
void TeamUserData::Validate(SaveData& ioData) { Validate(ioData.teamUserData, ioData.squadUserData.get()); }
