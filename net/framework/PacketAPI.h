#pragma once
// The packet layer: messages in and out of one UDP socket, for a player's game and for the game server alike.
// A message is a record with an id:
//
//     struct Ready {
//         static constexpr int16_t messageId = 1;
//         bool isReady = false;
//         RECORD(Ready, isReady)
//     };
//
//     PacketAPI packets({.certificate = certificateOfTheServer});
//     packets.GetSocket().ConnectSocket({});
//     packets.GetSocket().SetExclusiveAddress(server);
//     mOnReady = packets.Listen<Ready>([](const Ready& ready, const PacketHeader& from) { ... });
//     packets.Send(Ready{true});
//     packets.Update();                                      // once a frame
//
// tests/net/framework/ClientAndServerTest.cpp has both ends, from the first packet on.
//
// All of it belongs to one thread. Handlers, loops and tracers are called inside Update, and may do anything
// except destroy the PacketAPI. Invalid packets are dropped, with a line in the log.

#include "net/framework/MessageBase.h"
#include "net/framework/PacketExtractor.h"
#include "net/framework/PacketLoop.h"
#include "net/framework/PacketSplitter.h"
#include "net/framework/SecurityRSA.h"
#include "net/framework/ServerMessages.h"
#include "net/framework/Session.h"
#include "net/framework/Socket.h"
#include "net/framework/TransactionPacketSplitter.h"
#include "net/framework/VAVException.h"
#include "net/framework/WalkedList.h"
#include "platform/base/Event.h"

#include <optional>

enum class LogsLevel : int32_t;

struct PacketAPISettings {
    PacketAPIMode mode = PacketAPIMode::Client;
    std::string certificate; // of the server, for players
    std::string privateKey;  // for the server itself

    // Only these messages may be longer than a packet; if not set, all may.
    std::optional<std::vector<int16_t>> transactionMessageIds;
    bool splitsLobbyPackets = false;
    // On the server: called for a packet whose session isn't known, or not any more.
    std::function<void(const EndPoint&)> onUnknownSession = [](const EndPoint&) {};

    Utility::Clock clock = Utility::SteadyMilliseconds;
};

// Certain: the message arrives exactly once, even over a bad connection, but in no particular order, and it
// takes some more packets. It is given up after 15 seconds.
enum class Delivery { Quick, Certain };

struct SendOptions {
    int64_t sessionID = CommonConfig::serverID; // on the server: to which player
    EndPoint endPoint;                          // default: where that session was last heard from
    PacketType type = PacketType::Game;
    Delivery delivery = Delivery::Quick;
};

// Told of every packet. Tracers must not be added or removed inside these calls.
struct IPacketTracer {
    virtual ~IPacketTracer() = default;
    virtual void OnPacketSendEvent(PacketType inType, int16_t inMessageId, const PacketHeader& inHeader,
                                   size_t inDataLength) = 0;
    virtual void OnPacketReadEvent(PacketType inType, int16_t inMessageId, const PacketHeader& inHeader,
                                   size_t inDataLength) = 0;
    virtual void OnLogEvent(LogsLevel inLevel, std::string_view inText) = 0;
};

class PacketAPI {
public:
    explicit PacketAPI(PacketAPISettings inSettings);
    PacketAPI(const PacketAPI&) = delete;
    ~PacketAPI(); // its loops stop

    Socket& GetSocket() { return mSocket; }
    // Runs the loops, then reads everything that has arrived, then sends everything that waits.
    void Update();

    // False if the session is gone. Throws for a message that is too long.
    bool Send(const MessageView& inMessage, const SendOptions& inOptions = {});
    // The same, and the message remembers the time.
    template <MessageBase T>
    requires std::derived_from<T, MessageTimestampedBase>
    bool SendTimestamped(T& ioMessage, const SendOptions& inOptions = {},
                         int64_t inTimeUTCMS = Utility::GetCurrentTimeUTCMilliseconds()) {
        ioMessage.Setup(inTimeUTCMS);
        return Send(ioMessage, inOptions);
    }

    // Lasts until the subscription ends. The handler's message is filled again for each call.
    template <MessageBase T>
    [[nodiscard]] Subscription Listen(std::function<void(const T&, const PacketHeader&)> inHandler,
                                      PacketType inType = PacketType::Game) {
        return ListenTo(
            inType, [handler = std::move(inHandler), message = T()](const PacketExtractor& packet) mutable {
                if (packet.messageId != static_cast<int16_t>(T::messageId)) return;
                packet.ExtractMessage(message);
                handler(message, packet.header);
            });
    }
    // Listens to all packets of a type.
    [[nodiscard]] Subscription ListenTo(PacketType inType,
                                        std::function<void(const PacketExtractor&)> inHandler);

    // Throws for invalid settings.
    PacketLoop CreateLoop(PacketLoopSettings inSettings);

    // For players.
    Session& GetSession() { return *mOwnSession; }
    void SendServiceRequest(const EndPoint& inServer); // is anybody there?
    void SendAuthRequest(const std::string& inPlayfabSessionID, const std::string& inPlayfabID);
    // True if the server has signed this player's key, which only it can read in the request.
    bool VerifyAuthCode(ByteView inSignature) const;
    // Makes a new key for another login: whoever knew the old one can't read on, and messages under way are
    // given up.
    void RegenerateAuthCredentials();

    // For the server. A player who asks again, because the answer was lost, keeps the same session.
    Session& OpenSession(const ORDAuthRequest& inRequest, const EndPoint& inPlayer);
    Session* FindSession(int64_t inID);
    // For a player whose game has started again: it has a new key, and knows nothing of the messages under
    // way.
    void SetAuthCode(Session& inSession, const AuthCode& inAuthCode);
    void CloseSession(int64_t inID);
    Bytes SignAuthCode(const Session& inSession) const;

    // False if there is nothing to add or to remove.
    bool AddTracer(IPacketTracer& inTracer);
    bool RemoveTracer(IPacketTracer& inTracer);

private:
    struct Handler {
        PacketType type;
        std::function<void(const PacketExtractor&)> onPacket;
        std::shared_ptr<bool> isActive;
        bool IsGone() const { return !*isActive; }
    };

    bool CanSplit(int16_t inMessageId) const;
    void WritePacket(PacketType inType, int16_t inMessageId, ByteView inBody, const SendOptions& inOptions);
    void ReadPacket(const RawPacket& inPacket);
    void ReadBody(PacketType inType, ByteView inBody, PacketHeader& ioHeader, Session* inSession);
    void ReadContainer(PacketType inType, ByteView inBody, const PacketHeader& inHeader, Session* inSession);
    void TriggerHandlers(const PacketExtractor& inPacket);
    void Believe(Session& inSession, const PacketHeader& inHeader, ByteView inBody);
    void LogDropped(LogsLevel inLevel, const RawPacket& inPacket, std::string_view inReason);

    // Limits how often a second something expensive is done, or a stranger answered: a flood must not stop
    // anybody's match.
    struct Allowance {
        const int most;
        int64_t sinceMS = 0;
        int taken = 0;
        bool TryTake(int64_t inNowMS) {
            if (inNowMS - sinceMS >= 1000) sinceMS = inNowMS, taken = 0;
            return taken++ < most;
        }
    };
    Allowance& GetLoginsFrom(const IPAddress& inAddress);

    const PacketAPISettings mSettings;
    std::optional<SecurityRSA> mRSA;
    Allowance mLogins{200}, mStrangers{1000};
    // The logins from one home, or from all who share an address. The table never grows.
    std::vector<Allowance> mLoginsByAddress = std::vector(1024, Allowance{20});
    Socket mSocket;

    std::unique_ptr<Session> mOwnSession; // a player's only one
    std::unordered_map<int64_t, std::unique_ptr<Session>> mSessions;

    WalkedList<Handler> mHandlers;
    WalkedList<PacketLoop::State> mLoops;
    std::vector<IPacketTracer*> mTracers;
    PacketSplitter mSplitter;
    TransactionPacketSplitter mTransactions;
    int64_t mLastUpdateMS = 0;

    // Used again for each packet.
    std::vector<Pooled<RawPacket>> mReceived;
    Bytes mBody, mPart;

    int64_t mDroppedSinceMS = 0;
    int mDropped = 0;
};
