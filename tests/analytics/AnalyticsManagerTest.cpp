/*
 * Plays the app against a local receiver and checks which reports leave it, and when. The fixture
 * points the analytics settings at the receiver and diverts attribution and engine events into two
 * lists, so a test can look at each channel separately. Tests typically start the app, settle the
 * consent, trigger something and then run frames, because reports are queued and sent later. The
 * hooks, settings and preferences are global, so they are put back afterwards. The last test needs
 * no app and only reads settings files.
 */
#include "analytics/AnalyticsManager.h"

#include "analytics/AnalyticsSettings.h"
#include "analytics/TrevastManager.h"
#include "analytics/publisher/TrevastBusinessLayer.h"
#include "analytics/publisher/TrevastEvents.h"
#include "backend/PlayfabAccountManager.h"
#include "backend/RequestBase.h"
#include "club/Team.h"
#include "club/TeamCustomisationManager.h"
#include "competitions/LeagueManager.h"
#include "economy/AdvertisementManager.h"
#include "economy/FinancesManager.h"
#include "economy/SponsorManager.h"
#include "economy/SponsorUserData.h"
#include "economy/StoreManager.h"
#include "platform/base/Files.h"
#include "platform/base/Preferences.h"
#include "platform/kits/AdvertKit.h"
#include "platform/kits/AnrSupervisor.h"
#include "platform/kits/EngineAnalytics.h"
#include "platform/ui/Button.h"
#include "tests/analytics/EventReceiver.h"
#include "tests/app/AppFixture.h"
#include "ui/dialogs/UIPrivacyPolicyDialogBox.h"
#include "ui/framework/Screens.h"

using testing::Contains;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

namespace {

// The preference that holds the player's choice. Tests set it to 1 before the start to play
// someone who agreed in an earlier run.
constexpr const char* consent = "AnalyticsConsent";

class AnalyticsManagerTest : public AppFixture {
protected:
    AnalyticsManagerTest() {
        AnalyticsSettings settings{.eventsAddress = receiver.EventsAddress(),
                                   .clientLogAddress = receiver.LogAddress(),
                                   .instrumentationKey = "instrumentation",
                                   .attributionDeveloperKey = "developer"};
        // Both environments get the receiver's keys, so it doesn't matter which one the app
        // chooses.
        settings.production = settings.staging = {receiver.apiKey, receiver.hmacKey};
        AnalyticsSettings::Set(settings);
        // Event names and, from the hook below, the networks of advert revenue share one list, in
        // the order in which they were reported.
        AttributionKit::sendEvent = [this](const std::string& event, const auto&) {
            attributed.push_back(event);
        };
        AttributionKit::logAdRevenue = [this](const auto& revenue) { attributed.push_back(revenue.network); };
        EngineAnalytics::send = [this](std::string_view event, const Json::Object& values) {
            // The name is followed directly by the values, so a search for "Download{" matches the
            // whole end of a name and not just its beginning.
            engineEvents.push_back(std::string(event) + Json(values).ToText());
            return EngineAnalytics::Result::Ok;
        };
    }
    ~AnalyticsManagerTest() override {
        // Lets a last frame run while the hooks can still write to the lists.
        Frame();
        // The hooks set in the constructor hold this fixture's address and would outlive it, so
        // they are replaced before its members go.
        AttributionKit::sendEvent = [](const auto&, const auto&) {};
        AttributionKit::logAdRevenue = [](const auto&) {};
        EngineAnalytics::send = [](auto, const auto&) { return EngineAnalytics::Result::Ok; };
        EngineAnalytics::isEnabled = false;
        Preferences::Delete(consent);
        Trevast::Instance().End();
        TrevastBusinessLayer::Reset();
        Trevast::Reset();
        AnalyticsSettings::Set({});
    }

    // A failed assertion leaves only this helper, not the test that called it.
    void GoHome() {
        Start();
        ASSERT_TRUE(RunTo(UIManager::Screen::HomeScreen));
    }

    EventReceiver receiver;
    std::vector<std::string> attributed;
    std::vector<std::string> engineEvents; // "SponsorComplete{...}"
};

TEST_F(AnalyticsManagerTest, NothingLeavesTheDeviceWithoutConsent) {
    GoHome();
    // Sets off one event of several kinds, then runs enough frames for waiting reports to go out.
    // The numbers come back in the expectations: 7 spent and 53 left as currency_amount and
    // hc_balance, and 12 in the product TrainingRush_12.
    auto happen = [this] {
        auto payment = std::make_shared<PlayFabInterfaces::FinanceModifyResult>();
        payment->success = true;
        payment->hcSpent = 7;
        payment->influenceAmount = 53;
        TrevastManager::OnTrainingEvent(12, payment, true);
        app->analytics->attribution.SendNewCareerEvent();
        Send(InputEvent::Kind::Pause);
        Send(InputEvent::Kind::Resume);
        Frame(60 * 30);
    };
    happen();
    EXPECT_EQ(receiver.RequestCount(), 0);

    app->analytics->SetConsent(true);
    EXPECT_THAT(attributed, IsEmpty()) << "what was before isn't told afterwards";
    happen();
    auto events = receiver.Events();
    EXPECT_THAT(events, Contains(HasSubstr(R"("login_type":"Guest")")));
    EXPECT_THAT(events, Contains(HasSubstr("client_init{")));
    EXPECT_THAT(events, Contains(HasSubstr("session{")));
    EXPECT_THAT(events,
                Contains(HasSubstr(R"("currency_amount":7,"currency_name":"Influence","hc_balance":53)")));
    EXPECT_THAT(events, Contains(HasSubstr(R"("product_id":"TrainingRush_12")")));
    EXPECT_THAT(receiver.Logs(), Contains(HasSubstr("[ANALYTICS] [VirtualCurrencyPurchase] [PLAYER]")));
    // The same event was triggered twice by now. Just one entry means that the one from before the
    // consent was dropped rather than kept for later.
    EXPECT_THAT(attributed, ElementsAre("af_new_career"));

    // Still waiting when the consent is withdrawn, so it has to be discarded as well.
    app->analytics->SendAzureAnalytics("Test", Json("not sent yet"));
    app->analytics->SetConsent(false);
    // Counted after the withdrawal, so the frames in the next round show whether anything waiting
    // slips out.
    int before = receiver.RequestCount();
    happen();
    EXPECT_EQ(receiver.RequestCount(), before);
    EXPECT_EQ(attributed.size(), 1);
}

TEST_F(AnalyticsManagerTest, TheConsentItselfAndWhatComesBeforeTheCareerArrive) {
    // Without this record the privacy dialog comes up, and without the two preferences the
    // benchmark and the download count as not yet done.
    records.erase("NoticeVersionUserData");
    for (const char* done : {"HasRunBenchmarkerPref", "has_reported_download"})
        Preferences::Delete(done);
    Start();
    // A reference, because the manager may not exist yet: the wait below sees it as soon as it is
    // set.
    auto& dialogs = UIManager::instance->dialogBoxManager;
    ASSERT_TRUE(RunUntil([&] {
        return dialogs && app->playfabAccountManager->IsLoggedIn() && !UIPrivacyPolicyDialogBox::IsReady();
    }));
    Frame(60);
    dialogs->GetDialog<UIPrivacyPolicyDialogBox>()->continueButton->onClick();
    // Both follow the click without a frame in between, so they are reported before the career has
    // begun.
    TrevastManager::OnFriendReferral();
    app->analytics->attribution.SendMainTutorialCompletedEvent();
    Frame(60 * 10);
    EXPECT_THAT(attributed, ElementsAre("af_new_career", "af_tutorial_completion")) << "the newest first";
    EXPECT_THAT(receiver.Events(), Contains(HasSubstr("privacy_policy_consent{")));
    EXPECT_THAT(receiver.Events(), Contains(HasSubstr("friend_referal_accepted{")));
    for (const char* event : {"Download{", "UserLogin{", "SessionStart{", "InitialBenchmark{"})
        EXPECT_EQ(std::ranges::count_if(engineEvents, [&](auto& each) { return each.starts_with(event); }), 1)
            << event;
    EXPECT_THAT(receiver.Logs(), Contains(HasSubstr("[InitialBenchmark]")));
}

TEST_F(AnalyticsManagerTest, ANotificationThatOpensTheGameIsReportedAfterTheLogin) {
    Preferences::SetInt(consent, 1);
    Start();
    // Comes before the login is through, so the event has to wait for the user's id.
    TrevastManager::OnNotificationInteracted("3");
    ASSERT_TRUE(RunTo(UIManager::Screen::HomeScreen));
    Frame(60 * 10);
    EXPECT_THAT(receiver.Events(), Contains(R"(notification_interacted{"notification_id":"3"})"));
    // Had a package left before the login, it would lack this id or carry another.
    for (const Json& package : receiver.Packages())
        EXPECT_EQ(package.Find("global_parameters")->Find("user_id")->Text(), "PLAYER");
}

TEST_F(AnalyticsManagerTest, WhoHasHisDataDeletedIsForgotten) {
    // The last run of the account that was then deleted.
    Trevast::Instance().Setup(receiver.Environment());
    Trevast::Instance().SetUserId("DELETED");
    Trevast::Instance().Start();
    Queue(Fernwick::TrevastEvents::Session{.SessionLength = 1}.Describe());
    Trevast::Reset();
    std::string contents = Files::DataFolder() + "/SCP.data";
    // Written here so that the file surely exists, as its absence at the end proves something only
    // then.
    ASSERT_TRUE(Files::Replace(contents, AsBytes(R"({"DELETED":[]})")));
    Preferences::SetInt(consent, 1);
    PlayfabAccountManager::SetDeletion(PlayfabAccountManager::Deletion::Confirmed);

    // The capture copies the old handler before the new one takes its place. Calling
    // backend.onLogin from inside would call this lambda again without end.
    backend.onLogin = [login = backend.onLogin](const LoginRequest& request) {
        LoginResult result = login(request);
        result.newlyCreated = true;
        return result;
    };
    GoHome();
    Frame(60 * 10);
    // The consent was given before the start, so this silence comes from the deletion and not from
    // a missing consent.
    EXPECT_EQ(receiver.RequestCount(), 0);
    EXPECT_FALSE(AnalyticsManager::HasConsent());
    EXPECT_FALSE(Files::Exists(contents));
    EXPECT_FALSE(Files::Exists(Files::DataFolder() + "/Trevast.data"));
}

TEST_F(AnalyticsManagerTest, WhatIsBoughtIsReported) {
    // Shared by the three answers, so each purchase costs 30. The kit's answer wraps it as
    // financesResult, the other two as financeResult.
    std::string result = R"({"moneyAmount":1,"success":true,"hcSpent":30})";
    const struct {
        std::string function;
        std::string answer;
        std::function<void(Game&)> buy;
        std::string event;
    } cases[] = {
        {"RequestPurchaseKit", R"({"financesResult":)" + result + "}",
         [](Game& game) { game.teamCustomisationManager->PurchaseKit(3, true, nullptr); }, "KitPurchase"},
        {"ScoutOpponentTeam", R"({"financeResult":)" + result + "}",
         [](Game& game) {
             game.leagueManager->ScoutOpponentTeam(CompetitionsDatabase::Competition::CareerLeague, "ROVERS",
                                                   0, nullptr);
         },
         "MatchScoutOpponent"},
        {"RequestStoreSoloPlayer", R"({"financeResult":)" + result + "}",
         [](Game& game) { game.storeManager->RequestStoreSoloPlayer(5, nullptr); }, "FootballerPurchase_5"},
    };
    backend.onExecuteFunction = [&,
                                 others = backend.onExecuteFunction](const ExecuteFunctionRequest& request) {
        for (const auto& row : cases)
            if (request.functionName.starts_with(row.function + "_"))
                return ExecuteFunctionResult{row.answer};
        return others(request);
    };
    GoHome();
    app->analytics->SetConsent(true);
    Frame(60 * 15); // until the many calls of the start have been sent
    for (const auto& row : cases) {
        row.buy(*Game::instance);
        Frame(60 * 10);
        // Both parts have to be in the same event, so a price from one purchase can't be paired
        // with the product of another. Earlier purchases stay in the list but have other products.
        EXPECT_THAT(receiver.Events(),
                    Contains(testing::AllOf(HasSubstr("virtual_currency_purchase{\"currency_amount\":30"),
                                            HasSubstr("\"product_id\":\"" + row.event + "\""))))
            << row.function;
    }
}

TEST_F(AnalyticsManagerTest, AnAdvertIsReportedStepByStep) {
    GoHome();
    app->analytics->SetConsent(true);
    Preferences::SetInt("TARGETED_ADS_NOTICE_VERSION", 1);
    // An advert that is clicked and closed as soon as it is shown, so the whole funnel runs
    // without waiting for a viewer.
    AdvertKit::Get().view = [](AdvertKit::Format, const AdvertKit::Viewer& viewer) {
        viewer.onClicked();
        viewer.onClosed(true);
    };
    app->advertisementManager->RequestAdvert(AdvertisementManager::AdPlacementType::RushStadium, nullptr, -1);
    Frame(60 * 10);
    // Checks that each step was reported, not in which order.
    for (const char* step : {"start_load", "end_load_success", "show", "click", "reward_trigger", "dismiss"})
        EXPECT_THAT(receiver.Events(),
                    Contains(testing::AllOf(HasSubstr("video_ad_funnel{"), HasSubstr(step))));
    EXPECT_THAT(receiver.Events(), Contains(HasSubstr("video_deal{")));
    // The first entry comes through the event hook, the second is the network named by the revenue
    // hook.
    EXPECT_THAT(attributed, ElementsAre("af_ad_view", "house"));
}

TEST_F(AnalyticsManagerTest, ASponsorWhoseTargetsWereAllMetIsASuccess) {
    backend.onExecuteFunction = [others = backend.onExecuteFunction](const ExecuteFunctionRequest& request) {
        if (request.functionName.starts_with("FinishSponsorship_"))
            return ExecuteFunctionResult{R"({"sponsorUserData":{"options":[1,2]}})"};
        return others(request);
    };
    GoHome();
    app->analytics->SetConsent(true);
    // Tries the two ends: each target's bonus claimed, then none. A contract with only some of
    // them claimed isn't covered.
    for (bool isMet : {true, false}) {
        auto contract = std::make_shared<CurrentShirtSponsor>();
        // The id of a sponsor that exists in the database, so that looking it up succeeds.
        contract->id = Databases::Get().sponsorDatabase->sponsors.at(0).ID;
        contract->bonusFeesClaimed.assign(CurrentShirtSponsor::targetCount, isMet);
        BaseGameManager::GetTeam().data->sponsorUserData->currentSponsor = contract;
        // Otherwise the second round would still find the first round's event.
        engineEvents.clear();
        Game::instance->sponsorManager->FinishSponsor(nullptr);
        Frame(60);
        EXPECT_THAT(engineEvents, Contains(testing::AllOf(
                                      HasSubstr("SponsorComplete{"),
                                      HasSubstr(isMet ? R"("success":"True")" : R"("success":"False")"))));
    }
}

TEST_F(AnalyticsManagerTest, TheSupervisorsReportReachesTheLogOnce) {
    std::string report = "The main thread hung";
    AnrSupervisor::start = [] { return true; };
    // Hands the report over once and leaves an empty text behind, so later calls have nothing to
    // tell.
    AnrSupervisor::getReport = [&] { return std::exchange(report, ""); };
    Preferences::SetInt(consent, 1);
    GoHome();
    Frame(60 * 30);
    auto logs = receiver.Logs();
    std::erase_if(logs, [](const std::string& log) { return log.find("[ANR_Report]") == log.npos; });
    // Has to stop the test on failure, since the lines below index the first log.
    ASSERT_EQ(logs.size(), 1);
    EXPECT_THAT(logs[0], HasSubstr("The main thread hung"));
    EXPECT_THAT(logs[0], HasSubstr("PlayfabID: "));
    EXPECT_TRUE(Preferences::Exists("LastANRTimeStamp"));
    // The hooks are global, and the second one refers to a local variable of this test, so neither
    // may stay in place.
    AnrSupervisor::start = [] { return false; };
    AnrSupervisor::getReport = [] { return std::string(); };
    Preferences::Delete("LastANRTimeStamp");
}

TEST(AnalyticsSettingsTest, OnlyASoundFileHasKeys) {
    LogLines log;
    std::string path = Files::DataFolder() + "/analytics.json";
    // Only the first text is complete and yields its key "a". One cut off in the middle, a bare
    // null and an empty file all give settings with an empty key instead of an error.
    const std::pair<const char*, const char*> cases[] = {
        {R"({"eventsAddress":"https://{0}.events","production":{"apiKey":"a","hmacKey":"h"}})", "a"},
        {R"({"production":{"apiKey":"a")", ""},
        {"null", ""},
        {"", ""},
    };
    for (const auto& [text, key] : cases) {
        ASSERT_TRUE(Files::Replace(path, AsBytes(text)));
        EXPECT_EQ(AnalyticsSettings::Read(path).production.apiKey, key) << text;
    }
    // A missing file counts like a broken one: the key is empty.
    Files::Delete(path);
    EXPECT_EQ(AnalyticsSettings::Read(path).production.apiKey, "");
}

}
