#pragma once

#include "ui/match/PitchObject.h"

#include <vector>

class Image;
class Team;
class UIPlayerData;

// Marks a footballer where his team's formation has him.
class UIPlayerToWatch : public PitchObject {
public:
    COMPONENT(UIPlayerToWatch, PitchObject, playerData, teamBackings)
    UIPlayerToWatch() { mSetPositionInstant = true; }

    Required<UIPlayerData> playerData;
    std::vector<Ref<Image>> teamBackings; // in the team's colour

    using PitchObject::Setup;
    void Setup(const Team& inTeam, int32_t inFootballerDatabaseID);
};
