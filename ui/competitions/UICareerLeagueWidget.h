#pragma once

#include "platform/scene/Component.h"

class Label;
class Team;
class UIRecentForm;
struct LeagueUserData;

// How a club does in a career's league: its place, how much is played, its last results.
class UICareerLeagueWidget : public Component {
public:
    COMPONENT(UICareerLeagueWidget, Component, matchesPlayedFixtureLabel, matchesPlayedLabel, positionLabel,
              scoreResultGrid)
    Ref<Label> matchesPlayedFixtureLabel, matchesPlayedLabel; // "Match 3 of 14", "Matchday 3 of 14"
    Ref<Label> positionLabel;
    Ref<UIRecentForm> scoreResultGrid;

    void Setup(const Team& inTeam); // in the league of the user
    // In another one; an empty id stands for the user.
    void Setup(const LeagueUserData& inUserData, std::string inPlayfabID);
};
