#include "stadium/world/MatchBadges.h"

#include "match/session/MatchManager.h"
#include "platform/base/Clock.h"
#include "platform/scene/Object.h"
#include "platform/scene/Transform.h"
#include "platform/ui/Ease.h"
#include "ui/club/UITeamData.h"

COMPONENT_TYPE(MatchBadges)

namespace {

constexpr float outroSeconds = 1.1f;

}

void MatchBadges::Show(const MatchManager& inMatch, const Place& inPlace) {
    mOutroLeft = 0;
    mSize = inPlace.size;
    Transform& place = GetObject().GetTransform();
    place.position = inPlace.middle;
    place.SetAngles({0, inPlace.yaw, 0});
    place.scale = glm::vec3(mSize);
    GetObject().SetActive(true);
    for (size_t i = 0; i < teams.size(); i++) {
        GetObject().Child(i).GetTransform().position.x =
            (static_cast<float>(i) - 0.5f) * inPlace.apart / mSize;
        teams[i]->Setup(i == 0 ? inMatch.GetHomeTeam() : inMatch.GetAwayTeam());
    }
}

void MatchBadges::PlayOutro() {
    if (GetObject().IsActive()) mOutroLeft = outroSeconds;
}

void MatchBadges::Step() {
    if (mOutroLeft <= 0) return;
    mOutroLeft -= Clock::FrameSeconds();
    if (mOutroLeft <= 0) return GetObject().SetActive(false);
    float share = Ease(EaseKind::InOut, mOutroLeft / outroSeconds);
    GetObject().GetTransform().scale = glm::vec3(mSize * std::max(share, 0.01f));
}
