/*
 * Fills the home screen's tiles from the managers behind Game::instance and sends taps on to the
 * matching screens. Created attaches the click handlers, while Setup reads the current state,
 * picks which containers are visible and writes the labels. Tiles that depend on time also
 * override Step, which updates a countdown or calls Setup again once the state it showed has
 * passed. For that they keep a little of what Setup found, such as a competition, an event's start
 * and end or a build job, so a Setup has to run before Step has anything to show.
 */
#include "ui/shell/home/HomeScreenWidgets.h"

#include "Code/Criteria/StringVariableParser.h"
#include "backend/TimeManager.h"
#include "career/Game.h"
#include "career/NotificationsManager.h"
#include "career/TutorialManager.h"
#include "club/Footballer.h"
#include "club/Team.h"
#include "competitions/CompetitionData.h"
#include "competitions/EventsManager.h"
#include "competitions/LeagueManager.h"
#include "competitions/TweetManager.h"
#include "data/DesignData.h"
#include "data/FeatureToggleDesignData.h"
#include "data/NumberFormat.h"
#include "data/StadiumDesignData.h"
#include "data/TimeFormat.h"
#include "economy/SponsorManager.h"
#include "economy/SponsorUserData.h"
#include "economy/StoreManager.h"
#include "platform/ui/Slider.h"
#include "stadium/management/StadiumManager.h"
#include "ui/club/UIPlayerData.h"
#include "ui/competitions/CompetitionScreen.h"
#include "ui/competitions/UICompetitionsData.h"
#include "ui/competitions/UIMissedResultsDialogBox.h"
#include "ui/competitions/events/EventsScreen.h"
#include "ui/economy/SponsorScreen.h"
#include "ui/economy/StoreScreen.h"
#include "ui/framework/CountdownLabels.h"
#include "ui/framework/GridList.h"
#include "ui/framework/Screens.h"
#include "ui/framework/UIServices.h"
#include "ui/framework/UISetters.h"
#include "ui/match/PreparationIssues.h"
#include "ui/stadium/StadiumTexts.h"

#include <algorithm>
#include <limits>

COMPONENT_TYPE(UIHomeScreenCompetitionsButton)
COMPONENT_TYPE(UIHomeScreenEventsWidget)
COMPONENT_TYPE(UIHomeScreenSponsorWidget)
COMPONENT_TYPE(UIHomeScreenStadiumUpgradeBar)
COMPONENT_TYPE(UIHomeScreenStadiumWidget)
COMPONENT_TYPE(UIHomeScreenStoreButton)
COMPONENT_TYPE(UIHomeScreenMatchPreparationEntry)
COMPONENT_TYPE(UIHomeScreenMatchPreparationWidget)
COMPONENT_TYPE(UIHomeScreenInboxWidget)

using Competition = CompetitionsDatabase::Competition;
using GameUtility::SetActive;

// Cups

namespace {

// Also true for a new career cup, which is drawn when the user opens it.
bool CanPlayToday(const CompetitionDataBase& inCup) {
    return inCup.IsNextFixtureToday() ||
           (inCup.GetCompetition() == Competition::Cup && inCup.RequireNewCup());
}

}

void UIHomeScreenCompetitionsButton::Created() {
    tournamentsButton->onClick.ListenAlways([this] {
        // Results that the user has missed are shown first; that dialog also leads there.
        if (UIMissedResultsDialogBox::TryShow(UIMissedResultsDialogBox::Mode::Competitions)) return;
        // The competition is read at the moment of the click, not when the handler is attached, so
        // it's the one from the latest Setup. The capture is a shared_ptr copy, which keeps that
        // competition alive for as long as the callback exists, even if another Setup replaces the
        // member meanwhile.
        auto show = [competition = mCompetitionData](CompetitionScreen& hub) {
            if (competition) hub.ScrollToCompetition(competition->GetCompetition());
        };
        UIManager::instance->ChangeScreen<CompetitionScreen>(true, nullptr, show);
    });
}

void UIHomeScreenCompetitionsButton::Setup() {
    const LeagueManager& leagues = *Game::instance->leagueManager;
    // Competition::Count stands for "none" here. The search goes from unseen results to results
    // that can be claimed and then to the next match, and stops at the first hit. If there are no
    // unseen results but the second call returns Cup, for example, canClaim becomes true and the
    // cup is shown with its claim container. Unseen results therefore come before a claim, and
    // canClaim stays false for them.
    Competition shown = leagues.GetUnseenResultsCompetition();
    bool canClaim = false;
    if (shown == Competition::Count) {
        shown = leagues.GetCompetitionWithResults();
        canClaim = shown != Competition::Count;
        if (!canClaim) shown = leagues.GetNextMatchCompetition();
    }
    competitionsData->Setup(shown);
    GameUtility::SetTextOptional(cupsEnteredLabel, std::to_string(leagues.GetAmountOFCompetitionsEntered()));
    mCompetitionData = leagues.GetCompetition(shown);
    // The results of a round that has just ended are only loaded when the user opens them.
    bool hasResults = mCompetitionData && (mCompetitionData->GetUnseenMatchResults().match ||
                                           mCompetitionData->AnyMatchNeedsSim());
    bool isToday = mCompetitionData && CanPlayToday(*mCompetitionData);
    // These conditions exclude each other, in the order claim, results, play now, upcoming. A new
    // state has to be added to the negations of those below it, or two containers would show
    // together. With no competition and nothing to claim, all four stay hidden.
    SetActive(claimContainer, canClaim);
    SetActive(viewResultsContainer, hasResults && !canClaim);
    SetActive(playNowContainer, isToday && !canClaim && !hasResults);
    SetActive(upcomingContainer, mCompetitionData && !isToday && !canClaim && !hasResults);
    if (!isToday) UpdateTime();
}

// Starts the countdown to the next match or cup. It's called only while nothing can be played
// today, and does nothing without a competition or a timer label.
void UIHomeScreenCompetitionsButton::UpdateTime() {
    if (!mCompetitionData || !nextMatchTimerLabel) return;
    // If the club is out, this counts down to the next cup.
    const MatchData* next = mCompetitionData->GetNextPlayerMatchData();
    TimeSpan left =
        next ? mCompetitionData->GetTimeSpanToMatchStart(next)
             : CompetitionDataBase::GetTimeToNewCompetitionInstance(mCompetitionData->GetCompetition());
    // When the timer ends it calls Setup, which can lead back here. Leaving at zero or less keeps
    // that path from starting another countdown that has already run out.
    if (left <= TimeSpan()) return;
    GameUtility::SetTextOptional(nextMatchDateLabel,
                                 GameUtility::FormatDayAndMonth(TimeManager::UTCNow() + left));
    // The callback holds a Ref to the widget and tests it, since the timer may end after the
    // widget is gone. A plain this couldn't be tested.
    GameUtility::AutoUpdateTimer(left,
                                 [self = Ref(*this)] {
                                     if (self) self->Setup();
                                 },
                                 GameUtility::GetShortTimeSpanString, {nextMatchTimerLabel});
}

// The round may end while the screen is open.
void UIHomeScreenCompetitionsButton::Step() {
    // Setup turns playNowContainer on only when it has a competition that can be played today, and
    // the dereference below relies on that. Once the day's fixture no longer counts, Setup chooses
    // a new state, which may be another competition.
    bool isPlayable = playNowContainer && playNowContainer->IsActive();
    if (isPlayable && !CanPlayToday(*mCompetitionData)) Setup();
}

// Events

void UIHomeScreenEventsWidget::Created() { button->onClick.ListenAlways(&EventsScreen::EnterScreen); }

// Chooses an event and passes it to SetupEvent, or shows the "coming soon" containers if there is
// none. The feature toggle decides only whether the whole tile is visible; the rest of the state
// is filled in either way.
void UIHomeScreenEventsWidget::Setup() {
    using Switches = PlayFabInterfaces::FeatureToggleDesignData;
    GetObject().SetActive(Switches::Instance().IsFeatureActive(Switches::Features::TournamentEvents));
    const EventsManager& events = *Game::instance->eventsManager;
    const EventUserData* event = events.GetCurrentEvent();
    // An event that is over gives way to the most recent active one, so the result can still be
    // null after this line.
    if (!event || event->IsOver(TimeManager::UTCNow())) event = events.GetMostRecentActiveEvent();
    mHasEvent = event;
    SetActive(comingSoonStatContainers, !event);
    if (event) return SetupEvent(*event);
    SetActive(preEventStateContainers, false);
    SetActive(activeEventStateContainers, false);
    SetActive(livesContainer, false);
    SetActive(collectContainer, false);
}

void UIHomeScreenEventsWidget::SetupEvent(const EventUserData& inEvent) {
    mStart = DateTime(inEvent.startDateUTC);
    mEnd = DateTime(inEvent.endDateUTC);
    // Step compares this stored value with the clock to notice that the start has passed since the
    // last Setup.
    mHasStarted = TimeManager::UTCNow() >= mStart;
    bool canCollect = inEvent.HasUnclaimedRewards(EventsManager::HasVIPPass());
    SetActive(preEventStateContainers, !mHasStarted);
    // Unclaimed rewards take the place of the running state, so collectContainer and the active
    // containers aren't shown together.
    SetActive(activeEventStateContainers, mHasStarted && !canCollect);
    SetActive(collectContainer, canCollect);
    SetActive(winText, inEvent.HasJoined());
    SetActive(livesContainer, mHasStarted && inEvent.HasJoined());
    GameUtility::SetTextOptional(winText,
                                 std::to_string(std::max(inEvent.currentWins, 0)) + "/" +
                                     std::to_string(EventsManager::GetEntry(inEvent).GetMatchCount()));
    // The number of lost lives is tokenCount less the remaining tokens, and the containers fill
    // from the front. With two tokens gone, entries 0 and 1 are on and the others off.
    for (int32_t i = 0; i < std::ssize(lossContainers); i++)
        SetActive(lossContainers[static_cast<size_t>(i)],
                  i < EventUserData::tokenCount - inEvent.remainingTokens);
}

void UIHomeScreenEventsWidget::Step() {
    constexpr int32_t startsText = 10012004;
    if (!mHasEvent) return;
    DateTime now = TimeManager::UTCNow();
    // Before the start this counts down to it. On the first step after the start mHasStarted is
    // still false, so Setup runs and swaps the containers; later steps then count down to the end.
    // Passing mEnd calls Setup too, so that it can pick another event.
    if (now < mStart)
        GameUtility::SetTextOptional(
            startInText,
            Localisation::Localise(startsText,
                                   {.stringValue1 = GameUtility::GetShortTimeSpanString(mStart - now)}));
    else if (!mHasStarted || now >= mEnd)
        Setup();
    else
        GameUtility::SetTextOptional(endInText, GameUtility::GetShortTimeSpanString(mEnd - now));
}

// The sponsor

void UIHomeScreenSponsorWidget::Created() {
    GameUtility::AddOnClickListener(enterScreenButtons, &SponsorScreen::EnterScreen);
}

// The order of the tests matters: a reward is looked for before the end of the contract, so a
// contract that is over still shows CollectAvailable until its rewards are taken. Active and
// Complete are returned only when both the contract and its sponsor exist.
UIHomeScreenSponsorWidget::SponsorWidgetState UIHomeScreenSponsorWidget::GetState() {
    const SponsorManager& sponsors = *Game::instance->sponsorManager;
    const auto& contract = sponsors.GetData().currentSponsor;
    const SponsorDatabaseEntry* sponsor = sponsors.GetCurrentSponsor();
    if (!contract || !sponsor) return SponsorWidgetState::Empty;
    if (contract->AnyRewardAvailable(*sponsor)) return SponsorWidgetState::CollectAvailable;
    if (contract->IsOver()) return SponsorWidgetState::Empty; // others are on offer
    return contract->IsAllTargetsClaimed() ? SponsorWidgetState::Complete : SponsorWidgetState::Active;
}

void UIHomeScreenSponsorWidget::Setup() {
    SponsorWidgetState state = GetState();
    // The state's number selects the container, so the order of the enum and that of
    // stateContainers have to agree.
    SetActive(stateContainers, true, Number(state));
    SetActive(newObjectiveContainer, Game::instance->sponsorManager->HasNewObjectives());
    if (state == SponsorWidgetState::Active) ShowNearestTarget();
}

// Finds the open target with the largest share of its goal done, and writes badge and label each
// time a better one turns up, so the last write wins. With 3 of 10 (0.3) followed by 4 of 8 (0.5),
// the label ends as "4/8" and the bar at a half. It dereferences contract and sponsor untested, so
// call it only in the Active state.
void UIHomeScreenSponsorWidget::ShowNearestTarget() {
    const SponsorManager& sponsors = *Game::instance->sponsorManager;
    const CurrentShirtSponsor& contract = *sponsors.GetData().currentSponsor;
    const SponsorDatabaseEntry& sponsor = *sponsors.GetCurrentSponsor();
    constexpr float none = std::numeric_limits<float>::lowest();
    float best = none; // a goal difference may be far below 0
    for (int32_t target = 0; target < CurrentShirtSponsor::targetCount; target++) {
        int32_t wanted = sponsor.GetTarget(target);
        // Leaving out goals of 0 or less also keeps the division below from dividing by zero.
        if (wanted <= 0 || !contract.IsRevealed(target) || contract.IsBonusCompleted(sponsor, target) ||
            contract.IsBonusMissed(sponsor, target))
            continue;
        float share = static_cast<float>(contract.GetProgress(target)) / static_cast<float>(wanted);
        // On equal shares the earlier target stays, which favours the principal one at index 0.
        if (share <= best) continue;
        best = share;
        GameUtility::SetSpriteOptional(badgeImage, target == 0 ? principalTargetBadge : secondaryTargetBadge);
        GameUtility::SetTextOptional(progressLabel, std::to_string(contract.GetProgress(target)) + "/" +
                                                        std::to_string(wanted));
    }
    SetActive(badgeImage, best > none); // further targets may be revealed later
    SetActive(progressLabel, best > none);
    // A negative share can still be the best: -5 of 10 gives -0.5 and the label "-5/10", but the
    // bar is held at 0. The same clamp covers the case where no target was found.
    GameUtility::SetSliderShareOptional(progresFillbar, std::max(best, 0.0f));
}

// The stadium

void UIHomeScreenStadiumWidget::Created() { stadiumButton->onClick.ListenAlways(&OnStadiumButton); }

// Asks the manager for the job again, because the method is static and Setup drops finished jobs
// from mJob. With a finished job, opening the screen is handed to ShowTweet as its callback;
// otherwise the screen opens directly.
void UIHomeScreenStadiumWidget::OnStadiumButton() {
    auto open = [] {
        uiServices.beforeTabOpens(UIManager::Screen::StadiumUpgradeScreen);
        UIManager::instance->ChangeScreen(UIManager::Screen::StadiumUpgradeScreen, true);
    };
    auto job = Game::instance->stadiumManager->GetJobFinishingNext();
    if (!job || !job->IsComplete()) return open();
    using enum SourceEnum::Source;
    // The subject is static and shared, so whatever an earlier caller left there is cleared before
    // the post is requested.
    StringVariableParser::subject = nullptr;
    TweetManager::ShowTweet(job->isLevelUp ? StadiumUpgradeFinished : StadiumChangeFinished, open);
}

void UIHomeScreenStadiumWidget::Setup() {
    const StadiumManager& stadiums = *Game::instance->stadiumManager;
    mJob = stadiums.GetJobFinishingNext();
    // A finished job counts as no job, so the tile shows capacity and income instead. This also
    // ends the mutual calls between Setup and ShowProgress, which comes back here when a job
    // completes.
    if (mJob && mJob->IsComplete()) mJob = nullptr;
    SetActive(buildingContainer, IsBuilding());
    SetActive(restContainer, !IsBuilding());
    if (IsBuilding()) {
        GameUtility::SetTextOptional(standLabel,
                                     StadiumTexts::GetStandName(stadiums.GetJobDirectionFinishingNext()));
        return ShowProgress();
    }
    GameUtility::SetTextOptional(capacityLabel,
                                 GameUtility::ConvertToNumberWithCommas(stadiums.GetStadiumCapacity()));
    GameUtility::SetTextOptional(
        incomeLabel, "+" + GameUtility::ConvertToNumberWithCommas(stadiums.GetStadiumCurrentIncome()));
    if (capacityBar) capacityBar->Setup();
    GameUtility::SetTextOptional(levelLabel, StadiumTexts::GetLevel(stadiums.GetStadiumTotalLevel()));
    if (!combinedLevel) return;
    int32_t highest = PlayFabInterfaces::StadiumDesignData::Instance().stadiumUpgradeMax;
    // The value is the sum of the levels of all stands, so the upper end is the highest level of
    // one stand times the number of stands.
    combinedLevel->SetRange(0, static_cast<float>(Stadium::standCount) * static_cast<float>(highest));
    combinedLevel->SetValue(static_cast<float>(stadiums.GetStadiumTotalLevel()));
}

void UIHomeScreenStadiumUpgradeBar::Setup() {
    const StadiumManager& stadiums = *Game::instance->stadiumManager;
    // The lower bound of 1 keeps the division below valid if the maximum capacity is 0.
    int32_t most = std::max(1, stadiums.GetStadiumMaxCapacity());
    bar->SetShare(static_cast<float>(stadiums.GetStadiumCapacity()) / static_cast<float>(most));
    // std::exchange sets the flag and returns its old value, so the marks are added by the first
    // Setup alone. Later calls would otherwise stack further copies on the same places.
    if (!std::exchange(mHasMarks, true)) AddMarks(most);
}

void UIHomeScreenStadiumUpgradeBar::AddMarks(int32_t inMostSeats) {
    for (int32_t seats : PlayFabInterfaces::DesignData::Instance().trainingUnlockSlotCapacities) {
        // A mark at either end of the bar would divide nothing, so only capacities strictly
        // between 0 and the maximum get one. For 5000 seats out of 20000, the anchor is at 0.25 of
        // the width.
        if (seats <= 0 || seats >= inMostSeats) continue;
        const Object& divider = upgradeDivider->GetObject();
        Object& mark = divider.CopyTo(*divider.Parent());
        float place = static_cast<float>(seats) / static_cast<float>(inMostSeats);
        Rectangle::Of(mark).SetAnchors({place, 0.5f});
        // The copy is switched on explicitly, so the divider it was made from can stay hidden.
        mark.SetActive(true);
    }
}

// Runs from Step as well as from Setup, so the time and the bar move while the screen is open.
// When the job completes in between, Setup is called to leave the building state.
void UIHomeScreenStadiumWidget::ShowProgress() {
    if (!mJob) return;
    if (mJob->IsComplete()) {
        Game::instance->notificationsManager->RefreshNotifications(nullptr, nullptr); // reports it at once
        return Setup();
    }
    GameUtility::SetTextOptional(buildTimeRemaining,
                                 GameUtility::GetShortTimeSpanString(mJob->GetTimeTillCompleted()));
    GameUtility::SetSliderShareOptional(upgradeProgress, mJob->GetProgress01());
}

// The store

void UIHomeScreenStoreButton::Created() {
    button->onClick.ListenAlways([] { StoreScreen::Open(StoreScreen::Mode::Footballers); });
}

// Fills the slots in store order with the first footballer of each visible product that is tagged
// for it, leaving out those already in the squad. Further matches are passed over once the slots
// are full.
bool UIHomeScreenStoreButton::Setup() {
    const StoreManager& store = *Game::instance->storeManager;
    const SquadManager& squad = BaseGameManager::GetTeam().squadManager;
    size_t shown = 0;
    for (const StoreProduct& product : store.GetStoreItems()) {
        const auto& footballers = product.GetStoreBundleCustomData().footballerRewardsIDs;
        // The order counts: the list is tested for being empty before front() is called on it.
        if (shown == playerForSale.size() || !product.IsTagged(StoreTag::footballer) ||
            !store.IsVisible(product) || footballers.empty() || squad.HasFootballer(footballers.front()))
            continue;
        playerForSale[shown]->GetObject().SetActive(true);
        playerForSale[shown++]->Setup(std::make_shared<Footballer>(footballers.front(), footballers.front()));
    }
    // Taken before the next loop, which moves shown up to the number of slots. With four slots and
    // two footballers, slots 2 and 3 are hidden, so none from an earlier Setup remain.
    bool hasAny = shown > 0;
    for (; shown < playerForSale.size(); shown++)
        playerForSale[shown]->GetObject().SetActive(false);
    ShowTimeLeft();
    return hasAny;
}

void UIHomeScreenStoreButton::ShowTimeLeft() {
    GameUtility::SetTextOptional(refreshTimeLabel,
                                 GameUtility::GetShortTimeSpanString(StoreManager::GetTimeToNewDailyDeals()));
}

// The next match

void UIHomeScreenMatchPreparationEntry::Created() {
    // The screen is looked up on the click, so an entry that the list reuses for another issue
    // leads to the new one.
    button->onClick.ListenAlways([this] { UIManager::instance->ChangeScreen(mScreen, true); });
}

void UIHomeScreenMatchPreparationEntry::Setup(const PreparationIssue& inWarning) {
    mScreen = inWarning.screen;
    warningText->SetText(Localisation::Localise(inWarning.text));
    GetObject().SetActive(true);
}

void UIHomeScreenMatchPreparationWidget::Setup() {
    auto issues = PreparationIssue::FindAll();
    // Entries are hidden and then reused, and each entry's Setup turns it on again. If there are
    // fewer issues than before, the surplus entries stay hidden.
    gridlist->HideAllEntries();
    for (const PreparationIssue& issue : issues)
        gridlist->GetOrCreateNextItem<UIHomeScreenMatchPreparationEntry>()->Setup(issue);
    // During a tutorial the warning is held back, though the list and the count are still filled.
    SetActive(warningState, !issues.empty() && !Game::instance->tutorialManager->IsTutorialActive());
    GameUtility::SetTextOptional(countLabel, std::to_string(issues.size()));
}

// Posts

void UIHomeScreenInboxWidget::OnEnter() {
    constexpr int32_t noneText = 10001468;
    UIBase::OnEnter();
    // The post is fetched on each entry to the screen and shown as it is; only the text for "no
    // post" goes through Localise.
    std::string post = Game::instance->tweetManager->GetLatestPost();
    latestTweetLabel->SetText(post.empty() ? Localisation::Localise(noneText) : post);
}
