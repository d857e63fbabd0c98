#pragma once
// Carries a body of any length over a connection that loses and shuffles packets: it arrives whole and once,
// or not at all within 15 seconds.
//
//     sender                      receiver
//     TransactionStart      ->
//                           <-    TransactionStartAck
//     Packet, Packet...     ->
//                           <-    PacketRequest         the parts that are missing, up to 9 in each
//     PacketCheck           ->                          once a second: what is missing?
//                           <-    TransactionEnd

#include "net/framework/CommonConfig.h"
#include "net/framework/PacketType.h"
#include "platform/base/Bytes.h"

#include <deque>
#include <functional>
#include <unordered_map>

ENUM(TransactionPacketMessageType, TransactionStart, TransactionStartAck, Packet, PacketCheck, PacketRequest,
     TransactionEnd)

// The body of a packet of type SplitTransaction.
struct TransactionSplitPacket {
    int64_t transactionID = 0;
    int16_t packetIndex = 0;
    PacketType splitPacketType = PacketType::Game;
    TransactionPacketMessageType messageType = TransactionPacketMessageType::Packet;
    ByteView data;

    // Throws if it is no such packet.
    static TransactionSplitPacket Read(ByteView inBody);
    void Write(Bytes& outBody) const;
};

class TransactionPacketSplitter {
public:
    // What it needs from PacketAPI. Sessions are named by their ids.
    struct Callbacks {
        std::function<void(int64_t session, const TransactionSplitPacket&)> send;
        std::function<void(int64_t session, ByteView body)> receive;
        std::function<void(std::string_view line)> trace;
    };
    explicit TransactionPacketSplitter(Callbacks inCallbacks) : mCallbacks(std::move(inCallbacks)) {}

    void Send(int64_t inSession, ByteView inBody, int64_t inNowMS);
    // Throws for an invalid packet.
    void Read(int64_t inSession, const TransactionSplitPacket& inPacket, int64_t inNowMS);
    void Update(int64_t inNowMS);
    void Forget(int64_t inSession);

private:
    struct Sending {
        Bytes body;
        bool isAcknowledged = false;
        int64_t lastActionMS = 0;
        int64_t timeoutMS = 0;
    };
    struct Receiving {
        Bytes body; // empty again once it was received
        std::vector<bool> hasPart;
        size_t missing = 0;
        int64_t checkSum = 0;
        int64_t timeoutMS = 0;
        int64_t acknowledgedMS = 0;
        int64_t roundTripMS = 0;            // 0: not known yet
        int64_t lastPartMS = INT64_MIN / 2; // long ago
        int64_t lastRequestMS = 0;

        bool IsComplete() const { return !missing; }
    };
    struct Peer {
        std::unordered_map<int64_t, Sending> sending;
        std::deque<std::pair<int64_t, Bytes>> waiting; // sent once some of those above have arrived
        std::unordered_map<int64_t, Receiving> receiving;
        size_t openMessages = 0, openBytes = 0; // of those being received, what isn't complete yet
    };

    void Start(int64_t inSession, int64_t inID, Bytes inBody, int64_t inNowMS);
    void StartWaiting(int64_t inSession, Peer& inPeer, int64_t inNowMS);
    void SendStart(int64_t inSession, int64_t inID, Sending& inSending, int64_t inNowMS);
    void SendPart(int64_t inSession, int64_t inID, const Sending& inSending, size_t inIndex);
    void SendControl(int64_t inSession, int64_t inID, TransactionPacketMessageType inType);
    void ReadReply(int64_t inSession, const TransactionSplitPacket& inPacket, int64_t inNowMS);

    void ReadStart(int64_t inSession, const TransactionSplitPacket& inPacket, int64_t inNowMS);
    void ReadPart(int64_t inSession, const TransactionSplitPacket& inPacket, Receiving& inReceiving,
                  int64_t inNowMS);
    void RequestWhenDue(int64_t inSession, int64_t inID, Receiving& inReceiving, int64_t inNowMS);
    void RequestMissing(int64_t inSession, int64_t inID, Receiving& inReceiving, int64_t inNowMS);
    void TakeWhole(int64_t inSession, int64_t inID, Receiving& inReceiving);

    Callbacks mCallbacks;
    std::unordered_map<int64_t, Peer> mPeers;
    int64_t mCounter = 0;
};
