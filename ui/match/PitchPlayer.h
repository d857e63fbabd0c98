#pragma once

#include "platform/base/Colour.h"
#include "ui/match/PitchObject.h"

class Image;
class Label;
class Team;
struct FootballerController;

// A footballer on the pitch: a disc in his club's colour with his number, and an arrow that shows where he
// runs. Numbers of the user's club have a ring around them.
class PitchPlayer : public PitchObject {
public:
    COMPONENT(PitchPlayer, PitchObject, outline, backingColor, directionIndicator, numberLabel,
              shadowContainer, faceContainer, captainContainer, possessionContainer)

    Required<Image> outline;
    Required<Image> backingColor;
    Required<Image> directionIndicator;
    Required<Label> numberLabel;
    Required<Object> shadowContainer;
    Required<Object> faceContainer; // all but the shadow and the arrow
    Required<Object> captainContainer;
    std::vector<Ref<Object>> possessionContainer; // shown while he has the ball

    using PitchObject::Setup;
    void Setup(bool inIsVertical, const FootballerController& inController, Team& inTeam,
               bool inHasPossession);
    // Once a frame. `inUpright` is the angle at which texts on the view are upright.
    void SmoothUpdate(float inUpright);
    void SetColours(const Colour& inColour, bool inIsPlayerTeam);
    void SetShirtNumber(int inShirtNumber);

    // In degrees from b to a, counter-clockwise.
    static float Angle(glm::vec2 inA, glm::vec2 inB);

    int32_t GetFootballerID() const { return mFootballerID; } // -1 for nobody yet
    bool IsVisible() const { return mIsVisible; }
    bool IsCaptain() const { return mIsCaptain; }
    bool IsGoalkeeper() const { return mIsGoalkeeper; }
    bool HasPossession() const { return mHasPossession; }
    float GetRotation() const { return mCurrentRotation; } // 0: up the view

private:
    void SetFootballer(int32_t inID, Team& inTeam);

    float mCurrentRotation = 0;
    float mTargetRotation = 0;
    int mShirtNumber = 0;
    int32_t mFootballerID = -1;
    bool mIsVisible = true;
    bool mIsCaptain = false;
    bool mIsGoalkeeper = false;
    bool mHasPossession = false;
};
