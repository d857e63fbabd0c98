#pragma once

#include "platform/scene/Component.h"

#include <vector>

class Team;
class UIMatchScreenMentalityDropdownEntry;

// Lets the user change how much their team risks while the match goes on. All-out attack and defence last
// only for some minutes; then the team is balanced again, as it also is if they are pressed once more.
class UIMatchMentalitySlimWidget : public Component {
public:
    COMPONENT(UIMatchMentalitySlimWidget, Component, toggleEntries)

    std::vector<Ref<UIMatchScreenMentalityDropdownEntry>> toggleEntries; // by id

    void OnEnter(Team& inTeam);
    void OnUpdate();
    void OnExitHalftime() { EnableBalancedToggle(); } // the second half begins balanced
    void EnableBalancedToggle();
    int32_t GetShown() const { return mShown; }

protected:
    void Created() override;

private:
    void OnToggle(int32_t inMentality);
    void Show(int32_t inMentality); // without an order
    static bool IsLocked();         // until the tutorial has come to it

    Ref<Team> mTeam;
    int32_t mShown = -1;                // the one that is on
    int32_t mOrdered = -1;              // as the match had it last
    bool mAllowSimulationInput = false; // not while the widget itself sets its toggles
};
