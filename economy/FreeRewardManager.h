#pragma once
// What the club gets for nothing, from time to time: tickets, gate money, the reward for coming back each
// day, a pack after so many matches. The backend counts and pays. Here stands only what can be offered now.

#include "backend/AzureFunctionName.h"
#include "career/BaseGameManager.h"
#include "economy/PrizeShotRewardDatabase.h"
#include "platform/base/DateTime.h"

#include <functional>
#include <memory>
#include <set>

class Rectangle;
struct FreeRewardUserData;
struct RequestBase;

namespace PlayFabInterfaces {
struct ClaimMatchTicketResult;
struct DailyLoginRewardResult;
struct RequestDailyLoginReward;
}

class FreeRewardManager : public BaseGameManager {
public:
    using Action = std::function<void()>;
    using Anchor = Ref<Rectangle>; // where coins start

    void OnStart() override;
    void OnUpdate() override;

    // Takes over a record that an answer brought. None changes nothing.
    void ParseResult(const std::shared_ptr<FreeRewardUserData>& inData);
    void RequestFreeRewardUserData(Action inCallback);

    // By the day or by a cooldown. A negative time has passed.
    bool IsDailyLoginRewardUnlocked() const;
    bool IsDailyPackUnlocked() const;
    bool IsVideoRewardAvailable() const;
    bool IsMatchCashBonusUnlocked() const;
    bool IsBasicPrizeShotUnlocked() const;
    bool IsPremiumPrizeShotOffered() const; // until one was taken today, and while some are left
    bool HasTakenPrizeShot() const;         // ever
    bool HasUsedLuckyShotRetry() const;
    TimeSpan GetTimeToVideoRewardunlock() const;
    TimeSpan GetTimeToLeagueRewardsRefresh() const;
    TimeSpan GetTimeToMatchCashBonusUnlock() const;
    // Only if they are out of date; else the action isn't called.
    void RefreshFreeRewardGlobalData(Action inOnComplete);

    // Each does nothing while the same one is under way, or if there is nothing to claim.
    void RequestTicketRefill(Action inOnComplete);
    void RequestNewMatchTicketFromAd(Action inOnComplete);
    void RequestFreeStadiumMoney(Anchor inParticleSpawnTransform, Action inCallback);
    void RequestVideoReward(Anchor inParticleSpawnTransform, Action inCallback);
    void RequestDailyLoginReward(Action inCallback, Anchor inRewardTransform);
    void RequestAdDailyLoginReward(Action inCallback, Anchor inRewardTransform, int32_t inIndex);
    // The day's pack: opened at once, and then shown. So is the tutorial's.
    void RequestDailyPack(Action inCallback, bool inIsRewardVideoSeen);
    void RequestTutorialPack(Action inCallback);
    void RequestMatchPrizePack(Action inCallback); // for so many matches
    // The action runs when the prize is there.
    void RequestPrizeShotReward(const PrizeShotRewardDatabase::PrizeShotRewardDatabaseEntry& inReward,
                                Anchor inParticleSpawnTransform, Action inCallback);
    void RetryLuckyShot(); // after an advert
    void RequestResetLeagueMatchTimer(bool inShowLoading, Action inCallback);

    // Friends whom the user brings into the game by his link
    void RequestReferralCode(Action inCallback); // shares it; the action follows if he has
    static constexpr int32_t waitingReferrals = -1;
    // For those who wait, or one of the ladder's
    void RequestReferralReward(int32_t inSlotIndex, Action inCallback);
    void RequestRefreshReferralBonus(Action inCallback); // once its time has come
    bool HasUnclaimedReferralReward() const;
    // When its time has come, and in every third session. Counts as a session.
    bool ShallShowReferralPopup();
    void UpdateReferralPopupState(); // he has seen it

private:
    FreeRewardUserData& Data() const;
    void StartVideoCycleAnew(FreeRewardUserData& ioData) const;
    void RequestNewMatchTicket();
    void OnTicketResult(const PlayFabInterfaces::ClaimMatchTicketResult& inResult);
    void ClaimDailyLogin(const PlayFabInterfaces::RequestDailyLoginReward& inRequest, Action inCallback,
                         Anchor inRewardTransform);

    std::set<AzureFunction> mRunning;
};
