/*
 * Works out a whole penalty kick in advance from its known result, then plays it back by time.
 * Setup draws the paths of striker, ball and goalkeeper, each with a second path that begins where
 * the first ends, so nothing jumps at the change. Step moves the clock and the state, and the
 * getters turn the time into a share of the path that applies. Setup must come before Step, which
 * does nothing in State::None.
 */
#include "ui/match/PenaltyShootoutController.h"

#include "club/Footballer.h"
#include "match/engine/HighlightFrameData.h"
#include "ui/framework/EasingUtility.h"
#include "ui/match/CurrentMatch.h"

#include <glm/common.hpp>
#include <glm/geometric.hpp>

namespace {

constexpr float goalDepth = 1.8f;
constexpr float groundHeight = 0.1f; // of a ball on the ground

}

FootballerHandle PenaltyShootoutController::GetTaker(const HighlightFrameData& inFrame, int inTeam,
                                                     int inShot) {
    struct Taker {
        FootballerHandle handle;
        float shooting;
    };
    std::vector<Taker> takers;
    for (const FootballerController& controller : inFrame.footballers.at(static_cast<size_t>(inTeam)))
        if (!controller.playerData.IsOutOfTheMatch() && !controller.IsGoalKeeper())
            if (auto footballer = CurrentMatch::FindFootballer(controller.GetHandle()))
                takers.push_back({controller.GetHandle(),
                                  footballer->GetData().stats.GetStat01(FootballerStats::Stat::Shooting)});
    if (takers.empty()) return {};
    // The best shooters go first. The sort is stable, so players with equal values keep the order
    // of the frame.
    std::ranges::stable_sort(takers, std::greater(), &Taker::shooting);
    // After the last taker the list begins again: with 10 takers, shot 10 goes to the first. The
    // shot number must not be negative.
    return takers[static_cast<size_t>(inShot) % takers.size()].handle;
}

FootballerHandle PenaltyShootoutController::GetGoalkeeper(const HighlightFrameData& inFrame, int inTeam) {
    if (const FootballerController* keeper = inFrame.GetGoalkeeper(inTeam)) return keeper->GetHandle();
    // Sent off, and nobody was left to replace him: somebody else goes between the posts.
    for (const FootballerController& controller : inFrame.footballers.at(static_cast<size_t>(inTeam)))
        if (!controller.playerData.IsOutOfTheMatch()) return controller.GetHandle();
    return {};
}

glm::vec3 PenaltyShootoutController::Path::At(float inShare) const {
    using namespace EasingUtility;
    // The bulge rises from 0 to 1 in the first half and falls back in the second, so the offset
    // bends the path but never moves its ends.
    float bulge = inShare < 0.5f ? OutCubic(0, 1, 2 * inShare) : InSin(1, 0, 2 * (inShare - 0.5f));
    return glm::mix(start, end, inShare) + halfPointOffset * glm::clamp(bulge, 0.0f, 1.0f);
}

// The draws have to keep this order, so that a match always shows the same kicks.
void PenaltyShootoutController::Setup(ShotResult inResult) {
    constexpr glm::vec3 runUp{3.2f, 0, 0};
    mState = State::AttackerRun;
    mTime = 0;
    float ahead = glm::mix(-1.0f, 0.0f, Draw()), beside = glm::mix(-2.0f, 2.0f, Draw());
    mStrikerMovement = {ballPosition + runUp + glm::vec3(ahead, 0, beside), ballPosition};
    mGoalKeeperMovement = {goalKeeperPosition, goalKeeperPosition};
    // The depth carries the ball past the goal line, so a goal ends inside the net. AimShot
    // shortens this for saves and woodwork.
    mBallShot = {ballPosition, {goalLine - goalDepth, 0, 0}};
    AimShot(inResult);

    auto goOn = [](const Path& path) {
        glm::vec3 way = path.end - path.start;
        float length = glm::length(way);
        // Carries on 0.2 further in the same direction. Someone who hasn't moved has no direction,
        // and the division by zero is avoided.
        return Path{path.end, length > 0 ? path.end + way * (0.2f / length) : path.end};
    };
    mGoalKeeperCompletion = goOn(mGoalKeeperMovement);
    mStrikerCompletion = goOn(mStrikerMovement);
    // Needs the shot's final end, so it follows AimShot.
    AimRebound(inResult);
    mShotSeconds = glm::mix(0.1f, 0.2f, Draw()) + 0.25f;
    mEnd = run + mShotSeconds + glm::mix(0.1f, 0.25f, Draw()) + 0.25f;
}

void PenaltyShootoutController::AimShot(ShotResult inResult) {
    constexpr float toLeft = 0.4f, toRight = 0.6f; // shares of all shots; those between them go to the middle
    float side = Draw(), height = Draw();
    bool isLeft = side < 0.5f, isCentral = side >= toLeft && side <= toRight;
    // A side of 0.2 gives -0.65 and 0.8 gives 0.65, as shares of half the goal's width; 0.5 gives
    // the exact middle.
    float share = side < toLeft    ? glm::mix(-1.0f, -0.3f, side / toLeft)
                  : side > toRight ? glm::mix(1.0f, 0.3f, (side - toRight) / toLeft)
                                   : glm::mix(-0.3f, 0.3f, (toRight - side) / (toRight - toLeft));
    glm::vec3& target = mBallShot.end;
    target.z = share * goalSize.x / 2;
    target.y = height * goalSize.y;
    float post = isLeft ? -goalSize.x / 2 : goalSize.x / 2;
    if (inResult == ShotResult::Woodwork) {
        target.x = goalLine;
        (isCentral ? target.y : target.z) = isCentral ? goalSize.y : post;
    } else if (inResult == ShotResult::Miss) {
        float past = glm::mix(0.1f, 1.0f, Draw());
        target.y = goalSize.y + past;
        // The same distance takes the ball over the bar and outside the post.
        target.z = post + (isLeft ? -past : past);
    }
    float curl = Draw();
    if (!isCentral) mBallShot.halfPointOffset.z = target.z > 0 ? curl : -curl;

    glm::vec3& keeper = mGoalKeeperMovement.end;
    if (inResult == ShotResult::Save) {
        keeper.z = target.z;
        // The ball stops at the goalkeeper's depth, where his hands meet it.
        target.x = keeper.x;
    } else if (bool isFooled = Draw() < 0.5f; isCentral) {
        keeper.z = isFooled ? -goalSize.x / 2 : goalSize.x / 2;
    } else {
        // He either goes the right way but only half as far, or the opposite way: for a target at
        // -2, to -1 or to 2.
        keeper.z = isFooled ? target.z * 0.5f : -target.z;
    }
}

void PenaltyShootoutController::AimRebound(ShotResult inResult) {
    const glm::vec3 from = mBallShot.end, shot = from - mBallShot.start;
    // Reverses depth and height but keeps the sideways direction, as in a bounce: a shot of (-10,
    // 1, 2) gives (10, -1, 2).
    glm::vec3 back = -shot * glm::vec3(1, 1, -1);
    glm::vec3 to = from;
    switch (inResult) {
    case ShotResult::Goal:
        to.y = groundHeight;
        break;
    case ShotResult::Save:
        to += back * glm::mix(0.2f, 0.5f, Draw());
        to.y = groundHeight;
        break;
    case ShotResult::Woodwork:
        to += back * glm::mix(0.5f, 0.8f, Draw());
        to.y /= 2;
        break;
    case ShotResult::Miss:
        to += shot;
        to.y *= 1.5f;
        break;
    }
    mBallCompletion = {from, to};
}

void PenaltyShootoutController::Step(float inSeconds) {
    if (mState == State::None) return;
    mTime += inSeconds;
    // The state comes from the total time alone, so one long step may pass straight from the
    // run-up to Complete.
    mState = mTime < run                  ? State::AttackerRun
             : mTime < run + mShotSeconds ? State::ShotInProgress
                                          : State::Complete;
}

float PenaltyShootoutController::ShareOfShot() const {
    // Stays 0 during the run-up, which holds ball and goalkeeper at their starts, and 1 once the
    // shot is over.
    return glm::clamp((mTime - run) / mShotSeconds, 0.0f, 1.0f);
}

float PenaltyShootoutController::ShareOfRest() const {
    float start = run + mShotSeconds;
    return glm::clamp((mTime - start) / std::max(mEnd - start, 0.01f), 0.0f, 1.0f);
}

glm::vec3 PenaltyShootoutController::GetBall() const {
    return mState == State::Complete ? mBallCompletion.At(ShareOfRest()) : mBallShot.At(ShareOfShot());
}

glm::vec3 PenaltyShootoutController::GetStriker() const {
    if (mState != State::AttackerRun) return mStrikerCompletion.At(ShareOfShot());
    float share = glm::clamp((mTime - wait) / (run - wait), 0.0f, 1.0f);
    // He stands still until wait has passed, then speeds up: halfway through the remaining time he
    // has covered an eighth of the way.
    return mStrikerMovement.At(EasingUtility::InCubic(0, 1, share));
}

glm::vec3 PenaltyShootoutController::GetGoalkeeper() const {
    return mState == State::Complete ? mGoalKeeperCompletion.At(ShareOfRest())
                                     : mGoalKeeperMovement.At(ShareOfShot());
}
