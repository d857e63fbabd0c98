// Datagrams from outside: from strangers, from players who cheat, and from networks that repeat and shuffle.

#include "net/framework/BinaryStream.h"
#include "tests/LogLines.h"
#include "tests/net/framework/Connection.h"

#include <fmt/format.h>
#include <gtest/gtest.h>

#include <cstring>
#include <random>

// Provided by the sanitizer; null in builds without it.
extern "C" __attribute__((weak)) size_t __sanitizer_get_current_allocated_bytes();

namespace {

ENUM(Foot, Left, Right)

struct Kick {
    // In UTF-8 the first letter takes two bytes, so the text's length in bytes differs from its
    // count of letters.
    std::string name = "Ødegaard";
    std::vector<float> places = {1, 2, 3};
    std::shared_ptr<std::string> spin;
    Foot foot = Foot::Right;
    RECORD(Kick, name, places, spin, foot)
};
struct Kicks {
    static constexpr int16_t messageId = 30;
    int32_t number = 0;
    // The null element means that even an untouched message has a missing value in it.
    std::vector<std::shared_ptr<Kick>> kicks = {std::make_shared<Kick>(), nullptr};
    std::map<std::string, int32_t> marks = {{"a", 1}};
    Bytes data;
    RECORD(Kicks, number, kicks, marks, data)
};
RECORD_TYPE(Kick)
RECORD_TYPE(Kicks)

// Sends any datagram it is given.
struct Stranger {
    // Runs on the clock that the tests move by hand, so waiting costs no real time.
    Socket socket{[] { return Connection::now; }};
    explicit Stranger(IPAddress inAddress = EndPoint::loopback) {
        // Port 0 lets the system pick a free port, so several strangers can exist side by side.
        // Without a reader thread, what arrives is fetched when Take is called.
        socket.ConnectSocket({.localEndPoint = {inAddress, 0}, .hasReaderThread = false, .sendBurst = 0});
    }
    // Copies the datagram into a pooled packet and sends it at once, so it is under way before the
    // receiver's next Update. The size isn't checked here: the caller has to keep it within the
    // packet's room.
    void Send(ByteView inDatagram, const EndPoint& inTarget) {
        auto packet = PoolsAPI::Get<RawPacket>();
        std::ranges::copy(inDatagram, packet->GetRoom().begin());
        packet->SetSize(inDatagram.size());
        packet->endPoint = inTarget;
        socket.WritePacket(std::move(packet));
        socket.SendAllPackets();
    }
    // Returns what has arrived, copied out so that the bytes outlive the pooled packets. If
    // nothing came the list is empty, and the callers' at(0) throws, which fails the test.
    std::vector<Bytes> Take() {
        std::vector<Pooled<RawPacket>> received;
        socket.TakeReceived(received);
        std::vector<Bytes> datagrams;
        for (auto& packet : received)
            datagrams.emplace_back(packet->GetData().begin(), packet->GetData().end());
        return datagrams;
    }
};

// Overwrites as many bytes as T has, so callers cast to the width of the field: an int16_t at 0
// replaces the two-byte type. memcpy copes with unaligned places. The range isn't checked: inPlace
// + sizeof(T) must not exceed the size.
template <class T> void Put(Bytes& ioBytes, size_t inPlace, T inValue) {
    std::memcpy(ioBytes.data() + inPlace, &inValue, sizeof inValue);
}

// The header of a packet to the server: two bytes of type, eight of session number from 2, two of
// packet number from 10, then the body. In packets to the player, and in Auth and Service packets,
// the body starts at 2 instead.
constexpr size_t sessionPlace = 2, numberPlace = 10, bodyPlace = 12;

}

// The steps build on each other: halfway through, the session's address moves to the stranger, and
// the later parts, down to the server's answer, need it there.
TEST(OutsideTest, APeerIsBelievedOnlyAsFarAsHisSessionGoes) {
    LogLines lines;
    Connection connection;
    PacketAPI& server = connection.server;
    EndPoint address = server.GetSocket().GetLocalEndPoint();
    std::vector<std::pair<int64_t, int32_t>> received;
    Subscription onKicks = server.Listen<Kicks>([&](const Kicks& message, const PacketHeader& from) {
        received.emplace_back(from.sessionID, message.number);
    });
    // Records -1 instead of the number, so that a message from the Lobby listener can't be
    // mistaken for one from the listener above.
    Subscription onLobby = server.Listen<Kicks>(
        [&](const Kicks&, const PacketHeader& from) { received.emplace_back(from.sessionID, -1); },
        PacketType::Lobby);
    int64_t mine = connection.sessionID;
    // Port 9 serves as a mark: expectNothing checks that this session still has it after packets
    // carrying its number were refused.
    int64_t other = server.OpenSession({Bytes(16, 7), "ticket", "other"}, {EndPoint::loopback, 9}).id;

    // The player's packets pass through a stranger.
    Stranger stranger;
    // From here on the client's packets go to the stranger, and the server gets just what the
    // stranger hands on.
    connection.client.GetSocket().SetExclusiveAddress(stranger.socket.GetLocalEndPoint());
    auto sendKicks = [&](int32_t number, PacketType type = PacketType::Game) {
        Kicks message;
        message.number = number;
        connection.client.Send(message, {.type = type});
        connection.client.Update();
        return stranger.Take().at(0);
    };
    EndPoint before = server.FindSession(mine)->endPoint;
    Bytes kicks = sendKicks(1);
    // Needs received to be empty beforehand. It checks both addresses too, since a refused
    // datagram must not redirect a session either. The unchanged datagram is sent after these
    // attempts and has to be accepted, so a refusal must not use up its number.
    auto expectNothing = [&](const char* what, const Bytes& datagram) {
        stranger.Send(datagram, address);
        server.Update();
        EXPECT_TRUE(received.empty()) << what;
        EXPECT_EQ(server.FindSession(mine)->endPoint, before) << what;
        EXPECT_EQ(server.FindSession(other)->endPoint.port, 9) << what;
    };
    Bytes changed = kicks;
    Put(changed, sessionPlace, other);
    expectNothing("another session's number, encrypted with the own key", changed);
    Put(changed, sessionPlace, other + 1);
    expectNothing("a session that isn't there", changed);
    changed = kicks;
    changed.resize(changed.size() - 16);
    expectNothing("the last block cut off", changed);
    changed = kicks;
    Put(changed, 0, static_cast<int16_t>(PacketType::Split));
    expectNothing("another type", changed);

    // Whoever has the key is the player, whatever address the packets come from.
    stranger.Send(kicks, address);
    server.Update();
    EXPECT_EQ(received, (std::vector<std::pair<int64_t, int32_t>>{{mine, 1}}));
    EXPECT_EQ(server.FindSession(mine)->endPoint, stranger.socket.GetLocalEndPoint());

    // Repeated and out of order.
    received.clear();
    Bytes second = sendKicks(2), third = sendKicks(3);
    // They arrive as 3, 1, 2, 2, 3. The 3 is taken, 1 was already taken above, the late 2 is still
    // new, and the last two are repeats, which leaves 3 and 2.
    for (const Bytes* datagram : {&third, &kicks, &second, &second, &third})
        stranger.Send(*datagram, address);
    server.Update();
    EXPECT_EQ(received, (std::vector<std::pair<int64_t, int32_t>>{{mine, 3}, {mine, 2}}));

    // A copy proves nothing, whatever number is written on it.
    received.clear();
    // 1000 hasn't been used yet, so a check for repeated numbers alone would let this copy
    // through, and the session would move to the thief's address.
    Put(third, numberPlace, int16_t(1000));
    Stranger thief;
    thief.Send(third, address);
    server.Update();
    EXPECT_TRUE(received.empty());
    EXPECT_EQ(server.FindSession(mine)->endPoint, stranger.socket.GetLocalEndPoint());

    // What is not encrypted proves nothing.
    stranger.Send(sendKicks(4, PacketType::Lobby), address);
    server.Update();
    // The message is delivered, but with invalidSessionID although the client has a session, so a
    // listener can't take it for the player's word.
    EXPECT_EQ(received, (std::vector<std::pair<int64_t, int32_t>>{{CommonConfig::invalidSessionID, -1}}));

    // The player's end takes packets only from its server.
    int answers = 0;
    Subscription onAnswer =
        connection.client.Listen<Kicks>([&](const Kicks&, const PacketHeader&) { answers++; });
    // The session's address is the stranger's by now, so the answer lands there.
    server.Send(Kicks(), {.sessionID = mine});
    server.Update();
    Bytes answer = stranger.Take().at(0);
    Stranger another;
    // The right bytes from the wrong sender. The same answer has to be accepted from the expected
    // address afterwards, so refusing it here must not mark it as received.
    another.Send(answer, connection.client.GetSocket().GetLocalEndPoint());
    connection.client.Update();
    EXPECT_EQ(answers, 0);
    stranger.Send(answer, connection.client.GetSocket().GetLocalEndPoint());
    connection.client.Update();
    EXPECT_EQ(answers, 1);

    std::string log = fmt::format("{}", fmt::join(lines, "\n"));
    EXPECT_EQ(log.find("ticket"), std::string::npos) << "no secret is logged";
}

// The junk and the real login wait together and are handled in a single server Update, the login
// having been sent last. It must still be reached behind 300 other datagrams.
TEST(OutsideTest, AFloodOfLoginsKeepsNobodyElseOut) {
    LogLines lines;
    Connection connection;
    int logins = 0;
    Subscription onLogin = connection.server.Listen<ORDAuthRequest>(
        [&](const ORDAuthRequest&, const PacketHeader&) { logins++; }, PacketType::Auth);
    Connection::now += 1000;
    Stranger stranger(EndPoint::loopback + 1);
    Bytes junk(20);
    Put(junk, 0, static_cast<int16_t>(PacketType::Auth));
    for (int i = 0; i < 300; i++)
        stranger.Send(junk, connection.server.GetSocket().GetLocalEndPoint());
    connection.client.SendAuthRequest("ticket", "player");
    connection.client.Update();
    connection.server.Update();
    EXPECT_EQ(logins, 1);
}

// 100'000 numbers go round the range 0 to 32767 three times, so a number received long ago has to
// count as new when it returns.
TEST(OutsideTest, PacketNumbersGoRound) {
    PacketCounter counter;
    ReceivedNumbers received;
    for (int i = 0; i < 100'000; i++) {
        int16_t number = counter.Next();
        if (i % 7 == 0) continue; // lost
        ASSERT_TRUE(received.IsNew(number)) << i;
        received.Add(number);
        ASSERT_FALSE(received.IsNew(number)) << i;
        // The mask carries the step back across zero: 3 - 10 is -7, which becomes 32761.
        auto earlier = static_cast<int16_t>((number - 10) & INT16_MAX);
        // The number ten steps back is new if fewer than ten came before or if it was lost. At i =
        // 17 it belongs to 7, which was skipped, so it may still come; at i = 18 it belongs to 8
        // and would be a repeat.
        ASSERT_EQ(received.IsNew(earlier), i < 10 || (i - 10) % 7 == 0) << i;
    }
    EXPECT_FALSE(received.IsNew(-1));
}

TEST(OutsideTest, HowMuchIsKeptIsLimited) {
    LogLines lines;
    int answers = 0;
    TransactionPacketSplitter splitter({.send = [&](int64_t, const TransactionSplitPacket&) { answers++; },
                                        .receive = [](int64_t, ByteView) {},
                                        .trace = [](std::string_view) {}});
    Bytes start;
    BinaryWriter writer(start);
    // Writes the start of a split message by hand, so that counts no real sender would give can be
    // tried. The buffer is cleared each time because the writer goes on appending to it.
    auto open = [&](int64_t id, int16_t parts, int16_t length) {
        start.clear();
        writer.Write(int32_t(0));
        writer.Write(parts);
        writer.Write(length);
        writer.Write(int64_t(0));
        splitter.Read(1, {id, 0, PacketType::Game, TransactionPacketMessageType::TransactionStart, start}, 0);
    };
    EXPECT_THROW(open(1, -1, 1), VAVException);
    EXPECT_THROW(open(1, 2, 460), VAVException); // 460 bytes are a single part
    // The length field holds the low 16 bits of the whole length: 32767 * 460 leaves -460 here, as
    // 460'000 leaves 1248 for the 1000 parts below, which are accepted.
    EXPECT_THROW(open(1, INT16_MAX, static_cast<int16_t>(INT16_MAX * 460)), VAVException);
    // Opens messages under new ids until one is refused and returns how many were accepted. The
    // counter grows after open returns, so the refused one isn't included. The million ends the
    // loop if there is no limit.
    auto openAll = [&](int16_t parts, int16_t length) {
        int64_t opened = 0;
        try {
            while (opened < 1'000'000)
                open(100 + opened, parts, length), opened++;
        } catch (const VAVException&) {
        }
        return opened;
    };
    // Four messages of 460'000 bytes make 1'840'000; a fifth would make 2'300'000 and is refused.
    EXPECT_EQ(openAll(1000, static_cast<int16_t>(460'000)), 4);
    splitter.Update(60'000); // unfinished messages are given up
    // Messages this small run into the limit on their count, not on their bytes. The ids start at
    // 100 again, so the four from before have to be gone.
    EXPECT_EQ(openAll(1, 1), static_cast<int64_t>(CommonConfig::maxOpenMessages));
}

// Real datagrams with something changed in them, some before they are encrypted, to the server and to the
// player.
TEST(OutsideTest, ChangedDatagramsDoNoHarm) {
    const int count = std::getenv("LONG_RUNS") ? 1'000'000 : 100'000;
    LogLines lines;
    Connection connection;
    // A fixed seed, so that a failure can be repeated.
    std::mt19937 random(1);
    // Gives 0 to below - 1. below must not be 0, or the subtraction wraps round to the largest
    // size_t.
    auto draw = [&](size_t below) { return std::uniform_int_distribution<size_t>(0, below - 1)(random); };

    int received = 0;
    auto take = [&](const Kicks&, const PacketHeader&) { received++; };
    Subscription subscriptions[] = {connection.server.Listen<Kicks>(take),
                                    connection.client.Listen<Kicks>(take),
                                    connection.server.Listen<Kicks>(take, PacketType::Lobby),
                                    connection.client.Listen<Kicks>(take, PacketType::Lobby)};

    // All packets pass through a stranger, who records them.
    struct Sample {
        bool isForServer;
        Bytes datagram;
    };
    std::vector<Sample> samples;
    Stranger stranger;
    EndPoint server = connection.server.GetSocket().GetLocalEndPoint();
    EndPoint client = connection.client.GetSocket().GetLocalEndPoint();
    connection.client.GetSocket().SetExclusiveAddress(stranger.socket.GetLocalEndPoint());
    connection.server.GetSocket().SetExclusiveAddress(stranger.socket.GetLocalEndPoint());
    // Labels whatever the stranger holds as coming from this end, so each end has to be recorded
    // before the other one sends.
    auto record = [&](PacketAPI& from) {
        from.Update();
        for (const Bytes& datagram : stranger.Take())
            samples.push_back({&from == &connection.client, datagram});
    };
    Kicks message;
    for (PacketAPI* end : {&connection.client, &connection.server}) {
        SendOptions options{.sessionID = connection.sessionID};
        end->Send(message, options);
        options.delivery = Delivery::Certain;
        end->Send(message, options);
        // Assigned anew rather than changed, which also takes the delivery back to its default.
        options = {.sessionID = connection.sessionID, .type = PacketType::Session};
        end->Send(message, options);
        options.type = PacketType::Lobby;
        end->Send(message, options);
        record(*end);
    }
    connection.client.SendServiceRequest(server);
    connection.client.SendAuthRequest("ticket", "player");
    record(connection.client);
    // 2000 bytes don't fit into one part of 460, so the message is split, and its start goes out
    // first. The parts follow once the start is acknowledged, which is why the stranger has to
    // carry both across by hand.
    message.data.resize(2000);
    connection.client.Send(message);
    connection.client.Update();
    std::vector<Bytes> start = stranger.Take();
    stranger.Send(start.at(0), server);
    record(connection.server); // the acknowledgement
    stranger.Send(samples.back().datagram, client);
    record(connection.client); // and the parts
    // The start was taken from the stranger directly, past record, so it is added here.
    samples.push_back({true, start.at(0)});
    ASSERT_GT(samples.size(), 15u);

    // With the player's own key, changes can be made beneath the encryption, where they reach the
    // code that reads messages.
    SecurityAES aes(connection.client.GetSession().authCode);
    Bytes plain(600), sent;
    // Makes one to three changes from the given place on. The last four bytes are the furthest
    // place: of 10 bytes, place is at most 6, so a four-byte Put still fits. The size is checked
    // before each change because case 3 may have shortened the bytes; it can also lengthen them
    // with zeros.
    auto change = [&](Bytes& bytes, size_t from) {
        static constexpr int32_t edges[] = {0, 1, -1, 0x7FFF, 0x8000, 0x7FFF'FFFF, INT32_MIN, 460, 461, 9};
        for (size_t changes = draw(3) + 1; changes > 0 && bytes.size() > from + 4; changes--) {
            size_t place = from + draw(bytes.size() - from - 3);
            switch (draw(4)) {
            case 0:
                bytes[place] = static_cast<uint8_t>(draw(256));
                break;
            case 1:
                Put(bytes, place, static_cast<int16_t>(edges[draw(std::size(edges))]));
                break;
            case 2:
                Put(bytes, place, edges[draw(std::size(edges))]);
                break;
            case 3:
                bytes.resize(std::min(place + draw(40), size_t(480)));
                break;
            }
        }
    };
    int16_t number = 100;
    size_t memory = 0;
    for (int i = 0; i < count; i++) {
        const Sample& sample = samples[draw(samples.size())];
        sent = sample.datagram;
        auto type = static_cast<PacketType>(sent[0]);
        size_t bodyAt =
            sample.isForServer && type != PacketType::Auth && type != PacketType::Service ? bodyPlace : 2;
        // Three in four encrypted datagrams are changed inside; the others, and those without
        // encryption, are changed as they travel.
        if (GetPacketEncryptionMode(type) == PacketEncryptionMode::AES && draw(4)) {
            ByteView body = aes.Decrypt(ByteView(sent).subspan(bodyAt), plain);
            Bytes changed(body.begin(), body.end());
            change(changed, 0);
            sent.resize(bodyAt + SecurityAES::EncryptedSize(changed.size()));
            aes.Encrypt(changed, std::span(sent).subspan(bodyAt));
            // Starts at 101 and goes from 32767 back to 0, so it is never negative. Packets to the
            // player have no such field: place 10 is within their body.
            if (sample.isForServer)
                Put(sent, numberPlace, number = static_cast<int16_t>((number + 1) & INT16_MAX));
        } else {
            change(sent, 0);
        }
        if (sent.empty() || sent.size() > CommonConfig::maxUDPPacketSize) continue;
        stranger.Send(sent, sample.isForServer ? server : client);
        // Both ends work through 32 datagrams at a time. The memory is noted at a multiple of 32
        // for this reason: of 100'000 rounds, at 49'984.
        if (i % 32) continue;
        Connection::now += 10;
        connection.server.Update();
        connection.client.Update();
        // Answers go to the stranger too and are thrown away, so they don't pile up in its socket.
        stranger.Take();
        // By then, temporary buffers have reached their usual size.
        if (__sanitizer_get_current_allocated_bytes && i == count / 2 / 32 * 32)
            memory = __sanitizer_get_current_allocated_bytes();
    }
    EXPECT_GT(received, count / 100) << "some get through, as the change may be anywhere";
    EXPECT_LT(lines.size(), 200u + static_cast<size_t>(count) / 50) << "a flood doesn't fill the disk";
    // Stays 0 without the sanitizer, and then nothing is compared.
    if (memory) {
        EXPECT_LT(__sanitizer_get_current_allocated_bytes(), memory + 4'000'000);
    }

    // And all works as before.
    connection.client.GetSocket().SetExclusiveAddress(server);
    connection.server.GetSocket().SetExclusiveAddress(std::nullopt);
    received = 0;
    connection.Pass(40'000);
    // What was still under way may have arrived during the wait and must not count towards the
    // single message expected below.
    received = 0;
    connection.client.Send(Kicks(), {.delivery = Delivery::Certain});
    connection.Pass(1000);
    EXPECT_EQ(received, 1);
}
