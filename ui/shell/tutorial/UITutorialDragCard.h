#pragma once

#include "platform/scene/Component.h"
#include "platform/ui/Curve.h"

class Rectangle;
class SquadScreen;

// Shows how a footballer is dragged from the bench onto the pitch, again and again.
class UITutorialDragCard : public Component {
public:
    CLASS_ENUM(TutorialDragType, MatchScreen, SquadScreen)

    COMPONENT(UITutorialDragCard, Component, cardContainer, type, originFootballerID, destinationFootballerID,
              movementHorizontal, movementVertical, seconds)

    Required<Rectangle> cardContainer;
    TutorialDragType type = TutorialDragType::SquadScreen;
    int32_t originFootballerID = -1, destinationFootballerID = -1; // -1: whoever makes the eleven better
    Curve movementHorizontal, movementVertical; // the share of the way, over the time from 0 to 1
    float seconds = 2;                          // for one round

    void Setup();

protected:
    void Enabled() override { Setup(); }
    void LateStep() override;

private:
    void FindBetterEleven(const SquadScreen& inScreen);

    Ref<Rectangle> mOrigin, mDestination;
    float mElapsedTime = 0;
};
