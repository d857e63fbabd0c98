#pragma once

#include "platform/scene/Component.h"

#include <memory>

class Button;
class Footballer;
class UIPlayerData;

// One of the user's footballers can't go on: leads to the squad, and goes once he is to be replaced.
class UIMatchScreenInjuryWidget : public Component {
public:
    COMPONENT(UIMatchScreenInjuryWidget, Component, playerData, hideButton, subsButton)

    Ref<UIPlayerData> playerData;
    Required<Button> hideButton, subsButton;

    void Setup(const std::shared_ptr<Footballer>& inFootballer);

protected:
    void Created() override;
    void Step() override;

private:
    void OnSubsButton();

    std::shared_ptr<Footballer> mFootballer;
};
