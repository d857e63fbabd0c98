#pragma once
// One datagram, with the other end's address. It has its room in it, so that it can be used again.

#include "net/framework/CommonConfig.h"
#include "net/framework/EndPoint.h"
#include "platform/base/Bytes.h"

#include <array>
#include <span>

class RawPacket {
public:
    EndPoint endPoint;

    ByteView GetData() const { return {mRoom.data(), mSize}; }
    // To be filled; SetSize then says how far it was. One byte more than allowed, so that what is too long is
    // noticed.
    std::span<uint8_t> GetRoom() { return mRoom; }
    void SetSize(size_t inSize) { mSize = inSize; }

    bool IsValid() const { return mSize > 0 && mSize <= CommonConfig::maxUDPPacketSize; }
    void Reset() {
        endPoint = {};
        mSize = 0;
    }

private:
    size_t mSize = 0;
    std::array<uint8_t, CommonConfig::maxUDPPacketSize + 1> mRoom;
};
