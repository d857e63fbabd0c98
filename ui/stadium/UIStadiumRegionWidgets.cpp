/*
 * Shows the regions in which a club can have a stadium, lets it build and choose one, and gives a
 * first region to a stadium without one. Both setups sort the regions and put each at the same
 * place in three grids, so one number fits a page, its pin and its mark. The page in front and the
 * chosen stadium are kept apart, and the choice stays local until OnCloseButton hands it to the
 * manager. Entries are filled again and again, so pictures that arrive late are checked against
 * the entry's ID.
 */
#include "ui/stadium/UIStadiumRegionWidgets.h"

#include "career/App.h"
#include "career/Game.h"
#include "data/Databases.h"
#include "data/NumberFormat.h"
#include "data/StadiumDesignData.h"
#include "economy/FinancesManager.h"
#include "platform/base/Clock.h"
#include "platform/ui/PageCarousel.h"
#include "stadium/management/StadiumManager.h"
#include "stadium/world/StadiumScene.h"
#include "stadium/world/StadiumSnapshotCache.h"
#include "ui/economy/UIFinancesButton.h"
#include "ui/framework/GridList.h"
#include "ui/framework/UISetters.h"
#include "ui/stadium/StadiumUpgradeScreen.h"
#include "ui/stadium/UIStadiumPresetSnapshotWidget.h"
#include "ui/stadium/UIStadiumRegionRewardPopup.h"

#include <algorithm>
#include <glm/common.hpp>
#include <glm/geometric.hpp>

COMPONENT_TYPE(UIStadiumRegionSelectionEntry)
COMPONENT_TYPE(UIStadiumRegionMapEntry)
COMPONENT_TYPE(UIStadiumRegionSelectionWidget)
COMPONENT_TYPE(UIStadiumConversionWidget)

using GameUtility::SetActive;
using GameUtility::SetTextOptional;
using PlayFabInterfaces::StadiumDesignData;
using Region = StadiumRegionDatabase::StadiumRegionDatabaseEntry;

namespace {

constexpr int32_t zoneText = 10002182, completeZoneText = 10002202, buildText = 10001554;
constexpr float shortestMove = 5; // of the map

StadiumManager& Manager() { return *Game::instance->stadiumManager; }
const StadiumRegionDatabase& Regions() { return *Databases::Get().stadiumRegionDatabase; }

// A region has both an ID and a preset index; the presets are looked up by the latter, so the two
// mustn't be swapped.
const UIGenerationPresets::GenerationPresetInfo& PresetOf(const Region& inRegion) {
    return Databases::Get().generationPresets->GetPresetByID(inRegion.presetIndex);
}

// The region's own image wins; without one, the icon of its preset stands in.
Sprite PhotoOf(const Region& inRegion) {
    return Sprite(inRegion.staticImage.empty() ? PresetOf(inRegion).icon : inRegion.staticImage);
}

// By zone, the first one first.
std::vector<Region> SortRegions() {
    // Works on a copy, so the database keeps its order. The sort is stable, so within a zone the
    // reversed order survives: A1, A2, B1 becomes B1, A2, A1 and then A2, A1, B1.
    std::vector<Region> regions = Regions().data;
    std::ranges::reverse(regions);
    std::ranges::stable_sort(regions, {}, &Region::group);
    return regions;
}

// Which of its states a region is in. A new club owns none.
struct Standing {
    // In the tutorial the club's data isn't asked at all, so no region counts as owned, whatever
    // the data holds.
    Standing(const Region& inRegion, bool inIsTutorial)
        : isReachable(Manager().IsReachable(inRegion)),
          isOwned(!inIsTutorial && Manager().GetData().ContainsPreset(inRegion.ID)) {}
    // Callers unpack these two by position, so their order matters.
    bool isReachable, isOwned;
};

// Goes through the places from 0 until one has no entry. Hidden entries are left over from an
// earlier, longer list and are skipped, as their IDs are out of date.
template <class T, class Action> void ForEach(GridList& inList, const Action& inAction) {
    for (int32_t i = 0; T* entry = inList.FindItem<T>(i); i++)
        if (entry->GetObject().IsActive()) inAction(*entry);
}

}

// A page

void UIStadiumRegionSelectionEntry::Created() {
    // The listener is added once, and Setup only replaces the function it calls. A page that is
    // filled again therefore doesn't answer a click twice.
    selectButton->onClick.ListenAlways([this] {
        if (mOnSelected) mOnSelected(mID);
    });
}

// Fills a page for one region. It can run many times on the same entry, so each container is set
// both ways and nothing is left from the region shown before.
void UIStadiumRegionSelectionEntry::Setup(const Region& inEntry, std::function<void(int32_t)> inOnSelected,
                                          std::function<void(int32_t)> inOnUnlock, bool inIsTutorial) {
    mOnSelected = std::move(inOnSelected);
    mID = inEntry.ID;
    auto [isReachable, isOwned] = Standing(inEntry, inIsTutorial);
    SetTextOptional(nameLabel, Localisation::Localise(inEntry.name));
    SetTextOptional(locationLabel, Localisation::Localise(inEntry.location));
    int32_t group = Number(inEntry.group);
    SetTextOptional(zoneLabels, fmt::format("{} {}", Localisation::Localise(zoneText), group + 1));
    // Groups count from 0 but are shown from 1. A region of group 1 is labelled zone 2, and its
    // locked text gets the number 1, which is the zone before it.
    SetTextOptional(lockedLabel, Localisation::Localise(completeZoneText, {.intValue1 = group}));

    SetActive(availableContainer, isReachable && !isOwned);
    SetActive(lockedContainer, !isReachable && !isOwned);
    SetActive(ownedContainer, isOwned);
    // In the tutorial a reachable region shows this next to the available container, as it never
    // counts as owned there. The button to build it stays hidden.
    SetActive(tutorialContainer, inIsTutorial && isReachable);
    SetActive(selectButton, isOwned);
    selectButton->SetInteractable(isOwned);
    SetActive(unlockPresetButton, isReachable && !isOwned && !inIsTutorial);
    // The button keeps its own copy of the ID, so a click builds the region for which the button
    // was set up.
    if (unlockPresetButton)
        unlockPresetButton->Setup(Localisation::Localise(buildText),
                                  {.stadiumBricks = StadiumDesignData::Instance().stadiumPresetUnlockCost},
                                  [id = mID, onUnlock = std::move(inOnUnlock)] { onUnlock(id); });

    // An owned stadium shows either that it is complete or how far it has come, not both.
    bool isComplete = isOwned && Manager().IsAtMaxStadiumLevel(mID);
    SetActive(completedContainer, isComplete);
    SetActive(capacityContainer, isOwned && !isComplete);
    if (isOwned) {
        SetTextOptional(capacityLabel,
                        GameUtility::ConvertToNumberWithCommas(Manager().GetStadiumCapacity(mID)));
        // The slider shows levels, not seats: with 8 stands of 3 levels each, a total level of 6
        // fills a quarter.
        float most = static_cast<float>(Stadium::standCount) *
                     static_cast<float>(StadiumDesignData::Instance().stadiumUpgradeMax);
        if (capacitySlider)
            capacitySlider->SetShare(static_cast<float>(Manager().GetStadiumTotalLevel(mID)) / most);
    }

    // Begins with the landscape, since the other image may still hold the picture of an earlier
    // region. OnImageGained swaps the two when a picture arrives.
    SetActive(stadiumCapturePhoto, false);
    SetActive(stadiumStaticPhoto, true);
    GameUtility::SetSpriteOptional(stadiumStaticPhoto, PhotoOf(inEntry));
    // The picture can come after the page is gone or shows another region. The reference covers
    // the first case and the ID the second; without them a page could show a foreign stadium.
    if (isOwned)
        App::instance->snapshotCache->RequestSprite(mID,
                                                    [self = Ref(*this), id = mID](const Sprite& picture) {
                                                        if (self && self->mID == id)
                                                            self->OnImageGained(picture);
                                                    });
    GetObject().SetActive(true);
}

void UIStadiumRegionSelectionEntry::OnImageGained(const Sprite& inPicture) {
    // Without a picture the landscape stays in view.
    if (!inPicture) return;
    GameUtility::SetSpriteOptional(stadiumCapturePhoto, inPicture);
    SetActive(stadiumCapturePhoto, true);
    SetActive(stadiumStaticPhoto, false);
}

// A pin or a mark

void UIStadiumRegionMapEntry::Created() {
    GameUtility::AddOnClickListener(button, [this] {
        if (onPress) onPress();
    });
}

// Serves the pins and the marks below the pages alike. It clears the active and the selected
// state, so SelectPresetIndex and OnSelectionPageChanged have to run afterwards to mark the right
// entries again.
void UIStadiumRegionMapEntry::Setup(const Region& inEntry, bool inIsTutorial) {
    mID = inEntry.ID;
    auto [isReachable, isOwned] = Standing(inEntry, inIsTutorial);
    UpdateActiveContainer(false);
    UpdateSelectedContainer(false);
    SetActive(availableContainer, isReachable && !isOwned);
    SetActive(builtContainer, isReachable && isOwned);
    SetActive(lockedContainer, !isReachable && !isOwned);
    for (const auto& image : biomeImages)
        image->SetPicture(Sprite(PresetOf(inEntry).icon));
    GetObject().SetActive(true);
}

void UIStadiumRegionMapEntry::UpdateActiveContainer(bool inIsActive) {
    SetActive(activeContainer, inIsActive);
}
void UIStadiumRegionMapEntry::UpdateSelectedContainer(bool inIsSelected) {
    SetActive(selectedContainer, inIsSelected);
}

// The whole widget

void UIStadiumRegionSelectionWidget::Created() {
    // These listeners live as long as the widget, so they are added here and not in Setup, which
    // runs again after each unlocked region.
    closeButton->onClick.ListenAlways([this] { OnCloseButton(); });
    scrollSnap->onPage.ListenAlways([this](int32_t page) { OnSelectionPageChanged(page); });
    GameUtility::AddOnClickListener(infoEntryCloseButton, [this] { SetActive(infoEntry, false); });
    GameUtility::AddOnClickListener(infoEntryOpenButton, [this] {
        if (infoEntry) infoEntry->OnEnter();
    });
    GameUtility::AddOnClickListener(tutorialConfirmButton, [this] { OnTutorialConfirm(); });
}

// Switches between the normal view and that of a new club, and hides the entries of all three
// grids. ShowRegion makes those it fills visible again, so it must come later; places it doesn't
// reach stay hidden.
void UIStadiumRegionSelectionWidget::ShowMode(bool inIsTutorial) {
    SetActive(containersToEnable, inIsTutorial);
    SetActive(containersToDisable, !inIsTutorial);
    SetActive(infoEntry, false);
    for (size_t i = 0; i < stadiumZoneLabels.size(); i++)
        SetTextOptional(stadiumZoneLabels[i], fmt::format("{} {}", Localisation::Localise(zoneText), i + 1));
    for (GridList* list : {regionGrid.Find(), regionMapGrid.Find(), paginationGrid.Find()})
        list->HideAllEntries();
}

// Puts a region at the same place in all three grids. That is why a pin can turn to its page with
// its own place as the page number. The marks below the pages get no onPress, so pressing them
// does nothing.
void UIStadiumRegionSelectionWidget::ShowRegion(int32_t inPlace, const Region& inRegion, bool inIsTutorial) {
    regionGrid->GetOrCreateItem<UIStadiumRegionSelectionEntry>(inPlace)->Setup(
        inRegion, [this](int32_t id) { SelectPresetIndex(id); }, [this](int32_t id) { Unlock(id); },
        inIsTutorial);
    auto* pin = regionMapGrid->GetOrCreateItem<UIStadiumRegionMapEntry>(inPlace);
    pin->Setup(inRegion, inIsTutorial);
    pin->onPress = [this, inPlace] { scrollSnap->GoTo(inPlace); };
    Rectangle::Of(pin->GetObject()).SetLocalPosition({inRegion.pipX, inRegion.pipY});
    paginationGrid->GetOrCreateItem<UIStadiumRegionMapEntry>(inPlace)->Setup(inRegion, inIsTutorial);
}

// A refresh keeps the chosen stadium and the page in view, and takes no new picture. Otherwise the
// widget opens on the stadium in use and forgets an earlier choice.
void UIStadiumRegionSelectionWidget::Setup(StadiumUpgradeScreen& inScreen, bool inIsRefresh) {
    mScreen = inScreen;
    ShowMode(false);
    if (!inIsRefresh) mSelectedPresetIndex = -1;
    mMoveActive = false;
    // The timer starts below zero, so the map rests for moveDelay seconds before its first move.
    mMapLerpTimer = -moveDelay;
    SetTextOptional(stadiumBrickLabel,
                    GameUtility::ConvertToNumberWithCommas(Game::instance->financesManager->stadiumBricks));
    const StadiumUserData& data = Manager().GetData();
    const auto& rules = StadiumDesignData::Instance();
    SetTextOptional(stadiumLevelLabel,
                    std::to_string(rules.CountClaimedRewards(data.stadiumRewardLevelClaimed)));

    std::vector<Region> regions = SortRegions();
    // The rules can allow fewer regions than the database holds; those at the end of the sorted
    // list are then left out.
    auto count = std::min(static_cast<int32_t>(regions.size()), rules.maxStadiumPresetAmount);
    for (int32_t i = 0; i < count; i++) {
        const Region& region = regions[static_cast<size_t>(i)];
        ShowRegion(i, region, false);
        // If no shown region matches, the first page keeps its earlier value, which is 0 at the
        // start.
        if (!inIsRefresh && region.ID == data.currentPrestigeIndex) mFirstPage = i;
    }
    // ShowRegion has just cleared the marks of all entries, so both kinds are set again.
    if (inIsRefresh) {
        SelectPresetIndex(mSelectedPresetIndex);
        return OnSelectionPageChanged(scrollSnap->Page()); // the page in view stays the one that is marked
    }
    // This page asked for its picture in its own Setup, before the snapshot widget stored a new
    // one. The second request gives it the fresh picture, again only if it still shows the same
    // region.
    auto* first = regionGrid->GetOrCreateItem<UIStadiumRegionSelectionEntry>(mFirstPage);
    snapshotWidget->Setup(inScreen, first->GetID(),
                          [self = Ref(*first), id = first->GetID()](const Sprite& picture) {
                              if (self && self->GetID() == id) self->OnImageGained(picture);
                          });
    SelectPresetIndex(data.currentPrestigeIndex);
    scrollSnap->SetPage(mFirstPage);
    // Called directly, so that the marks and the map don't depend on the carousel reporting a page
    // that may not have changed.
    OnSelectionPageChanged(mFirstPage);
}

// Shows all regions without the limit used in Setup, and marks none as in use. The chosen place
// goes to the callback instead of the manager.
void UIStadiumRegionSelectionWidget::SetupForTutorial(StadiumUpgradeScreen& inScreen,
                                                      OnLocation inOnLocationSelected) {
    mScreen = inScreen;
    mOnLocationSelected = std::move(inOnLocationSelected);
    ShowMode(true);
    std::vector<Region> regions = SortRegions();
    for (size_t i = 0; i < regions.size(); i++)
        ShowRegion(static_cast<int32_t>(i), regions[i], true);
    mFirstPage = 0;
    // With -1 no picture of a stadium is taken, but the background still covers the screen and
    // hides the scene.
    snapshotWidget->Setup(inScreen, -1, nullptr);
    scrollSnap->SetPage(0);
    OnSelectionPageChanged(0);
}

// Marks a stadium as chosen without telling the manager; OnCloseButton does that later. The chosen
// page's own button is switched off, as pressing it again would change nothing. A negative ID
// leaves the map where it is.
void UIStadiumRegionSelectionWidget::SelectPresetIndex(int32_t inID) {
    mSelectedPresetIndex = inID;
    if (inID >= 0) SetMapPosition(inID);
    ForEach<UIStadiumRegionSelectionEntry>(
        *regionGrid, [&](auto& page) { page.selectButton->SetInteractable(page.GetID() != inID); });
    for (GridList* list : {regionMapGrid.Find(), paginationGrid.Find()})
        ForEach<UIStadiumRegionMapEntry>(
            *list, [&](auto& entry) { entry.UpdateActiveContainer(entry.GetID() == inID); });
}

// Follows the page in front, which needn't be the chosen stadium: the user can look through
// regions without choosing one. A page number without an entry changes nothing.
void UIStadiumRegionSelectionWidget::OnSelectionPageChanged(int32_t inPage) {
    auto* page = regionGrid->FindItem<UIStadiumRegionSelectionEntry>(inPage);
    if (!page) return;
    int32_t id = mCurrentHighlightedPresetIndex = page->GetID();
    SetMapPosition(id);
    for (GridList* list : {regionMapGrid.Find(), paginationGrid.Find()})
        ForEach<UIStadiumRegionMapEntry>(
            *list, [&](auto& entry) { entry.UpdateSelectedContainer(entry.GetID() == id); });
    const Region* region = Regions().GetEntry(id);
    // A new club may begin only in the first zone, so on pages of other zones the confirm button
    // can't be pressed.
    bool canBegin = region && region->group == StadiumRegionDatabase::ReigonGroup::A;
    SetActive(flashContainer, canBegin);
    GameUtility::SetInteractable(tutorialConfirmButton, canBegin);
}

// The map

void UIStadiumRegionSelectionWidget::SetMapPosition(int32_t inID) {
    const Region* region = Regions().GetEntry(inID);
    if (!mapContainer || !region) return;
    // Starts from where the map is now, so a new target in the middle of a move causes no jump.
    mStartPosition = mapContainer->LocalPosition();
    mTargetPosition = {region->mapLocationX, region->mapLocationY};
    // A move under way starts its time again, but a negative timer is left alone, so that the
    // first delay still runs out in full.
    if (mMapLerpTimer > 0) mMapLerpTimer = 0;
    mMoveActive = true;
}

void UIStadiumRegionSelectionWidget::Step() {
    if (!mMoveActive || !mapContainer) return;
    // With a delay of 0.5 the timer runs from -0.5 to 0 while the map rests. After that, 0.25 of
    // 0.5 seconds passes 0.5 to the easing.
    mMapLerpTimer += Clock::FrameSeconds();
    if (mMapLerpTimer < 0) return;
    float share = EasingUtility::EaseByType(easingMode, 0, 1, mMapLerpTimer / moveTime);
    // The clamp keeps the map between its two ends when the last frame runs past moveTime or a
    // curve overshoots.
    mapContainer->SetLocalPosition(glm::mix(mStartPosition, mTargetPosition, std::clamp(share, 0.0f, 1.0f)));
    bool isNear = glm::distance(mStartPosition, mTargetPosition) < shortestMove;
    if (mMapLerpTimer >= moveTime || isNear) {
        mMoveActive = false;
        // Zero and not the delay: later moves begin at once.
        mMapLerpTimer = 0;
    }
}

// The user's choices

void UIStadiumRegionSelectionWidget::Unlock(int32_t inID) {
    // The answer can come after the widget is gone, hence the reference. Only a success fills the
    // widget again, as a refresh, so the user stays on the region just unlocked.
    Manager().UpdatePrestigeMode(inID, [self = Ref(*this)](bool isDone) {
        if (self && isDone && self->mScreen) self->Setup(*self->mScreen, true);
    });
}

// Closes one layer at a time: an open rewards popup goes first, and the widget only at the next
// press. An unchanged choice closes at once. A new one waits for the manager, and if that fails
// the widget stays open with the choice still marked.
void UIStadiumRegionSelectionWidget::OnCloseButton() {
    if (infoEntry && infoEntry->GetObject().IsActive()) return SetActive(infoEntry, false);
    if (mSelectedPresetIndex < 0 || mSelectedPresetIndex == Manager().GetData().currentPrestigeIndex)
        return Close();
    Manager().SelectPresetStadiumIndex(mSelectedPresetIndex, [self = Ref(*this)](bool isDone) {
        if (!self || !isDone) return;
        // Close asks for the stadium scene again, so it comes before the new stadium is set up in
        // it.
        self->Close();
        if (StadiumScene* scene = self->mScreen->GetStadiumScene()) scene->SetupOwnStadium(nullptr);
    });
}

void UIStadiumRegionSelectionWidget::OnTutorialConfirm() {
    const Region* region = Regions().GetEntry(mCurrentHighlightedPresetIndex);
    if (!region) return;
    mIsLocationSelected = true;
    // Taking the callback out before the call means that a second press can't choose again. It
    // gets the preset index, not the region's ID.
    if (auto choose = std::exchange(mOnLocationSelected, nullptr))
        choose(region->presetIndex, PresetOf(*region));
}

// The map stays until the screen is left: a new club shouldn't see the builder behind it.
void UIStadiumRegionSelectionWidget::OnScreenExit() {
    // The flag is cleared as it is read, so a later exit without a choice doesn't hide the widget.
    if (std::exchange(mIsLocationSelected, false)) GetObject().SetActive(false);
}

void UIStadiumRegionSelectionWidget::Close() {
    GetObject().SetActive(false);
    snapshotWidget->Close();
}

// The first region

void UIStadiumConversionWidget::Created() {
    // The callback is taken out first, so it can run only once for each Setup. It is called last:
    // whatever state it gives the screen isn't overwritten by the main state that OnCloseButton
    // sets.
    confirmButton->onClick.ListenAlways([this] {
        auto confirm = std::exchange(mOnConfirm, nullptr);
        OnCloseButton();
        if (confirm) confirm(mSelectedID);
    });
    GameUtility::AddOnClickListener(closeButton, [this] { OnCloseButton(); });
    // A toggle's place in the list is the preset index it stands for. A toggle going off is
    // ignored, since the one going on brings the new choice.
    for (size_t i = 0; i < biomeToggles.size(); i++)
        biomeToggles[i]->onChange.ListenAlways([this, i](bool isOn) {
            if (isOn) OnToggleSelected(static_cast<int32_t>(i));
        });
}

void UIStadiumConversionWidget::Setup(StadiumUpgradeScreen& inScreen,
                                      std::function<void(int32_t)> inOnConfirm) {
    mScreen = inScreen;
    mOnConfirm = std::move(inOnConfirm);
    inScreen.SetState(StadiumUpgradeScreen::State::Empty, false);
    // A preset without a region leaves its image unchanged.
    for (size_t i = 0; i < biomeImages.size(); i++)
        if (const Region* region = Regions().GetEntryFromPresetIndex(static_cast<int32_t>(i)))
            biomeImages[i]->SetPicture(PhotoOf(*region));
    GetObject().SetActive(true);
    if (!biomeToggles.empty()) biomeToggles.front()->SetValue(true);
    // Also called directly, because the first toggle may already be on and then has no change to
    // report.
    OnToggleSelected(0);
}

// An index without a region switches the confirm button off, and the picture, the name and the
// selected value stay as they were.
void UIStadiumConversionWidget::OnToggleSelected(int32_t inIndex) {
    const Region* region = Regions().GetEntryFromPresetIndex(inIndex);
    confirmButton->SetInteractable(region != nullptr);
    if (!region) return;
    // This is a preset index, despite the name, and it is what the confirm callback receives.
    mSelectedID = inIndex;
    GameUtility::SetSpriteOptional(staticStadiumImage, PhotoOf(*region));
    SetTextOptional(reigonLabel, Localisation::Localise(region->name));
}

void UIStadiumConversionWidget::OnCloseButton() {
    GetObject().SetActive(false);
    if (mScreen) mScreen->SetState(StadiumUpgradeScreen::State::Main, true);
}
