/*
 * Plays complete matches through the game's own match manager and adds up how the user's club
 * does. Both clubs are copies of one squad, and the user is at home in every other match, so
 * neither strength nor venue favours a side over an even count of seeds. The same seeds are played
 * in both rounds. Within a match, the clubs are set up first, then the start is carried through in
 * two parts, and a loop passes time until the match has finished.
 */
#include "tools/reports/ManagedMatches.h"

#include "backend/SaveData.h"
#include "club/FootballerDatabase.h"
#include "club/PlayerVAV.h"
#include "club/Team.h"
#include "club/TeamCustomisationUserData.h"
#include "club/TeamUserData.h"
#include "data/Databases.h"
#include "match/session/MatchManager.h"
#include "match/session/MatchStatistics.h"
#include "match/session/TacticsDatabases.h"
#include "match/session/TeamAIController.h"
#include "platform/base/Clock.h"
#include "tools/reports/UnseenGame.h"

#include <fmt/format.h>
#include <thread>

namespace {

using Records = std::vector<std::shared_ptr<FootballerUserData>>;

// Two for each slot: a starter, and somebody a little weaker for the bench.
std::shared_ptr<SquadUserData> MakeSquad(Databases& inDatabases) {
    constexpr float overalls[] = {0.3f, 0.28f};
    auto squad = std::make_shared<SquadUserData>();
    // Shared by both rounds over the slots, so that nobody is a starter and on the bench, or there
    // twice.
    std::set<int32_t> taken;
    for (bool isStarter : {true, false})
        for (const auto& slot : inDatabases.formationsDatabase->GetData(0)->positionData) {
            // The closest to the wanted overall among those who prefer the position and are still
            // free. Of two who are equally close, the earlier one in the database stays.
            const FootballerDatabaseEntry* best = nullptr;
            auto getDistance = [&](const FootballerDatabaseEntry& inEntry) {
                return std::abs(inEntry.GetOverall01(nullptr, nullptr) - overalls[!isStarter]);
            };
            for (const FootballerDatabaseEntry& entry : inDatabases.footballerDatabase->data)
                if (entry.Prefers(slot.slotPosition) && !taken.contains(entry.id) &&
                    (!best || getDistance(entry) < getDistance(*best)))
                    best = &entry;
            auto record = std::make_shared<FootballerUserData>();
            record->id = best->id;
            record->visualID = best->visualID;
            // The bench gets no place in the formation.
            if (isStarter) record->fPosID = slot.formationPositionID;
            taken.insert(best->id);
            (isStarter ? squad->startingEleven : squad->subFootballers).push_back(std::move(record));
        }
    return squad;
}

class Rehearsal : UnseenGame {
public:
    // Returns the user's goals minus the opponent's.
    int Play(int inSeed, bool inIsManaged) {
        game.matchManager = std::make_unique<MatchManager>();
        MatchManager& match = *game.matchManager;
        auto user = MakeClub("USER", true), opponent = MakeClub("OPPONENT", false);
        game.player->team = user;
        // Odd seeds put the user at home, even ones away.
        bool isAtHome = inSeed % 2;
        match.SetupTeam(user, isAtHome ? 0 : 1);
        match.SetupTeam(opponent, isAtHome ? 1 : 0);
        match.CalculateHomeTeam();
        match.SetRandomSeed(inSeed);
        match.OnStart();
        WaitForWorker();
        // The second part of the start may only follow once the manager reports that it is ready,
        // which this thread waits for without sleeping.
        while (!match.IsReadyToContinueStart())
            std::this_thread::yield();
        match.ContinueStart();
        match.StartMatch();
        match.gameTimer.Play(GameTimer::InputSource::None);
        // The two rounds differ in this call alone. The flag below is set in both, so the match
        // without a manager is skipped through as well.
        if (inIsManaged) match.OnSkipToEnd();
        match.gameTimer.isSkipToEnd = true;
        // Each turn waits for the worker first, then lets a tenth of a second pass on the game's
        // clock and updates the world and the match. Real time plays no part in how far a turn
        // advances the clock.
        while (match.GetMatchState() != MatchManager::MatchState::MatchFinished) {
            WaitForWorker();
            Clock::Pass(0.1);
            world.Step();
            match.OnUpdate();
        }
        const MatchStatistics& statistics = match.GetStatistics();
        // The user's club can be team 0 or 1, depending on the venue, so the opponent is 1 minus
        // this.
        int own = match.GetTeamID(*user);
        // Worked out before the match is shut down, as the statistics are only a reference into
        // it.
        int lead =
            statistics.GetCount(own, MatchEvent::Goal) - statistics.GetCount(1 - own, MatchEvent::Goal);
        match.OnApplicationQuit();
        return lead;
    }

private:
    std::shared_ptr<Team> MakeClub(const std::string& inID, bool inIsPlayerTeam) const {
        auto team = std::make_shared<Team>();
        team->isPlayerTeam = inIsPlayerTeam;
        team->data->teamUserData = std::make_shared<TeamUserData>();
        team->data->teamUserData->name = inID;
        team->data->teamUserData->mentalityID = 2;
        team->data->teamUserData->halfTimeTactics = {0, 1, 2};
        // One starter, the sixth in the list, takes all the roles.
        team->data->teamUserData->teamRoles->fill(mSquad->startingEleven[5]->id);
        team->data->squadUserData = std::make_shared<SquadUserData>(*mSquad);
        team->data->teamCustomisationUserData = std::make_shared<TeamCustomisationUserData>();
        team->SetPlayFabID(inID);
        // Works from the squad and tactics, so it follows them.
        team->squadManager.GenerateFootballers();
        team->squadManager.RefreshAllPlayerStats();
        team->OnStart();
        return team;
    }

    // Chosen once for all matches. The base class is constructed before this member, so the
    // databases are there by then.
    std::shared_ptr<SquadUserData> mSquad = MakeSquad(*app.databases);
};

}

void ReportManagers(int inCount, int inSeed) {
    Rehearsal rehearsal;
    fmt::print("{:32}{:>9}{:>9}{:>9}{:>9}\n", "against a bot's club", "wins", "draws", "losses", "goals");
    for (bool isManaged : {false, true}) {
        int wins = 0, draws = 0, goals = 0;
        for (int i = 0; i < inCount; i++) {
            int lead = rehearsal.Play(inSeed + i, isManaged);
            // Each comparison adds 1 or 0, and the losses are what remains: 10 matches with 4 wins
            // and 3 draws leave 3. The goals are a difference over all matches and can be
            // negative.
            wins += lead > 0;
            draws += lead == 0;
            goals += lead;
        }
        fmt::print("{:32}{:9}{:9}{:9}{:+9}\n", isManaged ? "managed by a bot as well" : "managed by nobody",
                   wins, draws, inCount - wins - draws, goals);
    }
}
