#pragma once
// What the two ends of one connection share: the player's id on the server, the key, the numbering of
// packets.

#include "net/framework/CommonConfig.h"
#include "net/framework/EndPoint.h"
#include "platform/base/Bytes.h"

#include <array>
#include <bitset>
#include <memory>
#include <span>

using EVP_CIPHER_CTX = struct evp_cipher_ctx_st;

// A random key, made by the player's game for each session, that encrypts everything in it.
using AuthCode = std::array<uint8_t, CommonConfig::authCodeByteLength>;
AuthCode GenerateAuthCode();

// AES-128 in ECB mode with PKCS #5 padding: 1 to 16 bytes more than the text.
class SecurityAES {
public:
    explicit SecurityAES(const AuthCode& inKey);

    static constexpr size_t EncryptedSize(size_t inSize) { return inSize / 16 * 16 + 16; }
    // Writes into memory of the caller, at least of EncryptedSize.
    ByteView Encrypt(ByteView inData, std::span<uint8_t> outRoom);
    // Writes into memory at least as long as the data. Nearly always throws for data that was encrypted with
    // another key.
    ByteView Decrypt(ByteView inData, std::span<uint8_t> outRoom);

private:
    struct Free {
        void operator()(EVP_CIPHER_CTX* inContext) const;
    };
    std::unique_ptr<EVP_CIPHER_CTX, Free> mEncrypt, mDecrypt;
};

// 1, 2 and so on to 32767, then 0.
class PacketCounter {
public:
    int16_t Next() { return mValue = static_cast<int16_t>((mValue + 1) & INT16_MAX); }

private:
    int16_t mValue = 0;
};

// Which numbers have been received: packets may overtake each other, but none counts twice.
class ReceivedNumbers {
public:
    bool IsNew(int16_t inNumber) const;
    bool IsLatest(int16_t inNumber) const { return inNumber == mLatest; } // nothing has overtaken it
    void Add(int16_t inNumber);

private:
    static constexpr int count = INT16_MAX + 1;
    // How far the number is ahead of the latest one; above half of the circle it is an older one.
    int Ahead(int16_t inNumber) const { return (inNumber - mLatest) & INT16_MAX; }

    int mLatest = -1;
    std::bitset<count> mReceived;
};

// What has been received in a session: a message that comes again may be a copy, which doesn't prove where
// the player is. It never forgets and never grows; instead, after very many messages, it now and then takes a
// new one for a copy.
class SaidBefore {
public:
    bool Has(ByteView inBody) const;
    void Add(ByteView inBody);

private:
    static constexpr size_t count = 1 << 18;
    static std::array<size_t, 4> Places(ByteView inBody);

    std::bitset<count> mMarks;
};

struct Session {
    explicit Session(const AuthCode& inAuthCode) : authCode(inAuthCode), aes(inAuthCode) {}
    void SetAuthCode(const AuthCode& inAuthCode) {
        authCode = inAuthCode;
        aes = SecurityAES(inAuthCode);
        // No packet with the old key can come any more, and a game that was started again numbers its packets
        // from the start.
        received = {};
        said = {};
    }

    int64_t id = CommonConfig::invalidSessionID; // given by the server
    EndPoint endPoint;                           // on the server: where the player was last heard from
    int64_t lastHeardMS = 0;

    AuthCode authCode;
    SecurityAES aes;
    PacketCounter packetNumbers;
    PacketCounter pingNumbers;
    ReceivedNumbers received;
    SaidBefore said;
};
