#pragma once
// A player and a game server on this machine, with a clock that moves only by Pass.

#include "net/framework/PacketAPI.h"

#include <stdexcept>

struct Connection {
    static inline int64_t now = 0;

    static const SecurityRSA::KeyPair& Keys() {
        static const SecurityRSA::KeyPair keys = SecurityRSA::Generate();
        return keys;
    }
    static PacketAPISettings ForClient() {
        return {.certificate = Keys().certificate, .clock = [] { return now; }};
    }
    static PacketAPISettings ForServer() {
        return {.mode = PacketAPIMode::Server, .privateKey = Keys().privateKey, .clock = [] { return now; }};
    }
    // Without threads, so that a run is the same each time.
    static void Connect(PacketAPI& inPackets) {
        SocketSettings settings{.localEndPoint = {EndPoint::loopback, 0},
                                .hasReaderThread = false,
                                .bufferBytes = 200'000,
                                .sendBurst = 0};
        if (!inPackets.GetSocket().ConnectSocket(settings)) throw std::runtime_error("No socket");
    }

    PacketAPI server{ForServer()};
    PacketAPI client{ForClient()};
    int64_t sessionID = CommonConfig::invalidSessionID; // the client's on the server

    Connection() {
        Connect(server);
        Connect(client);
        client.GetSocket().SetExclusiveAddress(server.GetSocket().GetLocalEndPoint());
        mOnLogin = server.Listen<ORDAuthRequest>(
            [this](const ORDAuthRequest& request, const PacketHeader& from) {
                sessionID = server.OpenSession(request, from.endPoint).id;
                client.GetSession().id = sessionID; // a game learns it from the answer
            },
            PacketType::Auth);
        client.SendAuthRequest("ticket", "player");
        Pass(100);
    }

    void Pass(int64_t inMilliseconds) {
        for (int64_t end = now + inMilliseconds; now < end;) {
            now += 10;
            client.Update();
            server.Update();
        }
    }

private:
    Subscription mOnLogin;
};
