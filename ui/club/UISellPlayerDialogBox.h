#pragma once

#include "club/FootballerSortUtility.h"
#include "club/SquadManager.h"
#include "ui/club/LineTabs.h"
#include "ui/framework/UIDialogBox.h"

class Button;
class GridList;
class Label;
class OpacityGroup;
class Toggle;
class UIPlayerData;
class UIPlayerSortToggles;
class UIStagedScroll;

// A footballer who can be ticked.
class UISellPlayerEntry : public Component {
public:
    COMPONENT(UISellPlayerEntry, Component, footballerEntry, toggle, card)
    Required<UIPlayerData> footballerEntry;
    Required<Toggle> toggle;
    Ref<OpacityGroup> card; // pale while he can't be ticked

    using FootballerPtr = SquadManager::FootballerPtr;
    using OnToggle = std::function<void(int32_t inFootballerID, bool inIsOn)>;
    void Setup(const FootballerPtr& inFootballer, bool inIsOn, GeneralPosition inGeneralPosition,
               OnToggle inOnToggle);
    void SetSelectable(bool inIsSelectable);
    const FootballerPtr& GetFootballer() const { return mCurrentFootballer; }

protected:
    void Created() override;

private:
    FootballerPtr mCurrentFootballer;
    OnToggle mOnToggle;
};

// Releases several footballers at once. The user ticks them in a list of substitutes and reserves, one line
// at a time. The club has to keep as many as it needs.
class UISellPlayerDialogBox : public UIDialogBox {
public:
    COMPONENT(UISellPlayerDialogBox, UIDialogBox, squadSize, sellButton, sellReward, gridPlayers,
              positionToggles, playerListScroll, selectedPlayersLabel, entries, squadThinLabel,
              squadThinContainer, trainingLost, sortToggles)
    Required<Label> squadSize;
    Required<Button> sellButton;
    Required<Label> sellReward;
    Required<GridList> gridPlayers;
    std::vector<Ref<Toggle>> positionToggles; // four, by GeneralPosition
    Ref<UIStagedScroll> playerListScroll;
    Required<Label> selectedPlayersLabel;
    Ref<Label> squadThinLabel; // why somebody can't be ticked
    Ref<Object> squadThinContainer;
    Ref<Label> trainingLost;
    std::vector<Ref<UISellPlayerEntry>> entries; // those that are shown
    Required<UIPlayerSortToggles> sortToggles;

    void Setup(SquadManager::Action inOnSold); // also shows the dialog
    // What the club gets for them.
    static std::string GetReward(const std::vector<int32_t>& inFootballerIDs);
    // Whether any of them is in training. What it cost isn't paid back.
    static bool IsAnyTraining(const std::vector<int32_t>& inFootballerIDs);

protected:
    void Created() override;

private:
    void SetupFootballers();
    void SelectFootballer(int32_t inFootballerID, bool inIsOn);
    void RefreshEntries();
    void RefreshSelectedPlayers();
    void OnSellButton();
    bool CanSelect(const Footballer& inFootballer, std::string& outRefusal) const;
    bool IsSelected(int32_t inFootballerID) const;

    LineTabs mLines;
    SquadManager::Footballers mFootballers;
    std::vector<int32_t> mSelectedFootballers;
    SquadManager::Action mOnSellCallback;
};
