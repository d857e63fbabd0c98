/*
 * Moves the boards through a list of colours, and hands the three blended fields to the shaders in
 * the screen's shared value _BoardColors. Step keeps the cycle, and Disabled puts zeroes there.
 */
#include "stadium/world/SponsorController.h"

#include "platform/base/Clock.h"
#include "platform/draw/Screen.h"

#include <glm/common.hpp>

COMPONENT_TYPE(SponsorController)

void SponsorController::Step() {
    Screen* screen = Screen::Find();
    if (!screen || colors.empty()) return;
    double now = Clock::GameSeconds();
    if (now > mAnimationTimer) {
        currentIndex = (currentIndex + 1) % colors.size();
        mAnimationTimer = now + pauseInterval;
    }
    // With a pause of 1 and a transition of 0.5, a timer at 11 blends 0 until 10.5, and 0.5 at
    // 10.75.
    double passed = now - (mAnimationTimer - transitionTime);
    float blend = glm::clamp(static_cast<float>(passed / transitionTime), 0.0f, 1.0f);
    // Boards are painted in three fields, each one colour behind the one before.
    auto get = [&](size_t field) {
        const Colour& colour = colors[(currentIndex + field) % colors.size()];
        return glm::vec4(colour.r, colour.g, colour.b, 1);
    };
    std::vector<glm::vec4> fields;
    for (size_t i = 0; i < 3; i++)
        fields.push_back(glm::mix(get(i), get(i + 1), blend));
    screen->values.Set("_BoardColors", std::move(fields));
}

void SponsorController::Disabled() {
    if (Screen* screen = Screen::Find())
        screen->values.Set("_BoardColors", std::vector<glm::vec4>(3)); // as they were painted
}
