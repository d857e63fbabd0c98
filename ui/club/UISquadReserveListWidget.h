#pragma once

#include "ui/club/LineTabs.h"
#include "ui/club/UISquadFootballerWidget.h"

class GridList;
class Toggle;
class UIPlayerSortToggles;
class UIStagedScroll;

// The substitutes and reserves of one line, in a list: a drag along it scrolls, one across it picks up a
// card.
class UISquadReserveListWidget : public Component {
public:
    COMPONENT(UISquadReserveListWidget, Component, positionToggles, playerList, playerListScroll, sortToggles,
              widgets)
    std::vector<Ref<Toggle>> positionToggles; // four, by GeneralPosition
    Required<GridList> playerList;
    Ref<UIStagedScroll> playerListScroll;
    Ref<UIPlayerSortToggles> sortToggles;              // without them the best come first
    std::vector<Ref<UISquadFootballerWidget>> widgets; // those that are shown

    using Footballers = SquadManager::Footballers;
    void Setup(Footballers& ioFootballers); // also sorts them as the user has chosen
    void SetupFootballers();
    void ResetWidgets();
    void ShowLineOf(const Footballer& inFootballer);
    UISquadFootballerWidget* FindFootballerWidget(int32_t inFootballerID) const; // null if he isn't shown

    void SetSwappablePosition(const Footballer* inTargetFootballer, SquadManager::SquadList inSquadList,
                              int32_t inOriginatingSlot, const Formation& inFormation);
    void ResetSwappablePosition(bool inResetBlockFlag);
    // Scrolls while a card is held near an edge of the list.
    void ScrollAtEdge(glm::vec2 inFinger);

    Event<int32_t, UISquadFootballerWidget::InteractionType, UISquadFootballerWidget&, bool>
        OnFootballerInteract;
    Event<> OnFilled; // the cards now show other footballers, or the same in another order

protected:
    void Created() override;

private:
    LineTabs mLines;
    Footballers mFootballers;
    std::vector<Subscription> mOnInteract; // one for each widget
};
