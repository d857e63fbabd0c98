#pragma once
// Shows the frames of a match on the pitch: who stands where, the ball, who has it, fouls, and the user's
// playing style when it changes. It simulates nothing: the frames come from match/session/, in a live match
// at most one per picture.
//
// In 3D mode the pitch lies in the world: the markers only hold everybody's place, and
// PitchPlayer3DController draws them. In a flat view the markers themselves are seen.

#include "match/base/Fix.h"
#include "match/session/MatchHighlightManager.h"
#include "platform/base/Colour.h"
#include "platform/scene/Component.h"
#include "ui/match/CurrentMatch.h"

#include <glm/vec3.hpp>
#include <map>

class Image;
class Label;
class MatchPitchScene;
class PitchBall;
class PitchFoul;
class PitchObject;
class PitchPlayer;
class PitchPlayer3DController;
class PitchTactics;
class Rectangle;
class Team;

class HighlightsController : public Component {
public:
    COMPONENT(HighlightsController, Component, teamAPlayers, teamBPlayers, player3DController, ball,
              foulIndicator, offsideIndicator, nameContainer, photoContainer, nameLabel, teamColor, portrait,
              tactics, fadeLineSliderSpeed, is3DMode)

    std::vector<Ref<PitchPlayer>> teamAPlayers, teamBPlayers; // by slot, the home team first
    Required<PitchPlayer3DController> player3DController;
    Required<PitchBall> ball;
    Ref<PitchFoul> foulIndicator, offsideIndicator;
    // The name of the footballer on the ball, if he keeps it long enough. His photo follows after a while.
    Required<Rectangle> nameContainer;
    Ref<Object> photoContainer;
    std::vector<Ref<Label>> nameLabel;
    std::vector<Ref<Image>> teamColor, portrait;
    Required<PitchTactics> tactics;
    float fadeLineSliderSpeed = 2; // pitch heights per second
    bool is3DMode = true;

    // Gets no frames and stays hidden while the other view, the stadium, is used.
    void SetupManager(MatchHighlightManager& inManager, bool inIsOtherUsed);
    void OnEnter(bool inIsOtherUsed);
    void OnExit();
    void SetVisible(); // shows the whole pitch at once instead of fading it in
    void Hide();
    void OnNewFrame(const FramePtr& inFrame, bool inIsLastCall);
    const Colour& GetTeamColor(const Team& inTeam);

    // Whether the teams have changed ends. Null stands for the frame that the match shows now.
    static bool IsHalfTime(const HighlightFrameData* inFrame);

    // A marker's place in the world, for other things that are drawn there.
    glm::vec3 GetWorldPosition(const PitchObject& inMarker) const;
    float GetWorldYaw(const PitchPlayer& inPlayer) const; // of his arrow; radians, clockwise from north
    float GetCameraYaw() const;                           // the direction that is up on the screen

protected:
    void Created() override;
    void Disabled() override { mOnNewFrame.End(); }
    void Step() override;
    void LateStep() override;

private:
    using State = MatchHighlightManager::State;

    void Draw(const HighlightFrameData& inFrame, bool inIsLastCall);
    void ShowWhistles(const HighlightFrameData& inFrame);
    void DrawTeam(const HighlightFrameData& inFrame, int inTeam);
    void ShowName(const HighlightFrameData& inFrame);
    void GlideOn();
    void SetMaterialProperties();
    void UpdateVisibility();
    void KeepBallBesidePlayer();
    void KeepNameInSight(float inUpright);
    float GetUpright() const;
    MatchPitchScene& GetPitchScene() const;

    FramePtr mFrame;         // the one shown last,
    float mStillSeconds = 0; // and for how long
    int mNextEvent = -1;     // first event of the match not looked at yet; -1 before the first frame
    Fix mTime;               // of the frame shown last
    float mFadeLineSliderAmount = -0.1f;
    Ref<MatchHighlightManager> mHighlightManager;
    Subscription mOnNewFrame;
    State mState = State::None;
    int32_t mCurrentUIFootballer = -1; // whose name is on the plate
    Ref<PitchPlayer> mPlayerOnBall, mNamedPlayer;
    CurrentMatch::NameOnBall mNameOnBall;
    std::map<const Team*, Colour> mCache;
};
