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
    void Setup(Footballers& ioFootballers); // and sorts them as the player likes
    void SetupFootballers();
    void ResetWidgets();
    void ShowLineOf(const Footballer& inFootballer);
    UISquadFootballerWidget* FindFootballerWidget(int32_t inFootballerID) const; // null if he isn't shown

    void SetSwappablePosition(const Footballer* inTargetFootballer, SquadManager::SquadList inSquadList,
                              int32_t inOriginatingSlot, const Formation& inFormation);
    void ResetSwappablePosition(bool inResetBlockFlag);
    // While a card is held there: brings those that lie beyond the edge.
    void ScrollAtEdge(glm::vec2 inFinger);

    Event<int32_t, UISquadFootballerWidget::InteractionType, UISquadFootballerWidget&, bool>
        OnFootballerInteract;
    Event<> OnFilled; // the same cards show others, or in another order

protected:
    void Created() override;

private:
    LineTabs mLines;
    Footballers mFootballers;
    std::vector<Subscription> mOnInteract; // of each
};
