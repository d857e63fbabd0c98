#include "platform/kits/SocialSignIn.h"

#include "platform/base/MainThread.h"

namespace {

std::unique_ptr<SocialSignIn> current;

void Fail(SocialSignIn::OnResult inOnResult) {
    MainThread::Later([onResult = std::move(inOnResult)] {
        onResult({.error = "Signing in is not available on this device."});
    });
}

}

SocialSignIn& SocialSignIn::Get() {
    if (!current) current = std::make_unique<SocialSignIn>();
    return *current;
}

void SocialSignIn::Set(std::unique_ptr<SocialSignIn> inKit) { current = std::move(inKit); }

void SocialSignIn::InitialiseFacebook(std::function<void()> inOnDone) {
    MainThread::Later(std::move(inOnDone));
}
void SocialSignIn::LogInWithFacebook(const std::string&, OnResult inOnResult) { Fail(std::move(inOnResult)); }
void SocialSignIn::RefreshFacebookToken(OnResult inOnResult) { Fail(std::move(inOnResult)); }
void SocialSignIn::SignInWithGoogle(OnResult inOnResult) { Fail(std::move(inOnResult)); }
void SocialSignIn::RequestGoogleServerCode(OnResult inOnResult) { Fail(std::move(inOnResult)); }
void SocialSignIn::SignInWithApple(OnResult inOnResult) { Fail(std::move(inOnResult)); }
