/*
 * Lets the user turn through the stands of the stadium, see what the next level of each costs and
 * brings, and follow or hurry the one being built. Setup and Refresh fill the pages and the
 * markers over the stadium from the manager's data. Choosing a stand only turns the carousel;
 * OnPageChange then updates the selection, the actions, the markers and the camera. While a job is
 * pending, the panel shows that job in place of the selection and turns to its stand.
 */
#include "ui/stadium/UIStadiumStandSelect.h"

#include "backend/SaveData.h"
#include "career/Game.h"
#include "club/Team.h"
#include "data/Databases.h"
#include "data/NumberFormat.h"
#include "data/StadiumDesignData.h"
#include "data/TimeFormat.h"
#include "economy/CareerXPUserData.h"
#include "platform/ui/PageCarousel.h"
#include "stadium/management/StadiumManager.h"
#include "stadium/world/StadiumScene.h"
#include "ui/economy/UIRushTimerButton.h"
#include "ui/framework/UISetters.h"
#include "ui/stadium/StadiumImagesDatabase.h"
#include "ui/stadium/StadiumTexts.h"
#include "ui/stadium/StadiumUpgradeScreen.h"
#include "ui/stadium/UIStadiumGroupSelection.h"

#include <algorithm>

COMPONENT_TYPE(UIStadiumUpgradeStandEntry)
COMPONENT_TYPE(UIStadiumSectionSelectWidget)
COMPONENT_TYPE(UIStadiumUpgradeNotification)
COMPONENT_TYPE(UIStadiumUpgradeStandSelect)

using GameUtility::SetActive;
using GameUtility::SetTextOptional;

namespace {

constexpr int32_t upgradeText = 10001422, buildText = 10001554;
constexpr int32_t needsLevelText = 10001561, neighboursFirstText = 10001562, needsExperienceText = 10001563,
                  uncollectedText = 10032803, underConstructionText = 10001559;

StadiumManager& Manager() { return *Game::instance->stadiumManager; }

// By default only a minus is written; gains pass Sign::Always to get their plus.
std::string Money(int32_t inAmount, GameUtility::Sign inSign = GameUtility::Sign::OnlyMinus) {
    return GameUtility::GetAutoScaledCurrencyString(static_cast<float>(inAmount),
                                                    GameUtility::CurrencyMode::Full, Currency::Money, inSign);
}

// The experience at which the career road unlocks the next level; -1 if it doesn't.
int32_t GetNextLevelUnlockXP(int32_t inCurrentLevel) {
    // Level 1 looks for the reward of level 2, and any other level for that of level 3. The first
    // step with that reward decides.
    auto wanted = inCurrentLevel == 1 ? CareerXPRewardType::StadiumLevel2 : CareerXPRewardType::StadiumLevel3;
    for (const auto& step : Databases::Get().careerXPDatabase->data)
        for (const auto& reward : step.careerXPRewardEntries)
            if (reward.rewardType == wanted) return step.XPTotalToLevel;
    return -1;
}

// One stand is built at a time. Null if none is.
std::shared_ptr<BuildJob> FindPendingJob() {
    // A job that is complete counts as none here, even while the manager still names its stand.
    Direction stand = Manager().GetJobDirectionFinishingNext();
    auto job = stand == Direction::None ? nullptr : Manager().stadium->GetBuildJob(stand);
    return job && !job->IsComplete() ? job : nullptr;
}

// Pages follow Stadium::selectionOrder, not the values of Direction, so a direction must be
// translated before it is used as a page. One that isn't in the order gives -1.
int32_t PageOf(Direction inDirection) {
    auto found = std::ranges::find(Stadium::selectionOrder, inDirection);
    return found == std::end(Stadium::selectionOrder) ? -1
                                                      : static_cast<int32_t>(found - Stadium::selectionOrder);
}

}

// A page

void UIStadiumUpgradeStandEntry::Created() {
    // Both buttons open the same panel; the flag tells a level-up from a change to the present
    // level. Before the first Setup there is no screen, and a click does nothing.
    auto open = [this](bool isLevelUp) {
        if (mScreen) mScreen->ShowUpgradePanel(mDirection, isLevelUp);
    };
    GameUtility::AddOnClickListener(upgradeStand, [open] { open(true); });
    GameUtility::AddOnClickListener(editStand, [open] { open(false); });
}

// Fills the page from the stand's saved data. The state is decided last, from the level, the
// running job and the neighbours, and only then are the costs or the requirement filled in to
// match it.
void UIStadiumUpgradeStandEntry::Setup(Direction inDirection, StadiumUpgradeScreen& inScreen,
                                       int32_t inMaxLevel) {
    mDirection = inDirection;
    mScreen = inScreen;
    const Stadium& stadium = *Manager().stadium;
    const StadiumStandUserData& stand = stadium.GetStandData(inDirection);
    // A level that is being built still counts as the next one.
    bool isBuilding = stand.buildJob && !stand.buildJob->IsComplete();
    // While level 2 is being built the data already says 2, so the page works with 1 as the
    // present level and 2 as the next.
    int32_t level = stand.level - (isBuilding ? 1 : 0);
    int32_t highest = PlayFabInterfaces::StadiumDesignData::Instance().stadiumUpgradeMax;
    SetTextOptional(standName, StadiumTexts::GetStandName(inDirection));
    SetTextOptional(upgradeText, Localisation::Localise(level > 0 ? ::upgradeText : buildText));
    SetTextOptional(oldLevel, StadiumTexts::GetLevel(level));
    SetActive(activeContainers, false);
    // Level 2 lights the first two containers.
    for (size_t i = 0; i < activeContainers.size(); i++)
        SetActive(activeContainers[i], static_cast<int32_t>(i) < level);
    SetActive(nextContainers, true, level);

    const StadiumDatabase& parts = *Databases::Get().stadiumDatabase;
    int32_t seats = StadiumUserData::CountSeats({stand}, parts, TimeManager::UTCNow());
    // During a build the new seating is already in the data, so the gain is its capacity less the
    // seats that count now: 5000 against 2000 gives 3000. Otherwise the manager works it out.
    int32_t more = isBuilding ? parts.GetStadiumEntry(stand.seatingId).fanCapacity - seats
                              : Manager().GetSectionNextCapacityUpgrade(inDirection);
    SetTextOptional(capacity, seats > 0 ? GameUtility::ConvertToNumberWithCommas(seats) : "-");
    // At the highest level there is no next capacity, so the text is cleared.
    SetTextOptional(nextCapacity,
                    level < highest ? "+" + GameUtility::ConvertToNumberWithCommas(more) : std::string());
    ShowIncome(level, isBuilding ? &stand : nullptr);

    bool isWithinLevel = level < inMaxLevel || StadiumUpgradeScreen::ignoreUpgradeLevels;
    // The order matters. A running job comes first, as the stand can't be upgraded meanwhile. The
    // highest level comes before the last two cases, or a finished stand with nothing left to
    // build could appear as locked.
    if (isBuilding)
        SetState(State::Building);
    else if (level >= highest)
        SetState(State::FullyUpgraded);
    else if (stadium.CanBeUpgraded(inDirection) && isWithinLevel)
        SetState(State::Idle);
    else
        SetState(State::Locked);
    // The cost and time belong to the idle state alone, and the requirement to the locked one.
    if (mState == State::Idle) ShowNextLevel(level + 1);
    if (mState == State::Locked) SetTextOptional(lockedCornerRequirement, GetRequirement(level, inMaxLevel));
    // A place without a stand has nothing to edit.
    SetActive(editStand, level > 0);
    SetupStandIcon(level);
}

// The six pictures lie in two rows of three: corner, side and the rest without a stand, then the
// same with one. A side that has been built takes 1 + 3 = 4. The size and position are set for
// each picture as well.
void UIStadiumUpgradeStandEntry::SetupStandIcon(int32_t inLevel) {
    StadiumPiece piece = Stadium::DirectionToPiece(mDirection);
    size_t place = piece == StadiumPiece::Corner ? 0 : piece == StadiumPiece::Side ? 1 : 2;
    for (auto& icon : icons) {
        const Sprite& picture = standIcons.at(place + (inLevel > 0 ? 3 : 0));
        icon->SetPicture(picture);
        StadiumImagesDatabase::Get().SetSizeAndLocalPosition(*icon, picture);
    }
}

// The income of all the club's stadiums, and what this stand's next level adds: nothing, if its seats don't
// reach the next step. A place without a stand earns nothing.
void UIStadiumUpgradeStandEntry::ShowIncome(int32_t inLevel, const StadiumStandUserData* inBuilt) {
    // The gain is a difference of two totals: if all stadiums earn 900 now and would earn 1000
    // with the next level, it is 100.
    int32_t income = Manager().GetStadiumCurrentIncome(), gain = 0;
    if (inLevel < PlayFabInterfaces::StadiumDesignData::Instance().stadiumUpgradeMax) {
        // A stand under construction already describes its next level, so it is used as it is;
        // otherwise a proposal takes its place.
        StadiumStandUserData next =
            inBuilt ? *inBuilt : UIStadiumGroupSelection::Propose(mDirection, inLevel + 1);
        // The job is removed from the copy only, so that the stand counts as finished in the
        // calculation while the real job goes on.
        next.buildJob = nullptr;
        gain = Manager().GetStadiumNextIncome(mDirection, next) - income;
    }
    SetTextOptional(currentIncome, inLevel > 0 ? Money(income) : "-");
    SetTextOptional(incomeFromUpgrade, gain > 0 ? Money(gain, GameUtility::Sign::Always) : "");
}

// Uses the same kind of proposal as ShowIncome, so the cost, the time and the income on the page
// refer to the same stand.
void UIStadiumUpgradeStandEntry::ShowNextLevel(int32_t inLevel) {
    StadiumStandUserData next = UIStadiumGroupSelection::Propose(mDirection, inLevel);
    SetTextOptional(upgradeCost, Money(Manager().PotentialCost(mDirection, next)));
    SetTextOptional(upgradeTime,
                    GameUtility::GetShortTimeSpanString(Manager().PotentialTimeToBuild(mDirection, next)));
}

// Explains why a stand is locked. If its neighbours allow the upgrade, the career road is what
// holds it back; otherwise a neighbour has to grow first.
std::string UIStadiumUpgradeStandEntry::GetRequirement(int32_t inLevel, int32_t inMaxLevel) const {
    const Stadium& stadium = *Manager().stadium;
    Direction first, second;
    // CanBeUpgraded also names the two neighbours that are read further down, so it has to stay in
    // front of the level check: behind it, it could be skipped.
    if (stadium.CanBeUpgraded(mDirection, first, second) && inLevel >= inMaxLevel) {
        int32_t needed = GetNextLevelUnlockXP(inLevel);
        const CareerXPUserData& road = *BaseGameManager::GetTeam().data->careerXPUserData;
        // With enough experience the level must still be collected on the road, so the text says
        // that instead of naming a number already reached.
        if (road.GetUserTotalXP(*Databases::Get().careerXPDatabase) >= needed)
            return Localisation::Localise(uncollectedText);
        return Localisation::Localise(needsExperienceText,
                                      {.stringValue1 = std::string(GameUtility::GetXPIcon()),
                                       .stringValue2 = GameUtility::ConvertToNumberWithCommas(needed)});
    }
    int32_t a = stadium.GetStandLevel(first), b = stadium.GetStandLevel(second);
    if (a == 0 && b == 0) return Localisation::Localise(neighboursFirstText);
    // Names a neighbour that is too low. For a stand at level 1 with neighbours at 1 and 2, the
    // first is named with level 2 as its goal; if the first is already at 2, the second is named.
    return Localisation::Localise(needsLevelText,
                                  {.stringValue1 = std::to_string(inLevel + 1),
                                   .stringValue2 = Localisation::Localise(a <= inLevel ? first : second)});
}

void UIStadiumUpgradeStandEntry::SetState(State inState) {
    mState = inState;
    SetActive(states, true, Number(inState));
}

// A marker

void UIStadiumSectionSelectWidget::Created() {
    // Added once; Setup replaces only the function and the direction it passes on.
    GameUtility::AddOnClickListener(selectButton, [this] {
        if (onSelected) onSelected(mDirection);
    });
}

// Decides what the marker over a stand shows. The job is kept as well, because Place reads its
// progress later without asking the stadium again.
void UIStadiumSectionSelectWidget::Setup(Direction inDirection, int32_t inMaxLevel,
                                         std::function<void(Direction)> inOnSelect) {
    mDirection = inDirection;
    onSelected = std::move(inOnSelect);
    const Stadium& stadium = *Manager().stadium;
    mBuildJob = stadium.GetBuildJob(inDirection);
    int32_t level = stadium.GetStandLevel(inDirection);
    bool isFinished = level >= PlayFabInterfaces::StadiumDesignData::Instance().stadiumUpgradeMax;
    // As one stand is built at a time, a pending job anywhere stops all markers from offering an
    // upgrade.
    bool canBuild =
        !FindPendingJob() && !isFinished && stadium.CanBeUpgraded(inDirection) && level < inMaxLevel;
    SetActive(selectState, canBuild);
    SetActive(buildJobState, mBuildJob != nullptr);
    SetActive(lockedState, !canBuild && !mBuildJob && !isFinished);
    // A stand at its highest level needs no marker, unless it still has a job.
    SetActive(&GetObject(), !isFinished || mBuildJob);
}

void UIStadiumSectionSelectWidget::SetSelected(bool inIsSelected) { SetActive(selectedState, inIsSelected); }

// Moves the marker to its stand's point on the screen, which changes as the camera moves, and
// updates the timer. This has to be called repeatedly; Setup alone places nothing.
void UIStadiumSectionSelectWidget::Place(const StadiumScene& inScene) {
    if (mDirection == Direction::None) return;
    Rectangle::Of(GetObject()).SetPosition(inScene.GetScreenPoint(mDirection));
    if (!mBuildJob) return;
    GameUtility::SetImageFillAmount(timerImage, mBuildJob->GetProgress01());
    GameUtility::SetTextOptional(timerText,
                                 GameUtility::GetShortTimeSpanString(mBuildJob->GetTimeTillCompleted()));
}

// The work

void UIStadiumUpgradeNotification::Setup() {
    // Counts all stands that hold a job, complete or not, and hides the notice if there are none.
    auto count = std::ranges::count_if(Manager().GetData().sectionData,
                                       [](const auto& stand) { return stand.buildJob != nullptr; });
    SetActive(&GetObject(), count > 0);
    upgradeCountText->SetText(
        Localisation::Localise(underConstructionText, {.stringValue1 = std::to_string(count)}));
}

// The whole panel

void UIStadiumUpgradeStandSelect::Created() {
    scrollSnap->onPage.ListenAlways([this](int32_t page) { OnPageChange(page); });
    auto turn = [this](int32_t by) {
        auto count = static_cast<int32_t>(entries.size());
        // Adding the count before the remainder keeps the result from going negative: with 8
        // pages, left from page 0 gives (0 - 1 + 8) % 8 = 7, and right from page 7 gives 0.
        scrollSnap->GoTo((PageOf(mCurrentDirectionSelected) + by + count) % count);
    };
    GameUtility::AddOnClickListener(leftButton, [turn] { turn(-1); });
    GameUtility::AddOnClickListener(rightButton, [turn] { turn(1); });
    // The first function hurries the job without an ad, the second after one was watched.
    rushTimerButton->Setup([this] { Rush(false); }, [this] { Rush(true); });
}

// The largest integer lifts the limit, since every comparison of a level with it then succeeds.
int32_t UIStadiumUpgradeStandSelect::GetMaxLevel() const {
    return StadiumUpgradeScreen::ignoreUpgradeLevels ? INT32_MAX
                                                     : Manager().stadium->GetHighestUpgradeLevelAvailable();
}

void UIStadiumUpgradeStandSelect::Setup(StadiumUpgradeScreen& inScreen, bool inInitialSetup) {
    mScreen = inScreen;
    if (inInitialSetup) mCurrentDirectionSelected = Stadium::selectionOrder[0];
    Refresh();
    // With a job, Refresh has already turned to its stand if it is still pending, so no other page
    // may be chosen here.
    if (Manager().GetJobDirectionFinishingNext() != Direction::None) return;
    const Stadium& stadium = *Manager().stadium;
    bool canBuild = stadium.GetStandLevel(mCurrentDirectionSelected) < GetMaxLevel() &&
                    stadium.CanBeUpgraded(mCurrentDirectionSelected);
    // On opening, a stand that can't be built gives way to the first that can. Later calls keep
    // the user's stand. FindUpgradable reads the states of the pages, so Refresh has to come
    // before it.
    SelectStandByDirection(inInitialSetup && !canBuild ? FindUpgradable() : mCurrentDirectionSelected);
}

Direction UIStadiumUpgradeStandSelect::FindUpgradable() const {
    for (const auto& entry : entries)
        if (entry->GetState() == UIStadiumUpgradeStandEntry::State::Idle) return entry->GetDirection();
    // If no stand can be upgraded, the selection stays.
    return mCurrentDirectionSelected;
}

void UIStadiumUpgradeStandSelect::Refresh() {
    if (!mScreen) return;
    int32_t highest = GetMaxLevel();
    // Pages are matched with Stadium::selectionOrder and markers with the values of Direction, so
    // the same number can mean different stands in the two lists.
    for (size_t i = 0; i < entries.size(); i++)
        entries[i]->Setup(Stadium::selectionOrder[i], *mScreen, highest);
    actions->Setup(mCurrentDirectionSelected, *mScreen, highest);
    for (size_t i = 0; i < selectionArrows.size(); i++)
        selectionArrows[i]->Setup(static_cast<Direction>(i), highest,
                                  [this](Direction stand) { SelectStandByDirection(stand); });
    // A pending job overrides the user's selection at each refresh.
    if (ShowJob()) SelectStandByDirection(Manager().GetJobDirectionFinishingNext());
}

// Switches between the job and the selection, so exactly one of the two containers is asked to
// show. Returns whether a job is pending.
bool UIStadiumUpgradeStandSelect::ShowJob() {
    auto job = FindPendingJob();
    SetActive(rushContainer, job != nullptr);
    SetActive(selectionContainer, !job);
    if (job) {
        SetTextOptional(standUpgradeLabel,
                        StadiumTexts::GetStandName(Manager().GetJobDirectionFinishingNext()));
        if (upgradeNotification) upgradeNotification->Setup();
        rushTimerButton->ShowJob(*job);
    }
    return job != nullptr;
}

// Only turns the page. The selection itself changes in OnPageChange, when the carousel reports the
// new page.
void UIStadiumUpgradeStandSelect::SelectStandByDirection(Direction inDirection) {
    if (int32_t page = PageOf(inDirection); page >= 0) scrollSnap->GoTo(page);
}

// Brings everything outside the carousel in line with the page in front. Reports that come before
// Setup or lie outside the list are dropped.
void UIStadiumUpgradeStandSelect::OnPageChange(int32_t inPage) {
    if (!mScreen || inPage < 0 || inPage >= static_cast<int32_t>(entries.size())) return;
    mCurrentDirectionSelected = entries[static_cast<size_t>(inPage)]->GetDirection();
    actions->Setup(mCurrentDirectionSelected, *mScreen, GetMaxLevel());
    SetActive(pips, true, inPage);
    for (size_t i = 0; i < selectionArrows.size(); i++)
        selectionArrows[i]->SetSelected(static_cast<Direction>(i) == mCurrentDirectionSelected);
    mScreen->LookAtStand(mCurrentDirectionSelected);
}

void UIStadiumUpgradeStandSelect::LateStep() {
    // The scene can be missing, for instance before Setup; the markers then stay where they are.
    const StadiumScene* scene = mScreen ? mScreen->GetStadiumScene() : nullptr;
    if (!scene) return;
    for (auto& arrow : selectionArrows)
        arrow->Place(*scene);
}

// Hurries the job that the panel shows, whichever stand is in front.
void UIStadiumUpgradeStandSelect::Rush(bool inWatchedAd) {
    Direction stand = Manager().GetJobDirectionFinishingNext();
    if (stand == Direction::None) return;
    // The panel may be gone when the answer comes, so it is held by a reference and checked. A
    // failure changes nothing. After a success the screen and the panel are both refreshed, as the
    // job may now be complete.
    Manager().RushSectionJob(inWatchedAd, stand, [self = Ref(*this), inWatchedAd](bool isDone) {
        if (!self || !isDone) return;
        if (inWatchedAd) self->rushTimerButton->AnimateWatchAdRush();
        if (self->mScreen) self->mScreen->Refresh();
        self->Refresh();
    });
}
