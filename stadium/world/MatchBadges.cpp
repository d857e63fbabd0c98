/*
 * Places the object that holds the badges, fills them with the two teams and later shrinks them
 * away. Show gives mSize a value at rest, so Step leaves the object alone until PlayOutro starts
 * the animation to 0. When that comes to rest, Step hides the object.
 */
#include "stadium/world/MatchBadges.h"

#include "match/session/MatchManager.h"
#include "platform/scene/Object.h"
#include "platform/scene/Transform.h"
#include "ui/club/UITeamData.h"

COMPONENT_TYPE(MatchBadges)

namespace {

constexpr float outroSeconds = 1.1f;

}

void MatchBadges::Show(const MatchManager& inMatch, const Place& inPlace) {
    mSize = AnimatedFloat(inPlace.size);
    Transform& place = GetObject().GetTransform();
    place.position = inPlace.middle;
    place.SetAngles({0, inPlace.yaw, 0});
    place.scale = glm::vec3(inPlace.size);
    GetObject().SetActive(true);
    for (size_t i = 0; i < teams.size(); i++) {
        // Divided by the size because the parent's scale multiplies it again: 10 apart at size 8
        // gives 0.625 to either side, which is 5 metres.
        GetObject().Child(i).GetTransform().position.x =
            (static_cast<float>(i) - 0.5f) * inPlace.apart / inPlace.size;
        teams[i]->Setup(i == 0 ? inMatch.GetHomeTeam() : inMatch.GetAwayTeam());
    }
}

void MatchBadges::PlayOutro() {
    if (GetObject().IsActive())
        mSize.SetValue(0, AnimatedFloat::Animation::Animate, 0, outroSeconds,
                       AnimatedFloat::Easing::InOutCubic);
}

void MatchBadges::Step() {
    if (mSize.GetState() == AnimatedFloat::State::Idle) return;
    mSize.Update();
    if (mSize.GetState() == AnimatedFloat::State::Idle) return GetObject().SetActive(false);
    constexpr float smallest = 0.05f; // metres: without any size there is nothing to light
    GetObject().GetTransform().scale = glm::vec3(std::max(mSize.Value(), smallest));
}
