// The parts with threads of their own: the socket's reader, the logger, and the one that shrinks the pools.

#include "net/framework/LogsAPI.h"
#include "tests/LogLines.h"
#include "tests/net/framework/Connection.h"

#include <gtest/gtest.h>

#include <algorithm>
#include <atomic>
#include <chrono>
#include <thread>

namespace {

struct Step {
    static constexpr int16_t messageId = 1;
    int32_t number = 0;
    RECORD(Step, number)
};
RECORD_TYPE(Step)

struct CountingHandler : ILogsHandler {
    void OnStart() override { starts++; }
    void OnStop() override { stops++; }
    // `lines` goes up before `last` is written, so a test that has seen the count may still find
    // the line before it. Read `last` after LogsAPI::Stop, when no more calls come.
    void OnNewLog(const LogEntry& inEntry) override {
        lines++;
        std::lock_guard guard(lock);
        last = inEntry;
    }
    std::atomic<int> starts = 0, stops = 0, lines = 0;
    std::mutex lock;
    LogEntry last;
};

// Uses the steady clock, which doesn't jump when the system time is set. Parts of a millisecond
// are cut off.
template <class Work> int64_t MillisecondsOf(Work inWork) {
    auto start = std::chrono::steady_clock::now();
    inWork();
    return std::chrono::duration_cast<std::chrono::milliseconds>(std::chrono::steady_clock::now() - start)
        .count();
}

// Gives up after 5000 waits of at least a millisecond. The condition is asked once more at the
// end, so it has to stay true once it is; it may also do work, such as updating a client.
template <class Condition> void WaitUntil(Condition inCondition) {
    for (int i = 0; i < 5000 && !inCondition(); i++)
        std::this_thread::sleep_for(std::chrono::milliseconds(1));
    EXPECT_TRUE(inCondition());
}

}

TEST(FrameworkThreadTest, AServerAndAPlayerEachOnAThread) {
    LogLines lines;
    PacketAPISettings settings = Connection::ForServer();
    // The clock of Connection stands still without Pass, and its plain variable isn't meant for
    // two threads.
    settings.clock = Utility::SteadyMilliseconds;
    PacketAPI server(settings);
    Connection::Connect(server);
    // Read before the thread starts. From then on only that thread uses the server, until it is
    // joined.
    EndPoint address = server.GetSocket().GetLocalEndPoint();
    std::atomic<bool> isRunning = true;
    std::thread serverThread([&] {
        Subscription onLogin = server.Listen<ORDAuthRequest>(
            [&](const ORDAuthRequest& request, const PacketHeader& from) {
                // One answer for each login that is handled, so three answers show that the
                // request was repeated.
                server.Send(Step{0}, {.sessionID = server.OpenSession(request, from.endPoint).id});
            },
            PacketType::Auth);
        while (isRunning) {
            // Wakes up after 5 ms even without a packet, so that the end of the test is noticed.
            server.GetSocket().WaitForPacket(5);
            server.Update();
        }
    });

    settings = Connection::ForClient();
    settings.clock = Utility::SteadyMilliseconds;
    PacketAPI client(settings);
    ASSERT_TRUE(client.GetSocket().ConnectSocket({}));
    client.GetSocket().SetExclusiveAddress(address);
    std::atomic<int> answers = 0;
    Subscription onStep = client.Listen<Step>([&](const Step&, const PacketHeader&) { answers++; });
    PacketLoop login = client.CreateLoop({.timeoutMaxSendCounter = 0,
                                          .sendIntervalMS = 100,
                                          .onSend = [&] { client.SendAuthRequest("ticket", "player"); },
                                          .onReceive = [](const PacketExtractor&) { return true; },
                                          .onTimeout = [] {}});
    login.Start();
    // The comma updates the client first and then looks at the count, so packets are handled on
    // this thread while it waits.
    WaitUntil([&] { return client.Update(), answers >= 3; });
    // As when the app is paused.
    client.GetSocket().DisconnectSocket();
    // An update without a connected socket has to be harmless, as a game may go on updating while
    // it is paused.
    client.Update();
    EXPECT_TRUE(client.GetSocket().RestartSocket());
    answers = 0;
    // The login loop is still running and sends its next request with the new credentials. The
    // count was set back, so an answer from before the pause isn't enough.
    client.RegenerateAuthCredentials();
    WaitUntil([&] { return client.Update(), answers >= 1; });
    isRunning = false;
    serverThread.join();
}

TEST(FrameworkThreadTest, AllThreadsEndAtOnceAtAnyMoment) {
    LogLines lines;
    std::atomic<bool> isRunning = true;
    std::atomic<uint16_t> port = 0;
    // Keeps the readers busy while they are being ended. It also takes packets from PoolsAPI the
    // whole time, so Get has to work whether or not PoolsAPI is started.
    std::thread flood([&] {
        Socket socket;
        socket.ConnectSocket({.hasReaderThread = false, .sendBurst = 0});
        while (isRunning) {
            auto packet = PoolsAPI::Get<RawPacket>();
            packet->SetSize(100);
            // Follows the socket of the current round; port 9 serves until the first one is known.
            packet->endPoint = {EndPoint::loopback, port ? port.load() : uint16_t(9)};
            socket.WritePacket(std::move(packet));
            socket.SendAllPackets();
        }
    });
    std::vector<int64_t> times;
    for (int i = 0; i < 30; i++) {
        CountingHandler handler;
        LogsAPI::Start({.handlers = {&handler}});
        PoolsAPI::Start();
        auto socket = std::make_unique<Socket>();
        socket->ConnectSocket({.localEndPoint = {EndPoint::loopback, 0}});
        port = socket->GetLocalEndPoint().port;
        // From 0 to 5.8 ms over the 30 rounds, so that the threads are stopped at different
        // moments, some just after their start.
        std::this_thread::sleep_for(std::chrono::microseconds(i * 200));
        // Only the ending is timed. The socket goes first, while the logger and the pools are
        // still running.
        times.push_back(MillisecondsOf([&] {
            socket.reset();
            LogsAPI::Stop();
            PoolsAPI::Stop();
        }));
        EXPECT_EQ(handler.stops, 1);
    }
    isRunning = false;
    flood.join();
    std::ranges::sort(times); // on a busy machine some take longer
    // The middle one of 30 sorted times, so a few slow rounds don't fail the test.
    EXPECT_LT(times[times.size() / 2], 100);
}

TEST(FrameworkThreadTest, TheLoggerHandsOverWhatItIsTold) {
    // Stopping a logger that isn't running throws, and so does starting one that is.
    EXPECT_THROW(LogsAPI::Stop(), VAVException);
    LogsAPI::Start({.maxLogsInMemory = 100});
    EXPECT_THROW(LogsAPI::Start({}), VAVException);
    // Without a handler the lines wait in memory, but no more than the settings allow.
    std::vector<std::thread> threads;
    // Four threads print 50 lines each, 200 in all, of which the memory keeps 100. Those are what
    // the handler gets when it registers.
    for (int i = 0; i < 4; i++)
        threads.emplace_back([] {
            for (int j = 0; j < 50; j++)
                LogsAPI::Print(LogsLevel::Log, "line");
        });
    for (std::thread& thread : threads)
        thread.join();
    CountingHandler handler;
    LogsAPI::RegisterLogHandler(handler);
    // Registering the same handler again has no effect: it is started once, and gets 100 lines
    // rather than 200.
    LogsAPI::RegisterLogHandler(handler);
    WaitUntil([&] { return handler.lines == 100; });
    EXPECT_EQ(handler.starts, 1);
    // A thread of its own, so that its name shows up in the text of the line.
    std::thread([] {
        Utility::SetThreadName("Reader");
        LogsAPI::Print(LogsLevel::Warning, "last");
    }).join();
    WaitUntil([&] { return handler.lines == 101; });
    // Ends the calls to the handler, so `last` can be read and changed below without the lock.
    LogsAPI::Stop();
    EXPECT_EQ(handler.stops, 1);
    // A fixed time in place of the real one, so that the whole text can be compared. The day comes
    // before the month.
    handler.last.dateUTCMS = 1614953229042;
    EXPECT_EQ(handler.last.ToText(), "[05/03/2021 14:07:09,042] Reader [Sim] last\r\n");

    // Once the logger is stopped, Print still puts lines out directly, with the level in front,
    // and LogLines picks them up.
    LogLines lines;
    LogsAPI::Print(LogsLevel::Warning, "stopped");
    EXPECT_EQ(lines, std::vector<std::string>{"Warning: stopped"});
}

TEST(FrameworkThreadTest, PoolsShrinkSlowly) {
    struct Thing {
        int value = 0;
    };
    // Worked through with 100 objects: the first call gives up none, then 99 / 20, 95 / 20 and 91
    // / 20 each give 4 after rounding down, which leaves 88.
    ObjectPool<Thing> pool(1);
    std::vector<ObjectPool<Thing>::Loan> things;
    for (int i = 0; i < 100; i++)
        things.push_back(pool.Get());
    // A changed value must not come back with the object: the next one taken has 0 again.
    things[0]->value = 1;
    things.clear();
    EXPECT_EQ(pool.Get()->value, 0);
    // The pool doesn't shrink after a period in which objects were made. After that it gives up a twentieth
    // of those beyond the first one each time.
    for (size_t expected : {0, 4, 4, 4})
        EXPECT_EQ(pool.TryShrinkPool(), expected);
    // Enough rounds to get to where the pool gives up nothing more.
    for (int i = 0; i < 200; i++)
        pool.TryShrinkPool();
    EXPECT_EQ(pool.TryShrinkPool(), 0u);
}

TEST(FrameworkThreadTest, TheMemoryReportNamesThreadsAndLibraries) {
    LogLines lines;
    Utility::ProfileMemoryStats(true, true);
    // Counts lines that contain the text, not how often it occurs.
    auto count = [&](std::string_view text) {
        return std::ranges::count_if(
            lines, [&](const std::string& line) { return line.find(text) != std::string::npos; });
    };
    // A size of 0.00 MB would mean that the memory in use couldn't be read.
    EXPECT_EQ(count("Memory being used: 0.00 MB"), 0);
    EXPECT_EQ(count("Used working set: "), 1);
    // At least the thread of the test itself is there; how many others run depends on the
    // environment.
    EXPECT_GE(count("Thread ID: "), 1);
    EXPECT_GE(count("libc"), 1);
    EXPECT_EQ(count("Total Modules: size: "), 1);
}
