#pragma once
// Shows a match in the stadium: its footballers run, kick, fall and cheer where the simulation has them. It
// looks a little ahead in the match, so that a foot is at the ball in the moment of the kick.

#include "match/simulation/FramePool.h"
#include "platform/base/Event.h"
#include "platform/base/Fields.h"
#include "platform/scene/Object.h"
#include "platform/scene/Routine.h"
#include "stadium/world/MatchCamera.h"
#include "ui/match/CurrentMatch.h"
#include "ui/match/PitchPlayer3D.h"

class FootballerMarks;
class Image;
class Label;
class MatchHighlightManager;
class MeshRenderer;
class PitchTactics;
class SimulatedMatch;
struct BallController;
struct SimulationData;

class HighlightsController3D : public Component {
public:
    COMPONENT(HighlightsController3D, Component, figures, ball, ballShadow, matchCamera, namePlate, nameLabel,
              teamColor, photoContainer, portrait, foulIndicator, offsideIndicator, marks, tactics,
              playstyleBanner)

    Required<FigureGroup> figures;
    Required<Object> ball, ballShadow;
    Required<MatchCamera> matchCamera;
    Required<Object> namePlate; // over the footballer on the ball
    std::vector<Ref<Label>> nameLabel;
    std::vector<Ref<Image>> teamColor;
    Required<Object> photoContainer; // if he keeps the ball for a while
    Required<Image> portrait;
    Required<Object> foulIndicator, offsideIndicator; // where the foul or offside was
    Required<FootballerMarks> marks;
    Required<PitchTactics> tactics;
    Required<Object> playstyleBanner; // part of tactics, in a corner of the picture

    // Gets no frames and stays hidden while the flat view is used.
    void SetupManager(MatchHighlightManager& inManager, bool inIsOtherUsed);
    void OnEnter(bool inIsOtherUsed);
    void OnExit();
    void Hide();
    void SetDetailed(bool inValue); // false: plainer footballers, for slow devices

    const PitchPlayer3D& GetPlayer(int inTeam, size_t inSlot) const {
        return mPlayers.at(static_cast<size_t>(inTeam)).at(inSlot);
    }

protected:
    void Disabled() override { mOnNewFrame.End(); }
    void LateStep() override;

private:
    void Draw();
    void KeepApart();
    void ShowTeam(const SimulatedMatch& inMatch, int inFrame, int inTeam);
    const char* GetStandingClip(const HighlightFrameData& inFrame,
                                const FootballerController& inFootballer) const;
    void PlayActions(const SimulatedMatch& inMatch);
    void RememberGoal(const SimulationData& inGoal);
    void FindLatestGoal(const SimulatedMatch& inMatch);
    void ShowWhistle(const SimulationData& inEvent);
    bool HappensNow(const SimulationData& inEvent) const; // since the last picture
    void PlayKick(const SimulatedMatch& inMatch, int inEvent);
    void PlaySave(const SimulatedMatch& inMatch, const SimulationData& inEvent, PitchPlayer3D& ioKeeper);
    void PlayBounce(const SimulatedMatch& inMatch, double inFrame) const;
    void ShowBall(const HighlightFrameData& inNow, const HighlightFrameData& inNext);
    glm::vec3 WithItsOwner(const BallController& inBall, glm::vec3 inPlace);
    glm::vec3 WhereItIsTouched(glm::vec3 inPlace) const;
    void ShowName(const HighlightFrameData& inFrame);
    void ShowTactics(const HighlightFrameData& inFrame);
    void ShowMarks(const HighlightFrameData& inFrame);
    static Routine ShowSign(Ref<Object> inSign);
    float GetTop() const;
    void PlaceSign(Object& ioSign) const;
    bool IsInPicture(glm::vec3 inPlace) const;
    void FaceCamera(Object& ioPlate, glm::vec3 inPlace) const;
    PitchPlayer3D* Find(FootballerHandle inFootballer);

    // In HighlightsCamera3D.cpp
    void MeasurePace();
    void PointCamera(const SimulatedMatch& inMatch, double inFrame);
    MatchCamera::Scene ChooseScene(const HighlightFrameData& inFrame);
    bool IsScorerCelebrated(const HighlightFrameData& inFrame);
    bool IsPenalty(const HighlightFrameData& inFrame) const;
    FootballerHandle FindWhoIsChanged(const SimulatedMatch& inMatch, const HighlightFrameData& inFrame) const;
    glm::vec3 LookAhead(const SimulatedMatch& inMatch, double inFrame) const;
    glm::vec3 FindCompany(const SimulatedMatch& inMatch, double inFrame) const;
    glm::vec3 FindBallToShow(const SimulatedMatch& inMatch, double inFrame) const;
    glm::vec3 FindReceiver(const SimulatedMatch& inMatch, double inFrame);

    std::array<std::array<PitchPlayer3D, 11>, 2> mPlayers;
    Ref<MatchHighlightManager> mHighlightManager;
    Subscription mOnNewFrame;
    bool mHasFrame = false;
    bool mIsDetailed = true;
    double mTime = 0; // seconds of football since the kick-off
    float mPassed = 0;
    float mPace = 1;         // 1: as fast as matches are usually watched
    double mPenaltyTime = 0; // the latest time at which a penalty was still to be taken
    float mShare = 0;        // 0 to 1: how far it is on the way to the next frame
    float mHeld = 0;         // 0 to 1: how far the ball has come into the hands for a throw-in
    glm::vec3 mBall{0};
    glm::vec3 mWhistled{0};      // where the latest foul or offside was
    RoutineHandle mSign;         // shows the sign there for a while
    bool mIsBallPlaced = false;  // for a restart, and not touched yet
    bool mIsBallInHands = false; // of a goalkeeper
    CurrentMatch::NameOnBall mNameOnBall;
    FootballerHandle mNamed;
    FootballerHandle mChanged; // who goes off or has just come on, while the camera shows him
    FootballerHandle mScorer;  // of the latest goal
    double mGoalTime = 0;
};
