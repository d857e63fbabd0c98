#pragma once
// Two clubs before their match, with the shipped tactics. The user's starters are 0 to 10, and 11 to 21 can
// replace them slot for slot; the opponent's follow in the same order from 22 on.

#include "Code/Criteria/CriteriaManager.h"
#include "match/engine/HighlightFrameData.h"
#include "match/session/MatchHistoryEntry.h"
#include "match/session/MatchManager.h"
#include "match/session/TeamAIController.h"
#include "match/simulation/SimulationManager.h"
#include "platform/base/BackgroundWork.h"
#include "tests/club/ClubFixture.h"
#include "tests/match/ShownMatch.h"

#include <thread>

class SessionTest : public ClubTest {
protected:
    SessionTest() {
        formations->formations = Databases().formationsDatabase->formations;
        for (int first : {0, 11, 22, 33})
            AddEleven(first, first % 22 == 0 ? 250 : 200);
        opponent = MakeClub(22, "Rovers");
        opponent->isPlayerTeam = false;
        opponent->SetPlayFabID("OPPONENT");
        player = MakeClub(0, "Athletic");
    }
    ~SessionTest() override { EndMatch(); }

    std::shared_ptr<Team> MakeClub(int inFirst, const std::string& inName) {
        std::vector<Record> starters = Eleven(inFirst), others;
        for (int id = inFirst + 11; id < inFirst + 22; id++)
            others.push_back(Reserve(id));
        for (auto* records : {&starters, &others})
            for (const Record& record : *records)
                record->visualID = record->id + 1; // a look, and so a name, of his own
        Team& team =
            MakeTeam(starters, {others.begin(), others.begin() + 7}, {others.begin() + 7, others.end()});
        team.data->teamUserData->name = inName;
        team.data->teamUserData->mentalityID = 2;
        team.data->teamUserData->halfTimeTactics = {0, 1, 2};
        team.data->teamUserData->teamRoles->fill(inFirst + 5);
        team.data->teamCustomisationUserData = std::make_shared<TeamCustomisationUserData>();
        team.OnStart();
        return game.player->team;
    }

    MatchManager& Match() { return *game.matchManager; }

    // Starts a match up to kick-off, with the user's club at home.
    void StartMatch(MatchSettings inSettings = {}, int32_t inSeed = 7) {
        MatchManager& match = Match();
        match.settings = std::move(inSettings);
        match.SetupTeam(player, 0);
        match.SetupTeam(opponent, 1);
        match.CalculateHomeTeam();
        match.SetRandomSeed(inSeed);
        match.OnStart();
        while (!match.IsReadyToContinueStart())
            std::this_thread::yield();
        match.ContinueStart();
        match.StartMatch();
        match.gameTimer.Play(GameTimer::InputSource::None);
    }

    static void WaitForWorker() {
        while (BackgroundWork::IsUnderWay())
            std::this_thread::yield();
    }
    // Starts a match that stands still.
    ShownMatch& ShowMatch() {
        auto inputs = std::make_shared<MatchInputs>();
        AddTactics(*inputs, *app.databases);
        for (int i : {0, 1}) {
            const auto& team = i == 0 ? player : opponent;
            Match().SetupTeam(team, i);
            inputs->clubs[i] = team->GetMatchClub(false);
        }
        return ShownMatch::In(Match(), inputs);
    }
    // One frame of the game, once the worker thread has finished its work.
    void Frame(double inSeconds = 0.1) {
        WaitForWorker();
        Frames(1, inSeconds);
        Match().OnUpdate();
    }
    void PlayUntil(MatchManager::MatchState inState) {
        for (int frames = 0; Match().GetMatchState() != inState; frames++) {
            ASSERT_LT(frames, 20000) << NameOf(Match().GetMatchState()) << " at " << Match().GetCurrentTime();
            Frame();
        }
    }
    void PlayUntil(float inTime) {
        while (Match().GetCurrentTime() < inTime)
            Frame();
    }
    void EndMatch() {
        Match().OnMatchEnd();
        WaitForWorker(); // it writes the file
        game.matchManager = std::make_unique<MatchManager>();
    }

    CriteriaManager criteria{*app.databases};
    std::shared_ptr<Team> player, opponent;
};
