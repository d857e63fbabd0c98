/*
 * Fills a popup with all stadium rewards, the zones they belong to and the progress towards the
 * last one. OnEnter does this afresh at each opening: the number of claimed rewards gives the
 * current zone, which decides the locked zones and the row to scroll to. Step then drives the
 * scrolling.
 */
#include "ui/stadium/UIStadiumRegionRewardPopup.h"

#include "career/Game.h"
#include "data/StadiumDesignData.h"
#include "stadium/management/StadiumManager.h"
#include "ui/framework/GridList.h"
#include "ui/framework/ScrollToBehaviourVAV.h"
#include "ui/framework/UISetters.h"
#include "ui/stadium/UIStadiumUpgradeCompleteWidget.h"

COMPONENT_TYPE(UIStadiumRegionRewardState)
COMPONENT_TYPE(UIStadiumRegionRewardZoneEntry)
COMPONENT_TYPE(UIStadiumRegionRewardPopup)

namespace {

constexpr int32_t zoneText = 10002182, togetherText = 10040001;
constexpr int32_t firstRows[] = {0, 3, 6}; // of each zone: one for each of its regions

// Walks down from the last zone: 4 claimed rewards are fewer than 6 but not fewer than 3, so the
// result is 1. With 0 claimed it stops at zone 0, whose first row is 0.
int32_t GetZone(int32_t inReached) {
    int32_t zone = 2;
    while (inReached < firstRows[zone])
        zone--;
    return zone;
}

}

void UIStadiumRegionRewardZoneEntry::Setup(int32_t inTargetIndex, bool inIsLocked) {
    GameUtility::SetActive(lockedContainer, inIsLocked);
    GameUtility::SetActive(unlockedContainer, !inIsLocked);
    GameUtility::SetTextOptional(zoneLabels,
                                 fmt::format("{} {}", Localisation::Localise(zoneText), inTargetIndex + 1));
}

void UIStadiumRegionRewardPopup::OnEnter() {
    const auto& rules = PlayFabInterfaces::StadiumDesignData::Instance();
    const StadiumUserData& stadium = Game::instance->stadiumManager->GetData();
    int32_t reached = rules.CountClaimedRewards(stadium.stadiumRewardLevelClaimed);
    int32_t zone = GetZone(reached);
    for (int32_t i = 0; i < std::ssize(zoneEntries); i++)
        zoneEntries[static_cast<size_t>(i)]->Setup(i, i > zone);
    int32_t level = stadium.GetCumulativeLevel();
    GameUtility::SetTextOptional(progressLabel, Localisation::Localise(togetherText, {.intValue1 = level}));
    // The last reward's index is the full length: level 6 of 24 fills a quarter. The list must be
    // in rising order for this.
    GameUtility::SetSliderShareOptional(
        progressSlider, static_cast<float>(level) /
                            static_cast<float>(rules.stadiumUpgradeRewards.back().stadiumRewardIndex));
    GetObject().SetActive(true);
    rewards->HideAllEntries();
    Ref<Rectangle> firstOfZone;
    for (size_t i = 0; i < rules.stadiumUpgradeRewards.size(); i++) {
        auto* row = rewards->GetOrCreateNextItem<UIStadiumRegionRewardState>();
        // With 4 claimed, rows 0 to 3 are completed and row 4 is the first locked one.
        bool isCompleted = static_cast<int32_t>(i) < reached;
        if (row->rewardEntry) row->rewardEntry->Setup(rules.stadiumUpgradeRewards[i]);
        GameUtility::SetActive(row->rewardEntry, true);
        GameUtility::SetActive(row->completedContainer, isCompleted);
        GameUtility::SetActive(row->lockedContainer, !isCompleted);
        row->GetObject().SetActive(true);
        if (static_cast<int32_t>(i) == firstRows[zone]) firstOfZone = Rectangle::Of(row->GetObject());
    }
    // The target is a row's rectangle, so scrolling can begin only after the rows are filled.
    if (!scrollBehaviour || !firstOfZone) return;
    scrollBehaviour->OnEnter();
    scrollBehaviour->SetScrollTarget(*firstOfZone, ScrollToBehaviourVAV::Mode::Vertical);
}

void UIStadiumRegionRewardPopup::Step() {
    if (scrollBehaviour) scrollBehaviour->OnUpdate();
}
