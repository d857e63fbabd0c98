#pragma once
// What the game reports to its makers, with one function for each thing that happens. Call it once that is
// confirmed:
//
//     TrevastManager::OnStadiumReward(income);
//
// No function ever fails or waits. Reports of test accounts don't count and aren't sent.

#include "economy/Currency.h"
#include "platform/base/Json.h"

#include <cstdint>
#include <map>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

class StoreProduct;
enum class Direction;
struct SponsorDatabaseEntry;
struct StadiumStandUserData;

namespace PlayFabInterfaces {
struct FinanceModifyResult;
struct FootballerPackResultEntry;
struct OnSeasonEndResult;
}

class TrevastManager {
public:
    // Sent under these names.
    CLASS_ENUM(AnalyticsEvent, WalletAppstart, WalletAdview, WalletAppclose, WalletSeasonEnd, WalletIap,
               TutorialDuration, TutorialSessionEnd, TutorialInterviewsEnd, OnFindMatch, ZoomStepPinch,
               PlayerSigned, OnMatchEnd, InitialBenchmark, UserLogin, ClientError, Download, SessionStart,
               SessionEnd, VersionChange, PackReveal, SquadChange, FootballerRelease, FootballerUpgrade,
               FootballerProUpgrade, FootballerTraining, FootballerScouting, FootballerPurchase,
               FootballerFitness, SuperstarContractExtension, SignSuperstar, SellSuperstar,
               AllFootballerFitness, TutorialStep, LeagueMatchEnd, LeagueSeasonEnd, CupStart, CupEnd,
               CupMatchEnd, StorePurchase, StadiumUpgrade, StadiumReward, SignSponsor, SponsorComplete,
               FreeReward, MatchStart, MatchPlaystyle, MatchTeamTalk, MatchMentalities, MatchGoalEvent,
               MatchOpposition, MatchStateEvent, MatchFormation, UserReferred)
    CLASS_ENUM(WalletCheckpointReason, AppStart, AppClose, SeasonEnd, IAP, AdView)
    // What currencies are earned with, and spent on.
    CLASS_ENUM(VCEEvent, CareerRoad, MatchReward, CompetitionReward, DailyReward, SoftCurrencyPurchase,
               HardCurrencyPurchase, FreeReward, VideoReward, StadiumReward, PlayerRelease, SponsorReward,
               VIPDailyReward, VIPPassReward, LeaderboardReward, StoreBundlePurchase, FriendReferral,
               PrizeShotReward, EventMatchReward, SellSuperstar, WeeklyObjectiveReward, Count)
    CLASS_ENUM(VCPEvent, FootballerPack, FootballerPurchase, FootballerUpgrade, FootballerProUpgrade,
               FootballerFitness, StadiumUpgrade, StadiumUpgradeRush, Training, TrainingRush, Scouting,
               ScoutingRush, ScoutingFootballerPurchase, CompetitionEntry, MatchScoutOpponent,
               TeamCustomisationChangeTeamName, SoftCurrencyPurchase, BiomeChange,
               SuperstarRefreshTransferList, SignSuperstar, SuperstarContractExtension, EventBuyback,
               EventUnlockPremium, KitPurchase, Count)

    // The balances after a payment. Refused payments aren't reported. Report before FinancesManager takes
    // over the balances, because earnings are the difference to the old ones.
    using Payment = std::shared_ptr<PlayFabInterfaces::FinanceModifyResult>;

    // Starts reporting if the user has agreed to it. Call it again when the user is known or changes.
    static void OnPlayfabStart();
    static void OnExit();

    // For events without a function of their own below.
    static void SendAnalyticsEvent(AnalyticsEvent inEvent, Json::Object inValues = {});
    // Adds the user and the time instead of the version.
    static void SendAnalyticsData(AnalyticsEvent inEvent, Json::Object inValues = {});

    // Money and influence
    static void WalletCheckpoint(WalletCheckpointReason inReason);
    static void OnVirtualCurrencyEarningEvent(std::string_view inProductId, VCEEvent inVCEEvent,
                                              Currency inCurrency, int32_t inCurrencyAmount);
    static void OnVirtualCurrencyEarningEvent(VCEEvent inVCEEvent, Currency inCurrency, int32_t inAmount);
    static void OnVirtualCurrencyPurchaseEvent(std::string_view inProductId, VCPEvent inVCPEvent,
                                               Currency inCurrency, int32_t inCurrencyAmount);
    static void OnVirtualCurrencyPurchaseEvent(VCPEvent inVCPEvent, const Payment& inPayment);
    static void OnVirtualCurrencyPurchaseEvent(std::string_view inProductId, VCPEvent inVCPEvent,
                                               const Payment& inPayment);
    static void OnStorePurchase(const StoreProduct& inStoreProduct);
    static void OnFreeReward(int32_t inAmount, Currency inCurrency, bool inWatchAd, int32_t inVideoTier);
    static void OnWatchAd(std::string_view inPlacement, int32_t inVideoTier);
    static void OnPrizeShot(bool isVip, std::string_view inRewardType, std::string_view inRewardValue);

    // Footballers
    static void OnOpenPack(const std::string& inPackType,
                           const std::vector<PlayFabInterfaces::FootballerPackResultEntry>& inResult,
                           bool inVideoWatchedAtStart, bool inVideoWatchedAfterOpening);
    static void SendFootballerAnalyticsEvent(AnalyticsEvent inEventType,
                                             const std::vector<int32_t>& inFootballerIDs,
                                             const Payment& inPayment);
    static void OnTrainingEvent(int32_t inFootballerID, const Payment& inPayment, bool inIsRush);
    enum class Scouting { Start, Rush, Purchase };
    static void OnScoutingEvent(int32_t inFootballerID, const Payment& inPayment, Scouting inStep);
    static void OnSquadChange();

    // Stadium and sponsors
    static void OnStadiumUpgrade(Direction inDirection, const StadiumStandUserData& inNewStandData,
                                 const Payment& inPayment);
    static void OnStadiumReward(int32_t inAmount);
    static void OnSignSponsor(const SponsorDatabaseEntry& inSponsor);
    static void OnClaimSponsorTarget(const SponsorDatabaseEntry& inSponsor, int32_t inTarget);
    static void OnSponsorComplete(int32_t inSponsorID, int32_t inReward, bool inSuccess);

    // The user and the device
    static void OnLoginEvent(const std::string& inEvent, const std::map<std::string, std::string>& inData);
    static void OnNotificationsEnabled(std::string_view inSource, bool isEnabled);
    static void OnNotificationSent(std::string_view inCategory, std::string_view inId);
    static void OnNotificationInteracted(std::string_view inId);
    static void OnPrivacyPolicyConsent();
    static void OnFriendReferral();
    static void OnAccountLinked(const std::string& inAccountType, const std::string& inPlayfabID);
    static void OnTutorialStepStarted(int32_t inSequenceID, const std::string& inName);
    static void OnTutorialStepFinished(int32_t inSequenceID, std::string_view inTutorialVersion,
                                       bool inIsReported);
    // Shows where new users leave the game: at a screen, or in a minute of their first match.
    static void OnFtueTracker(const std::string& inScreen);

    // Seasons
    static void OnSeasonEnd(const PlayFabInterfaces::OnSeasonEndResult& inResult, int32_t inID);

private:
    static void SendFootballerAnalyticsEvent(AnalyticsEvent inEventType,
                                             const std::vector<int32_t>& inFootballerIDs,
                                             int32_t inSoftCurrency, int32_t inHardCurrency,
                                             const Payment& inPayment);
    static void SendCurrencyEvent(std::string_view inProductId, bool isEarning, std::string_view inFamily,
                                  Currency inCurrency, int32_t inAmount, const Payment& inPayment = nullptr);
};
