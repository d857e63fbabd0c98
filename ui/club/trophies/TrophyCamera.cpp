/*
 * Moves a camera around its parent's position and sets the lens so that the trophy fits the room
 * on the screen. Enabled restarts the clock and takes a step at once, without waiting for the next
 * LateStep. That one clock, mSeconds, drives both the arrival and the swing.
 */
#include "ui/club/trophies/TrophyCamera.h"

#include "platform/base/Clock.h"
#include "platform/base/Maths.h"
#include "platform/draw/Camera.h"
#include "platform/scene/Transform.h"
#include "platform/ui/Canvas.h"
#include "platform/ui/Rectangle.h"
#include "ui/club/trophies/TrophyController.h"

#include <glm/trigonometric.hpp>

#include <algorithm>

COMPONENT_TYPE(TrophyCamera)

void TrophyCamera::Enabled() {
    mSeconds = 0;
    LateStep();
}

void TrophyCamera::FitInto(const Rectangle& inRoom) {
    constexpr glm::vec2 trophy{2.2f, 2.5f}; // metres, with its plinth
    glm::vec2 screen = Canvas::ScreenSize();
    auto corners = inRoom.Corners();
    glm::vec2 size = corners[2] - corners[0];
    // A room without a size would lead to a division by zero below; the lens stays as it was.
    if (size.x <= 0 || size.y <= 0) return;
    auto& camera = GetObject().Get<Camera>();
    camera.lensShift = (corners[0] + size / 2.0f) / screen - 0.5f;
    // The metres that the full screen height must span, by the tighter side. A room of 440 x 1000
    // on a screen 1080 high needs 1080 * 2.2 / 440 = 5.4 metres, which from a distance of 4 is
    // about 68 degrees.
    float seen = screen.y * std::max(trophy.x / size.x, trophy.y / size.y);
    camera.fieldOfView = glm::degrees(2 * std::atan(seen / 2 / distance));
}

void TrophyCamera::LateStep() {
    if (const auto& room = GetObject().FindAbove<TrophyController>()->room) FitInto(*room);
    mSeconds += Clock::FrameSeconds();
    float left = arrival > 0 ? 1 - Maths::Clamp01(mSeconds / arrival) : 0;
    // The cube of what is left: halfway through the time only 0.125 of the way remains.
    left *= left * left; // it slows down as it arrives
    float away = Maths::Lerp(distance, startDistance, left), up = Maths::Lerp(height, startHeight, left);
    float turns = mSeconds / period;
    // With a swing of 35 and a period of 24, the camera is 35 degrees to one side after 6 seconds
    // and back in the middle after 12.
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
