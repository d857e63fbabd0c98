#pragma once
// The account that plays: signs in at the start, by the device's id or by a provider's account, and hands on
// what comes with it: title data, the career's records and the balances.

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
    // At the start a provider that fails gives way to the next one; what the user started is told of it.
    CLASS_ENUM(LoginType, Cascade, Single)
    using Action = std::function<void()>;

    // What others do for it.
    struct Services {
        using Data = std::map<std::string, std::string>;
        std::function<void(const std::string& event, const Data& data)> sendAnalyticsEvent =
            [](const std::string&, const Data&) {};
        Action showLoadingDialog = [] {};
        Action hideLoadingDialog = [] {};
        Action hideErrorDialog = [] {};
        // The provider's account has a career of its own: does he want to go on with that one?
        std::function<void(Action onConfirm, Action onCancel)> offerLogin =
            [](const Action&, const Action& onCancel) { onCancel(); };
        std::function<void(const std::string& type, const std::string& playfabID)> onAccountLinked =
            [](const std::string&, const std::string&) {};
        Action onOtherAccount = [] {}; // than the last one on this device
        // This device has a club elsewhere: does he want to bring it along?
        std::function<void(const std::string& playfabID,
                           std::function<void(const std::string& playfabID, bool shouldMigrate)> onChoice)>
            offerMigration = [](const std::string& id, const auto& onChoice) { onChoice(id, false); };
    };

    PlayfabAccountManager(UserDataManager& inUserData, TitleDataManager& inTitleData, Services inServices);

    void Login(); // at the start: as the user who signed in last
    void LoginWithCustomID();
    void ReportLogin(); // and the download, once; only to makers to whom the player lets it be told
    void OnLogout();
    bool IsLoggedIn() const { return mIsLoggedIn; }

    // Signing in there; each ends in one of the slots below.
    void SignInWithFacebook();
    void SignInWithGoogle();
    void SignInWithApple();
    // Signing in here with what the provider gave.
    void LoginWithFacebook();
    void LoginWithGoogle();
    void LoginWithApple();
    // From the title screen, with a provider's account. Either the career that hangs on it comes back, or it
    // is linked to the account that plays: which of the two is tried first is in the name.
    struct SignIn {
        Action onLink, onLogin;
        Action onError; // also if the user has cancelled
    };
    void RecoverOrLinkAccount(AccountType inType, const SignIn& inSignIn);
    void LinkOrRecoverAccount(AccountType inType, const SignIn& inSignIn);
    // From within a career, which is left for another one only if the user says so.
    struct LinkAttempt {
        Action onLinkSuccess, onLoginAccepted;
        Action onLoginDenied, onLoginError, onCancel; // nothing has changed
    };
    void AttemptLinkOrOfferLogin(AccountType inType, const LinkAttempt& inAttempt);
    // Leaves the career that runs for that of the account that has logged in, once the screens are at rest.
    static void ReloadIntoAccount();
    // Forgets that the user has signed in there.
    static void DeleteStoredAccountToken(AccountType inType);
    // From then on only the other ways lead to the career; the last one stays.
    void UnlinkFacebookAccount();
    void UnlinkAppleAccount();
    void LinkAccountWithCustomId(); // this device
    void UnlinkCustomIdAccount();   // all devices

    // How a sign-in goes on: who starts one fills the slots that he needs, and the answer calls one. The
    // first four are empty after that.
    Action OnAccountLogin, OnAccountLoginError, OnAccountLink, OnAccountLinkError;
    Action OnFacebookTokenRefreshed, OnGoogleSignedIn, OnAppleSignedIn, OnSigninError, OnUserCancel;

    std::string clientPlayfabID;        // empty until the first login, as the next ones
    std::string clientPlayfabSessionId; // proves the login to the game server
    EntityKey playerEntityKey;
    std::optional<PlayerProfileModel> playerProfile;
    std::string storeOverride; // the store that an experiment gives this user; empty: the usual one

    // The clubs of the tutorial's match.
    static inline std::string tutorialLeagueHomeTeamID = FirstMatch::homeID;
    static inline std::string tutorialLeagueAwayTeamID = FirstMatch::awayID;

    AccountType GetAccountType() const { return mAccountType; }
    bool IsFirstLogin() const { return mIsFirstLogin; }
    // This device has played before, but the backend knows nothing of it. Until the user has read it.
    static bool IsCareerMissing();
    static void ForgetMissingCareer();
    static std::string GetCustomID();
    // Providers whose accounts lead here.
    bool IsAccountTypeLinked(AccountType inType) const;
    bool IsAnyAccountTypeLinked() const { return !mLinkedAccountTypes.empty(); }
    // Before the game came out.
    bool IsPreRegisteredUser() const;

    // Before a first career: the user may have one where he has played until now. The game begins anew if he
    // brings it along.
    void CheckMigrationStatus();
    bool IsMigrationCheckComplete() const { return mMigrationCheck == MigrationCheck::Done; }

    // Once, for who has linked his career.
    static void GetFacebookSignInBonus();

    // What is stored about the user: he gets it, or it is deleted after some days. The address is where he
    // hears of it. The action follows once the backend has his wish.
    void RequestExportData(const std::string& inEmailAddress, Action inOnComplete);
    void RequestDeleteAccount(const std::string& inEmailAddress, Action inOnComplete);
    // How far a wish to delete the account has come, as this device remembers it.
    CLASS_ENUM(Deletion, None, Requested, Confirmed)
    static Deletion GetDeletion();
    static void SetDeletion(Deletion inDeletion);

    // Lets others see the emblem and the kit of the running career's club.
    void UpdateUserAvatarURL();

    // Who the user is on Facebook
    FacebookLocalData facebookInfo;
    FacebookProfilePictureCache facebookProfilePictureCache;
    void UpdateUserName(); // his manager gets his name
    // The picture of an unknown person, if there is none at the address.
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
