/*
 * Drives logins, account links and career recovery against a faked backend and a faked sign-in
 * kit. A test stores the marks of an earlier sign-in, sets what the kit and the backend answer,
 * lets frames pass, and compares the recorded login attempts and callbacks with what it expects.
 * The backend's handler notes each attempt before it accepts or refuses it, so the list shows the
 * order of the fallbacks too. Saved preferences and secrets carry over from one login to the next
 * within a test, so the steps of a test depend on their order.
 */
#include "backend/PlayfabAccountManager.h"

#include "backend/TitleDataManager.h"
#include "backend/UserDataManager.h"
#include "platform/base/Files.h"
#include "platform/base/Preferences.h"
#include "platform/device/SecureStorage.h"
#include "platform/kits/SocialSignIn.h"
#include "tests/backend/BackendFixture.h"

#include <filesystem>
#include <gmock/gmock.h>

using testing::ElementsAre;
using testing::IsEmpty;
using AccountType = PlayfabAccountManager::AccountType;

namespace {

// A user with accounts at Facebook and Google.
class FakeSignIn : public SocialSignIn {
public:
    // Login, refresh and the stored token all draw on this one result, so a test changes the three
    // together by assigning to it.
    Result facebook{.token = "fb"};
    // Shared by the sign-in and the request for a server code.
    Result google{.token = "once"};

    bool IsFacebookInitialised() const override { return true; }
    void LogInWithFacebook(const std::string&, OnResult inOnResult) override {
        // The member is read when the callback runs, not when the login is asked for, so a change
        // made before that frame still counts. The kit has to be alive until then.
        MainThread::Later([=, this] { inOnResult(facebook); });
    }
    void RefreshFacebookToken(OnResult inOnResult) override {
        MainThread::Later([=, this] { inOnResult(facebook); });
    }
    std::string FacebookToken() const override { return facebook.token; }
    void SignInWithGoogle(OnResult inOnResult) override {
        MainThread::Later([=, this] { inOnResult(google); });
    }
    void SignInWithApple(OnResult inOnResult) override {
        // Nothing of the kit is captured here: Apple's answer is fixed and a test can't make it
        // fail.
        MainThread::Later([=] { inOnResult({.token = "apple"}); });
    }
    void RequestGoogleServerCode(OnResult inOnResult) override {
        MainThread::Later([=, this] { inOnResult(google); });
    }
};

class PlayfabAccountManagerTest : public BackendFixture {
protected:
    // The members are initialised before this body runs, so the manager already exists when the
    // data folder changes and the handlers are set.
    PlayfabAccountManagerTest() {
        // Secrets are kept in a file in the data folder, so a folder of its own keeps a test's
        // tokens apart from those of other tests.
        Files::SetDataFolder(folder);
        for (const char* name :
             {"LastAccount", "LoggedOut", "AnalyticsConsent", "has_reported_download"}) // from the last test
            Preferences::Delete(name);
        // The attempt is noted before the refusal is thrown, so refused logins appear in the list
        // as well. A refused Google login followed by one with the device reads "Google",
        // "CustomID new".
        backend.onLogin = [this](const LoginRequest& request) {
            logins.push_back(NameOf(request.provider) + (request.createAccount ? " new" : ""));
            if (refused.contains(request.provider)) throw PlayFabError{PlayFabErrorCode::InvalidAccount};
            return account;
        };
        // The same two links are reported for whichever account is logged in.
        backend.onGetLinkedAccounts = [] {
            return std::vector{LoginProvider::CustomID, LoginProvider::Google};
        };
    }
    // The kit and the data folder are shared by the whole process, so both are put back for the
    // next test. The usual folder is restored before the temporary one is removed.
    ~PlayfabAccountManagerTest() override {
        SocialSignIn::Set(nullptr);
        Files::SetDataFolder(usualFolder);
        std::filesystem::remove_all(folder);
    }
    // The reference is taken before the pointer is moved away. The kit then belongs to
    // SocialSignIn, so the reference is good only while this kit stays installed.
    FakeSignIn& InstallSignIn() {
        auto kit = std::make_unique<FakeSignIn>();
        FakeSignIn& installed = *kit;
        SocialSignIn::Set(std::move(kit));
        return installed;
    }
    // Returns the attempts of this login alone, since the list is cleared first. Eight frames
    // leave time for a sign-in that fails or is refused and for the login that follows it.
    std::vector<std::string> Login() {
        logins.clear();
        manager.Login();
        Frames(8);
        return logins;
    }

    // Has to stay above the folder that is built from it, and is read before the constructor
    // switches the data folder.
    std::string usualFolder = Files::DataFolder();
    std::string folder = usualFolder + "/account";
    TitleDataManager titleData;
    UserDataManager userData{host, {}};
    std::vector<std::string> events;
    bool agrees = false; // whether the user agrees to log in with another account that has a career
    // Collects words in the order in which the callbacks come, so a missing, extra or misplaced
    // callback changes the text.
    std::string end;
    int accountChanges = 0;
    // Declared after the data managers it is given and after the members its services write to, so
    // that these exist before it and are destroyed after it.
    PlayfabAccountManager manager{
        userData,
        titleData,
        {.sendAnalyticsEvent = [this](auto& event, auto&) { events.push_back(event); },
         .offerLogin =
             [this](auto onConfirm, auto onCancel) {
                 end += "asked ";
                 // Answers within the call itself, as if the user had decided at once.
                 agrees ? onConfirm() : onCancel();
             },
         .onOtherAccount = [this] { accountChanges++; }}};
    // What the next successful login returns. It counts as newly created unless a test says
    // otherwise, even when the same ID comes back.
    LoginResult account{.playfabID = "AB12", .sessionTicket = "ticket", .newlyCreated = true};
    std::set<LoginProvider> refused;
    std::vector<std::string> logins;
};

}

// One login answer carries title data, user data, currency, profile and experiments, and each has
// to reach the object that serves it.
TEST_F(PlayfabAccountManagerTest, ANewDeviceGetsAnAccount) {
    account.titleData = {{"VersionData", "{}"}};
    account.userData = {{"NoticeVersionUserData", R"({"privacyVersion":3})"}};
    account.virtualCurrency = {{"MN", 25000}};
    account.playerProfile = PlayerProfileModel{.tags = {"title.PreReg_True_2"}};
    // The same variable comes twice to show the difference between the two readers below: the
    // store override takes the last value, "new", while the list of variables keeps both in their
    // order.
    account.treatmentAssignment =
        TreatmentAssignment{{"a", "b"}, {{"StoreOverride", "old"}, {"Speed", "2"}, {"StoreOverride", "new"}}};
    EXPECT_EQ(manager.ExperimentVariables(), "");
    bool wentOn = false;
    // The state is read inside the callback, which proves that the manager is already logged in
    // when it calls.
    manager.OnAccountLogin = [&] { wentOn = manager.IsLoggedIn(); };

    EXPECT_THAT(Login(), ElementsAre("CustomID new"));
    EXPECT_TRUE(wentOn);
    EXPECT_TRUE(manager.IsFirstLogin());
    EXPECT_EQ(manager.clientPlayfabID, "AB12");
    EXPECT_TRUE(titleData.IsReady());
    EXPECT_EQ(userData.GetData<NoticeVersionUserData>()->privacyVersion, 3);
    EXPECT_EQ(userData.GetVirtualCurrency("MN"), 25000);
    EXPECT_TRUE(manager.IsPreRegisteredUser());
    EXPECT_EQ(manager.storeOverride, "new");
    EXPECT_EQ(manager.ExperimentVariants(), "a | b");
    EXPECT_EQ(manager.ExperimentVariables(), "StoreOverride:old | Speed:2 | StoreOverride:new");
    EXPECT_TRUE(manager.IsAccountTypeLinked(AccountType::Google));
    // The backend does list the device's ID, but it doesn't count as a linked account.
    EXPECT_FALSE(manager.IsAccountTypeLinked(AccountType::CustomID));
    EXPECT_THAT(events, IsEmpty()); // the user hasn't been asked for consent to analytics yet
    // With consent given, reporting again sends the events that were held back during the login,
    // the download among them.
    Preferences::SetInt("AnalyticsConsent", 1);
    manager.ReportLogin();
    EXPECT_THAT(events, ElementsAre("Download", "UserLogin", "SessionStart"));

    EXPECT_FALSE(PlayfabAccountManager::IsCareerMissing());

    // The second login reports no new download. Its account is new again, so the former career is missing.
    Login();
    // Three events from before and two from this login; another download would make six.
    EXPECT_EQ(events.size(), 5u);
    EXPECT_TRUE(PlayfabAccountManager::IsCareerMissing());
}

// Marks of several providers can be stored at once. Facebook is tried before Google, and the
// device's own account comes last.
TEST_F(PlayfabAccountManagerTest, TheProviderThatWasUsedLast) {
    FakeSignIn& kit = InstallSignIn();
    SecureStorage::SetText("AccessToken", "fb");
    Preferences::SetText("SingInWithGoogle_Token", "True");
    Preferences::SetInt("LoggedOut", 1);
    EXPECT_THAT(Login(), ElementsAre("Facebook"));
    // A login through a provider takes back the mark that the user has logged out.
    EXPECT_FALSE(Preferences::Exists("LoggedOut"));

    const struct {
        const char* what;
        SocialSignIn::Result facebook;
    } cases[] = {{"a failure", {.error = "offline"}}, {"a refusal", {.isCancelled = true}}};
    for (auto& test : cases) {
        SCOPED_TRACE(test.what);
        // The failed sign-in of the pass before has overwritten the token, so it is stored again
        // to have Facebook tried first.
        SecureStorage::SetText("AccessToken", "fb");
        kit.facebook = test.facebook;
        EXPECT_THAT(Login(), ElementsAre("Google"));
        // The token is replaced by the word "Empty" rather than removed, so code that reads it has
        // to treat that word as no token.
        EXPECT_EQ(SecureStorage::GetText("AccessToken"), "Empty");
    }

    // An account that the backend doesn't know is tried only once.
    refused = {LoginProvider::Google};
    // The refusal also removes Google's mark, so the next login goes straight to the device's
    // account.
    EXPECT_THAT(Login(), ElementsAre("Google", "CustomID new"));
    EXPECT_FALSE(Preferences::Exists("SingInWithGoogle_Token"));
    refused = {LoginProvider::CustomID};
    // A refused device login is sent a second time, and no third follows within these frames.
    EXPECT_THAT(Login(), ElementsAre("CustomID new", "CustomID new"));

    refused.clear();
    // By now Facebook's token reads "Empty" and Google's mark is gone, which leaves Apple as the
    // one provider to try.
    SecureStorage::SetText("SingInWithApple_IdentityToken", "old");
    EXPECT_THAT(Login(), ElementsAre("Apple"));
}

// Both methods run through the same cases. At most one of login and link can succeed in each
// uncancelled case, so the end is the same whichever is tried first.
TEST_F(PlayfabAccountManagerTest, ACareerComesBackOrTheOneHereIsLinked) {
    FakeSignIn& kit = InstallSignIn();
    bool canLink = true;
    backend.onLinkAccount = [&](const LinkAccountRequest&) {
        if (!canLink) throw PlayFabError{PlayFabErrorCode::InvalidAccount};
    };
    const struct {
        const char* what;
        // The first says whether the backend accepts a login with the Google account, the second
        // whether it lets that account be linked to the career here.
        bool isKnown, canLink, isCancelled;
        const char* end;
    } cases[] = {{"it has a career", true, false, false, "login"},
                 {"it has none", false, true, false, "link"},
                 {"neither works", false, false, false, "error"},
                 {"the user cancels", true, true, true, "error"}};
    for (const auto& test : cases)
        for (auto signIn :
             {&PlayfabAccountManager::RecoverOrLinkAccount, &PlayfabAccountManager::LinkOrRecoverAccount}) {
            SCOPED_TRACE(test.what);
            refused.clear();
            if (!test.isKnown) refused = {LoginProvider::Google};
            canLink = test.canLink;
            kit.google.isCancelled = test.isCancelled;
            // Hides the fixture's member of that name. The callbacks hold a reference to it, so
            // the frames below have to run before this pass ends.
            std::string end;
            (manager.*signIn)(AccountType::Google, {.onLink = [&] { end += "link"; },
                                                    .onLogin = [&] { end += "login"; },
                                                    .onError = [&] { end += "error"; }});
            Frames(12);
            EXPECT_EQ(end, test.end);
        }
}

// Linking comes first. If the provider's account is taken, the user is asked, and only a yes leads
// to a login. For "he goes" the link is refused, "asked " is noted, the login succeeds, and the
// text ends as "asked accepted".
TEST_F(PlayfabAccountManagerTest, ACareerIsOnlyLeftForAnotherOneIfTheUserSaysSo) {
    FakeSignIn& kit = InstallSignIn();
    bool isTaken = false;
    backend.onLinkAccount = [&](const LinkAccountRequest&) {
        if (isTaken) throw PlayFabError{PlayFabErrorCode::InvalidAccount};
    };
    const struct {
        const char* what;
        bool isTaken, agrees, isCancelled, isKnown;
        const char* end;
    } cases[] = {{"it is free", false, false, false, true, "linked"},
                 {"he stays", true, false, false, true, "asked denied"},
                 {"he goes", true, true, false, true, "asked accepted"},
                 {"the login fails", true, true, false, false, "asked failed"},
                 {"he doesn't sign in", true, true, true, true, "cancelled"}};
    // In the last case the account is taken and the user would agree, yet he isn't asked: a
    // cancelled sign-in ends the attempt before any link is tried.
    for (const auto& test : cases) {
        SCOPED_TRACE(test.what);
        refused.clear();
        if (!test.isKnown) refused = {LoginProvider::Facebook};
        isTaken = test.isTaken;
        agrees = test.agrees;
        kit.facebook.isCancelled = test.isCancelled;
        end.clear();
        // Makes a callback that appends its word. The word is copied into it, as the callback runs
        // after this call has returned.
        auto note = [this](const char* word) { return [=, this] { end += word; }; };
        manager.AttemptLinkOrOfferLogin(AccountType::Facebook, {.onLinkSuccess = note("linked"),
                                                                .onLoginAccepted = note("accepted"),
                                                                .onLoginDenied = note("denied"),
                                                                .onLoginError = note("failed"),
                                                                .onCancel = note("cancelled")});
        Frames(12);
        EXPECT_EQ(end, test.end);
    }
}

// The switch to another account is broken off after each number of frames from 0 to 7. The next
// start may use Facebook only if the login had been reported as accepted.
TEST_F(PlayfabAccountManagerTest, WhoClosesTheGameOnTheWayToALinkHasHisOwnClubStill) {
    InstallSignIn();
    backend.onLinkAccount = [](const LinkAccountRequest&) {
        throw PlayFabError{PlayFabErrorCode::InvalidAccount};
    };
    // Nothing is cleared between the passes, so the numbers go upwards: a sign-in saved in a long
    // pass would still be found by a shorter one after it.
    for (int frames = 0; frames < 8; frames++) {
        bool isThere = false;
        {
            PlayfabAccountManager::Services agrees;
            agrees.offerLogin = [](auto onConfirm, auto) { onConfirm(); };
            // The end of this block destroys the manager with its requests still under way, which
            // stands for closing the game.
            PlayfabAccountManager closed(userData, titleData, agrees);
            closed.AttemptLinkOrOfferLogin(AccountType::Facebook,
                                           {.onLoginAccepted = [&] { isThere = true; }});
            Frames(frames);
        }
        // The last attempt counts, as it is the account in which the user ends up.
        EXPECT_EQ(Login().back(), isThere ? "Facebook" : "CustomID new") << frames;
    }
}

// When a provider fails, the device's account steps in. Whether the user is treated as logged out
// depends on whether its ID is that of the last login.
TEST_F(PlayfabAccountManagerTest, WhoseSignInHasFailedIsNotLedIntoAnotherClub) {
    FakeSignIn& kit = InstallSignIn();
    SecureStorage::SetText("AccessToken", "fb");
    // Makes AB12 the last account, with which the logins below are compared.
    Login();
    ASSERT_FALSE(Preferences::Exists("LoggedOut"));

    // The sign-in fails, and the device's own account turns out to be the same one,
    refused = {LoginProvider::Facebook};
    SecureStorage::SetText("AccessToken", "fb");
    Login();
    EXPECT_FALSE(Preferences::Exists("LoggedOut"));
    EXPECT_EQ(accountChanges, 0);
    // or another one.
    account.playfabID = "CD34";
    SecureStorage::SetText("AccessToken", "fb");
    Login();
    EXPECT_TRUE(Preferences::Exists("LoggedOut")) << "the title screen asks him";
    EXPECT_EQ(accountChanges, 1) << "pictures of the former club's grounds go";

    // The file that holds the sign-in is damaged.
    Preferences::Delete("LoggedOut");
    // The last login ended in CD34, so AB12 is now the other account.
    account.playfabID = "AB12";
    // Cut off in the middle, so no token can be read. Facebook is then not even tried, and the
    // device's login is the only one sent.
    EXPECT_TRUE(Files::Replace(folder + "/secrets.json", AsBytes("{\"AccessToken\":")));
    EXPECT_THAT(Login(), ElementsAre("CustomID new"));
    EXPECT_TRUE(Preferences::Exists("LoggedOut"));

    // The provider doesn't answer.
    Preferences::Delete("LoggedOut");
    account.playfabID = "CD34";
    SecureStorage::SetText("AccessToken", "fb");
    // An error from the kit ends the sign-in before the backend is asked, so no Facebook login is
    // recorded.
    kit.facebook = {.error = "offline"};
    EXPECT_THAT(Login(), ElementsAre("CustomID new"));
    EXPECT_TRUE(Preferences::Exists("LoggedOut"));
}

// A confirmed deletion belongs to the account in which it was confirmed: it is hidden while AB12
// is left for CD34 and shows again on the return.
TEST_F(PlayfabAccountManagerTest, AnAccountIsStillDeletedSoonAfterATimeInAnotherOne) {
    using Deletion = PlayfabAccountManager::Deletion;
    PlayfabAccountManager::ForgetMissingCareer(); // of the last test
    // Both accounts are to look like existing ones, or a login could count as a lost career.
    account.newlyCreated = false;
    Login();
    PlayfabAccountManager::SetDeletion(Deletion::Confirmed);
    account.playfabID = "CD34";
    Login();
    EXPECT_EQ(PlayfabAccountManager::GetDeletion(), Deletion::None);
    account.playfabID = "AB12";
    Login();
    EXPECT_EQ(PlayfabAccountManager::GetDeletion(), Deletion::Confirmed);

    // It is gone when the user comes back to it.
    account.playfabID = "CD34";
    Login();
    // AB12 no longer exists, so the device is given a new account. This would look like a missing
    // career if the deletion hadn't been confirmed.
    account = {.playfabID = "EF56", .newlyCreated = true};
    Login();
    EXPECT_FALSE(PlayfabAccountManager::IsCareerMissing()) << "they asked for it";
    EXPECT_EQ(PlayfabAccountManager::GetDeletion(), Deletion::None);
}

TEST_F(PlayfabAccountManagerTest, WithoutACodeOfGoogleNothingIsSaidAboutTheAccount) {
    FakeSignIn& kit = InstallSignIn();
    Preferences::SetText("SingInWithGoogle_Token", "True");
    // Neither a token, an error nor a cancellation. Unlike a refusal by the backend, this says
    // nothing about the account, so Google's mark must survive.
    kit.google = {}; // signed in, but the connection is lost before the code arrives
    EXPECT_THAT(Login(), ElementsAre("CustomID new"));
    EXPECT_TRUE(Preferences::Exists("SingInWithGoogle_Token")) << "it works again tomorrow";
}

// No kit is installed here, so the stored tokens can't be used. They are passed over but kept
// until the user logs out.
TEST_F(PlayfabAccountManagerTest, WithoutProvidersTheDeviceSignsIn) {
    SecureStorage::SetText("AccessToken", "fb");
    Preferences::SetText("SingInWithGoogle_Token", "True");
    EXPECT_THAT(Login(), ElementsAre("CustomID new"));
    EXPECT_TRUE(Preferences::Exists("SingInWithGoogle_Token"));

    manager.OnLogout();
    EXPECT_FALSE(manager.IsLoggedIn());
    EXPECT_EQ(Preferences::GetInt("LoggedOut"), 1);
    EXPECT_FALSE(Preferences::Exists("SingInWithGoogle_Token"));
    EXPECT_EQ(SecureStorage::GetText("AccessToken"), "");
    Login();
    // A login with the device's account leaves this mark in place, whereas one through Facebook
    // removes it.
    EXPECT_EQ(Preferences::GetInt("LoggedOut"), 1);
}
