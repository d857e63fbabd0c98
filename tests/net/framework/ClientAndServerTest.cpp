/*
 * Sends messages between a client and a server through real sockets on this machine. The first
 * test shows the whole course: the client logs in, checks the server's signature, takes over the
 * session id and only then asks its question. The others use Connection, whose clock moves only by
 * Pass, so that minutes of delay and loss take little real time. They check that messages arrive
 * whole and once, and that a packet allocates nothing after a warm-up.
 */
#include "tests/LogLines.h"
#include "tests/net/framework/Connection.h"

#include <gtest/gtest.h>

#include <atomic>
#include <set>

// Provided by the sanitizer; null in builds without it.
extern "C" __attribute__((weak)) int
__sanitizer_install_malloc_and_free_hooks(void (*onMalloc)(const volatile void*, size_t),
                                          void (*onFree)(const volatile void*));

namespace {

// Global because the hooks are plain function pointers and can't capture anything; atomic because
// any thread may allocate.
std::atomic<size_t> allocations = 0;

struct Question {
    static constexpr int16_t messageId = 1;
    int32_t number = 0;
    RECORD(Question, number)
};
struct Answer {
    static constexpr int16_t messageId = 2;
    int32_t number = 0;
    Bytes data;
    RECORD(Answer, number, data)
};
RECORD_TYPE(Question)
RECORD_TYPE(Answer)

// The server's answer to a login.
struct Welcome {
    static constexpr auto messageId = ServerMessageType::AUTH_response_Success;
    int64_t sessionID = 0;
    Bytes signature;
    RECORD(Welcome, sessionID, signature)
};
RECORD_TYPE(Welcome)

}

// A whole example: how a game and its server use this layer, from the first packet on.
TEST(ClientAndServerTest, Example) {
    SecurityRSA::KeyPair keys = SecurityRSA::Generate(); // in a game: from settings

    // The server lets everybody in and doubles numbers.
    PacketAPI server({.mode = PacketAPIMode::Server, .privateKey = keys.privateKey});
    // Port 0 lets the system choose a free one, which the client gets from GetLocalEndPoint.
    // Without a reader thread, packets are taken in by the loop at the end.
    server.GetSocket().ConnectSocket({.localEndPoint = {EndPoint::loopback, 0}, .hasReaderThread = false});
    Subscription onLogin = server.Listen<ORDAuthRequest>(
        [&](const ORDAuthRequest& request, const PacketHeader& from) {
            // The session has to be open before the answer is sent, since the answer is addressed
            // by its id.
            Session& session = server.OpenSession(request, from.endPoint);
            server.Send(Welcome{session.id, server.SignAuthCode(session)}, {.sessionID = session.id});
        },
        PacketType::Auth);
    Subscription onQuestion =
        server.Listen<Question>([&](const Question& question, const PacketHeader& from) {
            server.Send(Answer{question.number * 2, {}}, {.sessionID = from.sessionID});
        });

    // The player logs in, and repeats the request until it is answered.
    PacketAPI client({.certificate = keys.certificate});
    client.GetSocket().ConnectSocket({});
    client.GetSocket().SetExclusiveAddress(server.GetSocket().GetLocalEndPoint());
    int32_t answer = 0;
    PacketLoop login =
        client.CreateLoop({.mode = PacketLoopMode::UntilReceived,
                           .sendIntervalMS = 1000,
                           .validReceivedMessageIds = {static_cast<int16_t>(Welcome::messageId)},
                           .onSend = [&] { client.SendAuthRequest("session ticket", "account"); },
                           .onReceive =
                               [&](const PacketExtractor& packet) {
                                   Welcome welcome;
                                   packet.ExtractMessage(welcome);
                                   // Returning false leaves the request unanswered, so the loop
                                   // goes on. The signature is made with the server's private key
                                   // and checked against the certificate.
                                   if (!client.VerifyAuthCode(welcome.signature)) return false;
                                   // Set before the question goes out: the server sends its answer
                                   // to the session the question came from.
                                   client.GetSession().id = welcome.sessionID;
                                   client.Send(Question{21});
                                   return true;
                               },
                           .onTimeout = [] { FAIL() << "nobody answers"; }});
    Subscription onAnswer =
        client.Listen<Answer>([&](const Answer& message, const PacketHeader&) { answer = message.number; });
    login.Start();

    // A game updates once a frame; the server does nothing but this.
    for (int i = 0; i < 5000 && !answer; i++) {
        client.Update();
        // Waits up to a millisecond, so 5000 rounds without an answer end after some seconds
        // instead of hanging.
        server.GetSocket().WaitForPacket(1);
        server.Update();
    }
    EXPECT_EQ(answer, 42);
    EXPECT_FALSE(login.IsRunning());
}

TEST(ClientAndServerTest, ALongMessageArrivesOverABadConnection) {
    LogLines lines;
    for (int32_t seed = 1; seed <= 20; seed++) {
        Connection connection;
        for (PacketAPI* end : {&connection.client, &connection.server}) {
            LatencySimulator& simulator = end->GetSocket().GetLatencySimulator();
            simulator.Setup(LatencySimulator::Mode::OnSend, 150, 250); // 200 ms each way, and out of order
            simulator.SetLoss(0.2);
            // Each seed loses and delays other packets, and a failure can be repeated with its
            // number.
            simulator.SetSeed(seed);
        }
        // Far too long for one datagram, so it arrives in parts that may be lost or change places.
        Answer sent{seed, Bytes(200'000)};
        // i * 7 alone would repeat every 256 bytes and hide blocks that changed places. The second
        // term moves each block by one: byte 0 is 0, byte 256 is 1.
        for (size_t i = 0; i < sent.data.size(); i++)
            sent.data[i] = static_cast<uint8_t>(i * 7 + i / 256);
        int arrived = 0;
        Subscription onAnswer =
            connection.server.Listen<Answer>([&](const Answer& message, const PacketHeader&) {
                arrived++;
                EXPECT_TRUE(message.data == sent.data);
            });
        int64_t start = Connection::now;
        connection.client.Send(sent);
        // The limit lies above the ten seconds that are allowed, so a slow run fails below with
        // its seed and a lost message doesn't hang the test.
        while (!arrived && Connection::now < start + 20'000)
            connection.Pass(10);
        EXPECT_LT(Connection::now - start, 10'000) << seed;
        // Time for copies that were sent again to come in; they must not be delivered a second
        // time.
        connection.Pass(20'000);
        EXPECT_EQ(arrived, 1);
    }
}

TEST(ClientAndServerTest, TenThousandSmallMessagesArriveOnce) {
    LogLines lines;
    Connection connection;
    for (PacketAPI* end : {&connection.client, &connection.server}) {
        LatencySimulator& simulator = end->GetSocket().GetLatencySimulator();
        simulator.Setup(LatencySimulator::Mode::OnSend, 150, 250);
        simulator.SetLoss(0.2);
    }
    // Keeps duplicates. Together the two sizes at the end show that nothing is missing and nothing
    // came twice.
    std::multiset<int32_t> arrived;
    Subscription onQuestion = connection.server.Listen<Question>(
        [&](const Question& question, const PacketHeader&) { arrived.insert(question.number); });
    // All of them are sent before the clock moves, so they wait in line at once.
    for (int32_t i = 0; i < 10'000; i++)
        connection.client.Send(Question{i}, {.delivery = Delivery::Certain});
    int64_t start = Connection::now;
    while (arrived.size() < 10'000 && Connection::now < start + 300'000)
        connection.Pass(100);
    connection.Pass(20'000);
    EXPECT_EQ(arrived.size(), 10'000u);
    EXPECT_EQ(std::set(arrived.begin(), arrived.end()).size(), 10'000u);
}

TEST(ClientAndServerTest, APacketAllocatesNothing) {
    LogLines lines;
    Connection connection;
    Answer answer{1, Bytes(100)};
    int received = 0;
    Subscription onAnswer = connection.server.Listen<Answer>([&](const Answer&, const PacketHeader& from) {
        received++;
        connection.server.Send(answer, {.sessionID = from.sessionID});
    });
    Subscription onEcho =
        connection.client.Listen<Answer>([&](const Answer&, const PacketHeader&) { received++; });
    // Each round counts two messages, one at the server and its echo at the client: 200 per call,
    // 400 for both. Pass(20) makes two steps, as the client updates before the server and can read
    // the echo only in the second one.
    auto exchange = [&] {
        for (int i = 0; i < 100; i++) {
            connection.client.Send(answer);
            connection.Pass(20);
        }
    };
    // The first run may allocate, to fill pools and let buffers grow. Only the second one is
    // counted.
    exchange();
    // Without the sanitizer nothing is counted, and the check for zero below holds by itself.
    if (__sanitizer_install_malloc_and_free_hooks) {
        __sanitizer_install_malloc_and_free_hooks([](const volatile void*, size_t) { allocations++; },
                                                  [](const volatile void*) {});
        ::operator delete(::operator new(1)); // a plain `delete new int` would be optimised away
        EXPECT_GT(allocations, 0u) << "they are counted";
        // Leaves out the allocation made just to try the hook.
        allocations = 0;
    }
    exchange();
    EXPECT_EQ(allocations, 0u);
    EXPECT_EQ(received, 400);
}
