#pragma once
// Turns the camera on its object around a point: on the way to another view, by itself, or led by a finger
// that touches the world and not the interface.

#include "platform/base/Fields.h"
#include "platform/scene/Component.h"
#include "ui/framework/AnimatedFloat.h"

class Camera;
class Transform;

class OrbitCamera : public Component {
public:
    struct Pose {
        glm::vec3 target{0};
        float yaw = 0;   // where it looks: clockwise from north, in degrees
        float pitch = 0; // how steeply down
        float distance = 300;
        bool operator==(const Pose&) const = default;
        void Place(Transform& outCamera) const;
    };

    COMPONENT(OrbitCamera, Component, camera)
    Required<Camera> camera;

    void JumpTo(const Pose& inPose);
    void GlideTo(const Pose& inPose);
    const Pose& GetPose() const { return mPose; }

    bool allowsTouch = false;
    bool isSmoothInMotion = true; // smooth edges while it moves; they are half the work
    float turnSpeed = 0;          // degrees a second, while no finger leads
    float maxZoomScale = 1.6f;
    float Zoom() const { return mZoom; }

protected:
    void Step() override;
    void Disabled() override;

private:
    bool IsGliding() const { return mCameraTransitionValue.GetState() == AnimatedFloat::State::Animating; }
    bool Glide();
    bool FollowTouch();
    void Apply();

    Pose mPose;                              // now
    Pose mFrom, mGoal;                       // where a glide begins and ends
    AnimatedFloat mCameraTransitionValue{1}; // how far the glide is, 0 to 1
    float mZoom = 1;
};
