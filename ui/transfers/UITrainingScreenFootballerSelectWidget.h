/*
 * Declares the list from which a footballer is chosen for a training slot, and the entry used for
 * each row. The widget owns the selection, while an entry knows just its own footballer and
 * reports when it is switched on. The owner calls Show with a slot, then listens to the two events
 * for the pick and for the start.
 */
#pragma once

#include "club/SquadManager.h"
#include "platform/scene/Component.h"
#include "ui/club/LineTabs.h"

class Button;
class GridList;
class Label;
class Toggle;
class UIFinancesButton;
class UIPlayerData;
class UIPlayerSortToggles;
class UIStagedScroll;

// One footballer in the list, with a toggle that picks him.
class UITrainingScreenFootballerSelectEntry : public Component {
public:
    COMPONENT(UITrainingScreenFootballerSelectEntry, Component, footballerEntry, toggle, duplicateText)
    Required<UIPlayerData> footballerEntry;
    Required<Toggle> toggle;
    Ref<Label> duplicateText; // the cards that he would get

    using FootballerPtr = SquadManager::FootballerPtr;
    using OnSelected = std::function<void(const FootballerPtr&)>;
    // Takes the line whose positions should guide the order of his positions on the card.
    void Setup(const FootballerPtr& inFootballer, bool inIsOn, OnSelected inCallback,
               GeneralPosition inGeneralPosition);
    const FootballerPtr& GetFootballer() const { return mCurrentFootballer; }

protected:
    void Created() override;

private:
    // Handed to the callback, and compared by the widget to find the picked entry.
    FootballerPtr mCurrentFootballer;
    OnSelected mOnSelected;
};

// Lets the user choose who trains in a slot, line by line, from those whom it helps.
class UITrainingScreenFootballerSelectWidget : public Component {
public:
    COMPONENT(UITrainingScreenFootballerSelectWidget, Component, closeButton, slotText, startingGrid,
              subsGrid, startingContainers, subsContainers, emptyContainers, trainButtons,
              trainingTimeRequired, positionToggles, playerListScroll, canStartTrainingContainers,
              selectedName, sortToggles, entries)
    std::vector<Ref<Button>> closeButton;
    Ref<Label> slotText;
    Required<GridList> startingGrid, subsGrid; // starters, and the others
    std::vector<Ref<Object>> startingContainers, subsContainers, emptyContainers;
    std::vector<Ref<UIFinancesButton>> trainButtons;
    std::vector<Ref<Label>> trainingTimeRequired;
    std::vector<Ref<Toggle>> positionToggles; // four, by GeneralPosition
    Ref<UIStagedScroll> playerListScroll;
    std::vector<Ref<Object>> canStartTrainingContainers; // nobody picked, somebody picked
    Ref<Label> selectedName;
    Required<UIPlayerSortToggles> sortToggles;
    // Rebuilt by SetupFootballers at each fill, so it covers one line and not all candidates.
    std::vector<Ref<UITrainingScreenFootballerSelectEntry>> entries; // those that are shown

    using FootballerPtr = SquadManager::FootballerPtr;
    // The footballer may be null, when the slot has nobody yet.
    void Show(int32_t inSlotIndex, const std::string& inSlotName, const FootballerPtr& inSelectedFootballer);
    void Hide();
    // Raises OnSelectFootballer with null and then hides, in contrast to Hide.
    void OnCloseButton();

    Event<FootballerPtr> OnSelectFootballer; // null when it is closed
    Event<int32_t> OnStartTraining;          // in this slot

protected:
    void Created() override;

private:
    void SetupFootballers();
    // Takes the user's pick; Show sets the selection directly and raises no event.
    void SelectFootballer(const FootballerPtr& inFootballer);
    void ShowSelected();

    // Decides which line is shown and calls for the fill.
    LineTabs mLines;
    FootballerPtr mSelectedFootballer;
    // Passed on by OnStartTraining.
    int32_t mSelectedSlotIndex = 0;
    // Candidates of all lines, in the chosen sort order.
    SquadManager::Footballers mFootballers;
};
