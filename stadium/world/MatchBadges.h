#pragma once
// The badges of the two clubs stand large above the pitch while a match is announced, and go at its kick-off.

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
        float yaw = 0;              // of who sees them, clockwise from north
        float apart = 10, size = 8; // metres
    };
    void Show(const MatchManager& inMatch, const Place& inPlace);
    void PlayOutro(); // and they are gone after it

protected:
    void Step() override;

private:
    AnimatedFloat mSize{1};
};
