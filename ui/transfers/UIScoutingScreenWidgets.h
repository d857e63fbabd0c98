#pragma once
// The parts of the scouting screen.

#include "platform/scene/Component.h"
#include "ui/framework/UIParticleWidget.h"

class Animator;
class Button;
class CanvasParticles;
class Footballer;
class Image;
class Label;
class Toggle;
class UIFinancesButton;
class UIPlayerData;
struct ScoutedFootballer;

// A position that a scout can look for.
class UIScoutingScreenPositionWidget : public Component {
public:
    COMPONENT(UIScoutingScreenPositionWidget, Component, toggle, texts, backings)
    Required<Toggle> toggle;
    std::vector<Ref<Label>> texts;
    std::vector<Ref<Image>> backings; // in the colour of its line

    void Setup(FootballerPosition inPosition);
    FootballerPosition GetPosition() const { return mPosition; }

private:
    FootballerPosition mPosition = FootballerPosition::GoalKeeper;
    Subscription mOnLanguageChange;
};

// A footballer whom the scout has found.
class UIScoutingScreenFootballerWidget : public Component {
public:
    CLASS_ENUM(State, Empty, Filled)

    COMPONENT(UIScoutingScreenFootballerWidget, Component, footballerData, stateContainers, purchaseButton,
              purchasedContainers, infoButton, animators, cardParticlesConfig, confetti)
    Required<UIPlayerData> footballerData;
    std::vector<Ref<Object>> stateContainers; // by State
    Required<UIFinancesButton> purchaseButton;
    std::vector<Ref<Object>> purchasedContainers;
    Ref<Button> infoButton;
    std::vector<Ref<Animator>> animators;
    TriggerInformation cardParticlesConfig;
    Ref<CanvasParticles> confetti; // when he signs

    // Null for an empty place.
    void Setup(const ScoutedFootballer* inFootballer, FootballerPosition inPosition);
    void ResetAnimation(float inDelaySeconds);                // turns his card over again
    int32_t GetFootballerID() const { return mFootballerID; } // -1 for nobody

    // The footballer, and what to do once he has signed
    Event<int32_t, std::function<void()>> OnPurchase;

protected:
    void Created() override;

private:
    Routine TurnOver(float inDelaySeconds);
    void FlyCard();

    int32_t mFootballerID = -1;
    std::shared_ptr<Footballer> mFootballer;
};
