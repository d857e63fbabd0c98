#pragma once
// Lets the user choose the walls and the roof of a stand. Each choice is previewed on the stadium at once,
// and undone unless it is paid.

#include "platform/scene/Component.h"
#include "stadium/management/StadiumDatabase.h"
#include "stadium/management/StadiumUserData.h"

#include <functional>
#include <optional>

class Button;
class GridList;
class Image;
class Label;
class StadiumUpgradeScreen;
class Toggle;
class UIMoneyWidget;
class UIStadiumSectionData;
class UIStandPicture;

// One look: a tile with its picture, and a plan of the stands that have it already.
class UIStadiumGroupStandEntry : public Component {
public:
    COMPONENT(UIStadiumGroupStandEntry, Component, toggle, icon, indexLabel, indicatorContainers,
              disabledContainer, isRoofEntry)

    Required<Toggle> toggle;
    Required<UIStandPicture> icon;
    Ref<Label> indexLabel;
    std::vector<Ref<Image>> indicatorContainers; // by Direction
    Ref<Object> disabledContainer;
    bool isRoofEntry = false; // its plan shows the stands with this roof, not with these walls

    void Setup(const StadiumDatabaseGroupEntry& inData, const std::string& inName, Direction inDirection,
               bool inIsChosen, std::function<void()> inOnChosen);

protected:
    void Created() override;

private:
    // Whether a stand has this look already.
    bool HasLook(const StadiumStandUserData& inStand, const StadiumDatabaseGroupEntry& inLook) const;

    std::function<void()> mOnChosen;
};

class UIStadiumGroupSelection : public Component {
public:
    COMPONENT(UIStadiumGroupSelection, Component, standData, oldLevelLabel, levelUpContainer, newLevelLabel,
              claddingToggle, roofToggle, roofAmountLabels, claddingGrid, roofGrid, straightOrCurvedContainer,
              straightToggle, curvedToggle, capacityLabel, capacityGainLabel, incomeLabel, incomeGainLabel,
              buildTimeContainer, buildTime, currentContainer, moneyWidget, unpaintButton, closeButton)

    Ref<UIStadiumSectionData> standData; // as it is proposed
    Ref<Label> oldLevelLabel, newLevelLabel;
    Ref<Object> levelUpContainer; // around the old level
    Required<Toggle> claddingToggle, roofToggle;
    std::vector<Ref<Label>> roofAmountLabels;
    Required<GridList> claddingGrid, roofGrid;
    Ref<Object> straightOrCurvedContainer;
    Ref<Toggle> straightToggle, curvedToggle;
    Ref<Label> capacityLabel, capacityGainLabel, incomeLabel, incomeGainLabel;
    Ref<Object> buildTimeContainer, currentContainer; // shown for a change, and for the present look
    Ref<Label> buildTime;
    Ref<UIMoneyWidget> moneyWidget;
    Ref<Button> unpaintButton; // shown if paint hides the material of the walls or the roof
    Ref<Button> closeButton;

    void Show(StadiumUpgradeScreen& inScreen, Direction inDirection, int32_t inLevel, bool inLevelUp);
    void ShowAgain(); // with the former choice
    bool HasChoice() const { return mNewStandData.has_value(); }
    // Ends the preview: the stand is seen as it is.
    void Revert();

    // The stand's present look at another level, or else the first look of that level.
    static StadiumStandUserData Propose(Direction inDirection, int32_t inLevel);

protected:
    void Created() override;

private:
    using Group = StadiumDatabaseGroupEntry;

    static const Group& FindGroup(Direction inDirection, int32_t inLevel);
    static StadiumStandUserData CreateStandData(const Group& inGroup);
    void LookAtStand(); // at its walls or below its roof, whichever tab is open
    void SelectEntry(const Group& inEntry);
    void SelectShape(bool inStraight);
    void RefreshEntries();
    void Refresh();
    // Index in StadiumUserData::Colours of the walls or the roof, whichever tab is open.
    size_t GetOpenColour() const;
    void ShowPaint();
    void RemovePaint();
    void OnStandUpgrade();

    Ref<StadiumUpgradeScreen> mScreen;
    Direction mDirection = Direction::North;
    int32_t mLevel = 0;
    bool mIsLevelUp = false;
    const Group* mSelectedEntry = nullptr;
    std::optional<StadiumStandUserData> mNewStandData; // empty while nothing is proposed
};
