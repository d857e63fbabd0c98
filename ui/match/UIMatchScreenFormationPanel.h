#pragma once

#include "platform/base/Event.h"
#include "platform/scene/Component.h"

#include <vector>

class Button;
class Team;
class UITeamTacticData;

// All formations to choose from at once, instead of one after the other.
class UIMatchScreenFormationPanel : public Component {
public:
    COMPONENT(UIMatchScreenFormationPanel, Component, formationsData, formationButtons, closeButton)
    std::vector<Ref<UITeamTacticData>> formationsData; // in the order of the database, like the next
    std::vector<Ref<Button>> formationButtons;
    std::vector<Ref<Button>> closeButton;

    void Setup(int32_t inSelectedFormation, const Team& inTeam); // and shows itself
    void OnCloseButton();
    Event<int32_t> OnFormation; // its place in the database

protected:
    void Created() override;
};
