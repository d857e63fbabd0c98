// The game server: where the games that share a backend play each other.
//
//     gameserver --backend FILE [--port 8000] [--while-played]
//
// Games find it by the backend's file. With --while-played it ends when nobody plays any more; games start
// it like this. There is one for each backend: a second one ends at once.

#include "platform/base/Log.h"
#include "server/game/BackendGameServer.h"
#include "tools/gameserver/FileLock.h"

#include <csignal>
#include <cstdio>
#include <fmt/format.h>

namespace {

constexpr int64_t lookIntervalMS = 5000, patienceMS = 60'000; // for a game that crashed and comes back

volatile std::sig_atomic_t isEnding = 0;

struct Options {
    std::string backend;
    uint16_t port = 8000;
    bool isWhilePlayed = false;
};

std::optional<Options> Read(std::span<char*> inWords) {
    Options options;
    for (size_t i = 0; i < inWords.size(); i++) {
        std::string_view word = inWords[i];
        const char* value = i + 1 < inWords.size() ? inWords[i + 1] : "";
        if (word == "--while-played")
            options.isWhilePlayed = true;
        else if (word == "--backend" && *value)
            options.backend = inWords[++i];
        else if (int port;
                 word == "--port" && std::sscanf(value, "%d", &port) == 1 && port > 0 && port < 65536)
            options.port = static_cast<uint16_t>(port), i++;
        else
            return std::nullopt;
    }
    return options.backend.empty() ? std::nullopt : std::optional(options);
}

std::unique_ptr<BackendGameServer> Open(const Options& inOptions) {
    SocketSettings socket{.localEndPoint = {0, inOptions.port},
                          .hasReaderThread = false,
                          .bufferBytes = 4 << 20,
                          .sendBurst = 0};
    if (!inOptions.isWhilePlayed) return std::make_unique<BackendGameServer>(inOptions.backend, socket);
    socket.localEndPoint.address = EndPoint::loopback;
    try {
        return std::make_unique<BackendGameServer>(inOptions.backend, socket);
    } catch (const std::exception&) {
        socket.localEndPoint.port = 0; // the port is taken by another backend's server
        return std::make_unique<BackendGameServer>(inOptions.backend, socket);
    }
}

}

int main(int inCount, char** inWords) {
    auto options = Read(std::span(inWords, static_cast<size_t>(inCount)).subspan(1));
    if (!options) {
        std::fputs("Usage: gameserver --backend FILE [--port 8000] [--while-played]\n", stderr);
        return 2;
    }
    FileLock only(options->backend + ".server");
    if (!only.TryLock(FileLock::Kind::Alone)) {
        std::puts("The backend has a game server already");
        return 0;
    }
    for (int signal : {SIGINT, SIGTERM})
        std::signal(signal, [](int) { isEnding = 1; });
    try {
        auto server = Open(*options);
        std::puts(fmt::format("The game server listens at port {}", server->GetPort()).c_str());
        std::fflush(stdout);

        FileLock players(options->backend + ".players");
        int64_t lastLookMS = 0, lastPlayedMS = Utility::SteadyMilliseconds();
        while (!isEnding) {
            server->Update(100);
            int64_t now = Utility::SteadyMilliseconds();
            if (!options->isWhilePlayed || now - lastLookMS < lookIntervalMS) continue;
            lastLookMS = now;
            if (players.TryLock(FileLock::Kind::Alone))
                players.Unlock();
            else
                lastPlayedMS = now;
            if (now - lastPlayedMS > patienceMS) break;
        }
    } catch (const std::exception& exception) {
        Log::Exception(exception);
        return 1;
    }
}
