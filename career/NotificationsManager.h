#pragma once

#include "career/BaseGameManager.h"
#include "platform/base/Enum.h"
#include "platform/base/Event.h"

#include <functional>
#include <map>
#include <span>

class UIScreen;
struct FreeRewardUserData;

// What waits for the user: the badges on buttons. They are worked out anew whenever a screen is entered or
// something was collected, at most twice a second; and now and then, as time alone finishes jobs and ends
// offers.
class NotificationsManager : public BaseGameManager {
public:
    CLASS_ENUM(Notification, SponsorAvailable = 1, SponsorRewardToCollect, StadiumIncomeToCollect,
               StadiumUpgradeAvailable, StadiumJobFinished, NewKit, NewBadge,
               FootballerMatchSelectableCritical, FootballerUpgradeAvailable, CareerXPRewardToCollect,
               MatchIncomeToCollect, TrainingCompleted, NewTeamTalk, NewPlaystyle, ScoutingCompleted,
               VIPRewardsAvailable, CompetitionMatchToRevealResult, CompetitionMatchToPlay,
               PackAvailableToOpen, FriendReferralRewardAvailable, LatestNews, NewGoalkeeper, NewStriker,
               NewMidfielder, NewDefender, LeaderboardRewardToCollect, ZendeskUpdate, CupAvailableToJoin,
               NewBundle, NewSuperstars, WeeklyObjectiveRewardToCollect, StadiumAvailable,
               DailyObjectiveRewardToCollect, LegendsRewardsToCollect, Count)

    void OnStart() override;
    void OnUpdate() override;

    void RefreshNotifications(const UIScreen* inScreen, const std::function<void()>& inCallback);
    void RefreshSoon() { mIsRefreshDue = true; } // with the next frame that may
    Event<> refreshNotifications;                // after each time

    bool HasNotification(Notification inNotification) const; // never during the tutorial
    int32_t GetNotificationCount(Notification inNotification) const;
    // Count if none of them is among the seven that matter most.
    Notification GetMostPriorityNotification() const;
    static Notification GetMostPriorityNotification(std::span<const Notification> inActiveNotifications);

    void RemoveNotification(Notification inNotification); // the user has seen it

private:
    void CalculateNotifications();
    void CalculateRewards(const FreeRewardUserData& inRewards);
    void CalculateJobs();
    void UpdateNotification(std::ptrdiff_t inCount, Notification inNotification); // 0 takes it away

    std::map<Notification, int32_t> mNotifications;
    double mTimeNextRefresh = 0; // real seconds
    bool mIsRefreshDue = false;
};
