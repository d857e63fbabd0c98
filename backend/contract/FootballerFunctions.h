/*
 * Describes the calls that bring footballers into the club and develop them. Requests build on
 * RequestBase and name a pack, footballer, slot or reward, and results return the affected user
 * data by shared pointer, null until filled. Opening a pack is the shared core: its result is
 * nested in the purchase result and in several reward results, so a change to it reaches them all.
 * Training, scouting and superstar calls each share one result record for their whole group.
 */
#pragma once
// Packs, training, scouting, superstars and legends.

#include "backend/RequestBase.h"
#include "backend/SaveData.h"
#include "match/base/FootballerPosition.h"

struct NextCompetitionStates;

namespace PlayFabInterfaces {

struct RequestOpenFootballerPack : RequestBase {
    std::string key;
    DERIVED_RECORD(RequestOpenFootballerPack, RequestBase, key)
};

// One footballer drawn from a pack. The same record goes both ways: results list what came out,
// and RequestAddFootballersFromPack sends such entries in.
struct FootballerPackResultEntry {
    int32_t footballerID = 0;
    int32_t cardCount = 0;
    bool isNewFootballer = false;
    bool shouldUpgradePro = false;
    // Starts at -1, while the seed in the scouting and superstar requests starts at 0. Copy it
    // explicitly when filling one from another, since the defaults don't match.
    int32_t seed = -1;
    RECORD(FootballerPackResultEntry, footballerID, cardCount, isNewFootballer, shouldUpgradePro, seed)
};

struct OpenFootballerPackResult {
    std::shared_ptr<SquadUserData> squadUserData;
    std::shared_ptr<FootballerPackUserData> footballerPackData;
    // The two lists hold the same kind of entry but stay apart, so code that wants the full
    // outcome of a pack has to go through both.
    std::vector<FootballerPackResultEntry> packResult;
    std::vector<FootballerPackResultEntry> adlockPackResult;
    std::shared_ptr<SponsorUserData> sponsorUserData;
    std::shared_ptr<NextCompetitionStates> nextCompetitionStates;
    // A plain number beside the pointers, so 0 can mean either nothing earned or not filled in.
    int32_t superstarTokenEarned = 0;
    std::shared_ptr<FinanceModifyResult> financeResult;
    RECORD(OpenFootballerPackResult, squadUserData, footballerPackData, packResult, adlockPackResult,
           sponsorUserData, nextCompetitionStates, superstarTokenEarned, financeResult)
};

struct RequestAddFootballersFromPack : RequestBase {
    std::vector<FootballerPackResultEntry> entries;
    DERIVED_RECORD(RequestAddFootballersFromPack, RequestBase, entries)
};

// The pack and the store item have separate ids, and the strings are all of one type, so the
// compiler won't notice if two are swapped.
struct RequestPurchaseFootballerPack : RequestBase {
    std::string storeItemID;
    std::string footballerPackID;
    std::string catalogVersion;
    std::string storeOverrideID;
    DERIVED_RECORD(RequestPurchaseFootballerPack, RequestBase, storeItemID, footballerPackID, catalogVersion,
                   storeOverrideID)
};

struct PurchaseFootballerPackResult {
    // What came out of the pack is reached through this pointer first and then through the
    // pointers inside it. Check both levels for null.
    std::shared_ptr<OpenFootballerPackResult> openPackResult;
    std::shared_ptr<StoreUserData> storeUserData;
    RECORD(PurchaseFootballerPackResult, openPackResult, storeUserData)
};

struct RequestAddFootballerPack : RequestBase {
    std::string key;
    // Starts at 0, so the sender has to set how many packs it wants.
    int32_t amount = 0;
    DERIVED_RECORD(RequestAddFootballerPack, RequestBase, key, amount)
};

struct AddFootballerPackResult {
    std::shared_ptr<FootballerPackUserData> footballerPackData;
    RECORD(AddFootballerPackResult, footballerPackData)
};

// For DebugOpenFootballerPack.
struct DebugOpenPackResult {
    std::vector<std::string> result;
    RECORD(DebugOpenPackResult, result)
};

struct RequestStartTraining : RequestBase {
    // Slot 0 is also the default, so a forgotten slot can't be told from the first one.
    int32_t slotIndex = 0;
    int32_t footballerID = 0;
    bool isVIP = false;
    DERIVED_RECORD(RequestStartTraining, RequestBase, slotIndex, footballerID, isVIP)
};

struct RequestRushTraining : RequestBase {
    // Rushing and completing name the footballer alone; the slot is given only when training
    // starts.
    int32_t footballerID = 0;
    bool watchAd = false;
    DERIVED_RECORD(RequestRushTraining, RequestBase, footballerID, watchAd)
};

struct RequestCompleteTraining : RequestBase {
    int32_t footballerID = 0;
    DERIVED_RECORD(RequestCompleteTraining, RequestBase, footballerID)
};

// For DebugCompleteTraining, RequestCompleteTraining, RequestRushTraining and RequestStartTraining.
struct TrainingResult {
    // One record answers four calls, so a reader can handle starting, rushing and completing in
    // the same way.
    std::shared_ptr<TrainingUserData> trainingUserData;
    std::shared_ptr<SquadUserData> squadUserData;
    std::shared_ptr<FinanceModifyResult> financeModifyResult;
    RECORD(TrainingResult, trainingUserData, squadUserData, financeModifyResult)
};

struct RequestStartScouting : RequestBase {
    // A request that leaves the position unset asks for a goalkeeper.
    FootballerPosition position = FootballerPosition::GoalKeeper;
    bool isTutorialScout = false;
    DERIVED_RECORD(RequestStartScouting, RequestBase, position, isTutorialScout)
};

struct RequestRushScouting : RequestBase {
    // False by default, so a rush by advert must be asked for explicitly. No footballer is named,
    // unlike in RequestRushTraining.
    bool watchAd = false;
    DERIVED_RECORD(RequestRushScouting, RequestBase, watchAd)
};

struct RequestRestartScouting : RequestBase {
    // The refund isn't asked for unless the sender sets this.
    bool claimRefund = false;
    DERIVED_RECORD(RequestRestartScouting, RequestBase, claimRefund)
};

// For DebugCompleteScouting, DebugRestartScouting, RequestCompleteScouting, RequestRerollScoutingFootballers,
// RequestRestartScouting, RequestRushScouting and RequestStartScouting.
struct ScoutingResult {
    std::shared_ptr<ScoutingUserData> scoutingUserData;
    std::shared_ptr<FinanceModifyResult> financeModifyResult;
    RECORD(ScoutingResult, scoutingUserData, financeModifyResult)
};

struct RequestPurchaseScoutedFootballer : RequestBase {
    // The id is sent together with a seed; set both, since 0 is the default of each and not a sign
    // that something is missing.
    int32_t footballerID = 0;
    int32_t seed = 0;
    DERIVED_RECORD(RequestPurchaseScoutedFootballer, RequestBase, footballerID, seed)
};

// Builds on RequestBase although it is a result, so it carries the fields of the base as well as
// its own two.
struct PurchaseScoutedFootballerResult : RequestBase {
    std::shared_ptr<ScoutingResult> scoutingResult;
    std::shared_ptr<SquadUserData> squadUserData;
    DERIVED_RECORD(PurchaseScoutedFootballerResult, RequestBase, scoutingResult, squadUserData)
};

// For RefreshSuperstarTransferList.
struct RequestSuperstarRefreshTransferList : RequestBase {
    // Must be set to ask for a forced refresh; the default is an ordinary one.
    bool isForceRefresh = false;
    DERIVED_RECORD(RequestSuperstarRefreshTransferList, RequestBase, isForceRefresh)
};

// For DebugExpireSuperstarContract, DebugRequestRefreshTransferList, RequestContractExtension,
// RequestExpireSuperstarContract and RequestSignSuperstar.
struct RequestSuperstarTransferFunction : RequestBase {
    int32_t footballerID = 0;
    int32_t seed = 0;
    DERIVED_RECORD(RequestSuperstarTransferFunction, RequestBase, footballerID, seed)
};

// For DebugExpireSuperstarContract, DebugRequestRefreshTransferList, RefreshSuperstarTransferList,
// RequestContractExtension, RequestExpireSuperstarContract and RequestSignSuperstar.
struct SuperstarTransferResult {
    std::shared_ptr<SuperstarTransferUserData> superstarTransferUserData;
    std::shared_ptr<SquadUserData> squadUserData;
    std::shared_ptr<FinanceModifyResult> financesResult;
    RECORD(SuperstarTransferResult, superstarTransferUserData, squadUserData, financesResult)
};

struct ClaimLegendsRewardRequest : RequestBase {
    // An id here, but an index in ClaimLegendBundleRewardsRequest. Both are int32_t, so mixing
    // them up still compiles.
    int32_t rewardID = 0;
    DERIVED_RECORD(ClaimLegendsRewardRequest, RequestBase, rewardID)
};

struct ClaimLegendsRewardResult {
    std::shared_ptr<FinanceModifyResult> financesResult;
    std::shared_ptr<FootballerPackUserData> footballerPackUserData;
    std::shared_ptr<SquadUserData> squadUserData;
    std::shared_ptr<LegendsUserData> legendsUserData;
    RECORD(ClaimLegendsRewardResult, financesResult, footballerPackUserData, squadUserData, legendsUserData)
};

struct ClaimLegendBundleRewardsRequest : RequestBase {
    int32_t rewardIndex = 0;
    DERIVED_RECORD(ClaimLegendBundleRewardsRequest, RequestBase, rewardIndex)
};

// Carries no pack or squad data, unlike ClaimLegendsRewardResult, so code shared by the two can't
// expect it.
struct ClaimLegendBundleRewardsResult {
    std::shared_ptr<FinanceModifyResult> financesResult;
    std::shared_ptr<LegendsUserData> legendsUserData;
    RECORD(ClaimLegendBundleRewardsResult, financesResult, legendsUserData)
};

}
