/*
 * Keeps a map from each kind of notification to its count and works it out again from the state of
 * the club, store and sponsor. RefreshNotifications drives this: it limits the rate, runs
 * CalculateNotifications and CalculateJobs, and calls refreshNotifications last, when the map is
 * up to date. A kind is active if it has an entry, so switching one off means erasing it. Others
 * can add or remove entries directly and ask for a count or the most urgent kind.
 */
#include "ui/shell/home/NotificationsManager.h"

#include "app/Game.h"
#include "app/SaveData.h"
#include "club/ScoutingUserData.h"
#include "club/SuperstarTransferManager.h"
#include "club/Team.h"
#include "club/TeamCustomisationManager.h"
#include "club/TeamManager.h"
#include "club/TrainingUserData.h"
#include "data/FreeRewardDesignData.h"
#include "economy/CareerXPManager.h"
#include "economy/FreeRewardUserData.h"
#include "economy/SponsorManager.h"
#include "economy/StoreManager.h"
#include "platform/base/Clock.h"
#include "ui/shell/tutorial/TutorialManager.h"

#include <algorithm>

namespace {

using Notification = NotificationsManager::Notification;
using enum NotificationsManager::Notification;

constexpr double secondsBetweenRefreshes = 0.5;
// The order is the priority, highest first. A kind that isn't listed can be active but is never
// returned as the most urgent.
constexpr Notification priorityNotificationList[] = {
    VIPRewardsAvailable,        SponsorRewardToCollect, SponsorAvailable, FootballerMatchSelectableCritical,
    FootballerUpgradeAvailable, CupAvailableToJoin,     NewSuperstars};

}

void NotificationsManager::OnStart() {
    BaseGameManager::OnStart();
    SetReady(true);
}

void NotificationsManager::RefreshNotifications(const UIScreen*, const std::function<void()>&) {
    // Calls that come too soon are dropped, not postponed. After a refresh at 10.0 seconds, one at
    // 10.3 does nothing and one at 10.5 goes through, so a change made in between waits for a
    // later call.
    if (Clock::RealSeconds() < mTimeNextRefresh) return;
    mTimeNextRefresh = Clock::RealSeconds() + secondsBetweenRefreshes;
    CalculateNotifications();
    CalculateJobs();
    refreshNotifications();
}

void NotificationsManager::CalculateNotifications() {
    const Game& game = *Game::instance;
    const Team& team = GetTeam();
    const SquadManager& squad = team.squadManager;
    const TeamCustomisationManager& looks = *game.teamCustomisationManager;
    // Yes-or-no answers arrive as 0 or 1, so one path serves flags and counts alike, and 0 removes
    // the entry.
    auto update = [&](size_t count, Notification kind) {
        UpdateNotification(static_cast<int32_t>(count), count > 0, kind);
    };
    update(game.sponsorManager->IsMissingShirtSponsor(), SponsorAvailable);
    if (const auto& rewards = team.data->freeRewardUserData) {
        // Despite its name, this is the time that has passed since the last collection. With a
        // cooldown of 3600 seconds, the income is ready from exactly 3600 seconds on. Without
        // reward data, the entry stays as it was.
        TimeSpan wait = TimeManager::UTCNow() - DateTime(rewards->freeStadiumMoneyInteractionTimeUTC);
        update(wait.TotalSeconds() >=
                   PlayFabInterfaces::FreeRewardDesignData::Instance().stadiumFreeMoneyCooldownSeconds,
               StadiumIncomeToCollect);
    }
    update(looks.HasNewKit(), NewKit);
    update(looks.HasNewBadge(), NewBadge);
    update(squad.GetCriticalStartingEleven().size(), FootballerMatchSelectableCritical);
    update(squad.GetFootballersUpgradeAvailable().size(), FootballerUpgradeAvailable);
    update(game.careerXPManager->IsAnyRewardsAvailable(), CareerXPRewardToCollect);
    update(game.teamManager->HasNewTeamTalk(), NewTeamTalk);
    update(game.teamManager->HasNewPlaystyle(), NewPlaystyle);
    update(game.superstarTransferManager->HasSuperstarsRefreshed(), NewSuperstars);
    update(static_cast<size_t>(game.storeManager->GetNewBundleCount()), NewBundle);
}

void NotificationsManager::CalculateJobs() {
    const SaveData& records = *GetTeam().data;
    if (records.trainingUserData) {
        auto done = std::ranges::count_if(records.trainingUserData->trainingJobs,
                                          [](const TrainingJob& job) { return job.IsComplete(); });
        UpdateNotification(static_cast<int32_t>(done), done > 0, TrainingCompleted);
    }
    if (records.scoutingUserData) {
        const ScoutingUserData& scouting = *records.scoutingUserData;
        // The job is dereferenced only while the state is InProgress, so that state must imply
        // that a job exists.
        bool isBack = scouting.state == ScoutingState::InProgress && scouting.scoutingJob->IsComplete();
        UpdateNotification(1, isBack, ScoutingCompleted);
    }
}

// Replaces the count instead of adding to it, so repeated refreshes don't make it grow.
void NotificationsManager::UpdateNotification(int32_t inCount, bool inIsActive, Notification inNotification) {
    if (inIsActive)
        mNotifications[inNotification] = inCount;
    else
        RemoveNotification(inNotification);
}

void NotificationsManager::AddNotification(Notification inNotification, int32_t inCount) {
    // A missing entry starts at 0. For a kind that the refresh also works out, the added amount
    // lasts only until then.
    mNotifications[inNotification] += inCount;
}

void NotificationsManager::RemoveNotification(Notification inNotification) {
    mNotifications.erase(inNotification);
}

// Reports nothing during a tutorial, while the entries stay in the map. GetNotificationCount and
// GetMostPriorityNotification don't apply this rule.
bool NotificationsManager::HasNotification(Notification inNotification) const {
    return mNotifications.contains(inNotification) && !Game::instance->tutorialManager->IsTutorialActive();
}

int32_t NotificationsManager::GetNotificationCount(Notification inNotification) const {
    auto found = mNotifications.find(inNotification);
    return found == mNotifications.end() ? 0 : found->second;
}

Notification NotificationsManager::GetMostPriorityNotification() const {
    std::vector<Notification> active;
    for (const auto& [kind, count] : mNotifications)
        active.push_back(kind);
    return GetMostPriorityNotification(active);
}

// Walks the priority list, not the input, so the order of the input has no effect. With
// NewSuperstars and SponsorAvailable active, it returns SponsorAvailable. Count means that no
// listed kind is active.
Notification
NotificationsManager::GetMostPriorityNotification(std::span<const Notification> inActiveNotifications) {
    for (Notification kind : priorityNotificationList)
        if (std::ranges::find(inActiveNotifications, kind) != inActiveNotifications.end()) return kind;
    return Count;
}
