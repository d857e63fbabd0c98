/*
 * Simulates signing in with three services through the same few helpers. SignIn asks the user and
 * has a token made, Renew exchanges the stored token for a new one, and SignInOrRenew tries the
 * second before the first. The token in SecureStorage, one for each service, is the only record of
 * a session. FindObstacle comes before each attempt, and results go out through MainThread::Later.
 */
#include "platform/kits/SocialSignIn.h"

#include "platform/base/Files.h"
#include "platform/base/Json.h"
#include "platform/base/MainThread.h"
#include "platform/base/Preferences.h"
#include "platform/device/SecureStorage.h"

#include <algorithm>
#include <pwd.h>
#include <unistd.h>

namespace {

using Result = SocialSignIn::Result;
using OnResult = SocialSignIn::OnResult;

constexpr const char* facebook = "Facebook";
constexpr const char* google = "Google";
constexpr const char* apple = "Apple";

// Made by the first Get, and again by the next one after Set(nullptr). Set destroys the previous
// kit, so references from an earlier Get mustn't be kept across it.
std::unique_ptr<SocialSignIn> current;

void Answer(OnResult inOnResult, Result inResult) {
    MainThread::Later([=] { inOnResult(inResult); });
}

// The user who is logged in on this computer
std::string GetUserName() {
    const passwd* user = getpwuid(getuid());
    return user && *user->pw_name ? user->pw_name : std::to_string(getuid());
}

// The name in the user's account, such as "Ann Smith,Room 3,..."
Json GetPerson() {
    const passwd* user = getpwuid(getuid());
    std::string name = user && user->pw_gecos ? user->pw_gecos : "";
    // Without a comma, find returns npos, the largest size, and the name keeps its full length.
    // "Ann Smith,Room 3" is cut to 9 characters.
    name.resize(std::min(name.size(), name.find(',')));
    size_t blank = name.find(' ');
    Json::Object person{{"id", GetUserName()}};
    if (!name.empty()) person.push_back({"first_name", name.substr(0, blank)});
    // Split at the first blank only: "Ann Mary Smith" has the last name "Mary Smith". A single
    // word becomes the first name, and last_name is left out.
    if (blank != name.npos) person.push_back({"last_name", name.substr(blank + 1)});
    return person;
}

// The picture that the user has chosen on this computer
Bytes GetPortrait() {
    const char* home = std::getenv("HOME");
    std::string path = std::string(home ? home : "") + "/.face";
    return Files::Exists(path) ? Files::Read(path).value_or(Bytes()) : Bytes();
}

// The name of the stored token that keeps a user of this service signed in.
std::string SessionOf(const std::string& inService) { return inService + "Session"; }

// Why signing in isn't possible now; empty if it is.
std::string FindObstacle() {
    using enum SocialSignIn::Behaviour;
    // Has to come first: calling an empty std::function throws, and SignIn calls `makeToken` and
    // `ask` without checking them again.
    if (!SocialSignIn::Get().IsAvailable()) return "Signing in is not available on this device.";
    auto behaviour = static_cast<SocialSignIn::Behaviour>(Preferences::GetInt("SignIn", Number(SignsIn)));
    return behaviour == Refuses     ? "The service refuses."
           : behaviour == IsOffline ? "There is no connection."
                                    : "";
}

// An obstacle leaves the stored token alone, so nobody is signed out by being offline. Only a
// refused renewal deletes it.
void Renew(const std::string& inService, OnResult inOnResult) {
    if (std::string obstacle = FindObstacle(); !obstacle.empty())
        return Answer(std::move(inOnResult), {.error = obstacle});
    std::string token =
        SocialSignIn::service.renewToken(inService, SecureStorage::GetText(SessionOf(inService)));
    if (token.empty()) {
        SecureStorage::Delete(SessionOf(inService));
        return Answer(std::move(inOnResult), {.error = "The session has expired."});
    }
    SecureStorage::SetText(SessionOf(inService), token);
    Answer(std::move(inOnResult), {.token = token});
}

void SignIn(const std::string& inService, OnResult inOnResult) {
    if (std::string obstacle = FindObstacle(); !obstacle.empty()) {
        SocialSignIn::tellOfFailure(inService);
        return Answer(std::move(inOnResult), {.error = obstacle});
    }
    std::string user = GetUserName();
    // Captures copies, because the user may decide long after SignIn has returned.
    auto onAnswer = [=](bool isAgreed) {
        if (!isAgreed) return Answer(inOnResult, {.isCancelled = true});
        std::string token = SocialSignIn::service.makeToken(inService, user);
        SecureStorage::SetText(SessionOf(inService), token);
        if (token.empty()) {
            SocialSignIn::tellOfFailure(inService);
            return Answer(inOnResult, {.error = "The service can't sign him in."});
        }
        Answer(inOnResult, {.token = token});
    };
    MainThread::Later([=] { SocialSignIn::ask(inService, user, onAnswer); });
}

// The user is only asked if there is no valid session.
void SignInOrRenew(const std::string& inService, OnResult inOnResult) {
    // The error of a failed renewal is dropped. If there was an obstacle, SignIn looks for it
    // again, tells the user and reports it. A renewed token is passed on directly, as this already
    // runs in a deferred call.
    Renew(inService, [=](const Result& result) {
        result.token.empty() ? SignIn(inService, inOnResult) : inOnResult(result);
    });
}

}

SocialSignIn& SocialSignIn::Get() {
    if (!current) current = std::make_unique<SocialSignIn>();
    return *current;
}

void SocialSignIn::Set(std::unique_ptr<SocialSignIn> inKit) { current = std::move(inKit); }

void SocialSignIn::InitialiseFacebook(std::function<void()> inOnDone) {
    // Set at once, so IsFacebookInitialised is already true before inOnDone is called.
    mIsFacebookInitialised = true;
    MainThread::Later(std::move(inOnDone));
}
// Asks the user even if a session is stored; RefreshFacebookToken is the way to go on without
// asking.
void SocialSignIn::LogInWithFacebook(const std::string&, OnResult inOnResult) {
    SignIn(facebook, std::move(inOnResult));
}
void SocialSignIn::RefreshFacebookToken(OnResult inOnResult) { Renew(facebook, std::move(inOnResult)); }
std::string SocialSignIn::FacebookToken() const { return SecureStorage::GetText(SessionOf(facebook)); }
void SocialSignIn::LogOutOfFacebook() { SecureStorage::Delete(SessionOf(facebook)); }

void SocialSignIn::AskFacebook(const std::string& inQuery, std::function<void(const Reply&)> inOnReply) {
    Reply reply{.error = IsFacebookLoggedIn() ? FindObstacle() : "Nobody has signed in."};
    if (reply.error.empty()) {
        std::string person = GetPerson().ToText();
        // Every query that doesn't start with "/me?" gets the portrait, as "/me/picture" does. A
        // missing or unreadable picture is empty and becomes an error below.
        reply.content = inQuery.starts_with("/me?") ? Bytes(person.begin(), person.end()) : GetPortrait();
        if (reply.content.empty()) reply.error = "There is nothing at " + inQuery;
    }
    MainThread::Later([reply, inOnReply] { inOnReply(reply); });
}

void SocialSignIn::SignInWithGoogle(OnResult inOnResult) { SignInOrRenew(google, std::move(inOnResult)); }
// Only renews, so it never asks the user: once the session has expired, the answer is an error,
// and SignInWithGoogle has to start a new one.
void SocialSignIn::RequestGoogleServerCode(OnResult inOnResult) { Renew(google, std::move(inOnResult)); }
void SocialSignIn::SignInWithApple(OnResult inOnResult) { SignInOrRenew(apple, std::move(inOnResult)); }
