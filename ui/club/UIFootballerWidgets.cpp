/*
 * Fills small views with values handed to them, and keeps the sort order of a list. The views hold
 * hardly any state: each Setup switches their containers and texts. The sort toggles do keep
 * state: a press goes through OnToggleValueChanged, which settles mode and direction and reports
 * them, and the owner of the list then calls Sort to apply them.
 */
#include "ui/club/UIFootballerWidgets.h"

#include "data/Localisation.h"
#include "data/NumberFormat.h"
#include "platform/base/Log.h"
#include "ui/club/UIPlayerData.h"
#include "ui/club/UISquadStatEntry.h"
#include "ui/framework/UIColors.h"
#include "ui/framework/UISetters.h"

COMPONENT_TYPE(UIFootballerScreenUmbrelaStatWidget)
COMPONENT_TYPE(UIFootballerScreenRatingEntry)
COMPONENT_TYPE(UIFootballerFitnessEntry)
COMPONENT_TYPE(UIFootballerIconWidget)
COMPONENT_TYPE(UIPlayerSortToggles)

using GameUtility::SetActive;
using GameUtility::SetTextOptional;
using TopLevelStat = FootballerStats::TopLevelStat;

namespace {

constexpr int32_t overallText = 10085750, potentialText = 10085751; // "OVR" and "POT"

// Keeps numbers outside the enum from reaching the stat entry. The callers show the widget even
// then, with the entry left as it was.
bool IsStat(int32_t inStat) {
    bool isStat = inStat >= 0 && inStat < Number(TopLevelStat::Count);
    if (!isStat) Log::Error("Inavlid top level stat is being passed in");
    return isStat;
}

}

void UIFootballerScreenUmbrelaStatWidget::SetupOutfieldPlayer(TopLevelStat inStat,
                                                              const Footballer& inFootballer,
                                                              bool inShowMaxStats) {
    if (IsStat(Number(inStat))) topLevelStat->Setup(inStat, inFootballer, true, inShowMaxStats);
    GetObject().SetActive(true);
}

void UIFootballerScreenUmbrelaStatWidget::SetupGoalkeeper(FootballerStats::GoalkeeperTopLevelStat inStat,
                                                          const Footballer& inFootballer,
                                                          bool inShowMaxStats) {
    // Goalkeeper stats share the numbers of the outfield ones, so the same range check and a plain
    // cast serve for both.
    if (IsStat(Number(inStat)))
        topLevelStat->Setup(static_cast<TopLevelStat>(inStat), inStat, inFootballer, true, inShowMaxStats);
    GetObject().SetActive(true);
}

void UIFootballerScreenRatingEntry::Setup(float inRating, bool inIsActive, bool inIsLatest) {
    GetObject().SetActive(true);
    SetTextOptional(labelValue, GameUtility::GetFormText(inRating));
    SetActive(latestMatchContainer, inIsLatest);
    // The default comes first, so that a backing which is also among colorImages ends up in the
    // colour of the rating.
    GameUtility::SetColor(backing, backingDefaultColor);
    // Ratings run up to 10 and the gradient up to 1: a 7.5 takes the colour at 0.75.
    if (labelValue) ColorComponents(UIColors::Instance().formGradient.At(inRating / 10));
    SetActive(filledSlotContainer, inIsActive);
    SetActive(emptySlotContainer, !inIsActive);
}

void UIFootballerScreenRatingEntry::ColorComponents(Colour inColour) {
    GameUtility::SetColor(colorLabels, inColour);
    GameUtility::SetColor(colorImages, inColour);
}

void UIFootballerFitnessEntry::Setup(bool inIsFull) {
    SetActive(fullFitnessContainer, inIsFull);
    SetActive(usedFitnessContainer, !inIsFull);
}

void UIFootballerIconWidget::Created() {
    GameUtility::AddOnClickListener(button, [this] { OnButtonClick(); });
}

void UIFootballerIconWidget::Setup(FootballerPtr inFootballer, const Formation& inFormation,
                                   int32_t inFormationSlot) {
    mFootballer = std::move(inFootballer);
    SetActive(container, mFootballer != nullptr);
    SetActive(emptyContainer, !mFootballer);
    // A negative slot means none and clears the labels; one beyond the formation throws.
    SetTextOptional(
        slotPositions,
        inFormationSlot < 0
            ? ""
            : Footballer::GetFootballerPositionShortHand(
                  inFormation.positionData.at(static_cast<size_t>(inFormationSlot)).slotPosition));
    if (mFootballer && playerData)
        playerData->Setup(mFootballer, {.formation = &inFormation, .formationPosition = inFormationSlot});
}

void UIPlayerSortToggles::Created() {
    for (size_t i = 0; i < sortingToggles.size(); i++)
        GameUtility::AddOnValueChangedListener(
            sortingToggles[i],
            [this, mode = sortingModes.at(i)](bool isOn) { OnToggleValueChanged(isOn, mode); });
    SetActive(sortingArrowImages, false);
}

size_t UIPlayerSortToggles::PlaceOf(SortMode inMode) const {
    // A mode that isn't listed gives the size of the list, which callers must check against the
    // list they index.
    return static_cast<size_t>(std::ranges::find(sortingModes, inMode) - sortingModes.begin());
}

void UIPlayerSortToggles::EnableSortMode(SortMode inMode) {
    size_t place = PlaceOf(inMode);
    if (place >= sortingToggles.size() || !sortingToggles[place]) return;
    // With no current mode, the listener takes the choice as a new one and starts ascending, even
    // if this mode was already in use.
    mSortMode = SortMode::None;
    mClickCount = 0; // otherwise earlier presses could make it sort by potential
    // Switched off without an event, so that switching on is a change even for a toggle that was
    // on already.
    sortingToggles[place]->SetValueSilently(false);
    sortingToggles[place]->SetValue(true);
}

void UIPlayerSortToggles::SetArrowActive(SortMode inMode, bool inValue) {
    size_t place = PlaceOf(inMode);
    if (place < sortingArrowImages.size()) SetActive(sortingArrowImages[place], inValue);
}

void UIPlayerSortToggles::OnToggleValueChanged(bool inValue, SortMode inMode) {
    // Toggles also report being switched off, which must not alter the order.
    if (!inValue) return;
    mReportedMode = inMode;
    // The overall's toggle goes through four orders. From mClickCount 1 with the highest overall
    // first, further presses give the lowest overall, the highest potential, the lowest potential
    // and then, as the count of 4 is reset, the highest overall again.
    if (inMode == SortMode::OVR) {
        if (mClickCount > 3) mClickCount = 0;
        if (mClickCount >= 2) mReportedMode = SortMode::Potential;
        SetTextOptional(overallLabel,
                        Localisation::Localise(mReportedMode == SortMode::OVR ? overallText : potentialText));
    }
    // Compared with the toggle's own mode, not the reported one, so a switch to potential still
    // counts as another press of the same toggle and keeps its arrow.
    if (inMode == mSortMode) {
        mClickCount++;
        mIsAscending = !mIsAscending;
    } else {
        mClickCount = 0;
        SetArrowActive(mSortMode, false);
        SetArrowActive(inMode, true);
        mSortMode = inMode;
        mIsAscending = true;
    }
    SetActive(directionContainers, true, mIsAscending ? 1 : 0);
    if (OnSortModeChanged) OnSortModeChanged(mReportedMode, mIsAscending);
}

void UIPlayerSortToggles::StartWithBest(std::function<void()> inSort) {
    // The first call selects the overall in ascending order, the second reverses it to the highest
    // first. The callback is set only afterwards, so `inSort` isn't called for these two and the
    // caller has to do the first sort itself.
    OnToggleValueChanged(true, SortMode::OVR);
    OnToggleValueChanged(true, SortMode::OVR); // turns it round
    OnSortModeChanged = [sort = std::move(inSort)](auto, auto) { sort(); };
}

void UIPlayerSortToggles::Sort(FootballerSortUtility::Footballers& ioFootballers) const {
    // Potential has no toggle mode of its own here and is compared by the highest overall a
    // footballer can reach.
    if (mReportedMode != SortMode::Potential)
        return FootballerSortUtility::SortFootballers(ioFootballers, mReportedMode, mIsAscending);
    FootballerSortUtility::SortFootballersCustom(
        ioFootballers,
        [](const Footballer& a, const Footballer& b) -> std::weak_ordering {
            return a.GetMaxOverallForUI() <=> b.GetMaxOverallForUI();
        },
        mIsAscending);
}
