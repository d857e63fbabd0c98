#pragma once
// Shows on the pitch how the user's team plays: a banner names its style whenever that changes, and arrows
// say how much it risks and point where it attacks.

#include "platform/base/Fields.h"
#include "platform/scene/Component.h"

#include <vector>

class Animator;
class Label;
class OpacityGroup;
class Rectangle;
struct SimulationTeamData;

class PitchTactics : public Component {
public:
    COMPONENT(PitchTactics, Component, mentalityContainer, attackContainer, mixedContainer, defenseContainer,
              playstyleLabels, playstleAnimation)

    Ref<Rectangle> mentalityContainer;
    Ref<Object> attackContainer, mixedContainer, defenseContainer;
    std::vector<Ref<Label>> playstyleLabels;
    Ref<Animator> playstleAnimation;

    void OnEnter(); // for another match: its first style is named, too
    void Show(const SimulationTeamData& inTeam);
    void UpdateMentalityArrowDirection(bool inIsUpwards);
    void SetMentalityActive(bool inValue); // false hides the arrows

protected:
    void Created() override;

private:
    int mCurrentPlayStyleID = -1;
    Ref<OpacityGroup> mMentalityCanvasGroup;
};
