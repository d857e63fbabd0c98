#pragma once
// The backend, played by the game itself:
//
//     BackendKit::Set(std::make_unique<EmbeddedBackend>(Files::DataFolder() + "/backend.db"));
//
// Requests are carried out and stored at once, and answered in the next frame. So nothing is lost that the
// game asks for as it quits.

#include "platform/kits/Messaging.h"
#include "platform/kits/backend/BackendKit.h"
#include "server/Bots.h"
#include "server/Store.h"

#include <deque>
#include <set>

namespace Http {
struct Answer;
}

class EmbeddedBackend : public BackendKit {
public:
    // Several games may share one file: then their users can play each other. They are friends from the
    // beginning, or with `Strangers` may become friends. With `OneDevice` the file is for this device alone,
    // so an unknown device id is taken for the same user's, whose old id was lost.
    enum class Users { Several, Strangers, OneDevice };
    // The file is opened when it is first needed: by then there is a window that can show what is wrong.
    explicit EmbeddedBackend(const std::string& inPath, Users inUsers = Users::Several);
    ~EmbeddedBackend() override;

    // A user who is new in this backend may bring along the club that they have in that file.
    void SetFormerBackend(std::string inPath) { mFormerBackend = std::move(inPath); }

    // The time that all users of this file share.
    DateTime GetNow();
    // Moves that clock, for good.
    void PassTime(TimeSpan inSpan);

    void ForgetRequests() override { mIsAsking = std::make_shared<bool>(true); }
    Damage GetDamage() const override { return mStore.GetDamage(); }
    bool HasDamageSinceLogin() const override { return mHasDamageSinceLogin; }
    void ForgetDamage() override;
    bool IsClientLoggedIn() const override { return !mAccountID.empty(); }

    void Login(LoginRequest, OnResult<LoginResult>, OnError) override;
    void GetLinkedAccounts(OnResult<std::vector<LoginProvider>>, OnError) override;
    void LinkAccount(LinkAccountRequest, OnDone, OnError) override;
    void UnlinkAccount(LoginProvider, OnDone, OnError) override;
    void UpdateUserTitleDisplayName(std::string inName, OnDone, OnError) override;
    void UpdateAvatarUrl(std::string inUrl, OnDone, OnError) override;
    void AddOrUpdateContactEmail(std::string inAddress, OnDone, OnError) override;
    void RegisterForPushNotifications(RegisterForPushNotificationsRequest, OnDone, OnError) override;

    void GetTitleData(std::vector<std::string> inKeys, OnResult<Texts>, OnError) override;
    void GetUserData(GetUserDataRequest, OnResult<Texts>, OnError) override;
    void GetSharedGroupData(GetSharedGroupDataRequest, OnResult<Texts>, OnError) override;
    void GetFiles(EntityKey, OnResult<Texts>, OnError) override;
    void GetContentDownloadUrl(GetContentDownloadUrlRequest, OnResult<std::string>, OnError) override;
    void GetTime(OnResult<DateTime>, OnError) override;
    void GetUserInventory(OnResult<std::map<std::string, int32_t>>, OnError) override;

    void GetPlayerProfile(GetPlayerProfileRequest, OnResult<PlayerProfileModel>, OnError) override;
    void GetPlayerTags(std::string inPlayfabID, OnResult<std::vector<std::string>>, OnError) override;
    void GetFriendsList(GetFriendsListRequest, OnResult<std::vector<FriendInfo>>, OnError) override;
    void AddFriend(std::string inPlayfabID, OnResult<bool>, OnError) override;
    void GetLeaderboard(GetLeaderboardRequest, OnResult<GetLeaderboardResult>, OnError) override;

    void GetCatalogItems(std::string inVersion, OnResult<std::vector<CatalogItem>>, OnError) override;
    void GetStoreItems(GetStoreItemsRequest, OnResult<std::vector<StoreItem>>, OnError) override;
    void StartPurchase(StartPurchaseRequest, OnResult<StartPurchaseResult>, OnError) override;
    void PayForPurchase(PayForPurchaseRequest, OnDone, OnError) override;
    void ConfirmPurchase(std::string inOrderID, OnDone, OnError) override;

    void ExecuteFunction(ExecuteFunctionRequest, OnResult<ExecuteFunctionResult>, OnError) override;

private:
    // Does the work at once, as one change of the store, and answers later. What it throws is the error.
    template <class Answer, class Work>
    void Do(std::string_view inWhat, Answer inAnswer, OnError inOnError, Work inWork);
    // The same for work that changes nothing: it succeeds even when the disk is full.
    template <class Answer, class Work>
    void Tell(std::string_view inWhat, Answer inAnswer, OnError inOnError, Work inWork);
    template <class Work> void ChangeAccount(OnDone inOnDone, OnError inOnError, Work inWork);
    template <class Work> auto ChangeCareer(Work inWork); // the work on the caller's career, for Do

    // Throws only PlayFabError.
    template <class Work> auto Try(std::string_view inWhat, Work inWork);
    template <class Answer, class Work>
    void AnswerLater(const std::shared_ptr<bool>& inWhile, std::string_view inWhat, Answer inAnswer,
                     OnError inOnError, Work inWork);
    void KeepTime();
    std::shared_ptr<const SquadUserData> GetOwnSquad();

    // Tokens of the services that users sign in with, such as Facebook
    std::string MakeToken(const std::string& inService, const std::string& inUser);
    std::optional<std::string> ReadToken(const std::string& inService, const std::string& inToken);
    std::string GetWayIn(LoginProvider inProvider, const std::string& inCredential);
    Account FindAccount(const LoginRequest& inRequest, bool& outIsNew);
    Account GetCaller(); // throws if nobody has logged in
    PlayerProfileModel GetProfile(const std::string& inID);
    std::optional<std::string> GetTitleText(const std::string& inKey);
    std::vector<Messaging::Message> TakeMessages();
    void ForgetMessage(const std::string& inID);
    Http::Answer AnswerLeagueTeams(); // the file with the clubs that the career plays against

    Rules mRules;
    Bots mBots;
    Store mStore;
    std::string mAccountID;               // of the user who has logged in; empty before
    std::string mDevice;                  // the device's id, if it was used to log in
    std::set<std::string> mAskedMessages; // delivered since the login
    std::string mFormerBackend;
    bool mHasDamageSinceLogin = false;

    // Enough: after so many newer calls, a game has long stopped repeating an old one.
    static constexpr size_t mostLastCalls = 64;
    struct LastCall {
        std::string callID;
        ExecuteFunctionResult answer;
    };
    std::deque<LastCall> mLastCalls;
    const Users mUsers;
    // An answer is only delivered while the flag under which it was asked for still exists: ForgetRequests
    // replaces mIsAsking, mIsThere lasts as long as the backend.
    std::shared_ptr<bool> mIsThere = std::make_shared<bool>(true);
    std::shared_ptr<bool> mIsAsking = std::make_shared<bool>(true);
    const std::string mFilesAddress;
};
