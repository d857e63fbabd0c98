/*
 * Measures how many packets one thread can send and read per second over loopback UDP, once
 * through PacketAPI with a session and listener, and once with plain socket calls for comparison.
 * Both send a batch of 32 before reading any, and turn the time of one batch into a rate.
 */
#include "bench/Bench.h"

#include "net/framework/PacketAPI.h"

#include <arpa/inet.h>
#include <stdexcept>
#include <sys/socket.h>

namespace {

// As large as the update that a match sends three times a second.
struct Update {
    static constexpr int16_t messageId = 2;
    float matchTime = 45;
    std::vector<float> playersPauseTimer = {60, 60};
    int32_t playerInputCount = 3;
    std::vector<int32_t> playerStatus = {0, 0};
    std::string message;
    RECORD(Update, matchTime, playersPauseTimer, playerInputCount, playerStatus, message)
};
RECORD_TYPE(Update)

// Number of packets that are sent before they are read, on one thread.
constexpr int batch = 32;

void Connect(Socket& inSocket) {
    if (!inSocket.ConnectSocket({.localEndPoint = {EndPoint::loopback, 0},
                                 .hasReaderThread = false,
                                 .bufferBytes = 200'000,
                                 .sendBurst = 0}))
        throw std::runtime_error("No socket");
}

double MeasureFramework() {
    SecurityRSA::KeyPair keys = SecurityRSA::Generate();
    PacketAPI server({.mode = PacketAPIMode::Server, .privateKey = keys.privateKey});
    PacketAPI client({.certificate = keys.certificate});
    Connect(server.GetSocket());
    Connect(client.GetSocket());
    client.GetSocket().SetExclusiveAddress(server.GetSocket().GetLocalEndPoint());
    const AuthCode& code = client.GetSession().authCode;
    // The session is opened by a direct call on the server, with the client's own authCode, and
    // the returned id is handed to the client. So no login has to pass over the sockets before the
    // first batch.
    client.GetSession().id = server.OpenSession({Bytes(code.begin(), code.end()), "ticket", "player"}, {}).id;

    int received = 0, sent = 0;
    Subscription onUpdate = server.Listen<Update>([&](const Update&, const PacketHeader&) { received++; });
    Update update;
    double nanoseconds = Bench::Measure([&] {
        for (int i = 0; i < batch; i++)
            client.Send(update);
        client.Update();
        server.Update();
        return sent += batch;
    });
    // Both counters run on over all repetitions of the batch, so one packet missing from any of
    // them ends the run instead of giving a rate for packets that never arrived.
    if (received != sent) throw std::runtime_error("Packets were lost");
    // Measure gives the nanoseconds of one batch: 64,000 ns for 32 packets make 500,000 packets
    // per second.
    return batch / nanoseconds * 1e9;
}

double MeasureBare() {
    int ends[2];
    sockaddr_in address[2]{};
    for (int i = 0; i < 2; i++) {
        ends[i] = socket(AF_INET, SOCK_DGRAM, 0);
        address[i].sin_family = AF_INET;
        address[i].sin_addr.s_addr = htonl(INADDR_LOOPBACK);
        socklen_t size = sizeof address[i];
        // The port is still zero here, so bind lets the system pick a free one. getsockname writes
        // it back into address, where sendto needs it.
        if (bind(ends[i], reinterpret_cast<sockaddr*>(&address[i]), size) ||
            getsockname(ends[i], reinterpret_cast<sockaddr*>(&address[i]), &size))
            throw std::runtime_error("No socket");
    }
    // The frame, and the body in whole blocks of AES.
    char datagram[12 + 48] = {}, room[512];
    double nanoseconds = Bench::Measure([&] {
        ssize_t received = 0;
        for (int i = 0; i < batch; i++)
            sendto(ends[0], datagram, sizeof datagram, 0, reinterpret_cast<sockaddr*>(&address[1]),
                   sizeof address[1]);
        for (int i = 0; i < batch; i++) {
            sockaddr_in sender;
            socklen_t size = sizeof sender;
            received += recvfrom(ends[1], room, sizeof room, 0, reinterpret_cast<sockaddr*>(&sender), &size);
        }
        return received;
    });
    return batch / nanoseconds * 1e9;
}

}

BENCH(net) {
    Bench::Print("net.packets_per_second", MeasureFramework(), "1/s");
    Bench::Print("net.bare_packets_per_second", MeasureBare(), "1/s");
}
