#pragma once

#include "platform/base/Event.h"
#include "platform/scene/Component.h"

#include <vector>

class Button;
class Toggle;
class UIMatchScreenFormationWidget;
class UITeamTacticData;
struct Formation;

// A formation to pick.
class UIMatchScreenFormationEntry : public Component {
public:
    COMPONENT(UIMatchScreenFormationEntry, Component, toggle, tacticData)
    Required<Toggle> toggle;
    Required<UITeamTacticData> tacticData;

    void Setup(const Formation& inFormation, UIMatchScreenFormationWidget& inWidget);

protected:
    void Created() override;

private:
    Ref<UIMatchScreenFormationWidget> mWidget;
    int32_t mTacticID = -1;
};

// Changes the formation in the middle of a match: the one that is confirmed is ordered at once, and
// footballers who suit another place better move there.
class UIMatchScreenFormationWidget : public Component {
public:
    COMPONENT(UIMatchScreenFormationWidget, Component, formationEntry, confirmButton, closeButton)
    std::vector<Ref<UIMatchScreenFormationEntry>> formationEntry; // in the order of the database
    Required<Button> confirmButton;
    std::vector<Ref<Button>> closeButton;

    void Show(); // with none picked
    void Hide();
    void SelectTactic(int32_t inTacticId);
    Event<> OnOrder;

protected:
    void Created() override;

private:
    void OnConfirm();

    int32_t mSelectedTacticID = -1;
};
