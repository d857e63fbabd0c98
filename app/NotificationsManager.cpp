/*
 * Works out which things in the career call for the user's attention and how many there are of
 * each. OnUpdate recalculates them at intervals, or soon after a request, by asking the other
 * managers and reading the user's save data. Results go through UpdateNotification into
 * mNotifications, where a kind without anything to show has no entry. When all the counts are in
 * place, refreshNotifications tells the listeners, who can then ask for a single kind or for the
 * most important one.
 */
#include "career/NotificationsManager.h"

#include "backend/LeaderboardManager.h"
#include "backend/SaveData.h"
#include "career/Game.h"
#include "career/TutorialManager.h"
#include "club/FootballerPackManager.h"
#include "club/LegendsManager.h"
#include "club/ScoutingUserData.h"
#include "club/SuperstarTransferManager.h"
#include "club/Team.h"
#include "club/TeamCustomisationManager.h"
#include "club/TeamManager.h"
#include "club/TrainingUserData.h"
#include "competitions/LeagueManager.h"
#include "competitions/NewsManager.h"
#include "competitions/OnlineCups.h"
#include "data/FreeRewardDesignData.h"
#include "economy/CareerXPManager.h"
#include "economy/FreeRewardManager.h"
#include "economy/FreeRewardUserData.h"
#include "economy/SponsorManager.h"
#include "economy/StoreManager.h"
#include "economy/WeeklyObjectiveManager.h"
#include "platform/base/Clock.h"
#include "stadium/management/StadiumManager.h"

#include <algorithm>

namespace {

using Notification = NotificationsManager::Notification;
using enum NotificationsManager::Notification;

// With a refresh at second 100, the next requested one can run from 100.5, and one without a
// request from 110.5.
constexpr double secondsBetweenRefreshes = 0.5, longestOld = 10;
// Sorted by importance, the first being the highest. Kinds that aren't listed can't be returned as
// the most important.
constexpr Notification priorityNotificationList[] = {
    VIPRewardsAvailable,        SponsorRewardToCollect, SponsorAvailable, FootballerMatchSelectableCritical,
    FootballerUpgradeAvailable, CupAvailableToJoin,     NewSuperstars};

}

void NotificationsManager::OnStart() {
    BaseGameManager::OnStart();
    SetReady(true);
}

// Tries to refresh at once. If the last refresh was less than half a second ago, the flag stays
// set and a later OnUpdate does the work, so that several quick requests become one refresh.
void NotificationsManager::RefreshNotifications(const UIScreen*, const std::function<void()>&) {
    mIsRefreshDue = true;
    OnUpdate();
}

void NotificationsManager::OnUpdate() {
    if (Clock::RealSeconds() < mTimeNextRefresh + (mIsRefreshDue ? 0 : longestOld)) return;
    // The flag and the time are set before the listeners are called. If a listener asks for a
    // refresh, the nested OnUpdate returns early instead of running without end, and the request
    // is kept for later.
    mIsRefreshDue = false;
    mTimeNextRefresh = Clock::RealSeconds() + secondsBetweenRefreshes;
    CalculateNotifications();
    CalculateJobs();
    // Comes last, so that listeners don't see a mixture of old and new counts.
    refreshNotifications();
}

void NotificationsManager::CalculateNotifications() {
    const Game& game = *Game::instance;
    const SaveData& records = *GetTeam().data;
    const SquadManager& squad = GetTeam().squadManager;
    const TeamCustomisationManager& looks = *game.teamCustomisationManager;
    const StadiumManager& stadium = *game.stadiumManager;
    const LeagueManager& leagues = *game.leagueManager;
    const LeaderboardManager& boards = *game.leaderboardManager;
    // A cup counts only while it is open and the user hasn't joined it.
    auto isOutside = [&](CompetitionsDatabase::Competition cup) {
        return IsOpen(cup) && !leagues.IsInCompetition(cup);
    };

    // A bool is passed as a count of 1 or 0, here and in many calls below.
    UpdateNotification(game.sponsorManager->IsMissingShirtSponsor(), SponsorAvailable);
    UpdateNotification(game.sponsorManager->IsCollectionAvailable(), SponsorRewardToCollect);
    // Without a stadium record or any sections, both stadium notifications are removed and the
    // stadium manager isn't asked.
    bool hasGround = records.stadiumUserData && !records.stadiumUserData->sectionData.empty();
    UpdateNotification(hasGround && stadium.UpgradeAvailable(), StadiumUpgradeAvailable);
    UpdateNotification(hasGround && stadium.StadiumAvailableForBuilding(), StadiumAvailable);
    UpdateNotification(looks.HasNewKit(), NewKit);
    UpdateNotification(looks.HasNewBadge(), NewBadge);
    UpdateNotification(std::ssize(squad.GetCriticalStartingEleven()), FootballerMatchSelectableCritical);
    UpdateNotification(std::ssize(squad.GetFootballersUpgradeAvailable()), FootballerUpgradeAvailable);
    UpdateNotification(squad.GetNewFootballerCount(GeneralPosition::GoalKeeper), NewGoalkeeper);
    UpdateNotification(squad.GetNewFootballerCount(GeneralPosition::Defender), NewDefender);
    UpdateNotification(squad.GetNewFootballerCount(GeneralPosition::Midfield), NewMidfielder);
    UpdateNotification(squad.GetNewFootballerCount(GeneralPosition::Attack), NewStriker);
    UpdateNotification(game.careerXPManager->IsAnyRewardsAvailable(), CareerXPRewardToCollect);
    UpdateNotification(game.teamManager->HasNewTeamTalk(), NewTeamTalk);
    UpdateNotification(game.teamManager->HasNewPlaystyle(), NewPlaystyle);
    UpdateNotification(game.superstarTransferManager->HasSuperstarsRefreshed(), NewSuperstars);
    UpdateNotification(game.storeManager->GetNewBundleCount(), NewBundle);
    UpdateNotification(game.storeManager->IsVIPRewardAvailable(), VIPRewardsAvailable);
    UpdateNotification(game.newsManager->GetLatestNewsCount(), LatestNews);
    UpdateNotification(game.legendsManager->GetUnclaimedRewards(), LegendsRewardsToCollect);
    // Adding the two bools gives 0, 1 or 2, so the count tells how many rewards are waiting. The
    // cups below are added in the same way.
    UpdateNotification(boards.IsMonthlyRewardAvailable() + boards.IsWeeklyRewardAvailable(),
                       LeaderboardRewardToCollect);

    UpdateNotification(isOutside(CompetitionsDatabase::Competition::SuperCup) +
                           isOutside(CompetitionsDatabase::Competition::ChampionsCup),
                       CupAvailableToJoin);
    int32_t unseen = leagues.GetAmountUnseenResultsCompetition();
    UpdateNotification(unseen, CompetitionMatchToRevealResult);
    // Today's match can't be played before the results of the last one were seen.
    UpdateNotification(unseen > 0 ? 0 : leagues.GetAmountNextMatchTodayCompetition(), CompetitionMatchToPlay);

    // If the record is missing, the notifications of CalculateRewards are left as they were, not
    // removed. CalculateJobs treats its records likewise.
    if (const auto& rewards = records.freeRewardUserData) CalculateRewards(*rewards);
}

void NotificationsManager::CalculateRewards(const FreeRewardUserData& inRewards) {
    const Game& game = *Game::instance;
    using RewardType = WeeklyObjectiveManager::RewardType;
    // The time since the user last dealt with the free stadium money. The income is ready as soon
    // as this reaches the cooldown, not only after it.
    TimeSpan wait = TimeManager::UTCNow() - DateTime(inRewards.freeStadiumMoneyInteractionTimeUTC);
    UpdateNotification(
        wait.TotalSeconds() >=
            PlayFabInterfaces::FreeRewardDesignData::Instance().stadiumFreeMoneyCooldownSeconds,
        StadiumIncomeToCollect);
    // The comparison gives 1 however far the claims are behind: 2 claims for 5 bonuses still count
    // as one notification.
    UpdateNotification(inRewards.matchCashClaimCounter < inRewards.matchCashBonusCounter,
                       MatchIncomeToCollect);
    // The target must be above zero, or else a target of 0 with a count of 0 would pass as a prize
    // won.
    bool hasMatchPrize =
        inRewards.matchPrizeTarget > 0 && inRewards.matchPrizeCount >= inRewards.matchPrizeTarget;
    // Three sources share this one notification, so its count is 1 even if several packs are
    // waiting.
    UpdateNotification(game.footballerPackManager->GetAmountUnoponedPacks() > 0 ||
                           game.freeRewardManager->IsDailyPackUnlocked() || hasMatchPrize,
                       PackAvailableToOpen);
    UpdateNotification(game.freeRewardManager->HasUnclaimedReferralReward(), FriendReferralRewardAvailable);
    UpdateNotification(std::ssize(game.weeklyObjectiveManager->GetUnclaimedRewards(RewardType::Weekly)),
                       WeeklyObjectiveRewardToCollect);
    UpdateNotification(std::ssize(game.weeklyObjectiveManager->GetUnclaimedRewards(RewardType::Daily)),
                       DailyObjectiveRewardToCollect);
}

void NotificationsManager::CalculateJobs() {
    const SaveData& records = *GetTeam().data;
    // Counts every completed training job, unlike the stadium below, where one finished stand or
    // several give 1.
    if (records.trainingUserData)
        UpdateNotification(std::ranges::count_if(records.trainingUserData->trainingJobs,
                                                 [](const TrainingJob& job) { return job.IsComplete(); }),
                           TrainingCompleted);
    if (records.scoutingUserData) {
        const ScoutingUserData& scouting = *records.scoutingUserData;
        // The state is checked first, because the job is used without a null check: a search in
        // progress must have a job.
        UpdateNotification(scouting.state == ScoutingState::InProgress && scouting.scoutingJob->IsComplete(),
                           ScoutingCompleted);
    }
    if (records.stadiumUserData)
        UpdateNotification(std::ranges::any_of(records.stadiumUserData->sectionData,
                                               [](const StadiumStandUserData& stand) {
                                                   // A stand that isn't being built has no job, so the
                                                   // pointer is checked before use.
                                                   return stand.buildJob && stand.buildJob->IsComplete();
                                               }),
                           StadiumJobFinished);
}

// Zero or less removes the entry instead of storing it. HasNotification relies on this, since it
// checks only that an entry exists.
void NotificationsManager::UpdateNotification(std::ptrdiff_t inCount, Notification inNotification) {
    if (inCount > 0)
        mNotifications[inNotification] = static_cast<int32_t>(inCount);
    else
        RemoveNotification(inNotification);
}

void NotificationsManager::RemoveNotification(Notification inNotification) {
    // Erasing a kind that has no entry does nothing, so callers needn't check first.
    mNotifications.erase(inNotification);
}

bool NotificationsManager::HasNotification(Notification inNotification) const {
    // Notifications are hidden while a tutorial is active, but they stay stored and show again
    // afterwards.
    return mNotifications.contains(inNotification) && !Game::instance->tutorialManager->IsTutorialActive();
}

// Unlike HasNotification, this gives the stored count during a tutorial too.
int32_t NotificationsManager::GetNotificationCount(Notification inNotification) const {
    auto found = mNotifications.find(inNotification);
    return found == mNotifications.end() ? 0 : found->second;
}

// Hands over the kinds in the order of the map, which doesn't matter, because the priority list
// decides.
Notification NotificationsManager::GetMostPriorityNotification() const {
    std::vector<Notification> active;
    for (const auto& [kind, count] : mNotifications)
        active.push_back(kind);
    return GetMostPriorityNotification(active);
}

Notification
NotificationsManager::GetMostPriorityNotification(std::span<const Notification> inActiveNotifications) {
    // Goes through the priority list and not the active kinds, so the list's order wins: with
    // FootballerUpgradeAvailable and SponsorAvailable active, the result is SponsorAvailable.
    for (Notification kind : priorityNotificationList)
        if (std::ranges::find(inActiveNotifications, kind) != inActiveNotifications.end()) return kind;
    // Count stands for no result. It is returned also when only kinds outside the list are active,
    // such as LatestNews.
    return Count;
}
