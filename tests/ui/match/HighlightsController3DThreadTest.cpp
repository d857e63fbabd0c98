#include "ui/match/HighlightsController3D.h"

#include "match/engine/HighlightFrameData.h"
#include "match/engine/SimDesignData.h"
#include "match/simulation/SimulatedMatch.h"
#include "match/simulation/SimulationManager.h"
#include "platform/base/EngineRandom.h"
#include "platform/base/RandomUtility.h"
#include "platform/scene/Transform.h"
#include "platform/ui/Interface.h"
#include "stadium/world/StadiumScene.h"
#include "tests/match/session/SessionFixture.h"

#include <glm/geometric.hpp>
#include <glm/gtc/constants.hpp>

#include <utility>

namespace {

using enum MatchManager::MatchState;

class HighlightsController3DThreadTest : public SessionTest {
protected:
    void ShowStadium() {
        auto& scene = world.LoadNow("Stadium_Scene").Root(0).Get<StadiumScene>();
        scene.GetObject().SetActive(true);
        view = scene.highlightsController3D.Find();
        view->SetupManager(Match().matchHighlightManager, false);
        view->OnEnter(false);
    }

    Interface ui{world};
    HighlightsController3D* view = nullptr;
};

// Footballers stand where the match has them, but never inside one another. Nobody turns round within one
// frame, and a kick finds the ball at the foot.
TEST_F(HighlightsController3DThreadTest, FootballersAreWhereTheMatchHasThem) {
    // Fixed seeds, because the opponent's orders are random, and not every match has a throw-in and a
    // goalkeeper's free kick before half-time.
    RandomUtility::GlobalRandom() = SeededRandom(1);
    EngineRandom::Seed(1);
    StartMatch({}, 27);
    ShowStadium();
    Match().gameTimer.isWatchedClosely = true;
    struct Stance {
        float yaw;
        glm::vec3 position;
    };
    std::map<std::pair<int, int>, Stance> stances; // by team and footballer: a substitute has his own
    float farthest = 0, fastestTurn = 0;
    int compared = 0, thrown = 0, placed = 0, playedBack = 0, inside = 0;
    bool wasHeld = false, wasAtFeet = false;
    while (Match().GetMatchState() != HalfTime) {
        float before = Match().GetCurrentTime();
        Frame(1 / 60.0);
        constexpr float longestStep = 0.02f; // minutes, less than the frames that are compared below
        // The clock has jumped over a stoppage, or to the end of the half. Only the next frame shows it.
        if (Match().GetCurrentTime() > before + longestStep) {
            stances.clear();
            continue;
        }
        // The picture was drawn before the clock's last step.
        const SimulatedMatch simulated = Match().GetSimulationManager().GetMatch();
        int number = SimulatedMatch::GetIndexBefore(Fix::FromFloat(Match().GetCurrentTime()) + Fix::Epsilon);
        FramePtr frame = simulated.frames[std::max(0, number)].data;
        // At a throw-in the ball is held over the head: it must not leave from the foot.
        const BallController& ball = frame->ballController;
        bool isHeld = ball.IsInPossession() && ball.height == SimDesignData::footballerMaxHeight;
        if (std::exchange(wasHeld, isHeld) && !isHeld) {
            EXPECT_GT(view->ball->GetTransform().position.y, 1) << "at " << Match().GetCurrentTime();
            thrown++;
        }
        // The goalkeeper has it at his feet for a free kick, and when a team-mate has played it to him.
        bool isFreeKick = frame->playState->playType == MatchEvent::FreeKick;
        bool isPlayedBack = frame->playState->playType == MatchEvent::LiveMatch && ball.assistSimData >= 0 &&
                            ball.assistFootballer.team == ball.footballerInPossession.team &&
                            ball.assistFootballer != ball.footballerInPossession;
        bool isAtFeet = ball.isInGoaliesHands && (isFreeKick || isPlayedBack);
        if (std::exchange(wasAtFeet, isAtFeet) && isAtFeet) {
            EXPECT_LT(view->ball->GetTransform().position.y, ball.height.ToFloat() + 0.4f)
                << "at " << Match().GetCurrentTime();
            (isFreeKick ? placed : playedBack)++;
        }
        std::vector<glm::vec3> seen;
        for (int team : {0, 1})
            for (size_t slot = 0; slot < HighlightFrameData::teamSize; slot++) {
                const FootballerController& footballer = frame->footballers[static_cast<size_t>(team)][slot];
                const PitchPlayer3D& player = view->GetPlayer(team, slot);
                if (player.GetFootballer() != footballer.GetHandle()) continue; // just replaced
                if (!player.IsVisible() || !footballer.playerData.IsVisible()) continue;
                constexpr float halfShoulders = 0.25f, tunnel = 1; // minutes until all have come out of it
                for (glm::vec3 other : seen)
                    inside += Match().GetCurrentTime() > tunnel &&
                              glm::distance(player.GetPlace(), other) < halfShoulders;
                seen.push_back(player.GetPlace());
                float away = 1000;
                for (int i = std::max(0, number - 3); i <= number + 1; i++) {
                    FixVec2 position =
                        simulated.frames[i].data->footballers[static_cast<size_t>(team)][slot].position;
                    away =
                        std::min(away, glm::distance(PitchPlayer3D::ToWorld(position), player.GetPosition()));
                }
                farthest = std::max(farthest, away);
                compared++;
                Stance now{player.GetYaw(), player.GetPosition()};
                const Stance before = std::exchange(
                    stances.try_emplace({team, footballer.GetHandle().id}, now).first->second, now);
                bool isPutElsewhere = glm::distance(before.position, now.position) > 12; // for a restart
                float turn = std::remainder(now.yaw - before.yaw, glm::two_pi<float>());
                if (!isPutElsewhere) fastestTurn = std::max(fastestTurn, std::abs(turn));
            }
    }
    EXPECT_GT(compared, 10000);
    EXPECT_GT(thrown, 0);
    EXPECT_GT(placed, 0);
    EXPECT_GT(playedBack, 0);
    EXPECT_LT(inside, compared / 1000);
    EXPECT_LT(farthest, 0.5f); // metres, as the way between two frames is shown too
    EXPECT_LT(glm::degrees(fastestTurn), 60);

    // The clock stands in the break: nobody is left in mid-run on the pitch.
    Frame(1 / 60.0);
    constexpr float atLine = -31;
    for (int team : {0, 1})
        for (size_t slot = 0; slot < HighlightFrameData::teamSize; slot++) {
            size_t figure = static_cast<size_t>(team) * HighlightFrameData::teamSize + slot;
            EXPECT_TRUE(!view->figures->figures[figure].isShown ||
                        view->GetPlayer(team, slot).GetPosition().z < atLine);
        }
}

}
