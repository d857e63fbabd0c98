/*
 * Gives each request a std::function that a test can fill, and answers through the callbacks that
 * came with the request. The macros near the end declare such a handler and the matching override
 * together, and lead both into Call. Call doesn't answer at once but queues the work for the main
 * thread, so the asking code has returned from its request first. What the handler returns goes to
 * the result callback, and a PlayFabError that it throws goes to the error callback. Two shared
 * tokens tell at that later moment whether an answer is still wanted.
 */
#pragma once
// A backend that answers as a test tells it to:
//
//     auto& backend = FakeBackend::Install();
//     backend.onGetTime = [] { return DateTime(2026, 1, 1); };
//     backend.onExecuteFunction = [](const ExecuteFunctionRequest&) -> ExecuteFunctionResult {
//         throw PlayFabError{PlayFabErrorCode::OverLimit};
//     };
//
// Requests without a handler are never answered.

#include "platform/base/MainThread.h"
#include "platform/kits/backend/BackendKit.h"

class FakeBackend : public BackendKit {
public:
    // The reference is taken before the pointer is moved away. It stays good only as long as this
    // backend is the installed one.
    static FakeBackend& Install() {
        auto backend = std::make_unique<FakeBackend>();
        FakeBackend& installed = *backend;
        Set(std::move(backend));
        return installed;
    }

    // Replacing the token expires the weak pointers held by waiting requests, so they are dropped
    // when their turn comes. Requests made afterwards hold the new token and are answered.
    void ForgetRequests() override { mIsAsking = std::make_shared<bool>(true); }

    // Changes only what IsClientLoggedIn says: requests are answered either way.
    bool isLoggedIn = true;
    bool IsClientLoggedIn() const override { return isLoggedIn; }

private:
    // The pack holds one request or none. Handler, callbacks and request are copied into the
    // queued work, so a test that replaces a handler afterwards doesn't change the answer to a
    // request already made.
    template <class Handler, class Answer, class... Request>
    void Call(const Handler& inHandler, Answer inAnswer, OnError inOnError, const Request&... inRequest) {
        if (!inHandler) return;
        // Once the backend is gone, so is the test that asked. After a reload, only cloud functions are still
        // answered.
        bool isFunction = (std::is_same_v<Request, ExecuteFunctionRequest> || ...);
        // Held weakly on purpose: a shared copy would keep the token alive and the check below
        // could never fail.
        MainThread::Later([=, isThere = std::weak_ptr(isFunction ? mIsThere : mIsAsking)] {
            if (isThere.expired()) return;
            using Result = typename Handler::result_type;
            try {
                // A void result can't be stored in a variable, so such handlers need a branch of
                // their own that is chosen at compile time.
                if constexpr (std::is_void_v<Result>) {
                    inHandler(inRequest...);
                    if (inAnswer) inAnswer();
                } else {
                    Result result = inHandler(inRequest...);
                    if (inAnswer) inAnswer(result);
                }
            } catch (const PlayFabError& error) {
                if (inOnError) inOnError(error);
            }
        });
    }
    // Never replaced, so it expires only with the backend itself, whereas the next one also
    // expires in ForgetRequests.
    std::shared_ptr<bool> mIsThere = std::make_shared<bool>(true);
    std::shared_ptr<bool> mIsAsking = std::make_shared<bool>(true);

// ANSWERS(Login, LoginRequest, LoginResult) declares the handler onLogin and the override Login.
// The answer's type comes last and as variable arguments because it may contain a comma, as
// std::map<std::string, int32_t> does.
#define ANSWERS(Name, Request, ...)                                                                          \
public:                                                                                                      \
    std::function<__VA_ARGS__(const Request&)> on##Name;                                                     \
    void Name(Request inRequest, OnResult<__VA_ARGS__> inOnResult, OnError inOnError) override {             \
        Call(on##Name, inOnResult, inOnError, inRequest);                                                    \
    }
#define ANSWERS_UNASKED(Name, ...)                                                                           \
public:                                                                                                      \
    std::function<__VA_ARGS__()> on##Name;                                                                   \
    void Name(OnResult<__VA_ARGS__> inOnResult, OnError inOnError) override {                                \
        Call(on##Name, inOnResult, inOnError);                                                               \
    }
// For requests that succeed without a value. An empty lambda as handler is enough to report
// success.
#define DOES(Name, Request)                                                                                  \
public:                                                                                                      \
    std::function<void(const Request&)> on##Name;                                                            \
    void Name(Request inRequest, OnDone inOnDone, OnError inOnError) override {                              \
        Call(on##Name, inOnDone, inOnError, inRequest);                                                      \
    }

    ANSWERS(Login, LoginRequest, LoginResult)
    ANSWERS_UNASKED(GetLinkedAccounts, std::vector<LoginProvider>)
    DOES(LinkAccount, LinkAccountRequest)
    DOES(UnlinkAccount, LoginProvider)
    DOES(UpdateUserTitleDisplayName, std::string)
    DOES(UpdateAvatarUrl, std::string)
    DOES(AddOrUpdateContactEmail, std::string)
    DOES(RegisterForPushNotifications, RegisterForPushNotificationsRequest)

    ANSWERS(GetTitleData, std::vector<std::string>, Texts)
    ANSWERS(GetUserData, GetUserDataRequest, Texts)
    ANSWERS(GetSharedGroupData, GetSharedGroupDataRequest, Texts)
    ANSWERS(GetFiles, EntityKey, Texts)
    ANSWERS(GetContentDownloadUrl, GetContentDownloadUrlRequest, std::string)
    ANSWERS_UNASKED(GetTime, DateTime)
    ANSWERS_UNASKED(GetUserInventory, std::map<std::string, int32_t>)

    ANSWERS(GetPlayerProfile, GetPlayerProfileRequest, PlayerProfileModel)
    ANSWERS(GetPlayerTags, std::string, std::vector<std::string>)
    ANSWERS(GetFriendsList, GetFriendsListRequest, std::vector<FriendInfo>)
    ANSWERS(AddFriend, std::string, bool)
    ANSWERS(GetLeaderboard, GetLeaderboardRequest, GetLeaderboardResult)

    ANSWERS(GetCatalogItems, std::string, std::vector<CatalogItem>)
    ANSWERS(GetStoreItems, GetStoreItemsRequest, std::vector<StoreItem>)
    ANSWERS(StartPurchase, StartPurchaseRequest, StartPurchaseResult)
    DOES(PayForPurchase, PayForPurchaseRequest)
    DOES(ConfirmPurchase, std::string)

    ANSWERS(ExecuteFunction, ExecuteFunctionRequest, ExecuteFunctionResult)

#undef ANSWERS
#undef ANSWERS_UNASKED
#undef DOES
};
