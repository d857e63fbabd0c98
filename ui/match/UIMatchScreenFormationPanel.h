#pragma once

#include "platform/base/Event.h"
#include "platform/scene/Component.h"

#include <vector>

class Button;
class Label;
class Rectangle;
class UIFootballersPitchPositionsWidget;
struct Formation;

// A formation to choose, drawn as a small pitch.
class UIMatchScreenFormationEntry : public Component {
public:
    COMPONENT(UIMatchScreenFormationEntry, Component, button, nameLabel, pitchPositionsWidget, dots,
              isSelectedContainer, isSelectedInMatchContainer)
    Required<Button> button;
    Required<Label> nameLabel;
    Required<UIFootballersPitchPositionsWidget> pitchPositionsWidget;
    std::vector<Ref<Rectangle>> dots;       // by slot
    Ref<Object> isSelectedContainer;        // it is the one that the squad is shown in
    Ref<Object> isSelectedInMatchContainer; // it is played now

    void Setup(const Formation& inFormation, bool inIsSelected, bool inIsInMatch);
};

// All formations at once, in place of one after the other.
class UIMatchScreenFormationPanel : public Component {
public:
    COMPONENT(UIMatchScreenFormationPanel, Component, formationsData, closeButton)
    std::vector<Ref<UIMatchScreenFormationEntry>> formationsData; // in the order of the database
    std::vector<Ref<Button>> closeButton;

    void Setup(int32_t inSelectedFormation, int32_t inMatchFormation); // and shows itself
    void OnCloseButton();
    Event<int32_t> OnFormation; // its place in the database

protected:
    void Created() override;
};
