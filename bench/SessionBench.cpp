/*
 * Times the statistics and the history entry that a match session gives for a moment late in the
 * match. MakeTeam builds two clubs from the footballer database, and the match is then started and
 * simulated to its needed length before any timing. The order matters: both teams are set before
 * OnStart, and ContinueStart waits until the match reports that it is ready.
 */
#include "bench/Bench.h"

#include "backend/SaveData.h"
#include "career/App.h"
#include "career/Game.h"
#include "club/FootballerVisualsDatabase.h"
#include "club/Team.h"
#include "club/TeamCustomisationUserData.h"
#include "club/TeamUserData.h"
#include "data/TitleData.h"
#include "match/engine/HighlightFrameData.h"
#include "match/session/MatchHistoryEntry.h"
#include "match/session/MatchManager.h"
#include "match/session/MatchStatistics.h"
#include "match/simulation/SimulationManager.h"
#include "platform/base/Log.h"
#include "platform/scene/World.h"

#include <thread>

namespace {

// Uses the 30 ids from inFirst on. The teams below start at 0 and 100, so their ids don't overlap.
std::shared_ptr<Team> MakeTeam(int32_t inFirst, bool inIsPlayerTeam) {
    auto team = std::make_shared<Team>();
    team->isPlayerTeam = inIsPlayerTeam;
    auto squad = std::make_shared<SquadUserData>();
    const auto& visuals = Databases::Get().footballerVisualsDatabase->data;
    for (int32_t i = 0; i < 30; i++) {
        auto footballer = std::make_shared<FootballerUserData>();
        footballer->id = inFirst + i;
        // The footballer's id is matched against dataID, but the entry's own id is what is stored.
        // Each id used must be in the database, since the found entry is read at once.
        footballer->visualID =
            std::ranges::find(visuals, footballer->id, &FootballerVisualsDatabaseEntry::dataID)->id;
        // The first eleven get the positions 0 to 10 and start; the other 19 get -1 and go to the
        // reserves.
        footballer->fPosID = i < 11 ? i : -1;
        (i < 11 ? squad->startingEleven : squad->reserveFootballers).push_back(footballer);
    }
    team->data->squadUserData = squad;
    team->data->teamUserData = std::make_shared<TeamUserData>();
    team->data->teamUserData->halfTimeTactics = {0};
    team->data->teamCustomisationUserData = std::make_shared<TeamCustomisationUserData>();
    team->squadManager.GenerateFootballers();
    team->OnStart();
    return team;
}

}

// What the match screen costs in each frame, apart from drawing, late in a match.
BENCH(session) {
    Log::SetFilter([](Log::Kind inKind) { return inKind != Log::Kind::Information; });
    World world;
    Object& root = world.LoadNow("Bench").AddRoot("App");
    root.SetActive(false); // its services are needed, but not its boot
    root.Add<App>();
    PlayFabInterfaces::TitleData::holder = nullptr; // back to the built-in design data
    Game game;
    MatchManager& match = *game.matchManager;
    match.SetupTeam(MakeTeam(0, true), 0);
    match.SetupTeam(MakeTeam(100, false), 1);
    match.OnStart();
    while (!match.IsReadyToContinueStart())
        std::this_thread::yield();
    match.ContinueStart();
    match.GetSimulationManager().SkipMatch();
    while (match.GetSimulationManager().GetMatch().frames.Size() < 12000)
        match.ReCalculate();

    float time = 80;
    // Walks from 80 to 90 in about 500 steps and then jumps back. No two calls in a row ask for
    // the same time, so a result kept for the current time can't make the figures look cheap.
    auto step = [&] { match.SetCurrentTime(time = time < 90 ? time + 0.02f : 80); };
    // Measure gives nanoseconds, so 4500 is printed as 4.50 us. The cost of step is part of both
    // figures.
    Bench::Print("session.statistics_us", Bench::Measure([&] {
                                              step();
                                              float sum = 0;
                                              for (int team : {0, 1})
                                                  for (float value : match.GetStatistics().GetStats(team))
                                                      sum += value;
                                              return sum;
                                          }) / 1e3,
                 "us");
    Bench::Print("session.history_us", Bench::Measure([&] {
                                           step();
                                           return match.GetCurrentMatchHistoryData()->homeScore;
                                       }) / 1e3,
                 "us");
}
