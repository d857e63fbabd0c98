#pragma once
// Signing in with accounts of other services. This build doesn't contact them: whoever is logged in on this
// computer counts as their user, too, if they agree, and the backend makes the tokens. The preference
// "SignIn", a number of Behaviour, simulates what a service may do.
//
// Answers come on the main thread in a later frame.

#include "platform/base/Bytes.h"
#include "platform/base/Enum.h"

#include <functional>
#include <memory>
#include <string>

class SocialSignIn {
public:
    CLASS_ENUM(Behaviour, SignsIn, Refuses, IsOffline)

    struct Result {
        std::string token;
        std::string error; // empty: it worked
        bool isCancelled = false;
    };
    using OnResult = std::function<void(const Result&)>;

    // What the services do, by name. If this isn't set, every attempt to sign in fails.
    struct Service {
        std::function<std::string(const std::string& service, const std::string& user)> makeToken;
        // Returns an empty text if the token has expired: the user signs in again.
        std::function<std::string(const std::string& service, const std::string& token)> renewToken;
    };
    static inline Service service;
    // Asks the user whether they want to sign in with this account.
    static inline std::function<void(const std::string& service, const std::string& user,
                                     std::function<void(bool isAgreed)> onAnswer)>
        ask;
    // Tells the user that it doesn't work, as the service's own page would.
    static inline std::function<void(const std::string& service)> tellOfFailure = [](auto&) {};

    virtual ~SocialSignIn() = default;

    static SocialSignIn& Get();
    static void Set(std::unique_ptr<SocialSignIn> inKit); // null: back to the usual one

    virtual bool IsAvailable() const { return service.makeToken && ask; } // whether any service can be used

    // Facebook, which remembers its user between runs
    virtual bool IsFacebookInitialised() const { return mIsFacebookInitialised; }
    virtual void InitialiseFacebook(std::function<void()> inOnDone);
    virtual bool IsFacebookLoggedIn() const { return !FacebookToken().empty(); }
    virtual void LogInWithFacebook(const std::string& inPermission, OnResult inOnResult);
    virtual void RefreshFacebookToken(OnResult inOnResult);
    virtual std::string FacebookToken() const;
    virtual void LogOutOfFacebook();
    // What it knows about its user: "/me?fields=id,first_name,last_name" is answered with JSON, "/me/picture"
    // with a PNG or JPEG. Here that is what this computer knows about them.
    struct Reply {
        Bytes content;
        std::string error; // empty: it worked
    };
    virtual void AskFacebook(const std::string& inQuery, std::function<void(const Reply&)> inOnReply);

    virtual void SignInWithGoogle(OnResult inOnResult);
    // The code can be used once.
    virtual void RequestGoogleServerCode(OnResult inOnResult);

    virtual void SignInWithApple(OnResult inOnResult);

private:
    bool mIsFacebookInitialised = false;
};
