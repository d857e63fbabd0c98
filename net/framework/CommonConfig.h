#pragma once
// The numbers that both ends of a connection have to agree on.

#include <cstddef>
#include <cstdint>

namespace CommonConfig {

inline constexpr size_t maxUDPPacketSize = 508;      // what every network carries in one piece
inline constexpr size_t maxUDPSplitPacketSize = 460; // longer bodies are split into parts of this size
inline constexpr int64_t serverID = 10'000; // what a client calls the server until it has a session id
inline constexpr int64_t invalidSessionID = -1;
inline constexpr int16_t invalidPacketNumber = -1;
inline constexpr int16_t invalidUniqueMessageIdentifier = -1;
inline constexpr size_t authCodeByteLength = 16;
inline constexpr int64_t loopsManagerUpdateIntervalMS = 100;
inline constexpr int64_t splitMessageTimeoutMS = 60'000;

// How much one end may make the other one store.
inline constexpr size_t maxMessageSize = 512 * 1024;
inline constexpr size_t maxOpenBytes = 4 * maxMessageSize; // in split messages that are not yet whole
inline constexpr size_t maxOpenMessages = 1024;            // of these
inline constexpr size_t maxKeptMessages = 32 * 1024; // complete ones, remembered in case they come again
inline constexpr size_t maxWaitingPackets = 4096;    // received and not yet read, or not yet sent

}
