#pragma once
// Stages the kicks of a shoot-out. The result of each is decided already; where the ball goes and which way
// the goalkeeper dives follows from the seed of the match, so that the same match always shows the same
// kicks.
//
// All places are in metres in the stadium, at its western goal.

#include "match/base/FootballerHandle.h"
#include "match/base/MatchRandom.h"
#include "match/session/MatchData.h"

#include <glm/vec2.hpp>
#include <glm/vec3.hpp>

struct HighlightFrameData;

class PenaltyShootoutController {
public:
    using ShotResult = PenaltiesData::ShotResult;
    enum class State { None, AttackerRun, ShotInProgress, Complete };

    static constexpr glm::vec2 goalSize{7.32f, 2.44f}; // width and height
    static constexpr float goalLine = -52.5f;
    static constexpr glm::vec3 ballPosition{goalLine + 11, 0, 0};
    static constexpr glm::vec3 goalKeeperPosition{goalLine + 0.3f, 0, 0};

    explicit PenaltyShootoutController(int32_t inSeed = 0) : mRandom(inSeed) {}

    // The best shooters come first; once all have shot, they start again. An empty handle if nobody is left.
    static FootballerHandle GetTaker(const HighlightFrameData& inFrame, int inTeam, int inShot);
    static FootballerHandle GetGoalkeeper(const HighlightFrameData& inFrame, int inTeam);

    void Setup(ShotResult inResult);
    void Step(float inSeconds); // advances the kick

    State GetState() const { return mState; }
    // Seconds since the kick began. Goes on after its end, while both men get up.
    float GetTime() const { return mTime; }
    float GetTimeOfShot() const { return run; }
    float GetTimeOfArrival() const { return run + mShotSeconds; } // at the goal
    glm::vec3 GetBall() const;
    glm::vec3 GetStriker() const;
    glm::vec3 GetGoalkeeper() const;
    struct Dive {
        float way;    // to the north, in metres
        float height; // at which the ball comes
    };
    Dive GetDive() const { return {mGoalKeeperMovement.end.z, mBallShot.end.y}; }

private:
    struct Path {
        glm::vec3 start{0}, end{0};
        glm::vec3 halfPointOffset{0}; // how far it leaves the straight line in its middle
        glm::vec3 At(float inShare) const;
    };
    static constexpr float wait = 1, run = wait + 0.75f; // seconds

    float Draw() { return mRandom.GetRandom01().ToFloat(); }
    void AimShot(ShotResult inResult);
    void AimRebound(ShotResult inResult);
    float ShareOfShot() const;
    float ShareOfRest() const;

    MatchRandom mRandom;
    State mState = State::None;
    float mTime = 0, mShotSeconds = 1, mEnd = 0;
    Path mBallShot, mStrikerMovement, mGoalKeeperMovement;
    Path mBallCompletion, mStrikerCompletion, mGoalKeeperCompletion;
};
