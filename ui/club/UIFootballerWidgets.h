#pragma once
// Small widgets on and beside views of footballers. So far scenes only use the ratings and the sorting.

#include "club/FootballerSortUtility.h"
#include "club/FootballerStats.h"
#include "match/base/Formation.h"
#include "platform/base/Fields.h"
#include "platform/scene/Component.h"

class Button;
class Image;
class Label;
class Toggle;
class UIPlayerData;
class UISquadStatEntry;

// One stat on a footballer's card.
class UIFootballerScreenUmbrelaStatWidget : public Component {
public:
    COMPONENT(UIFootballerScreenUmbrelaStatWidget, Component, topLevelStat)
    Required<UISquadStatEntry> topLevelStat;

    void SetupOutfieldPlayer(FootballerStats::TopLevelStat inStat, const Footballer& inFootballer,
                             bool inShowMaxStats);
    void SetupGoalkeeper(FootballerStats::GoalkeeperTopLevelStat inStat, const Footballer& inFootballer,
                         bool inShowMaxStats);
};

// One match in a row of ratings.
class UIFootballerScreenRatingEntry : public Component {
public:
    COMPONENT(UIFootballerScreenRatingEntry, Component, labelValue, backing, filledSlotContainer,
              emptySlotContainer, latestMatchContainer, backingDefaultColor, colorLabels, colorImages)
    Ref<Label> labelValue;
    Ref<Image> backing;
    Ref<Object> filledSlotContainer, emptySlotContainer, latestMatchContainer;
    Colour backingDefaultColor{1, 1, 1};
    std::vector<Ref<Label>> colorLabels; // in the colour of the rating, as the next
    std::vector<Ref<Image>> colorImages;

    void Setup(float inRating, bool inIsActive, bool inIsLatest); // -1 for no rating
    void ColorComponents(Colour inColour);
};

// A pip of fitness
class UIFootballerFitnessEntry : public Component {
public:
    COMPONENT(UIFootballerFitnessEntry, Component, fullFitnessContainer, usedFitnessContainer)
    Ref<Object> fullFitnessContainer, usedFitnessContainer;

    void Setup(bool inIsFull);
};

// A slot of a formation, with the footballer in it if there is one.
class UIFootballerIconWidget : public Component {
public:
    COMPONENT(UIFootballerIconWidget, Component, playerData, button, container, emptyContainer,
              selectedContainer, slotPositions)
    Ref<UIPlayerData> playerData;
    Ref<Button> button;
    Ref<Object> container, emptyContainer, selectedContainer;
    std::vector<Ref<Label>> slotPositions;

    using FootballerPtr = std::shared_ptr<Footballer>;
    void Setup(FootballerPtr inFootballer, const Formation& inFormation, int32_t inFormationSlot);
    const FootballerPtr& GetFootballer() const { return mFootballer; }
    virtual void OnButtonClick() {}

protected:
    void Created() override;

private:
    FootballerPtr mFootballer;
};

// Toggles that sort a list of footballers. Each further press reverses the order; once both orders have been
// shown, the overall's toggle switches to potential, and back.
class UIPlayerSortToggles : public Component {
public:
    using SortMode = FootballerSortUtility::SortMode;

    COMPONENT(UIPlayerSortToggles, Component, overallLabel, sortingModes, sortingToggles, sortingArrowImages,
              directionContainers)
    Ref<Label> overallLabel;
    std::vector<SortMode> sortingModes; // one for each toggle
    std::vector<Ref<Toggle>> sortingToggles;
    std::vector<Ref<Image>> sortingArrowImages;   // on the toggle that sorts
    std::vector<Ref<Object>> directionContainers; // the highest first, the lowest first

    std::function<void(SortMode mode, bool isAscending)> OnSortModeChanged;
    void StartWithBest(std::function<void()> inSort); // `inSort`: called when the user changes the order
    void Sort(FootballerSortUtility::Footballers& ioFootballers) const;
    void EnableSortMode(SortMode inMode); // as if it had just been chosen
    void SetArrowActive(SortMode inMode, bool inValue);
    void OnToggleValueChanged(bool inValue, SortMode inMode);

protected:
    void Created() override;

private:
    size_t PlaceOf(SortMode inMode) const;

    SortMode mSortMode = SortMode::None, mReportedMode = SortMode::None;
    bool mIsAscending = true;
    int32_t mClickCount = 0;
};
