#include "analytics/publisher/TrevastBusinessLayer.h"
#include "analytics/publisher/TrevastEvents.h"
#include "platform/base/Clock.h"
#include "platform/base/Files.h"
#include "platform/base/Http.h"
#include "platform/base/MainThread.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <filesystem>

using namespace Fernwick::TrevastEvents;
using testing::ElementsAre;

namespace {

constexpr const char* hmacKey = "00000000-0000-0000-0000-000000000000";

// Writes down what a session reports.
struct Reports : ITrevastBusinessLayerDelegate {
    explicit Reports(std::vector<std::string>& outReports) : reports(outReports) {}
    void ReportInitEvent() override { reports.push_back("init"); }
    void ReportClientInitEvent() override { reports.push_back("client_init"); }
    void ReportMatchEvent(const std::string&, int64_t seconds) override {
        reports.push_back("match " + std::to_string(seconds));
    }
    void ReportSessionEvent(int64_t seconds) override {
        reports.push_back("session " + std::to_string(seconds));
    }
    std::vector<std::string>& reports;
};

// With a receiver that checks the signature of each package and keeps what lies in it.
class TrevastTest : public testing::Test {
protected:
    TrevastTest() {
        std::filesystem::remove_all(Files::DataFolder());
        Files::SetDataFolder(Files::DataFolder());
        Clock::StepByHand(DateTime(2026, 3, 1));
        Http::AnswerHere("https://key.receiver/", [this](const Http::Request& request) {
            std::string checksum = Base64(HmacSha1(AsBytes(hmacKey), *request.body));
            EXPECT_THAT(request.headers, testing::Contains("checksum: " + checksum));
            EXPECT_THAT(request.headers, testing::Contains("apikey: key"));
            if (!isReachable) return Http::Answer{};
            packages.push_back(Json::Parse(AsText(*request.body)));
            return Http::Answer{.status = 200, .body = Bytes(answer.begin(), answer.end())};
        });
        Begin();
    }
    ~TrevastTest() override {
        Trevast::Reset();
        TrevastBusinessLayer::Reset();
        Http::AnswerHere("https://key.receiver/", nullptr);
        Clock::Reset();
    }

    Trevast& Client() { return Trevast::Instance(); }
    void Begin() {
        Client().Setup({"https://{0}.receiver/", "key", hmacKey});
        Client().SetVersion("1.2");
        Client().SetUserId("User");
        Client().SetSessionId("first");
        Client().Start();
    }
    // As after a kill: nothing is saved any more.
    void Restart() {
        Trevast::Reset();
        Begin();
    }
    void Wait(double seconds) {
        for (double step = 0; step < seconds; step++) {
            Clock::Pass(1);
            Client().OnUpdate();
            MainThread::Run();
            MainThread::Run();
        }
    }
    // "session 60" for each event that has come, in the order of the packages.
    std::vector<std::string> Lengths() const {
        std::vector<std::string> lengths;
        for (const Json& package : packages)
            if (const Json* sessions = package.Find("events")->Find("session"))
                for (const Json& session : sessions->Items())
                    lengths.push_back(session.Find("session_length")->ToText());
        return lengths;
    }

    bool isReachable = true;
    std::string answer = "{}";
    std::vector<Json> packages;
};

TEST_F(TrevastTest, APackageGroupsEventsByTypeAndTellsTheirAge) {
    Queue(Session{.SessionLength = 60}.Describe());
    Queue(FreeDeal().Describe());
    Clock::Pass(2);
    Queue(Session{.SessionLength = 12}.Describe());
    Wait(5);

    ASSERT_EQ(packages.size(), 1);
    constexpr int64_t begin = DateTime::unixEpoch / 10'000;
    int64_t sent = packages[0].Find("global_parameters")->Find("timestamp")->Whole();
    EXPECT_EQ(sent - begin, DateTime(2026, 3, 1).UnixMilliseconds() + 5000);
    auto globals = packages[0].Find("global_parameters")->Members();
    EXPECT_EQ(Json(Json::Object(globals.begin() + 1, globals.end())).ToText(),
              R"({"version":"1.2","user_id":"User","session_id":"first"})");
    EXPECT_EQ(packages[0].Find("events")->Members()[0].name, "free_deal");
    const auto& sessions = packages[0].Find("events")->Find("session")->Items();
    ASSERT_EQ(sessions.size(), 2);
    EXPECT_EQ(sessions[0].Find("event_age")->Whole(), 5000);
    EXPECT_EQ(sessions[1].Find("event_age")->Whole(), 3000);
    EXPECT_EQ(sessions[1].Find("session_length")->Whole(), 12);
}

TEST_F(TrevastTest, TwentyEventsOfOneSessionGoAtOnce) {
    for (int64_t i = 0; i < 25; i++)
        Queue(Session{.SessionLength = i}.Describe());
    Client().SetSessionId("second");
    Queue(Session{.SessionLength = 99}.Describe());
    Wait(5);
    EXPECT_EQ(Lengths().size(), 20);
    Wait(5);
    EXPECT_EQ(Lengths().size(), 25);
    Wait(5);
    EXPECT_EQ(Lengths().back(), "99");
    EXPECT_EQ(packages.size(), 3);
}

TEST_F(TrevastTest, EventsOutliveABadConnectionAndAKillAndComeOnce) {
    isReachable = false;
    Queue(Session{.SessionLength = 1}.Describe());
    Wait(12);
    Restart();
    Queue(Session{.SessionLength = 2}.Describe());
    Client().Stop();
    Client().Start();
    Queue(Session{.SessionLength = 3}.Describe());
    isReachable = true;
    Wait(12);
    EXPECT_THAT(Lengths(), ElementsAre("1", "2", "3"));
    Restart();
    Wait(12);
    EXPECT_EQ(Lengths().size(), 3);
}

TEST_F(TrevastTest, ADamagedFileLosesWhatIsDamaged) {
    Queue(Session{.SessionLength = 1}.Describe());
    Client().Stop();
    Client().Start();
    Queue(Session{.SessionLength = 2}.Describe());
    Trevast::Reset();
    std::string journal = Files::DataFolder() + "/Trevast.journal";
    auto lines = *Files::Read(journal);
    lines.resize(lines.size() - 10);
    ASSERT_TRUE(Files::Replace(journal, lines));
    Begin();
    Queue(Session{.SessionLength = 3}.Describe());
    Wait(10);
    EXPECT_THAT(Lengths(), ElementsAre("1", "3"));
}

TEST_F(TrevastTest, TheOldestMakeRoomWhileNobodyAnswers) {
    isReachable = false;
    std::string text(9'000, 'a');
    for (int i = 0; i < 400; i++)
        Queue(FtueTracker{.Metadata = text}.Describe());
    EXPECT_LT(Client().WaitingEvents().Size(), EventQueue::largestSize);
    EXPECT_GT(Client().WaitingEvents().Size(), EventQueue::largestSize / 2);
    EXPECT_LT(std::filesystem::file_size(Files::DataFolder() + "/Trevast.journal"), 4'000'000);
}

TEST_F(TrevastTest, AnEndLeavesNothingBehindAndCountsOnly) {
    Queue(Session{.SessionLength = 1}.Describe());
    int64_t counted = Client().CountedEvents();
    Client().End();
    EXPECT_FALSE(Queue(Session{.SessionLength = 2}.Describe()));
    EXPECT_EQ(Client().CountedEvents(), counted + 1);
    Wait(12);
    EXPECT_TRUE(packages.empty());
    EXPECT_TRUE(std::filesystem::is_empty(Files::DataFolder()));
}

TEST_F(TrevastTest, TheAnswersValuesAreKeptForTheUser) {
    std::vector<std::string> told;
    auto listen = [&] {
        return Client().ServerContents().onUserProperty.Listen([&](const UserProperty& property) {
            told.push_back(property.name + "=" + property.value.value_or("none"));
        });
    };
    auto subscription = listen();
    answer = R"({"content":[{"type":"user_property","name":"A","value":"1"},
                            {"type":"user_property","name":"B","value":5},"?"]})";
    Queue(Session{.SessionLength = 1}.Describe());
    Wait(5);
    EXPECT_THAT(told, ElementsAre("A=1"));

    // The answer to a new session replaces them all.
    answer = R"({"content":[{"type":"user_property","name":"B","value":"2"}]})";
    Queue(ClientInit{.GameVersion = "1"}.Describe());
    Wait(1);
    EXPECT_THAT(told, ElementsAre("A=1", "B=2", "A=none"));

    answer = "nonsense";
    Queue(Session{.SessionLength = 1}.Describe());
    Wait(5);
    Trevast::Reset();
    Client().Setup({"https://{0}.receiver/", "key", hmacKey});
    subscription = listen();
    Client().SetUserId("User");
    EXPECT_EQ(told.back(), "B=2");
}

TEST_F(TrevastTest, SessionsAndMatchesAreTimedInStretches) {
    std::vector<std::string> reports;
    TrevastBusinessLayer& layer = TrevastBusinessLayer::Instance();
    auto wait = [](double seconds) { Clock::Pass(seconds); };
    layer.Setup({"https://{0}.receiver/", "key", hmacKey}, std::make_unique<Reports>(reports), "User");
    EXPECT_THAT(std::exchange(reports, {}), ElementsAre("init", "client_init"));

    wait(10);
    layer.OnMatchStart();
    wait(2.5);
    layer.OnPause(true);
    layer.OnPause(true);
    EXPECT_THAT(std::exchange(reports, {}), ElementsAre("match 2", "session 12"));
    wait(120);
    layer.OnPause(false);
    wait(4);
    layer.OnMatchEnd();
    layer.OnMatchEnd();
    layer.OnPause(true);
    EXPECT_THAT(std::exchange(reports, {}), ElementsAre("match 4", "session 4"));
    wait(120.1);
    layer.OnPause(false);
    layer.SetUserId("Another");
    EXPECT_THAT(reports, ElementsAre("init", "client_init", "session 0", "init", "client_init"));
}

TEST_F(TrevastTest, AnEventSaysWhatIsSetAndWhatIsWrong) {
    PrivacyPolicyConsent event{.ClickResult = std::string(51, 'x'), .Context = "é \"a\""};
    EXPECT_EQ(PrivacyPolicyConsent{.Context = "é \"a\""}.Describe().Serialize(),
              R"({"context":"\u00e9 \"a\""})");
    EXPECT_THAT(event.Describe().FindFaults(), ElementsAre("Field 'ClickResult' is too big, maximum size is 50",
                                                           "Field 'Step' is required but wasn't set"));
    EXPECT_EQ((Stadium{.CladdingId = 3, .Style = 1.5}).Describe().Serialize(),
              R"({"cladding_id":3,"style":1.5})");
    EXPECT_EQ(FreeDeal().Describe().Serialize(), "{}");
    EXPECT_EQ(VideoDeal{.VideoSequence = 2}.Describe().ToClientLog().ToText(),
              R"({"VideoId":"","IsVideoIdSet":false,"VideoSequence":2,"IsVideoSequenceSet":true})");
}

}
