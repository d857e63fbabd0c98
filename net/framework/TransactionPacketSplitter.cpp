/*
 * Carries messages reliably over datagrams, as numbered parts that the other end puts together
 * again. Send queues a copy, StartWaiting announces it, ReadStart acknowledges that, and the parts
 * follow; ReadPart collects them, and TakeWhole compares the checksum, sends TransactionEnd and
 * hands the message on. Update has to be called regularly, since it alone repeats starts, notices
 * silence and gives up after a time. One object plays both roles, sender and receiver, and keeps
 * the state of each session in mPeers. Nothing here takes a lock, so calls mustn't overlap.
 */
#include "net/framework/TransactionPacketSplitter.h"

#include "net/framework/BinaryStream.h"
#include "net/framework/LogsAPI.h"
#include "net/framework/SerializerAPI.h"
#include "net/framework/Utility.h"

#include <algorithm>
#include <fmt/format.h>

namespace {

constexpr size_t partSize = CommonConfig::maxUDPSplitPacketSize;
// A start without an acknowledgement is sent again after this time.
constexpr int64_t startIntervalMS = 500;
// After this long without a reply, the sender of an acknowledged message asks with PacketCheck
// what is missing.
constexpr int64_t sendAutoUpdateIntervalMS = 1000;
// Counted from the start of a message at either end; progress doesn't extend it.
constexpr int64_t operationTimeoutIntervalMS = 15'000;
constexpr int64_t shortestPauseMS = 100; // between two requests for what is missing
// The pause before a request while no part has shown yet how long a round trip takes.
constexpr int64_t unknownRoundTripMS = 500;
constexpr size_t mostAtOnce = 256;         // messages on their way to one session
constexpr size_t mostIndexesInRequest = 9; // the other end ignores longer ones

struct StartMessage {
    int16_t totalPackets = 0;
    int16_t bytesLength = 0; // the low 16 bits; the number of parts tells the rest
    int64_t checkSum = 0;
    RECORD(StartMessage, totalPackets, bytesLength, checkSum)
};
RECORD_TYPE(StartMessage)

struct RequestMessage {
    std::vector<int16_t> packetIndexes;
    RECORD(RequestMessage, packetIndexes)
};
RECORD_TYPE(RequestMessage)

size_t CountParts(size_t inLength) { return (inLength + partSize - 1) / partSize; }

// The last part may be shorter: with parts of 1000 bytes, part 2 of a body of 2500 begins at 2000
// and has 500. The index must be below CountParts, or the subtraction wraps around. The result
// points into the body.
ByteView GetPart(ByteView inBody, size_t inIndex) {
    return inBody.subspan(inIndex * partSize, std::min(partSize, inBody.size() - inIndex * partSize));
}

// All parts except the last one are full, so that only one length fits.
size_t GetLength(const StartMessage& inStart) {
    if (inStart.totalPackets < 1) throw VAVException("A transaction without parts");
    size_t least = static_cast<size_t>(inStart.totalPackets - 1) * partSize + 1;
    // The smallest length from least upwards that has the right low 16 bits. If parts had 1000
    // bytes, a body of 70'000 would come as 70 parts and 70'000 - 65'536 = 4464. Then least is
    // 69'001, 4464 - 69'001 is 999 in 16 bits, and the sum is 70'000 again. A remainder of more
    // than one part means that the two numbers don't belong together.
    size_t length = least + static_cast<uint16_t>(static_cast<size_t>(inStart.bytesLength) - least);
    if (CountParts(length) != static_cast<size_t>(inStart.totalPackets))
        throw VAVException("The length doesn't fit the number of parts");
    return length;
}

}

TransactionSplitPacket TransactionSplitPacket::Read(ByteView inBody) {
    BinaryReader reader(inBody);
    TransactionSplitPacket packet;
    // The order and the widths are those of Write, so the two have to change together.
    packet.transactionID = reader.Read<int64_t>();
    packet.packetIndex = reader.Read<int16_t>();
    packet.splitPacketType = static_cast<PacketType>(reader.Read<int16_t>());
    // The cast accepts any number; the switch in TransactionPacketSplitter::Read throws for one
    // that it doesn't handle.
    packet.messageType = static_cast<TransactionPacketMessageType>(reader.Read<int16_t>());
    packet.data = reader.ReadBytes();
    reader.End();
    return packet;
}

void TransactionSplitPacket::Write(Bytes& outBody) const {
    BinaryWriter writer(outBody);
    writer.Write(transactionID);
    writer.Write(packetIndex);
    writer.Write(static_cast<int16_t>(splitPacketType));
    writer.Write(static_cast<int16_t>(messageType));
    writer.WriteBytes(data);
}

void TransactionPacketSplitter::Send(int64_t inSession, ByteView inBody, int64_t inNowMS) {
    // An empty message would have no parts, which GetLength refuses at the other end. This check
    // comes before mPeers is touched, so a refused message leaves no trace.
    if (inBody.empty() || inBody.size() > CommonConfig::maxMessageSize)
        throw VAVException(fmt::format("A message of {} bytes", inBody.size()));
    Peer& peer = mPeers[inSession];
    // The body is copied, because parts may have to be sent again long after the caller's memory
    // is gone. The counter serves all sessions, so an id stands for one message only.
    peer.waiting.emplace_back(++mCounter, Bytes(inBody.begin(), inBody.end()));
    StartWaiting(inSession, peer, inNowMS);
}

// Moves messages from the queue to the sending ones while there is a free place. It runs whenever
// a message is added or a place may have become free: from Send, after a TransactionEnd and at the
// end of each session's turn in Update.
void TransactionPacketSplitter::StartWaiting(int64_t inSession, Peer& inPeer, int64_t inNowMS) {
    while (!inPeer.waiting.empty() && inPeer.sending.size() < mostAtOnce) {
        auto [id, body] = std::move(inPeer.waiting.front());
        inPeer.waiting.pop_front();
        Sending& sending = inPeer.sending[id];
        sending.body = std::move(body);
        // The time runs from here and not from Send, so that waiting in the queue doesn't use it
        // up.
        sending.timeoutMS = inNowMS + operationTimeoutIntervalMS;
        mCallbacks.trace(fmt::format("Transaction Send - New transaction id - {} - packets count - {}", id,
                                     CountParts(sending.body.size())));
        SendStart(inSession, id, sending, inNowMS);
    }
}

void TransactionPacketSplitter::SendStart(int64_t inSession, int64_t inID, Sending& inSending,
                                          int64_t inNowMS) {
    inSending.lastActionMS = inNowMS;
    // Part numbers travel as int16_t, so maxMessageSize mustn't allow more than 32767 parts. Only
    // the low 16 bits of the length survive the cast, which GetLength makes up for.
    StartMessage start{static_cast<int16_t>(CountParts(inSending.body.size())),
                       static_cast<int16_t>(inSending.body.size()), Utility::Hash_BP(inSending.body)};
    Bytes data;
    SerializerAPI::Serialize(start, data);
    mCallbacks.send(
        inSession,
        {.transactionID = inID, .messageType = TransactionPacketMessageType::TransactionStart, .data = data});
    // A single part doesn't wait for the acknowledgement, which saves a round trip.
    if (start.totalPackets == 1) SendPart(inSession, inID, inSending, 0);
}

void TransactionPacketSplitter::SendPart(int64_t inSession, int64_t inID, const Sending& inSending,
                                         size_t inIndex) {
    mCallbacks.send(inSession, {.transactionID = inID,
                                .packetIndex = static_cast<int16_t>(inIndex),
                                .data = GetPart(inSending.body, inIndex)});
}

void TransactionPacketSplitter::SendControl(int64_t inSession, int64_t inID,
                                            TransactionPacketMessageType inType) {
    mCallbacks.send(inSession, {.transactionID = inID, .messageType = inType});
}

// Starts, parts and checks are for this end as the receiver; acknowledgements, requests and ends
// answer what it has sent.
void TransactionPacketSplitter::Read(int64_t inSession, const TransactionSplitPacket& inPacket,
                                     int64_t inNowMS) {
    auto trace = [&](std::string_view side) {
        mCallbacks.trace(
            fmt::format("Transaction {} - Packet Received - transaction id - {} - message type - {}", side,
                        inPacket.transactionID, NameOf(inPacket.messageType)));
    };
    switch (inPacket.messageType) {
    case TransactionPacketMessageType::TransactionStart:
        trace("Receive");
        return ReadStart(inSession, inPacket, inNowMS);
    case TransactionPacketMessageType::Packet:
    case TransactionPacketMessageType::PacketCheck: {
        trace("Receive");
        Peer& peer = mPeers[inSession];
        auto found = peer.receiving.find(inPacket.transactionID);
        if (found == peer.receiving.end()) return; // its start is still under way, or it is long over
        // The sender still asks or sends although everything is here, so it has missed the
        // TransactionEnd, which is repeated. This also keeps ReadPart away from a body that was
        // already handed on.
        if (found->second.IsComplete())
            SendControl(inSession, inPacket.transactionID, TransactionPacketMessageType::TransactionEnd);
        else if (inPacket.messageType == TransactionPacketMessageType::Packet)
            ReadPart(inSession, inPacket, found->second, inNowMS);
        else if (inNowMS - found->second.lastRequestMS >= shortestPauseMS)
            RequestMissing(inSession, inPacket.transactionID, found->second, inNowMS);
        return;
    }
    case TransactionPacketMessageType::TransactionStartAck:
    case TransactionPacketMessageType::PacketRequest:
    case TransactionPacketMessageType::TransactionEnd:
        trace("Send");
        return ReadReply(inSession, inPacket, inNowMS);
    }
    throw VAVException("An unknown transaction message");
}

void TransactionPacketSplitter::ReadReply(int64_t inSession, const TransactionSplitPacket& inPacket,
                                          int64_t inNowMS) {
    Peer& peer = mPeers[inSession];
    int64_t id = inPacket.transactionID;
    auto found = peer.sending.find(id);
    // A late or repeated reply to a message that has ended or was given up.
    if (found == peer.sending.end()) return;
    Sending& sending = found->second;
    size_t parts = CountParts(sending.body.size());

    switch (inPacket.messageType) {
    case TransactionPacketMessageType::TransactionStartAck:
        // Only the first acknowledgement sets off the parts. A repeated start brings further ones,
        // which would otherwise send the whole message again. A single part has already gone out
        // with the start.
        if (!sending.isAcknowledged && parts > 1)
            for (size_t i = 0; i < parts; i++)
                SendPart(inSession, id, sending, i);
        sending.isAcknowledged = true;
        break;
    case TransactionPacketMessageType::PacketRequest: {
        RequestMessage request;
        SerializerAPI::Deserialize(request, inPacket.data);
        if (request.packetIndexes.size() > mostIndexesInRequest)
            throw VAVException("Too many parts asked for");
        // Numbers outside the message are skipped, and the rest of the request is still answered.
        for (int16_t index : request.packetIndexes)
            if (index >= 0 && static_cast<size_t>(index) < parts)
                SendPart(inSession, id, sending, static_cast<size_t>(index));
        break;
    }
    default:
        // Only TransactionEnd gets here, as Read passes on no other type. The erase leaves sending
        // without an object, so the method has to return before the line at its end that uses it.
        peer.sending.erase(found);
        return StartWaiting(inSession, peer, inNowMS);
    }
    // An acknowledgement or a request shows that the other end is active, which puts off the next
    // PacketCheck.
    sending.lastActionMS = inNowMS;
}

void TransactionPacketSplitter::ReadStart(int64_t inSession, const TransactionSplitPacket& inPacket,
                                          int64_t inNowMS) {
    Peer& peer = mPeers[inSession];
    int64_t id = inPacket.transactionID;
    // A repeated start is only acknowledged again, since the first acknowledgement may be lost.
    // The parts that have come stay, and a message that is complete isn't opened a second time.
    if (!peer.receiving.contains(id)) {
        StartMessage start;
        SerializerAPI::Deserialize(start, inPacket.data);
        size_t length = GetLength(start);
        // Tested before the body gets its memory, because a start is tiny but can announce a long
        // message. openBytes and openMessages count unfinished messages, while receiving also
        // holds the finished ones that are still remembered.
        if (length > CommonConfig::maxMessageSize || peer.openBytes + length > CommonConfig::maxOpenBytes ||
            peer.openMessages >= CommonConfig::maxOpenMessages ||
            peer.receiving.size() >= CommonConfig::maxKeptMessages)
            throw VAVException(fmt::format("No room for a message of {} bytes", length));

        Receiving& receiving = peer.receiving[id];
        receiving.body.resize(length);
        receiving.missing = static_cast<size_t>(start.totalPackets);
        receiving.hasPart.resize(receiving.missing);
        receiving.checkSum = start.checkSum;
        receiving.timeoutMS = inNowMS + operationTimeoutIntervalMS;
        peer.openMessages++;
        peer.openBytes += length;
        mCallbacks.trace(fmt::format("Transaction Receive - New transaction id - {} - packets count - {}", id,
                                     start.totalPackets));
    }
    // Moves on with each acknowledgement, so that the round trip is measured from the latest one.
    peer.receiving.at(id).acknowledgedMS = inNowMS;
    SendControl(inSession, id, TransactionPacketMessageType::TransactionStartAck);
}

void TransactionPacketSplitter::ReadPart(int64_t inSession, const TransactionSplitPacket& inPacket,
                                         Receiving& inReceiving, int64_t inNowMS) {
    auto index = static_cast<size_t>(inPacket.packetIndex);
    if (inPacket.packetIndex < 0 || index >= inReceiving.hasPart.size())
        throw VAVException("A part beyond the end");
    ByteView room = GetPart(inReceiving.body, index);
    // The length must match exactly, so the copy below stays inside the body and leaves no gap in
    // it.
    if (room.size() != inPacket.data.size()) throw VAVException("A part of the wrong length");
    // Measured once, with the first part. 0 stands for not yet known, so a part that comes within
    // the same millisecond counts as 1.
    if (!inReceiving.roundTripMS)
        inReceiving.roundTripMS = std::max<int64_t>(1, inNowMS - inReceiving.acknowledgedMS);
    inReceiving.lastPartMS = inNowMS;
    // A part that comes twice mustn't lower missing twice, or the message would seem whole too
    // early. It still counts for lastPartMS, as it shows that parts are coming in.
    if (inReceiving.hasPart[index]) return;

    std::ranges::copy(inPacket.data, inReceiving.body.begin() + static_cast<ptrdiff_t>(index * partSize));
    inReceiving.hasPart[index] = true;
    if (!--inReceiving.missing) TakeWhole(inSession, inPacket.transactionID, inReceiving);
}

void TransactionPacketSplitter::TakeWhole(int64_t inSession, int64_t inID, Receiving& inReceiving) {
    if (Utility::Hash_BP(inReceiving.body) != inReceiving.checkSum) {
        // The message was damaged on the way, so all its parts are requested again.
        mCallbacks.trace(
            fmt::format("Transaction Receive - Transaction Failed id - {} - Checksum mismatch", inID));
        // The body keeps its memory and its share of openBytes, and the timeout stays as it was.
        // RequestWhenDue then asks for the parts as if none had come.
        inReceiving.missing = inReceiving.hasPart.size();
        inReceiving.hasPart.assign(inReceiving.missing, false);
        return;
    }
    Bytes body;
    // Takes the body out of the entry, so that only the small record stays and the message doesn't
    // depend on it during the callback.
    body.swap(inReceiving.body);
    Peer& peer = mPeers[inSession];
    peer.openMessages--;
    peer.openBytes -= body.size();
    // Remembered for longer than the sender keeps trying, so that it isn't taken for a new one.
    inReceiving.timeoutMS += operationTimeoutIntervalMS;
    // Sent before the message is handed on, so that the sender gets its answer even if the
    // receiver throws.
    SendControl(inSession, inID, TransactionPacketMessageType::TransactionEnd);
    mCallbacks.trace(fmt::format("Transaction Receive - Transaction Ended id - {}", inID));
    // The last step: on the way back through ReadPart and Read nothing in mPeers is used any more,
    // so the receiver may call Send or Forget from here.
    mCallbacks.receive(inSession, body);
}

void TransactionPacketSplitter::RequestMissing(int64_t inSession, int64_t inID, Receiving& inReceiving,
                                               int64_t inNowMS) {
    inReceiving.lastRequestMS = inNowMS;
    RequestMessage request;
    Bytes data;
    // Sends what has been gathered and empties the list for the next request. 20 missing parts
    // make requests of 9, 9 and 2; with 18 the last call finds an empty list and sends nothing.
    auto send = [&] {
        if (request.packetIndexes.empty()) return;
        data.clear();
        SerializerAPI::Serialize(request, data);
        mCallbacks.send(inSession, {.transactionID = inID,
                                    .messageType = TransactionPacketMessageType::PacketRequest,
                                    .data = data});
        request.packetIndexes.clear();
    };
    for (size_t i = 0; i < inReceiving.hasPart.size(); i++) {
        if (inReceiving.hasPart[i]) continue;
        request.packetIndexes.push_back(static_cast<int16_t>(i));
        if (request.packetIndexes.size() == mostIndexesInRequest) send();
    }
    send();
}

void TransactionPacketSplitter::Update(int64_t inNowMS) {
    size_t lostSent = 0, lostReceived = 0;
    // mCallbacks.send is called inside these loops, so it mustn't call Send, Read or Forget, which
    // change the maps that are being walked through.
    for (auto& [session, peer] : mPeers) {
        for (auto& [id, receiving] : peer.receiving)
            if (!receiving.IsComplete() && inNowMS < receiving.timeoutMS)
                RequestWhenDue(session, id, receiving, inNowMS);
        std::erase_if(peer.receiving, [&, &peer = peer](const auto& entry) {
            const Receiving& receiving = entry.second;
            if (inNowMS < receiving.timeoutMS) return false;
            // A finished message gave back its share in TakeWhole, so only an open one is
            // subtracted here, and only that counts as lost.
            if (!receiving.IsComplete()) {
                peer.openMessages--;
                peer.openBytes -= receiving.body.size();
                lostReceived++;
            }
            return true;
        });

        lostSent +=
            std::erase_if(peer.sending, [&](const auto& entry) { return inNowMS >= entry.second.timeoutMS; });
        for (auto& [id, sending] : peer.sending) {
            int64_t since = inNowMS - sending.lastActionMS;
            // Without an acknowledgement the other end may not know the message, so the start is
            // repeated. With one, a check is enough: the receiver answers with a request for what
            // is missing or with TransactionEnd.
            if (!sending.isAcknowledged && since >= startIntervalMS) {
                SendStart(session, id, sending, inNowMS);
            } else if (sending.isAcknowledged && since >= sendAutoUpdateIntervalMS) {
                sending.lastActionMS = inNowMS;
                SendControl(session, id, TransactionPacketMessageType::PacketCheck);
            }
        }
        // Comes after the erase, so that waiting messages get the places of those that were given
        // up.
        StartWaiting(session, peer, inNowMS);
    }
    // One line, however many there are.
    if (lostSent || lostReceived)
        LogsAPI::Print(
            LogsLevel::Warning,
            fmt::format(
                "[TransactionPacketSplitter] Timeout - {} sent and {} received messages were given up",
                lostSent, lostReceived));
}

// Asks for missing parts when nothing has come for 100 ms and a pause has passed since the last
// acknowledgement or request. The pause is 5/4 of the round trip, within 100 to 1000 ms: 200 ms
// give 250, 40 ms would give 50 and are raised to 100, and 1200 ms would give 1500 and are cut to
// 1000.
void TransactionPacketSplitter::RequestWhenDue(int64_t inSession, int64_t inID, Receiving& inReceiving,
                                               int64_t inNowMS) {
    // Not while parts still come in, nor before those that were requested last can have arrived.
    int64_t pause = inReceiving.roundTripMS
                        ? std::clamp<int64_t>(inReceiving.roundTripMS * 5 / 4, shortestPauseMS, 1000)
                        : unknownRoundTripMS;
    if (inNowMS - inReceiving.lastPartMS >= shortestPauseMS &&
        inNowMS - std::max(inReceiving.acknowledgedMS, inReceiving.lastRequestMS) >= pause)
        RequestMissing(inSession, inID, inReceiving, inNowMS);
}

// Drops everything of the session in both directions, also what is waiting or half received,
// without a message in the log. mCounter goes on, so later messages don't use the old ids again.
void TransactionPacketSplitter::Forget(int64_t inSession) { mPeers.erase(inSession); }
