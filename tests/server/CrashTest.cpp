// The game can end at any moment: an empty battery, the system, a fault.

#include "backend/AzureFunction.h"
#include "backend/contract/SquadFunctions.h"
#include "club/SquadUserData.h"
#include "club/TeamUserData.h"
#include "tests/server/ServerFixture.h"

#include <csignal>
#include <cstdlib>
#include <random>
#include <sys/wait.h>
#include <unistd.h>

using namespace PlayFabInterfaces;

namespace {

class CrashTest : public ServerFixture {
protected:
    struct State {
        int32_t formation = 0;
        bool isCaptainOnBench = false;
        bool operator==(const State&) const = default;
    };
    static constexpr int32_t captain = 397, substitute = 380, captainsSlot = 2;

    // The state after change number n. No two in a row are the same.
    static State GetState(int32_t inChange) { return {inChange / 2 % 9, (inChange + 1) / 2 % 2 == 1}; }

    void Change(int32_t inChange) {
        State state = GetState(inChange);
        if (inChange % 2 == 0) {
            RequestSetTeamTactic request;
            request.tacticTypes = {TeamTacticType::Formation};
            request.tacticIDs = {state.formation};
            Call(AzureFunction::RequestSetTeamTactic, request);
        } else {
            // The squad changes, and the captaincy with it.
            RequestSwapPlayer request;
            request.swaps = {{captain, state.isCaptainOnBench ? -1 : captainsSlot},
                             {substitute, state.isCaptainOnBench ? captainsSlot : -1}};
            Call(AzureFunction::RequestSwapPlayer, request);
        }
    }

    // Writes the number of each change that has been answered to `inAnswers`.
    [[noreturn]] void PlayUntilKilled(int32_t inLast, int inAnswers) {
        try {
            Start();
            LogIn();
            for (int32_t change = inLast; write(inAnswers, &change, sizeof change) == sizeof change;)
                Change(++change);
        } catch (const std::exception& error) {
            fputs(error.what(), stderr);
        } catch (const PlayFabError& error) {
            fputs(error.message.c_str(), stderr);
        }
        _exit(1);
    }

    State Load() {
        Start();
        SaveData career = GetCareer();
        const SquadUserData& squad = *career.squadUserData;
        EXPECT_EQ(squad.startingEleven.size(), 11u);
        EXPECT_FALSE(squad.HasDuplicates());
        for (int32_t holder : *career.teamUserData->teamRoles)
            EXPECT_TRUE(std::ranges::any_of(squad.startingEleven,
                                            [&](auto& starter) { return starter->id == holder; }));
        return {career.teamUserData->formationID, squad.GetFootballer(captain)->fPosID == -1};
    }
};

TEST_F(CrashTest, TheLastAnsweredChangeIsInPlace) {
    LogIn();
    Call(AzureFunction::RequestNewGameUserDataSetup, RequestBase());
    Change(0);

    std::mt19937 random(1);
    int32_t last = 0;
    for (int run = 0; run < (std::getenv("LONG_RUNS") ? 1000 : 20); run++) {
        SCOPED_TRACE(run);
        Stop(); // an open file can't be shared with the other process
        int answers[2];
        ASSERT_EQ(pipe(answers), 0);
        pid_t game = fork();
        if (game == 0) {
            close(answers[0]); // if the test is killed, nobody reads the pipe, and this process ends too
            PlayUntilKilled(last, answers[1]);
        }
        close(answers[1]);
        EXPECT_EQ(read(answers[0], &last, sizeof last), sizeof last) << "The game did not start again";
        // Lets a few changes pass on a machine of any speed, and then kills the game in the middle of one.
        for (auto changes = random() % 4; changes > 0; changes--)
            EXPECT_EQ(read(answers[0], &last, sizeof last), sizeof last);
        usleep(random() % 10'000);
        kill(game, SIGKILL);
        waitpid(game, nullptr, 0);
        while (read(answers[0], &last, sizeof last) == sizeof last) {
        }
        close(answers[0]);

        // The next change may have been stored although its answer never came.
        State state = Load();
        if (state != GetState(last)) last++;
        ASSERT_EQ(state, GetState(last));
    }
    EXPECT_GT(last, 0);
}

}
