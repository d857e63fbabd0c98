#pragma once
// Signing in with accounts of other services. This build has none of them: it holds no signed-in user, and
// each attempt fails with an error. A failure keeps the game going, while it would wait for ever for a player
// who has cancelled.
//
// Answers come on the main thread in a later frame.

#include <functional>
#include <memory>
#include <string>

class SocialSignIn {
public:
    struct Result {
        std::string token;
        std::string error; // empty: it worked
        bool isCancelled = false;
    };
    using OnResult = std::function<void(const Result&)>;

    virtual ~SocialSignIn() = default;

    static SocialSignIn& Get();
    static void Set(std::unique_ptr<SocialSignIn> inKit); // none: back to the usual one

    virtual bool IsAvailable() const { return false; } // any of them, for who offers it

    // Facebook, which remembers its user between runs
    virtual bool IsFacebookInitialised() const { return false; }
    virtual void InitialiseFacebook(std::function<void()> inOnDone);
    virtual bool IsFacebookLoggedIn() const { return false; }
    virtual void LogInWithFacebook(const std::string& inPermission, OnResult inOnResult);
    virtual void RefreshFacebookToken(OnResult inOnResult);
    virtual std::string FacebookToken() const { return {}; }
    virtual void LogOutOfFacebook() {}

    virtual void SignInWithGoogle(OnResult inOnResult);
    // Good for one use.
    virtual void RequestGoogleServerCode(OnResult inOnResult);

    virtual void SignInWithApple(OnResult inOnResult);
};
