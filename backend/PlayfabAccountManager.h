#pragma once
// The user's account: signs in at the start, with the device's id or a provider's account, and passes on what
// the login brings: title data, the career's records and the balances.

#include "backend/AzureFunctionName.h"
#include "backend/FacebookProfilePictureCache.h"
#include "data/FirstMatch.h"
#include "platform/base/Ref.h"
#include "platform/kits/backend/BackendKit.h"

#include <optional>

class TitleDataManager;
class UserDataManager;

// What the user is called on Facebook. "Empty" until that is known.
struct FacebookLocalData {
    std::string firstName = "Empty", lastName = "Empty";
    void ResetInfo() { *this = {}; }
};

class PlayfabAccountManager : public Referable {
public:
    CLASS_ENUM(AccountType, None, CustomID, Facebook, Apple, Google)
    // Cascade, at the start: if one way of logging in fails, the next is tried. Single, when the user signs
    // in: the failure is reported.
    CLASS_ENUM(LoginType, Cascade, Single)
    using Action = std::function<void()>;

    // Functions that the rest of the app provides.
    struct Services {
        using Data = std::map<std::string, std::string>;
        std::function<void(const std::string& event, const Data& data)> sendAnalyticsEvent =
            [](const std::string&, const Data&) {};
        Action showLoadingDialog = [] {};
        Action hideLoadingDialog = [] {};
        Action hideErrorDialog = [] {};
        // The provider's account has a career of its own: asks whether to switch to that one.
        std::function<void(Action onConfirm, Action onCancel)> offerLogin =
            [](const Action&, const Action& onCancel) { onCancel(); };
        std::function<void(const std::string& type, const std::string& playfabID)> onAccountLinked =
            [](const std::string&, const std::string&) {};
        Action onOtherAccount = [] {}; // the account isn't the last one that this device used
        // This device has a club on a former backend: asks whether to bring it along.
        std::function<void(const std::string& playfabID,
                           std::function<void(const std::string& playfabID, bool shouldMigrate)> onChoice)>
            offerMigration = [](const std::string& id, const auto& onChoice) { onChoice(id, false); };
    };

    PlayfabAccountManager(UserDataManager& inUserData, TitleDataManager& inTitleData, Services inServices);

    void Login(); // at the start: as the user who signed in last
    void LoginWithCustomID();
    void ReportLogin(); // to analytics, if the user has agreed to that; also the download, once
    void OnLogout();
    bool IsLoggedIn() const { return mIsLoggedIn; }

    // Sign in with the provider; each ends by calling one of the slots below.
    void SignInWithFacebook();
    void SignInWithGoogle();
    void SignInWithApple();
    // Log in to the backend with what the provider returned.
    void LoginWithFacebook();
    void LoginWithGoogle();
    void LoginWithApple();
    // From the title screen, with a provider's account: recovers the career linked to it, or links it to the
    // current account. The name says which is tried first.
    struct SignIn {
        Action onLink, onLogin;
        Action onError; // also if the user has cancelled
    };
    void RecoverOrLinkAccount(AccountType inType, const SignIn& inSignIn);
    void LinkOrRecoverAccount(AccountType inType, const SignIn& inSignIn);
    // From within a career, which is only left for another one if the user agrees.
    struct LinkAttempt {
        Action onLinkSuccess, onLoginAccepted;
        Action onLoginDenied, onLoginError, onCancel; // nothing has changed
    };
    void AttemptLinkOrOfferLogin(AccountType inType, const LinkAttempt& inAttempt);
    // Leaves the running career for that of the newly logged-in account, as soon as the app can reload.
    static void ReloadIntoAccount();
    // Forgets that the user has signed in with this provider.
    static void DeleteStoredAccountToken(AccountType inType);
    // After that, only the other ways of logging in lead to the career. The last one can't be unlinked.
    void UnlinkFacebookAccount();
    void UnlinkAppleAccount();
    void LinkAccountWithCustomId(); // this device
    void UnlinkCustomIdAccount();   // all devices

    // What happens after a sign-in: the code that starts one fills the slots it needs, and the answer calls
    // one of them. The first four are emptied when they are called.
    Action OnAccountLogin, OnAccountLoginError, OnAccountLink, OnAccountLinkError;
    Action OnFacebookTokenRefreshed, OnGoogleSignedIn, OnAppleSignedIn, OnSigninError, OnUserCancel;

    std::string clientPlayfabID;        // empty until the first login, like those below
    std::string clientPlayfabSessionId; // proves the login to the game server
    EntityKey playerEntityKey;
    std::optional<PlayerProfileModel> playerProfile;
    std::string storeOverride; // the store that an experiment gives this user; empty: the usual one

    // The clubs of the tutorial's match.
    static inline std::string tutorialLeagueHomeTeamID = FirstMatch::homeID;
    static inline std::string tutorialLeagueAwayTeamID = FirstMatch::awayID;

    AccountType GetAccountType() const { return mAccountType; }
    bool IsFirstLogin() const { return mIsFirstLogin; }
    // This device has been played on before, but the backend has no career for it. True until the user has
    // read the message.
    static bool IsCareerMissing();
    static void ForgetMissingCareer();
    static std::string GetCustomID();
    // Providers whose accounts are linked to this one.
    bool IsAccountTypeLinked(AccountType inType) const;
    bool IsAnyAccountTypeLinked() const { return !mLinkedAccountTypes.empty(); }
    // Registered before the game came out.
    bool IsPreRegisteredUser() const;

    // Before the first career: looks for a club of this device on a former backend. If there is one, the game
    // restarts once the user has chosen whether to bring it along.
    void CheckMigrationStatus();
    bool IsMigrationCheckComplete() const { return mMigrationCheck == MigrationCheck::Done; }

    // The reward for linking the career, given once.
    static void GetFacebookSignInBonus();

    // The data stored about the user: sent to them, or deleted after some days. The backend reports to the
    // address. The action is called once the backend has the request.
    void RequestExportData(const std::string& inEmailAddress, Action inOnComplete);
    void RequestDeleteAccount(const std::string& inEmailAddress, Action inOnComplete);
    // How far the deletion of the account has come, as remembered on this device.
    CLASS_ENUM(Deletion, None, Requested, Confirmed)
    static Deletion GetDeletion();
    static void SetDeletion(Deletion inDeletion);

    // Lets others see the emblem and the kit of the running career's club.
    void UpdateUserAvatarURL();

    // Who the user is on Facebook
    FacebookLocalData facebookInfo;
    FacebookProfilePictureCache facebookProfilePictureCache;
    void UpdateUserName(); // names the club's manager after the user
    // Passes on the picture of an unknown person if there is none at the address.
    void DownloadImage(const std::string& inPlayfabID, const std::string& inDownloadURL,
                       FacebookProfilePictureCache::OnPicture inCallback);

    void SetSetupForPushNotifications() { mIsSetupForPushNotifications = true; }

    // For analytics; empty without experiments.
    std::string ExperimentVariants() const;
    std::string ExperimentVariables() const;

private:
    void StartSignIn(AccountType inType, const SignIn& inSignIn, Action inOnSignedIn);
    void LoginWithProvider(AccountType inType);
    void LinkProvider(AccountType inType);
    void LinkWith(AccountType inType, std::string inCredential);
    void LoginWith(AccountType inType, std::string inCredential, bool inCreateAccount = false);
    void OnLogin(const LoginResult& inResult, AccountType inType);
    void OnLoginError(const PlayFabError& inError, AccountType inType);
    void TryLoginLater(const PlayFabError& inError);
    void CheckAccount(const LoginResult& inResult, AccountType inType);
    void ProcessMigrationChoice(const std::string& inSourceID, bool shouldMigrate);
    void RequestPersonalData(AzureFunction inFunction, const std::string& inEmailAddress,
                             Action inOnComplete);
    void TakeRecords(const LoginResult& inResult);
    void TakeExperiments(const LoginResult& inResult);
    void TakeProfile(const LoginResult& inResult);
    void RequestLinkedAccounts();
    void SignInWithReadyFacebook();
    void RefreshFacebookToken();
    void RequestFacebookProfile();
    void Unlink(AccountType inType, Action inOnUnlinked);

    UserDataManager& mUserData;
    TitleDataManager& mTitleData;
    Services mServices;

    AccountType mAccountType = AccountType::None;
    LoginType mLoginType = LoginType::Cascade;
    bool mIsLoggedIn = false;
    enum class MigrationCheck { None, Running, Done };
    MigrationCheck mMigrationCheck = MigrationCheck::None;
    bool mHasSignInFailed = false; // at this start
    int mFailedLogins = 0;         // in a row, after all ways in had been tried
    bool mIsFirstLogin = false;
    bool mIsPreRegisteredUser = false;
    bool mIsSetupForPushNotifications = false;
    std::vector<AccountType> mLinkedAccountTypes;
    std::optional<TreatmentAssignment> mTreatmentAssignment;
};
