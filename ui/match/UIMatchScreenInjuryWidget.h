#pragma once

#include "platform/scene/Component.h"

#include <cstdint>
#include <memory>
#include <set>

class Button;
class Footballer;
class UIPlayerData;
struct FootballerHandle;

// Shown if one of the user's footballers can't go on: leads to the squad, and disappears once he is to be
// replaced.
class UIMatchScreenInjuryWidget : public Component {
public:
    COMPONENT(UIMatchScreenInjuryWidget, Component, playerData, hideButton, subsButton)

    Ref<UIPlayerData> playerData;
    Required<Button> hideButton, subsButton;

    void OnEnter() { mPutOff.clear(); }
    void OnUpdate(); // shows or hides itself
    void Setup(const std::shared_ptr<Footballer>& inFootballer);

protected:
    void Created() override;

private:
    void OnSubsButton();
    bool ShouldLeave(FootballerHandle inFootballer) const;

    std::shared_ptr<Footballer> mFootballer;
    std::set<int32_t> mPutOff;
};
