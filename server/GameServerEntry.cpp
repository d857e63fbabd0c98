/*
 * Keeps the game server's address and certificate as one record in a group of the store, and
 * merges them into what the games are sent. Set writes the record and Find reads it back; the
 * entry found then patches the title data key by key and supplies the lobby table.
 */
#include "server/GameServerEntry.h"

#include "backend/PlayfabUtilities.h"
#include "data/FeatureToggleDesignData.h"
#include "data/VersionData.h"
#include "net/online/LobbyCodeData.h"
#include "platform/base/RecordJson.h"
#include "server/Store.h"

using namespace PlayFabInterfaces;

RECORD_TYPE(GameServerEntry)

namespace {

constexpr std::string_view group = "GameServer";

template <class T, class Change> std::string With(const std::string& inText, Change inChange) {
    auto record = FromJsonText<T>(inText, JsonForm::Stored);
    inChange(*record);
    return ToJsonText(*record, JsonForm::Stored);
}

}

std::optional<GameServerEntry> GameServerEntry::Find(Store& ioStore) {
    auto text = ioStore.GetGroupRecord(group, Type().name);
    auto entry = text ? FromJsonText<GameServerEntry>(*text, JsonForm::Stored) : nullptr;
    // A record without an address counts as no server at all.
    return entry && !entry->address.empty() ? std::optional(*entry) : std::nullopt;
}

void GameServerEntry::Set(Store& ioStore, const GameServerEntry& inEntry) {
    ioStore.SetGroupRecord(group, Type().name, ToJsonText(inEntry, JsonForm::Stored));
}

std::string GameServerEntry::InsertInto(std::string_view inKey, std::string inText) const {
    // Keys are matched by their beginning, so one with a suffix after the type's name is patched
    // too. Text under other keys passes through unchanged.
    if (inKey.starts_with(VersionData::Type().name))
        return With<VersionData>(inText, [&](VersionData& versions) {
            // Entries of other versions stay as they are.
            auto& version = versions.data[PlayfabUtilities::GetVersion()];
            version.serverDns = address;
            version.serverCertificate = certificate;
        });
    // Playing other users needs a server, so it is only switched on here.
    if (inKey.starts_with(FeatureToggleDesignData::Type().name))
        return With<FeatureToggleDesignData>(inText, [](FeatureToggleDesignData& features) {
            features.featureToggle["FriendsSystem"] = true;
            features.featureToggle["OnlineCompetitionsOnlinePlay"] = true;
            features.featureToggle["OfflineEventMatchOnly"] = false;
        });
    return inText;
}

std::string GameServerEntry::GetLobbyTable() const {
    return ToJsonText(LobbyCodeData{.data = {{clusterCode, address, "::1"}}}, JsonForm::Stored);
}
