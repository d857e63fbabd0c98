#pragma once

#include "ui/match/PitchObject.h"

class Animator;

// Shows for a moment where a foul or an offside was.
class PitchFoul : public PitchObject {
public:
    COMPONENT(PitchFoul, PitchObject, container, billBoardContainer, animator, animationLengthInSeconds)
    PitchFoul() { mSetPositionInstant = true; }

    Required<Object> container;
    Ref<Rectangle> billBoardContainer; // the part that stays upright on the screen
    std::vector<Ref<Animator>> animator;
    float animationLengthInSeconds = 2.6f;

    void Setup(bool inIsVertical, glm::vec2 inNormalizedPitchPosition) override;

protected:
    void Created() override { container->SetActive(false); }

private:
    static Routine ShowAndHide(Ref<PitchFoul> inMarker);

    RoutineHandle mShown;
};
