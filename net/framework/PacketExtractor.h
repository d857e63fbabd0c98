#pragma once
// A packet as its receivers see it. It is valid during the call only.

#include "net/framework/CommonConfig.h"
#include "net/framework/EndPoint.h"
#include "net/framework/MessageBase.h"
#include "net/framework/PacketType.h"

// Who has sent the packet.
struct PacketHeader {
    EndPoint endPoint;
    // On the server: the player's. Not set if nothing proves whose packet it is.
    int64_t sessionID = CommonConfig::invalidSessionID;
    int16_t packetNumber = CommonConfig::invalidPacketNumber;
};

struct PacketExtractor {
    PacketType type;
    int16_t messageId;
    ByteView data;
    const PacketHeader& header;

    // Throws for data that can't be such a message.
    template <class T> void ExtractMessage(T& outMessage) const { ReadMessage(outMessage, data); }
};
