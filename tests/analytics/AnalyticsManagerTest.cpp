#include "analytics/AnalyticsManager.h"

#include "analytics/AnalyticsSettings.h"
#include "analytics/TrevastManager.h"
#include "analytics/publisher/TrevastBusinessLayer.h"
#include "backend/RequestBase.h"
#include "economy/FinancesManager.h"
#include "platform/base/Http.h"
#include "platform/base/Preferences.h"
#include "tests/app/AppFixture.h"

using testing::Contains;
using testing::HasSubstr;
using testing::IsEmpty;
using testing::IsSupersetOf;

namespace {

class AnalyticsManagerTest : public AppFixture {
protected:
    AnalyticsManagerTest() {
        AnalyticsSettings settings{.eventsAddress = "https://{0}.events/",
                                   .clientLogAddress = "https://logs",
                                   .instrumentationKey = "instrumentation"};
        settings.production = settings.staging = {"api", "secret"};
        AnalyticsSettings::Set(settings);
        Http::AnswerHere("https://api.events/", [this](const Http::Request& request) {
            const Json package = Json::Parse(AsText(*request.body));
            for (const Json::Member& type : package.Find("events")->Members())
                for (const Json& event : type.value.Items())
                    events.push_back(type.name + event.ToText());
            return Http::Answer{.status = 200, .body = {'{', '}'}};
        });
        Http::AnswerHere("https://logs/v2/track", [this](const Http::Request& request) {
            logs.emplace_back(AsText(*request.body));
            return Http::Answer{.status = 200};
        });
    }
    ~AnalyticsManagerTest() override {
        Http::AnswerHere("https://api.events/", nullptr);
        Http::AnswerHere("https://logs/v2/track", nullptr);
        Preferences::Delete("AnalyticsConsent");
        AnalyticsSettings::Set({});
        TrevastBusinessLayer::Reset();
        Trevast::Reset();
    }

    std::vector<std::string> events; // "session{...}"
    std::vector<std::string> logs;
};

TEST_F(AnalyticsManagerTest, NothingLeavesTheDeviceWithoutConsent) {
    Start();
    ASSERT_TRUE(RunTo(UIManager::Screen::HomeScreen));
    TrevastManager::OnStadiumReward(100);
    TrevastManager::OnVirtualCurrencyEarningEvent(TrevastManager::VCEEvent::MatchReward, Currency::Money, 5);
    Frame(600);
    EXPECT_THAT(events, IsEmpty());
    EXPECT_THAT(logs, IsEmpty());

    app->analytics->SetConsent(true);
    auto payment = std::make_shared<PlayFabInterfaces::FinanceModifyResult>();
    payment->success = true;
    payment->hcSpent = 7;
    TrevastManager::OnTrainingEvent(12, payment, true);
    Send(InputEvent::Kind::Pause);
    Send(InputEvent::Kind::Resume);
    Frame(60 * 20);
    EXPECT_THAT(events, Contains(HasSubstr(R"("login_type":"Guest")")));
    EXPECT_THAT(events, Contains(HasSubstr("client_init{")));
    EXPECT_THAT(events, Contains(HasSubstr("session{")));
    EXPECT_THAT(events, Contains(HasSubstr(R"("currency_amount":7,"currency_name":"Influence")")));
    EXPECT_THAT(events, Contains(HasSubstr(R"("product_id":"TrainingRush_12")")));
    EXPECT_THAT(logs, Contains(HasSubstr("[ANALYTICS] [VirtualCurrencyPurchase]")));

    app->analytics->SetConsent(false);
    events.clear();
    logs.clear();
    TrevastManager::OnTrainingEvent(12, payment, true);
    Send(InputEvent::Kind::Pause);
    Send(InputEvent::Kind::Resume);
    Frame(600);
    EXPECT_THAT(events, IsEmpty());
    EXPECT_THAT(logs, IsEmpty());
}

}
