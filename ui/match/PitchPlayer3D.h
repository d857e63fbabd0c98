#pragma once
// One footballer as he is seen in the stadium: where the match has him, in his kit, running, kicking or
// falling. All times are seconds of football, which pass faster than real ones.

#include "match/base/FixVec.h"
#include "match/base/FootballerHandle.h"
#include "platform/draw/FigureGroup.h"

class Team;
struct FootballerController;

class PitchPlayer3D {
public:
    struct Moment {
        const FootballerController& footballer;
        glm::vec3 place;
        glm::vec3 velocity; // metres a second
        double time;        // since the kick-off
        float passed;       // since the last picture; 0 while the clock stands
        const Skeleton& skeleton;
    };
    // Something that he does once: a kick, a save, a fall.
    struct Action {
        const Skeleton::Clip* clip = nullptr;
        double start = 0;
        std::optional<float> yaw; // where he looks meanwhile
        glm::vec3 reach{0};       // how far he stretches from where he stands
        // Where he has to stand to kick a ball that lies still: he takes the last steps there.
        std::optional<glm::vec3> place;

        double Contact() const { return start + std::max(clip->contact, 0.0f); }
        float GetStrength(double inTime) const; // 0 to 1: rises at its start and falls at its end
        float GetNearness(double inTime) const; // 0 to 1: how near he is to `place`
    };

    static glm::vec3 ToWorld(FixVec2 inPoint, float inHeight = 0);

    void SetFootballer(const Team& inTeam, FootballerHandle inFootballer, bool inIsKeeper,
                       const Skeleton& inSkeleton, bool inIsDetailed);
    FootballerHandle GetFootballer() const { return mFootballer; }
    void ForgetPosition() { mIsPlaced = false; }
    void StepAside(glm::vec3 inWay) { mAside += inWay; } // he comes back by himself

    void Setup(const Moment& inMoment);
    // The same for a footballer who follows a path instead of the match.
    void Place(glm::vec3 inPosition, float inYaw, double inTime, float inPassed, const Skeleton& inSkeleton);
    // What he does while he stands: a clip of the skeleton.
    void Stand(const Skeleton::Clip& inClip); // a clip with a kick or throw waits at its start
    void Play(const Action& inAction);        // the same one again changes nothing
    void ForgetActions(double inTime); // those that are over or, after the clock was set back, yet to come
    const std::vector<Action>& GetActions() const { return mActions; }
    const FigureGroup::Figure& Finish(const Skeleton& inSkeleton, double inTime);

    glm::vec3 GetPosition() const { return mPosition; }       // as the match has it
    glm::vec3 GetPlace() const { return mPosition + mSteps; } // as he is seen
    float GetYaw() const { return mYaw; }
    bool IsVisible() const { return mFigure.isShown; }
    bool IsCaptain() const { return mIsCaptain; }
    glm::vec3 FromHim(glm::vec3 inPlace) const; // from his space to the world's

private:
    glm::vec3 FindSteps(double inTime) const;
    void Face(float inYaw, double inTime, float inPassed, bool inIsNew);
    void Turn(float inTarget, float inPassed);
    Skeleton::Pose GetMovingPose(const Skeleton& inSkeleton, float inPassed); // standing or running
    Skeleton::Pose GetRunningPose(const Skeleton& inSkeleton, float inPassed);

    FootballerHandle mFootballer;
    FigureGroup::Figure mFigure;
    size_t mArmband = 0;
    bool mIsCaptain = false;
    bool mIsPlaced = false;

    glm::vec3 mPosition{0};
    glm::vec3 mSteps{0};         // from there to where he is seen: for a kick, or to make room
    glm::vec3 mAside{0};         // the part that makes room for others
    glm::vec3 mVelocity{0};      // metres a second, smoothed
    float mYaw = 0;              // radians, clockwise from north
    float mStride = 0;           // 0 to 1: how far he is in a step
    glm::vec4 mWays{1, 0, 0, 0}; // how much he goes forwards, backwards, to the left and to the right
    const Skeleton::Clip* mStand = nullptr;
    const Skeleton::Clip* mStandBefore = nullptr;
    float mStandShare = 1;
    double mStandTime = 0;
    std::vector<Action> mActions;
};
