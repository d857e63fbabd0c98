#pragma once
// The club's stadiums in other regions: which it has, what the next one costs, and which one is in use.
// Pages, pins on a map and marks below the pages show the same regions.

#include "platform/scene/Component.h"
#include "platform/ui/Sprite.h"
#include "stadium/management/SurroundingsDatabases.h"
#include "ui/framework/EasingUtility.h"

#include <functional>
#include <glm/vec2.hpp>

class Button;
class GridList;
class Image;
class Label;
class PageCarousel;
class Rectangle;
class Slider;
class Toggle;
class StadiumUpgradeScreen;
class UIFinancesButton;
class UIStadiumPresetSnapshotWidget;
class UIStadiumRegionRewardPopup;

// A page
class UIStadiumRegionSelectionEntry : public Component {
public:
    using Region = StadiumRegionDatabase::StadiumRegionDatabaseEntry;

    COMPONENT(UIStadiumRegionSelectionEntry, Component, nameLabel, locationLabel, zoneLabels, lockedLabel,
              lockedContainer, availableContainer, ownedContainer, completedContainer, tutorialContainer,
              capacityContainer, capacityLabel, capacitySlider, selectButton, unlockPresetButton,
              stadiumStaticPhoto, stadiumCapturePhoto)

    Ref<Label> nameLabel, locationLabel;
    std::vector<Ref<Label>> zoneLabels;
    Ref<Label> lockedLabel;
    Ref<Object> lockedContainer, availableContainer, ownedContainer, completedContainer, capacityContainer;
    Ref<Object> tutorialContainer; // where a new club may begin
    Ref<Label> capacityLabel;
    Ref<Slider> capacitySlider;
    Required<Button> selectButton;
    Ref<UIFinancesButton> unlockPresetButton;
    Ref<Image> stadiumStaticPhoto;  // the landscape,
    Ref<Image> stadiumCapturePhoto; // or the stadium as it was last seen

    void Setup(const Region& inEntry, std::function<void(int32_t)> inOnSelected,
               std::function<void(int32_t)> inOnUnlock, bool inIsTutorial);
    void OnImageGained(const Sprite& inPicture);
    int32_t GetID() const { return mID; }

protected:
    void Created() override;

private:
    std::function<void(int32_t)> mOnSelected;
    int32_t mID = -1;
};

// A pin on the map, or a mark below the pages
class UIStadiumRegionMapEntry : public Component {
public:
    COMPONENT(UIStadiumRegionMapEntry, Component, selectedContainer, lockedContainer, builtContainer,
              activeContainer, availableContainer, biomeImages, button)

    Ref<Object> selectedContainer; // its page is in front
    Ref<Object> lockedContainer, builtContainer, availableContainer;
    Ref<Object> activeContainer; // its stadium is in use
    std::vector<Ref<Image>> biomeImages;
    Ref<Button> button;

    std::function<void()> onPress;
    void Setup(const StadiumRegionDatabase::StadiumRegionDatabaseEntry& inEntry, bool inIsTutorial);
    void UpdateActiveContainer(bool inIsActive);
    void UpdateSelectedContainer(bool inIsSelected);
    int32_t GetID() const { return mID; }

protected:
    void Created() override;

private:
    int32_t mID = -1;
};

class UIStadiumRegionSelectionWidget : public Component {
public:
    using Region = StadiumRegionDatabase::StadiumRegionDatabaseEntry;
    using OnLocation =
        std::function<void(int32_t presetIndex, const UIGenerationPresets::GenerationPresetInfo&)>;

    COMPONENT(UIStadiumRegionSelectionWidget, Component, containersToDisable, containersToEnable, regionGrid,
              regionMapGrid, paginationGrid, scrollSnap, mapContainer, easingMode, moveDelay, moveTime,
              stadiumBrickLabel, stadiumLevelLabel, stadiumZoneLabels, flashContainer, snapshotWidget,
              infoEntry, infoEntryOpenButton, infoEntryCloseButton, closeButton, tutorialConfirmButton)

    std::vector<Ref<Object>> containersToDisable, containersToEnable; // hidden, and shown, for a new club
    Required<GridList> regionGrid, regionMapGrid, paginationGrid;
    Required<PageCarousel> scrollSnap;
    Ref<Rectangle> mapContainer;
    EasingUtility::Easing easingMode = EasingUtility::Easing::InOutCubic;
    float moveDelay = 0.5f, moveTime = 0.5f; // seconds
    Ref<Label> stadiumBrickLabel, stadiumLevelLabel;
    std::vector<Ref<Label>> stadiumZoneLabels; // on the map
    Ref<Object> flashContainer;
    Required<UIStadiumPresetSnapshotWidget> snapshotWidget;
    Ref<UIStadiumRegionRewardPopup> infoEntry; // the rewards for each level of the stadiums
    Ref<Button> infoEntryOpenButton, infoEntryCloseButton;
    Required<Button> closeButton;
    Ref<Button> tutorialConfirmButton;

    void Setup(StadiumUpgradeScreen& inScreen, bool inIsRefresh);
    // A new club chooses where it begins.
    void SetupForTutorial(StadiumUpgradeScreen& inScreen, OnLocation inOnLocationSelected);
    void OnCloseButton();
    void OnScreenExit();

protected:
    void Created() override;
    void Step() override;

private:
    void ShowMode(bool inIsTutorial);
    void ShowRegion(int32_t inPlace, const Region& inRegion, bool inIsTutorial);
    void SelectPresetIndex(int32_t inID);
    void OnSelectionPageChanged(int32_t inPage);
    void SetMapPosition(int32_t inID);
    void Unlock(int32_t inID);
    void OnTutorialConfirm();
    void Close();

    Ref<StadiumUpgradeScreen> mScreen;
    glm::vec2 mStartPosition{0}, mTargetPosition{0};
    float mMapLerpTimer = 0; // negative while the move waits
    bool mMoveActive = false;
    int32_t mSelectedPresetIndex = -1, mCurrentHighlightedPresetIndex = -1; // regions
    int32_t mFirstPage = 0;
    OnLocation mOnLocationSelected;
    bool mIsLocationSelected = false; // by a new club, and the next screen is on its way
};

// Gives a first region to a stadium that has none yet.
class UIStadiumConversionWidget : public Component {
public:
    COMPONENT(UIStadiumConversionWidget, Component, confirmButton, closeButton, staticStadiumImage,
              biomeToggles, biomeImages, reigonLabel)

    Required<Button> confirmButton;
    Ref<Button> closeButton;
    Ref<Image> staticStadiumImage;
    std::vector<Ref<Toggle>> biomeToggles; // one for each starting landscape
    std::vector<Ref<Image>> biomeImages;
    Ref<Label> reigonLabel;

    void Setup(StadiumUpgradeScreen& inScreen, std::function<void(int32_t presetIndex)> inOnConfirm);
    void OnCloseButton();

protected:
    void Created() override;

private:
    void OnToggleSelected(int32_t inIndex);

    Ref<StadiumUpgradeScreen> mScreen;
    std::function<void(int32_t)> mOnConfirm;
    int32_t mSelectedID = -1;
};
