/*
 * Measures how long a squad takes to build from its stored text, and how long it takes to choose
 * the best eleven. The databases are filled with made-up rows first, and the ids in the squad text
 * point into those rows. The second figure works on the team that the last build left, so the
 * build has to be measured first.
 */
#include "bench/Bench.h"

#include "backend/SaveData.h"
#include "club/FootballerUpgradeDatabase.h"
#include "club/FootballerVisualsDatabase.h"
#include "club/Team.h"
#include "club/TeamUserData.h"
#include "data/Databases.h"
#include "platform/base/RecordJson.h"

namespace {

// As many rows as the game ships.
void FillDatabases(Databases& ioDatabases) {
    constexpr int32_t footballerCount = 1277, looksOfEach = 3;
    auto footballers = std::make_shared<FootballerDatabase>();
    auto visuals = std::make_shared<FootballerVisualsDatabase>();
    for (int32_t id = 0; id < footballerCount; id++) {
        // Ids start at 0 and match the row's place in the list. Footballer 13, for example, gets
        // the positions 13 % 12 = 1 and 13 % 7 + 1 = 7.
        FootballerDatabaseEntry entry{.id = id, .visualID = -1};
        entry.preferedPosition = {static_cast<FootballerPosition>(id % 12),
                                  static_cast<FootballerPosition>(id % 7 + 1)};
        // Gives values from 40 / 400 = 0.1 to 239 / 400 = 0.5975, the same for all stats of one
        // footballer, repeating after 200 ids.
        entry.stats.stats.fill(static_cast<float>(40 + id % 200) / 400);
        footballers->data.push_back(entry);
    }
    // Looks are numbered from 1, with three in a row for each footballer: 1 to 3 belong to
    // footballer 0, and look 4 to footballer (4 - 1) / 3 = 1.
    for (int32_t id = 1; id <= footballerCount * looksOfEach; id++)
        visuals->data.push_back({.id = id,
                                 .dataID = (id - 1) / looksOfEach,
                                 .visualsAvailable = true,
                                 .firstName = "Footballer",
                                 .lastName = "N" + std::to_string(id)});
    auto upgrades = std::make_shared<FootballerUpgradeDatabase>();
    upgrades->footballerUpgradeTables.resize(14);
    // Each table gets the levels 0 to 4, which are the ones that i % 5 gives the squad below.
    for (FootballerUpgradeRarityTable& table : upgrades->footballerUpgradeTables)
        for (int32_t level = 0; level < 5; level++)
            table.entries.push_back({level, 100, 2, 5});
    ioDatabases.footballerDatabase.Set(footballers);
    ioDatabases.footballerVisualsDatabase.Set(visuals);
    ioDatabases.footballerUpgradeDatabase.Set(upgrades);
}

// Thirty footballers, as the backend sends them.
std::string MakeSquadText() {
    SquadUserData squad;
    for (int32_t i = 0; i < 30; i++) {
        auto footballer = std::make_shared<FootballerUserData>();
        // The ids must exist in FillDatabases: the highest is 40 * 29 = 1160, below 1277. The look
        // is the middle one of the footballer's three, so i = 1 gives id 40 and look 122, and (122
        // - 1) / 3 is 40 again.
        footballer->id = 40 * i;
        footballer->visualID = 120 * i + 2;
        footballer->uLvl = i % 5;
        footballer->rHist.assign(10, 6.5f);
        footballer->sHist.emplace();
        footballer->aTHist.emplace();
        footballer->fTrend.assign(3, FootballerUserData::FootballerMatchForm::Good);
        // The first eleven take the positions 0 to 10, and the others get -1. Of those, seven
        // become substitutes and the last twelve reserves.
        footballer->fPosID = i < 11 ? i : -1;
        (i < 11   ? squad.startingEleven
         : i < 18 ? squad.subFootballers
                  : squad.reserveFootballers)
            .push_back(footballer);
    }
    return ToJsonText(squad, JsonForm::Stored);
}

}

BENCH(club) {
    FillDatabases(Databases::Get());
    const std::map<std::string, std::string> texts = {{"SquadUserData", MakeSquadText()},
                                                      {"TeamUserData", "{}"}};
    Team team;
    // Each call starts from a new SaveData, so parsing is paid for every time. The footballers are
    // generated from the parsed data before their stats are refreshed.
    auto build = [&] {
        team.data = std::make_shared<SaveData>();
        team.data->Parse(texts);
        team.squadManager.GenerateFootballers();
        team.squadManager.RefreshAllPlayerStats();
        return team.GetFootballers().size();
    };
    Bench::Print("club.build_ms", Bench::Measure(build) / 1e6, "ms");
    Bench::Print("club.best_eleven_us", Bench::Measure([&] {
                                            team.squadManager.AssignBestStartingEleven();
                                            return team.data->squadUserData->startingEleven.size();
                                        }) / 1e3,
                 "us");
}
