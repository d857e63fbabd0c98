/*
 * Runs the analytics client, and the business layer above it, against a receiver on this computer
 * and checks what arrives there. Time is a clock stepped by hand, so sending intervals and ages
 * are exact; a kill is played by resetting the client and setting it up again over the same data
 * folder. A test usually queues events, lets time pass with Wait, which also lets requests finish,
 * and then reads the receiver, whose own checks run at that point.
 */
#include "analytics/AnalyticsSettings.h"
#include "analytics/publisher/TrevastBusinessLayer.h"
#include "analytics/publisher/TrevastEvents.h"
#include "platform/base/BackgroundWork.h"
#include "platform/base/Clock.h"
#include "platform/base/Files.h"
#include "platform/base/MainThread.h"
#include "tests/LogLines.h"
#include "tests/analytics/EventReceiver.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <chrono>
#include <filesystem>
#include <set>
#include <thread>

using namespace Fernwick::TrevastEvents;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

namespace {

// Writes down what a session reports.
struct Reports : ITrevastBusinessLayerDelegate {
    // The list belongs to the test, which can thus still read it after the business layer has
    // taken over this object.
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

class TrevastTest : public testing::Test {
protected:
    // The receiver is a member and so already exists here. The folder is emptied before Begin, so
    // that no events left by an earlier test are read, and the clock is set before the client
    // first asks for the time.
    TrevastTest() {
        std::filesystem::remove_all(Files::DataFolder());
        Files::SetDataFolder(Files::DataFolder());
        Clock::StepByHand(DateTime(2026, 3, 1));
        AnalyticsSettings::Set({.healthAddress = receiver.HealthAddress()});
        Begin();
    }
    ~TrevastTest() override {
        // Requests under way are finished while client and receiver still exist. The client, the
        // layer, the settings and the clock are shared by all tests, so each has to be put back
        // for the next one.
        Settle();
        Trevast::Reset();
        TrevastBusinessLayer::Reset();
        AnalyticsSettings::Set({});
        Clock::Reset();
    }

    Trevast& Client() { return Trevast::Instance(); }
    void Begin() {
        Client().Setup(receiver.Environment());
        Client().SetVersion("1.2");
        Client().SetUserId("User");
        Client().SetSessionId("first");
        Client().Start();
    }
    // As after a kill: nothing more is saved before the restart.
    void Restart() {
        // The data folder is left alone, so the new client finds what the old one had saved.
        Trevast::Reset();
        Begin();
    }
    // Waits until every request has been answered.
    void Settle() {
        // The check comes after a run of the main thread, as that may itself start new work. The
        // last run handles what the work handed over just before it ended.
        do {
            std::this_thread::sleep_for(std::chrono::milliseconds(1));
            MainThread::Run();
        } while (BackgroundWork::IsUnderWay());
        MainThread::Run();
    }
    void Wait(double seconds) {
        // Goes in steps of one second and settles after each, so an answer is dealt with before
        // the next update. A fraction is rounded up: 2.5 would make three steps.
        for (double step = 0; step < seconds; step++) {
            Clock::Pass(1);
            Client().OnUpdate();
            Settle();
        }
    }
    void QueueSession(int64_t length) { Queue(Session{.SessionLength = length}.Describe()); }
    // Lengths of the sessions that have arrived, in the order of the packages.
    std::vector<int64_t> Lengths() {
        // Covers everything kept since the last Forget, so an event that was sent twice shows up
        // as a repeated length.
        std::vector<int64_t> lengths;
        for (const Json& package : receiver.Packages())
            if (const Json* sessions = package.Find("events")->Find("session"))
                for (const Json& session : sessions->Items())
                    lengths.push_back(session.Find("session_length")->Whole());
        return lengths;
    }

    LogLines log;
    EventReceiver receiver;
};

// Queues each event twice: with all its fields, and with only the required ones.
template <class... Events> void QueueEach() {
    for (const DescribedEvent& event : {Events().Describe()...})
        for (bool isFull : {true, false}) {
            // A copy, because the elements of a braced list are const and each event is needed
            // twice.
            DescribedEvent filled = event;
            for (DescribedEvent::Field& field : filled.fields) {
                field.isSet = isFull || field.isNeeded;
                // Texts are as long as the field allows, so a limit that is smaller in the
                // receiver's table than in the event shows up. Fields without a limit get 100
                // letters.
                if (field.value.GetKind() == Json::Kind::Text)
                    field.value = std::string(field.longest ? field.longest : 100, 'x');
                if (field.value.GetKind() == Json::Kind::Array) field.value = Json::Array{"12_MatchFit"};
            }
            EXPECT_THAT(filled.FindFaults(), IsEmpty());
            Queue(filled);
        }
}

TEST_F(TrevastTest, TheReceiverUnderstandsEveryKindOfEvent) {
    // These are 32 types, and each is queued full and sparse, hence the 64 events and 32 names
    // below. With at most 20 events in a package they need at least four packages.
    QueueEach<CardPackOpening, ClientInit, ClientInitExtended, CompetitionEnd, DailyFootballerDeal,
              ExternalIdUpdate, FreeDeal, FriendReferalAccepted, FtueTracker, Init, LeagueEnd, Match,
              MatchFormation, MatchGoals, MatchMentality, MatchPlayStyle, NotificationInteracted,
              NotificationSent, NotificationsEnabled, PlayerRelease, PlayerScouting, PlayerTraining,
              PlayerUpgrade, PrivacyPolicyConsent, PrizeShot, Session, SpecialOffers, Stadium, TutorialSteps,
              VideoDeal, VirtualCurrencyEarning, VirtualCurrencyPurchase>();
    Wait(20);
    // This call also has the receiver compare each event with its table, which is the real test
    // here.
    std::vector<std::string> events = receiver.Events();
    EXPECT_EQ(events.size(), 64);
    std::set<std::string> types;
    for (const std::string& event : events)
        types.insert(event.substr(0, event.find('{')));
    EXPECT_EQ(types.size(), 32);
}

// The player is never held up, and no event arrives twice.
TEST_F(TrevastTest, WhateverTheReceiverAnswersEachEventIsSentOnce) {
    const struct {
        const char* name;
        LocalServer::Answer answer;
        std::vector<int64_t> afterwards; // sessions that have arrived once the receiver works again
    } cases[] = {
        {"taken", {200, "{}"}, {1, 2}},
        {"nonsense", {200, "<html>"}, {1, 2}},
        {"nothing", {204, ""}, {1, 2}},
        {"contents that are none", {200, R"({"content":[7,{"type":"user_property"}]})"}, {1, 2}},
        {"slow", {200, "{}", 300}, {1, 2}},
        {"hangs up", {0}, {1, 2}},
        {"down", {503, "Back soon"}, {1, 2}},
        {"broken", {500}, {1, 2}},
        {"asked too often", {429}, {1, 2}},
        {"refuses it", {400}, {2}},
    };
    // Session 1 meets the row's answer and session 2 a working receiver. Any 2xx counts as
    // delivered, whatever its contents; a 400 drops the event for good, which leaves {2}; after
    // the other failures session 1 is sent again.
    for (const auto& row : cases) {
        SCOPED_TRACE(row.name);
        receiver.Forget();
        receiver.AnswerWith(row.answer);
        QueueSession(1);
        auto start = std::chrono::steady_clock::now();
        // Updates without settling, unlike Wait, as a game would that doesn't wait for the
        // network.
        for (int tick = 0; tick < 3; tick++) {
            Clock::Pass(5);
            Client().OnUpdate();
        }
        // Measured in real time, since the client's clock is stepped by hand and would show no
        // delay.
        EXPECT_LT(std::chrono::steady_clock::now() - start, std::chrono::milliseconds(200));
        // The row's answer has to be given before the receiver is told to work again.
        Settle();
        receiver.AnswerWith({200, "{}"});
        QueueSession(2);
        Wait(10);
        // An event that was delivered but is still in the saved file would be sent again now and
        // appear twice in the lengths.
        Restart();
        Wait(10);
        EXPECT_EQ(Lengths(), row.afterwards);
    }
}

TEST_F(TrevastTest, APackageGroupsEventsByTypeAndTellsTheirAge) {
    QueueSession(60);
    Queue(FreeDeal().Describe());
    Clock::Pass(2);
    QueueSession(12);
    Wait(5);

    const std::vector<Json>& packages = receiver.Packages();
    ASSERT_EQ(packages.size(), 1);
    // Timestamps don't count from 1970. This is the Unix epoch in their milliseconds, so taking it
    // off gives Unix time.
    constexpr int64_t begin = DateTime::unixEpoch / 10'000;
    int64_t sent = packages[0].Find("global_parameters")->Find("timestamp")->Whole();
    EXPECT_EQ(sent - begin, DateTime(2026, 3, 1).UnixMilliseconds() + 5000);
    auto globals = packages[0].Find("global_parameters")->Members();
    // Leaves out the first member, the timestamp, which was checked above.
    EXPECT_EQ(Json(Json::Object(globals.begin() + 1, globals.end())).ToText(),
              R"({"version":"1.2","user_id":"User","session_id":"first"})");
    // Comes before the sessions although it was queued after the first of them: order of queueing
    // holds within a type, not between types.
    EXPECT_EQ(packages[0].Find("events")->Members()[0].name, "free_deal");
    const auto& sessions = packages[0].Find("events")->Find("session")->Items();
    ASSERT_EQ(sessions.size(), 2);
    // The sessions were queued at 0 and 2 seconds and the package left at 5, which makes them 5000
    // and 3000 milliseconds old.
    EXPECT_EQ(sessions[0].Find("event_age")->Whole(), 5000);
    EXPECT_EQ(sessions[1].Find("event_age")->Whole(), 3000);
    EXPECT_EQ(sessions[1].Find("session_length")->Whole(), 12);
}

TEST_F(TrevastTest, TwentyEventsOfOneSessionGoAtOnce) {
    for (int64_t i = 0; i < 25; i++)
        QueueSession(i);
    // A package names one session for all its events, so the last event can't travel with the five
    // that are left of the first session. The packages hold 20, 5 and 1 events.
    Client().SetSessionId("second");
    QueueSession(99);
    Wait(5);
    EXPECT_EQ(Lengths().size(), 20);
    Wait(5);
    EXPECT_EQ(Lengths().size(), 25);
    Wait(5);
    EXPECT_EQ(Lengths().back(), 99);
    EXPECT_EQ(receiver.Packages().size(), 3);
}

TEST_F(TrevastTest, EventsOutliveABadConnectionAndAKillAndComeOnce) {
    receiver.AnswerWith({0});
    QueueSession(1);
    Wait(12);
    Restart();
    QueueSession(2);
    // Stopping and starting has to keep both the event from before the kill and the one queued
    // since.
    Client().Stop();
    Client().Start();
    QueueSession(3);
    receiver.AnswerWith({200, "{}"});
    Wait(12);
    EXPECT_THAT(Lengths(), ElementsAre(1, 2, 3));
    // Another restart after delivery shows that nothing delivered is still saved.
    Restart();
    Wait(12);
    EXPECT_EQ(Lengths().size(), 3);
}

TEST_F(TrevastTest, AClockThatIsSetBackMakesNoEventYoungerThanNew) {
    QueueSession(1);
    // Session 1 is now dated four weeks ahead of the clock. The receiver then expects an age of 0
    // for it, where a plain subtraction would give a negative one.
    Clock::StepByHand(DateTime(2026, 2, 1));
    Restart();
    QueueSession(2);
    Wait(10);
    EXPECT_THAT(Lengths(), ElementsAre(1, 2));
}

TEST_F(TrevastTest, ADamagedFileLosesWhatIsDamaged) {
    QueueSession(1);
    Client().Stop();
    Client().Start();
    QueueSession(2);
    // Not Restart, as the file has to be changed between the end of the old client and the start
    // of the new one.
    Trevast::Reset();
    std::string journal = Files::DataFolder() + "/Trevast.journal";
    auto lines = *Files::Read(journal);
    // Cuts into the end of the file, where the newest event, session 2, is. Session 1 stands
    // before it and has to survive, and session 3 must not suffer from the broken rest.
    lines.resize(lines.size() - 10);
    ASSERT_TRUE(Files::Replace(journal, lines));
    Begin();
    QueueSession(3);
    Wait(10);
    EXPECT_THAT(Lengths(), ElementsAre(1, 3));
}

TEST_F(TrevastTest, TheOldestMakeRoomWhileNobodyAnswersAndTheirNumberIsTold) {
    receiver.AnswerWith({0});
    // Adds up all files in the folder, so a second file that exists for a while counts as well.
    auto fileSizes = [] {
        size_t size = 0;
        for (const auto& file : std::filesystem::directory_iterator(Files::DataFolder()))
            size += file.file_size();
        return size;
    };
    constexpr int count = 2'000;
    size_t largest = 0;
    for (int i = 0; i < count; i++) {
        // 2,000 events with 9,000 letters each are 18 million letters, far more than may wait.
        Queue(FtueTracker{.Metadata = std::string(9'000, 'a')}.Describe());
        // Taken after each event, because the files may grow and shrink again in between.
        largest = std::max(largest, fileSizes());
    }
    size_t waiting = Client().WaitingEvents().Size();
    EXPECT_LT(waiting, EventQueue::largestSize);
    EXPECT_GT(waiting, EventQueue::largestSize / 2);
    EXPECT_LT(largest, 3 * EventQueue::largestSize);

    Restart();
    // The size after reading the file back has to equal the size before, so dropped events don't
    // return with a restart.
    EXPECT_EQ(Client().WaitingEvents().Size(), waiting);
    QueueSession(1);
    receiver.AnswerWith({200, "{}"});
    Wait(100);
    // One less, for the session. If 300 of the 2,000 arrived, the counter has to tell 1,700
    // dropped.
    size_t sent = receiver.Events().size() - 1;
    EXPECT_EQ(Lengths(), std::vector<int64_t>{1});
    std::vector<std::string> counters = receiver.HealthCounters();
    std::erase_if(counters, [](const std::string& one) { return one.find("events_dropped") == one.npos; });
    ASSERT_EQ(counters.size(), 1);
    // The comma ends the number, so that 170 isn't found in 1700.
    EXPECT_THAT(counters[0], HasSubstr("\"value\":" + std::to_string(count - sent) + ","));
}

TEST_F(TrevastTest, OnAFullDiskEventsAreSentAllTheSame) {
    // The journal can't be written, as on a full disk.
    std::filesystem::create_symlink("/dev/full", Files::DataFolder() + "/Trevast.journal");
    QueueSession(1);
    QueueSession(2);
    Wait(10);
    EXPECT_THAT(Lengths(), ElementsAre(1, 2));
    QueueSession(3);
    // No update comes between queueing and the kill, so session 3 can arrive only if it was saved
    // to disk.
    Restart();
    Wait(10);
    EXPECT_THAT(Lengths(), ElementsAre(1, 2, 3)) << "there is room again";
}

TEST_F(TrevastTest, WhatHappensBeforeTheLoginWaitsForIt) {
    std::vector<std::string> reports;
    // Ends the client that the fixture started, so that the layer sets it up itself.
    Client().End();
    TrevastBusinessLayer& layer = TrevastBusinessLayer::Instance();
    layer.Setup(receiver.Environment(), std::make_unique<Reports>(reports), "");
    QueueSession(1);
    // A pause would normally report a session; before the login it must report nothing, and the
    // queued event has to stay where it is.
    layer.OnPause(true);
    layer.OnPause(false);
    Wait(10);
    EXPECT_THAT(receiver.Packages(), IsEmpty());
    EXPECT_THAT(reports, IsEmpty());
    layer.Setup(receiver.Environment(), std::make_unique<Reports>(reports), "Another");
    Wait(10);
    ASSERT_EQ(receiver.Packages().size(), 1);
    // The event was queued before the user was known and still goes out under the name given at
    // the login.
    EXPECT_EQ(receiver.Packages()[0].Find("global_parameters")->Find("user_id")->Text(), "Another");
    EXPECT_THAT(reports, ElementsAre("init", "client_init"));
}

TEST_F(TrevastTest, AnEndLeavesNothingBehindAndCountsOnly) {
    QueueSession(1);
    int64_t counted = Client().CountedEvents();
    Client().End();
    // Refused, but still counted, as the next line shows.
    EXPECT_FALSE(Queue(Session{.SessionLength = 2}.Describe()));
    EXPECT_EQ(Client().CountedEvents(), counted + 1);
    Wait(12);
    EXPECT_THAT(receiver.Packages(), IsEmpty());
    // Ending removes the saved events too, unlike the Reset that plays a kill.
    EXPECT_TRUE(std::filesystem::is_empty(Files::DataFolder()));
}

TEST_F(TrevastTest, TheAnswersValuesAreKeptForTheUser) {
    std::vector<std::string> told;
    // Asks for the client anew at each call, because after the Reset below there is another one to
    // listen to.
    auto listen = [&] {
        return Client().ServerContents().onUserProperty.Listen([&](const UserProperty& property) {
            told.push_back(property.name + "=" + property.value.value_or("none"));
        });
    };
    auto subscription = listen();
    // B has a number for its value and "?" is no object. Both are passed over without spoiling A.
    receiver.AnswerWith({200, R"({"content":[{"type":"user_property","name":"A","value":"1"},
                                             {"type":"user_property","name":"B","value":5},"?"]})"});
    QueueSession(1);
    Wait(5);
    EXPECT_THAT(told, ElementsAre("A=1"));

    // The answer to a new session replaces all properties.
    receiver.AnswerWith({200, R"({"content":[{"type":"user_property","name":"B","value":"2"}]})"});
    Queue(ClientInit{.GameVersion = "1"}.Describe());
    Wait(1);
    // B is new and told as it comes; A is missing from the new answer and so is told once more,
    // without a value.
    EXPECT_THAT(told, ElementsAre("A=1", "B=2", "A=none"));

    Trevast::Reset();
    Client().Setup(receiver.Environment());
    // Has to listen before the user is set, since that is when the saved properties are told. No
    // request is made here: B=2 comes from what was saved.
    subscription = listen();
    Client().SetUserId("User");
    EXPECT_EQ(told.back(), "B=2");
}

TEST_F(TrevastTest, SessionsAndMatchesAreTimedInStretches) {
    std::vector<std::string> reports;
    TrevastBusinessLayer& layer = TrevastBusinessLayer::Instance();
    // Moves the clock without updating the client, as just the layer's timing matters here.
    auto wait = [](double seconds) { Clock::Pass(seconds); };
    layer.Setup(receiver.Environment(), std::make_unique<Reports>(reports), "User");
    // Empties the list while reading it, so each check sees what was reported since the one
    // before.
    EXPECT_THAT(std::exchange(reports, {}), ElementsAre("init", "client_init"));

    wait(10);
    layer.OnMatchStart();
    wait(2.5);
    layer.OnPause(true);
    layer.OnPause(true);
    // The session ran for 10 + 2.5 seconds and the match for 2.5; they are told as 12 and 2. The
    // second pause in a row adds nothing.
    EXPECT_THAT(std::exchange(reports, {}), ElementsAre("match 2", "session 12"));
    // A pause of exactly 120 seconds still continues the session: no new init follows, and the
    // time away isn't counted in the 4 seconds below.
    wait(120);
    layer.OnPause(false);
    wait(4);
    layer.OnMatchEnd();
    layer.OnMatchEnd();
    layer.OnPause(true);
    EXPECT_THAT(std::exchange(reports, {}), ElementsAre("match 4", "session 4"));
    // Just over 120 seconds starts a new session, with init and client_init. Changing the user at
    // once then closes it with a length of 0 and opens another.
    wait(120.1);
    layer.OnPause(false);
    layer.SetUserId("Another");
    EXPECT_THAT(reports, ElementsAre("init", "client_init", "session 0", "init", "client_init"));
}

TEST_F(TrevastTest, AnEventSaysWhatIsSetAndWhatIsWrong) {
    // Two faults at once: 51 letters where 50 are allowed, and no Step. Both are listed, under the
    // names of the fields in the code and not those that are sent.
    PrivacyPolicyConsent event{.ClickResult = std::string(51, 'x'), .Context = "é \"a\""};
    EXPECT_EQ(PrivacyPolicyConsent{.Context = "é \"a\""}.Describe().Serialize(),
              R"({"context":"\u00e9 \"a\""})");
    EXPECT_THAT(event.Describe().FindFaults(),
                ElementsAre("Field 'ClickResult' is too big, maximum size is 50",
                            "Field 'Step' is required but wasn't set"));
    // The extra parentheses are needed because a comma within braces would split the macro's
    // argument.
    EXPECT_EQ((Stadium{.CladdingId = 3, .Style = 1.5}).Describe().Serialize(),
              R"({"cladding_id":3,"style":1.5})");
    EXPECT_EQ(FreeDeal().Describe().Serialize(), "{}");
    // Unlike the form that is sent, the client's log lists unset fields as well, each with a flag
    // that tells whether it was set.
    EXPECT_EQ(VideoDeal{.VideoSequence = 2}.Describe().ToClientLog().ToText(),
              R"({"VideoId":"","IsVideoIdSet":false,"VideoSequence":2,"IsVideoSequenceSet":true})");
}

}
