#include "server/game/BackendGameServer.h"

#include "server/GameServerEntry.h"

#include <fmt/format.h>

BackendGameServer::BackendGameServer(const std::string& inBackendFile, const SocketSettings& inSocket,
                                     Utility::Clock inClock)
    : mStore(inBackendFile) {
    mStore.Open();
    // Nobody else ever has its private key: each start has another pair.
    SecurityRSA::KeyPair keys = SecurityRSA::Generate();
    mServer = std::make_unique<GameServer>(GameServerSettings{
        .privateKey = keys.privateKey,
        .isTicketValid = [this](const std::string& account,
                                const std::string& ticket) { return IsTicketValid(account, ticket); },
        .clusterCode = GameServerEntry::clusterCode,
        .clock = inClock});
    if (!mServer->Open(inSocket)) throw std::runtime_error("The port is taken");
    GameServerEntry::Set(mStore, {fmt::format("127.0.0.1:{}", GetPort()), keys.certificate});
}

BackendGameServer::~BackendGameServer() {
    try {
        GameServerEntry::Set(mStore, {});
    } catch (const std::exception&) {
        // Who looks for it finds nobody there.
    }
}

bool BackendGameServer::IsTicketValid(const std::string& inAccount, const std::string& inTicket) {
    return mStore.Read([&] {
        return mStore.GetAccount(inAccount) && mStore.GetSessionTicket(inAccount) == inTicket;
    });
}
