/*
 * Draws one step of the career road and lets the user collect it. Setup stores the step, picks the
 * container for its kind, reads its state from the club's career data and passes that state on to
 * the parts for looks, rewards and experience. A press on a claim button either claims at once,
 * opens the choice between two rewards, or first asks for room in the squad; the advert button
 * claims after the advert. The step with ID 0 is the start of the road and has no rewards to show.
 */
#include "ui/economy/UICareerRoadRewardEntry.h"

#include "backend/SaveData.h"
#include "career/App.h"
#include "career/BaseGameManager.h"
#include "career/Game.h"
#include "club/FootballerPackDatabase.h"
#include "club/Team.h"
#include "data/Databases.h"
#include "data/NumberFormat.h"
#include "economy/AdvertisementManager.h"
#include "economy/CareerXPManager.h"
#include "platform/base/Clock.h"
#include "platform/base/Numbers.h"
#include "ui/economy/CareerRoadScreen.h"
#include "ui/economy/UICareerRewardData.h"
#include "ui/economy/UICareerRoadDilemmaWidget.h"
#include "ui/economy/UIPurchaseFootballerPackDialogBox.h"
#include "ui/framework/EasingUtility.h"
#include "ui/framework/UIDialogBoxManager.h"
#include "ui/framework/UIServices.h"
#include "ui/framework/UISetters.h"
#include "ui/transfers/ItemRevealScreen.h"

COMPONENT_TYPE(UICareerRoadRewardEntry)

using StepState = CareerXPUserData::StepState;

namespace {

constexpr int32_t levelText = 10001395;
constexpr int32_t bonusLevelText = 10001397;
constexpr int32_t xpText = 10001444; // begins with a space, to follow the number
constexpr float topLevelHeight = 594;
constexpr float otherHeight = 300;
constexpr float discRoom = 78; // between the middles of the disc and of the label below it

const CareerXPUserData& GetRoadData() { return *BaseGameManager::GetTeam().data->careerXPUserData; }
const CareerXPDatabase& GetRoad() { return *Databases::Get().careerXPDatabase; }

// The step is copied into the callback, which runs later, when the widget may be gone or show
// another step. The screen is looked up at that moment too, and if it is not found only the reveal
// is tried.
std::function<void()> MakeOnClaimed(const CareerXPDatabase::CareerXPDatabaseEntry& inStep) {
    return [step = inStep] {
        if (auto* screen = UIManager::instance->GetScreen<CareerRoadScreen>()) screen->OnClaimed();
        ItemRevealScreen::TryReveal(step);
    };
}

}

float UICareerRoadRewardEntry::GetHeight(const Entry& inStep) {
    // The start of the road keeps the lower height even if it is marked as a top level, because
    // Setup hides the top level container for it.
    return inStep.rewardLevel == CareerXPRewardLevel::TopLevel && inStep.ID != 0 ? topLevelHeight
                                                                                 : otherHeight;
}

void UICareerRoadRewardEntry::Created() {
    GameUtility::AddOnClickListener(claimButtons, [this] { OnClaimButton(); });
    GameUtility::AddOnClickListener(claimButtonWithAd, [this] { OnClaimButtonWithAd(); });
}

void UICareerRoadRewardEntry::Setup(const Entry& inStep, bool inFillsTrack) {
    mEntry = inStep;
    bool isStart = mEntry.ID == 0;
    auto showFor = [&](Ref<Object>& container, CareerXPRewardLevel level) {
        // For the start all three containers are switched off, whatever its level says.
        GameUtility::SetActive(container, !isStart && mEntry.rewardLevel == level);
    };
    showFor(topLevelContainer, CareerXPRewardLevel::TopLevel);
    showFor(subLevelContainer, CareerXPRewardLevel::SubLevel);
    showFor(dilemmaContainer, CareerXPRewardLevel::Dilemma);
    GameUtility::SetActive(footerContainer, isStart);
    // The start counts as claimed without asking the career data, so it gets the finished look and
    // no claim buttons.
    StepState state = isStart ? StepState::Claimed : GetRoadData().GetState(mEntry, GetRoad());
    ShowState(state);
    if (!isStart) ShowRewards(state);
    ShowExperience(state, inFillsTrack);
}

void UICareerRoadRewardEntry::ShowState(StepState inState) {
    struct Look {
        const char *backing, *disc, *icon;
    };
    // The number of the state picks the row, so the rows must stay in the order of StepState.
    constexpr Look looks[] = {{"panel", "road-locked", "icons/locked"},
                              {"road-ready", "road-gift", "icons/gift"},
                              {"pine", "road-done", "icons/done"}};
    const Look& look = looks[Number(inState)];
    backing->SetStyle(look.backing);
    disc->SetStyle(look.disc);
    discIcon->SetPicture(look.icon);
    bool isReady = inState == StepState::Ready;
    GameUtility::SetActive(claimButtons, isReady);
    // Otherwise the missing experience is shown instead.
    GameUtility::SetActive(lockedContainers,
                           inState == StepState::Locked && GetRoadData().IsUnlocked(mEntry, GetRoad()));
    GameUtility::SetActive(completeContainers, inState == StepState::Claimed);
    // An advert can only double Cash or Token, the same two types that
    // UICareerRewardData::SetupClaimed doubles. A step has to consist of one of them alone to get
    // the advert button.
    bool isCurrencyOnly = mEntry.IsRewardOnlyOfType(CareerXPRewardType::Cash) ||
                          mEntry.IsRewardOnlyOfType(CareerXPRewardType::Token);
    GameUtility::SetActive(claimButtonWithAd,
                           isReady && isCurrencyOnly && AdvertisementManager::HasRewardedVideos());
}

// For a claimed step, shows what the club got. After a choice between two rewards that is only one of them.
void UICareerRoadRewardEntry::ShowRewards(StepState inState) {
    // A copy, because for a claimed step the list is replaced below while mEntry has to stay as it
    // is.
    std::vector<CareerXPDatabase::CareerXPEntry> rewards = mEntry.careerXPRewardEntries;
    bool isClaimed = inState == StepState::Claimed;
    // Generated steps keep their listed rewards after the claim; the others are read from the
    // history. Without a history entry the list stays empty and all views of the step are hidden.
    if (isClaimed && !mEntry.IsGenerated()) {
        rewards.clear();
        if (const auto* history = GetRoadData().GetHistoryEntry(mEntry.ID))
            for (const CareerXPHistoryEntry& given : history->rewardEntries)
                rewards.push_back(
                    {static_cast<CareerXPRewardType>(given.rewardTypeIndex), given.rewardValue});
    }
    auto show = [&](const std::vector<Ref<UICareerRewardData>>& views) {
        for (size_t i = 0; i < views.size(); i++) {
            // Views without a reward are hidden. A claimed choice has one reward in its history,
            // so the first of two views shows it and the second disappears.
            GameUtility::SetActive(views[i], i < rewards.size());
            if (!views[i] || i >= rewards.size()) continue;
            // Rewards from the history are what was really given, so they must not be resolved
            // again as Setup would do.
            if (isClaimed)
                views[i]->SetupClaimed(rewards[i], GetRoadData().WatchedAd(mEntry));
            else
                views[i]->Setup(rewards[i], mEntry);
            views[i]->ShowState(isClaimed || GetRoadData().IsUnlocked(mEntry, GetRoad()),
                                inState == StepState::Ready);
        }
    };
    if (mEntry.rewardLevel == CareerXPRewardLevel::TopLevel) show(topLevelRewards);
    // The single view is wrapped in a list, so that the same function serves every kind of step.
    if (mEntry.rewardLevel == CareerXPRewardLevel::SubLevel) show({subLevelReward});
    if (mEntry.rewardLevel == CareerXPRewardLevel::Dilemma) show(dilemmaRewards);
    GameUtility::SetActive(dilemmaOrLabelContainer, !isClaimed);
    // Generated steps all get the same text without a number; the others add their uiLevel to the
    // word for level.
    GameUtility::SetTextOptional(topLevelLabel, mEntry.IsGenerated()
                                                    ? Localisation::Localise(bonusLevelText)
                                                    : Localisation::Localise(levelText) + " " +
                                                          std::to_string(mEntry.uiLevel));
}

// Fills the track below a step. Only if the step is reached does it go up to the disc.
void UICareerRoadRewardEntry::ShowExperience(StepState inState, bool inFillsTrack) {
    const CareerXPUserData& data = GetRoadData();
    const CareerXPDatabase& road = GetRoad();
    // Generated steps are measured against a total of their own, so the two totals must not be
    // mixed.
    int32_t total = mEntry.IsGenerated() ? data.GetGeneratedTotalXP() : data.GetUserTotalXP(road);
    // The counterpart of the locked containers in ShowState: a locked step shows either those or
    // the missing experience, never both.
    bool isMissing = inState == StepState::Locked && !data.IsUnlocked(mEntry, road);
    GameUtility::SetActive(xpMarkerContainers, isMissing);
    // With 1200 needed and a total of 950 the marker shows 250. The text is also set for steps
    // that are already reached, but there its container is hidden.
    GameUtility::SetTextOptional(xpMarkerLabels,
                                 "+" + GameUtility::ConvertToNumberWithCommas(mEntry.XPTotalToLevel - total) +
                                     Localisation::Localise(xpText));

    auto [xp, needed] = data.GetProgress();
    // A step that can be collected counts as full. The lower limit of 1 prevents a division by
    // zero when no experience is needed.
    float share =
        inState == StepState::Ready ? 1 : static_cast<float>(xp) / static_cast<float>(std::max(1, needed));
    // Marks the one place where the club stands. Once generated content is active, no ordinary
    // step is current, even if its ID still matches.
    bool isCurrent = mEntry.IsGenerated() ? mEntry.GeneratedID == data.generatedLevelRewardClaimed
                                          : mEntry.ID == data.currentXPLevel && !data.generatedContentActive;
    bool isBehind =
        inState == StepState::Claimed ||
        (!mEntry.IsGenerated() && road.GetEntryIndex(mEntry.ID) < data.GetIndexOfCurrentLevel(road));
    GameUtility::SetActive(currentXPLabelContainer, isCurrent && !mEntry.IsGenerated());
    // A routine left from an earlier Setup would go on writing its own fill and label over the new
    // ones.
    StopRoutines();
    // Steps behind the club have a full track and those ahead an empty one. The current one starts
    // empty and is filled by FillTrack.
    xpBar->SetFill(isBehind && !isCurrent ? 1.0f : 0.0f);
    // The disc is at half the height. Until the step is reached, the track may only go up to the
    // label below it: at height 300 that is 0.5 - 78 / 300 = 0.24, so a share of 0.5 fills 0.12. A
    // full share fills 0.5.
    float way = share < 1 ? 0.5f - discRoom / GetHeight(mEntry) : 0.5f;
    // The count starts at the total the club had at the beginning of this stretch: with a total of
    // 950 and 150 gained since, it runs from 800 to 950.
    if (isCurrent) StartRoutine(FillTrack(std::min(1.0f, share) * way, total - xp, total, inFillsTrack));
}

// Fills the track, while the total beside it counts up.
Routine UICareerRoadRewardEntry::FillTrack(float inShare, int32_t inFrom, int32_t inTotal, bool inIsSlow) {
    // Capturing by reference works across the waits below, because the parameters are values kept
    // in the coroutine itself.
    auto show = [&](float time) {
        float share = EasingUtility::OutSin(0, inShare, time);
        xpBar->SetFill(share);
        float xp = EasingUtility::OutSin(static_cast<float>(inFrom), static_cast<float>(inTotal), time);
        GameUtility::SetTextOptional(currentXPLabel,
                                     GameUtility::ConvertToNumberWithCommas(Numbers::Round(xp)));
        if (!currentXPLabelContainer) return;
        // Keeps the label above the track of the next lower step, which would cover it.
        constexpr float gap = 12;
        Rectangle& label = Rectangle::Of(*currentXPLabelContainer);
        // Anchors are shares of the step's height. For a label 60 high in a step of 300, the
        // lowest place is (30 + 12) / 300 = 0.14, even if the track is filled less than that.
        float place = std::max(share, (label.Height() / 2 + gap) / GetHeight(mEntry));
        label.SetAnchors({0, place}, {0, place});
    };
    // Sets the first or the final picture at once, so nothing stale is visible during the wait
    // that follows.
    show(inIsSlow ? 0.0f : 1.0f);
    if (!inIsSlow) co_return;
    co_await Seconds(1);
    for (float time = 0; time < 1;) {
        // Time advances by 2 per second, so the filling takes half a second. The limit makes the
        // last step land exactly on 1, and so on the exact share and total.
        time = std::min(1.0f, time + Clock::FrameSeconds() * 2);
        show(time);
        co_await NextFrame();
    }
}

void UICareerRoadRewardEntry::OnClaimButton() {
    if (mEntry.rewardLevel != CareerXPRewardLevel::Dilemma) {
        // If MakeRoom returns true, its dialogue has taken over and calls this method again later,
        // so nothing may be claimed now.
        if (!MakeRoom()) Claim(false);
        return;
    }
    auto* choice = UIManager::instance->dialogBoxManager->GetDialog<UICareerRoadDilemmaWidget>();
    choice->Setup(mEntry, MakeOnClaimed(mEntry));
}

// A pack is opened at once: with a full squad, somebody has to go before it is claimed.
bool UICareerRoadRewardEntry::MakeRoom() {
    auto isPack = [](const auto& reward) { return reward.rewardType == CareerXPRewardType::FootballerPack; };
    auto pack = std::ranges::find_if(mEntry.careerXPRewardEntries, isPack);
    if (pack == mEntry.careerXPRewardEntries.end() || !BaseGameManager::GetTeam().squadManager.IsSquadFull())
        return false;
    // Goes back through OnClaimButton and not straight to Claim, so the squad is checked again.
    // The reference guards against the widget being destroyed while the dialogue is open.
    auto claim = [self = Ref(*this)] {
        if (self) self->OnClaimButton();
    };
    UIManager::instance->dialogBoxManager->GetDialog<UIPurchaseFootballerPackDialogBox>()->Show(
        NameOf(static_cast<FootballerPackType>(pack->rewardValue)), 1, claim, {});
    return true;
}

// Needs no check for room in the squad, because the button is only offered for steps of pure
// currency, which hold no pack.
void UICareerRoadRewardEntry::OnClaimButtonWithAd() {
    App::instance->advertisementManager->RequestAdvert(
        AdvertisementManager::AdPlacementType::DoubleRewardCareerRoad,
        [self = Ref(*this)] {
            if (self) self->Claim(true);
        },
        -1);
}

void UICareerRoadRewardEntry::Claim(bool inWatchedAd) {
    uiServices.playSound("CollectCareerRoad");
    // An option of -1 stands for a step without a choice; the dilemma dialogue passes 1 or 2 here.
    Game::instance->careerXPManager->ClaimReward(mEntry, -1, inWatchedAd, disc->GetRectangle(),
                                                 MakeOnClaimed(mEntry));
}
