#pragma once

#include "platform/scene/Object.h"

#include <array>
#include <glm/vec2.hpp>
#include <glm/vec3.hpp>
#include <optional>

class Camera;
class KitScene;

// Where the camera goes for a view of the kit.
struct KitCameraPreset {
    CLASS_ENUM(RealTimeCameraPresets, FullView, BackShirt, FrontShirt, Shorts, Shoes)

    RealTimeCameraPresets preset;
    float rotation; // degrees
    float height;
    float distance;
};

struct KitCameraPresets {
    static constexpr std::array<KitCameraPreset, 5> cameraPresets{{
        {KitCameraPreset::RealTimeCameraPresets::FullView, 150, 0, 1.5f},
        {KitCameraPreset::RealTimeCameraPresets::BackShirt, 0, 0.4f, 0.7f},
        {KitCameraPreset::RealTimeCameraPresets::FrontShirt, 180, 0.4f, 0.7f},
        {KitCameraPreset::RealTimeCameraPresets::Shorts, 120, 0, 0.7f},
        {KitCameraPreset::RealTimeCameraPresets::Shoes, 120, -0.5f, 0.7f},
    }};
};

// Moves around the kit: drags turn and raise it, pinches zoom.
class KitCamera : public Component {
public:
    CLASS_ENUM(KitTarget, FullView, Shirt, Shorts, Socks)

    COMPONENT(KitCamera, Component, centerTarget, minDistance, maxDistance, zoomSpeed, minHeight, maxHeight,
              rotationSpeed, scene, kitCamera, surroundings)
    Required<Object> centerTarget;
    float minDistance = 0.1f, maxDistance = 10;
    float zoomSpeed = 0.1f;
    float minHeight = 0, maxHeight = 2; // limits at minDistance; they shrink to 0 at maxDistance
    float rotationSpeed = 10;           // degrees for each unit of a drag
    Ref<KitScene> scene;
    Required<Camera> kitCamera;
    Ref<Object> surroundings; // always behind the kit, so that it seems to turn in front of them

    void ApplyPreset(const KitCameraPreset& inPreset); // at once
    void GlideTo(const KitCameraPreset& inPreset);
    void SetTarget(KitTarget inTarget);

    // Gestures on its picture. Points are in pixels of the screen, movements in layout units.
    void OnDragStart(glm::vec2 inPoint);
    void OnDrag(glm::vec2 inPoint, glm::vec2 inDelta);
    void OnPinch(float inMagnitude); // positive when fingers come together
    void Refresh();                  // the kit has changed

protected:
    void Step() override;

private:
    void Glide();
    void StopHere();
    // The point under a finger, in the vertical plane through the kit; empty if the finger points past it.
    std::optional<glm::vec3> FindIntersection(glm::vec2 inPoint) const;

    Ref<Object> targetTransform;
    float currentRotation = 0, currentHeight = 0, currentDistance = 2;
    glm::vec3 mWayLeft{0};          // of a glide: rotation, height, distance
    glm::vec3 mLastIntersection{0}; // where the drag began
    glm::vec3 mPlace{0};
};
