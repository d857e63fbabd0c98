#pragma once
// Signing in with accounts of other services. None of them stands behind it in this build: whoever is logged
// in on this computer is their user too, if he agrees, and the backend vouches for him. The preference
// "SignIn" makes it behave as a service may, by the numbers of Behaviour.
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

    // What the services do, by name. Without one there is nothing to sign in with, and each attempt fails.
    struct Service {
        std::function<std::string(const std::string& service, const std::string& user)> makeToken;
        // Empty once it has run out: the user signs in again.
        std::function<std::string(const std::string& service, const std::string& token)> renewToken;
    };
    static inline Service service;
    // Asks the player whether he wants to be this user.
    static inline std::function<void(const std::string& service, const std::string& user,
                                     std::function<void(bool isAgreed)> onAnswer)>
        ask;
    // Tells him that it doesn't work, as the service's own page would.
    static inline std::function<void(const std::string& service)> tellOfFailure = [](auto&) {};

    virtual ~SocialSignIn() = default;

    static SocialSignIn& Get();
    static void Set(std::unique_ptr<SocialSignIn> inKit); // none: back to the usual one

    virtual bool IsAvailable() const { return service.makeToken && ask; } // any of them, for who offers it

    // Facebook, which remembers its user between runs
    virtual bool IsFacebookInitialised() const { return mIsFacebookInitialised; }
    virtual void InitialiseFacebook(std::function<void()> inOnDone);
    virtual bool IsFacebookLoggedIn() const { return !FacebookToken().empty(); }
    virtual void LogInWithFacebook(const std::string& inPermission, OnResult inOnResult);
    virtual void RefreshFacebookToken(OnResult inOnResult);
    virtual std::string FacebookToken() const;
    virtual void LogOutOfFacebook();
    // What it knows of its user: "/me?fields=id,first_name,last_name" is answered with JSON, "/me/picture"
    // with a PNG or JPEG. Here that is what the computer knows of him.
    struct Reply {
        Bytes content;
        std::string error; // empty: it worked
    };
    virtual void AskFacebook(const std::string& inQuery, std::function<void(const Reply&)> inOnReply);

    virtual void SignInWithGoogle(OnResult inOnResult);
    // Good for one use.
    virtual void RequestGoogleServerCode(OnResult inOnResult);

    virtual void SignInWithApple(OnResult inOnResult);

private:
    bool mIsFacebookInitialised = false;
};
