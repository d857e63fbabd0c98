#pragma once
// The game's only way to its hosted backend: accounts, stored records, other players, the store, cloud
// functions.
//
//     BackendKit::Get().GetTime([](DateTime inTime) { ... }, [](const PlayFabError& inError) { ... });
//
// Each call is answered once, with its result or an error, on the main thread and in a later frame. Either
// function may be empty. An object that may be gone by then captures a Ref to itself, not "this".
//
// Records and requests travel as JSON texts. Every call is made for the user who has signed in; no request
// names them.

#include "platform/kits/backend/BackendError.h"
#include "platform/kits/backend/BackendTypes.h"

#include <functional>
#include <map>
#include <memory>
#include <string>
#include <vector>

class BackendKit {
public:
    using OnError = std::function<void(const PlayFabError&)>;
    using OnDone = std::function<void()>;
    template <class Result> using OnResult = std::function<void(const Result&)>;
    using Texts = std::map<std::string, std::string>;

    virtual ~BackendKit() = default;

    // Called when the app starts over: earlier requests aren't answered any more. Cloud functions still are,
    // because their callers know what is still valid.
    virtual void ForgetRequests() = 0;

    // Damage to the stored careers, kept until the user has been told.
    CLASS_ENUM(Damage, None, Mended, Lost)
    virtual Damage GetDamage() const { return Damage::None; }
    virtual bool HasDamageSinceLogin() const { return false; }
    virtual void ForgetDamage() {}

    // The kit of this run. The program sets it before the game starts.
    static BackendKit& Get();
    static void Set(std::unique_ptr<BackendKit> inKit);

    // The game's id at the backend.
    std::string titleID;
    virtual bool IsClientLoggedIn() const = 0;

    virtual void Login(LoginRequest, OnResult<LoginResult>, OnError) = 0;
    virtual void GetLinkedAccounts(OnResult<std::vector<LoginProvider>>, OnError) = 0;
    virtual void LinkAccount(LinkAccountRequest, OnDone, OnError) = 0;
    virtual void UnlinkAccount(LoginProvider, OnDone, OnError) = 0;
    virtual void UpdateUserTitleDisplayName(std::string inName, OnDone, OnError) = 0;
    virtual void UpdateAvatarUrl(std::string inUrl, OnDone, OnError) = 0;
    virtual void AddOrUpdateContactEmail(std::string inAddress, OnDone, OnError) = 0;
    virtual void RegisterForPushNotifications(RegisterForPushNotificationsRequest, OnDone, OnError) = 0;

    // Keys that don't exist are left out of the result.
    virtual void GetTitleData(std::vector<std::string> inKeys, OnResult<Texts>, OnError) = 0;
    virtual void GetUserData(GetUserDataRequest, OnResult<Texts>, OnError) = 0;
    virtual void GetSharedGroupData(GetSharedGroupDataRequest, OnResult<Texts>, OnError) = 0;
    // The addresses to download an entity's files from, by name.
    virtual void GetFiles(EntityKey, OnResult<Texts>, OnError) = 0;
    virtual void GetContentDownloadUrl(GetContentDownloadUrlRequest, OnResult<std::string>, OnError) = 0;
    virtual void GetTime(OnResult<DateTime>, OnError) = 0;
    // The balances by currency code.
    virtual void GetUserInventory(OnResult<std::map<std::string, int32_t>>, OnError) = 0;

    virtual void GetPlayerProfile(GetPlayerProfileRequest, OnResult<PlayerProfileModel>, OnError) = 0;
    virtual void GetPlayerTags(std::string inPlayfabID, OnResult<std::vector<std::string>>, OnError) = 0;
    virtual void GetFriendsList(GetFriendsListRequest, OnResult<std::vector<FriendInfo>>, OnError) = 0;
    // Whether the friendship was made.
    virtual void AddFriend(std::string inPlayfabID, OnResult<bool>, OnError) = 0;
    virtual void GetLeaderboard(GetLeaderboardRequest, OnResult<GetLeaderboardResult>, OnError) = 0;

    virtual void GetCatalogItems(std::string inVersion, OnResult<std::vector<CatalogItem>>, OnError) = 0;
    virtual void GetStoreItems(GetStoreItemsRequest, OnResult<std::vector<StoreItem>>, OnError) = 0;
    virtual void StartPurchase(StartPurchaseRequest, OnResult<StartPurchaseResult>, OnError) = 0;
    virtual void PayForPurchase(PayForPurchaseRequest, OnDone, OnError) = 0;
    virtual void ConfirmPurchase(std::string inOrderID, OnDone, OnError) = 0;

    virtual void ExecuteFunction(ExecuteFunctionRequest, OnResult<ExecuteFunctionResult>, OnError) = 0;
};
