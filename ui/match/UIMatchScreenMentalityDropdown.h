#pragma once

#include "platform/scene/Component.h"

#include <vector>

class Image;
class Label;
class Rectangle;
class Team;
class UIFootballersPitchPositionsWidget;
class UIMatchMentalitySlimWidget;
class UITeamData;
struct Mentality;

// What a mentality means, besides the risk.
class UIMentalityData : public Component {
public:
    COMPONENT(UIMentalityData, Component, fitnessImpactLabel, fitnessImpactBacking)
    Ref<Label> fitnessImpactLabel; // how it tires the team
    Ref<Image> fitnessImpactBacking;

    void Setup(const Mentality& inMentality);
};

// The formation in which a team plays now, and how much it risks.
class UIMatchTeamShape : public Component {
public:
    COMPONENT(UIMatchTeamShape, Component, teamData, currentFormationLabel, currentMentalityLabel,
              currentMentalityIcon, pitchPositionWidget, footballerRectTransforms, footballerImages)
    Ref<UITeamData> teamData;
    Ref<Label> currentFormationLabel, currentMentalityLabel;
    Ref<Image> currentMentalityIcon;
    Required<UIFootballersPitchPositionsWidget> pitchPositionWidget;
    std::vector<Ref<Rectangle>> footballerRectTransforms; // by slot, like the next
    std::vector<Ref<Image>> footballerImages;             // in the club's colours

    void Setup(Team& inTeam);
    void Show(const Team& inTeam, const Mentality& inMentality, bool inIsInstant);
};

// Both teams face to face, and the mentalities that the user can choose for their own: its footballers move
// at once to show the effect.
class UIMatchScreenMentalityDropdown : public Component {
public:
    COMPONENT(UIMatchScreenMentalityDropdown, Component, teamShapes, toggles, mentalityData)
    std::vector<Ref<UIMatchTeamShape>> teamShapes; // home and away
    Required<UIMatchMentalitySlimWidget> toggles;
    Ref<UIMentalityData> mentalityData; // of the chosen one

    void OnEnter(Team& inTeam);
    void OnUpdate();

private:
    void UpdateLabel(int32_t inID, bool inIsInstant);

    Ref<Team> mTeam;
    int32_t mCurrentMentalityID = -1;
};
