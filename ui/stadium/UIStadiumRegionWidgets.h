#pragma once
// The club's stadiums in other regions: which it has, what the next one costs, and which one is in use.

#include "platform/scene/Component.h"
#include "stadium/management/SurroundingsDatabases.h"

#include <functional>

class Button;
class GridList;
class Image;
class Label;
class Slider;
class StadiumUpgradeScreen;
class UIFinancesButton;

class UIStadiumRegionSelectionEntry : public Component {
public:
    COMPONENT(UIStadiumRegionSelectionEntry, Component, nameLabel, locationLabel, zoneLabels, lockedLabel,
              lockedContainer, ownedContainer, completedContainer, capacityContainer, capacityLabel, capacitySlider,
              selectButton, activeContainer, unlockPresetButton)

    Ref<Label> nameLabel, locationLabel;
    std::vector<Ref<Label>> zoneLabels;
    Ref<Label> lockedLabel;
    Ref<Object> lockedContainer, ownedContainer, completedContainer, capacityContainer;
    Ref<Label> capacityLabel;
    Ref<Slider> capacitySlider;
    Required<Button> selectButton;
    Ref<Object> activeContainer; // its stadium is in use
    Required<UIFinancesButton> unlockPresetButton;

    void Setup(const StadiumRegionDatabase::StadiumRegionDatabaseEntry& inEntry, std::function<void()> inOnSelected,
               std::function<void()> inOnUnlock);

protected:
    void Created() override;

private:
    std::function<void()> mOnSelected;
};

class UIStadiumRegionSelectionWidget : public Component {
public:
    COMPONENT(UIStadiumRegionSelectionWidget, Component, regionGrid, stadiumBrickLabel, closeButton)

    Required<GridList> regionGrid;
    Ref<Label> stadiumBrickLabel;
    Required<Button> closeButton;

    void Setup(StadiumUpgradeScreen& inScreen);
    void OnCloseButton();

protected:
    void Created() override;

private:
    void Refresh();
    void Select(int32_t inId);
    void Unlock(int32_t inId);

    Ref<StadiumUpgradeScreen> mScreen;
};
