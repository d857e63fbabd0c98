#pragma once
// Requests to the backend, and its answers.

#include "platform/base/DateTime.h"
#include "platform/base/Enum.h"

#include <cstdint>
#include <map>
#include <optional>
#include <string>
#include <vector>

// Accounts

ENUM(LoginProvider, CustomID, Facebook, Apple, Google)

struct EntityKey {
    std::string id;
    std::string type;
};

// Which parts of a profile to send along.
struct PlayerProfileViewConstraints {
    bool avatarUrl = false;
    bool created = false;
    bool displayName = false;
    bool lastLogin = false;
    bool locations = false;
    bool pushNotificationRegistrations = false;
    bool tags = false;
    bool totalValueToDateInUSD = false;
};

struct PlayerProfileModel {
    std::string playfabID;
    std::string displayName;
    std::string avatarUrl;
    std::optional<DateTime> created;
    std::optional<DateTime> lastLogin;
    std::vector<std::string> tags;
    std::vector<std::string> countryCodes; // where it was last played: "GB", or empty if unknown
    bool hasPushNotificationRegistration = false;
    std::optional<uint32_t> totalValueToDateInUSD;
};

struct LoginRequest {
    LoginProvider provider = LoginProvider::CustomID;
    std::string credential; // the device's id, or what the provider's sign-in gave
    bool createAccount = false;
    std::vector<std::string> titleDataKeys;
    PlayerProfileViewConstraints profileConstraints;
};

// The variants of running experiments that the user belongs to.
struct TreatmentAssignment {
    struct Variable {
        std::string name;
        std::string value;
    };
    std::vector<std::string> variants;
    std::vector<Variable> variables;
};

struct LoginResult {
    std::string playfabID;
    std::string sessionTicket;
    EntityKey entity;
    bool newlyCreated = false;
    std::optional<TreatmentAssignment> treatmentAssignment;
    std::map<std::string, std::string> titleData;
    std::map<std::string, std::string> userData;
    std::map<std::string, int32_t> virtualCurrency; // balances by code: "MN"
    std::optional<PlayerProfileModel> playerProfile;
};

struct LinkAccountRequest {
    LoginProvider provider = LoginProvider::CustomID;
    std::string credential;
};

// Stored records

struct GetUserDataRequest {
    std::string playfabID;
    std::vector<std::string> keys; // empty: all
};

struct GetSharedGroupDataRequest {
    std::string sharedGroupID;
    std::vector<std::string> keys;
};

struct GetContentDownloadUrlRequest {
    std::string key;
    bool thruCDN = false;
};

// Other players

struct GetPlayerProfileRequest {
    std::string playfabID;
    PlayerProfileViewConstraints profileConstraints;
};

struct GetFriendsListRequest {
    bool includeFacebookFriends = false;
    PlayerProfileViewConstraints profileConstraints;
};

struct FriendInfo {
    std::string friendPlayfabID;
    std::optional<PlayerProfileModel> profile;
};

// The ranking of a statistic, from a position on or around a player.
struct GetLeaderboardRequest {
    std::string statisticName;
    int32_t startPosition = 0;
    int32_t maxResultsCount = 10;
    std::optional<std::string> aroundPlayfabID; // empty text: around the caller
    bool onlyFriends = false;
    bool includeFacebookFriends = false;
    std::optional<int32_t> version; // a finished period; nullopt: the current one
    PlayerProfileViewConstraints profileConstraints;
};

struct PlayerLeaderboardEntry {
    std::string playfabID;
    std::string displayName;
    int32_t position = 0; // the best has 0
    int32_t statValue = 0;
    std::optional<PlayerProfileModel> profile;
};

struct GetLeaderboardResult {
    std::vector<PlayerLeaderboardEntry> leaderboard;
    int32_t version = 0;
};

struct RegisterForPushNotificationsRequest {
    std::string deviceToken;
    bool sendConfirmation = false;
    std::string confirmationMessage;
};

// The store

struct CatalogItem {
    std::string itemID;
    std::string displayName;
    std::vector<std::string> tags;
    std::map<std::string, uint32_t> virtualCurrencyPrices;
    std::optional<std::map<std::string, uint32_t>> bundledVirtualCurrencies; // what a purchase grants
    std::string customData;
};

struct GetStoreItemsRequest {
    std::string catalogVersion;
    std::string storeID;
};

// The price of an item in one store.
struct StoreItem {
    std::string itemID;
    std::map<std::string, uint32_t> virtualCurrencyPrices;
};

struct StartPurchaseRequest {
    std::string catalogVersion;
    std::string storeID; // may be empty
    std::string itemID;
    uint32_t quantity = 1;
};

struct StartPurchaseResult {
    std::string orderID;
    std::vector<StoreItem> contents;
};

struct PayForPurchaseRequest {
    std::string orderID;
    std::string currency;
    std::string providerName;
};

// Cloud functions

struct ExecuteFunctionRequest {
    std::string functionName;
    std::string functionParameter; // JSON
    bool generatePlayStreamEvent = false;
    std::string callID; // the same if a call is sent again, so that it runs once; empty: it runs each time
};

struct ExecuteFunctionResult {
    std::string functionResult; // JSON; "null" if the function answers nothing
};
