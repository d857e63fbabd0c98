#pragma once
// Looks at a match, following the play, or over the whole pitch from where it stands. On a wide screen that
// is from the side; on an upright one along the pitch, so that the user's club attacks upwards. A finger
// turns it and brings it nearer.

#include "platform/base/Fields.h"
#include "platform/scene/Component.h"

#include <algorithm>
#include <cmath>

class Camera;

class MatchCamera : public Component {
public:
    static constexpr const char* autoRotationKey = "Settings_AutoRotation"; // a preference

    COMPONENT(MatchCamera, Component, camera, startingPitch, startingYaw, startingDistance, minPitch,
              maxPitch, minZoomScale, maxZoomScale, minYawSpeed, yawDamping, pitchDamping, staticPitch,
              staticDistance)

    Required<Camera> camera;
    float startingPitch = 17, startingYaw = 0; // degrees down and clockwise from north
    float startingDistance = 72;               // metres
    float minPitch = 9, maxPitch = 62;
    float minZoomScale = 0.55f, maxZoomScale = 1.6f;
    float minYawSpeed = 12; // degrees a second, while it turns by itself
    float yawDamping = 5, pitchDamping = 8;
    float staticPitch = 33, staticDistance = 205; // of the view over the whole pitch

    void ResetPosition();
    // Whether it turns by itself: as the user has chosen.
    void RefreshMinYawSpeed();
    glm::vec2 GetShape() const { return mSize; }
    void SetShape(glm::vec2 inSize) { mSize = inSize; } // of the picture
    void SetUpwards(bool inIsEast);                     // where the user's club attacks
    // 1 as a match is usually watched. The faster the play, the farther off it is seen: so the picture stays
    // calm.
    void SetPace(float inPace) { mPace = std::max(1.0f, inPace); }
    float GetStandOff() const { return std::sqrt(std::min(mPace, 2.6f)); }
    // The ball stays in the picture, however far ahead of it the play is; and so do the nearest others, who
    // are that far from it, and whoever it is meant for.
    void Follow(glm::vec3 inPlay, glm::vec3 inBall, glm::vec3 inCompany = glm::vec3(0),
                glm::vec3 inWayToReceiver = glm::vec3(0));
    // Zooming out all the way leads there too, and a pinch back.
    void ToggleStaticCamera() { ToggleStaticCamera(!mIsStatic); }
    void ToggleStaticCamera(bool inValue);
    bool IsStaticCameraEnabled() const { return mIsStatic; }
    float GetOverview() const { return IsInPlay() ? mStaticShare : 0; } // 1: over the whole pitch
    void Cut() { mHasCut = true; } // it doesn't glide to the next picture
    void Shake();                  // at a goal
    // A goal that is seen again is seen from near, behind the attack; a penalty from behind who takes it; and
    // who has scored before the stand behind the goal. Before a kick-off both teams are in sight. Call this
    // before Follow. At half-time the play is where the team leaves the pitch, at a change who goes or comes.
    // From afar nobody is seen: the match is skipped.
    enum class Scene { Play, KickOff, Replay, Penalty, Joy, Break, Change, Afar };
    void ShowScene(Scene inScene);
    bool IsReplay() const { return mScene == Scene::Replay; }
    bool IsInPlay() const { return mScene == Scene::Play || mScene == Scene::KickOff; }
    float GetUnitAt(float inDistance) const; // metres that a unit of the layout covers there

protected:
    void Enabled() override;
    void LateStep() override;

private:
    struct View {
        glm::vec3 target;
        float width; // metres in sight there, from left to right
        float lens;  // degrees from left to right
        float pitch, yaw;
    };

    struct Aim {
        glm::vec3 target{0};
        float lean = 0; // degrees clockwise, towards a goal nearby
        float room = 1; // more for long and high balls
        float rise = 0; // 0 to 1: it looks up for the latter
    };

    void Straighten();
    void FollowTouch(float inSeconds);
    Aim AimAlongPitch() const;
    float GetCornerShare() const;
    Aim AimAtGoal() const;
    Aim AimAcrossPitch() const;
    void FollowPlay(float inSeconds);
    View GetView() const;
    View GetPlayView() const;
    View GetWholeView() const;
    float GetFreedom() const;
    glm::vec2 GetLens(const View& inView) const;
    float GetRoomForReceiver(float inRoom, float inWidth, float inYaw) const;
    glm::vec2 FindWayBesides(const View& inView, glm::vec2 inLens, float inDistance) const;

    glm::vec3 mPoint{0}; // of the play
    glm::vec3 mBall{0};
    glm::vec3 mCompany{0};       // the way from the ball to those who are nearest
    glm::vec3 mWayToReceiver{0}; // from the ball,
    glm::vec3 mReachAim{0};      // which is how far the view
    glm::vec3 mReach{0};         // reaches after two calm steps
    float mPace = 1;
    glm::vec3 mHead{0};       // is drawn to the play,
    Aim mAim;                 // and this to it: so it begins and ends calmly
    glm::vec2 mBesides{0};    // how far the view is moved to the right and up for the ball,
    glm::vec2 mBesidesAim{0}; // and where to it is on its way
    glm::vec2 mSize{1};       // of the picture
    float mUp = 1;            // 1: east, -1: west
    float mYaw = 0, mYawSpeed = 0, mMinYawSpeed = 0;
    float mAside = 0;                 // of its yaw, what it still has to turn back
    float mTilt = 0, mPitchSpeed = 0; // degrees further down
    float mZoom = 1;
    float mStaticShare = 0; // of the way between the two views
    float mShake = 0;       // seconds left
    bool mIsStatic = false;
    bool mHasCut = false;
    Scene mScene = Scene::Play;
    float mSide = 1; // where the goal is: 1 in the east, -1 in the west
};
