/*
 * Sends and receives datagrams through one non-blocking UDP socket, and ends its reader thread
 * with a byte in a pipe. Incoming packets pass the check for the exclusive address in Receive and
 * go into mReceived or the latency simulator, and TakeReceived collects from both. Outgoing ones
 * are checked in WritePacket and wait in mToSend until SendAllPackets sends them at the pace that
 * HasPause allows, so the owner has to call it regularly. mSocket tells whether the socket is
 * open; it changes only while no reader thread runs.
 */
#include "net/framework/Socket.h"

#include "net/framework/LogsAPI.h"
#include "net/framework/VAVException.h"

#include <algorithm>
#include <arpa/inet.h>
#include <cerrno>
#include <cstring>
#include <fcntl.h>
#include <fmt/format.h>
#include <netinet/in.h>
#include <poll.h>
#include <sys/socket.h>
#include <unistd.h>

namespace {

// An address in the form that the system needs, by the socket's family.
struct SystemAddress {
    SystemAddress() = default;
    SystemAddress(const EndPoint& inEndPoint, bool inIsIPv6) {
        if (inIsIPv6) {
            both.six.sin6_family = AF_INET6;
            std::ranges::copy(inEndPoint.address.bytes, both.six.sin6_addr.s6_addr);
            both.six.sin6_port = htons(inEndPoint.port);
        } else {
            both.four.sin_family = AF_INET;
            both.four.sin_addr.s_addr = htonl(inEndPoint.address.GetIPv4());
            both.four.sin_port = htons(inEndPoint.port);
        }
        size = inIsIPv6 ? sizeof both.six : sizeof both.four;
    }
    EndPoint ToEndPoint() const {
        if (both.any.sa_family == AF_INET)
            return {ntohl(both.four.sin_addr.s_addr), ntohs(both.four.sin_port)};
        EndPoint result{{}, ntohs(both.six.sin6_port)};
        std::ranges::copy(both.six.sin6_addr.s6_addr, result.address.bytes.begin());
        return result;
    }

    union {
        sockaddr any;
        sockaddr_in four;
        sockaddr_in6 six{};
    } both;
    // At first the room that recvfrom and getsockname may fill; they replace it with the length of
    // the address. The constructor with an end point sets the length for its family.
    socklen_t size = sizeof both;
};

void SetOption(int inSocket, int inLevel, int inOption, int inValue) {
    if (setsockopt(inSocket, inLevel, inOption, &inValue, sizeof inValue))
        throw VAVException(std::strerror(errno));
}

}

Socket::Socket(Utility::Clock inClock)
    : mClock(inClock), mLatencySimulator(inClock), mReceived(CommonConfig::maxWaitingPackets) {}

Socket::~Socket() { DisconnectSocket(); }

bool Socket::ConnectSocket(const SocketSettings& inSettings) {
    try {
        if (IsConnected()) throw VAVException("Socket already exists");
        return Open(inSettings);
    } catch (const VAVException& exception) {
        LogsAPI::Print(LogsLevel::Warning, exception.what());
        return false;
    }
}

bool Socket::Open(const SocketSettings& inSettings) {
    // Kept before anything can fail, so that RestartSocket can try again after a failed attempt as
    // well.
    mSettings = inSettings;
    int opened = socket(AF_INET6, SOCK_DGRAM, 0);
    mHasIPv6 = opened >= 0;
    if (!mHasIPv6) opened = socket(AF_INET, SOCK_DGRAM, 0); // if the system has no IPv6
    if (opened < 0) throw VAVException(std::strerror(errno));
    try {
        fcntl(opened, F_SETFD, FD_CLOEXEC);
        // Receive and SendAllPackets count on this: they stop at EAGAIN, where a blocking socket
        // would hold up their thread.
        fcntl(opened, F_SETFL, fcntl(opened, F_GETFL) | O_NONBLOCK);
        if (mHasIPv6) {
            // Lets the IPv6 socket carry IPv4 as well, so that one socket is enough. IP_TTL below
            // is for its IPv4 datagrams.
            SetOption(opened, IPPROTO_IPV6, IPV6_V6ONLY, 0);
            SetOption(opened, IPPROTO_IPV6, IPV6_UNICAST_HOPS, 128);
        }
        SetOption(opened, IPPROTO_IP, IP_TTL, 128);
        SetOption(opened, SOL_SOCKET, SO_REUSEADDR, 0);
        SetOption(opened, SOL_SOCKET, SO_SNDBUF, inSettings.bufferBytes);
        SetOption(opened, SOL_SOCKET, SO_RCVBUF, inSettings.bufferBytes);
        SystemAddress address(inSettings.localEndPoint, mHasIPv6);
        // For port 0 the system picks one, and getsockname tells which. The pipe comes last, so
        // that after a failure only the socket is left to close.
        if (bind(opened, &address.both.any, address.size) ||
            getsockname(opened, &address.both.any, &address.size) || pipe(mWake))
            throw VAVException(
                fmt::format("{} - {}", std::strerror(errno), inSettings.localEndPoint.ToText()));
        mLocalEndPoint = address.ToEndPoint();
    } catch (...) {
        close(opened);
        throw;
    }
    // Only now does IsConnected become true, so a failed attempt leaves nothing to disconnect. It
    // has to be set before the thread starts, which uses it.
    mSocket = opened;
    if (inSettings.hasReaderThread) mReaderThread = std::thread([this] { Read(); });
    LogsAPI::Print(LogsLevel::Log, "Socket Open - Bound to " + mLocalEndPoint.ToText());
    return true;
}

void Socket::DisconnectSocket() {
    if (!IsConnected()) return;
    // Closing the pipe isn't enough: another program that was started meanwhile may hold this end open as
    // well.
    if (write(mWake[1], "", 1) < 0) LogsAPI::Print(LogsLevel::Error, std::strerror(errno));
    close(mWake[1]);
    // The reader uses mWake[0] and mSocket until it ends. If they were closed earlier, the system
    // could give their numbers to other files, which it would then read.
    if (mReaderThread.joinable()) mReaderThread.join();
    close(mWake[0]);
    close(mSocket);
    mSocket = -1;
    LogsAPI::Print(LogsLevel::Log, "Socket Closed - Unbound from " + mLocalEndPoint.ToText());
}

bool Socket::RestartSocket() { return !IsConnected() && mSettings && ConnectSocket(*mSettings); }

void Socket::SetExclusiveAddress(std::optional<EndPoint> inEndPoint) {
    {
        std::lock_guard guard(mExclusiveLock);
        // An unchanged address isn't logged again. The lock ends with this block, so that the
        // reader doesn't wait for the log.
        if (std::exchange(mExclusiveAddress, inEndPoint) == inEndPoint) return;
    }
    LogsAPI::Print(LogsLevel::Log, inEndPoint ? "Socket exclusive address enabled to " + inEndPoint->ToText()
                                              : "Socket exclusive address disabled");
}

std::optional<EndPoint> Socket::GetExclusiveAddress() {
    std::lock_guard guard(mExclusiveLock);
    return mExclusiveAddress;
}

bool Socket::Wait(int inMilliseconds) {
    // A timeout leaves revents at 0, so only an event at the pipe makes the result false. A
    // negative time waits without limit.
    pollfd waited[] = {{mSocket, POLLIN, 0}, {mWake[0], POLLIN, 0}};
    poll(waited, 2, inMilliseconds);
    return !waited[1].revents;
}

void Socket::Read() {
    Utility::SetThreadName("SocketAPI_Reader");
    while (Wait(-1)) {
        try {
            Receive(64); // not all, so that the thread can end even during a flood
        } catch (const std::exception& exception) {
            LogsAPI::Exception(exception);
        }
    }
}

void Socket::Receive(size_t inMost) {
    for (size_t i = 0; i < inMost; i++) {
        Pooled<RawPacket> packet = PoolsAPI::Get<RawPacket>();
        SystemAddress sender;
        std::span<uint8_t> room = packet->GetRoom();
        ssize_t received = recvfrom(mSocket, room.data(), room.size(), 0, &sender.both.any, &sender.size);
        if (received < 0) {
            // Some systems report here that an earlier datagram couldn't be delivered.
            if (errno == EINTR || errno == ECONNREFUSED) continue;
            // An app in the background may have lost its socket: no use in trying without a break.
            if (errno != EAGAIN && errno != EWOULDBLOCK) {
                // Sleeps for up to 100 ms, but a byte in the pipe ends it at once, so that
                // DisconnectSocket needn't wait for it.
                pollfd end = {mWake[0], POLLIN, 0};
                poll(&end, 1, 100);
            }
            return;
        }
        packet->endPoint = sender.ToEndPoint();
        packet->SetSize(static_cast<size_t>(received));
        auto only = GetExclusiveAddress();
        if (!packet->IsValid() || (only && *only != packet->endPoint)) continue;
        // A packet that the simulator takes doesn't go into mReceived; for these, TakeReceived
        // passes its list to the simulator's Update.
        if (!mLatencySimulator.TryAddRawPacket(packet, LatencySimulator::Operation::ReadPacket))
            mReceived.Add(std::move(packet));
    }
}

void Socket::TakeReceived(std::vector<Pooled<RawPacket>>& outPackets) {
    // With a reader thread, only that thread receives. Without one, the datagrams are fetched
    // here, on the caller's thread.
    if (IsConnected() && !mReaderThread.joinable()) Receive(CommonConfig::maxWaitingPackets);
    mReceived.TakeAll(outPackets);
    mLatencySimulator.Update(LatencySimulator::Operation::ReadPacket, outPackets);
}

void Socket::WaitForPacket(int inMilliseconds) {
    if (IsConnected()) Wait(inMilliseconds);
}

void Socket::WritePacket(Pooled<RawPacket> inPacket) {
    if (!IsConnected()) {
        LogsAPI::Print(LogsLevel::Log, "WritePacket -> Ignoring Packet - Socket not Connected");
        return;
    }
    if (inPacket->GetData().empty()) throw VAVException("RawPacket is Invalid");
    if (!inPacket->IsValid())
        throw VAVException(fmt::format("Packet size overflow - {}/{}", inPacket->GetData().size(),
                                       CommonConfig::maxUDPPacketSize));
    // Replaces a target that the packet already has. It comes before the check, so that a packet
    // without a target passes while a valid exclusive address is set.
    if (auto only = GetExclusiveAddress()) inPacket->endPoint = *only;
    if (!inPacket->endPoint.IsValid()) throw VAVException("The packet has no target");
    if (mLatencySimulator.TryAddRawPacket(inPacket, LatencySimulator::Operation::WritePacket)) return;
    // Further packets are dropped: they would come too late to be of use.
    if (mToSend.size() - mSent < CommonConfig::maxWaitingPackets) mToSend.push_back(std::move(inPacket));
}

// mPacedMS is a clock that each datagram moves on by 1 ms and that may lag behind the real one by
// sendBurst at most. With a burst of 16, after a rest, it starts at 984 when the time is 1000; 16
// datagrams bring it to 1000 and the next one has to wait. At 1001 one more may go.
bool Socket::HasPause() {
    if (!mSettings->sendBurst) return false;
    int64_t now = mClock();
    mPacedMS = std::max(mPacedMS, now - mSettings->sendBurst);
    if (mPacedMS >= now) return true;
    mPacedMS++;
    return false;
}

void Socket::SendAllPackets() {
    mLatencySimulator.Update(LatencySimulator::Operation::WritePacket, mToSend);
    // HasPause comes last because it counts a datagram whenever it returns false, so it mustn't be
    // asked when none is left to send.
    while (IsConnected() && mSent < mToSend.size() && !HasPause()) {
        const RawPacket& packet = *mToSend[mSent];
        SystemAddress target(packet.endPoint, mHasIPv6);
        ByteView data = packet.GetData();
        ssize_t sent = sendto(mSocket, data.data(), data.size(), 0, &target.both.any, target.size);
        int error = sent < 0 ? errno : 0;
        // The packet keeps its place and is tried again in the next call. After any other error it
        // is dropped below like one that was sent.
        if (error == EAGAIN || error == EWOULDBLOCK) break; // the system's buffer is full
        // Logged once, not for each datagram while there is no connection.
        if (error && error != mLastError)
            LogsAPI::Print(LogsLevel::Warning, fmt::format("Sending to {} fails: {}",
                                                           packet.endPoint.ToText(), std::strerror(error)));
        mLastError = error;
        mToSend[mSent++].reset();
    }
    // Erased together, because each erase at the front moves everything behind it.
    mToSend.erase(mToSend.begin(), mToSend.begin() + static_cast<ptrdiff_t>(mSent));
    mSent = 0;
}
