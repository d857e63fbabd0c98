/*
 * Checks where a player's picture comes from, how long it is kept, and what linking and unlinking
 * a Facebook account change. A fake sign-in answers the questions to Facebook, and the fake
 * backend gives the profiles, whose avatar and count the test controls. Request asks the cache and
 * returns the name of the picture that arrives. The second test goes through the account manager,
 * since linking fills in the user's name and picture and a successful unlinking removes them.
 */
#include "backend/FacebookProfilePictureCache.h"

#include "backend/PlayfabAccountManager.h"
#include "backend/SaveData.h"
#include "club/Person.h"
#include "club/PlayerVAV.h"
#include "club/Team.h"
#include "club/TeamUserData.h"
#include "platform/draw/Picture.h"
#include "platform/kits/SocialSignIn.h"
#include "tests/app/AppFixture.h"
#include "ui/framework/Screens.h"
#include "ui/framework/UIColors.h"

using testing::ElementsAre;
using AccountType = PlayfabAccountManager::AccountType;

namespace {

// Plays a user who is signed in to Facebook.
class Facebook : public SocialSignIn {
public:
    static inline std::string lastName; // as JSON; empty if the user doesn't share it

    bool IsFacebookInitialised() const override { return true; }
    std::string FacebookToken() const override { return "token"; }
    void RefreshFacebookToken(OnResult inOnResult) override { inOnResult({.token = "token"}); }
    void LogOutOfFacebook() override {}
    // A question about the user gets the JSON of a person, and any other gets a picture of one
    // pixel. The reply comes later on the main thread, so a test must let frames pass before it
    // looks.
    void AskFacebook(const std::string& inQuery, std::function<void(const Reply&)> inOnReply) override {
        // lastName goes in as it is, so it has to bring its own leading comma.
        std::string person = R"({"id":"7","first_name":"Ann")" + lastName + "}";
        Bytes picture = EncodePng({1, 1, {0xFF204060}});
        Reply reply{.content = inQuery.starts_with("/me?") ? Bytes(person.begin(), person.end()) : picture};
        MainThread::Later([=] { inOnReply(reply); });
    }
};

class FacebookProfilePictureCacheTest : public AppFixture {
protected:
    FacebookProfilePictureCacheTest() {
        SocialSignIn::Set(std::make_unique<Facebook>());
        backend.onGetPlayerProfile = [this](const GetPlayerProfileRequest& request) {
            requests++;
            return PlayerProfileModel{.playfabID = request.playfabID, .avatarUrl = avatar};
        };
        // A refusal is an exception here; with canUnlink set, the call succeeds.
        backend.onUnlinkAccount = [this](LoginProvider) {
            if (!canUnlink) throw PlayFabError{PlayFabErrorCode::InvalidAccount};
        };
        backend.onLinkAccount = [](const LinkAccountRequest&) {};
    }
    ~FacebookProfilePictureCacheTest() override { SocialSignIn::Set(nullptr); }

    // Returns the name of the picture that arrives.
    std::string Request(const std::string& inKey) {
        std::string name;
        Account().facebookProfilePictureCache.RequestSprite(
            inKey, "", [&](const Sprite& picture) { name = picture.Name(); });
        // The name stays empty if no picture arrives within these frames.
        Frame(4);
        return name;
    }
    PlayfabAccountManager& Account() { return *app->playfabAccountManager; }

    std::string avatar;
    int requests = 0;
    bool canUnlink = false;
};

}

TEST_F(FacebookProfilePictureCacheTest, EachHasHisOwnPictureOrNone) {
    Start();
    ASSERT_TRUE(RunTo(UIManager::Screen::HomeScreen));
    FacebookProfilePictureCache& pictures = Account().facebookProfilePictureCache;
    const std::string unknown = UIColors::Instance().unknowFootballerSprite.Name();
    EXPECT_EQ(Request(""), unknown);
    // Starting the game may have asked for profiles too, so the count begins here.
    requests = 0;
    EXPECT_EQ(Request("ROVERS"), unknown);
    EXPECT_EQ(Request("ROVERS"), unknown);
    // That a player has no picture is remembered as well: the second request is answered from the
    // cache.
    EXPECT_EQ(requests, 1);
    // The avatar field can also hold a badge as JSON, which must not be taken for the address of a
    // picture.
    avatar = R"({"emblemID":1,"kitID":2})";
    EXPECT_EQ(Request("UNITED"), unknown) << "a badge is no picture";
    EXPECT_FALSE(pictures.Contains("UNITED"));

    pictures.Store("ROVERS", Sprite("another"));
    // Store doesn't replace an entry: the unknown picture was kept for ROVERS, so another is
    // ignored until Remove is called.
    EXPECT_EQ(Request("ROVERS"), unknown) << "the first one stays";
    pictures.Remove("ROVERS");
    EXPECT_FALSE(pictures.Contains("ROVERS"));
}

TEST_F(FacebookProfilePictureCacheTest, TheUsersOwnGoesWithTheLink) {
    Start();
    ASSERT_TRUE(RunTo(UIManager::Screen::HomeScreen));
    const FacebookProfilePictureCache& pictures = Account().facebookProfilePictureCache;
    // Linking asks Facebook for the person and the picture, which takes several frames.
    Account().AttemptLinkOrOfferLogin(AccountType::Facebook, {.onLinkSuccess = [] {}});
    Frame(6);
    EXPECT_EQ(Account().facebookInfo.firstName, "Ann");
    EXPECT_EQ(Account().facebookInfo.lastName, "Empty") << "it wasn't told";
    EXPECT_EQ(Request("PLAYER"), "PLAYER");

    // A reference to the team's own pointer, so the new Person below becomes the manager whose
    // name is updated.
    auto& manager = Game::instance->player->GetTeam()->data->teamUserData->manager;
    manager = std::make_shared<Person>();
    Account().UpdateUserName();
    Frame(4);
    // With a first name alone nothing is sent.
    EXPECT_EQ(std::ranges::count(calls, "RequestUserNameUpdate"), 0);
    Facebook::lastName = R"(,"last_name":"van der Berg")";
    // Linking again reads the person anew, this time with a last name.
    Account().AttemptLinkOrOfferLogin(AccountType::Facebook, {.onLinkSuccess = [] {}});
    Frame(6);
    for (int i = 0; i < 2; i++) {
        Account().UpdateUserName();
        // The spaces inside the last name become non-breaking ones, so the one plain space left
        // divides first name from last name.
        ASSERT_TRUE(RunUntil([&] { return manager->GetFullName() == "Ann van\u00A0der\u00A0Berg"; }));
    }
    EXPECT_EQ(std::ranges::count(calls, "RequestUserNameUpdate"), 1) << "he has that name already";

    Account().UnlinkFacebookAccount();
    Frame(4);
    EXPECT_TRUE(pictures.Contains("PLAYER")) << "the backend has refused";
    canUnlink = true;
    // Counted before the call, as a further login is the sign that the game has started over.
    int before = logins;
    Account().UnlinkFacebookAccount();
    ASSERT_TRUE(RunUntil([&] { return logins > before; })) << "the game begins anew";
    EXPECT_EQ(Account().facebookInfo.firstName, "Empty");
    // The picture goes together with the name once the backend has agreed.
    EXPECT_FALSE(Account().facebookProfilePictureCache.Contains("PLAYER"));
}
