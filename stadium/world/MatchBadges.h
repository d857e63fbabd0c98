#pragma once
// The two clubs' badges, shown large above the pitch while a match is announced. They disappear at kick-off.

#include "platform/base/Fields.h"
#include "platform/scene/Component.h"
#include "ui/framework/AnimatedFloat.h"

class MatchManager;
class UITeamData;

class MatchBadges : public Component {
public:
    COMPONENT(MatchBadges, Component, teams)

    std::vector<Ref<UITeamData>> teams; // home and away

    struct Place {
        glm::vec3 middle;
        float yaw = 0;              // of the viewer, clockwise from north
        float apart = 10, size = 8; // metres
    };
    void Show(const MatchManager& inMatch, const Place& inPlace);
    void PlayOutro(); // after which they are hidden

protected:
    void Step() override;

private:
    AnimatedFloat mSize{1};
};
