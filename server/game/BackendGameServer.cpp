/*
 * Ties a game server to the backend's store. Through callbacks the server asks whether a ticket, a
 * club or an order agrees with the stored records, and reports when a match starts and ends. The
 * start leaves both players a record for finding the match again; the end pays their careers and
 * overwrites that record with the result. The address and certificate are published in the store
 * only after the port is open.
 */
#include "server/game/BackendGameServer.h"

#include "backend/PlayfabUtilities.h"
#include "backend/SaveData.h"
#include "club/SquadUserData.h"
#include "club/TeamUserData.h"
#include "match/engine/StrategyOrders.h"
#include "net/messages/LobbyParameters.h"
#include "net/online/ReconnectUserData.h"
#include "platform/base/Files.h"
#include "platform/base/Log.h"
#include "platform/base/RecordJson.h"
#include "server/Career.h"
#include "server/GameServerEntry.h"
#include "server/functions/MatchFunctions.h"

#include <fmt/format.h>

using PlayFabInterfaces::TitleData;

namespace {

// The title data as the games get them.
class TitleRecords : public TitleData::Holder {
public:
    // The time is fixed here, so title data that depend on it stay those of this moment however
    // long the server runs.
    TitleRecords(const Rules& inRules, DateTime inNow) : mRules(inRules), mNow(inNow) {}

    std::shared_ptr<const TitleData> GetData(const RecordType& inType) override {
        auto text = mRules.GetTitleData(inType.name, mNow);
        return std::static_pointer_cast<const TitleData>(
            FromJsonText(text.value_or("{}"), inType, JsonForm::Stored));
    }
    void SetData(const RecordType&, std::shared_ptr<const TitleData>) override {}

private:
    // Only a reference, so the rules must outlive this object. BackendGameServer declares mRules
    // before mTitleData, which destroys them in the right order.
    const Rules& mRules;
    const DateTime mNow;
};

// Reads the keys from a file, or makes them. They are the same after a restart, so that running games still
// recognise the server. The private key comes first in the file.
SecurityRSA::KeyPair GetKeys(const std::string& inPath) {
    if (auto bytes = Files::Read(inPath)) {
        std::string text(bytes->begin(), bytes->end());
        // Without a certificate find gives npos, for which substr would throw outside the try
        // block. The limit turns that into an empty text, which is left to the parsing below.
        SecurityRSA::KeyPair keys{.certificate =
                                      text.substr(std::min(text.find("-----BEGIN CERT"), text.size())),
                                  .privateKey = text};
        try {
            // Parsed only as a test, and the results are dropped. A damaged file throws, is
            // logged, and is then replaced with new keys.
            SecurityRSA::FromPrivateKey(keys.privateKey), SecurityRSA::FromCertificate(keys.certificate);
            return keys;
        } catch (const std::exception& failure) {
            Log::Warning(fmt::format("{}: {}", inPath, failure.what()));
        }
    }
    SecurityRSA::KeyPair keys = SecurityRSA::Generate();
    std::string text = keys.privateKey + keys.certificate;
    // A failure here doesn't stop the server: the new keys serve for this run, but the next start
    // can't read them back.
    if (!Files::Replace(inPath, Bytes(text.begin(), text.end())))
        Log::Warning("The server's key could not be stored");
    return keys;
}

}

BackendGameServer::BackendGameServer(const std::string& inBackendFile, const SocketSettings& inSocket,
                                     Utility::Clock inClock)
    : mStore(inBackendFile) {
    mStore.Open();
    SecurityRSA::KeyPair keys = GetKeys(inBackendFile + ".key");
    // The callbacks hold this and use the store and the rules. mServer is the last member, so it
    // is destroyed first and can't call into members that are already gone.
    mServer = std::make_unique<GameServer>(GameServerSettings{
        .privateKey = keys.privateKey,
        .isTicketValid = [this](const std::string& account,
                                const std::string& ticket) { return IsTicketValid(account, ticket); },
        .isClubOf = [this](const std::string& account,
                           const NetworkSaveData& club) { return IsClubOf(account, club); },
        .hasUnlocked = [this](const std::string& account,
                              const BaseStrategyOrder& order) { return HasUnlocked(account, order); },
        .onStart = [this](const auto& players, const std::string& code,
                          const auto& parameters) { OnStart(players, code, parameters); },
        .onResult = [this](const MultiplayerMatchEnd& result, bool) { OnResult(result); },
        .clusterCode = GameServerEntry::clusterCode,
        .clock = inClock});
    // Opened before the address is stored, since GetPort reads the port that is really bound, and
    // a failed start must not publish one.
    if (!mServer->Open(inSocket)) throw std::runtime_error("The port is taken");
    GameServerEntry::Set(mStore, {fmt::format("127.0.0.1:{}", GetPort()), keys.certificate});
    // A program that also runs a game has one already.
    if (!TitleData::holder) {
        mTitleData = std::make_unique<TitleRecords>(mRules, GetNow());
        TitleData::holder = mTitleData.get();
    }
}

BackendGameServer::~BackendGameServer() {
    // Clears the holder only if it is this server's own. One that the program had set before stays
    // in place.
    if (TitleData::holder == mTitleData.get()) TitleData::holder = nullptr;
}

bool BackendGameServer::IsTicketValid(const std::string& inAccount, const std::string& inTicket) {
    return mStore.Read(
        [&] { return mStore.GetAccount(inAccount) && mStore.GetSessionTicket(inAccount) == inTicket; });
}

DateTime BackendGameServer::GetNow() { return mStore.GetNow(); }

bool BackendGameServer::IsClubOf(const std::string& inAccount, const NetworkSaveData& inClub) {
    auto read = [&]<class T>(std::shared_ptr<T>& outRecord) {
        // A record that the user doesn't have stays null in the SaveData that is compared.
        if (auto text = mStore.GetRecord(inAccount, T::Type().name))
            outRecord = FromJsonText<T>(*text, JsonForm::Stored);
    };
    SaveData stored;
    read(stored.teamUserData);
    read(stored.squadUserData);
    return NetworkDataUtilities::IsClub(inClub, stored);
}

bool BackendGameServer::HasUnlocked(const std::string& inAccount, const BaseStrategyOrder& inOrder) {
    auto* tactics = dynamic_cast<const TacticsChangeOrder*>(&inOrder);
    auto* talk = dynamic_cast<const HalfTimeTacticOrder*>(&inOrder);
    // Only half-time talks and changes of play style have to be unlocked. Past this line one of
    // the two pointers is set, so without a talk tactics can be used.
    if (!talk && !(tactics && tactics->isPlayStyle)) return true;
    auto text = mStore.GetRecord(inAccount, TeamUserData::Type().name);
    auto team = text ? FromJsonText<TeamUserData>(*text, JsonForm::Stored) : nullptr;
    if (!team) return false;
    return talk ? std::ranges::find(team->unlockedHalfTimeTactics, talk->id) !=
                      team->unlockedHalfTimeTactics.end()
                : std::ranges::find(team->unlockedPlaystyles, tactics->id) != team->unlockedPlaystyles.end();
}

void BackendGameServer::OnStart(const std::array<std::string, 2>& inPlayers, const std::string& inLobbyCode,
                                const std::vector<LobbyParameter>& inParameters) {
    ReconnectUserData way;
    way.lobbyCode = inLobbyCode;
    way.gameVersion = PlayfabUtilities::GetVersion();
    way.matchType = LobbyParameters::GetMatchType(inParameters);
    way.sharedGroupID = LobbyParameters::Find(inParameters, LobbyParameters::sharedGroupID);
    way.startTimeUTC = GetNow().ticks;
    for (int side : {0, 1}) {
        // Both records are the same but for the opponent: side 0 gets player 1, and side 1 gets
        // player 0.
        way.opponentID = inPlayers[1 - side];
        mStore.SetRecord(inPlayers[side], ReconnectUserData::Type().name, ToJsonText(way, JsonForm::Stored));
    }
}

void BackendGameServer::OnResult(const MultiplayerMatchEnd& inResult) {
    const TrimmedMatchHistory& match = *inResult.matchHistoryEntry;
    MatchHistory result;
    result.y = match.homeScore;
    result.x = match.awayScore;
    result.d = match.penaltiesResult;
    mStore.Change([&] {
        auto change = [&](const std::string& user, auto work) {
            auto account = mStore.GetAccount(user);
            // A user without an account or a career is passed over, and his work never runs.
            if (!account || !account->HasCareer()) return;
            Career career(mStore, mRules, mBots, *account, GetNow());
            work(career);
            career.Save();
        };
        // The home career decides whether the match counts. If StoreUsersMatch refuses it, or the
        // home user has no career, this stays false and neither side is paid.
        bool isStored = false;
        change(match.homePlayfabID, [&](Career& home) {
            isStored = CloudFunctions::StoreUsersMatch(
                home, inResult.matchType, inResult.sharedGroupID.value_or(""), match.awayPlayfabID, result);
            if (isStored) CloudFunctions::PayForUsersMatch(home, inResult.matchType, result, true);
        });
        if (isStored)
            change(match.awayPlayfabID, [&](Career& away) {
                CloudFunctions::PayForUsersMatch(away, inResult.matchType, result, false);
            });
    });
    // Stored under the same name as the record from OnStart, so it replaces the lobby code and the
    // rest. Both players get it even if the match wasn't stored in a career.
    ReconnectUserData over;
    over.result = std::make_shared<MatchData>();
    over.result->x = match.homePlayfabID;
    over.result->y = match.awayPlayfabID;
    over.result->h = std::make_shared<MatchHistory>(result);
    for (const std::string& player : {match.homePlayfabID, match.awayPlayfabID})
        mStore.SetRecord(player, ReconnectUserData::Type().name, ToJsonText(over, JsonForm::Stored));
}
