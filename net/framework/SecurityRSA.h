#pragma once
// The key pair of a game server. Players have its certificate: only the server reads what they encrypt with
// it, and only the server can sign. All texts are PEM and come from settings.

#include "platform/base/Bytes.h"

#include <memory>
#include <string>

using EVP_PKEY = struct evp_pkey_st;

class SecurityRSA {
public:
    // Both throw if the text contains no such key.
    static SecurityRSA FromCertificate(const std::string& inCertificate);
    static SecurityRSA FromPrivateKey(const std::string& inPrivateKey);

    // For a server that is set up for the first time. The private key belongs into a file that only the
    // server can read.
    struct KeyPair {
        std::string certificate;
        std::string privateKey;
    };
    static KeyPair Generate();

    // At most 190 bytes.
    Bytes Encrypt(ByteView inData) const;
    bool Verify(ByteView inData, ByteView inSignature) const;

    // With the private key only.
    Bytes Decrypt(ByteView inData) const;
    Bytes Sign(ByteView inData) const;

private:
    explicit SecurityRSA(EVP_PKEY* inKey);

    std::shared_ptr<EVP_PKEY> mKey;
};
