#pragma once

#include "career/BaseGameManager.h"
#include "platform/base/Enum.h"
#include "platform/base/Event.h"

#include <functional>
#include <map>
#include <span>

class UIScreen;
struct FreeRewardUserData;

// The badges on buttons, which tell the user that something waits for them. They are recalculated when a
// screen is entered or something was collected, at most twice a second; and otherwise every ten seconds,
// because jobs finish and offers end by themselves.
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
    void RefreshSoon() { mIsRefreshDue = true; } // in the next frame in which a refresh is allowed
    Event<> refreshNotifications;                // raised after each refresh

    bool HasNotification(Notification inNotification) const; // never during the tutorial
    int32_t GetNotificationCount(Notification inNotification) const;
    // `Count` if none of them is among the seven most important ones.
    Notification GetMostPriorityNotification() const;
    static Notification GetMostPriorityNotification(std::span<const Notification> inActiveNotifications);

    void RemoveNotification(Notification inNotification); // the user has seen it

private:
    void CalculateNotifications();
    void CalculateRewards(const FreeRewardUserData& inRewards);
    void CalculateJobs();
    void UpdateNotification(std::ptrdiff_t inCount, Notification inNotification); // 0 removes it

    std::map<Notification, int32_t> mNotifications;
    double mTimeNextRefresh = 0; // real seconds
    bool mIsRefreshDue = false;
};
