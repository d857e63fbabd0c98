#pragma once

#include "platform/base/Fields.h"
#include "platform/scene/Component.h"

class Label;
class Team;
class UIRecentForm;
struct LeagueUserData;

// How a club of the user's league does this season. It hides for any other club.
class UICareerLeagueWidget : public Component {
public:
    COMPONENT(UICareerLeagueWidget, Component, matchesPlayedFixtureLabel, matchesPlayedLabel, positionLabel,
              scoreResultGrid)

    Ref<Label> matchesPlayedFixtureLabel, matchesPlayedLabel; // "Match 3 of 14", "Matchday 3 of 14"
    Ref<Label> positionLabel;
    Ref<UIRecentForm> scoreResultGrid;

    void Setup(const Team& inTeam);
    void Setup(const LeagueUserData& inUserData, const std::string& inPlayfabID);
};
