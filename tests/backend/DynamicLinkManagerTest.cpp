/*
 * Follows links and push messages from their arrival to the dialog that asks the user, in an app
 * that runs on a fake backend. Make has the link manager build a link, which the test hands to
 * OnDynamicLink; messages come from a source that the test fills. Questions then lets time pass,
 * and collects and closes the dialogs. Links can arrive before the home screen is reached and are
 * kept until the user can be asked, so the tests look at the dialogs after RunTo.
 */
#include "backend/DynamicLinkManager.h"

#include "backend/PlayfabUtilities.h"
#include "backend/PushNotificationManager.h"
#include "backend/ReceivedNotification.h"
#include "backend/SaveData.h"
#include "backend/TutorialUserData.h"
#include "backend/contract/AccountFunctions.h"
#include "club/Team.h"
#include "platform/base/Json.h"
#include "platform/base/Preferences.h"
#include "platform/kits/Messaging.h"
#include "platform/kits/ShortLinks.h"
#include "platform/ui/Label.h"
#include "tests/app/AppFixture.h"
#include "ui/competitions/friends/UIPushNotificationDialogBox.h"
#include "ui/dialogs/NotificationDialogs.h"
#include "ui/framework/GridList.h"
#include "ui/framework/Screens.h"
#include "ui/framework/UILoadingDialogBox.h"

#include <fmt/format.h>

using namespace DynamicLinkInterfaces;
using testing::ElementsAre;
using testing::IsEmpty;
using Kind = DynamicLinkManager::LinkMessageType;

namespace {

// Links and push messages lead to the same dialogs.
class DynamicLinkManagerTest : public AppFixture {
protected:
    DynamicLinkManagerTest() {
        backend.onAddFriend = [this](const std::string& id) {
            newFriends.push_back(id);
            return false;
        };
        backend.onGetPlayerTags = [](const std::string&) {
            return std::vector<std::string>{"Language_French"};
        };
        backend.onGetPlayerProfile = [](const GetPlayerProfileRequest& request) {
            // An unknown sender makes the profile request fail, as a link with a made-up player
            // would.
            if (request.playfabID == "NOBODY") throw PlayFabError{PlayFabErrorCode::PlayerNotInGame};
            return PlayerProfileModel{.playfabID = request.playfabID, .displayName = "Rovers"};
        };
    }
    // The source is shared by the program and holds a lambda that refers to a test's locals.
    ~DynamicLinkManagerTest() override { Messaging::source = nullptr; }

    // The link comes through a callback some frames later. If none is made, the result is an empty
    // string.
    template <class Link> std::string Make(Kind inKind, Link inLink) {
        std::string made;
        app->dynamyLinkManager->CreateLink(inKind, inLink, [&](const std::string& link) { made = link; });
        Frame(2);
        return made;
    }
    UIPushNotificationDialogBox* Dialog() const {
        return UIManager::instance->dialogBoxManager->GetDialog<UIPushNotificationDialogBox>();
    }
    // The headers of the questions that appear, one after the other; each is declined.
    std::vector<std::string> Questions() {
        std::vector<std::string> headers;
        // Twelve rounds cover about 13 seconds. A round without a dialog is passed over and
        // doesn't end the search, because the next question may need longer to appear.
        for (int second = 0; second < 12; second++) {
            Wait(TimeSpan::Seconds(1.1));
            Frame(3);
            if (!Dialog()->IsShown()) continue;
            headers.push_back(Dialog()->titleText->Text());
            Dialog()->OnCloseButton();
        }
        return headers;
    }

    std::vector<std::string> newFriends;
};

}

TEST_F(DynamicLinkManagerTest, ALinkWaitsForACareerAndThenAsks) {
    Start();
    MatchInviteLink invite;
    invite.PF_id = "ROVERS";
    // These characters have a meaning of their own in links or in JSON, so the link holds together
    // only if they are encoded.
    invite.L_ID = "50% / a+b \"&";
    const std::string match = Make(Kind::MatchInviteLink, invite);
    UpdateReminderLink update;
    update.PF_id = "ROVERS";
    // The link is cut out of a shared text: the words before it and the line break after it don't
    // belong to it.
    EXPECT_EQ(DynamicLinkManager::FindLink("Play with me! " + match + "\nAnn"), match);
    EXPECT_EQ(DynamicLinkManager::FindLink("https://elsewhere.example/play/type/5"), "");
    DynamicLinkManager::OnDynamicLink(match);
    // This and the next two are broken in different ways: an unknown type, a type that is no
    // number, and type and data in the wrong order. None of them may lead to a question or keep
    // the valid links from theirs.
    DynamicLinkManager::OnDynamicLink("https://gorvane.example/play/type/9/data/%7B%7D");
    DynamicLinkManager::OnDynamicLink("https://gorvane.example/play/type/x/data/nonsense");
    DynamicLinkManager::OnDynamicLink("https://gorvane.example/play/data/%7B%7D/type/5");
    DynamicLinkManager::OnDynamicLink(Make(Kind::UpdateReminder, update));
    ASSERT_TRUE(RunTo(UIManager::Screen::HomeScreen));
    // Two valid links went in, one before and one after the broken ones. Which is asked first
    // doesn't matter here.
    EXPECT_THAT(Questions(), testing::UnorderedElementsAre("Match invitation", "New version"));
    EXPECT_TRUE(HasLogged("Received dynamic link " + match));
}

TEST_F(DynamicLinkManagerTest, AForgedLinkAsksNothing) {
    Start();
    ASSERT_TRUE(RunTo(UIManager::Screen::HomeScreen));
    MatchInviteLink match;
    match.PF_id = "ROVERS";
    // The first two are no values of the enum at all; the others exist, but a league match is
    // nothing to invite a friend to.
    for (MatchType type :
         {MatchType(99), MatchType(-1), MatchType::CareerLeagueMatch, MatchType::EliteLeagueMatch}) {
        match.M_T = type;
        DynamicLinkManager::OnDynamicLink(Make(Kind::MatchInviteLink, match));
    }
    InviteFriendToLeagueLink tournament;
    tournament.PF_id = "ROVERS";
    // This one has no tournament ID. The next has an ID, but a cup format that is out of range.
    DynamicLinkManager::OnDynamicLink(Make(Kind::FriendLeagueInvite, tournament));
    tournament.T_ID = "Cup";
    tournament.cF = CupFormat(7);
    DynamicLinkManager::OnDynamicLink(Make(Kind::FriendLeagueInvite, tournament));
    // One sender is unknown to the backend and the other is missing from the link.
    for (const char* sender : {"NOBODY", ""}) {
        ChallengeFriendLink challenge;
        challenge.PF_id = sender;
        DynamicLinkManager::OnDynamicLink(Make(Kind::ChallengeFriend, challenge));
    }
    EXPECT_THAT(Questions(), IsEmpty());
}

TEST_F(DynamicLinkManagerTest, ATournamentWaitsUntilANewUserIsPastTheTutorial) {
    Start();
    ASSERT_TRUE(RunTo(UIManager::Screen::HomeScreen));
    TutorialUserData& tutorial = *BaseGameManager::GetTeam().data->tutorialUserData;
    // Both are needed to make the user look new: the tutorial isn't finished, and no branch of it
    // is done.
    tutorial.isFinished = false;
    tutorial.completedBranchIDs.clear();
    InviteFriendToLeagueLink tournament;
    tournament.PF_id = "ROVERS";
    tournament.T_ID = "Cup";
    DynamicLinkManager::OnDynamicLink(Make(Kind::FriendLeagueInvite, tournament));
    // The link isn't lost here. It has to wait, and the questions after the reload show that it
    // did.
    EXPECT_THAT(Questions(), IsEmpty());
    ASSERT_TRUE(app->TryReloadGame()); // as after a long absence; the stored tutorial is complete
    ASSERT_TRUE(RunTo(UIManager::Screen::HomeScreen));
    EXPECT_THAT(Questions(), ElementsAre("Tournament invitation"));
    app->dynamyLinkManager->OnStart(); // as when the game is started again before the user has answered
    ASSERT_TRUE(app->TryReloadGame());
    ASSERT_TRUE(RunTo(UIManager::Screen::HomeScreen));
    EXPECT_THAT(Questions(), ElementsAre("Tournament invitation"));
    app->dynamyLinkManager->OnStart();
    // The first OnStart brought the link back although its dialog had been closed. This one finds
    // nothing more, so a kept link returns once.
    EXPECT_THAT(Questions(), IsEmpty()) << "the link is only kept during the tutorial";
}

TEST_F(DynamicLinkManagerTest, OneLinkIsMadeAtATime) {
    Start();
    ASSERT_TRUE(RunTo(UIManager::Screen::HomeScreen));
    const struct {
        const char* what;
        ShortLinks::Behaviour service;
        int made;
    } cases[] = {{"it can't be reached", ShortLinks::Behaviour::Fails, 0},
                 {"it gives up", ShortLinks::Behaviour::Cancels, 0},
                 {"it works", ShortLinks::Behaviour::Makes, 1}};
    for (const auto& test : cases) {
        // The short link service is told through this preference how to behave in the case at
        // hand.
        Preferences::SetInt("Links", Number(test.service));
        int made = 0;
        // Both calls come before a frame has passed, so the second meets the first still under
        // way. When the service works, one callback runs, not two.
        for (int i = 0; i < 2; i++)
            app->dynamyLinkManager->CreateLink(Kind::AddFriend, AddFriendLink(),
                                               [&](const auto&) { made++; });
        EXPECT_TRUE(UIManager::instance->dialogBoxManager->GetDialog<UILoadingDialogBox>()->IsShown());
        Frame(3);
        EXPECT_EQ(made, test.made) << test.what;
        // The loading dialog has to go in each case, also when no link was made, or the user would
        // be stuck behind it.
        EXPECT_FALSE(UIManager::instance->dialogBoxManager->GetDialog<UILoadingDialogBox>()->IsShown());
        UIManager::instance->dialogBoxManager->CloseAll();
    }
}

TEST_F(DynamicLinkManagerTest, NobodyBefriendsHimself) {
    Start();
    ASSERT_TRUE(RunTo(UIManager::Screen::HomeScreen));
    calls.clear();
    AddFriendLink link;
    // The first is the user's own ID. It must neither reach the backend as a new friend nor cause
    // a push message.
    for (const char* sender : {"PLAYER", "ROVERS"}) {
        link.PF_id = sender;
        DynamicLinkManager::OnDynamicLink(Make(Kind::AddFriend, link));
        Frame(10);
    }
    EXPECT_THAT(newFriends, ElementsAre("ROVERS"));
    EXPECT_TRUE(RunUntil([&] { return std::ranges::count(calls, "SendPushNotification") == 1; }))
        << "he hears of it";
}

TEST_F(DynamicLinkManagerTest, AMessageIsCheckedAndShownOnce) {
    std::vector<Messaging::Message> box;
    // Each look at the source empties the box, so a message is handed over once unless the test
    // puts it in twice.
    Messaging::source = [&] { return std::exchange(box, {}); };
    backend.onRegisterForPushNotifications = [](const RegisterForPushNotificationsRequest&) {};
    Start();
    ASSERT_TRUE(RunTo(UIManager::Screen::HomeScreen));
    EXPECT_FALSE(app->pushNotifications->RequiresPushNotificationSetup());
    // Doubled braces stand for single ones in a format string. The field x is an extra one that
    // reading has to put up with.
    auto content = [](const char* target, const char* sender = "ROVERS") {
        return fmt::format(R"({{"senderPlayfabID":"{}","targetPlayfabID":"{}","description":"Hello","x":1}})",
                           sender, target);
    };
    // Message 1 comes twice under the same ID, 2 is meant for somebody else, some have an empty or
    // odd type, and the JSON of the last breaks off. Eleven messages end in two questions.
    box = {{"1", "ChallengeFriendToMatch", content("PLAYER")},
           {"1", "ChallengeFriendToMatch", content("PLAYER")},
           {"2", "UpdateReminder", content("SOMEBODY")},
           {"3", "AddFriendRequest", content("PLAYER")},
           {"", "Test", ""},
           {"", "Count", "{}"},
           {"", "", ""},
           {"4", "6", content("PLAYER")},
           {"", "-6", content("PLAYER")},
           {"", "7x", "{}"},
           {"", "MatchInvite", "{\"senderPlayfabID\":"}};
    EXPECT_THAT(Questions(), ElementsAre("Friend request", "Match invitation"));

    // The dialog closes by itself after a minute without an answer. Answers given before that count.
    box = {{"", "AddFriendRequest", content("PLAYER")},
           {"", "AddFriendRequest", content("PLAYER", "UNITED")}};
    ASSERT_TRUE(RunUntil([&] { return Dialog()->IsShown(); }));
    // The entry at 0 is that of UNITED, the later of the two messages, as the friend added below
    // shows.
    auto* first = Dialog()->friendsNotificationsGrid->Get<UIFriendInviteNotificationEntry>(0);
    first->SetState(UIFriendInviteNotificationEntry::State::Accepted);
    // Accepting only marks the entry. The friend is added when the dialog closes.
    EXPECT_THAT(newFriends, IsEmpty());
    // The first minute closes the dialog and carries out the answer; the second shows that it
    // isn't carried out again.
    for (int minute = 0; minute < 2; minute++) {
        Wait(TimeSpan::Seconds(61));
        Frame(3);
        EXPECT_THAT(newFriends, ElementsAre("UNITED"));
    }
    EXPECT_FALSE(Dialog()->IsShown());
    UIManager::instance->ChangeScreen(UIManager::Screen::SquadScreen, true);
    ASSERT_TRUE(RunUntil([&] { return Dialog()->IsShown(); })) << "he is asked again once he goes elsewhere";
    // One entry is left: UNITED has been answered, so the user is asked about ROVERS alone.
    EXPECT_EQ(Dialog()->friendsNotificationsGrid->NextIndex(), 1);
    Dialog()->OnCloseButton();

    // A match invitation that arrived while the player was away is dropped silently.
    box = {
        {"", "MatchInvite", R"({"senderPlayfabID":"ROVERS","targetPlayfabID":"PLAYER","sentTimeTicks":1})"}};
    Wait(TimeSpan::Seconds(1.1));
    Frame(3);
    // The message has left the box, so the missing dialog means that it was dropped and isn't
    // still waiting.
    EXPECT_THAT(box, IsEmpty());
    EXPECT_FALSE(UIManager::instance->dialogBoxManager->IsShowingAnyDialog(false));
}

TEST_F(DynamicLinkManagerTest, WhoCantBeReachedIsToldAndGoesOn) {
    bool isReachable = false;
    Messaging::source = [] { return std::vector<Messaging::Message>(); };
    // Reads isReachable at the time of the call, so the test can bring the connection back
    // halfway.
    backend.onRegisterForPushNotifications = [&](const RegisterForPushNotificationsRequest&) {
        if (!isReachable) throw PlayFabError{PlayFabErrorCode::ConnectionError};
    };
    Start();
    ASSERT_TRUE(RunTo(UIManager::Screen::HomeScreen));
    UIDialogBoxManager& dialogs = *UIManager::instance->dialogBoxManager;
    auto* question = dialogs.GetDialog<UIPushNotificationsFriendsDialogBox>();
    auto* problem = dialogs.GetDialog<UICheckNotificationsDialogBox>();
    int passed = 0;
    // Confirms the question if it appears, then waits for one of two outcomes: the problem dialog,
    // or a callback that has raised passed above its value from before.
    auto ask = [&] {
        UIPushNotificationsFriendsDialogBox::AskFirst([&] { passed++; });
        if (question->IsShown()) question->OnConfirmButton();
        return RunUntil([&, before = passed] { return problem->IsShown() || passed > before; });
    };
    ASSERT_TRUE(ask());
    problem->OnConfirmButton(); // tries again
    ASSERT_TRUE(RunUntil([&] { return problem->IsShown(); }));
    // A failed second try must not let the user through yet; closing the problem dialog does, even
    // without a registration.
    EXPECT_EQ(passed, 0);
    problem->OnCloseButton();
    EXPECT_EQ(passed, 1);

    isReachable = true;
    ASSERT_TRUE(ask());
    EXPECT_FALSE(problem->IsShown());
    UIPushNotificationsFriendsDialogBox::AskFirst([&] { passed += 10; });
    EXPECT_FALSE(question->IsShown()) << "asked once";
    // Adding ten sets this callback apart: passed was 1 after the failure, so 11 shows that it ran
    // without a question.
    EXPECT_GE(passed, 11);
}
