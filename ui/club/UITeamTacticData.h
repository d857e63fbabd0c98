/*
 * An entry for one formation, set up by its database ID or from the formation itself; the first
 * way ends in the second.
 */
#pragma once

#include "platform/ui/Rectangle.h"

class Label;
class Team;
class UIFootballersPitchPositionsWidget;
struct Formation;

// One formation to choose: its name and its positions.
class UITeamTacticData : public Component {
public:
    COMPONENT(UITeamTacticData, Component, nameLabel, isSelectedContainer, isSelectedInMatchContainer,
              footballersPitchPositionWidget, pitchPositionRects)

    Ref<Label> nameLabel;
    // The first marks it outside a match, the second during one; a setup sets only one of them.
    Ref<Object> isSelectedContainer, isSelectedInMatchContainer;
    Ref<UIFootballersPitchPositionsWidget> footballersPitchPositionWidget;
    std::vector<Ref<Rectangle>> pitchPositionRects; // its dots, by slot

    void Setup(int32_t inID, const Team& inTeam);
    void Setup(const Formation& inFormation, const Team& inTeam);
};
