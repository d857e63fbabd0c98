#pragma once
// Free rewards that the club gets from time to time: tickets, gate money, a daily login reward, a pack after
// a number of matches. The backend counts and pays; this class only knows what can be offered now.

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

    // Takes over a record that an answer brought. Null changes nothing.
    void ParseResult(const std::shared_ptr<FreeRewardUserData>& inData);
    void RequestFreeRewardUserData(Action inCallback);

    // These depend on the day or on a cooldown. A negative time has passed.
    bool IsDailyLoginRewardUnlocked() const;
    bool IsDailyPackUnlocked() const;
    bool IsVideoRewardAvailable() const;
    bool IsMatchCashBonusUnlocked() const;
    bool IsBasicPrizeShotUnlocked() const;
    bool IsPremiumPrizeShotOffered() const; // if none was taken today, or some are left
    bool HasTakenPrizeShot() const;         // ever
    bool HasUsedLuckyShotRetry() const;
    TimeSpan GetTimeToVideoRewardunlock() const;
    TimeSpan GetTimeToLeagueRewardsRefresh() const;
    TimeSpan GetTimeToMatchCashBonusUnlock() const;
    // Does nothing, and doesn't call the action, if they are up to date.
    void RefreshFreeRewardGlobalData(Action inOnComplete);

    // Each does nothing while the same request is running, or if there is nothing to claim.
    void RequestTicketRefill(Action inOnComplete);
    void RequestNewMatchTicketFromAd(Action inOnComplete);
    void RequestFreeStadiumMoney(Anchor inParticleSpawnTransform, Action inCallback);
    void RequestVideoReward(Anchor inParticleSpawnTransform, Action inCallback);
    void RequestDailyLoginReward(Action inCallback, Anchor inRewardTransform);
    void RequestAdDailyLoginReward(Action inCallback, Anchor inRewardTransform, int32_t inIndex);
    // The daily pack and that of the tutorial are opened at once, and then revealed.
    void RequestDailyPack(Action inCallback, bool inIsRewardVideoSeen);
    void RequestTutorialPack(Action inCallback);
    void RequestMatchPrizePack(Action inCallback); // for playing a number of matches
    // The action is called when the prize is there.
    void RequestPrizeShotReward(const PrizeShotRewardDatabase::PrizeShotRewardDatabaseEntry& inReward,
                                Anchor inParticleSpawnTransform, Action inCallback);
    void RetryLuckyShot(); // after an advert
    void RequestResetLeagueMatchTimer(bool inShowLoading, Action inCallback);

    // Friends whom the user brings into the game with a link
    void RequestReferralCode(Action inCallback); // shares it; the action follows if the user did
    static constexpr int32_t waitingReferrals = -1;
    // For new friends (waitingReferrals), or for a step of the ladder
    void RequestReferralReward(int32_t inSlotIndex, Action inCallback);
    void RequestRefreshReferralBonus(Action inCallback); // when its cooldown is over
    bool HasUnclaimedReferralReward() const;
    // True when it is due, and in every third session. Each call counts as a session.
    bool ShallShowReferralPopup();
    void UpdateReferralPopupState(); // the user has seen it

private:
    FreeRewardUserData& Data() const;
    void StartVideoCycleAnew(FreeRewardUserData& ioData) const;
    void RequestNewMatchTicket();
    void RequestMatchCash();
    void OnTicketResult(const PlayFabInterfaces::ClaimMatchTicketResult& inResult);
    void ClaimDailyLogin(const PlayFabInterfaces::RequestDailyLoginReward& inRequest, Action inCallback,
                         Anchor inRewardTransform);

    std::set<AzureFunction> mRunning;
};
