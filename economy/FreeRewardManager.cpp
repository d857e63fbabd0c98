/*
 * Keeps the club's free-reward record current and sends claims for rewards to the backend. Answers
 * bring new records, which go through ParseResult or TakeRecords, and new balances, which go to
 * the finances manager. Claims run through CallOnce with the shared set mRunning, so a request
 * that is under way isn't sent twice. The checks of what is available read the record through
 * Data(), so one must have been loaded before they are asked. OnUpdate claims match tickets and
 * match cash by itself when their time has come.
 */
#include "economy/FreeRewardManager.h"

#include "analytics/TrevastManager.h"
#include "backend/AzureFunction.h"
#include "backend/BackendAnswers.h"
#include "backend/PlayfabAccountManager.h"
#include "backend/SaveData.h"
#include "backend/TimeManager.h"
#include "backend/TitleDataManager.h"
#include "backend/UserDataManager.h"
#include "backend/contract/RewardFunctions.h"
#include "career/App.h"
#include "career/Game.h"
#include "club/Team.h"
#include "data/Databases.h"
#include "data/FeatureToggleDesignData.h"
#include "data/FreeRewardDesignData.h"
#include "economy/AdvertisementManager.h"
#include "economy/FinancesManager.h"
#include "economy/FreeRewardUserData.h"
#include "economy/PrizeShot.h"
#include "economy/Shown.h"
#include "ui/framework/Shown.h"
#include "ui/framework/UIManager.h"

#include <fmt/format.h>

using namespace PlayFabInterfaces;
using VCEEvent = TrevastManager::VCEEvent;

namespace {

// Tiers 0 to 3 can still be claimed. At tier 4 IsVideoRewardAvailable has to wait for a new cycle.
constexpr int32_t videosInACycle = 4;

// Takes ticks of a UTC time. The result is negative while that time is still to come, which the
// two ticket checks rely on.
TimeSpan Since(int64_t inTicks) { return TimeManager::UTCNow() - DateTime(inTicks); }

// The backend notes the day's midnight, so that the time of day doesn't matter.
bool IsFromAnEarlierDay(int64_t inTicks) {
    // Zero stands for no claim so far. A claim noted for Monday 00:00 is 0 days old at Monday
    // 23:59 and 1 day old at Tuesday 00:00, so the next one is possible from midnight UTC.
    return inTicks == 0 || TimeManager::UTCNow().Date() - DateTime(inTicks) >= TimeSpan::Days(1);
}

// Calling an empty std::function throws, so this test is what lets callers pass nullptr, as
// OnStart does.
void Call(const FreeRewardManager::Action& inAction) {
    if (inAction) inAction();
}

// Reports what the VIP pass has added to the gift that everybody gets.
void ReportVIPGift(const FinanceModifyResult& inGift, const FinanceModifyResult& inWithPass) {
    // Both results hold balances, not gains, so the difference is the pass's share: 1500 with the
    // pass and 1200 without it give 300.
    std::pair<Currency, int32_t> gains[] = {
        {Currency::Money, inWithPass.moneyAmount - inGift.moneyAmount},
        {Currency::Influence, inWithPass.influenceAmount - inGift.influenceAmount}};
    for (auto& [currency, gain] : gains)
        if (gain > 0) TrevastManager::OnVirtualCurrencyEarningEvent(VCEEvent::VIPDailyReward, currency, gain);
}

// There is nothing to reveal if the pack had been claimed before.
void Reveal(const std::string& inPack, const std::shared_ptr<OpenFootballerPackResult>& inResult) {
    if (!inResult || inResult->packResult.empty()) return;
    // The balances are brought up to date before the reveal is shown, also when the pack contained
    // no payment to report.
    if (inResult->financeResult) Game::instance->financesManager->ParseResult(*inResult->financeResult);
    Show(PackToReveal{inPack, inResult});
}

}

// A record that is already in the team's data goes through ParseResult too, so that expired
// counters are reset and the manager is marked as ready. Without one, that happens when the answer
// arrives.
void FreeRewardManager::OnStart() {
    BaseGameManager::OnStart();
    if (auto data = GetTeam().data->freeRewardUserData)
        ParseResult(data);
    else
        RequestFreeRewardUserData(nullptr);
}

// Dereferences without a test, so the record must exist. Don't keep the reference across an
// answer, because ParseResult puts another object in its place.
FreeRewardUserData& FreeRewardManager::Data() const { return *GetTeam().data->freeRewardUserData; }

void FreeRewardManager::RequestFreeRewardUserData(Action inCallback) {
    // This doesn't go through CallOnce, so mRunning doesn't hold back a second call.
    PlayfabFunctionUtilities::Execute(
        AzureFunction::GetFreeRewardUserData,
        OnAnswer<FreeRewardUserData>(*this, [=, this](const FreeRewardUserData& answer) {
            // The answer is only lent to this lambda, so the team's data get a copy that they can
            // own.
            ParseResult(std::make_shared<FreeRewardUserData>(answer));
            Call(inCallback);
        }));
}

// Resets counters whose time is over, as the backend does as well.
void FreeRewardManager::ParseResult(const std::shared_ptr<FreeRewardUserData>& inData) {
    if (!inData) return;
    const auto& design = FreeRewardDesignData::Instance();
    // Must come before the resets: IsMatchCashBonusUnlocked below reads the record through Data(),
    // and would otherwise judge the old one, or find none after the first request.
    GetTeam().data->freeRewardUserData = inData;
    if (Since(inData->leagueSessionStartTimeUTC) >=
        TimeSpan::Seconds(design.leagueMatchRewardCooldownSeconds))
        inData->currentLeagueRewardTier = 0;
    // The login is noted as midnight, so two days mean that a whole day was missed. After a login
    // on Monday the counter survives all of Tuesday and is reset from Wednesday 00:00.
    if (Since(inData->dailyLoginInteractionTimeUTC) >= TimeSpan::Days(2)) inData->dailyLoginCounter = 0;
    StartVideoCycleAnew(*inData);
    // Once the cooldown is over, both counters start again. OnUpdate then finds no bonus above 0
    // and doesn't claim one for the time that has passed.
    if (IsMatchCashBonusUnlocked()) inData->matchCashBonusCounter = inData->matchCashClaimCounter = 0;
    // A target below 1 can't be played towards, so the tutorial's target takes its place.
    if (inData->matchPrizeTarget < 1) inData->matchPrizeTarget = design.matchPrizeTutorialTarget;
    // Comes after the resets, so that the user data receive the record with its counters already
    // corrected.
    App::instance->userDataManager->SetData(inData);
    SetReady(true);
}

// With the record at refresh 7 and the global data at 8, the tier goes back to 0. At 8 and 8, or
// at 9 and 8, it stays. The record's own refresh counter isn't changed here, so the reset repeats
// with each call until a newer record arrives.
void FreeRewardManager::StartVideoCycleAnew(FreeRewardUserData& ioData) const {
    // Not `!=`: if an advert lasted into a new cycle, the record is already in that one, but the global data
    // aren't.
    if (ioData.videoUserRefreshCounter < FreeRewardGlobalData::Instance().videoGlobalRefreshCounter)
        ioData.currentVideoRewardTier = 0;
}

void FreeRewardManager::OnUpdate() {
    BaseGameManager::OnUpdate();
    FreeRewardUserData& data = Data();
    // Repeated here because the cycle can also change through new global data, without a new
    // record.
    StartVideoCycleAnew(data);
    using enum FeatureToggleDesignData::Features;
    // Zero means that no ticket is pending. Otherwise the time lies ahead while the user waits,
    // and Since becomes positive when it has passed. Until the answer brings a new time the
    // condition stays true, and mRunning keeps further updates from sending the request again.
    if (data.matchTicketResetTimeUTC != 0 && Since(data.matchTicketResetTimeUTC) > TimeSpan() &&
        FeatureToggleDesignData::Instance().IsFeatureActive(MatchTickets))
        RequestNewMatchTicket();
    // Leaves room for a small difference between this clock and the backend's. One second after
    // the unlock the sum is still +1 second and nothing happens; after three seconds it is -1 and
    // the claim goes out.
    constexpr TimeSpan clockError = TimeSpan::Seconds(2);
    if (data.matchCashBonusCounter > 0 && GetTimeToMatchCashBonusUnlock() + clockError < TimeSpan())
        RequestMatchCash();
}

// What nobody has collected in time. If this fails, the next match or start pays it.
void FreeRewardManager::RequestMatchCash() {
    // Cleared before the request is sent, so that the condition in OnUpdate fails from now on.
    // Otherwise a failed request would be repeated with the next update.
    Data().matchCashBonusCounter = Data().matchCashClaimCounter = 0;
    CallOnce<DailyMatchRewardResult>(
        *this, mRunning, AzureFunction::RequestClaimMatchReward, RequestDailyMatchReward(), Loading::Hidden,
        [](const DailyMatchRewardResult& answer) {
            if (answer.financeResult) Game::instance->financesManager->ParseResult(*answer.financeResult);
        });
}

bool FreeRewardManager::IsDailyLoginRewardUnlocked() const {
    return IsFromAnEarlierDay(Data().dailyLoginInteractionTimeUTC);
}
bool FreeRewardManager::IsDailyPackUnlocked() const {
    return IsFromAnEarlierDay(Data().dailyPackInteractionTimeUTC);
}
bool FreeRewardManager::IsVideoRewardAvailable() const {
    // With tier 4 and refresh counters 7 and 8 the reward is available, although the record hasn't
    // caught up with the new cycle yet.
    return Data().currentVideoRewardTier < videosInACycle ||
           Data().videoUserRefreshCounter != FreeRewardGlobalData::Instance().videoGlobalRefreshCounter;
}
bool FreeRewardManager::IsMatchCashBonusUnlocked() const {
    // Strictly less than zero, so at the exact end of the cooldown the bonus is still locked.
    return GetTimeToMatchCashBonusUnlock() < TimeSpan();
}

TimeSpan FreeRewardManager::GetTimeToVideoRewardunlock() const {
    // Turns negative when the reset time has passed, and only then does
    // RefreshFreeRewardGlobalData fetch new data.
    return DateTime(FreeRewardGlobalData::Instance().videoRewardResetTimeUTC) - TimeManager::UTCNow();
}
TimeSpan FreeRewardManager::GetTimeToLeagueRewardsRefresh() const {
    // What is left of the cooldown: 3600 seconds with a session that began 600 seconds ago leave
    // 3000. At zero or below, ParseResult sets the tier back to 0.
    return TimeSpan::Seconds(FreeRewardDesignData::Instance().leagueMatchRewardCooldownSeconds) -
           Since(Data().leagueSessionStartTimeUTC);
}
TimeSpan FreeRewardManager::GetTimeToMatchCashBonusUnlock() const {
    // A cooldown of 4 hours and a last interaction 5 hours ago give -1 hour, which counts as
    // unlocked.
    return TimeSpan::Hours(FreeRewardDesignData::Instance().matchCashCooldownHours) -
           Since(Data().matchCashInteractionTimeUTC);
}

void FreeRewardManager::RefreshFreeRewardGlobalData(Action inOnComplete) {
    if (GetTimeToVideoRewardunlock() >= TimeSpan()) return;
    // The manager may be gone when the data arrive, so the lambda holds a Ref and tests it instead
    // of using `this`.
    App::instance->globalDataManager->RefreshData<FreeRewardGlobalData>([self = Ref(*this), inOnComplete] {
        if (!self) return;
        FreeRewardGlobalData::ParseResult();
        // The new global counter can be ahead of the record's. The tier is therefore reset before
        // the action runs, so that the action sees the new cycle.
        self->StartVideoCycleAnew(self->Data());
        Call(inOnComplete);
    });
}

// The record is taken over even if the payment failed, because it carries the times for the next
// tickets. The balances change only on success.
void FreeRewardManager::OnTicketResult(const ClaimMatchTicketResult& inResult) {
    ParseResult(inResult.rewardUserData);
    if (inResult.financeResult && inResult.financeResult->success)
        Game::instance->financesManager->ParseResult(*inResult.financeResult);
}

void FreeRewardManager::RequestNewMatchTicket() {
    // Started by OnUpdate and not by the user, hence without a loading display.
    CallOnce<ClaimMatchTicketResult>(
        *this, mRunning, AzureFunction::RequestNewMatchTicket, RequestBase(), Loading::Hidden,
        [this](const ClaimMatchTicketResult& answer) { OnTicketResult(answer); });
}

void FreeRewardManager::RequestTicketRefill(Action inOnComplete) {
    CallOnce<ClaimMatchTicketResult>(*this, mRunning, AzureFunction::RequestRefillTickets, RequestBase(),
                                     Loading::Shown, [=, this](const ClaimMatchTicketResult& answer) {
                                         OnTicketResult(answer);
                                         // Called after any answer, even if no ticket was granted,
                                         // so the caller has to look at the balances or the record
                                         // for the outcome.
                                         Call(inOnComplete);
                                     });
}

void FreeRewardManager::RequestNewMatchTicketFromAd(Action inOnComplete) {
    // While this time still lies ahead, Since is zero or negative. Nothing is sent then, and the
    // action isn't called.
    if (Since(Data().matchTickerAdViewResetTimeUTC) <= TimeSpan()) return;
    CallOnce<ClaimMatchTicketResult>(*this, mRunning, AzureFunction::RequestNewMatchTicketFromAd,
                                     RequestBase(), Loading::Shown,
                                     [=, this](const ClaimMatchTicketResult& answer) {
                                         OnTicketResult(answer);
                                         Call(inOnComplete);
                                     });
}

void FreeRewardManager::RequestFreeStadiumMoney(Anchor inParticleSpawnTransform, Action inCallback) {
    CallOnce<FreeMoneyResult>(
        *this, mRunning, AzureFunction::RequestFreeStadiumMoney, RequestFreeMoney(), Loading::Shown,
        [=, this](const FreeMoneyResult& answer) {
            FinancesManager& finances = *Game::instance->financesManager;
            if (answer.financeResult && answer.financeResult->success) {
                // Must come before the result is parsed, while finances.money is still the old
                // balance: 1000 now and 1400 in the answer are reported as 400.
                TrevastManager::OnStadiumReward(answer.financeResult->moneyAmount - finances.money);
                // The call below isn't given a place where the coins start, so it is set
                // beforehand.
                finances.SetParticleTranforms(inParticleSpawnTransform);
                finances.ParseResultOfTrevastEvent(answer.financeResult, VCEEvent::StadiumReward);
            }
            ParseResult(answer.rewardUserData);
            Call(inCallback);
        });
}

namespace {

// Reported after the balances have changed, because the report contains them.
void TakeVideoReward(const VideoRewardResult& inAnswer, FreeRewardManager::Anchor inSpawnTransform) {
    const TrevastManager::Payment& payment = inAnswer.financeResult;
    // Without a payment there is nothing to add or report. The caller still takes over the
    // records.
    if (!payment) return;
    FinancesManager& finances = *Game::instance->financesManager;
    // Worked out before ParseResult replaces the balances. Afterwards both differences would be
    // lost.
    int32_t money = payment->moneyAmount - finances.money;
    int32_t influence = payment->influenceAmount - finances.influence;
    finances.ParseResult(*payment, nullptr, inSpawnTransform, inSpawnTransform, inSpawnTransform);
    // The balances are taken from a failed payment as well, but it isn't reported. Without a
    // record the tier for the report is unknown.
    if (!payment->success || !inAnswer.rewardUserData) return;
    // Read from the answer, because the team's data still hold the old record: RequestVideoReward
    // calls TakeRecords only after this function.
    int32_t tier = inAnswer.rewardUserData->currentVideoRewardTier;
    if (money > 0) TrevastManager::OnFreeReward(money, Currency::Money, true, tier);
    if (influence > 0) TrevastManager::OnFreeReward(influence, Currency::Influence, true, tier);
}

}

void FreeRewardManager::RequestVideoReward(Anchor inParticleSpawnTransform, Action inCallback) {
    if (!IsVideoRewardAvailable()) return;
    // The request type needs its namespace here, since inside the class the plain name means this
    // method.
    CallOnce<VideoRewardResult>(*this, mRunning, AzureFunction::RequestVideoReward,
                                PlayFabInterfaces::RequestVideoReward(), Loading::Shown,
                                [=, this](const VideoRewardResult& answer) {
                                    TakeVideoReward(answer, inParticleSpawnTransform);
                                    TakeRecords(answer.footballerPackUserData, answer.rewardUserData);
                                    Call(inCallback);
                                    // Comes last, so that the screen is rebuilt from the new
                                    // balances and records and after whatever the callback has
                                    // done.
                                    UIManager::instance->RefreshCurrentScreen(false);
                                });
}

void FreeRewardManager::RequestDailyLoginReward(Action inCallback, Anchor inRewardTransform) {
    // The braces stand for a request with its default values. The variant for adverts fills in
    // isAdReward and an index instead.
    if (IsDailyLoginRewardUnlocked()) ClaimDailyLogin({}, std::move(inCallback), inRewardTransform);
}

void FreeRewardManager::RequestAdDailyLoginReward(Action inCallback, Anchor inRewardTransform,
                                                  int32_t inIndex) {
    // Each index can be claimed once: with 0 and 2 in the list, 1 is sent and 2 is dropped. Unlike
    // the plain claim, this one doesn't depend on IsDailyLoginRewardUnlocked.
    const auto& claimed = Data().dailyLoginAdClaimed;
    if (std::ranges::find(claimed, inIndex) != claimed.end()) return;
    PlayFabInterfaces::RequestDailyLoginReward request;
    request.isAdReward = true;
    request.adRewardIndex = inIndex;
    ClaimDailyLogin(request, std::move(inCallback), inRewardTransform);
}

void FreeRewardManager::ClaimDailyLogin(const PlayFabInterfaces::RequestDailyLoginReward& inRequest,
                                        Action inCallback, Anchor inRewardTransform) {
    CallOnce<DailyLoginRewardResult>(
        *this, mRunning, AzureFunction::RequestDailyLoginReward, inRequest, Loading::Shown,
        [=](const DailyLoginRewardResult& answer) {
            // The records come before coins and callback, so that both find the claim already
            // noted.
            TakeRecords(answer.rewardUserData, answer.squadUserData, answer.footballerPackUserData);
            FinancesManager& finances = *Game::instance->financesManager;
            const auto &gift = answer.financeResult, &withPass = answer.financeVIPResult;
            // The pass's share is reported separately, but all coins fly together.
            finances.ParseResultOfTrevastEvent(gift, VCEEvent::DailyReward, [&] {
                // The result with the pass already includes the gift, so just one of them is
                // parsed. With 1000 before, 200 as a gift and 300 from the pass, they hold 1200
                // and 1500, and the second is the final balance.
                finances.ParseResult(withPass ? *withPass : *gift, nullptr, inRewardTransform, {},
                                     inRewardTransform);
            });
            if (gift && withPass) ReportVIPGift(*gift, *withPass);
            Call(inCallback);
        });
}

void FreeRewardManager::RequestDailyPack(Action inCallback, bool inIsRewardVideoSeen) {
    if (!IsDailyPackUnlocked()) return;
    PlayFabInterfaces::RequestDailyPack request;
    request.rewardVideoSeen = inIsRewardVideoSeen;
    CallOnce<DailyPackResult>(
        *this, mRunning, AzureFunction::RequestDailyPack, request, Loading::Shown,
        [=](const DailyPackResult& answer) {
            TakeRecords(answer.rewardUserData, answer.squadUserData, answer.footballerPackUserData);
            // Runs before the reveal is shown, so the caller can finish its own display first.
            Call(inCallback);
            // Together with the suffix below this gives one of four names: Daily, DailyVideo,
            // VIPDaily or VIPDailyVideo.
            std::string pack = answer.proPack ? "VIPDaily" : "Daily";
            Reveal(answer.videoRewardPack ? pack + "Video" : pack, answer.openPackResult);
        });
}

void FreeRewardManager::RequestTutorialPack(Action inCallback) {
    // There is no local test for an earlier claim. If the answer has an empty pack, Reveal shows
    // nothing, but the callback has run all the same.
    CallOnce<TutorialPackResult>(
        *this, mRunning, AzureFunction::RequestTutorialPack, PlayFabInterfaces::RequestTutorialPack(),
        Loading::Shown, [=](const TutorialPackResult& answer) {
            TakeRecords(answer.rewardUserData, answer.squadUserData, answer.footballerPackUserData);
            Call(inCallback);
            Reveal("Tutorial", answer.openPackResult);
        });
}

void FreeRewardManager::RequestMatchPrizePack(Action inCallback) {
    CallOnce<DailyPackResult>(*this, mRunning, AzureFunction::RequestMatchPrizePack, RequestBase(),
                              Loading::Shown, [=](const DailyPackResult& answer) {
                                  TakeRecords(answer.rewardUserData, answer.footballerPackUserData);
                                  Call(inCallback);
                                  // This pack hasn't been opened by the answer, so it is offered
                                  // for opening instead of being passed to Reveal.
                                  Show(PackToOpen{"Free"});
                              });
}

bool FreeRewardManager::IsBasicPrizeShotUnlocked() const {
    return IsFromAnEarlierDay(Data().basicPrizeShotInteractionTimeUTC);
}
bool FreeRewardManager::IsPremiumPrizeShotOffered() const {
    return Data().premiumPrizeShotAccessCount > 0 ||
           IsFromAnEarlierDay(Data().premiumPrizeShotInteractionTimeUTC);
}
bool FreeRewardManager::HasTakenPrizeShot() const { return Data().basicPrizeShotInteractionTimeUTC != 0; }
bool FreeRewardManager::HasUsedLuckyShotRetry() const {
    // Counts 24 hours from the noted time and doesn't round to midnight: a time of 20:00 blocks
    // the retry until 20:00 on the next day.
    return Since(Data().prizeShotRefreshAdTimeUTC) < TimeSpan::Days(1);
}

void FreeRewardManager::RequestPrizeShotReward(
    const PrizeShotRewardDatabase::PrizeShotRewardDatabaseEntry& inReward, Anchor inParticleSpawnTransform,
    Action inCallback) {
    PlayFabInterfaces::RequestPrizeShotReward request;
    request.targetID = inReward.ID;
    // The footballer determined below isn't sent. It only completes the value for the analytics
    // report.
    request.footballerID = -1;
    // Determined now, because it depends on the records, which the answer changes.
    const auto* footballer =
        PrizeShot::GetFootballer(inReward, *Databases::Get().footballerDatabase,
                                 App::instance->playfabAccountManager->clientPlayfabID, Data());
    // A prize with value 5000 is reported as "5000". If it is a footballer with the id 4711 and
    // the value 1, the report says "1_4711".
    std::string value = std::to_string(inReward.itemValue);
    if (footballer) value += fmt::format("_{}", footballer->id);
    // Capturing by value copies the prize itself, not the reference, so the caller's entry needn't
    // outlive the request.
    CallOnce<PrizeShotRewardResult>(
        *this, mRunning, AzureFunction::RequestPrizeShotReward, request, Loading::Shown,
        [=](const PrizeShotRewardResult& answer) {
            bool isWon = answer.financeResult && answer.financeResult->success;
            if (isWon) TrevastManager::OnPrizeShot(inReward.vipReward, NameOf(inReward.itemType), value);
            Game::instance->financesManager->SetParticleTranforms(inParticleSpawnTransform, {},
                                                                  inParticleSpawnTransform);
            Game::instance->financesManager->ParseResultOfTrevastEvent(answer.financeResult,
                                                                       VCEEvent::PrizeShotReward);
            // Taken over whether the shot was won or not, so that the refresh below can work with
            // the new records.
            TakeRecords(answer.rewardUserData, answer.footballerPackUserData, answer.squadUserData);
            if (isWon) return Call(inCallback);
            UIManager::instance->RefreshCurrentScreen(false); // the new records lead to other prizes
        });
}

void FreeRewardManager::RetryLuckyShot() {
    App::instance->advertisementManager->RequestAdvert(
        AdvertisementManager::AdPlacementType::RetryLuckyShot,
        [self = Ref(*this)] {
            // The advert may last longer than this manager, so the Ref is tested before the
            // request is sent.
            if (!self) return;
            CallOnce<FreeRewardUserData>(*self, self->mRunning, AzureFunction::RequestLuckyShotRetry,
                                         RequestBase(), Loading::Shown, [](const FreeRewardUserData& answer) {
                                             // The inner lambda captures nothing. TakeRecords
                                             // works without the manager, so the answer needs no
                                             // second test of the Ref.
                                             TakeRecords(std::make_shared<FreeRewardUserData>(answer));
                                             UIManager::instance->RefreshCurrentScreen(false);
                                         });
        },
        -1);
}

void FreeRewardManager::RequestResetLeagueMatchTimer(bool inShowLoading, Action inCallback) {
    // Calls with and without the loading display share one entry in mRunning. While a hidden one
    // is under way, a visible one is dropped together with its callback.
    CallOnce<ResetLeagueMatchTimerResult>(*this, mRunning, AzureFunction::RequestResetLeagueMatchTimer,
                                          RequestBase(), inShowLoading ? Loading::Shown : Loading::Hidden,
                                          [=](const ResetLeagueMatchTimerResult& answer) {
                                              TakeRecords(answer.freeRewardUserData, answer.squadUserData);
                                              Call(inCallback);
                                          });
}
