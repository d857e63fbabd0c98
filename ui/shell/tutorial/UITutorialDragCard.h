#pragma once

#include "platform/scene/Component.h"
#include "platform/ui/Curve.h"
#include "platform/ui/Rectangle.h"

class Animator;
class SquadScreen;
class TutorialStep;

// Shows how a footballer is dragged from the bench onto the pitch, again and again, and lets the player do it
// himself: what lies around that footballer takes no touches.
class UITutorialDragCard : public Component {
public:
    CLASS_ENUM(TutorialDragType, MatchScreen, SquadScreen)

    COMPONENT(UITutorialDragCard, Component, cardContainer, animator, walls, type, origin, destination,
              movementHorizontal, movementVertical, seconds)

    Required<Rectangle> cardContainer;
    Ref<Animator> animator;            // keeps step with the way
    std::vector<Ref<Rectangle>> walls; // four: above, below, left and right of who is to be dragged
    TutorialDragType type = TutorialDragType::SquadScreen;
    Ref<Rectangle> origin, destination;         // those whom the step names; none while they can't be seen
    Curve movementHorizontal, movementVertical; // the share of the way, over the time from 0 to 1
    float seconds = 2;                          // for one round

    // Who makes the eleven better, and for whom, becomes the step's if it names nobody.
    void Setup(TutorialStep& ioStep);
    void DragForPlayer();    // and confirms it
    bool IsDragging() const; // the player does it

protected:
    void LateStep() override;

private:
    void FindCards();
    Area AreaOf(const Rectangle& inCard) const;
    void PlaceWalls() const;

    Ref<TutorialStep> mStep;
    bool mIsAdvice = false;
    float mElapsedTime = 0;
};
