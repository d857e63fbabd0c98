/*
 * Declares a dialog that holds one card for each formation slot and takes the rectangles of these
 * cards at the start, to hand them to the pitch widget whenever it is shown.
 */
#pragma once

#include "ui/framework/UIDialogBox.h"

class Label;
class Rectangle;
class UICohesionLinks;
class UIFootballersPitchPositionsWidget;
class UISquadFootballerWidget;
class UITeamData;

// The eleven on the pitch, only to look at while footballers are bought.
class UISquadDialogBox : public UIDialogBox {
public:
    COMPONENT(UISquadDialogBox, UIDialogBox, startingElevenPlayers, footballersPitchPositionWidget,
              cohesionLinks, teamRatingLabel, cohesionLabel, currentFormationLabel, teamData)
    std::vector<Ref<UISquadFootballerWidget>> startingElevenPlayers; // by slot
    Required<UIFootballersPitchPositionsWidget> footballersPitchPositionWidget;
    // Optional, like the labels and teamData: Show leaves out what isn't set.
    Ref<UICohesionLinks> cohesionLinks;
    Ref<Label> teamRatingLabel, cohesionLabel, currentFormationLabel;
    Ref<UITeamData> teamData;

    void OnStart() override;
    void Show() override;

private:
    // Filled by OnStart in the order of startingElevenPlayers, so both share the slot as index.
    std::vector<Ref<Rectangle>> mStartingElevenTransforms;
};
