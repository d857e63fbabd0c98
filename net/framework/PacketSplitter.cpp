/*
 * Cuts a body into numbered parts and joins them again at the other end. Split hands out views of
 * the caller's body; TryRead copies each part into an entry found by sender and transaction, and
 * returns the joined body when none is missing. Lost parts aren't asked for again, so Update has
 * to be called to drop messages whose parts stopped coming.
 */
#include "net/framework/PacketSplitter.h"

#include "net/framework/BinaryStream.h"
#include "net/framework/CommonConfig.h"

namespace {

constexpr size_t partSize = CommonConfig::maxUDPSplitPacketSize;
constexpr int mostParts = INT16_MAX / partSize + 1;
constexpr size_t mostOpen = 64;

}

SplitPacket SplitPacket::Read(ByteView inBody) {
    // The fields come in the order in which Write puts them. Index and total are checked later, in
    // TryRead.
    BinaryReader reader(inBody);
    SplitPacket packet;
    packet.transactionID = reader.Read<int64_t>();
    packet.index = reader.Read<int16_t>();
    packet.total = reader.Read<int16_t>();
    packet.splitPacketType = static_cast<PacketType>(reader.Read<int16_t>());
    packet.data = reader.ReadBytes();
    reader.End();
    return packet;
}

void SplitPacket::Write(Bytes& outBody) const {
    BinaryWriter writer(outBody);
    writer.Write(transactionID);
    writer.Write(index);
    writer.Write(total);
    writer.Write(static_cast<int16_t>(splitPacketType));
    writer.WriteBytes(data);
}

void PacketSplitter::Split(PacketType inType, ByteView inBody,
                           const std::function<void(const SplitPacket&)>& inSend) {
    // The count is rounded up: a body of two full parts and one byte gives 3, the last part
    // holding that byte. An empty body sends nothing.
    SplitPacket part{
        ++mCounter, 0, static_cast<int16_t>((inBody.size() + partSize - 1) / partSize), inType, {}};
    for (; !inBody.empty(); part.index++) {
        part.data = inBody.first(std::min(partSize, inBody.size()));
        inBody = inBody.subspan(part.data.size());
        inSend(part);
    }
}

std::optional<Bytes> PacketSplitter::TryRead(const SplitPacket& inPacket, const EndPoint& inSender,
                                             int64_t inNowMS) {
    if (inPacket.total < 1 || inPacket.total > mostParts) throw VAVException("A wrong number of parts");
    // An empty part is refused because an empty slot means that the part hasn't come.
    if (inPacket.index < 0 || inPacket.data.empty()) throw VAVException("Not a part");
    auto total = static_cast<size_t>(inPacket.total), index = static_cast<size_t>(inPacket.index);

    Key key{inSender, inPacket.transactionID};
    auto found = mSplits.find(key);
    if (found == mSplits.end()) {
        // Counts the unfinished messages of all senders together; parts of those already open are
        // still taken.
        if (mSplits.size() >= mostOpen) throw VAVException("Too many split messages");
        found =
            mSplits.emplace(key, Entry{inPacket.splitPacketType, std::vector<Bytes>(total), total, 0}).first;
    }
    Entry& entry = found->second;
    if (index >= entry.parts.size() || entry.type != inPacket.splitPacketType)
        throw VAVException("A part of another message");
    // A repeated part changes neither the count nor the time.
    if (!entry.parts[index].empty()) return std::nullopt;
    entry.parts[index].assign(inPacket.data.begin(), inPacket.data.end());
    entry.lastInsertMS = inNowMS;
    if (--entry.missing) return std::nullopt;

    Bytes body;
    // Joined by index, whatever order the parts arrived in.
    for (const Bytes& part : entry.parts)
        body.insert(body.end(), part.begin(), part.end());
    mSplits.erase(found);
    return body;
}

void PacketSplitter::Update(int64_t inNowMS) {
    std::erase_if(mSplits, [&](const auto& entry) {
        return inNowMS - entry.second.lastInsertMS >= CommonConfig::splitMessageTimeoutMS;
    });
}
