/*
 * Converts byte buffers to and from length-prefixed text, and wraps OpenSSL for digests and
 * Base64. WithLength and TextWithLength are each other's inverse; the digest functions throw if
 * OpenSSL reports a failure.
 */
#include "platform/base/Bytes.h"

#include <fmt/format.h>
#include <openssl/evp.h>
#include <openssl/hmac.h>
#include <stdexcept>

Bytes WithLength(std::string_view inText) {
    Bytes bytes;
    size_t length = inText.size();
    // A length of 300 becomes AC 02: the low 7 bits, 2C, with the top bit set, then 300 >> 7 = 2.
    for (; length >= 0x80; length >>= 7)
        bytes.push_back(static_cast<uint8_t>(length | 0x80));
    bytes.push_back(static_cast<uint8_t>(length));
    ByteView text = AsBytes(inText);
    bytes.insert(bytes.end(), text.begin(), text.end());
    return bytes;
}

std::string TextWithLength(ByteView inBytes) {
    uint64_t length = 0;
    size_t read = 0;
    bool isLast = false;
    // Five groups hold 35 bits, enough for any 32-bit length. Empty input, or a fifth byte that
    // announces another, leaves `isLast` false and throws below.
    while (!isLast && read < 5 && read < inBytes.size()) {
        length |= static_cast<uint64_t>(inBytes[read] & 0x7F) << 7 * read;
        isLast = inBytes[read++] < 0x80;
    }
    if (!isLast || length > inBytes.size() - read) throw std::runtime_error("The text is cut off");
    return std::string(AsText(inBytes.subspan(read, length)));
}

std::string Md5Text(ByteView inBytes) {
    uint8_t digest[EVP_MAX_MD_SIZE];
    size_t length = 0;
    if (!EVP_Q_digest(nullptr, "MD5", nullptr, inBytes.data(), inBytes.size(), digest, &length))
        throw std::runtime_error("There is no MD5");
    return fmt::format("{:02X}", fmt::join(digest, digest + length, ""));
}

Bytes HmacSha1(ByteView inKey, ByteView inBytes) {
    uint8_t digest[EVP_MAX_MD_SIZE];
    unsigned length = 0;
    if (!HMAC(EVP_sha1(), inKey.data(), static_cast<int>(inKey.size()), inBytes.data(), inBytes.size(),
              digest, &length))
        throw std::runtime_error("There is no HMAC");
    return Bytes(digest, digest + length);
}

std::string Base64(ByteView inBytes) {
    // The extra byte is for the zero that EVP_EncodeBlock writes at the end; resize then drops it.
    // 5 bytes need 8 characters, so 9 are reserved.
    std::string text((inBytes.size() + 2) / 3 * 4 + 1, '\0');
    text.resize(static_cast<size_t>(EVP_EncodeBlock(reinterpret_cast<uint8_t*>(text.data()), inBytes.data(),
                                                    static_cast<int>(inBytes.size()))));
    return text;
}
