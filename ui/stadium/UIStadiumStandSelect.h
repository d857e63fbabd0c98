#pragma once
// The builder's main panel: a page for each stand, a marker over each, and the job that is finished next.

#include "platform/scene/Component.h"
#include "platform/ui/Sprite.h"
#include "stadium/management/StadiumUserData.h"

#include <functional>

class Button;
class Image;
class Label;
class PageCarousel;
class StadiumScene;
class StadiumUpgradeScreen;
class UIRushTimerButton;

// What a stand holds and earns, what its next level brings, and why it can't be built.
class UIStadiumUpgradeStandEntry : public Component {
public:
    CLASS_ENUM(State, Idle, Building, FullyUpgraded, Locked)

    COMPONENT(UIStadiumUpgradeStandEntry, Component, standName, capacity, nextCapacity, oldLevel,
              currentIncome, incomeFromUpgrade, activeContainers, nextContainers, upgradeText, upgradeCost,
              upgradeTime, lockedCornerRequirement, upgradeStand, editStand, states, icons, standIcons)

    std::vector<Ref<Label>> standName, capacity, nextCapacity, oldLevel, currentIncome, incomeFromUpgrade;
    std::vector<Ref<Object>> activeContainers, nextContainers; // the levels that it has, and the next one
    std::vector<Ref<Label>> upgradeText;
    Ref<Label> upgradeCost, upgradeTime; // of the next level in the same look
    Ref<Label> lockedCornerRequirement;
    Ref<Button> upgradeStand;
    std::vector<Ref<Button>> editStand;
    std::vector<Ref<Object>> states;
    std::vector<Ref<Image>> icons;
    std::vector<Sprite> standIcons; // of an empty corner, side and end, and of built ones

    void Setup(Direction inDirection, StadiumUpgradeScreen& inScreen, int32_t inMaxLevel);
    Direction GetDirection() const { return mDirection; }
    State GetState() const { return mState; }

protected:
    void Created() override;

private:
    void ShowIncome(int32_t inLevel, const StadiumStandUserData* inBuilt); // null if nothing is being built
    void ShowNextLevel(int32_t inLevel);
    void SetState(State inState);
    void SetupStandIcon(int32_t inLevel);
    std::string GetRequirement(int32_t inLevel, int32_t inMaxLevel) const;

    Ref<StadiumUpgradeScreen> mScreen;
    Direction mDirection = Direction::None;
    State mState = State::Idle;
};

// A marker that floats over a stand.
class UIStadiumSectionSelectWidget : public Component {
public:
    COMPONENT(UIStadiumSectionSelectWidget, Component, selectButton, selectedState, selectState,
              buildJobState, lockedState, timerImage, timerText)

    Ref<Button> selectButton;
    Ref<Object> selectedState;                           // a ring
    Ref<Object> selectState, buildJobState, lockedState; // can be built, is being built, can't
    Ref<Image> timerImage;
    Ref<Label> timerText;

    void Setup(Direction inDirection, int32_t inMaxLevel, std::function<void(Direction)> inOnSelect);
    void SetSelected(bool inIsSelected);
    void Place(const StadiumScene& inScene);

protected:
    void Created() override;

private:
    std::function<void(Direction)> onSelected;
    std::shared_ptr<BuildJob> mBuildJob;
    Direction mDirection = Direction::None;
};

// How many stands are being built.
class UIStadiumUpgradeNotification : public Component {
public:
    COMPONENT(UIStadiumUpgradeNotification, Component, upgradeCountText)
    Required<Label> upgradeCountText;

    void Setup();
};

class UIStadiumUpgradeStandSelect : public Component {
public:
    COMPONENT(UIStadiumUpgradeStandSelect, Component, entries, actions, scrollSnap, pips, leftButton,
              rightButton, rushContainer, selectionContainer, rushTimerButton, standUpgradeLabel,
              upgradeNotification, selectionArrows)

    std::vector<Ref<UIStadiumUpgradeStandEntry>> entries; // in the order of Stadium::selectionOrder
    Required<UIStadiumUpgradeStandEntry> actions;         // of the stand in front
    Required<PageCarousel> scrollSnap;
    std::vector<Ref<Object>> pips;
    Ref<Button> leftButton, rightButton;
    Ref<Object> rushContainer, selectionContainer; // while something is being built, and otherwise
    Required<UIRushTimerButton> rushTimerButton;
    Ref<Label> standUpgradeLabel;
    Ref<UIStadiumUpgradeNotification> upgradeNotification;
    std::vector<Ref<UIStadiumSectionSelectWidget>> selectionArrows; // by Direction

    void Setup(StadiumUpgradeScreen& inScreen, bool inInitialSetup);
    void Refresh();
    void SelectStandByDirection(Direction inDirection);
    Direction GetSelected() const { return mCurrentDirectionSelected; }

protected:
    void Created() override;
    void LateStep() override;

private:
    int32_t GetMaxLevel() const;
    bool ShowJob(); // the one that will be finished next; false if there is none
    Direction FindUpgradable() const;
    void OnPageChange(int32_t inPage);
    void Rush(bool inWatchedAd);

    Ref<StadiumUpgradeScreen> mScreen;
    Direction mCurrentDirectionSelected = Direction::South;
};
