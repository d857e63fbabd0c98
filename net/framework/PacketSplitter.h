#pragma once
// Cuts a long body into parts that are sent once each: if one is lost, the whole message is. For messages
// that aren't worth a transaction.

#include "net/framework/EndPoint.h"
#include "net/framework/PacketType.h"
#include "platform/base/Bytes.h"

#include <functional>
#include <map>
#include <optional>
#include <vector>

// The body of a packet of type Split.
struct SplitPacket {
    int64_t transactionID = 0;
    int16_t index = 0;
    int16_t total = 0;
    PacketType splitPacketType = PacketType::Game;
    ByteView data;

    // Throws if it is no such packet.
    static SplitPacket Read(ByteView inBody);
    void Write(Bytes& outBody) const;
};

class PacketSplitter {
public:
    // Hands over the parts in order.
    void Split(PacketType inType, ByteView inBody, const std::function<void(const SplitPacket&)>& inSend);

    // Returns the whole body once all its parts are there.
    std::optional<Bytes> TryRead(const SplitPacket& inPacket, const EndPoint& inSender, int64_t inNowMS);
    void Update(int64_t inNowMS);

private:
    struct Entry {
        PacketType type;
        std::vector<Bytes> parts; // empty until they come
        size_t missing;
        int64_t lastInsertMS;
    };
    using Key = std::pair<EndPoint, int64_t>; // the sender and the transaction

    std::map<Key, Entry> mSplits;
    int64_t mCounter = 0;
};
