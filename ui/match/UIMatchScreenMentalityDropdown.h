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

// What a mentality brings, beside the risk.
class UIMentalityData : public Component {
public:
    COMPONENT(UIMentalityData, Component, fitnessImpactLabel, fitnessImpactBacking)
    Ref<Label> fitnessImpactLabel; // how it tires the team
    Ref<Image> fitnessImpactBacking;

    void Setup(const Mentality& inMentality);
};

// How a team of the match stands now, and how much it risks.
class UIMatchTeamShape : public Component {
public:
    COMPONENT(UIMatchTeamShape, Component, teamData, currentFormationLabel, currentMentalityLabel,
              currentMentalityIcon, pitchPositionWidget, footballerRectTransforms, footballerImages)
    Ref<UITeamData> teamData;
    Ref<Label> currentFormationLabel, currentMentalityLabel;
    Ref<Image> currentMentalityIcon;
    Required<UIFootballersPitchPositionsWidget> pitchPositionWidget;
    std::vector<Ref<Rectangle>> footballerRectTransforms; // by slot, as the next
    std::vector<Ref<Image>> footballerImages;             // in the club's colours

    void Setup(Team& inTeam);
    void Show(const Team& inTeam, const Mentality& inMentality, bool inIsInstant);
};

// Both of them face to face, and what the user can choose for his own: at once he sees where that moves it.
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
