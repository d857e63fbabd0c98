#pragma once

#include "platform/scene/Component.h"
#include "platform/ui/Curve.h"
#include "platform/ui/Rectangle.h"

class Animator;
class SquadScreen;
class TutorialStep;

// Shows repeatedly how a footballer is dragged from the bench onto the pitch, and lets the user do it.
// Everything around that footballer ignores touches.
class UITutorialDragCard : public Component {
public:
    CLASS_ENUM(TutorialDragType, MatchScreen, SquadScreen)

    COMPONENT(UITutorialDragCard, Component, cardContainer, animator, walls, type, origin, destination,
              movementHorizontal, movementVertical, seconds)

    Required<Rectangle> cardContainer;
    Ref<Animator> animator;            // runs in step with the movement
    std::vector<Ref<Rectangle>> walls; // four: above, below, left and right of the footballer to drag
    TutorialDragType type = TutorialDragType::SquadScreen;
    Ref<Rectangle> origin, destination;         // the cards of both footballers; null while not visible
    Curve movementHorizontal, movementVertical; // the share of the distance covered, over time from 0 to 1
    float seconds = 2;                          // for one repetition

    // If the step names no footballers, it gets the change that improves the starting eleven most.
    void Setup(TutorialStep& ioStep);
    void DragForPlayer();    // does it for the user and confirms it
    bool IsDragging() const; // whether the user is dragging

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
