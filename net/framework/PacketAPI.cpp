/*
 * Turns messages into packets for the socket, and received packets back into messages for handlers
 * and loops. Send puts the message into a container, cuts it into parts where that is needed and
 * allowed, and WritePacket adds the header and encrypts. Update goes the other way: ReadPacket
 * checks and decrypts, ReadBody sorts by type, and TriggerHandlers passes the result on. A client
 * has one session of its own, while a server finds its sessions by id. The buffers mBody and mPart
 * are shared by the sending calls without a lock, so these calls must not overlap.
 */
#include "net/framework/PacketAPI.h"

#include "net/framework/BinaryStream.h"
#include "net/framework/LogsAPI.h"

#include <algorithm>
#include <fmt/format.h>
#include <openssl/rand.h>

namespace {

// Lines about dropped packets in each period; a flood must not fill the disk.
constexpr int mostDroppedLines = 10;
constexpr int64_t droppedPeriodMS = 10'000;

// A message with its id. Its length has only 16 bits. Split messages may still be longer, as a message always
// fills the rest of the body.
struct MessageContainer {
    int16_t id;
    // A view into the body that was read, valid as long as that body is.
    ByteView data;

    static MessageContainer Read(ByteView inBody) {
        BinaryReader reader(inBody);
        auto id = reader.Read<int16_t>();
        auto length = reader.Read<uint16_t>();
        // Both sides are cut to 16 bits: with 70000 bytes left, the length has to be 70000 - 65536
        // = 4464.
        if (length != static_cast<uint16_t>(reader.BytesLeft()))
            throw VAVException("A message of another length");
        return {id, reader.Rest()};
    }
    static void Write(const MessageView& inMessage, Bytes& outBody) {
        BinaryWriter writer(outBody);
        writer.Write(inMessage.id);
        // Holds the place of the length, which is known once the message has written itself; the
        // memcpy below fills in these two bytes.
        writer.Write(uint16_t(0));
        size_t start = outBody.size();
        inMessage.write(inMessage.message, outBody);
        auto length = static_cast<uint16_t>(outBody.size() - start);
        std::memcpy(outBody.data() + start - sizeof length, &length, sizeof length);
    }
};

// The layout of a header depends on who sent it, so a reader needs the sender's mode and not its
// own.
PacketAPIMode GetOtherEnd(PacketAPIMode inMode) {
    switch (inMode) {
    case PacketAPIMode::Client:
        return PacketAPIMode::Server;
    case PacketAPIMode::Server:
        return PacketAPIMode::Client;
    case PacketAPIMode::Network:
        return PacketAPIMode::Network;
    }
    throw VAVException("Unknown mode");
}

}

// The callbacks keep a pointer to this object, so it must stay at its place in memory. The clock
// is read from mSettings, as inSettings has been moved from by then.
PacketAPI::PacketAPI(PacketAPISettings inSettings)
    : mSettings(std::move(inSettings)), mSocket(mSettings.clock),
      mTransactions({
          .send =
              [this](int64_t session, const TransactionSplitPacket& packet) {
                  // A buffer apart from mBody, which may still hold the message that is being cut.
                  mPart.clear();
                  packet.Write(mPart);
                  WritePacket(PacketType::SplitTransaction, static_cast<int16_t>(packet.messageType), mPart,
                              {.sessionID = session});
              },
          .receive =
              [this](int64_t id, ByteView body) {
                  // The session may have been closed before the message was complete; it is
                  // dropped then. No session is passed on, because ReadBody has already run
                  // Believe for each part.
                  if (Session* session = FindSession(id))
                      ReadContainer(PacketType::Game, body, {session->endPoint, session->id}, nullptr);
              },
          .trace =
              [this](std::string_view line) {
                  for (IPacketTracer* tracer : mTracers)
                      tracer->OnLogEvent(LogsLevel::Log, line);
              },
      }) {
    // If both are set, the private key replaces the certificate.
    if (!mSettings.certificate.empty()) mRSA = SecurityRSA::FromCertificate(mSettings.certificate);
    if (!mSettings.privateKey.empty()) mRSA = SecurityRSA::FromPrivateKey(mSettings.privateKey);
    if (mSettings.mode == PacketAPIMode::Client) mOwnSession = std::make_unique<Session>(GenerateAuthCode());
}

PacketAPI::~PacketAPI() {
    // A PacketLoop shares its state with this object and may outlive it, so the state has to learn
    // that no more packets will come.
    mLoops.Each([](PacketLoop::State& loop) { loop.Stop(); });
}

void PacketAPI::Update() {
    int64_t now = mSettings.clock();
    if (now - mLastUpdateMS >= CommonConfig::loopsManagerUpdateIntervalMS) {
        mLastUpdateMS = now;
        // A failure here must not keep the packets below from being read. It does skip the steps
        // after it until the next interval.
        try {
            mLoops.Each([&](PacketLoop::State& loop) { loop.OnUpdate(now); });
            mSplitter.Update(now);
            mTransactions.Update(now);
        } catch (const std::exception& exception) {
            LogsAPI::Exception(exception);
        }
    }

    // The list is a local one while handlers run, so that an Update called from a handler can't
    // change what this loop walks through.
    std::vector<Pooled<RawPacket>> received;
    received.swap(mReceived); // to use its memory again
    mSocket.TakeReceived(received);
    for (const Pooled<RawPacket>& packet : received) {
        // Caught for each packet, so that a bad one doesn't cost the others that came with it.
        try {
            ReadPacket(*packet);
        } catch (const VAVException& exception) {
            LogDropped(LogsLevel::Warning, *packet, exception.what());
        } catch (const std::exception& exception) {
            LogDropped(LogsLevel::Error, *packet, exception.what()); // a handler's own fault
        }
    }
    // Gives the packets back to their pool; the empty list then returns to mReceived with its
    // memory.
    received.clear();
    received.swap(mReceived);

    // Comes after the reading, so that answers written by handlers go out in the same call.
    mSocket.SendAllPackets();
}

// ---- Sending

bool PacketAPI::Send(const MessageView& inMessage, const SendOptions& inOptions) {
    // A missing session gives false if the type needs its key; other failures, such as a message
    // that is too big, throw.
    Session* session = FindSession(inOptions.sessionID);
    if (!session && GetPacketEncryptionMode(inOptions.type) == PacketEncryptionMode::AES) return false;
    mBody.clear();
    MessageContainer::Write(inMessage, mBody);

    // The size includes the container's four bytes for id and length.
    bool isLong = mBody.size() > CommonConfig::maxUDPSplitPacketSize;
    // CanSplit writes a line to the log when it refuses, so it is asked last, and just for long
    // messages that don't have to be certain. A refused one goes out whole, and WritePacket throws
    // if it doesn't fit.
    bool isTransaction = inOptions.type == PacketType::Game &&
                         (inOptions.delivery == Delivery::Certain || (isLong && CanSplit(inMessage.id)));
    if (isTransaction)
        mTransactions.Send(mOwnSession ? CommonConfig::serverID : session->id, mBody, mSettings.clock());
    else if (isLong && mSettings.splitsLobbyPackets && inOptions.type == PacketType::Lobby)
        mSplitter.Split(inOptions.type, mBody, [&](const SplitPacket& part) {
            mPart.clear();
            part.Write(mPart);
            WritePacket(PacketType::Split, 0, mPart, inOptions);
        });
    else
        WritePacket(inOptions.type, inMessage.id, mBody, inOptions);
    return true;
}

bool PacketAPI::CanSplit(int16_t inMessageId) const {
    const auto& ids = mSettings.transactionMessageIds;
    // Without a list, messages of every id may be split.
    if (!ids || std::ranges::count(*ids, inMessageId)) return true;
    LogsAPI::Print(
        LogsLevel::Log,
        fmt::format("TrySplit - Message unique id not available for splitting - {} - consider adding it to "
                    "the settings / or trim message content",
                    inMessageId));
    return false;
}

void PacketAPI::SendServiceRequest(const EndPoint& inServer) {
    // The explicit end point lets this work before a session has an address.
    WritePacket(PacketType::Service, 0, {}, {.endPoint = inServer});
}

void PacketAPI::SendAuthRequest(const std::string& inPlayfabSessionID, const std::string& inPlayfabID) {
    // Needs client mode, as there is no own session otherwise. The request goes without a
    // container, and ReadBody reads it in the same way.
    const AuthCode& code = mOwnSession->authCode;
    ORDAuthRequest request{Bytes(code.begin(), code.end()), inPlayfabSessionID, inPlayfabID};
    Bytes body;
    SerializerAPI::Serialize(request, body);
    WritePacket(PacketType::Auth, static_cast<int16_t>(request.messageId), body, {});
}

void PacketAPI::WritePacket(PacketType inType, int16_t inMessageId, ByteView inBody,
                            const SendOptions& inOptions) {
    Session* session = FindSession(inOptions.sessionID);
    PacketFrame frame = PacketFrame::Get(mSettings.mode, inType);
    PacketHeader header{inOptions.endPoint, inOptions.sessionID};
    if (session) {
        // An end point given by the caller goes before the session's. The session's id, once it
        // has one, replaces the caller's.
        if (!header.endPoint.IsValid()) header.endPoint = session->endPoint;
        if (session->id != CommonConfig::invalidSessionID) header.sessionID = session->id;
        // Next() uses up a number, so it is called just for packets that carry one.
        if (frame.hasPacketNumber && inType != PacketType::Lobby)
            header.packetNumber = session->packetNumbers.Next();
    }
    // Tracers hear of the packet before the checks below, so they also see one that then fails to
    // be sent. The size is that of the body before encryption.
    for (IPacketTracer* tracer : mTracers)
        tracer->OnPacketSendEvent(inType, inMessageId, header, inBody.size());

    Pooled<RawPacket> packet = PoolsAPI::Get<RawPacket>();
    packet->endPoint = header.endPoint;
    std::span<uint8_t> room = packet->GetRoom().first(CommonConfig::maxUDPPacketSize);
    size_t size = 0;
    auto write = [&](auto value) {
        std::memcpy(room.data() + size, &value, sizeof value);
        size += sizeof value;
    };
    // ReadPacket expects the same order: type, session id, packet number.
    write(static_cast<int16_t>(inType));
    if (frame.hasSessionID) write(header.sessionID);
    if (frame.hasPacketNumber) write(header.packetNumber);
    room = room.subspan(size);

    // Declared outside the switch because inBody points into it until the copy below.
    Bytes encrypted;
    switch (GetPacketEncryptionMode(inType)) {
    case PacketEncryptionMode::AES:
        if (!session) throw VAVException("There is no such session");
        // Checked beforehand, as Encrypt writes straight into the packet's memory.
        if (SecurityAES::EncryptedSize(inBody.size()) > room.size())
            throw VAVException(fmt::format("Packet size overflow - {}/{}",
                                           size + SecurityAES::EncryptedSize(inBody.size()),
                                           CommonConfig::maxUDPPacketSize));
        inBody = session->aes.Encrypt(inBody, room);
        break;
    case PacketEncryptionMode::RSA:
        if (!mRSA) throw VAVException("There is no certificate in the settings");
        encrypted = mRSA->Encrypt(inBody);
        inBody = encrypted;
        break;
    case PacketEncryptionMode::None:
        break;
    }
    size += inBody.size();
    // Has to come before the copy, which would otherwise run past the packet's end.
    if (size > CommonConfig::maxUDPPacketSize)
        throw VAVException(fmt::format("Packet size overflow - {}/{}", size, CommonConfig::maxUDPPacketSize));
    // An AES body is already in its place.
    if (inBody.data() != room.data()) std::ranges::copy(inBody, room.begin());
    packet->SetSize(size);
    mSocket.WritePacket(std::move(packet));
}

// ---- Receiving

void PacketAPI::ReadPacket(const RawPacket& inPacket) {
    BinaryReader reader(inPacket.GetData());
    auto type = static_cast<PacketType>(reader.Read<int16_t>());
    // The number comes from the network and may be anything, so it is checked before the frame is
    // looked up with it.
    if (Number(type) < 0 || type >= PacketType::Count) throw VAVException("An unknown type of packet");
    PacketFrame frame = PacketFrame::Get(GetOtherEnd(mSettings.mode), type);
    PacketHeader header{inPacket.endPoint};
    if (frame.hasSessionID) header.sessionID = reader.Read<int64_t>();
    if (frame.hasPacketNumber) header.packetNumber = reader.Read<int16_t>();
    ByteView body = reader.Rest();

    switch (GetPacketEncryptionMode(type)) {
    case PacketEncryptionMode::AES: {
        Session* session = FindSession(header.sessionID);
        if (!session) {
            // Limits how often strangers cause a reaction; beyond that their packets are just
            // dropped.
            if (mStrangers.TryTake(mSettings.clock())) mSettings.onUnknownSession(inPacket.endPoint);
            throw VAVException("There is no such session");
        }
        // The number is only looked up here. Believe marks it as received after the body was
        // decrypted and read, so a packet that fails on the way doesn't use up the number of a
        // genuine one.
        if (frame.hasPacketNumber && !session->received.IsNew(header.packetNumber))
            return; // networks repeat packets
        // Handlers get a view of the decrypted body, so they must copy what they want to keep
        // after they return.
        std::array<uint8_t, CommonConfig::maxUDPPacketSize> room;
        ReadBody(type, session->aes.Decrypt(body, room), header, session);
        break;
    }
    case PacketEncryptionMode::RSA:
        // mRSA alone proves nothing here, as a client has one too, made from the certificate.
        if (mSettings.privateKey.empty()) throw VAVException("Only the server can read this");
        // Both allowances come before the costly decryption. The address is asked first: once its
        // share is used up, its further attempts take nothing from the common one.
        if (!GetLoginsFrom(inPacket.endPoint.address).TryTake(mSettings.clock()) ||
            !mLogins.TryTake(mSettings.clock()))
            throw VAVException("Too many logins at once");
        ReadBody(type, mRSA->Decrypt(body), header, nullptr);
        break;
    case PacketEncryptionMode::None:
        header.sessionID = CommonConfig::invalidSessionID; // anybody can write one there
        ReadBody(type, body, header, nullptr);
        break;
    }
}

// The session is null unless the packet was encrypted with a session's key.
void PacketAPI::ReadBody(PacketType inType, ByteView inBody, PacketHeader& ioHeader, Session* inSession) {
    switch (inType) {
    case PacketType::Game:
    case PacketType::Session:
    case PacketType::Lobby:
        return ReadContainer(inType, inBody, ioHeader, inSession);
    case PacketType::Service:
        // Only the answer has a body, not the request.
        if (mOwnSession) return ReadContainer(inType, inBody, ioHeader, nullptr);
        return TriggerHandlers({inType, 0, {}, ioHeader});
    case PacketType::Admin:
        return TriggerHandlers({inType, 0, {}, ioHeader});
    case PacketType::Auth: {
        // Decoded just to check it; handlers get the bytes and decode them again.
        ORDAuthRequest request;
        SerializerAPI::Deserialize(request, inBody);
        if (!request.IsValid()) throw VAVException("An invalid login");
        return TriggerHandlers({inType, static_cast<int16_t>(request.messageId), inBody, ioHeader});
    }
    case PacketType::Split: {
        if (!mSettings.splitsLobbyPackets)
            throw VAVException("Skipping SplitPacket - Fast Packet Splitter Disabled");
        SplitPacket part = SplitPacket::Read(inBody);
        // These parts aren't encrypted, so other types must not be accepted in them: anybody could forge
        // them.
        if (part.splitPacketType != PacketType::Lobby)
            throw VAVException("Only lobby packets are split like this");
        // There is no body until the parts are complete. They are collected by sender address, as
        // no session vouches for them.
        if (auto body = mSplitter.TryRead(part, ioHeader.endPoint, mSettings.clock()))
            ReadContainer(PacketType::Lobby, *body, ioHeader, nullptr);
        return;
    }
    case PacketType::SplitTransaction: {
        TransactionSplitPacket packet = TransactionSplitPacket::Read(inBody);
        // Comes first because it throws for a copy from another address, which then never reaches
        // the transaction.
        Believe(*inSession, ioHeader, inBody);
        return mTransactions.Read(mOwnSession ? CommonConfig::serverID : inSession->id, packet,
                                  mSettings.clock());
    }
    case PacketType::Count:
        break;
    }
    throw VAVException("An unknown type of packet");
}

void PacketAPI::ReadContainer(PacketType inType, ByteView inBody, const PacketHeader& inHeader,
                              Session* inSession) {
    // Read before Believe, so that a malformed body changes nothing in the session. Believe in
    // turn precedes the handlers, whose answers then go to the player's new address.
    MessageContainer container = MessageContainer::Read(inBody);
    if (inSession) Believe(*inSession, inHeader, inBody);
    TriggerHandlers({inType, container.id, container.data, inHeader});
}

// Only the owner of the key can write something new, so a new message shows where the player is now. A
// repeated one may be a copy from somebody else, as packet numbers aren't encrypted.
void PacketAPI::Believe(Session& inSession, const PacketHeader& inHeader, ByteView inBody) {
    // A session without an address yet accepts the first one. After that, a change of network is
    // followed as soon as a body arrives from there that wasn't heard before. The test must
    // precede Add, or each body would look repeated.
    if (inHeader.endPoint != inSession.endPoint && inSession.endPoint.IsValid() && inSession.said.Has(inBody))
        throw VAVException("It was said before, from another address");
    inSession.said.Add(inBody);
    if (inHeader.packetNumber != CommonConfig::invalidPacketNumber)
        inSession.received.Add(inHeader.packetNumber);
    inSession.endPoint = inHeader.endPoint;
    inSession.lastHeardMS = mSettings.clock();
}

void PacketAPI::TriggerHandlers(const PacketExtractor& inPacket) {
    for (IPacketTracer* tracer : mTracers)
        tracer->OnPacketReadEvent(inPacket.type, inPacket.messageId, inPacket.header, inPacket.data.size());
    mHandlers.Each([&](Handler& handler) {
        if (handler.type == inPacket.type) handler.onPacket(inPacket);
    });
    // Loops get packets of every type, unlike the handlers above.
    mLoops.Each([&](PacketLoop::State& loop) { loop.OnProcessPacket(inPacket); });
}

void PacketAPI::LogDropped(LogsLevel inLevel, const RawPacket& inPacket, std::string_view inReason) {
    int64_t now = mSettings.clock();
    // The sum of a period is written when the next drop after it comes. With 25 drops, ten get
    // their own line, and the first one at least ten seconds after the period began adds "15 more
    // packets were dropped".
    if (now - mDroppedSinceMS >= droppedPeriodMS) {
        if (mDropped > mostDroppedLines)
            LogsAPI::Print(LogsLevel::Warning,
                           fmt::format("{} more packets were dropped", mDropped - mostDroppedLines));
        mDroppedSinceMS = now;
        mDropped = 0;
    }
    if (mDropped++ < mostDroppedLines)
        LogsAPI::Print(inLevel,
                       fmt::format("Dropped a packet from {}: {}", inPacket.endPoint.ToText(), inReason));
}

Subscription PacketAPI::ListenTo(PacketType inType, std::function<void(const PacketExtractor&)> inHandler) {
    // Refused at once, since an empty function would otherwise throw at the first packet of this
    // type.
    if (!inHandler) throw VAVException("Packet Handler is Null");
    // The handler's entry and the caller's Subscription refer to this one flag; the caller gets no
    // other handle.
    auto isActive = std::make_shared<bool>(true);
    mHandlers.Add(std::make_shared<Handler>(Handler{inType, std::move(inHandler), isActive}));
    return isActive;
}

PacketLoop PacketAPI::CreateLoop(PacketLoopSettings inSettings) {
    if (!inSettings.IsValid()) throw VAVException("Settings invalid");
    auto state = std::make_shared<PacketLoop::State>(std::move(inSettings));
    // From here on Update drives the loop and TriggerHandlers feeds it.
    mLoops.Add(state);
    return PacketLoop(state);
}

// ---- Sessions

// Several addresses may share an entry, but different ones in each second, so that a flood keeps nobody out
// for long.
PacketAPI::Allowance& PacketAPI::GetLoginsFrom(const IPAddress& inAddress) {
    constexpr size_t homeBytes = 6; // of an IPv6 address: one home has all addresses that begin with these
    auto text = reinterpret_cast<const char*>(inAddress.bytes.data());
    std::string_view network(text, inAddress.IsIPv6() ? homeBytes : inAddress.bytes.size());
    // At 5999 ms this is 5 and at 6000 ms it is 6, which gives every network a new hash and so, as
    // a rule, another entry.
    size_t second = static_cast<size_t>(mSettings.clock() / 1000);
    size_t place = std::hash<std::string>()(fmt::format("{}{}", second, network));
    return mLoginsByAddress[place % mLoginsByAddress.size()];
}

bool PacketAPI::VerifyAuthCode(ByteView inSignature) const {
    // Without a key nothing can be verified, and the answer is false. Needs client mode: the
    // server signs the code that this client made up, which shows that it holds the private key.
    return mRSA && mRSA->Verify(mOwnSession->authCode, inSignature);
}

void PacketAPI::RegenerateAuthCredentials() { SetAuthCode(*mOwnSession, GenerateAuthCode()); }

// The other end numbers its messages from 1 again: they must not be mistaken for those that it sent before.
void PacketAPI::SetAuthCode(Session& inSession, const AuthCode& inAuthCode) {
    inSession.SetAuthCode(inAuthCode);
    mTransactions.Forget(mOwnSession ? CommonConfig::serverID : inSession.id);
}

Session& PacketAPI::OpenSession(const ORDAuthRequest& inRequest, const EndPoint& inPlayer) {
    if (!inRequest.IsValid()) throw VAVException("An invalid login");
    AuthCode code;
    // Stays behind the check of the request, as the copy itself doesn't look at the length.
    std::ranges::copy(inRequest.authCode, code.begin());
    // A client that repeats its login, for example because the answer was lost, gets the same
    // session again, with its address unchanged.
    for (auto& [id, session] : mSessions)
        if (session->authCode == code) return *session;

    auto session = std::make_unique<Session>(code);
    do {
        RAND_bytes(reinterpret_cast<uint8_t*>(&session->id), sizeof session->id);
        // Clears the sign, so that -1 becomes INT64_MAX. Ids up to the server's own and those in
        // use are drawn again.
        session->id &= INT64_MAX;
    } while (session->id <= CommonConfig::serverID || mSessions.contains(session->id));
    session->endPoint = inPlayer;
    session->lastHeardMS = mSettings.clock();
    // std::move is just a cast; the pointer is emptied by the assignment, after its id has served
    // as the key.
    return *(mSessions[session->id] = std::move(session));
}

Session* PacketAPI::FindSession(int64_t inID) {
    // A client has one partner, so the id doesn't matter there. On a server the pointer is valid
    // until CloseSession.
    if (mOwnSession) return mOwnSession.get();
    auto found = mSessions.find(inID);
    return found != mSessions.end() ? found->second.get() : nullptr;
}

void PacketAPI::CloseSession(int64_t inID) {
    // References from OpenSession and FindSession are invalid afterwards. The id is a copy, so a
    // caller may pass the session's own field.
    mTransactions.Forget(inID);
    mSessions.erase(inID);
}

Bytes PacketAPI::SignAuthCode(const Session& inSession) const {
    if (!mRSA) throw VAVException("There is no private key in the settings");
    return mRSA->Sign(inSession.authCode);
}

// ---- Tracers

bool PacketAPI::AddTracer(IPacketTracer& inTracer) {
    // A tracer is added once at most, or it would get each event twice. It has to live until it is
    // removed, and its callbacks must not add or remove tracers while the list is being walked.
    if (std::ranges::count(mTracers, &inTracer)) return false;
    mTracers.push_back(&inTracer);
    return true;
}
bool PacketAPI::RemoveTracer(IPacketTracer& inTracer) { return std::erase(mTracers, &inTracer) > 0; }
