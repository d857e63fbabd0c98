// Where the camera in the stadium looks: at the play and what comes next, or at a single footballer.

#include "career/Game.h"
#include "club/Team.h"
#include "match/engine/StrategyOrders.h"
#include "match/session/MatchManager.h"
#include "match/session/SubstitutionShown.h"
#include "platform/base/Clock.h"
#include "stadium/PitchDrawing.h"
#include "ui/match/HighlightsController3D.h"
#include "ui/match/HighlightsFrames3D.h"

#include <glm/common.hpp>
#include <glm/geometric.hpp>
#include <numeric>

using namespace HighlightsFrames3D;

namespace {

// Whether the teams are still coming out of the tunnel: from afar the pitch would look empty.
bool AreRunningOut(const HighlightFrameData& inFrame) {
    constexpr Fix nearTunnel = 0.65;
    Fix sum = 0;
    for (const FootballerController* each : inFrame.allFootballers)
        sum += each->position.y;
    return sum > nearTunnel * static_cast<int>(inFrame.allFootballers.size());
}

// Where a high ball will come down, whether it is in the air already or about to be kicked.
std::optional<glm::vec3> FindLanding(const SimulatedMatch& inMatch, int inFrame) {
    constexpr int farthest = 220, step = 4;           // frames
    constexpr float low = 2, high = 4.5f, beside = 2; // metres
    std::optional<glm::vec3> from;
    float highest = 0;
    for (int at = inFrame; at < inFrame + farthest; at += step) {
        const HighlightFrameData* frame = FindFrame(inMatch, at);
        if (!frame) break;
        glm::vec3 place = BallIn(*frame);
        if (!from && std::abs(place.x) > pitchSize.x / 2) continue; // still being fetched for the goal kick
        if (!from) from = place;
        highest = std::max(highest, place.y);
        if (place.y > low) continue;
        if (highest > high) return place;
        if (glm::distance(*from, place) > beside) break; // it moves along the ground
    }
    return {};
}

// Whether the team had a footballer sent off shortly before: his card is still being read.
bool WasSentOff(const SimulatedMatch& inMatch, int inTeam, Fix inTime) {
    constexpr int recent = SubstitutionShown::framesBefore + SubstitutionShown::framesAfter;
    for (int i = inMatch.FindEvent(inTime - SimulatedMatch::GetTimeStamp(recent));
         i < inMatch.events.Size() && inMatch.events[i].timeStamp <= inTime; i++)
        if (inMatch.events[i].matchEvent == MatchEvent::RedCard && inMatch.events[i].team == inTeam)
            return true;
    return false;
}

struct Touch {
    FootballerHandle footballer;
    int frame;
};

// Who gets a loose ball next, unless it goes out or into the goal.
std::optional<Touch> FindNextTouch(const SimulatedMatch& inMatch, int inFrame) {
    constexpr int longest = 130;    // frames in the air
    constexpr int untilInPlay = 15; // frames, after a free kick
    constexpr MatchEventSet touches = {MatchEvent::Shot,     MatchEvent::ShotOnTarget, MatchEvent::Header,
                                       MatchEvent::Pass,     MatchEvent::ThroughtPass, MatchEvent::Cross,
                                       MatchEvent::LongBall, MatchEvent::BallCleared};
    constexpr int kick = 2; // frames within which the event of this kick lies
    int event = inMatch.FindEvent(SimulatedMatch::GetTimeStamp(inFrame + kick));
    for (int at = inFrame; at < inFrame + longest; at++) {
        const HighlightFrameData* frame = FindFrame(inMatch, at);
        if (!frame) break;
        if (at > inFrame + untilInPlay && frame->playState->playType != MatchEvent::LiveMatch) break;
        // He may play it on at once, without having it in any frame.
        for (; event < inMatch.events.Size() &&
               inMatch.events[event].timeStamp <= SimulatedMatch::GetTimeStamp(at);
             event++)
            if (touches.Contains(inMatch.events[event].matchEvent))
                return Touch{inMatch.events[event].footballer, at + 1};
        if (frame->ballController.IsInPossession())
            return Touch{frame->ballController.footballerInPossession, at};
    }
    return {};
}

}

// While the clock stands still, the pace keeps its last value.
void HighlightsController3D::MeasurePace() {
    constexpr float smoothing = 0.6f; // seconds
    constexpr float usual = 1.8f;     // seconds of football in a real one
    constexpr float fastest = 3.5f;
    float seconds = Clock::UnscaledFrameSeconds();
    if (mPassed <= 0 || seconds <= 0) return;
    mPace = glm::mix(std::min(mPassed / seconds / usual, fastest), mPace, std::exp(-seconds / smoothing));
    matchCamera->SetPace(mPace);
}

void HighlightsController3D::PointCamera(const SimulatedMatch& inMatch, double inFrame) {
    using Scene = MatchCamera::Scene;
    const HighlightFrameData& now = *FindFrame(inMatch, static_cast<int>(inFrame));
    const Team& team = Game::instance->matchManager->GetPlayerTeam();
    matchCamera->SetUpwards(!team.IsInvertedPitchPosition(&now));
    Scene scene = ChooseScene(now);
    matchCamera->ShowScene(scene);
    // Metres, about half the way to the scorer: hides team-mates who run past the camera.
    constexpr float lensToJoy = 10;
    figures->nearest = scene == Scene::Joy ? lensToJoy : 0;
    if (scene == Scene::Afar) {
        for (auto& figure : figures->figures)
            figure.isShown = false;
        ball->SetActive(false);
        namePlate->SetActive(false);
    } else if (scene == Scene::Joy) {
        // Opponents are hidden: they would fill the picture without doing anything.
        auto other = static_cast<size_t>(1 - mScorer.team), size = mPlayers[other].size();
        for (size_t i = 0; i < size; i++)
            figures->figures[other * size + i].isShown = false;
        glm::vec3 scorer = Find(mScorer)->GetPosition();
        matchCamera->Follow(scorer, scorer);
    } else if (scene == Scene::Change) {
        glm::vec3 place = Find(mChanged)->GetPosition();
        matchCamera->Follow(place, place);
    } else if (scene == Scene::Break) {
        int side = Game::instance->matchManager->GetTeamID(team);
        glm::vec3 tunnel = PitchPlayer3D::ToWorld(Pitch::benches[static_cast<size_t>(side)]);
        matchCamera->Follow(tunnel, tunnel);
    } else {
        glm::vec3 play = LookAhead(inMatch, inFrame);
        // Keeps the kicker in sight when the ball goes up the screen.
        float farthestAhead = 12 * matchCamera->GetStandOff();
        float up = team.IsInvertedPitchPosition(&now) ? -1.0f : 1.0f;
        play.x = mBall.x + std::min((play.x - mBall.x) * up, farthestAhead) * up;
        // At a free kick against the user's team, its defenders stand behind the ball, at the edge of the
        // view. So the camera moves towards them, and farther if the ball is in the other half.
        constexpr float wall = 9, farther = 13; // metres
        float ownSide = team.IsInvertedPitchPosition(&now) ? 1.0f : -1.0f;
        bool isDefending = now.playState->playType == MatchEvent::FreeKick &&
                           !now.playState->HasPossession(Game::instance->matchManager->GetTeamID(team));
        if (isDefending) play.x += (mBall.x * ownSide > 0 ? wall : farther) * ownSide;
        matchCamera->Follow(play, FindBallToShow(inMatch, inFrame), FindCompany(inMatch, inFrame),
                            FindReceiver(inMatch, inFrame));
    }
}

MatchCamera::Scene HighlightsController3D::ChooseScene(const HighlightFrameData& inFrame) {
    constexpr double secondsAfterWhistle = 0.8;
    constexpr MatchEventSet kickOffs = {MatchEvent::MatchStart, MatchEvent::FirstHalfStart,
                                        MatchEvent::SecondHalfStart};
    using MatchState = MatchManager::MatchState;
    using enum MatchCamera::Scene;
    if (Game::instance->matchManager->IsSkipToEnd()) return Afar;
    if (mHighlightManager && mHighlightManager->IsPlayingReplay()) return Replay;
    if (IsScorerCelebrated(inFrame)) return Joy;
    MatchEvent play = inFrame.playState->playType;
    MatchState state = Game::instance->matchManager->GetMatchState();
    if ((play == MatchEvent::FirstHalfEnd &&
         mTime > ToSecond(inFrame.halfTimeStamps.firstHalfEnd) + secondsAfterWhistle) ||
        (play == MatchEvent::SecondHalfEnd &&
         mTime > ToSecond(inFrame.halfTimeStamps.secondHalfEnd) + secondsAfterWhistle) ||
        (state >= MatchState::HalfTime && state < MatchState::SecondHalf))
        return Break;
    if (play != MatchEvent::MatchStart && kickOffs.Contains(play) && AreRunningOut(inFrame)) return Break;
    if (Find(mChanged)) return Change;
    return IsPenalty(inFrame) ? Penalty : kickOffs.Contains(play) ? KickOff : Play;
}

// At the bench one footballer replaces the other from one picture to the next. So the camera shows first who
// goes off, then who comes on.
FootballerHandle HighlightsController3D::FindWhoIsChanged(const SimulatedMatch& inMatch,
                                                          const HighlightFrameData& inFrame) const {
    constexpr MatchEventSet stoppages = {
        MatchEvent::Foul,    MatchEvent::Offside,       MatchEvent::FreeKick,       MatchEvent::Penalty,
        MatchEvent::ThrowIn, MatchEvent::BallOutCorner, MatchEvent::BallOutGoalKick};
    const MatchManager& match = *Game::instance->matchManager;
    // While the match is skipped it would only flash up.
    if (!stoppages.Contains(inFrame.playState->playType) || match.gameTimer.speed == GameTimer::Speed::Skip)
        return {};
    int now = inFrame.frameCount;
    int first = now - SubstitutionShown::framesAfter, last = now + SubstitutionShown::framesBefore;
    int own = match.GetTeamID(match.GetPlayerTeam());
    FootballerHandle changed;
    for (int i = inMatch.FindEvent(SimulatedMatch::GetTimeStamp(std::max(0, first)));
         i < inMatch.events.Size() && inMatch.events[i].timeStamp < SimulatedMatch::GetTimeStamp(last); i++) {
        const SimulationData& event = inMatch.events[i];
        if (event.matchEvent != MatchEvent::Substitution || !event.teamOrder) continue;
        const auto& order = static_cast<const SubstitutionOrder&>(*event.teamOrder);
        bool isOn = event.timeStamp <= SimulatedMatch::GetTimeStamp(now);
        if (!isOn && changed) break; // first the footballer who has just come on
        if (changed && changed.team == own && order.teamID != own) continue;
        if (order.teamID != own && WasSentOff(inMatch, own, event.timeStamp)) continue;
        changed = {static_cast<int8_t>(order.teamID),
                   static_cast<int16_t>(isOn ? order.newDatabaseID : order.targetDatabaseID)};
    }
    return changed;
}

// True until a moment after the kick: then play goes on elsewhere, unless it was a goal.
bool HighlightsController3D::IsPenalty(const HighlightFrameData& inFrame) const {
    constexpr double secondsAfterKick = 2.2;
    MatchEvent play = inFrame.playState->playType;
    if (play == MatchEvent::Penalty) return true;
    // The ball leaves a frame after play has begun.
    constexpr double frames = 3 / framesPerSecond;
    bool isAboutToBeKicked = mPenaltyTime > 0 && mTime < mPenaltyTime + frames;
    return (inFrame.ballController.isPenalty || isAboutToBeKicked) && mTime >= mPenaltyTime &&
           (play == MatchEvent::GoalCelebration || mTime < mPenaltyTime + secondsAfterKick);
}

// First the ball is seen in the net, then the scorer.
bool HighlightsController3D::IsScorerCelebrated(const HighlightFrameData& inFrame) {
    constexpr double secondsInNet = 1.2, secondsOfJoy = 8;
    return inFrame.playState->playType == MatchEvent::GoalCelebration && mTime > mGoalTime + secondsInNet &&
           mTime < mGoalTime + secondsOfJoy && Find(mScorer);
}

// Points the camera where the ball is going, as a cameraman would who knows the game.
glm::vec3 HighlightsController3D::LookAhead(const SimulatedMatch& inMatch, double inFrame) const {
    // As far as the camera lags behind. That is real time: the faster the match, the more frames.
    constexpr int steps = 7;
    constexpr float step = 6; // frames
    glm::vec3 sum = mBall;
    float count = 1;
    for (int i = 1; i <= steps; i++)
        if (const auto* frame = FindFrame(
                inMatch, static_cast<int>(inFrame + static_cast<float>(i) * step * std::max(1.0f, mPace)))) {
            sum += BallIn(*frame);
            count++;
        }
    // With a long kick the camera goes ahead to the footballers who wait for the ball.
    constexpr float nearest = 15, longest = 35; // metres
    auto landing = FindLanding(inMatch, static_cast<int>(inFrame));
    if (!landing) return sum / count;
    return glm::mix(sum / count, glm::mix(mBall, *landing, 0.75f),
                    glm::smoothstep(nearest, longest, glm::distance(mBall, *landing)));
}

// Behind the goal line the ball lies where nobody is, so the view turns to where the goal kick will be taken.
glm::vec3 HighlightsController3D::FindBallToShow(const SimulatedMatch& inMatch, double inFrame) const {
    constexpr int turn = 45;                // frames
    constexpr glm::vec2 corner(5.5f, 9.2f); // of the goal area: metres before the goal, and beside it
    if (std::abs(mBall.x) < pitchSize.x / 2) return mBall; // on the pitch
    int passed = 0;
    for (auto now = static_cast<int>(inFrame); passed < turn; passed++) {
        const HighlightFrameData* frame = FindFrame(inMatch, now - passed);
        if (!frame || frame->playState->playType != MatchEvent::BallOutGoalKick) break;
    }
    glm::vec3 next(std::copysign(pitchSize.x / 2 - corner.x, mBall.x), 0, std::copysign(corner.y, mBall.z));
    return glm::mix(mBall, next, glm::smoothstep(0.0f, 1.0f, static_cast<float>(passed) / turn));
}

// The way from the ball to its receiver, known just before the kick. In a replay he is the scorer.
glm::vec3 HighlightsController3D::FindReceiver(const SimulatedMatch& inMatch, double inFrame) {
    constexpr float lead = 42; // frames that the camera needs
    auto now = static_cast<int>(inFrame);
    auto findWay = [&](FootballerHandle footballer) {
        const PitchPlayer3D* player = Find(footballer);
        return player ? player->GetPosition() - mBall : glm::vec3(0);
    };
    if (matchCamera->IsReplay()) return findWay(mScorer);
    // Of several quick passes, the last one that begins in time counts.
    FootballerHandle receiver;
    int at = now, latest = now + static_cast<int>(lead * std::max(1.0f, mPace));
    while (at <= latest) {
        const HighlightFrameData* frame = FindFrame(inMatch, at);
        if (!frame) break;
        if (frame->ballController.IsInPossession()) {
            at++;
            continue;
        }
        auto touch = FindNextTouch(inMatch, at);
        if (!touch) break;
        receiver = touch->footballer;
        at = touch->frame;
    }
    return findWay(receiver);
}

// The mean way from the ball to the few footballers nearest to it, at the time when the camera gets there.
glm::vec3 HighlightsController3D::FindCompany(const SimulatedMatch& inMatch, double inFrame) const {
    constexpr float ahead = 26; // frames
    constexpr size_t few = 5;
    const auto* frame =
        FindFrame(inMatch, static_cast<int>(inFrame + static_cast<double>(ahead * std::max(1.0f, mPace))));
    if (!frame) frame = FindFrame(inMatch, static_cast<int>(inFrame));
    if (frame->playState->playType == MatchEvent::GoalCelebration)
        return glm::vec3(0); // the goal should stay in sight
    glm::vec3 ball = BallIn(*frame) * glm::vec3(1, 0, 1);
    std::vector<glm::vec3> ways;
    for (const FootballerController* each : frame->allFootballers)
        if (each->playerData.IsVisible()) ways.push_back(PitchPlayer3D::ToWorld(each->position) - ball);
    if (ways.size() <= few) return glm::vec3(0);
    // The first one has the ball.
    std::ranges::partial_sort(ways, ways.begin() + few + 1, {},
                              [](glm::vec3 way) { return glm::length(way); });
    return std::accumulate(ways.begin() + 1, ways.begin() + few + 1, glm::vec3(0)) / static_cast<float>(few);
}
