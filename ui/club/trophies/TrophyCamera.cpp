#include "ui/club/trophies/TrophyCamera.h"

#include "platform/base/Clock.h"
#include "platform/base/Maths.h"
#include "platform/scene/Transform.h"
#include "platform/ui/Canvas.h"

#include <glm/trigonometric.hpp>

#include <algorithm>

COMPONENT_TYPE(TrophyCamera)

void TrophyCamera::Enabled() {
    mSeconds = 0;
    LateStep();
}

void TrophyCamera::LateStep() {
    mSeconds += Clock::FrameSeconds();
    float left = arrival > 0 ? 1 - Maths::Clamp01(mSeconds / arrival) : 0;
    left *= left * left; // it slows down as it arrives
    float away = Maths::Lerp(distance, startDistance, left), up = Maths::Lerp(height, startHeight, left);
    // On a taller screen it would grow beyond the sides, and under the bar at the top.
    glm::vec2 screen = Canvas::ScreenSize();
    away *= std::max(1.0f, screen.y / screen.x * Canvas::width / Canvas::height);
    float turns = mSeconds / period;
    float angle = glm::radians(swing >= 360 ? 360 * turns : swing * std::sin(glm::radians(360 * turns)));

    Transform& camera = GetObject().GetTransform();
    camera.position = {std::sin(angle) * away, up, -std::cos(angle) * away};
    Object* above = GetObject().Parent();
    glm::vec3 centre = above ? glm::vec3(Transform::WorldMatrix(*above)[3]) : glm::vec3(0);
    camera.LookAt(centre + glm::vec3(0, lookAt, 0));
    if (!backdrop) return;
    constexpr float behind = 5;
    Transform& place = backdrop->GetTransform();
    place.SetWorldRotation(camera.WorldRotation());
    place.SetWorldPosition(camera.WorldPosition() + camera.Forward() * (away + behind));
}
