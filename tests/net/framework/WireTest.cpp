// The exact bytes of datagrams, written out by hand: the other end may be of another version. The bodies of
// encrypted packets are shown unencrypted.

#include "tests/LogLines.h"
#include "tests/net/framework/Connection.h"
#include "tests/net/framework/Hex.h"

#include <gtest/gtest.h>
#include <openssl/evp.h>

namespace {

struct Goal {
    static constexpr int16_t messageId = 21;
    int32_t minute = 5;
    RECORD(Goal, minute)
};
struct Long {
    static constexpr int16_t messageId = 22;
    Bytes data = Bytes(445, 0xFF); // makes a whole body of 457 bytes
    RECORD(Long, data)
};
RECORD_TYPE(Goal)
RECORD_TYPE(Long)

constexpr AuthCode key = {0, 1, 2, 3, 4, 5, 6, 7, 8, 9, 10, 11, 12, 13, 14, 15};
// Numbers are little-endian: 15 00 is the messageId 21, 08 00 counts the 8 bytes that follow it,
// and the last four bytes are the minute 5.
constexpr std::string_view goal = "15 00 08 00 | 00 00 00 00 | 05 00 00 00";

// ECB mode takes no initialisation vector, hence the nullptr, and the same body gives the same
// bytes each time. Only so can encrypted datagrams be compared with a fixed text.
Bytes Encrypted(const Bytes& inBody) {
    std::unique_ptr<EVP_CIPHER_CTX, void (*)(EVP_CIPHER_CTX*)> context(EVP_CIPHER_CTX_new(),
                                                                       EVP_CIPHER_CTX_free);
    // Padding adds 1 to 16 bytes, so there is room for every length: a body of 12 bytes grows to
    // 16, one of 16 bytes to 32.
    Bytes result(inBody.size() + 16);
    int size = 0, last = 0;
    EVP_EncryptInit(context.get(), EVP_aes_128_ecb(), key.data(), nullptr);
    EVP_EncryptUpdate(context.get(), result.data(), &size, inBody.data(), static_cast<int>(inBody.size()));
    // Writes the padded last block behind the output of Update. For 12 bytes Update gives 0 and
    // this call 16; only the sum is the real length.
    EVP_EncryptFinal(context.get(), result.data() + size, &last);
    result.resize(static_cast<size_t>(size + last));
    return result;
}

// One end of a connection. All its packets arrive here, and nobody answers them.
struct Wire {
    Socket otherEnd;
    PacketAPI packets;
    int64_t sessionID = CommonConfig::serverID;

    // Port 0 lets the system choose a free port. Where session 0 exists already, it just gets the
    // key; otherwise a session is opened with that key, and its id replaces the default in
    // sessionID.
    explicit Wire(PacketAPISettings inSettings) : packets(std::move(inSettings)) {
        otherEnd.ConnectSocket({.localEndPoint = {EndPoint::loopback, 0}, .hasReaderThread = false});
        Connection::Connect(packets);
        if (packets.FindSession(0))
            packets.GetSession().SetAuthCode(key);
        else
            sessionID = packets.OpenSession({Bytes(key.begin(), key.end()), "ticket", "player"}, {}).id;
        packets.GetSocket().SetExclusiveAddress(otherEnd.GetLocalEndPoint());
    }
    // Update runs first, so that a datagram from Give is processed and its answer is already in
    // the result. Reading takes the datagrams out: each call returns only what is new.
    std::vector<std::string> Take() {
        packets.Update();
        std::vector<Pooled<RawPacket>> received;
        otherEnd.TakeReceived(received);
        std::vector<std::string> datagrams;
        for (auto& packet : received)
            datagrams.push_back(ToHex(packet->GetData()));
        return datagrams;
    }
    // Only sends; the datagram is processed by the Update in the next Take. A body that has to be
    // encrypted must be so already.
    void Give(Bytes inHeader, const Bytes& inBody) {
        auto packet = PoolsAPI::Get<RawPacket>();
        inHeader.insert(inHeader.end(), inBody.begin(), inBody.end());
        std::ranges::copy(inHeader, packet->GetRoom().begin());
        packet->SetSize(inHeader.size());
        packet->endPoint = packets.GetSocket().GetLocalEndPoint();
        otherEnd.WritePacket(std::move(packet));
        otherEnd.SendAllPackets();
    }
};

struct Datagram {
    std::string_view header;
    std::string_view body;
    bool isEncrypted = true;

    std::string ToText() const {
        Bytes bytes = FromHex(header), rest = FromHex(body);
        if (isEncrypted) rest = Encrypted(rest);
        bytes.insert(bytes.end(), rest.begin(), rest.end());
        return ToHex(bytes);
    }
};

void Compare(Wire& inWire, const std::vector<Datagram>& inExpected) {
    std::vector<std::string> expected;
    for (const Datagram& datagram : inExpected)
        expected.push_back(datagram.ToText());
    EXPECT_EQ(inWire.Take(), expected);
}

}

TEST(WireTest, APlayersPackets) {
    LogLines lines;
    Wire wire(Connection::ForClient());
    // Type, session (10000 until there is one), number.
    wire.packets.Send(Goal());
    Compare(wire, {{"00 00 | 10 27 00 00 00 00 00 00 | 01 00", goal}});
    wire.packets.GetSession().id = 7;
    wire.packets.Send(Goal(), {.type = PacketType::Session});
    Compare(wire, {{"03 00 | 07 00 00 00 00 00 00 00 | 02 00", goal}});
    wire.packets.Send(Goal(), {.type = PacketType::Lobby});
    // FF FF stands where the others have their number. Neither this packet nor the service request
    // uses one up: the next numbered packet below is 03 00.
    Compare(wire, {{"05 00 | 07 00 00 00 00 00 00 00 | FF FF", goal, false}});
    wire.packets.SendServiceRequest(wire.otherEnd.GetLocalEndPoint());
    Compare(wire, {{"02 00", "", false}});

    // A transaction: its start with the number of parts, length and checksum, followed by its only part.
    wire.packets.Send(Goal(), {.delivery = Delivery::Certain});
    // The two bytes before the length tell the steps of a transaction apart: 0 is the start, 2 a
    // part. The start is 16 bytes long (10 00) and announces one part (01 00) of 12 bytes (0C 00),
    // the size of goal.
    Compare(
        wire,
        {{"07 00 | 07 00 00 00 00 00 00 00 | 03 00",
          "01 00 00 00 00 00 00 00 | 00 00 | 00 00 | 00 00 | 10 00 |"
          "00 00 00 00 | 01 00 | 0C 00 | 00 00 A0 00 00 00 00 00"},
         {"07 00 | 07 00 00 00 00 00 00 00 | 04 00",
          "01 00 00 00 00 00 00 00 | 00 00 | 00 00 | 02 00 | 0C 00 | 15 00 08 00 00 00 00 00 05 00 00 00"}});

    // The login, which only the server can read.
    wire.packets.SendAuthRequest("ab", "c");
    std::vector<std::string> login = wire.Take();
    ASSERT_EQ(login.size(), 1u);
    Bytes datagram = FromHex(login[0]);
    EXPECT_EQ(datagram.size(), 258u);
    EXPECT_EQ(ToHex(ByteView(datagram).first(2)), "01 00");
    SecurityRSA server = SecurityRSA::FromPrivateKey(Connection::Keys().privateKey);
    // The key and the two texts each follow their length in four bytes: 16 for the key, 2 for
    // "ab", 1 for "c".
    EXPECT_EQ(ToHex(server.Decrypt(ByteView(datagram).subspan(2))),
              ToHex(FromHex("00 00 00 00 | 10 00 00 00 00 01 02 03 04 05 06 07 08 09 0A 0B 0C 0D 0E 0F |"
                            "02 00 00 00 61 62 | 01 00 00 00 63")));
}

TEST(WireTest, TheServersPackets) {
    LogLines lines;
    PacketAPISettings settings = Connection::ForServer();
    settings.splitsLobbyPackets = true;
    Wire wire(settings);
    wire.packets.Send(Goal(), {.sessionID = wire.sessionID});
    Compare(wire, {{"00 00", goal}});
    wire.packets.Send(RSPServiceStatus(),
                      {.endPoint = wire.otherEnd.GetLocalEndPoint(), .type = PacketType::Service});
    Compare(wire, {{"02 00", "2F F8 06 00 | 00 00 00 00 | 01 00", false}});

    // Unencrypted messages are split too; each part begins with transaction, index, total, type and length.
    Long message;
    // The body is 12 bytes longer than the data, so 461 bytes. The first part takes 460 of them
    // (CC 01), which leaves one for the second.
    message.data.resize(449);
    wire.packets.Send(message, {.sessionID = wire.sessionID, .type = PacketType::Lobby});
    std::vector<std::string> parts = wire.Take();
    ASSERT_EQ(parts.size(), 2u);
    // Only the head of the part is compared: 22 bytes of three characters each, without the last
    // space.
    EXPECT_EQ(
        parts[0].substr(0, 22 * 3 - 1),
        ToHex(FromHex("06 00 | 01 00 00 00 00 00 00 00 | 00 00 | 02 00 | 05 00 | CC 01 | 16 00 C9 01")));
    // The last byte is 00 and not FF, because resize has added four zeros to the 445 bytes of the
    // message.
    EXPECT_EQ(parts[1],
              ToHex(FromHex("06 00 | 01 00 00 00 00 00 00 00 | 01 00 | 02 00 | 05 00 | 01 00 | 00")));

    settings.mode = PacketAPIMode::Network;
    Wire network(settings);
    network.packets.FindSession(network.sessionID)->id = 9;
    network.packets.Send(Goal(), {.sessionID = network.sessionID});
    Compare(network, {{"00 00 | 09 00 00 00 00 00 00 00", goal}});
}

TEST(WireTest, ATransactionIsAnswered) {
    LogLines lines;
    Wire wire(Connection::ForClient());
    std::vector<int32_t> minutes;
    Subscription onGoal = wire.packets.Listen<Goal>(
        [&](const Goal& message, const PacketHeader&) { minutes.push_back(message.minute); });
    auto give = [&](std::string_view body) { wire.Give(FromHex("07 00"), Encrypted(FromHex(body))); };

    give("03 00 00 00 00 00 00 00 | 00 00 | 00 00 | 00 00 | 10 00 |"
         "00 00 00 00 | 01 00 | 0C 00 | 00 00 A0 00 00 00 00 00");
    Compare(wire, {{"07 00 | 10 27 00 00 00 00 00 00 | 01 00",
                    "03 00 00 00 00 00 00 00 | 00 00 | 00 00 | 01 00 | 00 00"}});
    // The other end asks which parts are missing.
    Connection::now += 1000;
    give("03 00 00 00 00 00 00 00 | 00 00 | 00 00 | 03 00 | 00 00");
    Compare(wire,
            {{"07 00 | 10 27 00 00 00 00 00 00 | 02 00",
              "03 00 00 00 00 00 00 00 | 00 00 | 00 00 | 04 00 | 0A 00 | 00 00 00 00 | 01 00 00 00 00 00"}});
    // The same part comes twice, as if the first answer had been lost. Both times it is answered
    // (05 00) under a new packet number, but the message is handed on once: minutes holds a single
    // 5.
    for (std::string_view number : {"03 00", "04 00"}) {
        give("03 00 00 00 00 00 00 00 | 00 00 | 00 00 | 02 00 | 0C 00 | 15 00 08 00 00 00 00 00 05 00 00 00");
        std::string header = "07 00 | 10 27 00 00 00 00 00 00 | " + std::string(number);
        Compare(wire, {{header, "03 00 00 00 00 00 00 00 | 00 00 | 00 00 | 05 00 | 00 00"}});
    }
    EXPECT_EQ(minutes, std::vector{5});
}

TEST(WireTest, ChecksumAndKey) {
    // Shifting left by 7 and XORing the next byte gives 97, 12514 and 1601891 for "abc". By the
    // same rule only the 05 of goal remains within 64 bits, as 5 << 21, which is the 00 00 A0 in
    // its checksum above.
    EXPECT_EQ(Utility::Hash_BP(AsBytes("abc")), 1601891);
    EXPECT_EQ(Utility::Hash_BP(Bytes(461, 0xFF)), 9150747060186627967);
    // 47 characters are the first 16 bytes. A block of padding follows them, since the input
    // already fills a block.
    EXPECT_EQ(ToHex(Encrypted(FromHex("00112233445566778899AABBCCDDEEFF"))).substr(0, 47),
              "69 C4 E0 D8 6A 7B 04 30 D8 CD B7 80 70 B4 C5 5A");
}
