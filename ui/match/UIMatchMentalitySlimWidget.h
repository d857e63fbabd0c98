#pragma once

#include "platform/scene/Component.h"

#include <vector>

class Team;
class Toggle;

// How much the user's team risks, to be changed while the match goes on. All-out attack and defence last only
// for some minutes; then the team is balanced again.
class UIMatchMentalitySlimWidget : public Component {
public:
    COMPONENT(UIMatchMentalitySlimWidget, Component, toggleEntries)

    std::vector<Ref<Toggle>> toggleEntries; // by id

    void OnEnter(Team& inTeam);
    void OnUpdate();
    void OnExitHalftime() { EnableBalancedToggle(); } // the second half begins balanced
    void EnableBalancedToggle();

protected:
    void Created() override;

private:
    void OnToggle(int32_t inMentality);
    void UpdateTimers();

    Ref<Team> mTeam;
    bool mAllowSimulationInput = false; // not while the widget itself sets its toggles
};
