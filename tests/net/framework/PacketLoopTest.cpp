/*
 * Drives request loops on a client by moving a simulated clock and letting the server answer, and
 * checks when they send, give up and end. The fixture's settings count each send, answer and
 * timeout, and the tests compare these counts after passing a known stretch of time. A loop sends
 * once when started and then at its interval, until an answer is accepted, a limit is reached or
 * it is stopped. The last two tests restart or destroy a loop from within its own callback.
 */
#include "tests/LogLines.h"
#include "tests/net/framework/Connection.h"

#include <gtest/gtest.h>

namespace {

// Pong's id is among those the loops listen for and Ping's isn't, so a Ping shows that other
// messages are passed over.
struct Ping {
    static constexpr int16_t messageId = 1;
    RECORD(Ping)
};
struct Pong {
    static constexpr int16_t messageId = 2;
    RECORD(Pong)
};
RECORD_TYPE(Ping)
RECORD_TYPE(Pong)

struct PacketLoopTest : testing::Test {
    LogLines lines;
    Connection connection;
    int sent = 0, received = 0, timeouts = 0;
    // What onReceive returns: true ends a loop that runs until received, false lets it go on.
    bool accepts = true;
    std::vector<int64_t> sentAt;

    // A limit of 0, for time or sends, means no limit. The callbacks count in the fixture, so
    // loops made from the same settings share the counters.
    PacketLoopSettings With(PacketLoopMode mode, int64_t maxTime, int32_t maxSends, int64_t interval) {
        return {.mode = mode,
                .timeoutMaxTimeMS = maxTime,
                .timeoutMaxSendCounter = maxSends,
                .sendIntervalMS = interval,
                .validReceivedMessageIds = {Pong::messageId},
                .onSend = [this] { sent++; },
                .onReceive = [this](const PacketExtractor&) { return received++, accepts; },
                .onTimeout = [this] { timeouts++; }};
    }
    void Answer() {
        connection.server.Send(Pong(), {.sessionID = connection.sessionID});
        connection.Pass(20);
    }
};

}

TEST_F(PacketLoopTest, SettingsHaveToMakeSense) {
    struct Case {
        PacketLoopSettings settings;
        bool isValid;
    };
    PacketLoopSettings silent = With(PacketLoopMode::Infinite, 0, 5, 100);
    silent.onReceive = nullptr;
    for (auto& [settings, isValid] : {Case{With(PacketLoopMode::Infinite, 200, 5, 100), true},
                                      {With(PacketLoopMode::Infinite, 0, 0, 100), true},
                                      {With(PacketLoopMode::Infinite, 0, 5, 99), false},
                                      {With(PacketLoopMode::Infinite, 150, 5, 100), false},
                                      {With(PacketLoopMode::Infinite, 0, -1, 100), false},
                                      {silent, false}})
        EXPECT_EQ(settings.IsValid(), isValid);
    EXPECT_THROW(connection.client.CreateLoop(silent), VAVException);
}

TEST_F(PacketLoopTest, GivesUpAfterSoManySendsOrSoLong) {
    PacketLoop loop = connection.client.CreateLoop(With(PacketLoopMode::UntilReceived, 0, 5, 5000));
    EXPECT_TRUE(loop.Start());
    EXPECT_FALSE(loop.Start());
    connection.Pass(200);
    EXPECT_EQ(sent, 1);
    // Sends fall at 0, 5, 10, 15 and 20 seconds. At 19.9 seconds there are four; the fifth also
    // brings the timeout, with no further interval of waiting.
    connection.Pass(19'700);
    EXPECT_EQ(sent, 4);
    connection.Pass(500);
    EXPECT_EQ(sent, 5);
    EXPECT_EQ(timeouts, 1);
    EXPECT_FALSE(loop.IsRunning());
    EXPECT_FALSE(loop.Stop());

    // The time while the loop is stopped doesn't count.
    loop = connection.client.CreateLoop(With(PacketLoopMode::Infinite, 1000, 0, 100));
    loop.Start();
    loop.Stop();
    connection.Pass(5000);
    loop.Start();
    connection.Pass(700);
    // Counted in full, this jump would exceed the limit of 1000 at once. Without it, 710 ms have
    // passed at the first check and 1210 at the second.
    Connection::now += 5000; // the phone slept
    connection.Pass(10);
    EXPECT_TRUE(loop.IsRunning());
    connection.Pass(500);
    EXPECT_FALSE(loop.IsRunning());
    EXPECT_EQ(timeouts, 2);

    // An unreadable message is no answer.
    PacketLoopSettings settings = With(PacketLoopMode::UntilReceived, 0, 3, 1000);
    // Were the throwing callback taken for a sign of life, each answer would start the count of
    // three sends anew and the timeout would not come.
    settings.onReceive = [](const PacketExtractor&) -> bool { throw VAVException("Unreadable"); };
    loop = connection.client.CreateLoop(settings);
    loop.Start();
    for (int i = 0; i < 5; i++) {
        connection.Pass(1000);
        Answer();
    }
    EXPECT_EQ(timeouts, 3);
}

TEST_F(PacketLoopTest, EndsWithTheAnswer) {
    accepts = false;
    PacketLoop loops[3];
    for (PacketLoop& loop : loops)
        (loop = connection.client.CreateLoop(With(PacketLoopMode::UntilReceived, 0, 3, 1000))).Start();
    connection.Pass(1500);
    // Three loops, each with a send at 0 and one at 1000.
    EXPECT_EQ(sent, 6);
    connection.server.Send(Ping(), {.sessionID = connection.sessionID});
    connection.Pass(20);
    EXPECT_EQ(received, 0) << "not among its ids";
    Answer();
    EXPECT_EQ(received, 3);
    // The wrong answer, but still a sign of life: the attempts are counted from the start again.
    connection.Pass(1500);
    // About 3000 ms have passed, enough for more than the three sends allowed without an answer.
    EXPECT_TRUE(loops[0].IsRunning());
    accepts = true;
    Answer();
    EXPECT_EQ(received, 6) << "one that ends keeps none from the answer";
    for (PacketLoop& loop : loops)
        EXPECT_FALSE(loop.IsRunning());
}

TEST_F(PacketLoopTest, MayBeStartedAnewByItsAnswer) {
    PacketLoop loop;
    PacketLoopSettings settings = With(PacketLoopMode::UntilReceived, 0, 3, 1000);
    settings.onReceive = [&](const PacketExtractor&) {
        // The loop is stopped and started again while its answer is being handled. The true
        // returned afterwards belongs to the old run and must not end the new one.
        loop.Stop();
        if (received++ == 0) loop.Start(); // the first answer refuses, so it asks again
        return true;
    };
    loop = connection.client.CreateLoop(settings);
    loop.Start();
    connection.Pass(200);
    Answer();
    EXPECT_TRUE(loop.IsRunning());
    connection.Pass(200);
    EXPECT_EQ(sent, 2);
    Answer();
    EXPECT_FALSE(loop.IsRunning());
}

TEST_F(PacketLoopTest, MayBeDroppedInItsOwnCall) {
    auto loop = std::make_unique<PacketLoop>();
    PacketLoopSettings settings = With(PacketLoopMode::UntilReceived, 0, 3, 1000);
    settings.onReceive = [&](const PacketExtractor&) {
        // Destroys the loop while its callback is running. Adding and dropping a listener right
        // after changes the set of listeners in the middle of a delivery, which has to hold as
        // well.
        loop.reset();
        Subscription later = connection.client.ListenTo(PacketType::Game, [&](const PacketExtractor&) {});
        return ++received > 0;
    };
    *loop = connection.client.CreateLoop(settings);
    loop->Start();
    connection.Pass(200);
    Answer();
    Answer();
    EXPECT_EQ(received, 1);
}
