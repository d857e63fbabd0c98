/*
 * Logs the user in to the backend with the device's id, Facebook, Apple or Google, links those
 * providers to the account, and handles its deletion, data export and migration. A provider login
 * takes two steps: signing in with the provider, then sending its credential to the backend. What
 * follows each step is put beforehand into callback slots such as OnAccountLogin and
 * OnSigninError, so the entry methods differ mainly in how they fill them. At the start, Login
 * tries a stored provider and falls back to the device's id. Marks that must outlast the app are
 * kept in Preferences, tokens in SecureStorage.
 */
#include "backend/PlayfabAccountManager.h"

#include "analytics/AnalyticsManager.h"
#include "backend/AzureFunction.h"
#include "backend/ClientVersionManager.h"
#include "backend/PlayfabFunctionUtilities.h"
#include "backend/PlayfabUtilities.h"
#include "backend/TitleDataManager.h"
#include "backend/UserDataManager.h"
#include "backend/contract/AccountFunctions.h"
#include "career/App.h"
#include "career/Game.h"
#include "club/PlayerUserData.h"
#include "club/PlayerVAV.h"
#include "club/Team.h"
#include "club/TeamCustomisationUserData.h"
#include "data/DebugUtility.h"
#include "data/Localisation.h"
#include "economy/FinancesManager.h"
#include "match/session/HighlightFileManager.h"
#include "platform/base/Files.h"
#include "platform/base/Log.h"
#include "platform/base/Preferences.h"
#include "platform/base/RecordJson.h"
#include "platform/base/Text.h"
#include "platform/device/Device.h"
#include "platform/device/SecureStorage.h"
#include "platform/kits/CrashReports.h"
#include "platform/kits/SocialSignIn.h"
#include "platform/scene/Component.h"

#include <algorithm>
#include <filesystem>

namespace {

using AccountType = PlayfabAccountManager::AccountType;

constexpr const char* facebookToken = "AccessToken"; // "Empty": nobody is signed in
constexpr const char* appleToken = "SingInWithApple_IdentityToken";
constexpr const char* googleMarker = "SingInWithGoogle_Token"; // "True" once the user has signed in
// The provider of a sign-in that hasn't led to a linked account or a login yet
constexpr const char* undecidedSignIn = "UndecidedSignIn";
// Set by OnLogout, and by CheckAccount when a failed sign-in has led to another club. A login
// through a provider removes it.
constexpr const char* loggedOut = "LoggedOut";
// Set at each login, whereas the next one waits until the user has agreed to analytics.
constexpr const char* hasDownloaded = "has_downloaded";
constexpr const char* hasReportedDownload = "has_reported_download";
// Set when a device that has logged in before gets a new account although no deletion was asked
// for.
constexpr const char* careerMissing = "CareerMissing";
// The id from the latest login, by which CheckAccount notices a change of account.
constexpr const char* lastAccount = "LastAccount";
constexpr const char* deletionKey = "AccountDeletion";
constexpr const char* deletionAccount = "AccountDeletionOf"; // stored when the user leaves that account
constexpr int32_t signInFailedText = 10001309;

LoginProvider ToProvider(AccountType inType) {
    switch (inType) {
    case AccountType::Facebook:
        return LoginProvider::Facebook;
    case AccountType::Apple:
        return LoginProvider::Apple;
    case AccountType::Google:
        return LoginProvider::Google;
    default:
        return LoginProvider::CustomID;
    }
}

// Empties the slot before the call, so the action runs once and may fill the slot again for the
// next step.
void CallAndForget(PlayfabAccountManager::Action& ioSlot) {
    if (auto action = std::exchange(ioSlot, nullptr)) action();
}
// Leaves the slot filled, for steps that may happen again, such as a sign-in.
void Call(const PlayfabAccountManager::Action& inSlot) {
    // A copy, because the action may fill the slot again.
    if (auto action = inSlot) action();
}

// Without a code, the backend would answer that it doesn't know the account.
void RequestGoogleCode(PlayfabAccountManager& inManager,
                       std::function<void(const std::string& code)> inWork) {
    SocialSignIn::Get().RequestGoogleServerCode(
        [self = Ref(inManager), work = std::move(inWork)](const SocialSignIn::Result& result) {
            if (!self) return;
            // The code isn't stored, so a login and a link each request their own.
            result.token.empty() ? Call(self->OnSigninError) : work(result.token);
        });
}

Routine LoginLater(Ref<PlayfabAccountManager> inManager, float inSeconds) {
    co_await Seconds(inSeconds);
    // The manager may have gone during the wait.
    if (inManager) inManager->LoginWithCustomID();
}

// Asks again in each frame until TryReloadGame accepts.
Routine ReloadWhenAtRest() {
    while (!App::instance->TryReloadGame())
        co_await NextFrame();
}

// The account is found by the device's id, and would be lost if that weren't stored.
PlayFabError MakeIDError() {
    std::error_code error;
    // Less than 65536 bytes left counts as full. If the free space can't be read, the storage
    // counts as blocked.
    bool isFull = std::filesystem::space(Files::DataFolder(), error).available < 64 * 1024 && !error;
    return {.message = "The device's id can't be stored",
            .storage = isFull ? StorageProblem::Full : StorageProblem::Blocked};
}

}

PlayfabAccountManager::PlayfabAccountManager(UserDataManager& inUserData, TitleDataManager& inTitleData,
                                             Services inServices)
    : mUserData(inUserData), mTitleData(inTitleData), mServices(std::move(inServices)) {}

std::string PlayfabAccountManager::GetCustomID() { return Device::UniqueId(); }

void PlayfabAccountManager::Login() {
    // In a cascade, a failure leads on to another way in and at last to the device's id. In a
    // single sign-in, it is reported to whoever started it.
    mLoginType = LoginType::Cascade;
    if (mMigrationCheck == MigrationCheck::Running) mMigrationCheck = MigrationCheck::None; // after a reload
    // If the game was closed in the middle of a sign-in, the user returns to their own club.
    if (auto undecided = ValueOf<AccountType>(Preferences::GetText(undecidedSignIn)))
        DeleteStoredAccountToken(*undecided);
    Preferences::Delete(undecidedSignIn);
    // Later checks override earlier ones: with tokens of both Apple and Facebook, Facebook is
    // used.
    AccountType type = AccountType::CustomID;
    if (!SecureStorage::GetText(appleToken).empty()) type = AccountType::Apple;
    if (Preferences::Exists(googleMarker)) type = AccountType::Google;
    if (SecureStorage::GetText(facebookToken, "Empty") != "Empty") type = AccountType::Facebook;
    // A loss in secure storage may have taken a token with it, so it counts as a failed sign-in,
    // on which CheckAccount acts after the login.
    if (SecureStorage::TakeLoss()) mHasSignInFailed = true;

    OnAccountLoginError = [this, type] {
        if (type != AccountType::CustomID) mHasSignInFailed = true;
        DeleteStoredAccountToken(type);
        // This slot has been emptied by now. If the device's id fails as well, OnLoginError goes
        // on to TryLoginLater instead of coming back here.
        LoginWithCustomID();
    };
    OnSigninError = [this] {
        // The stored token isn't deleted here, unlike after a refused login. CheckAccount deletes
        // it if the device's id turns out to lead to another club.
        mHasSignInFailed = true;
        LoginWithCustomID();
    };
    // A cancelled sign-in must not keep the game from starting.
    OnUserCancel = [this] {
        mHasSignInFailed = true;
        // Only the Facebook sign-in reports a cancel through this slot. With its token gone, the
        // second Login takes another way, so this doesn't go round in circles.
        SecureStorage::SetText(facebookToken, "Empty");
        Login();
    };
    switch (type) {
    case AccountType::Facebook:
        // The stored token only tells that Facebook was in use. The login itself takes the one
        // that has just been refreshed.
        OnFacebookTokenRefreshed = [this] { LoginWithFacebook(); };
        SignInWithFacebook();
        break;
    case AccountType::Google:
        OnGoogleSignedIn = [this] { LoginWithGoogle(); };
        SignInWithGoogle();
        break;
    case AccountType::Apple:
        OnAppleSignedIn = [this] { LoginWithApple(); };
        SignInWithApple();
        break;
    default:
        LoginWithCustomID();
    }
}

void PlayfabAccountManager::OnLogout() {
    DeleteStoredAccountToken(AccountType::Facebook);
    DeleteStoredAccountToken(AccountType::Apple);
    DeleteStoredAccountToken(AccountType::Google);
    Preferences::SetInt(loggedOut, 1);
    // No action that still waits for the old user may run after the logout.
    for (Action* slot :
         {&OnAccountLogin, &OnAccountLoginError, &OnAccountLink, &OnAccountLinkError,
          &OnFacebookTokenRefreshed, &OnGoogleSignedIn, &OnAppleSignedIn, &OnSigninError, &OnUserCancel})
        *slot = nullptr;
    mIsLoggedIn = mIsPreRegisteredUser = false;
    mMigrationCheck = MigrationCheck::None;
    facebookInfo.ResetInfo();
}

void PlayfabAccountManager::DeleteStoredAccountToken(AccountType inType) {
    SocialSignIn& kit = SocialSignIn::Get();
    switch (inType) {
    case AccountType::Google:
        Preferences::Delete(googleMarker);
        break;
    case AccountType::Apple:
        SecureStorage::Delete(appleToken);
        break;
    case AccountType::Facebook:
        // Facebook keeps a session of its own. If it stayed open, the next sign-in would go
        // straight to refreshing its token, without asking the user.
        if (kit.IsFacebookInitialised() && kit.IsFacebookLoggedIn()) kit.LogOutOfFacebook();
        SecureStorage::Delete(facebookToken);
        break;
    case AccountType::None:
    case AccountType::CustomID:
        break;
    }
}

// The providers

void PlayfabAccountManager::SignInWithFacebook() {
    if (SocialSignIn::Get().IsFacebookInitialised()) return SignInWithReadyFacebook();
    Log::Info("Initializing Facebook");
    // Callbacks in this class hold a Ref and test it, since the manager may be gone when the
    // answer comes.
    SocialSignIn::Get().InitialiseFacebook([self = Ref(this)] {
        if (self) self->SignInWithReadyFacebook();
    });
}

void PlayfabAccountManager::SignInWithReadyFacebook() {
    Log::Info("Logging in with facebook!");
    // An open session needs no dialog, just a fresh token.
    if (SocialSignIn::Get().IsFacebookLoggedIn()) return RefreshFacebookToken();
    SocialSignIn::Get().LogInWithFacebook("user_friends",
                                          [self = Ref(this)](const SocialSignIn::Result& result) {
                                              if (!self) return;
                                              if (result.isCancelled) {
                                                  Log::Info("Initial facebook login Canceled");
                                                  Call(self->OnUserCancel);
                                              } else if (result.error.empty()) {
                                                  Log::Info("Initial facebook login Successful");
                                                  self->RefreshFacebookToken();
                                              } else {
                                                  Log::Info("Could not login to facebook. " + result.error);
                                                  // From the title screen the error goes to the
                                                  // caller. At the start the token is dropped, so that
                                                  // the new Login picks another way in.
                                                  if (self->mLoginType == LoginType::Single)
                                                      return Call(self->OnSigninError);
                                                  self->mHasSignInFailed = true;
                                                  SecureStorage::SetText(facebookToken, "Empty");
                                                  self->Login();
                                              }
                                          });
}

void PlayfabAccountManager::RefreshFacebookToken() {
    SocialSignIn::Get().RefreshFacebookToken([self = Ref(this)](const SocialSignIn::Result& result) {
        if (!self) return;
        if (!result.token.empty() && !result.isCancelled) {
            // Stored before the slot is called, so the next start finds that Facebook is in use.
            SecureStorage::SetText(facebookToken, SocialSignIn::Get().FacebookToken());
            Call(self->OnFacebookTokenRefreshed);
        } else {
            Log::Info("Error: Failed to Refresh Token " +
                      (result.error.empty() ? Localisation::Localise(signInFailedText) : result.error));
            Call(self->OnSigninError);
        }
    });
}

void PlayfabAccountManager::SignInWithGoogle() {
    SocialSignIn::Get().SignInWithGoogle([self = Ref(this)](const SocialSignIn::Result& result) {
        if (!self) return;
        // Google and Apple treat a cancel like an error, so both end in OnSigninError.
        if (!result.error.empty() || result.isCancelled) {
            Log::Info("Google Failed -> " + result.error);
            return Call(self->OnSigninError);
        }
        Log::Info("Google Signed In");
        // Just a mark, not a token: RequestGoogleCode gets a code when one is needed.
        Preferences::SetText(googleMarker, "True");
        Call(self->OnGoogleSignedIn);
    });
}

void PlayfabAccountManager::SignInWithApple() {
    SocialSignIn::Get().SignInWithApple([self = Ref(this)](const SocialSignIn::Result& result) {
        if (!self) return;
        if (result.isCancelled) {
            Log::Info("Apple signin cancelled");
            Call(self->OnSigninError);
        } else if (!result.error.empty()) {
            Log::Info("Failed to Login to Sign In With Apple. Error: " + result.error);
            Call(self->OnSigninError);
        } else {
            // Must be stored before the slot is called, because LoginWithApple and LinkProvider
            // read the token from there.
            SecureStorage::SetText(appleToken, result.token);
            Call(self->OnAppleSignedIn);
        }
    });
}

// Signing in from the title screen

void PlayfabAccountManager::RecoverOrLinkAccount(AccountType inType, const SignIn& inSignIn) {
    // Login comes first: if the provider's account already has a club, the user goes to it. If the
    // login fails, the provider is linked to the account in use. Each error slot is emptied when
    // called, so the two can't take turns for ever.
    OnAccountLoginError = [this, inType] { LinkProvider(inType); };
    // By now both ways have failed. If the token stayed, the next start would try this provider
    // again.
    OnAccountLinkError = [inType, onError = inSignIn.onError] {
        DeleteStoredAccountToken(inType);
        onError();
    };
    StartSignIn(inType, inSignIn, [this, inType] { LoginWithProvider(inType); });
}

// The other way round: links first, and if the backend refuses because the provider belongs to
// another account, logs in to that one.
void PlayfabAccountManager::LinkOrRecoverAccount(AccountType inType, const SignIn& inSignIn) {
    OnAccountLinkError = [this, inType] { LoginWithProvider(inType); };
    OnAccountLoginError = [inType, onError = inSignIn.onError] {
        DeleteStoredAccountToken(inType);
        onError();
    };
    StartSignIn(inType, inSignIn, [this, inType] { LinkProvider(inType); });
}

// Like LinkOrRecoverAccount, but a refused link asks the user first, because the login would take
// them away from their present club.
void PlayfabAccountManager::AttemptLinkOrOfferLogin(AccountType inType, const LinkAttempt& inAttempt) {
    OnAccountLinkError = [this, inType, onDenied = inAttempt.onLoginDenied] {
        mServices.offerLogin([this, inType] { LoginWithProvider(inType); },
                             [inType, onDenied] {
                                 // The user stays with the present account, so the next start
                                 // mustn't sign in with this provider.
                                 DeleteStoredAccountToken(inType);
                                 onDenied();
                             });
    };
    OnAccountLoginError = inAttempt.onLoginError;
    // Runs after a link only. A login that the user has accepted ends in onLoginAccepted instead.
    auto onLink = [this, inType, onSuccess = inAttempt.onLinkSuccess] {
        onSuccess();
        if (inType == AccountType::Facebook) GetFacebookSignInBonus();
        mServices.onAccountLinked(NameOf(inType), clientPlayfabID);
    };
    StartSignIn(inType, {onLink, inAttempt.onLoginAccepted, inAttempt.onCancel},
                [this, inType] { LinkProvider(inType); });
}

void PlayfabAccountManager::ReloadIntoAccount() { App::instance->StartRoutine(ReloadWhenAtRest()); }

// The common part of the three ways above. They must have filled the error slots for link and
// login before this, since a sign-in leads on to one of the two.
void PlayfabAccountManager::StartSignIn(AccountType inType, const SignIn& inSignIn, Action inOnSignedIn) {
    mLoginType = LoginType::Single;
    // Written before the provider is asked. If the app is closed meanwhile, the next Login finds
    // the mark and deletes the provider's token. A successful login or link removes it.
    Preferences::SetText(undecidedSignIn, NameOf(inType));
    OnAccountLink = inSignIn.onLink;
    OnAccountLogin = inSignIn.onLogin;
    // The caller isn't told whether the user cancelled or the sign-in failed.
    OnSigninError = OnUserCancel = inSignIn.onError;
    if (inType == AccountType::Facebook) {
        OnFacebookTokenRefreshed = std::move(inOnSignedIn);
        SignInWithFacebook();
    } else if (inType == AccountType::Apple) {
        OnAppleSignedIn = std::move(inOnSignedIn);
        SignInWithApple();
    } else if (inType == AccountType::Google) {
        OnGoogleSignedIn = std::move(inOnSignedIn);
        SignInWithGoogle();
    }
}

void PlayfabAccountManager::LoginWithProvider(AccountType inType) {
    if (inType == AccountType::Facebook) return LoginWithFacebook();
    inType == AccountType::Apple ? LoginWithApple() : LoginWithGoogle();
}

void PlayfabAccountManager::LinkProvider(AccountType inType) {
    if (inType == AccountType::Facebook) return LinkWith(inType, SocialSignIn::Get().FacebookToken());
    if (inType == AccountType::Apple) return LinkWith(inType, SecureStorage::GetText(appleToken));
    // The lambda may use this without a test, because RequestGoogleCode tests its own Ref before
    // calling it.
    RequestGoogleCode(*this, [this, inType](const std::string& code) { LinkWith(inType, code); });
}

// The credential is taken by value, because the error callback keeps a copy to repeat the same
// request once the storage problem is solved.
void PlayfabAccountManager::LinkWith(AccountType inType, std::string inCredential) {
    BackendKit::Get().LinkAccount(
        {.provider = ToProvider(inType), .credential = inCredential},
        [self = Ref(this), inType] {
            if (!self) return;
            Log::Info(NameOf(inType) + " account linked");
            Preferences::Delete(undecidedSignIn);
            if (inType == AccountType::Facebook) self->RequestFacebookProfile();
            // Keeps the list right without asking the backend again, and free of duplicates if the
            // provider was listed already.
            if (inType != AccountType::CustomID && !self->IsAccountTypeLinked(inType))
                self->mLinkedAccountTypes.push_back(inType);
            CallAndForget(self->OnAccountLink);
        },
        [self = Ref(this), inType, inCredential](const PlayFabError& error) {
            if (!self) return;
            if (PlayfabUtilities::WaitForStorage(error, [=] {
                    if (self) self->LinkWith(inType, inCredential);
                }))
                return;
            // Only a refusal means that the provider's account is linked to somebody else.
            if (!PlayfabUtilities::ErrorCodeToRetry(error.code))
                return CallAndForget(self->OnAccountLinkError);
            // An error that is worth another try goes here instead of to OnAccountLinkError, whose
            // action may log the user in to a different club.
            Call(self->OnSigninError);
            PlayfabUtilities::OnErrorCallback(error);
        });
}

// The backend

void PlayfabAccountManager::LoginWithCustomID() {
    std::string id = GetCustomID();
    // Handled like a failed login, so that waiting for storage and trying again work here too.
    if (id.empty()) return OnLoginError(MakeIDError(), AccountType::CustomID);
    // This is the way in that asks for an account to be created. An unknown provider account has
    // to fail instead, since that failure is what leads RecoverOrLinkAccount to link it.
    LoginWith(AccountType::CustomID, id, true);
}

void PlayfabAccountManager::LoginWithFacebook() {
    LoginWith(AccountType::Facebook, SocialSignIn::Get().FacebookToken());
}

void PlayfabAccountManager::LoginWithGoogle() {
    // SignInWithGoogle must have set the mark before this.
    if (Preferences::GetText(googleMarker).empty()) {
        Preferences::Delete(googleMarker);
        throw std::logic_error("Code flow should never reach this if the token is invalid.");
    }
    RequestGoogleCode(*this, [this](const std::string& code) { LoginWith(AccountType::Google, code); });
}

void PlayfabAccountManager::LoginWithApple() {
    std::string token = SecureStorage::GetText(appleToken);
    // SignInWithApple must have stored the token before this.
    if (token.empty()) {
        SecureStorage::Delete(appleToken);
        throw std::logic_error("Code flow should never reach this if the token is invalid.");
    }
    LoginWith(AccountType::Apple, token);
}

// All ways in end here. The same request brings the title data and the profile, which OnLogin
// hands on.
void PlayfabAccountManager::LoginWith(AccountType inType, std::string inCredential, bool inCreateAccount) {
    LoginRequest request{.provider = ToProvider(inType),
                         .credential = std::move(inCredential),
                         .createAccount = inCreateAccount,
                         .titleDataKeys = TitleDataManager::GetAllTitleDataKeys(),
                         .profileConstraints = {.created = true,
                                                .displayName = true,
                                                .lastLogin = true,
                                                .locations = true,
                                                .pushNotificationRegistrations = true,
                                                .tags = true,
                                                .totalValueToDateInUSD = true}};
    Ref self = this;
    BackendKit::Get().Login(
        std::move(request),
        [self, inType](const LoginResult& result) {
            if (self) self->OnLogin(result, inType);
        },
        [self, inType](const PlayFabError& error) {
            if (self) self->OnLoginError(error, inType);
        });
}

void PlayfabAccountManager::OnLogin(const LoginResult& inResult, AccountType inType) {
    mAccountType = inType;
    mIsLoggedIn = true;
    Preferences::Delete(undecidedSignIn);
    // After failed attempts, the error dialog from TryLoginLater may still be open.
    if (std::exchange(mFailedLogins, 0) > 0) mServices.hideErrorDialog();
    // Comes before TakeRecords, so that onOtherAccount is called before the records of the new
    // account are taken.
    CheckAccount(inResult, inType);
    TakeRecords(inResult);
    playerEntityKey = inResult.entity;
    clientPlayfabID = inResult.playfabID;
    CrashReports::metadata["PlayfabID"] = clientPlayfabID;
    clientPlayfabSessionId = inResult.sessionTicket;
    // Needs clientPlayfabID, which it sends along.
    ReportLogin();
    TakeExperiments(inResult);
    mIsFirstLogin = inResult.newlyCreated;
    TakeProfile(inResult);
    RequestLinkedAccounts();
    if (inType == AccountType::Facebook && playerProfile) RequestFacebookProfile();
    // A login with the device's id keeps the mark, which CheckAccount may have set a moment ago.
    if (inType != AccountType::CustomID) Preferences::Delete(loggedOut);
    // Comes last, so that the action finds the records, ids and profile in place. The linked
    // accounts are still on their way.
    CallAndForget(OnAccountLogin);
}

// Compares the account with what this device remembers. The order counts: the deletion is read
// before SetDeletion clears it, and the last account before the new one replaces it.
void PlayfabAccountManager::CheckAccount(const LoginResult& inResult, AccountType inType) {
    // The device's id gets a new account only if the backend has none for it, so with a deletion
    // pending, the old one is gone.
    bool isDeleted = inResult.newlyCreated && GetDeletion() != Deletion::None;
    // The device's own account may also have been deleted while the user was signed in with another one.
    if (inResult.newlyCreated && !Preferences::Exists(deletionKey) && Preferences::Exists(hasDownloaded))
        Preferences::SetInt(careerMissing, 1);
    // The account has been deleted: what this device still has of it goes too.
    if (isDeleted && App::instance) {
        // The preference still holds the id of the deleted account here; it is replaced further
        // down.
        App::instance->highlightFileManager->Forget(Preferences::GetText(lastAccount));
        App::instance->analytics->SetConsent(false); // the next user is asked again
    }
    if (inResult.newlyCreated) SetDeletion(Deletion::None);
    std::string last = Preferences::GetText(lastAccount);
    // Taken out before the early return, so that one failure can't affect a later login.
    bool hasSignInFailed = std::exchange(mHasSignInFailed, false);
    if (last == inResult.playfabID) return;
    if (!last.empty()) {
        // A pending deletion belongs to the account being left. If it was requested for A and the
        // user logs in to B, A is noted: GetDeletion then gives None for B, and the request again
        // after a return to A. A further move to C leaves the note as it is.
        if (Preferences::Exists(deletionKey) && !Preferences::Exists(deletionAccount))
            Preferences::SetText(deletionAccount, last);
        mServices.onOtherAccount();
    }
    Preferences::SetText(lastAccount, inResult.playfabID);
    // The device's own account has another club than the one the user was signed in with, so the title screen
    // lets them choose. After a deletion there is nothing to choose from.
    if (hasSignInFailed && !isDeleted && inType == AccountType::CustomID && !last.empty()) {
        for (AccountType type : {AccountType::Facebook, AccountType::Apple, AccountType::Google})
            DeleteStoredAccountToken(type);
        Preferences::SetInt(loggedOut, 1);
    }
}

PlayfabAccountManager::Deletion PlayfabAccountManager::GetDeletion() {
    if (!Preferences::Exists(deletionKey)) return Deletion::None; // the home screen asks in each frame
    std::string account = Preferences::GetText(lastAccount);
    // Without a noted account, the default makes the deletion belong to the one in use.
    bool isOfOther = Preferences::GetText(deletionAccount, account) != account;
    return isOfOther ? Deletion::None : static_cast<Deletion>(Preferences::GetInt(deletionKey));
}
void PlayfabAccountManager::SetDeletion(Deletion inDeletion) {
    if (inDeletion == Deletion::None)
        Preferences::Delete(deletionKey);
    else
        Preferences::SetInt(deletionKey, Number(inDeletion));
    Preferences::Delete(deletionAccount); // it is the one in use
}

bool PlayfabAccountManager::IsCareerMissing() { return Preferences::Exists(careerMissing); }
void PlayfabAccountManager::ForgetMissingCareer() { Preferences::Delete(careerMissing); }

void PlayfabAccountManager::TakeRecords(const LoginResult& inResult) {
    // Nothing of a former account may remain among the new records, so clearing comes first.
    mUserData.ClearUserData();
    mTitleData.ParseUserData(inResult.titleData);
    mUserData.ResetRetrievedDataCount();
    mUserData.ParseUserData(inResult.userData);
    mUserData.ParseUserVirtualCurrency(inResult.virtualCurrency);
}

void PlayfabAccountManager::ReportLogin() {
    // Written before the consent is checked, because CheckAccount needs this mark in any case.
    Preferences::SetText(hasDownloaded, "TRUE");
    if (!AnalyticsManager::HasConsent()) return;
    // Reported once, at the first login with consent, which may come long after the first login.
    if (!Preferences::Exists(hasReportedDownload)) {
        Preferences::SetText(hasReportedDownload, "TRUE");
        mServices.sendAnalyticsEvent("Download", {});
    }
    mServices.sendAnalyticsEvent("UserLogin", {{"PlayfabID", clientPlayfabID}});
    mServices.sendAnalyticsEvent("SessionStart", {});
}

void PlayfabAccountManager::TakeExperiments(const LoginResult& inResult) {
    // An override from an earlier login mustn't outlast its experiment.
    storeOverride.clear();
    mTreatmentAssignment = inResult.treatmentAssignment;
    if (!mTreatmentAssignment) return;
    for (const auto& variable : mTreatmentAssignment->variables)
        if (variable.name == "StoreOverride") storeOverride = variable.value;
}

void PlayfabAccountManager::TakeProfile(const LoginResult& inResult) {
    playerProfile = inResult.playerProfile;
    mIsSetupForPushNotifications = playerProfile && playerProfile->hasPushNotificationRegistration;
    if (!playerProfile) return;
    // Searches within the tag because PlayFab puts a prefix before the name. The flag is only ever
    // set here, and OnLogout clears it.
    for (const std::string& tag : playerProfile->tags)
        if (tag.find("PreReg_True") != std::string::npos) mIsPreRegisteredUser = true;
    CrashReports::metadata["TotalValue"] = std::to_string(playerProfile->totalValueToDateInUSD.value_or(0));
}

void PlayfabAccountManager::RequestLinkedAccounts() {
    BackendKit::Get().GetLinkedAccounts(
        [self = Ref(this)](const std::vector<LoginProvider>& providers) {
            if (!self) return;
            // The whole list is replaced, so nothing of another account stays. After an error, the
            // old list is kept.
            self->mLinkedAccountTypes.clear();
            for (AccountType type : {AccountType::Facebook, AccountType::Apple, AccountType::Google})
                if (std::ranges::count(providers, ToProvider(type)))
                    self->mLinkedAccountTypes.push_back(type);
        },
        nullptr);
}

// Tries the remedies in turn: waiting for storage, then the action in the slot, then, at the start
// of the game only, another attempt later. In a single sign-in with an empty slot, nothing more
// happens here.
void PlayfabAccountManager::OnLoginError(const PlayFabError& inError, AccountType inType) {
    bool isProvider = inType != AccountType::CustomID;
    Log::Info(isProvider ? "Playfab " + NameOf(inType) + " Login Error - " + NameOf(inError.code) + ": " +
                               inError.Report()
                         : NameOf(inType) + " Login Error: " + inError.Report());
    if (inType == AccountType::Facebook || inType == AccountType::Apple) mServices.hideLoadingDialog();
    // Tries the same way again, so that a user who has chosen another career isn't taken back to the old one.
    auto again = [self = Ref(this), inType] {
        if (!self) return;
        if (inType == AccountType::Facebook) return self->LoginWithFacebook();
        if (inType == AccountType::Google) return self->LoginWithGoogle();
        if (inType == AccountType::Apple) return self->LoginWithApple();
        self->LoginWithCustomID();
    };
    // Comes before the slot, because a storage problem says nothing about the account, while the
    // slot's action may delete the token or link the provider.
    if (PlayfabUtilities::WaitForStorage(inError, again)) return;
    if (OnAccountLoginError)
        CallAndForget(OnAccountLoginError);
    else if (mLoginType == LoginType::Cascade)
        TryLoginLater(inError);
}

// Nothing else is left to try at the start, and without a login there is no game.
void PlayfabAccountManager::TryLoginLater(const PlayFabError& inError) {
    // Only the first failure in a row shows an error. The waits grow from 2 to 4 to 6 seconds and
    // stay at 30 from the fifteenth failure on.
    if (mFailedLogins++ == 0) PlayfabUtilities::OnErrorCallback(inError);
    constexpr int longestWait = 30; // seconds
    auto wait = static_cast<float>(std::min(2 * mFailedLogins, longestWait));
    PlayfabFunctionUtilities::services.host->StartRoutine(LoginLater(this, wait));
}

// Properties of the account

bool PlayfabAccountManager::IsAccountTypeLinked(AccountType inType) const {
    return std::ranges::count(mLinkedAccountTypes, inType) > 0;
}

bool PlayfabAccountManager::IsPreRegisteredUser() const {
    return DebugUtility::testingPreRegisterUser || mIsPreRegisteredUser;
}

std::string PlayfabAccountManager::ExperimentVariants() const {
    return mTreatmentAssignment ? Text::Join(mTreatmentAssignment->variants, " | ") : "";
}

std::string PlayfabAccountManager::ExperimentVariables() const {
    std::vector<std::string> texts;
    if (mTreatmentAssignment)
        for (const auto& variable : mTreatmentAssignment->variables)
            texts.push_back(variable.name + ":" + variable.value);
    // Two variables give a text such as StoreOverride:B | Other:1, and no experiment gives an
    // empty one.
    return Text::Join(texts, " | ");
}

// Bringing along a club from a former backend

void PlayfabAccountManager::CheckMigrationStatus() {
    // Repeated calls ask the backend only once. Each way out sets Done, except the one through a
    // reload, after which Login changes Running back to None.
    if (mMigrationCheck != MigrationCheck::None) return;
    mMigrationCheck = MigrationCheck::Running;
    auto finish = [self = Ref(this)] {
        if (self) self->mMigrationCheck = MigrationCheck::Done;
    };
    // The former club is looked up by the device's id, so there is nothing to ask for a user who
    // has signed in with a provider.
    if (mAccountType != AccountType::CustomID) return finish();
    PlayFabInterfaces::RequestCanMigrateAccount request;
    request.customId = GetCustomID();
    PlayfabFunctionUtilities::Execute(
        AzureFunction::CanMigrateAccountAcrossTitles, request,
        [=, self = Ref(this)](const ExecuteFunctionResult& result) {
            auto answer = FromJsonText<PlayFabInterfaces::CanMigrateAccountResult>(result.functionResult,
                                                                                   JsonForm::Plain);
            // An unreadable answer counts as no, so the user can go on with a new club.
            if (!self || !answer || !answer->canMigrate) return finish();
            ForgetMissingCareer(); // it has been found
            // The check stays Running while the user decides, and ProcessMigrationChoice ends it.
            self->mServices.offerMigration(answer->sourcePlayfabID,
                                           [self](const std::string& id, bool shouldMigrate) {
                                               if (self) self->ProcessMigrationChoice(id, shouldMigrate);
                                           });
        },
        [=](const PlayFabError&) { finish(); }); // a new club can be founded without it
}

void PlayfabAccountManager::ProcessMigrationChoice(const std::string& inSourceID, bool shouldMigrate) {
    PlayFabInterfaces::RequestProcessMigrationChoice request;
    request.playfabIdToCopy = inSourceID;
    request.shouldMigrate = shouldMigrate;
    // The function that hides the dialog is copied, so the dialog closes even if the manager has
    // gone.
    auto finish = [self = Ref(this), hide = mServices.hideLoadingDialog] {
        hide();
        if (self) self->mMigrationCheck = MigrationCheck::Done;
    };
    mServices.showLoadingDialog();
    PlayfabFunctionUtilities::Execute(
        AzureFunction::ProcessMigrationChoice, request,
        [=, self = Ref(this)](const ExecuteFunctionResult& result) {
            auto answer = FromJsonText<PlayFabInterfaces::MigrationChoiceProcessedResult>(
                result.functionResult, JsonForm::Plain);
            // Without a restart the user simply goes on with the present account.
            if (!answer || !answer->shouldRestart) return finish();
            // Highlights are filed under the account's id, so those of the former account have to
            // take on the present one's.
            if (self && shouldMigrate)
                App::instance->highlightFileManager->Rename(inSourceID, self->clientPlayfabID);
            // No new career may begin before the reload.
            App::instance->clientVersionManager->OnNewGame();
            // finish isn't called on this path: the loading dialog stays, and the check is still
            // Running until the reload.
            ReloadIntoAccount();
        },
        [=](const PlayFabError& error) {
            finish();
            PlayfabUtilities::OnErrorCallback(error);
        });
}

void PlayfabAccountManager::GetFacebookSignInBonus() {
    // The flag spares the backend a request for a bonus the user already has.
    if (!Game::IsActive() || Game::instance->player->GetTeam()->data->playerUserData->facebookBonusGained)
        return;
    PlayfabFunctionUtilities::Execute(
        AzureFunction::GetSignInFacebookBonus, [](const ExecuteFunctionResult& result) {
            auto answer = FromJsonText<PlayFabInterfaces::FacebookSignInBonusResult>(result.functionResult,
                                                                                     JsonForm::Plain);
            // Tested again, because the career may have been left while the request was under way.
            if (!answer || !answer->financeResult || !Game::IsActive()) return;
            // Set here as well, so that linking again in this session doesn't send a second
            // request.
            Game::instance->player->GetTeam()->data->playerUserData->facebookBonusGained = true;
            Game::instance->financesManager->ParseResult(*answer->financeResult);
        });
}

// Personal data

void PlayfabAccountManager::RequestExportData(const std::string& inEmailAddress, Action inOnComplete) {
    RequestPersonalData(AzureFunction::GDPR_ExportAccount, inEmailAddress, std::move(inOnComplete));
}
// Stored first: a user who closes the game now is asked at the next start whether to go on.
void PlayfabAccountManager::RequestDeleteAccount(const std::string& inEmailAddress, Action inOnComplete) {
    SetDeletion(Deletion::Requested);
    RequestPersonalData(AzureFunction::GDPR_DeleteAccount, inEmailAddress, std::move(inOnComplete));
}

// First stores the address as the account's contact email, and runs the function only once that
// has worked. An error in either step ends in the same onError.
void PlayfabAccountManager::RequestPersonalData(AzureFunction inFunction, const std::string& inEmailAddress,
                                                Action inOnComplete) {
    auto onError = [=, self = Ref(this), hide = mServices.hideLoadingDialog](const PlayFabError& error) {
        hide();
        // Starts again from the address. The mark of a deletion stays meanwhile, since the user
        // still wants it.
        if (PlayfabUtilities::WaitForStorage(error, [=] {
                if (self) self->RequestPersonalData(inFunction, inEmailAddress, inOnComplete);
            }))
            return;
        // The request has failed, so the mark goes, or the next start would ask whether to go on
        // with it.
        if (inFunction == AzureFunction::GDPR_DeleteAccount) SetDeletion(Deletion::None);
        PlayfabUtilities::OnErrorCallback(error);
    };
    auto onDone = [hide = mServices.hideLoadingDialog, inOnComplete](const ExecuteFunctionResult&) {
        // The mark of a deletion stays after success, and CheckAccount clears it when the device
        // gets a new account.
        hide();
        Call(inOnComplete);
    };
    mServices.showLoadingDialog();
    BackendKit::Get().AddOrUpdateContactEmail(
        inEmailAddress, [=] { PlayfabFunctionUtilities::Execute(inFunction, onDone, onError); }, onError);
}

void PlayfabAccountManager::UpdateUserAvatarURL() {
    if (!Game::IsActive()) return;
    const auto& looks = Game::instance->player->GetTeam()->data->teamCustomisationUserData;
    if (!looks) return;
    // What is passed on is not a picture but the ids of the emblem and the kit, as JSON.
    PlayFabInterfaces::URLBadgeData badge{.emblemID = looks->selectedEmblemID,
                                          .kitID = looks->selectedKitStyleID};
    PlayfabUtilities::SetFullAvatarURL(clientPlayfabID, ToJsonText(badge, JsonForm::Plain));
}
