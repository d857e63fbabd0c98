/*
 * Declares the records for changing the wallet, converting money, loading the store, handing in
 * purchases and collecting the VIP reward. Requests extend RequestBase; results carry a finance
 * result, store data or whatever else the call may have altered. As in the other contract headers
 * there is no logic, only members and the macro that lists them again.
 */
#pragma once
// The wallet and the store.

#include "backend/RequestBase.h"
#include "backend/SaveData.h"

// Has to stand outside PlayFabInterfaces: declared inside, it would name a different type from the
// global one.
struct FinanceModifyData;

namespace PlayFabInterfaces {

// For ModifyFinances.
struct RequestFinanceModify : RequestBase {
    // Null until the caller attaches a change; creating one takes the full definition, which this
    // header doesn't include.
    std::shared_ptr<FinanceModifyData> data;
    DERIVED_RECORD(RequestFinanceModify, RequestBase, data)
};

struct RequestMoneyConversion : RequestBase {
    // The token amount to convert towards. The request has no field for the price, so that can't
    // be passed along here.
    int32_t superstarTokenTarget = 0;
    DERIVED_RECORD(RequestMoneyConversion, RequestBase, superstarTokenTarget)
};

struct MoneyConversionResult {
    std::shared_ptr<FinanceModifyResult> financeResult;
    RECORD(MoneyConversionResult, financeResult)
};

struct RequestInitialStoreData : RequestBase {
    DERIVED_RECORD(RequestInitialStoreData, RequestBase)
};

struct InitialStoreDataResult {
    // The whole store record, not a list of changes to one.
    std::shared_ptr<StoreUserData> storeUserData;
    RECORD(InitialStoreDataResult, storeUserData)
};

// Identifies a purchase by catalogue, item and store, all as text that starts out empty.
struct RequestParsePurchases : RequestBase {
    std::string catalogVersion;
    std::string itemID;
    std::string storeOverrideID;
    // Tick counts outgrow 32 bits quickly, since an int32_t ends at 2,147,483,647, so don't narrow
    // this on the way in.
    int64_t bundleResetTimeTicks = 0;
    DERIVED_RECORD(RequestParsePurchases, RequestBase, catalogVersion, itemID, storeOverrideID,
                   bundleResetTimeTicks)
};

// For RequestParsePurchases.
struct ParsePurchaseResult {
    // The record has room for everything a bundle may contain. All nine pointers start as null, so
    // test each one and replace only the parts that are there.
    std::shared_ptr<SquadUserData> squadUserData;
    std::shared_ptr<StadiumUserData> stadiumUserData;
    std::shared_ptr<FinanceModifyResult> financeResult;
    std::shared_ptr<StoreUserData> storeUserData;
    std::shared_ptr<TeamCustomisationUserData> teamCustomisationUserData;
    std::shared_ptr<FootballerPackUserData> footballerPackUserData;
    std::shared_ptr<FreeRewardUserData> freeRewardUserData;
    std::shared_ptr<PlayerUserData> playerUserData;
    std::shared_ptr<LegendsUserData> legendsUserData;
    RECORD(ParsePurchaseResult, squadUserData, stadiumUserData, financeResult, storeUserData,
           teamCustomisationUserData, footballerPackUserData, freeRewardUserData, playerUserData,
           legendsUserData)
};

struct RequestStoreSoloPlayer : RequestBase {
    int32_t footballerID = 0;
    DERIVED_RECORD(RequestStoreSoloPlayer, RequestBase, footballerID)
};

struct StoreSoloPlayerResult {
    // The finance result travels with the squad, so the price and the new footballer can be shown
    // together.
    std::shared_ptr<FinanceModifyResult> financeResult;
    std::shared_ptr<SquadUserData> squadUserData;
    RECORD(StoreSoloPlayerResult, financeResult, squadUserData)
};

struct RequestUpdateStoreBundlesData : RequestBase {
    // Bundles are named by string here and in the two fields below, not by number.
    std::vector<std::string> cohortBundlesTimeExpired;
    // Belongs to cohortBundleID at the end of the struct, not to the list of expired bundles above
    // it.
    int64_t cohortBundleExpiryTimeUTC = 0;
    std::vector<std::string> bundlesSeen;
    std::string cohortBundleID;
    DERIVED_RECORD(RequestUpdateStoreBundlesData, RequestBase, cohortBundlesTimeExpired,
                   cohortBundleExpiryTimeUTC, bundlesSeen, cohortBundleID)
};

// Sends no amount or date of its own; VIPRewardResult brings the finances and the store data.
struct RequestVIPReward : RequestBase {
    DERIVED_RECORD(RequestVIPReward, RequestBase)
};

struct VIPRewardResult {
    std::shared_ptr<FinanceModifyResult> financeResult;
    std::shared_ptr<StoreUserData> storeUserData;
    RECORD(VIPRewardResult, financeResult, storeUserData)
};

}
