#include "ui/stadium/UIStadiumRegionWidgets.h"

#include "Code/Criteria/StringVariableParser.h"
#include "app/Game.h"
#include "app/NumberFormat.h"
#include "app/UISetters.h"
#include "data/Databases.h"
#include "data/StadiumDesignData.h"
#include "economy/FinancesManager.h"
#include "stadium/management/StadiumManager.h"
#include "stadium/world/StadiumScene.h"
#include "ui/economy/UIFinancesButton.h"
#include "ui/framework/GridList.h"
#include "ui/stadium/StadiumUpgradeScreen.h"

#include <algorithm>

COMPONENT_TYPE(UIStadiumRegionSelectionEntry)
COMPONENT_TYPE(UIStadiumRegionSelectionWidget)

using GameUtility::SetActive;
using GameUtility::SetTextOptional;
using PlayFabInterfaces::StadiumDesignData;
using Region = StadiumRegionDatabase::StadiumRegionDatabaseEntry;

namespace {

constexpr int32_t zoneText = 10002182, completeZoneText = 10002202;

StadiumManager& Manager() { return *Game::instance->stadiumManager; }

// The nearest first. Before the first region the present stadium counts as the one of its landscape.
std::vector<Region> SortRegions() {
    std::vector<Region> regions = Databases::Get().stadiumRegionDatabase->data;
    std::ranges::reverse(regions);
    std::ranges::stable_sort(regions, {}, &Region::group);
    return regions;
}

}

void UIStadiumRegionSelectionEntry::Created() {
    selectButton->onClick.ListenAlways([this] {
        if (mOnSelected) mOnSelected();
    });
}

void UIStadiumRegionSelectionEntry::Setup(const Region& inEntry, std::function<void()> inOnSelected,
                                          std::function<void()> inOnUnlock) {
    mOnSelected = std::move(inOnSelected);
    const StadiumUserData& data = Manager().GetData();
    bool isOwned = data.ContainsPreset(inEntry.ID), isReachable = Manager().IsReachable(inEntry);
    bool isInUse = isOwned && data.currentPrestigeIndex == inEntry.ID;
    SetTextOptional(nameLabel, Localisation::Localise(inEntry.name));
    SetTextOptional(locationLabel, Localisation::Localise(inEntry.location));
    int32_t group = Number(inEntry.group);
    SetTextOptional(zoneLabels, fmt::format("{} {}", Localisation::Localise(zoneText), group + 1));
    StringVariableParser::intValue1 = group;
    SetTextOptional(lockedLabel, Localisation::Localise(completeZoneText));

    SetActive(lockedContainer, !isReachable && !isOwned);
    SetActive(ownedContainer, isOwned);
    SetActive(activeContainer, isInUse);
    SetActive(selectButton, isOwned && !isInUse);
    SetActive(unlockPresetButton, isReachable && !isOwned);
    unlockPresetButton->Setup("", {.stadiumBricks = StadiumDesignData::Instance().stadiumPresetUnlockCost},
                              std::move(inOnUnlock));
    bool isComplete = isOwned && Manager().IsAtMaxStadiumLevel(inEntry.ID);
    SetActive(completedContainer, isComplete);
    SetActive(capacityContainer, isOwned && !isComplete);
    if (!isOwned) return;
    SetTextOptional(capacityLabel, GameUtility::ConvertToNumberWithCommas(Manager().GetStadiumCapacity(inEntry.ID)));
    float most = static_cast<float>(Stadium::standCount) *
                 static_cast<float>(StadiumDesignData::Instance().stadiumUpgradeMax);
    if (capacitySlider) capacitySlider->SetShare(static_cast<float>(Manager().GetStadiumTotalLevel(inEntry.ID)) / most);
}

void UIStadiumRegionSelectionWidget::Created() {
    closeButton->onClick.ListenAlways([this] { OnCloseButton(); });
}

// A club whose stadium belongs to no region yet gets the one of its landscape first.
void UIStadiumRegionSelectionWidget::Setup(StadiumUpgradeScreen& inScreen) {
    mScreen = inScreen;
    const StadiumUserData& data = Manager().GetData();
    if (data.currentPrestigeIndex != -1 && !data.prestigeData.empty()) return Refresh();
    const StadiumRegionDatabase& regions = *Databases::Get().stadiumRegionDatabase;
    const Region* region = regions.GetEntryFromPresetIndex(data.presetIndex);
    Manager().ActivatePrestigeMode((region ? *region : regions.data.front()).ID, [self = Ref(*this)](bool isDone) {
        if (self && isDone) self->Refresh();
    });
}

void UIStadiumRegionSelectionWidget::Refresh() {
    SetTextOptional(stadiumBrickLabel,
                    GameUtility::ConvertToNumberWithCommas(Game::instance->financesManager->stadiumBricks));
    regionGrid->HideAllEntries();
    for (const Region& region : SortRegions()) {
        auto* card = regionGrid->GetOrCreateNextItem<UIStadiumRegionSelectionEntry>();
        card->GetObject().SetActive(true);
        card->Setup(region, [this, id = region.ID] { Select(id); }, [this, id = region.ID] { Unlock(id); });
    }
    mScreen->SetState(StadiumUpgradeScreen::State::Empty, false);
    GetObject().SetActive(true);
}

void UIStadiumRegionSelectionWidget::Unlock(int32_t inId) {
    Manager().UpdatePrestigeMode(inId, [self = Ref(*this)](bool isDone) {
        if (self && isDone) self->Refresh();
    });
}

void UIStadiumRegionSelectionWidget::Select(int32_t inId) {
    Manager().SelectPresetStadiumIndex(inId, [self = Ref(*this)](bool isDone) {
        if (!self || !isDone) return;
        if (StadiumScene* scene = self->mScreen->GetStadiumScene()) scene->SetupOwnStadium(nullptr);
        self->OnCloseButton();
    });
}

void UIStadiumRegionSelectionWidget::OnCloseButton() {
    GetObject().SetActive(false);
    if (!mScreen) return;
    mScreen->Refresh();
    mScreen->ShowMainPanel();
}
