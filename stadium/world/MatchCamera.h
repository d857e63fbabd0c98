#pragma once
// The camera of a match. It follows the play, or stands still and shows the whole pitch. On a wide screen it
// looks from the side; on an upright one along the pitch, so that the user's club attacks upwards. Fingers
// turn it and zoom.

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
    // Applies the user's choice whether it turns by itself.
    void RefreshMinYawSpeed();
    glm::vec2 GetShape() const { return mSize; }
    void SetShape(glm::vec2 inSize) { mSize = inSize; } // of the picture
    void SetUpwards(bool inIsEast);                     // where the user's club attacks
    // How fast the match is shown; 1 is the usual speed. The faster it is, the farther away the camera stays,
    // which keeps the picture calm.
    void SetPace(float inPace) { mPace = std::max(1.0f, inPace); }
    float GetStandOff() const { return std::sqrt(std::min(mPace, 2.6f)); }
    // The ball always stays in the picture, however far ahead the play is. So do the nearest footballers, who
    // are `inCompany` away from the ball, and the one for whom it is meant.
    void Follow(glm::vec3 inPlay, glm::vec3 inBall, glm::vec3 inCompany = glm::vec3(0),
                glm::vec3 inWayToReceiver = glm::vec3(0));
    // Switches to the view over the whole pitch and back. Zooming out all the way leads there too, and
    // zooming in leads back.
    void ToggleStaticCamera() { ToggleStaticCamera(!mIsStatic); }
    void ToggleStaticCamera(bool inValue);
    bool IsStaticCameraEnabled() const { return mIsStatic; }
    float GetOverview() const { return IsInPlay() ? mStaticShare : 0; } // 1: over the whole pitch
    void Cut() { mHasCut = true; } // it doesn't glide to the next picture
    void Shake();                  // at a goal
    // A replayed goal is seen from close by, behind the attack, a penalty from behind its taker, and a scorer
    // (Joy) in front of the stand behind the goal. Before a kick-off both teams are in sight. At half-time
    // the camera follows the team off the pitch, at a change the footballers who leave or come on. Afar is
    // for a match that is being skipped: nobody is in sight. Call this before Follow.
    enum class Scene { Play, KickOff, Replay, Penalty, Joy, Break, Change, Afar };
    void ShowScene(Scene inScene);
    bool IsReplay() const { return mScene == Scene::Replay; }
    bool IsInPlay() const { return mScene == Scene::Play || mScene == Scene::KickOff; }
    float GetUnitAt(float inDistance) const; // metres that a device pixel covers there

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
        float rise = 0; // 0 to 1: how far it looks up for high balls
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
    glm::vec3 mCompany{0};       // the way from the ball to the nearest footballers
    glm::vec3 mWayToReceiver{0}; // from the ball
    glm::vec3 mReachAim{0};      // follows mWayToReceiver smoothly
    glm::vec3 mReach{0};         // follows mReachAim: how far the view reaches
    float mPace = 1;
    glm::vec3 mHead{0};       // follows the play smoothly
    Aim mAim;                 // follows mHead, so that movements begin and end calmly
    glm::vec2 mBesides{0};    // how far the view is moved right and up for the ball
    glm::vec2 mBesidesAim{0}; // the value that mBesides approaches
    glm::vec2 mSize{1};       // of the picture
    float mUp = 1;            // 1: east, -1: west
    float mYaw = 0, mYawSpeed = 0, mMinYawSpeed = 0;
    float mAside = 0;                 // degrees of its yaw that it still has to turn back
    float mTilt = 0, mPitchSpeed = 0; // degrees further down
    float mZoom = 1;
    float mStaticShare = 0; // of the way between the two views
    float mShake = 0;       // seconds left
    bool mIsStatic = false;
    bool mHasCut = false;
    Scene mScene = Scene::Play;
    float mSide = 1; // where the goal is: 1 in the east, -1 in the west
};
