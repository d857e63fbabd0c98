#pragma once
// A packet as its receivers see it. It lasts as long as the call.

#include "net/framework/CommonConfig.h"
#include "net/framework/EndPoint.h"
#include "net/framework/MessageBase.h"
#include "net/framework/PacketType.h"

// Whose packet it is.
struct PacketHeader {
    EndPoint endPoint;
    // On the server: the player's. None where nothing proves it.
    int64_t sessionID = CommonConfig::invalidSessionID;
    int16_t packetNumber = CommonConfig::invalidPacketNumber;
};

struct PacketExtractor {
    PacketType type;
    int16_t messageId;
    ByteView data;
    const PacketHeader& header;

    // Throws for data that no such message can have written.
    template <class T> void ExtractMessage(T& outMessage) const { ReadMessage(outMessage, data); }
};
