#pragma once
// One datagram, with the other end's address. Its memory is part of it, so that it can be used again.

#include "net/framework/CommonConfig.h"
#include "net/framework/EndPoint.h"
#include "platform/base/Bytes.h"

#include <array>
#include <span>

class RawPacket {
public:
    EndPoint endPoint;

    ByteView GetData() const { return {mRoom.data(), mSize}; }
    // The memory to fill; call SetSize afterwards. It is one byte longer than allowed, so that too long
    // datagrams are noticed.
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
