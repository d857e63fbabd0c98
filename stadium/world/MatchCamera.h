#pragma once
// Looks at a match: from the side, following the play, or over the whole pitch from where it stands. A finger
// turns it and brings it nearer.

#include "platform/base/Fields.h"
#include "platform/scene/Component.h"

class Camera;

class MatchCamera : public Component {
public:
    static constexpr const char* autoRotationKey = "Settings_AutoRotation"; // a preference

    COMPONENT(MatchCamera, Component, camera, startingPitch, startingYaw, startingDistance, minPitch,
              maxPitch, minZoomScale, maxZoomScale, minYawSpeed, yawDamping, pitchDamping, staticPitch,
              staticDistance)

    Required<Camera> camera;
    float startingPitch = 17, startingYaw = 0, startingDistance = 72; // degrees down and clockwise from north; metres
    float minPitch = 9, maxPitch = 62;
    float minZoomScale = 0.55f, maxZoomScale = 1.6f;
    float minYawSpeed = 12; // degrees a second, while it turns by itself
    float yawDamping = 5, pitchDamping = 8;
    float staticPitch = 33, staticDistance = 205; // of the view over the whole pitch

    void ResetPosition();
    // Whether it turns by itself: as the user has chosen.
    void RefreshMinYawSpeed();
    // Of the picture: a narrow one shows as much of the pitch from left to right.
    void SetShape(glm::vec2 inSize);
    void Follow(glm::vec3 inPoint) { mPoint = inPoint; }
    // Zooming out all the way leads there too, and a pinch back.
    void ToggleStaticCamera() { ToggleStaticCamera(!mIsStatic); }
    void ToggleStaticCamera(bool inValue);
    bool IsStaticCameraEnabled() const { return mIsStatic; }
    void Shake(); // at a goal
    // A goal that is seen again is seen from near, behind the attack; a penalty from behind who takes it.
    // Call this before Follow.
    enum class Scene { Play, Replay, Penalty };
    void ShowScene(Scene inScene);

protected:
    void Enabled() override;
    void LateStep() override;

private:
    void FollowTouch(float inSeconds);

    glm::vec3 mPoint{0};  // of the play
    glm::vec3 mTarget{0}; // follows it calmly
    float mYaw = 0, mYawSpeed = 0, mMinYawSpeed = 0;
    float mPitch = 0, mPitchSpeed = 0;
    float mZoom = 1;
    float mStaticShare = 0; // of the way between the two views
    float mShake = 0;       // seconds left
    bool mIsStatic = false;
    bool mHasCut = false; // it doesn't glide to the next picture
    Scene mScene = Scene::Play;
    float mSide = 1; // where the goal is: 1 in the east, -1 in the west
};
