#pragma once

#include "platform/scene/Component.h"

#include <vector>

class Image;
class Label;
class Rectangle;
class Team;
class UIFootballersPitchPositionsWidget;
class UITeamData;

// How a team of the match stands now, and how much it risks.
class UIMentalityData : public Component {
public:
    COMPONENT(UIMentalityData, Component, teamData, currentFormationLabel, currentMentalityLabel,
              currentMentalityIcon, fitnessImpactLabel, pitchPositionWidget, footballerRectTransforms,
              footballerImages)
    Ref<UITeamData> teamData;
    Ref<Label> currentFormationLabel, currentMentalityLabel;
    Ref<Image> currentMentalityIcon;
    Ref<Label> fitnessImpactLabel; // how it tires the team
    Required<UIFootballersPitchPositionsWidget> pitchPositionWidget;
    std::vector<Ref<Rectangle>> footballerRectTransforms; // by slot, as the next
    std::vector<Ref<Image>> footballerImages;             // in the club's colours

    void Setup(Team& inTeam);
};

// Both of them face to face, beside what the user can change about his own.
class UIMatchScreenMentalityDropdown : public Component {
public:
    COMPONENT(UIMatchScreenMentalityDropdown, Component, mentalityData)
    std::vector<Ref<UIMentalityData>> mentalityData; // home and away

    void OnEnter();
};
