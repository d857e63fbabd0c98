/*
 * Describes how the game claims rewards and what it gets back. Requests build on RequestBase and
 * say which reward, option or slot is meant, and whether an advert was watched where that matters.
 * Results gather the kinds of user data that a reward can touch, by shared pointer, so one claim
 * can refresh several parts of the game at once. Rewards that open a pack nest
 * OpenFootballerPackResult, which is why the footballer contract is included. Daily and weekly
 * objectives share their results, as do the sponsor calls.
 */
#pragma once
// Free rewards, objectives, the career road and sponsors.

#include "backend/RequestBase.h"
#include "backend/SaveData.h"
#include "backend/contract/FootballerFunctions.h"

// Only RequestSetSponsor needs this, and by pointer, so the full definition can stay out of the
// header.
struct SponsorDatabaseEntry;

namespace PlayFabInterfaces {

// For RequestFreeStadiumMoney.
struct RequestFreeMoney : RequestBase {
    DERIVED_RECORD(RequestFreeMoney, RequestBase)
};

// For RequestFreeStadiumMoney.
struct FreeMoneyResult {
    std::shared_ptr<FinanceModifyResult> financeResult;
    std::shared_ptr<FreeRewardUserData> rewardUserData;
    RECORD(FreeMoneyResult, financeResult, rewardUserData)
};

struct RequestVideoReward : RequestBase {
    DERIVED_RECORD(RequestVideoReward, RequestBase)
};

struct VideoRewardResult {
    std::shared_ptr<FinanceModifyResult> financeResult;
    std::shared_ptr<FreeRewardUserData> rewardUserData;
    // What sets this apart from FreeMoneyResult: the reply to a video has room for packs as well
    // as money.
    std::shared_ptr<FootballerPackUserData> footballerPackUserData;
    RECORD(VideoRewardResult, financeResult, rewardUserData, footballerPackUserData)
};

struct RequestDailyLoginReward : RequestBase {
    // Tells an advert reward from the plain daily one. The index can't do so, because its default
    // of 0 is also a valid first position.
    bool isAdReward = false;
    int32_t adRewardIndex = 0;
    DERIVED_RECORD(RequestDailyLoginReward, RequestBase, isAdReward, adRewardIndex)
};

struct DailyLoginRewardResult {
    // Two separate finance results, so a reader has to pick the one that fits the user.
    std::shared_ptr<FinanceModifyResult> financeResult;    // without the extra of the pass
    // Stays null for users without the pass, so check it before use and fall back on
    // financeResult.
    std::shared_ptr<FinanceModifyResult> financeVIPResult; // with it; only for users who have the pass
    std::shared_ptr<FreeRewardUserData> rewardUserData;
    std::shared_ptr<SquadUserData> squadUserData;
    std::shared_ptr<FootballerPackUserData> footballerPackUserData;
    RECORD(DailyLoginRewardResult, financeResult, financeVIPResult, rewardUserData, squadUserData,
           footballerPackUserData)
};

struct RequestDailyPack : RequestBase {
    // Must be set once the video has been seen; by default the request says it hasn't.
    bool rewardVideoSeen = false;
    DERIVED_RECORD(RequestDailyPack, RequestBase, rewardVideoSeen)
};

// For RequestDailyPack and RequestMatchPrizePack.
struct DailyPackResult {
    std::shared_ptr<FreeRewardUserData> rewardUserData;
    std::shared_ptr<SquadUserData> squadUserData;
    std::shared_ptr<FootballerPackUserData> footballerPackUserData;
    std::shared_ptr<OpenFootballerPackResult> openPackResult;
    // These flags say what kind of pack it was, since the record serves two calls and the entries
    // in openPackResult don't tell.
    bool videoRewardPack = false;
    bool proPack = false;
    RECORD(DailyPackResult, rewardUserData, squadUserData, footballerPackUserData, openPackResult,
           videoRewardPack, proPack)
};

struct RequestTutorialPack : RequestBase {
    DERIVED_RECORD(RequestTutorialPack, RequestBase)
};

// Matches DailyPackResult without the two flags. The types aren't related, so code for one doesn't
// accept the other.
struct TutorialPackResult {
    std::shared_ptr<FreeRewardUserData> rewardUserData;
    std::shared_ptr<SquadUserData> squadUserData;
    std::shared_ptr<FootballerPackUserData> footballerPackUserData;
    std::shared_ptr<OpenFootballerPackResult> openPackResult;
    RECORD(TutorialPackResult, rewardUserData, squadUserData, footballerPackUserData, openPackResult)
};

// For RequestNewMatchTicket, RequestNewMatchTicketFromAd and RequestRefillTickets.
struct ClaimMatchTicketResult {
    std::shared_ptr<FinanceModifyResult> financeResult;
    std::shared_ptr<FreeRewardUserData> rewardUserData;
    RECORD(ClaimMatchTicketResult, financeResult, rewardUserData)
};

// For DebugResetLeagueMatchTimer and RequestResetLeagueMatchTimer.
struct ResetLeagueMatchTimerResult {
    // Named freeRewardUserData here but rewardUserData in the records above, for the same type.
    // Generic code can't rely on one name.
    std::shared_ptr<FreeRewardUserData> freeRewardUserData;
    std::shared_ptr<SquadUserData> squadUserData;
    RECORD(ResetLeagueMatchTimerResult, freeRewardUserData, squadUserData)
};

struct RequestPrizeShotReward : RequestBase {
    // Three plain numbers of the same type that all start at 0, so a swapped or forgotten one
    // compiles without a warning.
    int32_t targetID = 0;
    int32_t footballerID = 0;
    int32_t seed = 0;
    DERIVED_RECORD(RequestPrizeShotReward, RequestBase, targetID, footballerID, seed)
};

// Has room for money, packs and squad changes at once; handle each pointer that is set, not just
// the first.
struct PrizeShotRewardResult {
    std::shared_ptr<FinanceModifyResult> financeResult;
    std::shared_ptr<FootballerPackUserData> footballerPackUserData;
    std::shared_ptr<SquadUserData> squadUserData;
    std::shared_ptr<FreeRewardUserData> rewardUserData;
    RECORD(PrizeShotRewardResult, financeResult, footballerPackUserData, squadUserData, rewardUserData)
};

struct RequestReferPlayer : RequestBase {
    // The other player's id; the caller's own isn't a field of this struct.
    std::string referrerId;
    DERIVED_RECORD(RequestReferPlayer, RequestBase, referrerId)
};

// For DebugRequestReferPlayer and RequestReferPlayer.
struct ReferPlayerResult {
    std::shared_ptr<FreeRewardUserData> freeRewardUserData;
    RECORD(ReferPlayerResult, freeRewardUserData)
};

struct RequestClaimReferReward : RequestBase {
    // Slots are counted by index, so 0 is both the default and the first slot.
    int32_t slotIndex = 0;
    DERIVED_RECORD(RequestClaimReferReward, RequestBase, slotIndex)
};

// Builds on RequestBase, unlike the other results here, so the fields of the base come with it.
struct ClaimReferRewardResult : RequestBase {
    std::shared_ptr<FreeRewardUserData> freeRewardUserData;
    std::shared_ptr<FootballerPackUserData> footballerPackUserData;
    std::shared_ptr<FinanceModifyResult> financeResult;
    DERIVED_RECORD(ClaimReferRewardResult, RequestBase, freeRewardUserData, footballerPackUserData,
                   financeResult)
};

// For DebugRequestResetReferralStatus and RequestRefreshReferralBonus.
struct ResetReferStatusResult {
    std::shared_ptr<FreeRewardUserData> freeRewardUserData;
    RECORD(ResetReferStatusResult, freeRewardUserData)
};

// For RefreshWeeklyObjective.
struct RequestRefreshWeeklyObjectives : RequestBase {
    // Only the weekly refresh record carries a version, so the sender has to fill it in for that
    // call.
    std::string clientVersion;
    DERIVED_RECORD(RequestRefreshWeeklyObjectives, RequestBase, clientVersion)
};

// For RefreshDailyObjective and RefreshWeeklyObjective.
struct RefreshWeeklyObjectiveResult {
    std::shared_ptr<PlayerUserData> playerUserData;
    std::shared_ptr<FreeRewardUserData> freeRewardUserData;
    std::shared_ptr<FinanceModifyResult> financesResult;
    std::shared_ptr<FootballerPackUserData> footballerPackUserData;
    std::shared_ptr<TeamCustomisationUserData> teamCustomisationUserData;
    std::shared_ptr<LegendsUserData> legendsUserData;
    RECORD(RefreshWeeklyObjectiveResult, playerUserData, freeRewardUserData, financesResult,
           footballerPackUserData, teamCustomisationUserData, legendsUserData)
};

// For ClaimWeeklyObjectiveReward and DebugCompleteWeeklyObjective.
struct RequestWeeklyObjectiveFunction : RequestBase {
    // Daily and weekly requests have the same shape, so the choice of record and call, not the
    // number, tells which list the id belongs to.
    int32_t objectiveID = 0;
    DERIVED_RECORD(RequestWeeklyObjectiveFunction, RequestBase, objectiveID)
};

// For ClaimDailyObjectiveReward.
struct RequestDailyObjectiveFunction : RequestBase {
    int32_t objectiveID = 0;
    DERIVED_RECORD(RequestDailyObjectiveFunction, RequestBase, objectiveID)
};

// For ClaimDailyObjectiveReward and ClaimWeeklyObjectiveReward.
struct ClaimWeeklyObjectiveRewardResult {
    std::shared_ptr<FinanceModifyResult> financesResult;
    std::shared_ptr<FreeRewardUserData> freeRewardUserData;
    std::shared_ptr<FootballerPackUserData> footballerPackUserData;
    std::shared_ptr<TeamCustomisationUserData> teamCustomisationUserData;
    std::shared_ptr<LegendsUserData> legendsUserData;
    RECORD(ClaimWeeklyObjectiveRewardResult, financesResult, freeRewardUserData, footballerPackUserData,
           teamCustomisationUserData, legendsUserData)
};

struct RequestClaimCareerXPRewards : RequestBase {
    // The entry and the option chosen within it are separate numbers. Both start at 0, so set each
    // one.
    int32_t careerXPEntryID = 0;
    int32_t careerXPEntryOption = 0;
    bool watchedAd = false;
    DERIVED_RECORD(RequestClaimCareerXPRewards, RequestBase, careerXPEntryID, careerXPEntryOption, watchedAd)
};

struct ClaimCareerXPRewardsResult {
    std::shared_ptr<CareerXPUserData> careerXPUserData;
    std::shared_ptr<TeamCustomisationUserData> teamCustomisationUserData;
    std::shared_ptr<SquadUserData> squadUserData;
    std::shared_ptr<FinanceModifyResult> financeResult;
    // Set apart from footballerPackUserData below: this describes a pack that was opened, the
    // other the state of the packs.
    std::shared_ptr<OpenFootballerPackResult> openPackResult;
    std::shared_ptr<FootballerPackUserData> footballerPackUserData;
    std::shared_ptr<TeamUserData> teamUserData;
    std::shared_ptr<PlayerUserData> playerUserData;
    RECORD(ClaimCareerXPRewardsResult, careerXPUserData, teamCustomisationUserData, squadUserData,
           financeResult, openPackResult, footballerPackUserData, teamUserData, playerUserData)
};

struct RequestClaimGeneratedXPRewards : RequestBase {
    // Only an option is sent, with no entry id as in RequestClaimCareerXPRewards, so the request
    // itself doesn't say which entry is claimed.
    int32_t generatedXPEntryOption = 0;
    bool watchedAd = false;
    DERIVED_RECORD(RequestClaimGeneratedXPRewards, RequestBase, generatedXPEntryOption, watchedAd)
};

// Holds the same eight fields in the same order as ClaimCareerXPRewardsResult, but as an unrelated
// type. A kind of reward added to one has to be added to the other if both can grant it.
struct ClaimGeneratedXPRewardsResult {
    std::shared_ptr<CareerXPUserData> careerXPUserData;
    std::shared_ptr<TeamCustomisationUserData> teamCustomisationUserData;
    std::shared_ptr<SquadUserData> squadUserData;
    std::shared_ptr<FinanceModifyResult> financeResult;
    std::shared_ptr<OpenFootballerPackResult> openPackResult;
    std::shared_ptr<FootballerPackUserData> footballerPackUserData;
    std::shared_ptr<TeamUserData> teamUserData;
    std::shared_ptr<PlayerUserData> playerUserData;
    RECORD(ClaimGeneratedXPRewardsResult, careerXPUserData, teamCustomisationUserData, squadUserData,
           financeResult, openPackResult, footballerPackUserData, teamUserData, playerUserData)
};

// Its request, RequestAddCareerXPDebug, is only an alias of RequestBase, so no amount can be
// passed in a field of its own.
struct AddCareerXPDebugResult {
    std::shared_ptr<CareerXPUserData> careerXPUserData;
    RECORD(AddCareerXPDebugResult, careerXPUserData)
};

struct RequestCompleteCareerRoadDebug : RequestBase {
    int32_t targetLevelClaimed = 0;
    // False by default, so the pack tier is left alone unless this is set.
    bool overridePackTier = false;
    DERIVED_RECORD(RequestCompleteCareerRoadDebug, RequestBase, targetLevelClaimed, overridePackTier)
};

struct CompleteCareerRoadDebugResult {
    std::shared_ptr<CareerXPUserData> careerXPUserData;
    RECORD(CompleteCareerRoadDebugResult, careerXPUserData)
};

struct RequestSignSponsor : RequestBase {
    int32_t sponsorID = 0;
    DERIVED_RECORD(RequestSignSponsor, RequestBase, sponsorID)
};

// For ClaimBonusTarget.
struct RequestClaimSponsorBonusTarget : RequestBase {
    int32_t target = 0;
    // Kept apart from target so that the same target can be claimed with or without an advert.
    bool watchedAd = false;
    DERIVED_RECORD(RequestClaimSponsorBonusTarget, RequestBase, target, watchedAd)
};

// For CancelSponsorship, ClaimBonusTarget, FinishSponsorship, RefreshSponsorOptions, SignSponsor and
// SponsorshipClaimUpfront.
struct SponsorshipResult {
    std::shared_ptr<SponsorUserData> sponsorUserData;
    std::shared_ptr<FinanceModifyResult> financeResult;
    RECORD(SponsorshipResult, sponsorUserData, financeResult)
};

// For RequestClaimMatchReward: which rewards were collected, by match.
struct RequestDailyMatchReward : RequestBase {
    // Position stands for the match: {true, false} means that the first was collected and the
    // second wasn't. std::vector<bool> packs its values into bits, so an element can't be bound to
    // a bool&.
    std::vector<bool> collected;
    // A second list on the same positions for the VIP rewards. Nothing in the struct ties the two
    // lengths together, so check the size of each before indexing.
    std::vector<bool> collectedVIP;
    DERIVED_RECORD(RequestDailyMatchReward, RequestBase, collected, collectedVIP)
};

struct DailyMatchRewardResult {
    // Returns league data, not the FreeRewardUserData that most rewards here update, so refresh
    // the league after this claim.
    std::shared_ptr<LeagueUserData> leagueUserData;
    std::shared_ptr<FinanceModifyResult> financeResult;
    RECORD(DailyMatchRewardResult, leagueUserData, financeResult)
};

// The backend knows these too. This version of the game doesn't send or read them.

using RequestClaimMatchReward = RequestBase;
using ClaimMatchRewardResult = FreeMoneyResult;
using ClaimDailyObjectiveRewardResult = ClaimWeeklyObjectiveRewardResult;
using RefreshDailyObjectiveResult = RefreshWeeklyObjectiveResult;
using RequestAddCareerXPDebug = RequestBase;

struct RequestSetSponsor : RequestBase {
    int32_t slot = 0;
    // Sends the whole database entry, where RequestSignSponsor sends only an id. It starts null
    // and must be filled in by the sender.
    std::shared_ptr<SponsorDatabaseEntry> newShirtSponsor;
    DERIVED_RECORD(RequestSetSponsor, RequestBase, slot, newShirtSponsor)
};

using SetSponsorResult = SponsorshipResult;

}
